#pragma once
#include "practice/Session.h"

// The marches of armies on the maps.
namespace practice {

// Returns how long an army of the player walks, in ms.
int64_t MarchTime(const World& world, const Role& role, zgame::Tile from, zgame::Tile to,
                  const std::vector<int>& heroes = {});
void SendFights(Session& session);  // on the map where the player's city is
// Recalls the player's army with this march ID from the tile or from its way there; 0 recalls all. An army can't leave a
// fight.
void CallBack(Session& session, zgame::Tile from, int march);
void CallAllBack(Practice& practice, int server, zgame::Tile from);  // recalls the marches of all players

}  // namespace practice
