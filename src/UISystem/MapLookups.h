#pragma once
#include <cstdint>
#include <string>

#include "host/Geometry.h"

// Functions that look up the player's armies, tiles and kingdoms.

struct RallyMarch {
  int marchID = 0;
  int64_t leaderID = 0;  // leads the rally that the army belongs to; 0 without a rally
  bool operator==(const RallyMarch&) const = default;
};
// Search the armies that the player has stationed on the map.
RallyMarch CommUIFunc_GetMarchIDByHeroId(int heroID);
// In an ally's city, one army can reinforce the ally while another one waits for a rally. Returns the march ID of the first
// one and the leader of that rally.
RallyMarch CommUIFunc_GetMarchIDRallyUserIdInAllianceCity(int tileX, int tileY);
int CommUIFunc_GetMarchIDByMapGroupTilePos(int tileX, int tileY);

// Returns the ID of the first army that marches to the tile, or 0. With ownOnly, only the player's armies count.
int CommUIFunc_GetArmyIDByTargetTilePos(int tileX, int tileY, bool ownOnly = false);
// Returns whether the player has an army on the tile, or one that marches there.
bool CommUIFunc_CheckMeHasArmyWidthPosition(int tileX, int tileY);

std::string PlaceText(int server, int x, int y);          // "#:2 X:120 Y:200"
bool CommUIFunc_CheckPosIsOlympus(int tileX, int tileY);  // returns whether this is the tile of the royal city
bool CommUIFunc_CheckIsWorldBossCfgId(int monsterID);
const char* CommUIFunc_GetWildMapAnimNameByResType(int resourceType);

bool CommUIFunc_IsCityStatusOpened(int status);  // returns whether the player's city has a status such as CITY_STATUS_SHIELD
bool CommUIFunc_IsCurrentViewServerEqualLocation();
bool CommUIFunc_IsCurrentViewServerEqualLocationAndHomeServer();

// Returns the duration of a camera movement in seconds. In the city it depends on the distance, in other scenes it is
// secondsElsewhere.
double CommUIFunc_GetCameraMoveTime(zgame::Point from, zgame::Point to, int gameState, double secondsElsewhere);
