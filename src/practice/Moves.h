#pragma once
#include "practice/Session.h"

namespace practice {

constexpr int kDragonServer = 1000;  // where alliances fight dragons

void MoveCity(Session& session, int server, zgame::Tile to);  // everybody hears of it
bool MayMove(Session& session, int request);                  // false: refused, because armies are on their way
void FindLover(Session& session);                             // near whom the city may stand
void MoveAnywhere(Session& session);                          // the city, to a free tile of the same map

}  // namespace practice
