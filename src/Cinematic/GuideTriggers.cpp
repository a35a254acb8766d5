/*
 * Chooses which guide to start for the current state of the player or for a reported event. Each
 * trigger looks up guides in the tables of GuideTable.h and hands a candidate to
 * Cinematic_Guide_Start(), which has the last word. Gamelogic_InitGuide() tries the triggers for
 * the current state one after another until one succeeds. News about opened and closed pages is
 * collected in the shared state and handled together by one delayed check. The scripts must have
 * been created by Init_All_Cinematic_Function() before a guide can start.
 */
#include "Cinematic/GuideTriggers.h"

#include <set>

#include "Cinematic/BattleGuide.h"
#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTable.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/SpecialFunctions.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "UISystem/PageNews.h"
#include "UISystem/UIManager.h"
#include "Valhalla/Valhalla.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Session.h"
#include "event/Event.h"
#include "generalbattle/Chapter.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "outside/Task.h"
#include "outside/Union.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr int kGoldenAgeGuide = 37;
constexpr char kSenateNotice[] = "UI/levelup_notice";

struct State {
  std::string m_openPage;          // the page whose guide is tried first
  std::set<std::string> m_closed;  // pages that have closed since the last check
  bool m_opened = false;
} state;

// Starts the first guide that is due and whose condition is met. Returns false if there is none.
template <class Guides, class Condition>
bool StartFirst(const Guides& guides, Condition holds) {
  // The map is sorted, so lower keys are tried first. The condition is evaluated only for guides
  // that are due, and a guide that Cinematic_Guide_Start() refuses doesn't end the search.
  for (const auto& [key, guide] : guides)
    if (Cinematic_Guide_IsDue(guide) && holds(key, guide) && Cinematic_Guide_Start(guide)) return true;
  return false;
}
template <class Guides, class Key>
bool StartGuideFor(const Guides& guides, const Key& key, bool inBattle = false) {
  // The key may be a string_view for g_Guide_Filter_OpenPage, because that map compares with
  // std::less<>.
  const auto found = guides.find(key);
  return found != guides.end() && Cinematic_Guide_Start(found->second, inBattle);
}

bool InCity() { return GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity; }

// Returns whether the player is on the map of the dragon battle. Its guide can't continue elsewhere.
bool IsOnDragonMap() {
  return GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap && GuideSpecialFunction_DragonMap({});
}

// If a guide has several variants, returns the second one, which is newer. Returns 0 without any.
int PickVariant(const std::vector<int>& guides) { return guides.empty() ? 0 : guides[guides.size() > 1]; }

bool GoldenAgeCanBeShown() { return Event_GetSimpleEventInfo(SOLO_GOLDEN_AGE) && MainMenuBar_IsGoldenAgeBtnGuideVisible(); }

// Checks the two required buildings in the row of the next level. A required type of 0 or less
// counts as fulfilled. If the row asks for type 7 at level 3, a building of type 7 at level 2
// isn't enough.
bool IsNextLevelOpen(const zgame::CMainCityBuilding& building) {
  const zgame::DataRow next = GetGameData(DataFileCityBuildingData, building.GetBuildType(), building.GetBuildLevel() + 1);
  const auto has = [&](const char* type, const char* level) {
    return next.GetInt(type) <= 0 || GetBuildLevel(next.GetInt(type)) >= next.GetInt(level);
  };
  return has("INT_PreBuild1Type", "INT_PreBuild1Level") && has("INT_PreBuild2Type", "INT_PreBuild2Level");
}
}  // namespace

// ---- Guides that depend on the current state

bool Gamelogic_InitGuide(bool tasksToo) {
  // True also means that a guide is already leading, so callers can't conclude that a new one has
  // started.
  if (Gamelogic_IsGuideRunning()) return true;
  Init_All_Cinematic_Function();
  // The page is forgotten only when its guide has started. Otherwise the next call tries it again.
  if (Gamelogic_UpdateAndRunOpenPageGuide(state.m_openPage)) {
    state.m_openPage.clear();
    return true;
  }
  // The order is the priority: evaluation stops at the first trigger that starts a guide, so the
  // later ones aren't even asked.
  return Gamelogic_UpdateAndRunNewbieGuide() || Gamelogic_UpdateAndRunNextGuide() || Gamelogic_UpdateAndRunSenateGuide() ||
         Gamelogic_UpdateAndRunBuildingLvReachedGuide() || (tasksToo && Gamelogic_UpdateAndRunTaskGuide()) ||
         Gamelogic_UpdateCustomGuide();
}

