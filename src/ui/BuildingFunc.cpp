/*
 * Runs the two pages through which the player builds and upgrades the city's buildings. A click on
 * a place opens the menu of its building; the menu's buttons lead on to speeding up, to a request
 * for alliance help, or to the upgrade page, whose start button sends the request to the server.
 * Both pages share `state`, which keeps only building types, so the building and its level are
 * looked up again whenever a page is painted. The refresh functions do nothing while their page is
 * closed.
 */
#include "ui/BuildingFunc.h"

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "SceneMap/AllianceHelp.h"
#include "SceneMap/MainCity.h"
#include "UISystem/BuildingFloat.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "protobuf/building.pb.h"
#include "ui/SpeedUp.h"

using zgame::CMainCityBuilding;

namespace {
const char* const kMenu = "UI/BuildingFuncNewMenu";
// These numbers find controls only within their own page: 2 is the state line here, but the title
// in the upgrade page.
enum { kMenuBack = 1000, kName = 1, kState = 2, kUpgrade = 3, kSpeedUp = 4, kHelp = 5, kCloseMenu = 6 };

const char* const kLvup = "UI/BuildingLvup";
enum { kTitle = 2, kCloseLvup = 3, kNeeds = 4, kCosts = 5, kCost = 6, kResource = 7, kAmount = 8, kStart = 9 };

struct State {
  // The button that the next menu to open should point out: 1 is the upgrade button, 0 is none.
  int m_focusButton = 0;
  // A menu type of 0 means that no menu is open. The other type keeps its value after its page has
  // closed.
  int m_menuType = 0, m_lvupType = 0;  // the building types of the open pages
} state;

CMainCityBuilding BuildingOf(int type) { return GetActorManager().FindMainCityBuildingByType(type); }
zgame::DataRow LevelOf(int type, int level) { return GetDataManager().GetGameData(DataFileCityBuildingData, type, level); }
// Level 1 supplies the name, so that a building still at level 0 has one too.
std::string NameOf(int type) { return GetGameTextChar(LevelOf(type, 1).GetChar("Name")); }
// The result converts to false when no build is running for this building.
zgame::CZGBaseData BuildOf(int type) { return GetProgManager().GetProgData(enProgType_Build, BuildingOf(type).GetUniID()); }

// Needs an open menu. It clears the menu type, so callers that still need the building must fetch
// it first.
void CloseMenu() {
  UI_ClosePageLayerByName(kMenu);
  zgame::CZGUtils::SetCurrentControlPanel({});
  const CMainCityBuilding building = BuildingOf(std::exchange(state.m_menuType, 0));
  building.GetTopFloatLayerNode().setVisible(true);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_CityBuildingMenuClose);
}

// At level 0 the name stands alone and the button offers to build; at level 3 the name is followed
// by 3 and the button offers an upgrade. A running build replaces that button with the one for
// speeding up.
void PaintMenu() {
  const Page page = UI_GetPageLayerByName(kMenu);
  if (!page) return;
  const int type = state.m_menuType, level = BuildingOf(type).GetBuildLevel();
  const bool busy = static_cast<bool>(BuildOf(type));
  UI_GetText(page, kName).setString(NameOf(type) + (level ? " " + std::to_string(level) : ""));
  UI_GetText(page, kState).setString(busy ? GetGameTextChar("LC_BUILD_Menu_Busy") : "");
  UI_GetButton(page, kUpgrade).setTitleText(GetGameTextChar(level ? "LC_BUILD_Menu_Upgrade" : "LC_COMMON_Build"));
  UI_GetButton(page, kUpgrade).setVisible(!busy);
  UI_GetButton(page, kSpeedUp).setVisible(busy);
  const CMainCityBuilding building = BuildingOf(type);
  UI_GetButton(page, kHelp).setVisible(busy && building.GetTopFloatState(enMainCityTopFloatAllianceHelp));
}

void OpenMenu(const CMainCityBuilding& building) {
  // Closing shows the earlier building's float layer again. If its type were simply overwritten,
  // that layer would stay hidden.
  if (state.m_menuType) CloseMenu();
  const Page page = UI_CreatePageLayerByFileName(kMenu);
  if (!page) return;
  state.m_menuType = building.GetBuildType();
  UI_GetLayout(page, kMenuBack).setIntUserData(state.m_menuType);
  UI_GetButton(page, kSpeedUp).setTitleText(GetGameTextChar("LC_BUILD_Menu_SpeedUp"));
  UI_GetButton(page, kHelp).setTitleText(GetGameTextChar("LC_BUILD_Menu_Help"));
  UI_GetButton(page, kCloseMenu).addTouchEventListener(CloseMenu);
  UI_GetButton(page, kUpgrade).addTouchEventListener([] {
    // Copied first, because CloseMenu sets the type in the state to 0.
    const int type = state.m_menuType;
    CloseMenu();
    BuildingLvup_OpenLvupPage(type);
  });
  UI_GetButton(page, kSpeedUp).addTouchEventListener([] {
    const int id = BuildingOf(state.m_menuType).GetUniID();
    CloseMenu();
    SpeedUp_OpenSpeedUpPage(enProgType_Build, id);
  });
  UI_GetButton(page, kHelp).addTouchEventListener([] {
    CMainCityBuilding building = BuildingOf(state.m_menuType);
    // PaintMenu shows the help button only while this flag is set, so help can't be requested
    // again from a reopened menu until something sets the flag anew.
    building.SetTopFloatState(enMainCityTopFloatAllianceHelp, false);
    CloseMenu();
    maincity_requestForAllianceHelp(enProgType_Build, building.GetUniID());
  });
  PaintMenu();
  zgame::CZGUtils::SetCurrentControlPanel(page);
  maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(building);
  // Taking the value resets it, so that only one menu gets the focus.
  if (std::exchange(state.m_focusButton, 0) == 1)
    Cinematic_Guide_FocusControl(UI_GetButton(page, kUpgrade), {.onControl = true});
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_CityBuildingMenuOpen);
}

