#include "gamestate/DeviceEvents.h"

#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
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
#include "host/Kept.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"

namespace {
Kept<std::map<std::string, void (*)(), std::less<>>> tidyUps;

void Exit() {
  GameCmdRecord_SaveData(true);
  zgame::EndApplication();
}
}  // namespace

void OnClosedByBackKey(std::string_view page, void (*tidy)()) { (*tidyUps)[std::string(page)] = tidy; }

void Gamelogic_closePageByBackKey(const std::string& page) {
  if (const auto found = tidyUps->find(page); found != tidyUps->end()) found->second();
  if (!UI_ClosesQuietly(page)) zgame::PlayEffect("UI_GameMenu_Cancel.ogg");
}

void Gamelogic_QuitGameOnAnnoucement() {
  MessageBox_Ask(GetGameTextChar("LC_ALERT_Quit_alart"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", Exit);
}

void Gamelogic_queryUpdate() { SendPlatformCommand("queryUpdate"); }

namespace {
// The one on top, but for the text of a lesson, which leaves free what lies below it.
Page PageOfBattle() {
  Page top;
  for (const Page& page : GetUIManager().GetPages())
    if (page.getZorder() == enZorderUI && page.isVisible() && page.getName() != "UI/ui_guide_TipBox") top = page;
  return top;
}

// In a battle the key closes no page, and nowhere one that waits for an answer. Who knows a way out goes there: a page
// that tells how a battle has ended.
bool TakeWayOut() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  const bool closesPages = scene == enGameState_Logo || scene == enGameState_MainCity || scene == enGameState_WildMap;
  const Page page = closesPages ? GetUIManager().GetCurPageLayer() : PageOfBattle();
  if (closesPages && !page.hasSubFlag(EUIWidgetFlag_KeepOnBack)) return false;
  const auto way = page ? tidyUps->find(page.getName()) : tidyUps->end();
  if (way == tidyUps->end()) return false;
  way->second();
  return true;
}
}  // namespace

// A dialog is refused. The menu of a building or a place goes like a page that lies on top.
void Gamelogic_keyKeyBoardReleaseCallBack(int key) {
  if (key == zgame::Key_Back && (MessageBox_Refuse() || TakeWayOut())) return;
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
