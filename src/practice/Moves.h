#pragma once
#include "practice/Session.h"

// Relocations of the player's city.
namespace practice {

constexpr int kDragonServer = 1000;  // where alliances fight dragons

void MoveCity(Session& session, int server, zgame::Tile to);  // and tells all players
bool MayMove(Session& session, int request);                  // false: refused, because armies are on their way
void FindLover(Session& session);                             // sends the lover next to whom the city can move
void MoveAnywhere(Session& session);                          // moves the city to a free tile of the same map

}  // namespace practice
