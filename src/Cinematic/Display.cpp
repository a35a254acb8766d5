/*
 * Implements script commands that mostly pass a request on to the menu, page, tower, hero or
 * battle code. Run returns true when the script may go on; false makes it repeat the command,
 * which is how a command waits for a page that isn't there yet. The commands keep no state of
 * their own, so an effect such as the black screen lasts until a matching command ends it. The
 * module at the end registers them for scripts.
 */
#include "Cinematic/Display.h"

#include "Cinematic/WildFight.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/NodeActions.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "hero/EmployShow.h"
#include "host/GameLogic.h"
#include "host/HeroBattle.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"
#include "outside/Rename.h"
#include "outside/Tower.h"

namespace {
constexpr char kBlack[] = "UI/Ui_PureBlack";
constexpr double kFadeSeconds = 0.5;
}  // namespace

namespace cinematic {

bool PopTips::Run() const {
  if (UI_CreatePageLayerByFileName("UI/ui_guide_PopTip")) return true;
  zgame::Log("Can't open the page UI/ui_guide_PopTip");
  return false;
}

bool HideMainMenuBar::Run() const {
  MainMenu_HideMainMenuBar();
  return true;
}
bool ShowMainMenuBar::Run() const {
  MainMenu_ShowMainMenuBar();
  return true;
}

bool SetMainMenuFrameBarShow::Run() const {
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  // Without a value for show, the panels stay as they are and the script still goes on.
  if (show)
    for (const int panel : panels) UI_Find(bar, panel).setVisible(*show);
  return true;
}

// Runs the command directly, outside of a script. The task bar is left alone outside the city,
// also when the other panels are hidden.
void ShowMenuPanels(bool show) {
  using namespace MenuBar;
  SetMainMenuFrameBarShow{{kResources, kLeft, kRight, kWorld}, show}.Run();
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) SetMainMenuFrameBarShow{{kTaskBar}, show}.Run();
}

bool CloseAllUIPage::Run() const {
  // Pages at other z-orders stay open, such as the black page, which ShowBlack puts at
  // enZorderMsgBox.
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  return true;
}

bool ShowBlack::Run() const {
  const Page page = UI_CreatePageLayerByFileName(kBlack, EUIOpenAction_None, enZorderMsgBox);
  if (!page) return false;
  const ImageView black = UI_GetImageView(page, "Black");
  // Starts transparent, so that the fade has something to do. The script doesn't wait for its 0.5
  // s; the next command can run while the screen still darkens.
  black.setOpacity(0);
  CommonUIAction_FadeSimple(true, kFadeSeconds, black);
  return true;
}
bool HideBlack::Run() const {
  // Closes at once, without fading back.
  UI_ClosePageLayerByName(kBlack);
  return true;
}

bool ShowRedWarning::Run() const {
  // Set before the update, which then shows the new state. The warning stays forced until the
  // command runs with show = false.
  Tower_Enemy_IsFGuideForceRedWarning(show);
  Tower_Enemy_UpdateShowWarning();
  return true;
}

bool ShowGetHeroCard::Run() const {
  Hero_Employ_Show_OpenHero(heroID, heroQuality);
  return true;
}

bool OpenRenamePage::Run() const {
  Rename_OpenPage(true);
  return true;
}

bool StartWildFirstFight::Run() const {
  Script_FightAtWildMap_StartWildFirstFight();
  return true;
}

bool SetPVEFightPause::Run() const {
  // Without a value, the battle isn't touched and the command doesn't count as done.
  if (!pause) return false;
  zgame::CHeroBattle::GetInstance().SetPVEFightPause(*pause);
  return true;
}

bool ShowHideDungeonPageTaskBar::Run() const {
  // A control of the dungeon page, not MenuBar::kTaskBar from ShowMenuPanels.
  constexpr int kTaskBar = 916;
  const Node bar = UI_Find(UI_GetPageLayerByName("UI/GeneralFight_Dungeon_1"), kTaskBar);
  bar.setVisible(show);
  // False while the bar can't be found, so the script waits until the dungeon page is open.
  return bool(bar);
}

}  // namespace cinematic

// Holds one entry per command struct in Display.h. ShowMenuPanels is a plain function and has
// none.
MODULE(Features, Display) {
  using namespace cinematic;
  SCRIPT_COMMAND(PopTips);
  SCRIPT_COMMAND(HideMainMenuBar);
  SCRIPT_COMMAND(ShowMainMenuBar);
  SCRIPT_COMMAND(SetMainMenuFrameBarShow);
  SCRIPT_COMMAND(CloseAllUIPage);
  SCRIPT_COMMAND(ShowBlack);
  SCRIPT_COMMAND(HideBlack);
  SCRIPT_COMMAND(ShowRedWarning);
  SCRIPT_COMMAND(ShowGetHeroCard);
  SCRIPT_COMMAND(OpenRenamePage);
  SCRIPT_COMMAND(StartWildFirstFight);
  SCRIPT_COMMAND(SetPVEFightPause);
  SCRIPT_COMMAND(ShowHideDungeonPageTaskBar);
}
