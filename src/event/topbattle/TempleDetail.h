#pragma once
#include "host/Held.h"

namespace protocol {
class TopBattleTempleDetailAck;
}

// The page of a temple in the top battle. It shows who holds the temple and whether kingdoms fight for it, and opens the
// pages of its titles, history and rewards.
void TopBattle_PopMenuDetail_OpenPage(int tileX, int tileY, int sequenceID);  // the response opens the page
void TopBattle_PopMenuDetail_OnDetailInfoAck(Held<protocol::TopBattleTempleDetailAck> temple);
void TopBattle_PopFinalMenuDetail_OnDetailInfoAck(Held<protocol::TopBattleTempleDetailAck> temple);
void TopBattle_PopMenuDetail_OpenPageInner();
void TopBattle_PopMenuDetail_OpenFunc1();  // shows the rewards for the lord of the temple
