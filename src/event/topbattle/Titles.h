#pragma once
#include <cstdint>

#include "host/Held.h"
#include "host/Widget.h"

namespace protocol {
class TitleInfo;
class TopBattleOverloardTitleAck;
}  // namespace protocol

// The titles that the lord of a temple and the lord's agent give to players, and those that the god lord gives.
// Olympus/TitlePages.h contains the pages.
void TopBattle_PopMenuDetail_OpenTitleEmploy(int64_t userID);   // opens a temple's titles, to give one to this player
void TopBattle_PopMenuDetail_OpenTitleEmploy2(int64_t userID);  // opens the god lord's titles, to give one to this player

const protocol::TitleInfo& TopBattle_PopMenuDetail_GetTitleInfo(int titleID);  // the title and its holder; empty if unknown

void TopBattle_PopMenuDetail_OpenFunc2();
void TopBattle_PopFinalMenuDetail_OpenFunc2();
void TopBattle_PopMenuDetail_OpenRefreshFunc2();
void TopBattle_PopFinalMenuDetail_OpenRefreshFunc2();

// Handlers of buttons. The button's integer is the ID of the title. To give a title, its 64-bit integer is the ID of the
// player who gets it.
void TopBattle_PopMenuDetail_EventEmploy(const zgame::Node& touched);
void TopBattle_PopMenuDetail_EventEmploy2(const zgame::Node& touched);
void TopBattle_PopMenuDetail_EventDismiss(const zgame::Node& touched);
void TopBattle_PopMenuDetail_EventDismiss2(const zgame::Node& touched);

void TopBattle_PopMenuDetail_OnTitleAck(Held<protocol::TopBattleOverloardTitleAck> titles);
void TopBattle_PopMenuDetail_OnFinalTitleAck(Held<protocol::TopBattleOverloardTitleAck> titles);
void TopBattle_PopMenuDetail_OnTitleEmployAck();
void TopBattle_PopMenuDetail_OnFinalTitleEmployAck();
