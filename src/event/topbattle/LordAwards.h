#pragma once
#include "host/Held.h"

namespace protocol {
class TopBattleOverloardAwardAck;
}

// What the lord of a temple gives to those who have fought for it: the more they do, the more there is.
void TopBattle_PopMenuDetail_OnLordAwardsAck(Held<protocol::TopBattleOverloardAwardAck> awards);
void TopBattle_PopMenuDetail_OpenFunc5();
void TopBattle_PopMenuDetail_OpenLordAwardRank();               // what there is on each level
void TopBattle_PopMenuDetail_OpenLordAwardNameList(int place);  // who got one of them, from 1
