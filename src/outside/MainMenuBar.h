#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "host/Action.h"
#include "host/Geometry.h"

// The main menu bar at the edge of the screen, with the player's resources, marches and feature buttons. Its page is
// "UI/ui_mainmenubar".

// Set what a button of the bar does (Enum/MenuBar.h), and when it is visible. Call them in the feature's MODULE. The test
// runs when the bar opens and when this button is refreshed.
void MainMenuBar_OnTouch(int button, Action touched);
void MainMenuBar_ShowWhen(int button, std::function<bool()> test);  // without a test, the layout decides

void MainMenuBar_OpenMainMenuBarForState(int state);  // enGameState_MainCity or enGameState_WildMap
void MainMenu_ShowMainMenuBar();
void MainMenu_HideMainMenuBar();
void MainMenuBar_SwitchToMCState();  // from the world map into the city
void MainMenuBar_SwitchToWMState();  // from the city to the world map

// The task that the bar recommends.
int MainMenuBar_GetRecommandTaskID();  // 0 for none
void MainMenuBar_FocusRecommandTask();
void MainMenuBar_RefreshRecommandTask();
void MainMeuBar_ShowTaskRedBar(bool show);
// If true, the next jump to the recommended task works even if a guide starts at the same time.
bool MainMenuBar_GetRecommandTaskIgnoreRunningGuide();
void MainMenuBar_SetRecommandTaskIgnoreRunningGuide(bool ignore);

int MainMenuBar_findLowestPriority();  // the type of the building that needs an upgrade most
zgame::Point MainMenuBar_GetBagPos();  // the position of the bag button on the screen
bool MainMenuBar_IsGoldenAgeBtnGuideVisible();
void MainMenuBar_ExpandBtnsPanelForGuide();

// The two build queues.
enum : int { kQueueBuilds = 1, kQueueIdle = 2 };  // kQueueIdle: the second queue is open but not in use
struct BuildingProgState {
  int progState = 0, progID = 0;
  int64_t itemProgStart = 0, itemProgEnd = 0;
};
extern std::vector<BuildingProgState> g_buildingProgStateList;
void MainMenuBar_ClearBuidingProgStateList();
// Icons of the queues, by type (enProgType_...). Daily quests have one icon per quest class.
extern const std::map<int, std::vector<std::string>> g_MainMenuBar_tableProgIcon;

// Temporary bonuses.
struct BuffInfo {
  int BuffType = 0;
  std::string icon;
  int64_t endTime = 0;    // server time in ms; 0 if there is none
  int blinkSeconds = -1;  // seconds before the end when the countdown starts to blink; -1: it always blinks
};
std::vector<BuffInfo> MainMenuBar_GetBuffListInfo();
std::vector<BuffInfo> MainMenuBar_GetGoldenAgeBuffList();
bool MainMenuBar_CheckBuffIsActivatedByItemID(int itemID);
bool MainMenuBar_CheckBuffIsConflictedByItemID(int itemID);
bool MainMenuBarFunc_HasBattleFever();
void MainMenuBar_OpenBuildingBuffList();

void MainMenuBar_SetHomePosX(int x, int y);  // the tile of the player's city

// Refresh single parts of the bar. MainMenu_RefreshBuildProgressBar refreshes the recommended task, the progress bars above
// buildings of this type (0 for all) and the open menu of a building.
void MainMenu_RefreshBuildProgressBar(int buildingType = 0);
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
extern int g_SoccerXPos, g_SoccerYPos;  // the tile of the ball in the football event; (-1, -1) for none
void MainMenuBar_RefreshSoccerBtn();
void MainMenuBar_RefreshTopWarRankButton();
void MainMenuBar_RefreshSeaPVPShortCut();
void MainMenuBar_ResetSeaPVPShow();

void MainMenuBar_PerClear();

// ---- Only for stand-in pages
void MainMenuBar_Refresh(int button);
void MainMenuBar_Mark(int button, bool red);  // shows or hides the red dot of a button, also before the bar opens
