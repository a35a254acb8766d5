#pragma once

namespace protocol {
class SeaPvPUserRevive;
class SeaSettlementInfo;
}  // namespace protocol

// The pages after a ship is lost: the player can return with new soldiers, or leave and see the result.
void SeaPVPMinorFuncs_RequestBattleResult();  // leaves the battle
void SeaPVPMinorFuncs_OpenRespawnPage(const protocol::SeaPvPUserRevive& offer);
void SeaPVPMinorFuncs_OpenResultPage(const protocol::SeaSettlementInfo& result);
bool SeaPVPMinorFuncs_IsSettled();
void SeaPVPMinorFuncs_ShowWaiting();  // opens the page that couldn't open while the player was watching a replay
