/*
 * Runs the steps around the city scene: entering it, the end of the mist, the end of the second
 * login batch, and leaving. The parts share one state, whose flags say which steps are still due.
 * std::exchange reads and clears such a flag at once, so the step does not repeat until the flag
 * is set again. Entering starts the music, the menu and the notices, while a stored entry action
 * waits for gamestate_maincitystate_MistOpenEndEnterFuncExecute. Guides wait for
 * gamestate_maincitystate_SecondWaveMsgEnd, which also decides whether the menu panels stay
 * hidden.
 */
#include "gamestate/MainCityState.h"

#include <utility>

#include "Cinematic/CityLife.h"
#include "Cinematic/Display.h"
#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideTable.h"
#include "Cinematic/GuideTriggers.h"
#include "Cinematic/TextBox.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "Enum/MenuBar.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/MessageBox.h"
#include "UISystem/ObjCache.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Sound.h"
#include "core/Waiting.h"
#include "event/festival/Reinforce.h"
#include "event/gifts/OnLinePacket.h"
#include "event/newcomer/GoldenAge.h"
#include "event/newcomer/GoldenAgeIntroduction.h"
#include "event/quests/WelcomeBackOffer.h"
#include "event/shops/EndNotice.h"
#include "gamestate/GamePopTip.h"
#include "gamestate/Gamelogic.h"
#include "gamestate/Load.h"
#include "gamestate/ProtectNotice.h"
#include "gamestate/SceneMenu.h"
#include "gamestate/SceneResources.h"
#include "generalbattle/Replay.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/calls.h"
#include "login/StoreMove.h"
#include "outside/BindMail.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"

namespace {
// The number of the guide that must be finished before the golden age introduction can show.
constexpr int kGoldenAgeGuide = 37;

struct State {
  bool m_firstEntry = true;
  bool m_storeMoveDue = true, m_bindMailDue = true, m_eventEndDue = false;
  bool m_guideShowsMenu = true;  // also true until the second login batch has arrived
  Action m_atEntry;
} state;

// Hides the panels of the main menu bar until a new player has finished one of the first two guides, which show them.
void HideMenuFromNewPlayer() {
  if (!state.m_guideShowsMenu) return;
  // One finished guide is enough to keep the panels. The size check protects a table with fewer
  // than two entries; with an empty table, the panels are hidden.
  for (size_t i = 0; i < 2 && i < g_Guide_Filter_tableNewbie.size(); ++i)
    if (AccountData_IsGuideFinished(g_Guide_Filter_tableNewbie[i])) return;
  cinematic::ShowMenuPanels(false);
}

// Asks whether to show the allied troops in the city, if they carry the blessing of the reinforcement event.
void OfferToViewReinforcements() {
  if (!g_EventReinforceOpen || !g_ReinForceTroopGroups || !union_rally_HasBuffReinforceInCity()) return;
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Halloween_2018garrison"), "LC_POPBOX_Titile_Notice",
                 "LC_ALLIANCE_Create_button_view", union_OpenUnionGarrisonPage);
}

// Two kinds of notices meet here. Most check their own condition at each entry, but the mail
// dialog and the event reminder depend on flags that are used up here and return only through
// their setters or a reset of the state.
void ShowPendingNotices() {
  gamestate_recordplaystate_ResetSourcePage();
  if (AccountData_IsShowGamePopTip()) Util_ShowGamePopTip();
  if (BindMail_IsNeedValidate()) BindMail_OpenPage(NEW_DEVICE_VERIF);
  if (Event_WelcomeBackNeedChoose()) Event_WelcomeBackOpen();
  if (std::exchange(state.m_bindMailDue, false)) BindMail_ShowBindMailDialog(true);
  OfferToViewReinforcements();
  GameLogic_Print_PopKingProtectNoticePage();
  if (std::exchange(state.m_eventEndDue, false)) Event_ShowExchangeEventEndNotice();
}

