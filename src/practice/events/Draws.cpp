#include "Enum/Cmd.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/draw2.pb.h"

// Handles the request for one or ten draws. Each event has its own rules, see EventKind::draw.
namespace practice {
namespace {
void Draw(Session& session, const protocol::TurntableNewReq& request) {
  const auto draw = EventOf(request.eventtype()).draw;
  protocol::TurntableAck won;
  won.set_eventtype(request.eventtype());
  if (!draw) return session.Refuse(TURNTABLE_NEW_REQ, "Nothing can be drawn here.");
  if (!draw(session, request.isten() ? 10 : 1, won)) return;
  session.Did({Deed::Draw, request.isten() ? 10 : 1, request.eventtype()});
  session.Send(TURNTABLE_ACK, won);
}
}  // namespace

ANSWERS(Draws) { answers.Add(TURNTABLE_NEW_REQ, &Draw); }

}  // namespace practice
