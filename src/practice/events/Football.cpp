#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/events/Events.h"

// Nobody has a ball yet, which would give points.
namespace practice {
namespace {
void Describe(Session& session, protocol::ProEventDetailInfo& detail) {
  detail.mutable_info()->mutable_soccer()->set_nextfreshtime(DayOf(zgame::DeviceTime()) + kDay);
  detail.mutable_info()->mutable_soccer()->set_topbattleserverid(ServerOf(session));
}
}  // namespace

ANSWERS(Football) {
  for (const int type : {SOLO_EVENT_PVP_SOCCER, ALLIANCE_EVENT_PVP_SOCCER}) {
    EventOf(type).ways.emplace();
    EventOf(type).detail = &Describe;
  }
}

}  // namespace practice
