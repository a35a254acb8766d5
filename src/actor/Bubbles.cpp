/*
 * Chooses the bubble that floats above each city building. Features register theirs with
 * Bubble_On, and MainCityBuilding_Update takes the first active one and touches the screen only if
 * it differs from the remembered one. Code that changes a bubble by another way must therefore
 * make this memory forget the building. The same update keeps the fire on the walls, and further
 * functions give the bounds of the action points and lead the player to the cave.
 */
#include "actor/Bubbles.h"

#include <algorithm>
#include <map>

#include "Cinematic/Focus.h"
#include "Enum/AccountKey.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "actor/FloatLayer.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/SoldierCamp.h"
#include "gamestate/TaskJump.h"
#include "gamestate/Ways.h"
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

using zgame::CMainCityBuilding;

namespace {
constexpr double kFocusZoom = 0.89, kFocusSeconds = 0.6;

// Kept apart from State, because MainCityBuilding_ClearLastState resets that whole struct and the
// registrations must outlast it.
Kept<std::map<int, std::map<int, Bubble>>> bubbles;  // by type of building, then by `place`

struct State {
  std::map<int, int> m_shown;  // the `place` of the shown bubble, by type of building; 0 for none
  int m_wallDamage = -1;       // the damage at the last update; -1 before the first one
} state;
Kept<std::map<std::string, int>> actionPointBounds;  // read from the table of constants once

// Position of the floating layer, in the building's coordinates.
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

// The map is ordered, so the lowest `place` wins when several bubbles are active. A bubble can't
// use the place 0, because it means that there is none.
int FirstActiveBubble(const CMainCityBuilding& building) {
  for (const auto& [place, bubble] : (*bubbles)[building.GetBuildType()])
    if ((bubble.unbuilt || building.GetBuildLevel() > 0) && bubble.when()) return place;
  return 0;
}

int WallDamage() {
  // With a maximum of 1000 and an endurance of 700, the damage is 300. An endurance above the
  // maximum gives 0, not a negative damage, which could be confused with the -1 of the first
  // update.
  return std::max(0, CityWall_Repair_CurMaxWallEndure() - GetAccountData().GetIntParam(Account::CityEndure));
}

// Shows a fire as long as the walls are damaged.
void ShowFire(CMainCityBuilding walls) {
  const int damage = WallDamage();
  // Acts only when the damage has changed. The initial -1 never equals a real damage, so the first
  // update starts or stops the fire in any case.
  if (std::exchange(state.m_wallDamage, damage) == damage) return;
  if (damage > 0) walls.PlayBurnParticle("UI_citywall_broken.bin");
  else walls.StopBurnParticle();
}

int GetActionPointBound(const char* constant) {
  int& bound = (*actionPointBounds)[constant];
  // 0 marks a constant that hasn't been read yet, so one whose value really is 0 is looked up on
  // each call.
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
  // A type without an entry in the table gets the default point instead of failing.
  layer.setPosition(offset == g_CityBuildingFloatOffsetData.end() ? Point() : offset->second);
  return layer;
}

// A second bubble with the same building and `place` replaces the first. Registering again is
// therefore harmless, but two features on one building need different places.
void Bubble_On(int buildingType, const Bubble& bubble) { (*bubbles)[buildingType][bubble.place] = bubble; }

void MainCityBuilding_Update(const CMainCityBuilding& building) {
  const int type = building.GetBuildType();
  if (type == MainCity_Type_Walls) ShowFire(building);
  if (!building || !bubbles->contains(type)) return;
  const int wanted = FirstActiveBubble(building);
  // The first update stores the wanted place at once, so `isNew` is needed to tell it from an
  // unchanged bubble. The first one with 0 closes the layer; 2 after 2 does nothing; 0 after 2
  // closes the layer again.
  const auto [shown, isNew] = state.m_shown.try_emplace(type, wanted);
  const int before = std::exchange(shown->second, wanted);
  if (!isNew && before == wanted) return;
  if (!wanted) return Harvest_CloseTopFLoatLayer(building);
  const Bubble& bubble = (*bubbles)[type][wanted];
  Harvest_Res_OpenPage(building, bubble.icon, bubble.tap, type == MainCity_Type_Dungeon);
}

// Also sets the wall damage back to -1, so the next update shows the fire again as well as the
// bubbles.
void MainCityBuilding_ClearLastState() { state = {}; }
// This and the next two functions forget one building, so that its next update opens or closes the
// bubble even if the choice is the same as before.
void MainCityBuilding_ClearTmplatePoint() { state.m_shown.erase(MainCity_Type_Temple); }
void MainCityBuilding_ResetCheckTradePost() { state.m_shown.erase(MainCity_Type_Trade); }
void MainCityBuilding_ResetCheckDiamindCave() { state.m_shown.erase(MainCity_Type_DiamondHole); }

int MainCityBuilding_GetMaxActionPoint() {
  // Only the bound from the table is remembered. The bonus can change during the game, so it's
  // read from the account each time.
  return GetActionPointBound("ACION_POINT_RECOVER_MAX") +
         static_cast<int>(GetAccountData().GetInt64Param(Account::ActionPointBonus));
}
int MainCityBuilding_GetMiniActionPoint() { return GetActionPointBound("ACION_POINT_MINI"); }

void MainCityBuilding_TaskFocusHole() {
  const zgame::CMainCityBuilding cave = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Hole);
  if (!cave) return;
  const Node layer = cave.GetTopFloatLayerNode();
  // Without a visible bubble there's no button to point at, so only the building is focused.
  if (!layer || !cave.GetTopFloatState(enMainCityTopFloatFunction)) {
    Cinematic_FocusCityBuildingOnly(MainCity_Type_Hole);
    return;
  }
  Cinematic_Guide_FocusControl(UI_GetNode(UI_GetNode(layer, kFunctionPanel), kBubbleButton), {.onControl = true});
  // The button has the focus already. The view moves to the cave only if the map knows its
  // position.
  if (const zgame::BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByPosId(cave.GetBuildPosId()))
    zgame::CZGUtils::FocusDestinationToScreenCenter(place.GetPosition(), kFocusZoom, kFocusSeconds);
}

