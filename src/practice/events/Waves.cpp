/*
 * Derives the current wave from the clock, so no wave is stored. The state is sent on request and
 * again after each monster beaten while the event runs.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Session.h"
#include "practice/events/Events.h"

// An event for defeating monsters, in ten waves of equal length.
namespace practice {
namespace {
int64_t& Beaten(Session& session) { return DeedsIn(*session.role, SOLO_EVENT_PVE)[Deed::DefeatMonster]; }

void SendWaves(Session& session) {
  constexpr int kWaves = 10;
  const protocol::SimpleEventInfo event = ListedEvent(session, SOLO_EVENT_PVE);
  if (!event.type()) return;
  const int64_t each = event.lasttime() / kWaves, since = zgame::DeviceTime() - event.begintime();
  // If the event lasts 100 and 25 have passed, each wave lasts 10, this is wave 25 / 10 + 1 = 3,
  // and the next begins at 30. The clamp keeps the number at 10 once the time is up.
  const int64_t wave = std::clamp<int64_t>(since / each + 1, 1, kWaves);
  protocol::PVEEventInfo waves;
  waves.set_curwave(static_cast<int>(wave));
  waves.set_maxwave(kWaves);
  waves.set_killnum(static_cast<int>(Beaten(session)));
  waves.set_nextfreshtime(event.begintime() + wave * each);
  session.Send(PVE_EVENT_NTF, waves);
}

void Count(Session& session, const Deed& deed) {
  if (deed.kind == Deed::DefeatMonster && RunsNow(session, SOLO_EVENT_PVE)) SendWaves(session);
}
}  // namespace

ANSWERS(Waves) {
  EventOf(SOLO_EVENT_PVE).ways = {{Deed::DefeatMonster, 50}};
  answers.atDeed.push_back(&Count);
  answers.Add(PVE_EVENT_REQ, &SendWaves);
}

}  // namespace practice
