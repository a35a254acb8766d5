#pragma once
#include "host/Held.h"

namespace protocol {
class TopBattleTempleDetailAck;
}

// A temple of the top battle: who holds it, whether it is fought for, and the ways to its titles, its history and what its
// lord is given. The answer opens the page.
void TopBattle_PopMenuDetail_OpenPage(int tileX, int tileY, int sequenceID);  // the ID of what stands there
void TopBattle_PopMenuDetail_OnDetailInfoAck(Held<protocol::TopBattleTempleDetailAck> temple);
void TopBattle_PopFinalMenuDetail_OnDetailInfoAck(Held<protocol::TopBattleTempleDetailAck> temple);
void TopBattle_PopMenuDetail_OpenPageInner();
void TopBattle_PopMenuDetail_OpenFunc1();  // what the lord is honoured with
