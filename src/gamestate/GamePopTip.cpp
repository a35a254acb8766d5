/*
 * Shows the page about the new talents and connects its button, which informs the server, clears
 * the account's flag for this page, closes it and opens the talents.
 */
#include "gamestate/GamePopTip.h"

#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Packet.h"
#include "outside/Temple.h"

namespace {
constexpr char kPage[] = "UI/ui_GamePopTip";

void ConfirmAndOpenFeature() {
  Packet_Cmd(TALENT_VERSION_UPGRADE_REQ);
  AccountData_SetShowGamePopTip(false);
  UI_ClosePageLayerByName(kPage);
  Util_ShowGamePopTipFunc();
}
}  // namespace

void Util_ShowGamePopTipFunc() { Temple_Believe_OpenTalentPage(); }

void Util_ShowGamePopTip() {
  // The page can be requested repeatedly, and a second copy must not cover the first.
  if (UI_HasPageLayer(kPage)) return;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", "LC_ALERT_Update_button");
  UI_GetImageView(page, "Picture").loadTexture("ui_bg_NewTalent.png");
  Say(page, "Description", "LC_ALERT_Update_Renew_functions");
  Say(page, "GoCaption", "LC_COMMON_Position");
  OnTouch(page, "Go", ConfirmAndOpenFeature);
}
