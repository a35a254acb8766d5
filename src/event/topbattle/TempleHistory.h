#pragma once
#include "host/Held.h"

namespace protocol {
class TopBattleOverloardHistoryAck;
class TopBattleOverloardServerAck;
}  // namespace protocol

// Two pages of a temple in the top battle: its former lords, and the kingdoms that its lord rules. The god lord rules all
// kingdoms.
void TopBattle_PopMenuDetail_OnTitleHistoryAck(Held<protocol::TopBattleOverloardHistoryAck> history);
void TopBattle_PopMenuDetail_OpenFunc3();
void TopBattle_PopMenuDetail_OnTitleSectionAck(Held<protocol::TopBattleOverloardServerAck> servers);
void TopBattle_PopMenuDetail_OpenFunc4();
void TopBattleFinal_PopMenuDetail_OnTitleSectionAck(Held<protocol::TopBattleOverloardServerAck> servers);
void TopBattleFinal_PopMenuDetail_OpenFunc4();
