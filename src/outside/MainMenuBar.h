#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "host/Action.h"
#include "host/Geometry.h"

// The bar at the edge of the screen: the player's resources, his queues, and the way to every feature. The page is
// "UI/ui_mainmenubar".

// What a button of the bar does (Enum/MenuBar.h), and when it is there. The feature behind it says so in its
// module. The bar asks as it opens, and at each repaint of that button.
void MainMenuBar_OnTouch(int button, Action touched);
void MainMenuBar_ShowWhen(int button, std::function<bool()> test);  // without a test it is as the layout has it

void MainMenuBar_OpenMainMenuBarForState(int state);  // enGameState_MainCity or enGameState_WildMap
void MainMenu_ShowMainMenuBar();
void MainMenu_HideMainMenuBar();
void MainMenuBar_SwitchToMCState();  // from the world map into the city
void MainMenuBar_SwitchToWMState();  // and back

// The task that the bar recommends.
int MainMenuBar_GetRecommandTaskID();  // 0 for none
void MainMenuBar_FocusRecommandTask();
void MainMenuBar_RefreshRecommandTask();
void MainMeuBar_ShowTaskRedBar(bool show);
// Lets the next jump to that task act although a guide has started.
bool MainMenuBar_GetRecommandTaskIgnoreRunningGuide();
void MainMenuBar_SetRecommandTaskIgnoreRunningGuide(bool ignore);

int MainMenuBar_findLowestPriority();  // the building type that needs an upgrade most
zgame::Point MainMenuBar_GetBagPos();  // of the bag's button, on the screen
bool MainMenuBar_IsGoldenAgeBtnGuideVisible();
void MainMenuBar_ExpandBtnsPanelForGuide();

// The two build queues.
enum : int { kQueueBuilds = 1, kQueueIdle = 2 };  // idle: the second one, while it is open
struct BuildingProgState {
  int progState = 0, progID = 0;
  int64_t itemProgStart = 0, itemProgEnd = 0;
};
extern std::vector<BuildingProgState> g_buildingProgStateList;
void MainMenuBar_ClearBuidingProgStateList();
// The icons of queues, by their enProgType_: of daily quests one a class.
extern const std::map<int, std::vector<std::string>> g_MainMenuBar_tableProgIcon;

// Temporary bonuses.
struct BuffInfo {
  int BuffType = 0;
  std::string icon;
  int64_t endTime = 0;    // 0 for none
  int blinkSeconds = -1;  // blinks once so little is left; -1: always
};
std::vector<BuffInfo> MainMenuBar_GetBuffListInfo();
std::vector<BuffInfo> MainMenuBar_GetGoldenAgeBuffList();
bool MainMenuBar_CheckBuffIsActivatedByItemID(int itemID);
bool MainMenuBar_CheckBuffIsConflictedByItemID(int itemID);
bool MainMenuBarFunc_HasBattleFever();
void MainMenuBar_OpenBuildingBuffList();

void MainMenuBar_SetHomePosX(int x, int y);  // the tile of the player's city

// Repaints of single parts.
void MainMenu_RefreshBuildProgressBar(int buildingType = 0);  // over a building; 0: all. With the next task and its menu
void MainMenu_RefreshMarchProgressBar();
void MainMenu_RefreshMarchListButton();
void MainMenu_RefreshAllianceHelpButton();
void MainMenu_RefreshOlympusWarButton();
void MainMenuBar_RefreshBuildingProgList();
void MainMenuBar_RefreshResource();
void MainMenuBar_RefreshActionPointLastUpdateTime();
void MainMenuBar_RefreshWarSpearLastUpdateTime();
void MainMenuBar_UpdateActionPointWarSpearStatus();
void MainMenuBar_PlayPowerUpPartical();
void MainMenuBar_RefreshRedPoint();
void MainMenuBar_RefreshHeroBtnRedPoint(bool show);
void MainMenuBar_RefreshTitanBtnState();
void MainMenuBar_RefreshAwardCenter();
void MainMenuBar_RefreshInGameHelper();
void MainMenuBar_RefreshEventResPoint();
void MainMenuBar_RefreshFirstPay();
void MainMenuBar_RefreshGoldenAgeBtn();
void MainMenuBar_RefreshGoldenAgeBtnAndRedPoint();
void MainMenuBar_RefreshMonterPanle();
void MainMenuBar_RefreshTowerWarningButton();
void MainMenuBar_RefreshGodPenaltySkill();
void MainMenuBar_RefreshZVZButton();
void MainMenuBar_RefreshSearchBtn();
extern int g_SoccerXPos, g_SoccerYPos;  // where the ball of the football event lies; (-1, -1): nowhere
void MainMenuBar_RefreshSoccerBtn();
void MainMenuBar_RefreshTopWarRankButton();
void MainMenuBar_RefreshSeaPVPShortCut();
void MainMenuBar_ResetSeaPVPShow();

void MainMenuBar_PerClear();

// ---- Only for stand-in pages
void MainMenuBar_Refresh(int button);
void MainMenuBar_Mark(int button, bool red);  // something new waits behind it; also before the bar opens
