#pragma once
#include "host/Held.h"

namespace protocol {
class TopBattleOverloardAwardAck;
}

// The rewards that the lord of a temple gives to players who have fought for it. The harder the fight, the higher the level
// of the rewards.
void TopBattle_PopMenuDetail_OnLordAwardsAck(Held<protocol::TopBattleOverloardAwardAck> awards);
void TopBattle_PopMenuDetail_OpenFunc5();
void TopBattle_PopMenuDetail_OpenLordAwardRank();               // shows the rewards of each level
void TopBattle_PopMenuDetail_OpenLordAwardNameList(int place);  // shows who has received a reward; `place` starts at 1
