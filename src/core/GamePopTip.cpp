#include "core/GamePopTip.h"

#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "outside/Temple.h"

namespace {
constexpr char kPage[] = "UI/ui_GamePopTip";
enum { kTitle = 83, kPicture = 86, kDescription = 90, kGo = 1900, kGoCaption = 1901 };

void GoThere() {
  Packet_Cmd(TALENT_VERSION_UPGRADE_REQ);
  AccountData_SetShowGamePopTip(false);
  UI_ClosePageLayerByName(kPage);
  Temple_Believe_OpenTalentPage();
}
}  // namespace

void Util_ShowGamePopTip() {
  if (UI_HasPageLayer(kPage)) return;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetText(page, kTitle).setString(GetGameTextChar("LC_ALERT_Update_button"));
  UI_GetImageView(page, kPicture).loadTexture("ui_bg_NewTalent.png");
  UI_GetText(page, kDescription).setString(GetGameTextChar("LC_ALERT_Update_Renew_functions"));
  UI_GetText(page, kGoCaption).setString(GetGameTextChar("LC_COMMON_Position"));
  UI_GetButton(page, kGo).addTouchEventListener(GoThere);
}
