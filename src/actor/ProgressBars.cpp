/*
 * Shows the running queues of the city as rows of icon, countdown and bar at their buildings, and
 * switches the buildings' idle and busy effects. A progress record is matched to its building, the
 * building gets a layer if it has none, and a row from a shared cache is filled and put into the
 * layer's list. Each countdown carries the key of its record, so its callbacks can look the record
 * up again when a build becomes free to finish or a training ends. A full refresh empties the
 * lists, sets the idle effects and then adds the rows again.
 */
#include "actor/ProgressBars.h"

#include <map>

#include "Constellation/Summon.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/Attention.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/SoldierCamp.h"
#include "event/gifts/OnLinePacket.h"
#include "event/quests/Barbarian.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "outside/ArtGallery.h"
#include "outside/BuildingFunc.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "outside/SpeedUp.h"
#include "outside/TrainPage.h"

using zgame::CFightUserData;
using zgame::CMainCityBuilding;
using zgame::CZGBaseData;
using zgame::ZGProperty;

namespace {
enum { kHelpIcon = 45, kHelpBack = 786 };

const char* const kIdle = "UI_building_idle.bin";

// Rows of the progress bars, for reuse. A row without a parent is free.
std::vector<Layout> m_tableListItemCache;

// Position of the progress bars, in the building's coordinates.
const std::map<int, Point> m_tableProgressOffsetData = {
    {MainCity_Type_Agora, {0, -50}},        {MainCity_Type_ArcheryRange, {26, -106}},
    {MainCity_Type_Arena, {4, -100}},       {MainCity_Type_Barracks, {20, -110}},
    {MainCity_Type_BathHouse, {-12, -110}}, {MainCity_Type_Dock, {-10, -100}},
    {MainCity_Type_Granary, {0, -104}},     {MainCity_Type_Hospital, {18, -120}},
    {MainCity_Type_Library, {-6, -116}},    {MainCity_Type_Market, {-12, -140}},
    {MainCity_Type_Senate, {-20, -150}},    {MainCity_Type_SiegeWorkshop, {-5, -130}},
    {MainCity_Type_Stable, {-6, -120}},     {MainCity_Type_Tower, {0, -100}},
    {MainCity_Type_Temple, {-2, -150}},     {MainCity_Type_Trade, {-6, -110}},
    {MainCity_Type_Walls, {0, -140}},       {MainCity_Type_Hole, {15, -35}},
    {MainCity_Type_Shelter, {15, -75}},     {MainCity_Type_ArtGallery, {0, -50}},
    {MainCity_Type_DiamondHole, {0, -65}},  {MainCity_Type_TitanHospital, {0, -105}},
};

// Buildings that get the idle effect on each refresh. The bath house is a special case: it also
// needs the level for summoning.
const int m_tableShowEmptyEffectBuildingType[] = {
    MainCity_Type_ArcheryRange, MainCity_Type_Barracks,    MainCity_Type_Stable,    MainCity_Type_SiegeWorkshop,
    MainCity_Type_Library,      MainCity_Type_DiamondHole, MainCity_Type_BathHouse,
};

CMainCityBuilding FindByType(int type) { return GetActorManager().FindMainCityBuildingByType(type); }
ZGProperty BuildingInfo(int id) { return GetAccountData().GetBuildingInfoById(id).GetSubParam(); }
bool BuildingMenuShows() { return zgame::CZGUtils::GetCurrentControlPanel().isVisible(); }

// Only the first entry of the training's army list counts; 0 if the list is empty.
int FirstArmyType(const CZGBaseData& training) {
  const auto& troops = CFightUserData(training).GetProArmyList();
  return troops.empty() ? 0 : troops[0].GetInt("ArmyType");
}

// Announces trained soldiers, once per training. It may have ended before the player entered the city.
void ShowTrainingDone(const CZGBaseData& training) {
  const zgame::DataRow soldier = GetGameData(DataFileWarriorData, FirstArmyType(training));
  ZGProperty fields = training.GetSubParam();
  // The mark is kept in the training's own fields, because two paths lead here: the end of the
  // countdown and a record that arrives already waiting.
  if (!soldier || fields.GetBoolean("hasShow")) return;
  fields.SetBoolean("hasShow", true);
  Util_BuildingComplete(GetGameTextChar("LC_HINT_Ordnance_complete_title"), soldier.GetChar("Icon"));
}

// Reuses a row that no list holds, or clones the layer's "Queue" template if all are in use. The
// cache therefore grows to the largest number of rows shown at once.
Layout MainCityBuilding_GetProgListCacheItem(const Node& layer) {
  if (!layer) return {};
  for (const Layout& row : m_tableListItemCache) {
    if (row.getParent()) continue;
    TextBMFont countdown = UI_GetTextBMFont(row, "Countdown");
    // A reused row still has the key, callbacks and running bar of its previous queue. Without
    // this reset, an old callback could fire for the new queue.
    countdown.setIntUserData(0);
    countdown.setInt64UserData(0);
    countdown.ClearCallBackFunction();
    UI_GetLoadingBar(row, "Progress").stopTimer();
    return row;
  }
  Layout row = UI_GetCloneLayout(UI_GetLayout(layer, "Queue"));
  // The list drops its reference when the row is removed. This extra one keeps the row alive for
  // reuse.
  row.retain();
  m_tableListItemCache.push_back(row);
  return row;
}

std::string IconOf(int type, int place) {
  const auto icons = g_MainMenuBar_tableProgIcon.find(type);
  if (icons == g_MainMenuBar_tableProgIcon.end() || icons->second.empty()) return "";
  // Places count from 1 and are limited to the icons there are: with 3 icons, place 5 gives the
  // third and place 0 the first.
  return icons->second[std::clamp<size_t>(place, 1, icons->second.size()) - 1];
}
std::string IconOf(const ZGProperty& queue) {
  const int type = queue.GetInt("ProgType");
  if (type == enProgType_Troops) return SoldierCamp_ArmyTypeIcon(queue.GetInt("AttackerType"));
  if (type == enProgType_DailyQuest) return IconOf(type, queue.GetInt("DClass"));
  if (type == enProgType_GodBloodEquip) return "ui_icon_IronMat.png";
  // For a build, ProgID is the id of the building. A statue being built or removed has its own
  // icon; with another status it gets the general build icon below.
  if (type == enProgType_Build) {
    const ZGProperty building = BuildingInfo(queue.GetInt("ProgID"));
    const int status = building.GetInt("Status");
    if (ArtGallery_CheckBuildingTypeIsStatue(building.GetInt("Type"))) {
      if (status == BSTATUS_UPGRADE) return "ui_icon_statue_build.png";
      if (status == BSTATUS_REMOVE) return "ui_icon_statue_destroy.png";
    }
  }
  return IconOf(type, 1);
}

void ShowHelps(const Layout& row, const ZGProperty& queue) {
  const int type = queue.GetInt("ProgType"), times = queue.GetInt("Times"), maxTimes = queue.GetInt("MaxTimes");
  const bool canBeHelped = type == enProgType_Build || type == enProgType_Research || type == enProgType_Treat;
  // A value of -1 in either number hides the counter, as does a queue type that allies can't help
  // with.
  const bool shown = canBeHelped && times != -1 && maxTimes != -1;
  if (shown) Write(row, "Helps", std::to_string(times) + "/" + std::to_string(maxTimes));
  for (Control part : {"HelpIcon", "Helps", "HelpBack"}) Show(row, part, shown);
}

// Reads the record anew from the type and id that AddRow stored in the countdown, so a callback
// works with the current data and not with a copy from when the row was made.
CZGBaseData QueueOf(const Node& countdown) {
  return GetProgManager().GetProgData(countdown.getIntUserData(), static_cast<int>(countdown.getInt64UserData()));
}

// Runs when a build can be finished free.
void MainCityBuilding_EventTimeProgress(const Node& countdown) {
  const ZGProperty queue = QueueOf(countdown).GetSubParam();
  if (queue.GetInt("ProgType") != enProgType_Build) return;

  CMainCityBuilding building = GetActorManager().FindMainCityBuildingById(queue.GetInt("ProgID"));
  if (!building) building = FindByType(MainCity_Type_ArtGallery);  // the build is a statue
  building.GetTopFloatLayerNode().setVisible(true);
  maincity_setBuildingShowFreeFinish(building);  // hides the layer again if the building's menu is open
  if (BuildingMenuShows()) BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu();
  SpeedUp_UpdateData();
}

void MainCityBuilding_EventTimeEnd(const Node& countdown) {
  // Only hides the row. It stays in its list, and so isn't free for reuse, until the list is
  // emptied.
  countdown.getParent().setVisible(false);
  const CZGBaseData training = QueueOf(countdown);
  const int armyType = FirstArmyType(training);
  // Closes the training page only if it shows the army type that has just finished; a page for
  // another type stays open.
  if (UI_HasPageLayer("UI/SoldierCamp_Train") && m_currSelectedArmyType == armyType) UI_CloseAllPageLayerByZOrder();
  ShowTrainingDone(training);
}

Node MakeLayer(CMainCityBuilding building) {
  Node layer = UI_CreatePageLayer("UI/BuildingProgress");
  if (!layer) return {};
  building.SetProgressLayer(layer);
  const auto offset = m_tableProgressOffsetData.find(building.GetBuildType());
  layer.setPosition(offset == m_tableProgressOffsetData.end() ? Point() : offset->second);
  // Cancels the zoom of the map: at a level scale of 0.5 the layer is scaled by 2, so the bars
  // keep their size on screen.
  layer.setScale(1 / zgame::CZGUtils::GetCurrentLevelScale());
  GetGameLogicManager().GetCurGameMapLevel().AddNodeToNoScaleNodes(layer);
  return layer;
}

void AddRow(const Node& layer, const ZGProperty& queue, bool needClean) {
  ListView list = UI_GetListView(layer, "Queues");
  // Must come before the row is fetched: the rows removed here lose their parent and can be reused
  // at once.
  if (needClean) list.removeAllItems();
  Layout row = MainCityBuilding_GetProgListCacheItem(layer);
  if (!row) return;
  row.setVisible(true);
  ShowHelps(row, queue);
  UI_GetImageView(row, "Icon").loadTexture(IconOf(queue));

  const int type = queue.GetInt("ProgType");
  const int64_t end = queue.GetInt64("ProgEnd");
  const double left = GetSecondsLeft(end), freeTime = GetUserFreeTime() / 1000.0;
  TextBMFont countdown = UI_GetTextBMFont(row, "Countdown");
  // The key of the record, which QueueOf reads back in the callbacks. It must be set before any of
  // them can run.
  countdown.setIntUserData(type);
  countdown.setInt64UserData(queue.GetInt("ProgID"));
  if (type == enProgType_Build) {
    countdown.addTimerMiddleCallEventListener(MainCityBuilding_EventTimeProgress);
    // Both times are in seconds here. With 300 seconds of free time and 1000 left, the callback
    // runs after 700 seconds.
    countdown.setMiddleCallRemainTime(freeTime);
  }
  if (type == enProgType_Troops) countdown.addTimerEndEventListener(MainCityBuilding_EventTimeEnd);
  if (type == enProgType_OnLine) {
    countdown.addTimerEndEventListener([](const Node& sender) {
      MainCity_OnLineTimeEnd();
      sender.getParent().setVisible(false);
    });
  }
  countdown.startTimer(left, true);
  UI_GetLoadingBar(row, "Progress").startAutoTimePercent(queue.GetInt64("ProgStart"), end);
  list.pushBackCustomItem(row);
  // If the build can already be finished free, the countdown doesn't report it.
  if (type == enProgType_Build && left <= freeTime) MainCityBuilding_EventTimeProgress(countdown);
}

// Buildings at level 0 are left alone, so neither effect changes on a place where nothing is
// built.
void PlayIdle(CMainCityBuilding building, bool idle) {
  if (building.GetBuildLevel() <= 0) return;
  if (idle) {
    building.PlayEmptyParticle(kIdle);
  } else {
    building.StopEmptyParticle();
  }
}
}  // namespace