struct Cost {
  int type;
  const char *column, *name;
};
constexpr Cost kResources[] = {
    {RES_FOOD, "INT_FoodReq", "LC_COMMON_Food"},
    {RES_WOOD, "INT_WoodReq", "LC_COMMON_Wood"},
    {RES_IRON, "INT_IronReq", "LC_COMMON_Iron"},
    {RES_COIN, "INT_CoinReq", "LC_COMMON_Coin"},
};

// Lists up to two required buildings with their levels, separated by a comma. A slot whose type or
// level is 0 is left out, so slots of (type, 3) and (0, 0) give just one name and "3".
std::string Need(const zgame::DataRow& row) {
  std::string needs;
  for (int i : {1, 2}) {
    const std::string column = "INT_PreBuild" + std::to_string(i);
    const int type = row.GetInt(column + "Type"), level = row.GetInt(column + "Level");
    if (type && level) needs += (needs.empty() ? "" : ", ") + NameOf(type) + " " + std::to_string(level);
  }
  return needs;
}

// Runs on a click on the start button, which BuildingLvup_RefreshPage enables only while the
// conditions are met. For place 7 without a building, the id sent is -7.
void StartBuild() {
  const CMainCityBuilding building = BuildingOf(state.m_lvupType);
  protocol::BuildingUpgradeInfo request;
  // Where nothing stands yet, the place stands for the building, as a number below 0.
  request.set_id(building.GetUniID() ? building.GetUniID() : -building.GetBuildPosId());
  BuildingLvup_ClosePage();
  Packet_Full(BUILDING_UPGRADE_REQ, request);
}
}  // namespace

void maincity_clickBuilding(int posID) {
  const CMainCityBuilding building = GetActorManager().FindMainCityBuildingByPos(posID);
  if (building) OpenMenu(building);
}

// Has to be called before the menu opens, since OpenMenu reads the value only once.
void BuildingFunc_Menu_SetNeedFocusMenuType(int button) { state.m_focusButton = button; }
int BuildingFunc_Menu_GetNeedFocusMenuType() { return state.m_focusButton; }

void BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu() { PaintMenu(); }
void StartCloseMainCityBuildPanel() {
  // Without an open menu, CloseMenu would look up type 0 and tell the guide that a menu had
  // closed.
  if (state.m_menuType) CloseMenu();
}

void BuildingLvup_OpenLvupPage(int buildingType) {
  const Page page = UI_CreatePageLayerByFileName(kLvup);
  if (!page) return;
  // Must be set before the refresh below, which takes the building from it.
  state.m_lvupType = buildingType;
  UI_GetButton(page, kCloseLvup).addTouchEventListener(BuildingLvup_ClosePage);
  UI_GetButton(page, kStart).addTouchEventListener(StartBuild);
  BuildingLvup_RefreshPage();
}

// Shows the level after the current one: a building at level 4 gets the costs and needs of level
// 5, and one at level 0 those of level 1, with "build" on the button.
void BuildingLvup_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kLvup);
  if (!page) return;
  const int type = state.m_lvupType, next = BuildingOf(type).GetBuildLevel() + 1;
  const zgame::DataRow row = LevelOf(type, next);
  UI_GetText(page, kTitle).setString(NameOf(type) + " " + std::to_string(next));
  UI_GetText(page, kNeeds).setString(Need(row));
  ListView costs = UI_GetListView(page, kCosts);
  // The page may be refreshed while it's open; without this, the cost lines would pile up.
  costs.removeAllItems();
  for (const Cost& cost : kResources) {
    if (row.GetInt64(cost.column) == 0) continue;
    Layout line = UI_GetCloneLayout(UI_GetLayout(page, kCost));
    UI_GetText(line, kResource).setString(GetGameTextChar(cost.name));
    // The player's stock comes first, then the cost.
    UI_GetText(line, kAmount).setString(GetFormatNumberString(AccountData_GetResNumByType(cost.type)) + " / " +
                                        GetFormatNumberString(row.GetInt64(cost.column)));
    costs.pushBackCustomItem(line);
  }
  Button start = UI_GetButton(page, kStart);
  start.setTitleText(GetGameTextChar(next > 1 ? "LC_BUILD_Menu_Upgrade" : "LC_COMMON_Build"));
  // Even when all conditions are met, a building that is already under construction can't be
  // started again.
  const bool can = maincity_checkBuildingCanBuildOrLvUp(type, next) == MainCity_LvUpConditionOK && !BuildOf(type);
  start.setEnabled(can);
  start.setBright(can);
}

void BuildingLvup_ClosePage() { UI_ClosePageLayerByName(kLvup); }

// Also drops a focus request that no menu has used yet.
void BuildingFunc_Load() { state = {}; }
