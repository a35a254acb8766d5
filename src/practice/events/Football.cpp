#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"

// The football event. Its balls are on the map of the top battle.
namespace practice {
namespace {
void Describe(Session&, protocol::ProEventDetailInfo& detail) {
  detail.mutable_info()->mutable_soccer()->set_nextfreshtime(DayOf(zgame::DeviceTime()) + kDay);
  detail.mutable_info()->mutable_soccer()->set_topbattleserverid(kTopBattleServer);
  detail.mutable_info()->mutable_soccer()->set_soccercnt(2);
}

// Gives fragments of a treasure for each goal. The market of the cup takes them.
void GiveFragments(Session& session, const Deed& deed) {
  constexpr int kCupFragment = 5310, kFragmentsPerGoal = 5;
  if (deed.kind == kGoalShot) GiveItem(session, kCupFragment, deed.amount * kFragmentsPerGoal);
}
}  // namespace

ANSWERS(Football) {
  for (const int type : {SOLO_EVENT_PVP_SOCCER, ALLIANCE_EVENT_PVP_SOCCER}) {
    EventOf(type).runsFromStart = true;
    EventOf(type).ways = {{kGoalShot, 200}};
    EventOf(type).detail = &Describe;
  }
  answers.atDeed.push_back(&GiveFragments);
}

}  // namespace practice
