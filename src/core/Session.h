#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The player's ID, and the player's battles against other kingdoms.
int64_t Util_GetAccountID();  // 0 before the login

void Util_SetTopBattleServerID(int serverId);
int Util_GetTopBattleServerID();
void Util_SetSeaBattleServerID(int serverId);
int Util_GetSeaBattleServerID();
bool Util_IsOnSeaBattleServer();  // returns whether the player's city is in the sea battle, where it is a ship
void Util_SetDragonBattleServerID(int serverId);
int Util_GetDragonBattleServerID();
void Util_SetTopBattleTempleID(int templeId);  // the only temple of the top battle that the player can attack or defend
int Util_GetTopBattleTempleID();
void Util_SetTopBattleFightTempleID(int templeId);  // the player fights for this temple; 0 for none
int Util_GetTopBattleFightTempleID();

bool Util_IsMineServerRunningZVZ();  // returns whether the home kingdom is in a kingdom war
bool Util_IsInCrossServerPlayMode();
// Returns the name of a table column. It gets the suffix "_ZVZ" if the kingdom in view is in a kingdom war.
std::string Util_GetRealNumericKeyName(std::string_view column);

// The current state of the game.
bool GameLogic_IsEnterGame();  // returns whether the player is in the city or on the world map
bool Gamelogic_IsGuideRunning();
void Gamelogic_SetRunningGuide(bool running);
