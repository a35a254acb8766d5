#pragma once

enum class TitanOrder;
namespace protocol {
class TitanAwakenEventInfo;
}

// The page of all titans: the player's own, those he lacks, and what titans need.
void Titan_OpenTianMainPage();
void Titan_RefreshMainPage();
void Titan_Main_SetFilter(TitanOrder order);
void Titan_SetCurrAwakenTitanID(const protocol::TitanAwakenEventInfo& overview);  // who is awakened now
