#include "gamestate/DeviceEvents.h"

#include "SceneMap/tile/TileMenu.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/PlatformCommand.h"
#include "core/Text.h"
#include "core/UserRecords.h"
#include "host/Audio.h"
#include "host/GameLogic.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"

namespace {
void Exit() {
  GameCmdRecord_SaveData(true);
  zgame::EndApplication();
}
}  // namespace

// What its closing leads to has happened already (see UI_SetCloseListener).
void Gamelogic_closePageByBackKey(const std::string& page) {
  if (!UI_ClosesQuietly(page)) zgame::PlayEffect("UI_GameMenu_Cancel.ogg");
}

void Gamelogic_QuitGameOnAnnoucement() {
  MessageBox_Ask(GetGameTextChar("LC_ALERT_Quit_alart"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", Exit);
}

void Gamelogic_queryUpdate() { SendPlatformCommand("queryUpdate"); }

// A dialog is refused. The menu of a building or a place goes like a page that lies on top.
void Gamelogic_keyKeyBoardReleaseCallBack(int key) {
  if (key == zgame::Key_Back && (MessageBox_Refuse() || UI_LeaveByBackKey())) return;
  if (key == zgame::Key_Back && zgame::CZGUtils::GetCurrentControlPanel().isVisible()) {
    StartCloseMainCityBuildPanel();
    StartClosePanel();
  } else if (key == zgame::Key_Back) {
    MessageBox_EnableModalMessage();
    Gamelogic_QuitGameOnAnnoucement();
  }
  if (key == zgame::Key_R && zgame::CZGUtils::IsDebugVersion()) reload_script_files();
}

// Timers ran on while the game stood in the background.
void Gamelogic_ResumeCallBack() {
  MainMenu_RefreshBuildProgressBar();
  MainMenu_RefreshMarchProgressBar();
}
