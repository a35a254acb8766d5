#pragma once

namespace protocol {
class SeaPvPUserRevive;
class SeaSettlementInfo;
}  // namespace protocol

// The pages at the end of a sea battle. After the ship is lost, the player can return with new soldiers, or leave and see
// the result.
void SeaPVPMinorFuncs_RequestBattleResult();  // leaves the battle; the response opens the result
void SeaPVPMinorFuncs_OpenRespawnPage(const protocol::SeaPvPUserRevive& offer);
void SeaPVPMinorFuncs_OpenResultPage(const protocol::SeaSettlementInfo& result);
bool SeaPVPMinorFuncs_IsSettled();
void SeaPVPMinorFuncs_ShowWaiting();  // opens the page that has been waiting for the world map, for example during a replay