// Handles the records that need no bar first, then finds or creates the layer and adds the row.
// Without a loaded map level nothing happens, as there is nowhere to attach a layer.
void MainCityBuilding_AddMainCityBuildingProgress(const CZGBaseData& progData, bool needClean) {
  if (!progData || !GetGameLogicManager().GetCurGameMapLevel()) return;
  const ZGProperty queue = progData.GetSubParam();
  const int type = queue.GetInt("ProgType"), id = queue.GetInt("ProgID");
  const int64_t end = queue.GetInt64("ProgEnd"), now = GetCurrServerTime();
  const int buildingType = ProgManager_GetBuildingTypeByProgTypeAndID(progData);

  // Milliseconds, with one second of margin: if 300000 are free, the open menu is refreshed once
  // fewer than 299000 are left.
  if (type == enProgType_Build && end - now + 1000 < GetUserFreeTime() && BuildingMenuShows() &&
      GetActorManager().FindMainCityBuildingById(id) && buildingType != MainCity_Type_ArtGallery)
    BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu();
  // A training that is waiting has finished, so it gets a message instead of a row, and its open
  // training page is closed.
  if (type == enProgType_Troops && queue.GetBoolean("IsWait")) {
    if (SoldierCamp_Train_IsOpen(buildingType)) SoldierCamp_Train_ClosePage();
    return ShowTrainingDone(progData);
  }
  if (type == enProgType_OnLine && end <= now) return MainCity_OnLineTimeEnd();
  if (end == 0) return;  // only the number of helps is known so far

  const CMainCityBuilding building = FindByType(buildingType);
  if (!building) return;
  Node layer = building.GetProgressLayer();
  if (!layer) layer = MakeLayer(building);
  // Draws the manager's own record rather than the one passed in, so a queue the manager no longer
  // holds gets no row.
  if (const CZGBaseData kept = GetProgManager().GetProgData(type, id)) AddRow(layer, kept.GetSubParam(), needClean);
  // These three types leave the building's effect as it is; other queues mark the building as
  // busy.
  if (type != enProgType_OnLine && type != enProgType_DailyQuest && type != enProgType_Build)
    MainCityBuilding_AddFuncEffectToSpecialBuilding(buildingType);
}

