/*
 * Opens a ring of buttons at a building that the player taps. Choices works out what the building
 * offers from its state, level and running build, and Paint puts the result on the buttons. State
 * holds the building of the open menu and a button that the guide wants highlighted, while the
 * menu itself is registered as the current control panel. Opening and closing set and clear both
 * together, so a panel without a stored building is not this menu.
 */
#include "outside/BuildingFunc.h"

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideTriggers.h"
#include "Constellation/Summon.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "Enum/Zorder.h"
#include "Gear/GearHero.h"
#include "Halidom/Treasures.h"
#include "SceneMap/city/MainCity.h"
#include "Titan/Missions.h"
#include "Titan/Repair.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "Valhalla/Valhalla.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/gifts/Knife.h"
#include "generalbattle/Chapter.h"
#include "hero/Employ.h"
#include "hero/Formation.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/Arena.h"
#include "outside/ArtGallery.h"
#include "outside/BuildingLvup.h"
#include "outside/Harvest.h"
#include "outside/Hospital.h"
#include "outside/Library.h"
#include "outside/MainMenuBar.h"
#include "outside/SpeedUp.h"
#include "outside/Temple.h"
#include "outside/Tower.h"
#include "outside/Trade.h"
#include "outside/TrainPage.h"
#include "shopbag/Shop.h"

using zgame::CMainCityBuilding;