// Only stores the page. Its guide starts at a later call of Gamelogic_InitGuide().
void Gamelogic_SetOpenPageGuideExtern(std::string_view page) { state.m_openPage = page; }
bool Gamelogic_UpdateAndRunOpenPageGuide(std::string_view page) {
  return !Gamelogic_IsGuideRunning() && !page.empty() && StartGuideFor(g_Guide_Filter_OpenPage, page);
}

// With the guides {5, 9} this tries 9, with {5} it tries 5.
bool Gamelogic_UpdateAndRunNewbieGuide() { return Cinematic_Guide_Start(PickVariant(g_Guide_Filter_tableNewbie)); }

bool Gamelogic_UpdateAndRunNextGuide() {
  return StartFirst(g_Guide_Filter_tableNext, [](int before, int) {
    // A guide is saved as finished as soon as the player sees something of it. Without the second
    // check, its successor could start while it still leads or waits.
    return AccountData_IsGuideFinished(before) && !Cinematic_Guide_IsUnderWay(before);
  });
}

// Guides normally need the exact senate level, while guide 37 also starts later, because its event
// and button may appear after that level. With an entry for level 5 and a senate of level 7, only
// guide 37 can still start.
bool Gamelogic_UpdateAndRunSenateGuide() {
  const int senate = GetSenateBuildLevel();
  return Cinematic_Guide_IsCityBare() && senate && StartFirst(g_Guide_Filter_tableSenate, [&](int level, int guide) {
           return guide == kGoldenAgeGuide ? senate >= level && GoldenAgeCanBeShown() : senate == level;
         });
}

bool Gamelogic_UpdateAndRunBuildingLvReachedGuide() {
  if (Gamelogic_IsGuideRunning() || !Cinematic_Guide_IsCityBare()) return false;
  return StartFirst(g_Guide_Filter_tableBuildingLvReached, [](const auto& building, int) {
    // A higher level counts too, so a guide that couldn't start right at its level isn't lost.
    return GetActorManager().FindMainCityBuildingByType(building.first).GetBuildLevel() >= building.second;
  });
}

bool Gamelogic_UpdateAndRunTaskGuide() {
  return StartGuideFor(g_Guide_Filter_tableTask, Task_List_GetCurrRecommendTaskID());
}

bool Gamelogic_UpdateCustomGuide() {
  if (Gamelogic_IsGuideRunning()) return false;
  return StartFirst(g_Guide_Filter_Custom, [](int kind, int) {
    // Each kind has its own place: the dragon battle needs its map, the hospital a bare city with
    // troops to revive and no award for a lost battle on show. Other kinds don't start here.
    if (kind == g_Guide_Custom_Enum.DragonBattle) return IsOnDragonMap();
    return kind == g_Guide_Custom_Enum.Hospital_ZERO && Cinematic_Guide_IsCityBare() &&
           !AccountData_IsShowBattleFailedAward() && Valhalla_HasRespawnTroops();
  });
}

// ---- Guides that depend on a game event

bool Gamelogic_UpdateAndRunBuildingGuide(const zgame::CMainCityBuilding& building) {
  // The guide is skipped while the next level still lacks a required building.
  if (Gamelogic_IsGuideRunning() || !building || !IsNextLevelOpen(building)) return false;
  return StartGuideFor(g_Guide_Filter_tableBuilding, std::pair{building.GetBuildType(), building.GetBuildLevel()});
}
bool Gamelogic_UpdateAndRunMCBuildOK(int buildingType) {
  const auto guides = g_Guide_Filter_MainCityBuildOK.find(buildingType);
  return guides != g_Guide_Filter_MainCityBuildOK.end() && Cinematic_Guide_Start(PickVariant(guides->second));
}
bool Gamelogic_UpdateAndRunNewBuildingGuide() {
  // A script that runs without leading blocks this trigger too, unlike those that check only
  // Gamelogic_IsGuideRunning().
  return InCity() && !Cinematic_Guide_GetRunningScript() &&
         std::ranges::any_of(g_Guide_Filter_MainCityBuildOK, [](const auto& guides) {
           // Only level 1 counts as new. The search ends with the first guide that starts.
           return GetBuildLevel(guides.first) == 1 && Gamelogic_UpdateAndRunMCBuildOK(guides.first);
         });
}
bool Gamelogic_UpdateAndRunHeroLevelOK(int heroLevel) {
  // With entries for levels 5 and 10, a hero of level 12 gets the guide of level 5 first, and that
  // of level 10 at a later call.
  return StartFirst(g_Guide_Filter_HeroLvUpOK, [&](int level, int) { return heroLevel >= level; });
}
bool Gamelogic_UpdateAndRunServerTriggerGuide(int guideID) { return StartGuideFor(g_Guide_Filter_ServerTrigger, guideID); }
bool Gamelogic_UpdateAndRunFinishDungeonGuide(int chapterId) {
  return StartFirst(g_Guide_Filter_FinishDungeon, [&](int stage, int) {
    return ChapterOf(stage) == chapterId && generalbattle_checkDungeonPassed(stage);
  });
}
// Battle states are forbidden for guides by default. The `true` here and in the next functions
// lifts that ban in Cinematic_Guide_Start().
bool Gamelogic_UpdateAndRunPVEDungeonGuide(int dungeonId) {
  return StartGuideFor(g_Guide_Filter_PVEBattle, dungeonId, true);
}
bool Gamelogic_UpdateAndRunDungeonResultGuide(int dungeonId) {
  return StartGuideFor(g_Guide_Filter_DungeonResult, dungeonId, true);
}
bool Gamelogic_UpdateAndRunTaskBossFailedGuide(int id) { return StartGuideFor(g_Guide_Filter_TaskBossFailed, id, true); }
bool Gamelogic_UpdateAndRunAttackTaskEnemyGuide(int enemyID) {
  return StartGuideFor(g_Guide_Filter_AttackTaskEnemy, enemyID);
}
bool Gamelogic_UpdateAndRunFinishOneChapterGuide(int chapterID) {
  return StartGuideFor(g_Guide_Filter_FinishTaskChapter, chapterID);
}

