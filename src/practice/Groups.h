#pragma once
#include "practice/Map.h"

// The player's armies outside the city.
namespace practice {

class Session;
struct Role;

int MostMarches(const Role& role);  // that can be out at the same time; scouts are counted separately, with the same limit
bool IsScouting(int marchType);
bool Stands(const March& march);  // returns whether the army is at its target, to work, fight or stay; false for scouts
bool HasMarchedOff(const Session& session, int hero);
protocol::ProTile SeenTile(const Session& session, int server, zgame::Tile at);  // with the player's own armies on it

}  // namespace practice
