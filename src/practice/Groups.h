#pragma once
#include "practice/Map.h"

namespace practice {

class Session;
struct Role;

int MostMarches(const Role& role);  // that are out at the same time, and as many scouts
bool IsScouting(int marchType);
bool Stands(const March& march);  // where it was sent. A scout who looks around is soon gone
bool HasMarchedOff(const Session& session, int hero);
protocol::ProTile SeenTile(const Session& session, int server, zgame::Tile at);  // with the player's own armies there

}  // namespace practice
