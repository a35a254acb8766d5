/*
 * Runs the construction and upgrading of the player's buildings, from payment through the wait to
 * the higher level. A request goes through PayForBuild, which checks and charges, then StartBuild,
 * which marks the building and appends an entry with an end time to the list from BuildsOf.
 * City_Step compares these end times with the clock every frame and hands what is due to
 * FinishBuild, the one place here that raises a level. Speed-ups and the free finish work on the
 * same list, so an entry that has gone means that the build is over. Payment has to come first,
 * because StartBuild checks nothing itself.
 */
#include "practice/City.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/WorkTime.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Bag.h"
#include "practice/Bonuses.h"
#include "practice/Help.h"
#include "practice/Misc.h"
#include "practice/Power.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"
#include "protobuf/account2.pb.h"

namespace practice {

// Returns a reference into the role's records, so callers that change the list change what
// everyone else here reads.
protocol::BuildProgNtfInfo& BuildsOf(Role& role) { return role.records.Of<protocol::BuildProgNtfInfo>("builds"); }

// A building that is being upgraded counts with its old level, since FinishBuild raises the level
// only at the end.
int LevelOf(const Role& role, int buildingType) {
  int level = 0;
  for (const protocol::BuildingInfo& building : role.buildings.buildings())
    if (building.type() == buildingType) level = std::max(level, building.level());
  return level;
}

namespace {

// Adds up one attribute over the data rows of all buildings. Each building contributes just the
// row of its present level, not those of the levels below. If two buildings grant 5 and 3 of the
// attribute, the result is 8.
double BuildingBonus(const Role& role, int attribute) {
  double bonus = 0;
  for (const protocol::BuildingInfo& building : role.buildings.buildings())
    bonus += BonusIn(GetGameData(DataFileCityBuildingData, building.type(), building.level()).GetChar("Buff"), attribute);
  return bonus;
}

// Gives the items for a new level of the senate.
void GiveSenateReward(Session& session, int senateLevel) {
  GiveItems(session, GetItemList(GetGameData(DataFileSenate, senateLevel).GetChar("Item")));
}

// Completes a build whatever its end time is, so callers must check the time first.
void FinishBuild(Session& session, int building) {
  Role& role = *session.role;
  auto& running = *BuildsOf(role).mutable_progs();
  const auto build = std::find_if(running.begin(), running.end(), [&](const auto& entry) { return entry.id() == building; });
  if (build == running.end()) return;  // a late or duplicate request: the build is already complete
  // The entry goes before anything is sent: the list in BUILD_PROG_NTF must no longer contain it,
  // and a second call for the same building then stops at the check above.
  running.erase(build);
  CloseHelp(session, PROG_BUILDING, building);
  protocol::BuildingInfo& done = *role.Building(building);
  done.set_level(done.level() + 1);
  done.set_status(BSTATUS_NORMAL);
  session.Send(BUILD_PROG_NTF, BuildsOf(role));
  session.Send(BUILD_COMPLETE_NTF, done);
  // BuildingBonus reads the levels, so the bonuses are sent only after the level has been raised.
  SendBonuses(session);
  // The senate's level is also the player's level, so both have to change together.
  if (done.type() == MainCity_Type_Senate) {
    role.user.set_level(done.level());
    GiveSenateReward(session, done.level());
    SendMisc(session);
  }
  // Listeners to this deed, such as the city tasks, look at the building levels, so the new level
  // must already be set.
  session.Did({Deed::Build});
  RaisePower(session, done.level());
}

// Each entry belongs to one of two builders. Passing false asks for the first builder, true for
// the second.
bool IsBuilderBusy(const protocol::BuildProgNtfInfo& builds, bool second) {
  return std::ranges::find(builds.progs(), second, &protocol::BuildingProgInfo::issecondprog) != builds.progs().end();
}

// Makes every check before it takes anything, so a refused request costs nothing. Its own checks
// answer the request before they return false, and the callers then simply stop.
bool PayForBuild(Session& session, int request, int buildingType, int level) {
  const protocol::BuildProgNtfInfo& builds = BuildsOf(*session.role);
  // Refuses if the first builder works and the second one either works too or is no longer hired.
  // The hire is compared only at the start: with one minute of it left, a build of several hours
  // is still accepted and runs to its end.
  if (IsBuilderBusy(builds, false) && (IsBuilderBusy(builds, true) || builds.secondprogend() <= zgame::DeviceTime())) {
    session.Acknowledge(request, ErrorCode::BUILDING_PROGRESS_DISABLE, "Your builders are at work elsewhere.");
    return false;
  }
  const zgame::DataRow costs = GetGameData(DataFileCityBuildingData, buildingType, level);
  const auto isLevelTooLow = [&](const char* type, const char* least) {
    return LevelOf(*session.role, costs.GetInt(type)) < costs.GetInt(least);
  };
  // The missing row is tested first, which keeps the requirements from being read out of it. A
  // requirement of type 0 and level 0 is met, because LevelOf finds no such building and 0 < 0 is
  // false.
  if (!costs || isLevelTooLow("INT_PreBuild1Type", "INT_PreBuild1Level") ||
      isLevelTooLow("INT_PreBuild2Type", "INT_PreBuild2Level")) {
    session.Refuse(request, costs ? "Upgrade other buildings first." : "Your builders can't do this.");
    return false;
  }
  const ItemCount items[] = {{costs.GetInt("INT_Item1Req"), costs.GetInt("INT_Item1ReqCnt")},
                             {costs.GetInt("INT_Item2Req"), costs.GetInt("INT_Item2ReqCnt")}};
  // Both items are checked before either is taken. A count of 0 passes with an empty bag.
  for (const ItemCount& item : items) {
    if (session.role->ItemAmount(item.id) >= item.count) continue;
    session.Acknowledge(request, ErrorCode::ITEM_CNT_ERR, "You have too few of the items that this needs.");
    return false;
  }
  // The last step that can fail. The items are taken only after it succeeds, so they can't be lost
  // to a refusal.
  if (!TakeCosts(session, request, {{costs, 1}})) return false;
  for (const ItemCount& item : items)
    if (item.count) GiveItem(session, item.id, -item.count);
  return true;
}

void StartBuild(Session& session, protocol::BuildingInfo& building, int status) {
  Role& role = *session.role;
  building.set_status(status);
  // This must be read before add_progs: a new entry belongs to the first builder by default and
  // would make him look busy. The second builder thus gets work only while the first has some.
  const bool second = IsBuilderBusy(BuildsOf(role), false);
  protocol::BuildingProgInfo& build = *BuildsOf(role).add_progs();
  build.set_issecondprog(second);
  build.set_id(building.id());
  build.set_status(status);
  build.set_progstart(zgame::DeviceTime());
  // The time comes from the row of the level to be reached: an upgrade from 4 to 5 uses row 5, the
  // same row that PayForBuild charged for.
  const zgame::DataRow level = GetGameData(DataFileCityBuildingData, building.type(), building.level() + 1);
  // WorkTime counts in seconds, the clock in milliseconds.
  build.set_progend(zgame::DeviceTime() + WorkTime(level, BonusesOf(session).buidlingtimepercent()) * 1000);
  session.Send(BUILD_UPDATE_NTF, building);
  session.Send(BUILD_PROG_NTF, BuildsOf(role));
}

void Upgrade(Session& session, const protocol::BuildingUpgradeInfo& request) {
  protocol::BuildingInfo* building = session.role->Building(request.id());
  if (!building) return session.Acknowledge(BUILDING_UPGRADE_REQ, ErrorCode::BAD_BUILDING_ID, "There is no such building.");
  if (building->status() != BSTATUS_NORMAL) return session.Refuse(BUILDING_UPGRADE_REQ, "Your builders are at work there.");
  if (PayForBuild(session, BUILDING_UPGRADE_REQ, building->type(), building->level() + 1))
    StartBuild(session, *building, BSTATUS_UPGRADE);
}

// Allows one building per position and one per type. The building is added only once it is paid
// for, so a refusal leaves nothing behind in the city.
void Build(Session& session, const protocol::BuildReqInfo& request) {
  for (const protocol::BuildingInfo& building : session.role->buildings.buildings())
    if (building.pos() == request.pos() || building.type() == request.buildtype())
      return session.Acknowledge(BUILD_REQ, ErrorCode::BUILDING_POS_USED, "Something already stands here.");
  if (PayForBuild(session, BUILD_REQ, request.buildtype(), 1))
    StartBuild(session, session.role->AddBuilding(request.buildtype(), 0), BSTATUS_BUILD);
}

// Moves the end of a build forward and returns false if no build of this building runs. The end
// may fall into the past: with 10 minutes left, 15 minutes of speed-up put it 5 minutes back, and
// City_Step finishes the build at its next call.
bool ShortenBuild(Session& session, int building, int64_t milliseconds) {
  auto& running = *BuildsOf(*session.role).mutable_progs();
  const auto build = std::ranges::find(running, building, &protocol::BuildingProgInfo::id);
  if (build == running.end()) return false;
  build->set_progend(build->progend() - milliseconds);
  session.Did({Deed::HurryBuild, milliseconds});
  session.Send(BUILD_PROG_NTF, BuildsOf(*session.role));
  return true;
}

// Finishes a build for free if at most five minutes are left.
void FinishForFree(Session& session, const protocol::BuildingFreeReq& request) {
  constexpr int64_t kFreeTime = 300'000, kClockTolerance = 2000;  // in ms; the game's clock may be ahead of the server's
  const auto& running = BuildsOf(*session.role).progs();
  const auto build = std::ranges::find(running, request.progid(), &protocol::BuildingProgInfo::id);
  // Up to 302,000 ms may be left, so 301,500 passes and 302,001 is refused. A build that isn't in
  // the list passes as well, and FinishBuild then does nothing.
  if (build != running.end() && build->progend() - zgame::DeviceTime() > kFreeTime + kClockTolerance)
    return session.Refuse(BUILDING_FREE_REQ, "Your builders need more time.");
  FinishBuild(session, request.progid());
}

// Hires a second builder for some time, so that two builds can run at once. Hiring him again extends the time.
void HireBuilder(Session& session, const zgame::DataRow& item, int count) {
  protocol::BuildProgNtfInfo& builds = BuildsOf(*session.role);
  // A hire that has run out restarts from now, or the new time would be added to a moment in the
  // past. With one hour left and an item of 3600 seconds used twice, the hire ends in three hours.
  if (builds.secondprogend() <= zgame::DeviceTime()) {
    builds.set_secondprogstart(zgame::DeviceTime());
    builds.set_secondprogend(zgame::DeviceTime());
  }
  builds.set_secondprogend(builds.secondprogend() + item.GetInt64("INT_OpValue") * count * 1000);
  session.Send(BUILD_PROG_NTF, builds);
}
}  // namespace

void City_Step(Session& session) {
  // A copy, because FinishBuild erases from the stored list while this loop runs. Several builds
  // can finish in one call.
  const protocol::BuildProgNtfInfo running = BuildsOf(*session.role);
  for (const auto& build : running.progs())
    if (build.progend() <= zgame::DeviceTime()) FinishBuild(session, build.id());
}

ANSWERS(City) {
  Bonus_On(&BuildingBonus);
  Queue_On(PROG_BUILDING, &ShortenBuild);
  Item_On(ITEM_OP_BUILDER, &HireBuilder);
  answers.everyFrame.push_back(&City_Step);
  answers.Add(BUILDING_UPGRADE_REQ, &Upgrade);
  answers.Add(BUILD_REQ, &Build);
  answers.Add(BUILDING_FREE_REQ, &FinishForFree);
}

}  // namespace practice
