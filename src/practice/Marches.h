#pragma once
#include "practice/Session.h"

namespace practice {

// How long that army of his walks, in milliseconds.
int64_t MarchTime(const World& world, const Role& role, zgame::Tile from, zgame::Tile to,
                  const std::vector<int>& heroes = {});
void SendFights(Session& session);                                   // on the map where the player is
void CallBack(Session& session, zgame::Tile from, int march);        // of the player's, who works or walks there. 0: all
void CallAllBack(Practice& practice, int server, zgame::Tile from);  // everybody's

}  // namespace practice