// Emptying a list also detaches its rows, which makes them available to
// MainCityBuilding_GetProgListCacheItem again.
void MainCityBuilding_ClearAllBuildingProgress(int buildingType) {
  for (int i = 0; i < GetActorManager().GetMainCityBuildingLen(); ++i) {
    const CMainCityBuilding building = GetActorManager().GetMainCityBuildingByIndex(i);
    if (buildingType && building.GetBuildType() != buildingType) continue;
    if (const Node layer = building.GetProgressLayer()) UI_GetListView(layer, "Queues").removeAllItems();
  }
}

// The order matters: the idle effects are set for the buildings first, and the queues added
// afterwards replace them with the busy effect. The other way round, busy buildings would look
// idle.
void MainCityBuilding_RefreshProgress(int buildingType) {
  MainCityBuilding_ClearAllBuildingProgress(buildingType);
  MainCityBuilding_AddEmptyEffectToSpecialBuilding(buildingType);
  // Relies on the order of the enum: types from enProgType_Build up to, but not including,
  // enProgType_March are shown.
  for (int type = enProgType_Build; type < enProgType_March; ++type) {
    for (int i = 0; i < GetProgManager().GetProgDataCount(type); ++i) {
      const CZGBaseData queue = GetProgManager().GetProgDataByTypeIndex(type, i);
      if (buildingType == 0 || ProgManager_GetBuildingTypeByProgTypeAndID(queue) == buildingType)
        MainCityBuilding_AddMainCityBuildingProgress(queue);
    }
  }
}

