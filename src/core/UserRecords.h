#pragma once
#include <string>
#include <string_view>
#include <vector>

// What this device remembers of each player, in a folder of his own, and which commands passed too often.

// The heroes and places last chosen against each kind of map monster.
bool GameFormationRecord_LoadData();  // false while his file can't be read: nothing is stored then
std::string GameFormationRecord_GetConfByFormationID(int formationKey);  // "" when never set
bool GameFormationRecord_SetConf(int formationKey, std::string_view value);
bool GameFormationRecord_SaveData();

struct PlacedHero {
  int hero = 0, slot = 0;  // slots count from 0
  bool operator==(const PlacedHero&) const = default;
};
using SavedFormation = std::vector<PlacedHero>;
SavedFormation GameFormationRecord_GetFormation(int monsterId);
bool GameFormationRecord_SetFormation(int monsterId, const SavedFormation& formation);

// The warnings of the watch tower that the player switched off.
bool GameTowerRecord_LoadData();
bool GameTowerRecord_IsWarningOpen(int warningType);
bool GameTowerRecord_SetWarningFlag(int warningType, bool open);
bool GameTowerRecord_SaveData();

// Commands are counted once the server's time is known. The last save keeps those that passed 20 times a minute.
void GameCmdRecord_SetTimeSetted(bool known = false);
bool GameCmdRecord_LoadData();  // the count begins
bool GameCmdRecord_AddCmdCnt(int command);
bool GameCmdRecord_CompsCnt(int count, int other);  // the greater one stands first
bool GameCmdRecord_SaveData(bool last = false);
inline constexpr int g_Tower_Enemy_TitanAwark = 10;  // its warning of a titan's march is off at first
