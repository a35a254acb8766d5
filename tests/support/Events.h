#pragma once
#include "Enum/Cmd.h"
#include "core/Host.h"
#include "protobuf/event.pb.h"
#include "support/Game.h"

// The server tells of one event, which has just begun.
inline void ListEvent(Game& game, int type) {
  protocol::EventListInfo events;
  events.add_events()->set_type(type);
  events.mutable_events(0)->set_begintime(GetCurrServerTime());
  events.mutable_events(0)->set_lasttime(1'000'000);
  game.deliver(EVENT_LIST_NTF, events);
}