void MainCityBuilding_PerClear() { m_tableListItemCache.clear(); }

void MainCity_OnLineTimeEnd() { OnLinePacket_CanGet(); }

// Sets the effects as if no queue were running, so a caller that wants busy buildings marked must
// add their queues afterwards, as MainCityBuilding_RefreshProgress does.
void MainCityBuilding_AddEmptyEffectToSpecialBuilding(int buildingType) {
  const CMainCityBuilding bathHouse = FindByType(MainCity_Type_BathHouse);
  const bool canSummon = bathHouse.GetBuildLevel() >= Constellation_GetSummonFunciontLimitLV();
  const auto wanted = [buildingType](int type) { return buildingType == 0 || buildingType == type; };

  for (int type : m_tableShowEmptyEffectBuildingType) {
    if (wanted(type) && (type != MainCity_Type_BathHouse || canSummon)) PlayIdle(FindByType(type), true);
  }
  // These have no idle effect. Stopping it here removes a busy effect left by a queue that has
  // ended.
  for (int type : {MainCity_Type_Hospital, MainCity_Type_Temple, MainCity_Type_Shelter}) {
    if (wanted(type)) PlayIdle(FindByType(type), false);
  }
  // Handled only when asked for by type; a call for all buildings doesn't touch it.
  if (buildingType == MainCity_Type_TitanHospital) PlayIdle(FindByType(buildingType), false);
  if (wanted(MainCity_Type_Arena)) PlayIdle(FindByType(MainCity_Type_Arena), !Barbarian_CheckNotice());
  if (wanted(MainCity_Type_ArtGallery)) PlayIdle(FindByType(MainCity_Type_ArtGallery), ArtGallery_HasPositionToBuild());
  // The loop above skips the bath house below the summoning level, so an effect it still has is
  // stopped here. The copy is needed because bathHouse is const.
  if (buildingType == 0 && !canSummon) CMainCityBuilding(bathHouse).StopEmptyParticle();
}

