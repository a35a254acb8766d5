#pragma once
#include "host/Held.h"

namespace protocol {
class TopBattleOverloardHistoryAck;
class TopBattleOverloardServerAck;
}  // namespace protocol

// Who has ruled a temple of the top battle, and over which kingdoms its lord rules. The god lord rules over all.
void TopBattle_PopMenuDetail_OnTitleHistoryAck(Held<protocol::TopBattleOverloardHistoryAck> history);
void TopBattle_PopMenuDetail_OpenFunc3();
void TopBattle_PopMenuDetail_OnTitleSectionAck(Held<protocol::TopBattleOverloardServerAck> servers);
void TopBattle_PopMenuDetail_OpenFunc4();
void TopBattleFinal_PopMenuDetail_OnTitleSectionAck(Held<protocol::TopBattleOverloardServerAck> servers);
void TopBattleFinal_PopMenuDetail_OpenFunc4();