namespace {
constexpr int kOnlyChoiceButton = 309;
// Tags in the order in which choices fill them. Three tags are enough for one build or upgrade
// choice and two functions, so a building may have at most two entries in kFunctions.
constexpr int kChoiceButtons[] = {310, 311, 305};

struct State {
  CMainCityBuilding m_building;  // the building whose menu is open
  // A kind of choice, not a tag in the ring. It stays set until Paint shows a choice of this kind.
  int m_focusButton = kNoButton;
} state;

// One entry of the menu. `button` tells the guide what kind of choice it is; where it appears is
// decided by ButtonFor.
struct Choice {
  const char* captionKey;
  Action choose;
  int button = kFunctionButton;
};

// Reads the level when the button is tapped, so the page gets the current one.
void Train(int camp) { SoldierCamp_Train_OpenTrainPage(camp, GetBuildLevel(camp)); }

// The functions of each building. A jump to a building's function highlights the first one.
struct Function {
  int building;
  const char* captionKey;
  void (*open)();
};
// The order matters: entries of a building appear in this order, and the first gets the highlight
// when a function is wanted.
constexpr Function kFunctions[] = {
    {MainCity_Type_Barracks, "LC_COMMON_Train", [] { Train(MainCity_Type_Barracks); }},
    {MainCity_Type_Barracks, "LC_HERO_Hero_Formation", [] { Hero_Formation_OpenCampaign(); }},
    {MainCity_Type_ArcheryRange, "LC_COMMON_Train", [] { Train(MainCity_Type_ArcheryRange); }},
    {MainCity_Type_Stable, "LC_COMMON_Train", [] { Train(MainCity_Type_Stable); }},
    {MainCity_Type_SiegeWorkshop, "LC_COMMON_Train", [] { Train(MainCity_Type_SiegeWorkshop); }},
    {MainCity_Type_Senate, "LC_BUILD_Menu_Buffs", [] { MainMenuBar_OpenBuildingBuffList(); }},
    {MainCity_Type_Hospital, "LC_BUILD_Menu_Heal", [] { Hospital_Repair_OpenRepairPage(); }},
    {MainCity_Type_Hospital, "LC_BUILD_Menu_Revive", [] { Valhalla_RequestInfo(); }},
    {MainCity_Type_Library, "LC_COMMON_Research", [] { Library_Research_SetFocus(0); }},
    {MainCity_Type_Library, "LC_BUILD_Menu_Titans", [] { TitanTask_OpenAwakenPage(); }},
    {MainCity_Type_Tower, "LC_COMMON_View", [] { Tower_Enemy_OpenPage(); }},
    {MainCity_Type_Temple, "LC_BUILD_Menu_Gear", [] { GearHero_OpenPage(); }},
    {MainCity_Type_Temple, "LC_BUILD_Menu_Talents", [] { Temple_Believe_OpenTalentPage(); }},
    {MainCity_Type_ArtGallery, "LC_BUILD_Menu_Statues", [] { ArtGallery_OpenMainPage(); }},
    {MainCity_Type_ArtGallery, "LC_BUILD_Menu_Treasures", [] { Halidom_ListReq(); }},
    {MainCity_Type_BathHouse, "LC_BUILD_Menu_Stars", [] { Constellation_OpenSummonPage(); }},
    {MainCity_Type_BathHouse, "LC_HERO_HeroRecruit_Title", [] { Hero_Employ_Open(); }},
    {MainCity_Type_Dock, "LC_COMMON_View", [] { Shop_Open(); }},
    {MainCity_Type_Trade, "LC_COMMON_View", [] { Trade_New_Hall_OpenPage(); }},
    {MainCity_Type_Treater, "LC_COMMON_View", [] { Knife_OpenCheck(); }},
    {MainCity_Type_Dungeon, "LC_COMMON_View", [] { generalbattle_tryOpenChapterPage(); }},
    {MainCity_Type_Arena, "LC_COMMON_View", [] { Arena_Main_Open(true); }},
    {MainCity_Type_TitanHospital, "LC_COMMON_View", [] { Titan_OpenRepairBuildingPage(); }},
    {MainCity_Type_Billboard, "LC_BUILD_Menu_Task", [] { Harvest_Res_EventOpenBillBoard(); }},
    {MainCity_Type_Billboard, "LC_COMMON_HistoryQusetName", [] { Harvest_Res_EventOpenMilestone(); }},
};

bool HasLevel(int type, int level) { return bool(GetGameData(DataFileCityBuildingData, type, level)); }

// Returns the choice that shortens a running build or, in its last minutes, finishes it for free.
Choice SpeedUpChoice(const zgame::ZGProperty& build) {
  // The callbacks keep just the ID, so they don't depend on the record after the build has ended.
  const int id = build.GetInt("ProgID");
  if (maincity_CanFinishForFree(build)) return {"LC_COMMON_Free", [=] { maincity_FinishForFree(id); }, kUpgradeButton};
  return {"LC_COMMON_Speed_Up", [=] { SpeedUp_OpenSpeedUpPage(enProgType_Build, id); }, kUpgradeButton};
}

// Builds the list in a fixed order: first the choice about building or upgrading, then the
// functions. An empty list means that the building has no menu.
std::vector<Choice> Choices(const CMainCityBuilding& building) {
  const int type = building.GetBuildType();
  // A free site offers nothing but building, so the rest is skipped.
  if (building.GetBuildShowState() == enMainCityBuildingCanBuild)
    return {{"LC_COMMON_Build", [=] { BuildingLvup_OpenLvupPage(type); }, kUpgradeButton}};

  std::vector<Choice> choices;
  // A running build replaces the upgrade choice, so the two don't appear together.
  if (const zgame::CZGBaseData build = GetProgManager().GetProgData(enProgType_Build, building.GetUniID())) {
    choices.push_back(SpeedUpChoice(build.GetSubParam()));
  } else if (HasLevel(type, building.GetBuildLevel() + 1)) {
    // At the highest level the next row doesn't exist, and the choice is left out.
    choices.push_back({"LC_COMMON_Upgrade", [=] { BuildingLvup_OpenLvupPage(type); }, kUpgradeButton});
  }
  // Below level 1 the first construction isn't finished, so there may be a speed-up but no
  // functions yet.
  if (building.GetBuildLevel() < 1) return choices;
  // Barracks at level 4, with a level 5 in the data and no running build, end up with three
  // choices: upgrade, train and formation.
  for (const Function& function : kFunctions)
    if (function.building == type) choices.push_back({function.captionKey, function.open});
  return choices;
}

// Returns the tag of the button for a choice. On a free site, or for a building with only one level, a single choice gets
// the middle button.
int ButtonFor(const CMainCityBuilding& building, size_t choice, size_t choices) {
  // Level 2 is tested, not the next level, so a fully upgraded building keeps the usual layout.
  // With one function left it uses 310, while a building with a single level uses 309. Two choices
  // take 310 and 311 in either case.
  const bool upgrades = building.GetBuildShowState() == enMainCityBuildingNormal && HasLevel(building.GetBuildType(), 2);
  return upgrades || choices > 1 ? kChoiceButtons[choice] : kOnlyChoiceButton;
}

// Tells the player that a building has no menu. The cave shows its gift in a bubble instead.
void ShowNothingToDo(int building) {
  const bool cave = building == MainCity_Type_Hole;
  Tip(cave ? "LC_BUILD_Open_Hole" : "LC_BUILD_Menu_Nothing");
}

void Paint(const Node& menu) {
  const Node ring = UI_GetNode(menu, "Ring");
  // A repaint may need fewer buttons than before, for example after a build has ended, so the ring
  // is emptied first.
  for (int button : {305, 309, 310, 311}) Show(ring, button, false);
  const std::vector<Choice> choices = Choices(state.m_building);
  for (size_t i = 0; i < choices.size(); ++i) {
    Button button = UI_GetButton(ring, ButtonFor(state.m_building, i, choices.size()));
    button.setVisible(true);
    button.setTitleText(GetGameTextChar(choices[i].captionKey));
    // Copies the action, because the list of choices is gone once Paint returns.
    button.addTouchEventListener([choose = choices[i].choose] {
      // Closing clears m_building. The action can still run afterwards because it carries its own
      // type or ID.
      StartCloseMainCityBuildPanel();
      choose();
    });
    if (choices[i].button != state.m_focusButton) continue;
    // Cleared at the first match. Otherwise a second function of the building would take the
    // highlight, and a repaint would set it again.
    state.m_focusButton = kNoButton;
    Cinematic_Guide_FocusControl(button, {.onControl = true});
  }
}
}  // namespace

