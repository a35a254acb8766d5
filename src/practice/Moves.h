#pragma once
#include "practice/Session.h"

// Relocations of the player's city.
namespace practice {

constexpr int kDragonServer = 1000;  // where alliances fight dragons

void MoveCity(Session& session, int server, zgame::Tile to);  // also notifies all players
bool MayMove(Session& session, int request);                  // false: refused, because armies are outside the city
void FindLover(Session& session);                             // sends the name and the position of the player's lover
void MoveAnywhere(Session& session);                          // moves the city to a random free tile of the same map

}  // namespace practice
