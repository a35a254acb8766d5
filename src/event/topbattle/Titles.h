#pragma once
#include <cstdint>

#include "host/Held.h"
#include "host/Widget.h"

namespace protocol {
class TitleInfo;
class TopBattleOverloardTitleAck;
}  // namespace protocol

// The titles that the lord of a temple gives, or his agent, and those of the god lord. The pages are those of all titles
// (Olympus/TitlePages.h).
void TopBattle_PopMenuDetail_OpenTitleEmploy(int64_t userID);   // one of them for that player
void TopBattle_PopMenuDetail_OpenTitleEmploy2(int64_t userID);  // one of the god lord's

const protocol::TitleInfo& TopBattle_PopMenuDetail_GetTitleInfo(int titleID);  // who holds it

void TopBattle_PopMenuDetail_OpenFunc2();
void TopBattle_PopFinalMenuDetail_OpenFunc2();
void TopBattle_PopMenuDetail_OpenRefreshFunc2();
void TopBattle_PopFinalMenuDetail_OpenRefreshFunc2();

// Touches. They read the title, and the user who is to get it, from the control.
void TopBattle_PopMenuDetail_EventEmploy(const zgame::Node& touched);
void TopBattle_PopMenuDetail_EventEmploy2(const zgame::Node& touched);
void TopBattle_PopMenuDetail_EventDismiss(const zgame::Node& touched);
void TopBattle_PopMenuDetail_EventDismiss2(const zgame::Node& touched);

void TopBattle_PopMenuDetail_OnTitleAck(Held<protocol::TopBattleOverloardTitleAck> titles);
void TopBattle_PopMenuDetail_OnFinalTitleAck(Held<protocol::TopBattleOverloardTitleAck> titles);
void TopBattle_PopMenuDetail_OnTitleEmployAck();
void TopBattle_PopMenuDetail_OnFinalTitleEmployAck();