void maincity_clickBuilding(int posID) {
  const CMainCityBuilding building = GetActorManager().FindMainCityBuildingByPos(posID);
  // Must be read before the menu is closed, because closing clears m_building. It makes a second
  // tap on the same building close the menu without opening it again; a tap on another building
  // moves the menu there.
  const bool wasOpen = building == state.m_building && zgame::CZGUtils::GetCurrentControlPanel();
  StartCloseMainCityBuildPanel();
  if (!building || wasOpen) return;
  CommUIFunc_PlayEffAudioByBuildingType(building.GetBuildType());
  Event_ScaleEndOpenBuildMenu(posID);
  Gamelogic_UpdateAndRunBuildingGuide(building);
}

void Event_ScaleEndOpenBuildMenu(int posID) {
  // Repeated here for callers that don't come from a tap. If nothing is open, it does nothing.
  StartCloseMainCityBuildPanel();
  const CMainCityBuilding building = GetActorManager().FindMainCityBuildingByPos(posID);
  if (!building) return;
  // Tested before m_building is set, so that a building without choices shows a tip and leaves no
  // state behind.
  if (Choices(building).empty()) return ShowNothingToDo(building.GetBuildType());
  // Paint and the closing function read this, so it is set before the menu is created.
  state.m_building = building;
  Page menu = UI_CreatePageLayer("UI/BuildingFuncNewMenu");
  UI_GetLayout(menu, "Back").setIntUserData(state.m_building.GetBuildType());
  OnTouch(menu, "Back", [] { StartCloseMainCityBuildPanel(); });
  Write(menu, "Name", CommUIFunc_GetCityBuildingNameByType(state.m_building.GetBuildType()));
  menu.setPosition(state.m_building.GetNode().getPosition());
  zgame::CZGUtils::AddInMap(menu, enMapZorder_MapTop);
  // From here on, the refresh and closing functions can find the menu.
  zgame::CZGUtils::SetCurrentControlPanel(menu);
  Paint(menu);
  // StartCloseMainCityBuildPanel makes the building's floating layer visible again, so the two
  // calls belong together.
  maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(state.m_building);
  // Comes last, so that the guide goes on when the buttons are already in place.
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_CityBuildingMenuOpen);
}

void BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu() {
  // Repaints the open menu in place, for example when an upgrade choice has to become a speed-up.
  // Without an open menu it does nothing.
  if (const Node menu = zgame::CZGUtils::GetCurrentControlPanel(); menu && state.m_building) Paint(menu);
}

void StartCloseMainCityBuildPanel() {
  Node menu = zgame::CZGUtils::GetCurrentControlPanel();
  // Leaves a panel alone that doesn't belong to a building, and makes repeated calls harmless. The
  // guide's event below is then not reported either.
  if (!menu || !state.m_building) return;
  menu.removeFromParent();
  zgame::CZGUtils::SetCurrentControlPanel({});
  // Needs m_building, so it must come before the reset in the next line.
  state.m_building.GetTopFloatLayerNode().setVisible(true);
  state.m_building = {};
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_CityBuildingMenuClose);
}

// Call this before the menu is painted. It highlights nothing by itself, and if the next menu has
// no such choice, the wish carries over to a later one.
void BuildingFunc_Menu_SetNeedFocusMenuType(int button) { state.m_focusButton = button; }

MODULE(Pages, BuildingFunc) { state = {}; }
