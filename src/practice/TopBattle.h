#pragma once
#include "core/ItemList.h"
#include "practice/Map.h"
#include "practice/Session.h"

namespace practice {

// In the top battle, kingdoms fight for temples on a map of its own, as long as the event runs. The map also has footballs.
constexpr int kTopBattleServer = 902, kOwnTemple = 2, kFinalTemple = 10;
inline constexpr const Lord& kTempleLord = kLords[1];    // holds all temples until a player takes them
constexpr auto kGoalShot = static_cast<Deed::Kind>(13);  // a counted action for football events only

int TempleAt(int server, zgame::Tile at);           // the temple's ID; 0 for none. The map needn't be in view
zgame::Tile PlaceOfTemple(int server, int temple);  // (0, 0) if there is no such temple
int EventOfTemple(int temple);                      // the event during which kingdoms fight for it
protocol::ProTile BattleTileAt(const World& world, zgame::Tile at);
protocol::ProTile NearestBall(const World& world, zgame::Tile from);
void KickBall(Session& session, zgame::Tile ball, int direction, int64_t soldiers);

int TempleOf(const Role& role);  // the temple for which this player has signed up; kOwnTemple before that
// Lets the player attack TempleOf, or the final temple after the sign-up for it.
void SetTemple(Role& role);
ItemList TempleHonours();  // the reward of the player who holds a temple at the end
constexpr int kLordsGifts[] = {201, 202, 301};
bool IsRewarded(const Role& role);           // whether the player has lost enough soldiers to receive kLordsGifts
void Conquer(Session& session, int temple);  // the player holds the temple from now on
void TellBattle(Session& session);           // sends the titles that the player has as lord of a temple

}  // namespace practice
