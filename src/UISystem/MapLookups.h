#pragma once
#include <cstdint>
#include <string>

#include "host/Geometry.h"

// Small questions about the player's armies, about tiles and servers.

struct RallyMarch {
  int marchID = 0;
  int64_t leaderID = 0;  // who leads the rally that it belongs to; 0 for none
  bool operator==(const RallyMarch&) const = default;
};
// Groups that stand on the map.
RallyMarch CommUIFunc_GetMarchIDByHeroId(int heroID);
// In an ally's city one group may reinforce him while another waits there for a rally: the march is the first one's.
RallyMarch CommUIFunc_GetMarchIDRallyUserIdInAllianceCity(int tileX, int tileY);
int CommUIFunc_GetMarchIDByMapGroupTilePos(int tileX, int tileY);

// Armies on their way to a tile.
int CommUIFunc_GetArmyIDByTargetTilePos(int tileX, int tileY, bool ownOnly = false);
bool CommUIFunc_CheckMeHasArmyWidthPosition(int tileX, int tileY);  // the player has one there, or on its way there

std::string PlaceText(int server, int x, int y);          // "#:2 X:120 Y:200"
bool CommUIFunc_CheckPosIsOlympus(int tileX, int tileY);  // the royal city's tile
bool CommUIFunc_CheckIsWorldBossCfgId(int monsterID);
const char* CommUIFunc_GetWildMapAnimNameByResType(int resourceType);

bool CommUIFunc_IsCityStatusOpened(int status);  // CITY_STATUS_SHIELD and its like
bool CommUIFunc_IsCurrentViewServerEqualLocation();
bool CommUIFunc_IsCurrentViewServerEqualLocationAndHomeServer();

// How long the camera takes: in the city by the distance, elsewhere the time given.
double CommUIFunc_GetCameraMoveTime(zgame::Point from, zgame::Point to, int gameState, double secondsElsewhere);
