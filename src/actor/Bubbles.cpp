#include "actor/Bubbles.h"

#include <map>

#include "Cinematic/Focus.h"
#include "Constellation/Summon.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Milestone/Milestone.h"
#include "Titan/Missions.h"
#include "Titan/Repair.h"
#include "Titan/Roster.h"
#include "UISystem/UIManager.h"
#include "Valhalla/Valhalla.h"
#include "Valhalla/ValhallaMission.h"
#include "actor/FloatLayer.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/SoldierCamp.h"
#include "event/gifts/FateKnife.h"
#include "event/gifts/Knife.h"
#include "event/gifts/OnLinePacket.h"
#include "event/quests/Barbarian.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "outside/CityPages.h"
#include "outside/Harvest.h"
#include "outside/Library.h"
#include "outside/Task.h"
#include "outside/Temple.h"
#include "outside/Trade.h"
#include "shopbag/Shop.h"

using zgame::CMainCityBuilding;

namespace {
constexpr double kFocusZoom = 0.89, kFocusSeconds = 0.6;

// What was decided last at each kind of building: 0 for no bubble, or the value that the decision was made on.
struct State {
  std::map<int, int64_t> m_last;
  bool m_bNeedCheckTradePost = false, m_bNeedCheckDiamondCave = false;
} state;
Kept<std::map<std::string, int>> actionPointBounds;  // constants, read once

// Of a building's floating layer, in its own coordinates.
const std::map<int, Point> g_CityBuildingFloatOffsetData = {
    {MainCity_Type_Agora, {8.03, 93.38}},     {MainCity_Type_ArcheryRange, {-1.02, 59.63}},
    {MainCity_Type_Arena, {9.6, 71.88}},      {MainCity_Type_Barracks, {-7.99, 40.52}},
    {MainCity_Type_BathHouse, {-4.05, 89.9}}, {MainCity_Type_Dock, {101.78, -2.67}},
    {MainCity_Type_Granary, {24.52, 78.27}},  {MainCity_Type_Hospital, {11.41, 85.34}},
    {MainCity_Type_Library, {0.18, 78.51}},   {MainCity_Type_Market, {-10.28, 81.05}},
    {MainCity_Type_Senate, {17.41, 136.45}},  {MainCity_Type_SiegeWorkshop, {7.54, 104.58}},
    {MainCity_Type_Stable, {-35.29, 83.85}},  {MainCity_Type_Temple, {54.94, 126.03}},
    {MainCity_Type_Tower, {1.77, 155.11}},    {MainCity_Type_Trade, {2.31, 73.51}},
    {MainCity_Type_Walls, {-16.43, 161.16}},  {MainCity_Type_Treater, {0, 48}},
    {MainCity_Type_Dungeon, {-2.31, 96}},     {MainCity_Type_Billboard, {-4.39, 73.05}},
    {MainCity_Type_Hole, {-1.89, 110}},       {MainCity_Type_ArtGallery, {0, 85}},
    {MainCity_Type_DiamondHole, {5, 105}},    {MainCity_Type_TitanHospital, {5, 55}},
};

struct Bubble {
  const char* icon = nullptr;  // none: no bubble
  Action tap;
  bool isDungeon = false;
};

void Show(const CMainCityBuilding& building, const Bubble& bubble) {
  if (bubble.icon) {
    Harvest_Res_OpenPage(building, bubble.icon, bubble.tap, bubble.isDungeon);
  } else {
    Harvest_CloseTopFLoatLayer(building);
  }
}

// Most bubbles are only touched when what they stand for has changed.
bool Changed(const CMainCityBuilding& building, int64_t value) {
  int64_t& last = state.m_last[building.GetBuildType()];
  return std::exchange(last, value) != value;
}
void ShowOnChange(const CMainCityBuilding& building, int64_t value, const Bubble& bubble) {
  if (Changed(building, value)) Show(building, value ? bubble : Bubble());
}

void UpdateCamp(const CMainCityBuilding& building, const char* icon) {
  const int attackType = SoldierCamp_Train_GetAttackTypeByBuildingType(building.GetBuildType());
  const bool ready = GetProgManager().GetTroopProgDataByAttackerType(attackType).GetSubParam().GetBoolean("IsWait");
  ShowOnChange(building, ready, {icon, Harvest_Res_EventOpenGetTroop});
}

void UpdateHospital(const CMainCityBuilding& building) {
  if (ValhallaMissionHasRedPoint()) {
    ShowOnChange(building, 1, {"ui_button_Bubble_Godpower.png", ValhallaMissionOpenReq});
  } else if (GetAccountData().GetRepairInfo().GetRepairLen() > 0) {
    ShowOnChange(building, 2, {"ui_button_Treat.png", Harvest_Res_EventOpenHospital});
  } else if (Valhalla_HasRespawnTroops()) {
    ShowOnChange(building, 3, {"ui_button_Bubble_Sanctuary.png", Valhalla_RequestInfo});
  } else {
    ShowOnChange(building, 0, {});
  }
}

// While chests wait for purification nobody decides about the altar.
void UpdateArena(const CMainCityBuilding& building) {
  const bool purify = Barbarian_NeedShow();
  ShowOnChange(building, purify, {"ui_button_Bubble_Purifiedball.png", Harvest_Res_EventOpenBarbarian});
  if (purify) return;
  const bool blood =
      Library_Research_BloodBuildingUnlock() && Library_Research_GetGodBloodIsFull() && !Library_Research_GetGodBloodProg();
  Show(building, blood ? Bubble{"ui_button_Bubble_Blood.png", Harvest_Res_EventOpenGodBlood} : Bubble());
}

void UpdateBillboard(const CMainCityBuilding& building) {
  int status = Task_NeedShowBillBoardFloat();
  const int milestone = Milestone_GetFloatingBubbleStatus();
  if (status == kNoTasks || (status != kTaskRewards && milestone == kMilestoneFinished)) status = milestone;
  Bubble bubble;
  if (status == kTasksToDo) bubble = {"ui_button_Bubble_DoTasks.png", Harvest_Res_EventOpenBillBoard};
  if (status == kTaskRewards) bubble = {"ui_button_Bubble_GetRewards.png", Harvest_Res_EventOpenBillBoard};
  if (status == kMilestoneFinished) bubble = {"ui_button_Bubble_GetRewards.png", Harvest_Res_EventOpenMilestone};
  if (status == kMilestoneRunning) bubble = {"ui_button_Bubble_Chronicle.png", Harvest_Res_EventOpenMilestone};
  ShowOnChange(building, status, bubble);
}

void UpdateDungeon(const CMainCityBuilding& building) {
  const int64_t points = AccountData_GetResNumByType(RES_ACTION);
  if (!Changed(building, points)) return;
  if (points < MainCityBuilding_GetMiniActionPoint()) return Show(building, {});
  if (!Util_IsBanShuVersion()) Show(building, {"ui_button_Fight_here.png", Harvest_Res_EventOpenDungeon, true});
}

void UpdateWalls(CMainCityBuilding building) {
  const int endurance = GetAccountData().GetIntParam(Account::CityEndure);
  if (!Changed(building, endurance)) return;
  if (endurance >= CityWall_Repair_CurMaxWallEndure()) {
    building.StopBurnParticle();
    return Show(building, {});
  }
  const bool repairing = UI_HasPageLayer("UI/CityWall_Repair");
  Show(building, repairing ? Bubble() : Bubble{"ui_button_repair.png", Harvest_Res_EventOpenWallRepair});
  building.PlayBurnParticle("UI_citywall_broken.bin");
}

void UpdateTradePost(const CMainCityBuilding& building) {
  if (!state.m_bNeedCheckTradePost || !GetAccountData().GetBuildingInfoById(building.GetUniID())) return;
  state.m_bNeedCheckTradePost = false;
  Show(building,
       Trade_New_Hall_HasFarmerToEmploy() ? Bubble{"ui_button_farmersleep.png", Harvest_Res_EventOpenTrade} : Bubble());
}

void UpdateDiamondCave(const CMainCityBuilding& building) {
  if (!std::exchange(state.m_bNeedCheckDiamondCave, false)) return;
  Show(building,
       DiamondHole_IsShowBubble() ? Bubble{"ui_button_Bubble_Diamond.png", Harvest_Res_EventOpenDiamondCave} : Bubble());
}

int GetActionPointBound(const char* constant) {
  int& bound = (*actionPointBounds)[constant];
  if (bound == 0) bound = GetConstInt(constant);
  return bound;
}
}  // namespace

