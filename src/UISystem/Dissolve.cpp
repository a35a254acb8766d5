/*
 * Fills a confirmation dialog with a text and the items to be returned, and runs the given action
 * only after the player confirms.
 */
#include "UISystem/Dissolve.h"

#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"

void AskDissolve(std::string_view text, const ItemList& yields, Action ok) {
  static constexpr char kPage[] = "UI/Hero_Star_decompose";
  const Page page = UI_OpenAnew(kPage);
  UI_CloseOnTouch(page, "Cancel");
  Say(page, "Title", "LC_ALERT_CommonNoticeTitle");
  Write(page, "Text", text);
  Say(page, "Yield", "LC_COMMON_TitanEquip_Decompose_3");
  Say(page, "CancelText", "LC_COMMON_Cancel");
  Say(page, "ConfirmText", "LC_OTHER_Decompose_Button");
  UI_ShowFirstItems(UI_GetNode(page, "Items"), yields, "");
  OnTouch(page, "Confirm", [ok = std::move(ok)] {
    // Closes by name before `ok` runs, so a dialog that `ok` opens stays open.
    UI_ClosePageLayerByName(kPage);
    ok();
  });
}
