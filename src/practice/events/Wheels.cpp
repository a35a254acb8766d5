#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"

// Events with a wheel: each draw wins something, and fills the chests.
namespace practice {
namespace {
using Draws = std::map<int, int>;  // by type of event
constexpr int kDrawPoints = 50;
constexpr int kTicket = 201;

protocol::TurntableList Wheel(const Role& role, int type) {
  protocol::TurntableList wheel;
  wheel.set_eventtype(type);
  for (int place = 1; place <= 12; ++place) {
    protocol::TurntableNode& node = *wheel.add_nodes();
    node.set_index(place);
    node.mutable_item()->set_id(EventItem(place));
    node.mutable_item()->set_amount(place);
  }
  for (int step = 1; step <= 3; ++step) {
    protocol::ProChest& chest = *wheel.add_chests();
    chest.set_index(step);
    chest.set_point(step * 100);
    AddItems(*chest.mutable_items(), {{EventItem(step), step * 2}});
  }
  wheel.mutable_item()->set_id(kTicket);
  wheel.mutable_item()->set_amount(1);
  const Draws& draws = ThisRound(role).Of<Draws>("draws");
  const auto drawn = draws.find(type);
  wheel.set_curpoint(drawn == draws.end() ? 0 : drawn->second * kDrawPoints);
  if (const auto complete = EventOf(type).wheel) complete(role, wheel);
  return wheel;
}
void SendWheel(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_LIST_ACK, Wheel(*session.role, type.id()));
}
void Draw(Session& session, const protocol::SingleInt32& type) {
  if (!RunsNow(session, type.id())) return session.Refuse(TURNTABLE_REQ, "This event isn't open now.");
  const protocol::TurntableList before = Wheel(*session.role, type.id());
  if (session.role->ItemAmount(kTicket) < before.item().amount()) return session.Refuse(TURNTABLE_REQ, "You need a ticket.");
  ++ThisRound(*session.role).Of<Draws>("draws")[type.id()];
  protocol::TurntableAck won;
  won.set_index(1 + zgame::DeviceTime() % before.nodes_size());
  won.set_eventtype(type.id());
  *won.mutable_get() = before.nodes(won.index() - 1).item();
  *won.mutable_item() = before.item();
  won.set_curpoint(before.curpoint() + kDrawPoints);
  GiveItems(session, {{kTicket, -before.item().amount()}, {won.get().id(), won.get().amount()}});
  session.Did({Deed::Draw});
  session.Send(TURNTABLE_ACK, won);
  if (!EventOf(type.id()).postsChests) return;
  for (const protocol::ProChest& chest : before.chests())
    if (before.curpoint() < chest.point() && chest.point() <= won.curpoint())
      PostGift(session, EventName(type.id()), "You have filled a chest.", chest.items());
}
void SendChests(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_CHEST_NTF, Wheel(*session.role, type.id()));
}
}  // namespace

ANSWERS(Wheels) {
  EventOf(SPECIAL_EVENT_GIFT).postsChests = true;
  answers.Add(TURNTABLE_LIST_REQ, &SendWheel);
  answers.Add(TURNTABLE_REQ, &Draw);
  answers.Add(TURNTABLE_CHEST_REQ, &SendChests);
}

}  // namespace practice
