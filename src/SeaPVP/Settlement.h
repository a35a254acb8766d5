#pragma once

namespace protocol {
class SeaPvPUserRevive;
class SeaSettlementInfo;
}  // namespace protocol

// A ship is lost: its player may come back with new soldiers, or leave and read how he has done.
void SeaPVPMinorFuncs_RequestBattleResult();  // he leaves
void SeaPVPMinorFuncs_OpenRespawnPage(const protocol::SeaPvPUserRevive& offer);
void SeaPVPMinorFuncs_OpenResultPage(const protocol::SeaSettlementInfo& result);
bool SeaPVPMinorFuncs_IsSettled();
void SeaPVPMinorFuncs_ShowWaiting();  // what came while the player watched a replay: he is on the map again
