#include "actor/Bubbles.h"

#include <map>

#include "Cinematic/Focus.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "actor/FloatLayer.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "host/ZGUtils.h"
#include "outside/CityPages.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "outside/TaskJump.h"

using zgame::CMainCityBuilding;

namespace {
constexpr double kFocusZoom = 0.89, kFocusSeconds = 0.6;

Kept<std::map<int, std::map<int, Bubble>>> bubbles;  // by the kind of building, and in their order

struct State {
  std::map<int, int> m_shown;  // which of them shows at each kind of building; 0 for none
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

int WantedAt(const CMainCityBuilding& building) {
  for (const auto& [place, bubble] : (*bubbles)[building.GetBuildType()])
    if ((bubble.unbuilt || building.GetBuildLevel() > 0) && bubble.when()) return place;
  return 0;
}

// The walls burn as well.
void ShowFire(CMainCityBuilding walls) {
  if (CityWall_IsDamaged()) walls.PlayBurnParticle("UI_citywall_broken.bin");
  else walls.StopBurnParticle();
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

void Bubble_On(int buildingType, const Bubble& bubble) { (*bubbles)[buildingType][bubble.place] = bubble; }

void MainCityBuilding_Update(const CMainCityBuilding& building) {
  const int type = building.GetBuildType();
  if (type == MainCity_Type_Walls) ShowFire(building);
  if (!building || !bubbles->contains(type)) return;
  const int wanted = WantedAt(building);
  const auto [shown, isNew] = state.m_shown.try_emplace(type, wanted);
  if (!isNew && std::exchange(shown->second, wanted) == wanted) return;
  if (!wanted) return Harvest_CloseTopFLoatLayer(building);
  const Bubble& bubble = (*bubbles)[type][wanted];
  Harvest_Res_OpenPage(building, bubble.icon, bubble.tap, type == MainCity_Type_Dungeon);
}

void MainCityBuilding_ClearLastState() { state.m_shown.clear(); }
void MainCityBuilding_ClearTmplatePoint() { state.m_shown.erase(MainCity_Type_Temple); }
void MainCityBuilding_ResetCheckTradePost() { state.m_shown.erase(MainCity_Type_Trade); }
void MainCityBuilding_ResetCheckDiamindCave() { state.m_shown.erase(MainCity_Type_DiamondHole); }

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
  Task_On(TaskBy::QuestClass, 627, MainCityBuilding_TaskFocusHole, Campaign::Closes);
  Task_On(
      TaskBy::MissionClass, 627, [] { MainMenuBar_DoInCity(MainCityBuilding_TaskFocusHole); }, Campaign::Closes);
  UI_SetCloseListener("UI/Temple_Believe", MainCityBuilding_ClearTmplatePoint);  // talent points were spent there
}
