/*
 * Shows a page that announces the new talent functions. Its Go button sends the upgrade request,
 * clears the flag that makes the tip appear, closes the page and opens the talent page.
 */
#include "core/GamePopTip.h"

#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "outside/Temple.h"

namespace {
constexpr char kPage[] = "UI/ui_GamePopTip";

void GoThere() {
  Packet_Cmd(TALENT_VERSION_UPGRADE_REQ);
  AccountData_SetShowGamePopTip(false);
  UI_ClosePageLayerByName(kPage);
  Temple_Believe_OpenTalentPage();
}
}  // namespace

void Util_ShowGamePopTip() {
  // A second call while the page is open does nothing, so pages don't pile up.
  if (UI_HasPageLayer(kPage)) return;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetText(page, "Title").setString(GetGameTextChar("LC_ALERT_Update_button"));
  UI_GetImageView(page, "Picture").loadTexture("ui_bg_NewTalent.png");
  UI_GetText(page, "Description").setString(GetGameTextChar("LC_ALERT_Update_Renew_functions"));
  UI_GetText(page, "GoCaption").setString(GetGameTextChar("LC_COMMON_Position"));
  UI_GetButton(page, "Go").addTouchEventListener(GoThere);
}