// ---- Guides that start after a page has opened or closed

bool Gamelogic_UpdateAndRunBuildingLvReachedGuideForBug(std::string_view) {
  if (!InCity() || Gamelogic_IsGuideRunning()) return false;
  // Without the scripts, Cinematic_Guide_Start() would find no entry and refuse every guide.
  Init_All_Cinematic_Function();
  return Gamelogic_UpdateAndRunBuildingLvReachedGuide();
}

void Gamelogic_UpdateAndRunSenateGuideForBug(bool senateLeveledUp, std::string_view page) {
  // Guides for building levels go first. If one starts, the check of Gamelogic_IsGuideRunning()
  // below ends the function, and neither a senate guide nor an offer appears on top of it.
  Gamelogic_UpdateAndRunBuildingLvReachedGuideForBug(page);
  if (page == "UI/BuildingLvup" || !InCity() || Gamelogic_IsGuideRunning()) return;
  Init_All_Cinematic_Function();
  if (Gamelogic_UpdateAndRunSenateGuide()) return;
  if (!senateLeveledUp) return;
  if (g_inviteUserInfo && GetSenateBuildLevel() == g_inviteUserLevel) Union_InviteUse_Open();
  if (g_pushLevelIapInfo && g_pushLevelShow) MainMenuBar_OpenOnePushPacket(*g_pushLevelIapInfo);
  // Reached only after a new senate level without a guide, so the offer stays pending if a guide
  // was shown instead.
  g_pushLevelShow = false;
}

namespace {
// The check runs a moment later, because a change of scene also closes pages, and because a guide that has waited for the
// page must continue first.
constexpr double kDelay = 0.1;  // seconds
void StartGuidesAfterPages() {
  if (std::exchange(state.m_opened, false)) Gamelogic_InitGuide();
  // The set is emptied before the loop. A page that closes during the loop goes into the new set
  // and schedules another check.
  for (const std::string& page : std::exchange(state.m_closed, {})) {
    if (page == kSenateNotice && InCity()) Gamelogic_InitGuide();
    Gamelogic_UpdateAndRunSenateGuideForBug(page == kSenateNotice, page);
  }
}
void ScheduleGuides() {
  // One check serves all pages reported within the delay. Callers must record their page after
  // this call, otherwise the state no longer looks empty and nothing is scheduled.
  if (!state.m_opened && state.m_closed.empty()) AddSchedule(StartGuidesAfterPages, kDelay, 0);
}

void OnOpened(std::string_view page) {
  // Pages without a due guide are ignored, so they don't replace the page remembered earlier.
  const auto guide = g_Guide_Filter_OpenPage.find(page);
  if (guide == g_Guide_Filter_OpenPage.end() || !Cinematic_Guide_IsDue(guide->second)) return;
  Gamelogic_SetOpenPageGuideExtern(page);
  ScheduleGuides();
  state.m_opened = true;
}
void OnClosed(std::string_view page) {
  // Closings outside the city are dropped, since the guides started for them need the city.
  if (!InCity()) return;
  ScheduleGuides();
  state.m_closed.emplace(page);
}
}  // namespace

MODULE(Features, GuideTriggers) {
  state = {};
  UI_OnPageNews(OnOpened, OnClosed);
}
