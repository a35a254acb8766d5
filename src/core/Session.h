#pragma once
#include <cstdint>
#include <string>
#include <string_view>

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

bool Util_IsMineServerRunningZVZ();  // his own server is at war with another
bool Util_IsInCrossServerPlayMode();
std::string Util_GetRealNumericKeyName(std::string_view column);  // the column to read while the server in view is at war

// What he is doing.
bool GameLogic_IsEnterGame();     // he is in his city or on the world map
bool Gamelogic_IsGuideRunning();  // a guide leads him
void Gamelogic_SetRunningGuide(bool running);