// Uses the same particle slot as the idle effect, so PlayIdle with false also ends it. Types other
// than the two hospitals share the research effect.
void MainCityBuilding_AddFuncEffectToSpecialBuilding(int buildingType) {
  CMainCityBuilding building = FindByType(buildingType);
  if (building.GetBuildLevel() <= 0) return;
  const char* effect = "UI_building_research.bin";
  if (buildingType == MainCity_Type_Hospital) effect = "UI_hospital_GreenRing.bin";
  if (buildingType == MainCity_Type_TitanHospital) effect = "UI_Titan_repair_building.bin";
  building.PlayEmptyParticle(effect);
}

void MainCityBuilding_RunMainMenuBarResIconAction(int resType) {
  using namespace zgame;
  TextBMFont number = CommUIFunc_GetMainMenuBarResNumUI(resType);
  // Ends an animation that is still running, so two counts don't write to the same number. The
  // scale recovers by itself, since the new pulse ends at exactly 1.0.
  number.stopAllActions();
  // The pulse and the count start together: the pulse takes 0.4 seconds, the count 3 seconds for
  // power and 2 for other resources.
  number.runAction(Spawn({Sequence({ScaleTo(0.2, 1.4), ScaleTo(0.2, 1.0)}),
                          CActionNumChange::create(resType == RES_POWER ? 3.0 : 2.0, g_Harvest_Res_PerNum[resType],
                                                   CommUIFunc_GetResNumByResType(resType), true)}));
}

MODULE(Maps, ProgressBars) {
  // Starts with an empty cache and empties it again at logout, so rows of one session aren't
  // handed out in the next.
  MainCityBuilding_PerClear();
  Logout_OnCleanUp(LogoutPlace::MainCityBuilding, MainCityBuilding_PerClear);
}
