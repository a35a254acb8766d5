#pragma once
#include "Enum/Cmd.h"
#include "core/Host.h"
#include "protobuf/event.pb.h"
#include "support/Game.h"

// Delivers a list with a single event, which has just started.
inline void ListEvent(Game& game, int type) {
  protocol::EventListInfo events;
  events.add_events()->set_type(type);
  events.mutable_events(0)->set_begintime(GetCurrServerTime());
  events.mutable_events(0)->set_lasttime(1'000'000);
  game.deliver(EVENT_LIST_NTF, events);
}
