#pragma once
#include <cstdint>
#include <string>

// Who the player is and which cross-server battles he belongs to, as the login told.
int64_t Util_GetAccountID();  // 0 until known

void Util_SetTopBattleServerID(int serverId);
int Util_GetTopBattleServerID();
void Util_SetSeaBattleServerID(int serverId);
int Util_GetSeaBattleServerID();
bool Util_IsOnSeaBattleServer();  // his city is a ship there
void Util_SetDragonBattleServerID(int serverId);
int Util_GetDragonBattleServerID();
void Util_SetTopBattleTempleID(int templeId);  // of the player's side
int Util_GetTopBattleTempleID();
void Util_SetTopBattleFightTempleID(int templeId);  // the one that he fights for; 0 when he takes no part
int Util_GetTopBattleFightTempleID();

std::string Util_LevelString();    // "Lv."
void Util_RefreshThirdUserName();  // asks the platform for the name of the social-login account
