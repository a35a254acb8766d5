#pragma once

enum class TitanOrder;
namespace protocol {
class TitanAwakenEventInfo;
}

// The page with the player's titans, all other titans and a storeroom with items for titans.
void Titan_OpenTianMainPage();
void Titan_RefreshMainPage();
void Titan_Main_SetFilter(TitanOrder order);
// Stores the titan of the current awakening for its banner.
void Titan_SetCurrAwakenTitanID(const protocol::TitanAwakenEventInfo& overview);
