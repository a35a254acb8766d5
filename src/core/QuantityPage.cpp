/*
 * Opens a page where the player chooses a number of one item, and hands the number to a callback
 * when he presses the button. If the item has no table row or the page can't be created, nothing
 * opens and the callback never runs.
 */
#include "core/QuantityPage.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "UISystem/CountChoice.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"

namespace {
constexpr char kPage[] = "UI/ui_bag_buy";

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

void Util_ExchangeMoreOpen(int itemId, int most, std::function<void(int count)> chosen) {
  const Page page = GetGameData(DataFileItem, itemId) ? UI_CreatePageLayerByFileName(kPage) : Page();
  if (!page) return;
  UI_ShowItem(page, {itemId}, {.icon = "Icon", .name = "Name"});
  Say(page, "Title", "LC_OTHER_exchange_code_button");
  UI_CloseOnTouch(page, "Close");

  Node base = UI_GetNode(page, "Base");
  Say(base, "OwnLabel", "LC_COMMON_Own");
  Write(base, "Own", GetFormatNumberString(static_cast<double>(Util_GetItemCount(itemId))));
  Show(base, "Get", false);
  Say(base, "OkCaption", "LC_COMMON_Ok");
  Button ok = UI_GetButton(base, "Ok");
  ok.setVisible(true);
  const Node middle = UI_GetNode(page, "Middle");
  UI_GetTextField(middle, "Field").setPlaceHolder("");
  UI_ChooseCount(middle, {"Slider", "Field", "Plus", "Minus"}, most);
  // The handler owns the callback, because this function returns long before the button is
  // pressed.
  ok.addTouchEventListener([slider = UI_GetSlider(middle, "Slider"), chosen = std::move(chosen)] {
    // The slider may stand at 0, but the callback gets at least 1.
    const int count = std::max(1, slider.getPercent());
    if (chosen) chosen(count);
    Close();
  });
}
