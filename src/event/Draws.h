#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

namespace protocol {
class ProItemInfo;
}

// What events that draw lots have in common. The draw itself is EventKind::drawn.

void AskDraw(int eventType, bool ten = false);

// What so many draws cost, on the controls Ticket, Owned (red when the player has too few) and Price, each where the panel
// has it. True: he has enough.
bool ShowTickets(const Node& panel, const protocol::ProItemInfo& price, int draws = 1);

// In red packets: the first ten, and every 3 s ten more. The operation runs once all have popped up.
void ShowWon(const ItemList& items, Action end = {});

// When the next draw may start: once the prizes of the last one have popped up, or it was refused or its answer lost with
// the connection, or its time is over.
//   if (!state.m_gate.Allow(ten ? 2 : 1)) return Tip("LC_COMMON_Waiting");
class DrawGate {
 public:
  bool IsFree() const;
  bool Allow(int shows = 1, double seconds = 10);  // false: not yet
  void Ended() { --m_awaited; }                    // one of the shows

 private:
  int m_awaited = 0, m_failures = 0;
  int64_t m_until = 0;
};
void Draws_Lost();  // all answers that were on their way
