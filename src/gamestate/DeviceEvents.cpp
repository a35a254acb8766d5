#include "gamestate/DeviceEvents.h"

#include "SceneMap/tile/TileMenu.h"
#include "UISystem/MessageBox.h"
#include "UISystem/SupportDesk.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/PlatformCommand.h"
#include "core/Text.h"
#include "core/UserRecords.h"
#include "host/Audio.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/Arena.h"
#include "outside/BuildingFunc.h"
#include "outside/Chat.h"
#include "outside/Hospital.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"
#include "outside/Material.h"
#include "outside/SpeedUp.h"
#include "outside/Tower.h"
#include "outside/TrainPage.h"
#include "outside/Union.h"
#include "outside/UserOption.h"

namespace {
void Exit() {
  GameCmdRecord_SaveData(true);
  zgame::EndApplication();
}

void MoveCameraBack() { zgame::CZGUtils::FocusDesBack(0.2); }

// External pages clean up in their close buttons. The back key doesn't press these, so it calls the same functions.
const std::map<std::string_view, void (*)()> kCleanUps{
    {"UI/BuildingInfo",
     [] {
       MoveCameraBack();
       MainMenu_ShowMainMenuBar();
     }},
    {"UI/BuildingLvup", MoveCameraBack},
    {"UI/CityWall_Repair", MoveCameraBack},
    {"UI/Hospital_Repair", Hospital_Repair_Close},
    {"UI/Material_List", Material_List_Close},
    {"UI/Material_Single", Material_Single_Close},
    {"UI/Material_Single_3", Material_SingleCommonItem_Close},
    {"UI/UserOption_music", OpitonPage_Close},
    {"UI/UserOption_rank", UserOption_rank_ClosePage},
    {"UI/UserOption_push", UserOption_PushClose},
    {"UI/SoldierCamp_Train", SoldierCamp_Train_ClosePage},
    {"UI/ui_SpeedUpList", SpeedUp_ClosePage},
    {"UI/union_research_detail", Union_ResearchDetail_ClosePage},
    {"UI/unionwar_fight", Unionwar_fight_Close},
    {"UI/Tower_Option", Tower_Option_ClosePage},
    {"UI/Mail_Combat_List_Detail_Fight", Mail_Combat_List_Detail_Fight_ClosePage},
    {"UI/Chat_Misc", Chat_Misc_Close},
    {"UI/Chat_Main", Chat_Main_CloseMainWindow},
    {"UI/Chat_Private", Chat_Private_CloseBindChannelWindow},
    {"UI/Arena_BattleArraySend", Arena_Battle_RefreshList},
};
}  // namespace

// Cleans up after an external page that the back key has closed. Other pages clean up in their UI_SetCloseListener. Plays a
// sound, unless the page closes quietly.
void Gamelogic_closePageByBackKey(const std::string& page) {
  if (const auto closed = kCleanUps.find(page); closed != kCleanUps.end()) closed->second();
  if (!UI_ClosesQuietly(page)) zgame::PlayEffect("UI_GameMenu_Cancel.ogg");
}

void Gamelogic_QuitGameOnAnnoucement() {
  MessageBox_Ask(GetGameTextChar("LC_ALERT_Quit_alart"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", Exit);
}

void Gamelogic_queryUpdate() { SendPlatformCommand("queryUpdate"); }

// Handles the back key where the host doesn't close a page. The key declines the open dialog, uses the exit of the top page
// (see UI_LeaveOnTouch), or closes the menu of a building or tile. Otherwise it asks whether to quit the game. In a debug
// version, the R key resets all modules.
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

// Refreshes the progress bars, because queues and marches continued while the game was in the background.
void Gamelogic_ResumeCallBack() {
  MainMenu_RefreshBuildProgressBar();
  MainMenu_RefreshMarchProgressBar();
}

MODULE(States, DeviceEvents) { SupportDesk_OnAnswers(MainMenuBar_RefreshRedPoint); }