Node MainCityBuilding_CreateFloat(CMainCityBuilding building) {
  if (!building) return {};
  Node layer = UI_CreatePageLayer("UI/BuildTopFloat");
  if (!layer) return {};
  building.SetTopFloatLayer(layer);
  const auto offset = g_CityBuildingFloatOffsetData.find(building.GetBuildType());
  layer.setPosition(offset == g_CityBuildingFloatOffsetData.end() ? Point() : offset->second);
  return layer;
}

void MainCityBuilding_Update(const CMainCityBuilding& building) {
  const int type = building.GetBuildType();
  switch (type) {
    case MainCity_Type_Trade: return UpdateTradePost(building);
    case MainCity_Type_Dungeon: return UpdateDungeon(building);
    case MainCity_Type_Walls: return UpdateWalls(building);
    case MainCity_Type_BathHouse:
      return Show(building, Constellation_IsShowBathHouseFloat()
                                ? Bubble{"ui_button_Bubble_star.png", Constellation_OpenSummonPage}
                                : Bubble());
    case MainCity_Type_Library:
      return Show(building,
                  TitanTask_HasAvailableTask() ? Bubble{"ui_button_Bubble_Titan.png", TitanTask_OpenAwakenPage} : Bubble());
    case MainCity_Type_TitanHospital:
      return Show(building, Titan_HasRepairTitan() && !Titan_HasRepairProg()
                                ? Bubble{"ui_button_Bubble_TitanFix.png", Titan_OpenRepairBuildingPage}
                                : Bubble());
  }
  if (building.GetBuildLevel() == 0) return;
  switch (type) {
    case MainCity_Type_ArcheryRange: return UpdateCamp(building, "ui_button_Bubble_Archer.png");
    case MainCity_Type_Barracks: return UpdateCamp(building, "ui_button_Bubble_Infantry.png");
    case MainCity_Type_Stable: return UpdateCamp(building, "ui_button_Bubble_Cavalry.png");
    case MainCity_Type_SiegeWorkshop: return UpdateCamp(building, "ui_button_Bubble_Catapult.png");
    case MainCity_Type_Hospital: return UpdateHospital(building);
    case MainCity_Type_Arena: return UpdateArena(building);
    case MainCity_Type_Billboard: return UpdateBillboard(building);
    case MainCity_Type_DiamondHole: return UpdateDiamondCave(building);
    case MainCity_Type_Hole:
      return ShowOnChange(building, OnLinePacket_NeedShow(), {"ui_button_Bubble_Tiren.png", Harvest_Res_EventOpenHole});
    case MainCity_Type_Dock:
      return ShowOnChange(building, DackShop_CheckNeedSaleNotice(), {"ui_button_sale.png", Harvest_Res_EventOpenDockShop});
    case MainCity_Type_Treater:
      return ShowOnChange(building, g_EventKnifeOpen && FateKnife_HasFree(),
                          {"ui_button_Bubble_Freespear.png", Harvest_Res_EventOpenKnife});
    case MainCity_Type_Temple:
      return ShowOnChange(building, Temple_Believe_GetCurrTalentPageLeftPoint(),
                          {"ui_button_Bubble_Power.png", Harvest_Res_EventOpenTemple});
  }
}