namespace {
// The progress data is stored by attack type, so the camp's building type has to be converted
// first.
bool HasReadySoldiers(int camp) {
  const int kind = SoldierCamp_Train_GetAttackTypeByBuildingType(camp);
  return GetProgManager().GetTroopProgDataByAttackerType(kind).GetSubParam().GetBoolean("IsWait");
}

bool HasGodBlood() {
  // The blood must be unlocked and full, and no progress may be running for it.
  return Library_Research_BloodBuildingUnlock() && Library_Research_GetGodBloodIsFull() &&
         !Library_Research_GetGodBloodProg();
}

// Registers the bubbles of features whose pages are external.
void AddBubbles() {
  for (const auto& [camp, icon] : {std::pair{MainCity_Type_ArcheryRange, "ui_button_Bubble_Archer.png"},
                                   {MainCity_Type_Barracks, "ui_button_Bubble_Infantry.png"},
                                   {MainCity_Type_Stable, "ui_button_Bubble_Cavalry.png"},
                                   {MainCity_Type_SiegeWorkshop, "ui_button_Bubble_Catapult.png"}})
    Bubble_On(camp, {.icon = icon, .tap = Harvest_Res_EventOpenGetTroop, .when = [camp = camp] {
                       // The lambda needs its own copy of `camp`, because it's called long after
                       // the loop has ended.
                       return HasReadySoldiers(camp);
                     }});
  // `unbuilt` skips the check of the level, so `when` checks the building itself.
  Bubble_On(MainCity_Type_Trade,
            {.icon = "ui_button_farmersleep.png",
             .tap = Harvest_Res_EventOpenTrade,
             .when = [] { return CheckMainCityBuildOK(MainCity_Type_Trade) && Trade_New_Hall_HasFarmerToEmploy(); },
             .unbuilt = true});
  // ValhallaMission.cpp registers a bubble for the hospital too. A place of its own keeps this one
  // from replacing it.
  Bubble_On(MainCity_Type_Hospital, {.icon = "ui_button_Treat.png",
                                     .tap = Harvest_Res_EventOpenHospital,
                                     .when = [] { return GetAccountData().GetRepairInfo().GetRepairLen() > 0; },
                                     .place = 2});
  Bubble_On(MainCity_Type_Arena,
            {.icon = "ui_button_Bubble_Blood.png", .tap = Harvest_Res_EventOpenGodBlood, .when = HasGodBlood, .place = 2});
  Bubble_On(MainCity_Type_Billboard, {.icon = "ui_button_Bubble_GetRewards.png",
                                      .tap = Harvest_Res_EventOpenBillBoard,
                                      .when = [] { return Task_NeedShowBillBoardFloat() == kTaskRewards; }});
  // Both bubbles of the billboard compare the same result with different values, so at most one of
  // them is active.
  Bubble_On(MainCity_Type_Billboard, {.icon = "ui_button_Bubble_DoTasks.png",
                                      .tap = Harvest_Res_EventOpenBillBoard,
                                      .when = [] { return Task_NeedShowBillBoardFloat() == kTasksToDo; },
                                      .place = 3});
  Bubble_On(MainCity_Type_Temple, {.icon = "ui_button_Bubble_Power.png", .tap = Harvest_Res_EventOpenTemple, .when = [] {
                                     return Temple_Believe_GetCurrTalentPageLeftPoint() > 0;
                                   }});
  // The bubble disappears while the repair page is open and returns if damage is left when the
  // page closes.
  Bubble_On(MainCity_Type_Walls, {.icon = "ui_button_repair.png",
                                  .tap = Harvest_Res_EventOpenWallRepair,
                                  .when = [] { return WallDamage() > 0 && !UI_HasPageLayer("UI/CityWall_Repair"); },
                                  .unbuilt = true});
  Bubble_On(
      MainCity_Type_DiamondHole,
      {.icon = "ui_button_Bubble_Diamond.png", .tap = Harvest_Res_EventOpenDiamondCave, .when = DiamondHole_IsShowBubble});
}
}  // namespace

MODULE(Maps, Bubbles) {
  state = {};
  AddBubbles();
  Task_On(TaskBy::QuestClass, 627, MainCityBuilding_TaskFocusHole, Campaign::Closes);
  // The mission goes through GoIntoCity first, because the cave is a city building; the quest
  // above focuses it directly.
  Task_On(
      TaskBy::MissionClass, 627, [] { GoIntoCity(MainCityBuilding_TaskFocusHole); }, Campaign::Closes);
  // The player may have spent talent points on this page.
  UI_SetCloseListener("UI/Temple_Believe", MainCityBuilding_ClearTmplatePoint);
}
