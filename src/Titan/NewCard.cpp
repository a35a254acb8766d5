/*
 * Opens a page that presents one titan from the table, with an effect, and does nothing if the ID
 * is unknown or such a page is already open.
 */
#include "Titan/NewCard.h"

#include "Enum/DataFile.h"
#include "Titan/Looks.h"
#include "Titan/Roster.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/GameData.h"

void Titan_ShowTitanCard(int titanId) {
  static constexpr char kPage[] = "UI/Titan_GetNew";
  const zgame::DataRow titan = GetGameData(DataFileTitanBase, titanId);
  if (!titan || UI_HasPageLayer(kPage)) return;
  const Page page = UI_OpenAnew(kPage);
  UI_CloseOnTouch(page, "Confirm");
  Say(page, "PageTitle", "LC_COMMON_Titan_New_Tips_Title");
  Say(page, "ConfirmText", "LC_COMMON_Ok");
  // The info stays empty, so the page has just the titan's table row to work with, not the
  // player's own values.
  UI_ShowTitan(page, {.info = {}, .row = titan});
  UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_GetHero.bin");
}