void MainCityBuilding_ClearLastState() {
  state.m_last.clear();
  state.m_bNeedCheckTradePost = state.m_bNeedCheckDiamondCave = true;
}
// Not 0: a player who has spent all his points still sees the bubble, and the next update must take it away.
void MainCityBuilding_ClearTmplatePoint() { state.m_last[MainCity_Type_Temple] = -1; }
void MainCityBuilding_ResetCheckTradePost() { state.m_bNeedCheckTradePost = true; }
void MainCityBuilding_ResetCheckDiamindCave() { state.m_bNeedCheckDiamondCave = true; }

int MainCityBuilding_GetMaxActionPoint() {
  return GetActionPointBound("ACION_POINT_RECOVER_MAX") +
         static_cast<int>(GetAccountData().GetInt64Param(Account::ActionPointBonus));
}
int MainCityBuilding_GetMiniActionPoint() { return GetActionPointBound("ACION_POINT_MINI"); }

void MainCityBuilding_TaskFocusHole() {
  const zgame::CMainCityBuilding cave = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Hole);
  if (!cave) return;
  const Node layer = cave.GetTopFloatLayerNode();
  if (!layer || !cave.GetTopFloatState(enMainCityTopFloatFunction)) {
    Cinematic_FocusCityBuildingOnly(MainCity_Type_Hole);
    return;
  }
  Cinematic_Guide_FocusControl(UI_GetNode(UI_GetNode(layer, kFunctionPanel), kBubbleButton), {.onControl = true});
  if (const zgame::BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByPosId(cave.GetBuildPosId()))
    zgame::CZGUtils::FocusDestinationToScreenCenter(place.GetPosition(), kFocusZoom, kFocusSeconds);
}

MODULE(Maps, Bubbles) {
  state = {};
  UI_SetCloseListener("UI/Temple_Believe", MainCityBuilding_ClearTmplatePoint);  // talent points were spent there
}
