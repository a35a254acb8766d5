#pragma once
#include <string>
#include <string_view>
#include <vector>

// Settings that this device stores for each player, and a count of the most frequent commands.

// The heroes and their slots that the player last chose against monsters of the world map. Monsters with the same formation
// share a record.
bool GameFormationRecord_LoadData();  // returns false while the file can't be read; then nothing is stored
std::string GameFormationRecord_GetConfByFormationID(int formationKey);  // "" if not set
bool GameFormationRecord_SetConf(int formationKey, std::string_view value);
bool GameFormationRecord_SaveData();

struct PlacedHero {
  int hero = 0, slot = 0;  // slots start at 0
  bool operator==(const PlacedHero&) const = default;
};
using SavedFormation = std::vector<PlacedHero>;
SavedFormation GameFormationRecord_GetFormation(int monsterId);
bool GameFormationRecord_SetFormation(int monsterId, const SavedFormation& formation);

// The warnings of the watch tower that the player has switched on or off.
bool GameTowerRecord_LoadData();
bool GameTowerRecord_IsWarningOpen(int warningType);
bool GameTowerRecord_SetWarningFlag(int warningType, bool open);
bool GameTowerRecord_SaveData();

// Count all sent and received commands once the server time is known. The last save, at a logout or exit, writes those with
// at least 20 per minute to a file.
void GameCmdRecord_SetTimeSetted(bool known = false);
bool GameCmdRecord_LoadData();  // stores when the count starts, if it hasn't started
bool GameCmdRecord_AddCmdCnt(int command);
bool GameCmdRecord_CompsCnt(int count, int other);  // sorts larger counts first
bool GameCmdRecord_SaveData(bool last = false);
inline constexpr int g_Tower_Enemy_TitanAwark = 10;  // the warning of a titan's march, which is off by default
