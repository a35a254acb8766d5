#pragma once
#include "core/ItemList.h"
#include "practice/Map.h"
#include "practice/Session.h"

namespace practice {

// The map on which kingdoms fight for temples, as long as the event runs. There are balls on that map too.
constexpr int kTopBattleServer = 902, kOwnTemple = 2, kFinalTemple = 10;
inline constexpr const Lord& kTempleLord = kLords[1];    // of all of them, until somebody drives him out
constexpr auto kGoalShot = static_cast<Deed::Kind>(13);  // a deed that only football counts

int TempleAt(int server, zgame::Tile at);           // its ID; 0: none. The game may show another map at the moment
zgame::Tile PlaceOfTemple(int server, int temple);  // (0, 0): there is none of that ID
int EventOfTemple(int temple);                      // in which it is fought for
protocol::ProTile BattleTileAt(const World& world, zgame::Tile at);
protocol::ProTile NearestBall(const World& world, zgame::Tile from);
void KickBall(Session& session, zgame::Tile ball, int direction, int64_t soldiers);

int TempleOf(const Role& role);  // for which his kingdom fights: its champion's choice
void SetTemple(Role& role);      // which he can attack: that one, or the last once he has signed up for it
ItemList TempleHonours();        // for whoever is its lord at the end
constexpr int kLordsGifts[] = {201, 202, 301};
bool IsRewarded(const Role& role);           // he has lost enough soldiers for a temple: the lord gives him one of each
void Conquer(Session& session, int temple);  // he holds it from now on
void TellBattle(Session& session);           // what he rules there

}  // namespace practice
