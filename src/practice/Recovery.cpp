// Adds spear points, action points and the city's production over time, also for the time when the player was offline.
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Session.h"
#include "practice/TradingPost.h"

namespace practice {
namespace {
constexpr int64_t kTimePerPoint = 300'000;  // ms

void Recover(Session& session) {
  Role& role = *session.role;
  // A reference into the role's records, so the assignment below is kept. 0 means that the player
  // has no start time yet; the first call then only sets it.
  int64_t& recoveredUntil = role.records.Of<int64_t>("recovered");
  const int64_t now = zgame::ServerTime(), points = recoveredUntil ? (now - recoveredUntil) / kTimePerPoint : 0;
  if (recoveredUntil && points <= 0) return;
  // Advances by whole points only, so the rest of the time counts towards the next one: after
  // 700,000 ms, 2 points are due and 100,000 ms remain. It also advances while the player is at
  // the maximum, so that time isn't saved up.
  recoveredUntil = recoveredUntil ? recoveredUntil + points * kTimePerPoint : now;
  bool changed = false;
  for (const auto& [resource, most] :
       {std::pair<int, const char*>{RES_REBEL_POINT, "REBEL_POINT_RECOVER_MAX"}, {RES_ACTION, "ACION_POINT_RECOVER_MAX"}}) {
    // Not positive if the player has the maximum or more; a surplus is kept.
    const int64_t missing = std::min(GetConstInt(most) - role.Amount(resource), points);
    if (missing <= 0) continue;
    role.Add(resource, missing);
    changed = true;
  }
  if (changed) session.Send(SYNC_RES_NTF, role.resources);
}

void Produce(Session& session) {
  constexpr int64_t kInterval = 300'000, kDay = 86'400'000;
  struct Producer {
    int building, resource;
    int64_t each;   // per interval and building level
    int attribute;  // the bonus that increases it
  };
  constexpr Producer kProducers[] = {{MainCity_Type_Granary, RES_FOOD, 10, kFoodMade},
                                     {MainCity_Type_Senate, RES_WOOD, 10, kWoodMade},
                                     {MainCity_Type_Senate, RES_IRON, 7, kIronMade},
                                     {MainCity_Type_Market, RES_COIN, 5, kCoinMade}};
  Role& role = *session.role;
  int64_t& since = role.records.Of<int64_t>("produced");
  // The old time is copied to `before` because `since` is a reference and changes below, and
  // `make` needs both.
  const int64_t now = zgame::ServerTime(), intervals = since ? (now - since) / kInterval : 0, before = since;
  if (since && intervals <= 0) return;
  since = since ? since + intervals * kInterval : now;
  if (!intervals) return;
  const auto make = [&](double each) {  // whole units; fractions are carried over to the next interval
    // Rounds the total since time 0 down, and `make` takes the difference of two totals. At 2.5
    // per interval, the totals after 2, 3 and 4 intervals are 5, 7 and 10, which gives 2 and then
    // 3 units.
    const auto until = [&](int64_t time) { return static_cast<int64_t>(each * static_cast<double>(time) / kInterval); };
    return until(since) - until(before);
  };
  const auto bonus = [&](int attribute) { return BonusOf(session.practice.world, role, attribute); };
  for (const protocol::BuildingInfo& building : role.buildings.buildings())
    for (const Producer& producer : kProducers)
      if (producer.building == building.type())
        role.Add(producer.resource, make(producer.each * building.level() * (1 + bonus(producer.attribute))));
  // This bonus is an amount per day, and a day has 288 intervals.
  role.Add(RES_DIAMOND, make(bonus(kDiamondsMade) * kInterval / kDay));
  for (const auto& [resource, farmers] : FarmersAtWork(role)) role.Add(resource, farmers * intervals);
  session.Send(SYNC_RES_NTF, role.resources);
}
}  // namespace

ANSWERS(Recovery) {
  answers.everyFrame.push_back(&Recover);
  answers.everyFrame.push_back(&Produce);
}

}  // namespace practice
