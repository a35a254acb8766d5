#pragma once
#include "practice/Session.h"

namespace practice {

// The map on which kingdoms fight for temples. One is fought for always, and it is the player's; another in the first half of
// each hour. There are balls on that map too.
constexpr int kTopBattleServer = 902, kOwnTemple = 2;
constexpr auto kGoalShot = static_cast<Deed::Kind>(13);  // a deed that only football counts

int TempleAt(int server, zgame::Tile at);           // its ID; 0: none. The game may show another map at the moment
zgame::Tile PlaceOfTemple(int server, int temple);  // (0, 0): there is none of that ID
protocol::ProTile BattleTileAt(zgame::Tile at);     // as it was at first
protocol::ProTile NearestBall(const World& world, zgame::Tile from);
void KickBall(Session& session, zgame::Tile ball, int direction, int64_t soldiers);
void TellBattle(Session& session);  // what he rules there

}  // namespace practice