// After a lost battle, points at the button of the reward center, where the player can claim compensation.
void PointAtCompensation() {
  const Page menu = UI_GetPageLayerByName("UI/ui_mainmenubar");
  // Both checks come before the flag is cleared. If the menu bar is not open yet, the hint stays
  // due for a later entry.
  if (!menu || !AccountData_IsShowBattleFailedAward()) return;
  AccountData_SetShowBattleFailedAward(false);
  Packet_Cmd(WAR_SUPPLY_REQ);
  Cinematic_OpenTextBox({.texts = {"LC_COMMON_War_damage_supply_Tips"},
                         .image = "Chapter_Hector.png",
                         .name = "LC_HERO_Captainname_5",
                         .right = true});
  Cinematic_Guide_FocusControl(UI_GetButton(menu, MenuBar::kAwardCentre),
                               {.closeWhenTouched = true, .zOrder = enZorderMainMenuBar});
  Gamelogic_MainCityNoTouchTime(0);
}
}  // namespace

void gamestate_maincitystate_Enter() {
  // Sent before the check for the sea battle server, so the first entry counts on either path.
  if (std::exchange(state.m_firstEntry, false)) Packet_Cmd(ENTER_CITY_PRE_REQ);
  // This path returns before the music, the menu and the notices. Flags of pending notices stay
  // set for the next entry that gets past this point.
  if (Util_IsOnSeaBattleServer()) {
    GetMapManager().SetCurrentInSeaBattle(true);
    return MainMenuBar_SwitchToWMState();
  }
  Util_PlayMusic(CheckCurrentTimeInNight() ? "BGM_Night.mp3" : "BGM_town.mp3", true);
  UI_ClosePageLayerByName("UI/Event_SeaPVP_mainmenubar");
  SceneMenu_Open(enGameState_MainCity);
  HideMenuFromNewPlayer();
  MainCityBuilding_ClearLastState();
  FlyObjCacheSystem_ReleaseAllCache();
  ShowPendingNotices();
  Event_SeaPVP_Mainmenubar_PerClear();
}

void gamestate_maincitystate_ComeToLife() {
  City_Cinematic_NormalScript();
  OnLinePacket_Init();
}

void gamestate_maincitystate_Leave() {
  City_Cinematic_Clear();
  Gamelogic_MainCityNoTouchTime(0);
  // A running guide keeps its focus page visible while the scene changes.
  if (!Gamelogic_IsGuideRunning()) UI_GetPageLayerByName("UI/ui_guide_Focus").setVisible(false);
}

void gamestate_maincitystate_SetEnterFunc(Action atEntry) { state.m_atEntry = std::move(atEntry); }

bool gamestate_maincitystate_MistOpenEndEnterFuncExecute() {
  WaitingConnnect_End(kCityLoadLock);
  // Takes the action out before calling it. An action that stores a new one through
  // gamestate_maincitystate_SetEnterFunc therefore does not lose it, and the old one cannot run
  // twice.
  const Action atEntry = std::exchange(state.m_atEntry, {});
  if (atEntry) atEntry();
  else PointAtCompensation();
  gamestate_maincitystate_ComeToLife();
  return atEntry != nullptr;
}

void gamestate_maincitystate_SecondWaveMsgEnd() {
  if (std::exchange(state.m_storeMoveDue, false)) Amazon_GetOut_Show();
  // Catches up on the introduction for a player who has finished the guide but has not read it.
  if (AccountData_IsGuideFinished(kGoldenAgeGuide) && !Event_GoldenAge_IsGuideReaded())
    GuideSpecialFunction_GoldenAgeShowActionProcess(false);
  // A guide that a lost connection has interrupted continues. Otherwise the next one starts.
  state.m_guideShowsMenu =
      Cinematic_Guide_GetRunningScript() || Gamelogic_InitGuide() || Gamelogic_UpdateAndRunNewBuildingGuide();
  // Shows the panels that HideMenuFromNewPlayer may have hidden, as no guide will do so. With the
  // flag now false, later entries leave the panels alone.
  if (!state.m_guideShowsMenu) cinematic::ShowMenuPanels(true);
}

// Passing false to either setter withdraws a notice that is still pending.
void gamestate_maincitystate_SetNoticeBindMail(bool due) { state.m_bindMailDue = due; }
void gamestate_maincitystate_SetNeedPopupEventEndNotice(bool due) { state.m_eventEndDue = due; }

// Restores the defaults: the first entry, the store offer and the mail dialog are due again, and a
// waiting entry action is dropped.
MODULE(States, MainCityState) { state = {}; }
