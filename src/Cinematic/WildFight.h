#pragma once
#include "host/FightData.h"

namespace protocol {
class FightReport;
class FightUser;
class MarchNtfInfo;
}

// The first fight that a new player sees on the world map. No server knows of it: the game reports its marches and its two
// fights to itself. They walk and fight there like real ones until the trailer ends.
void Script_FightAtWildMap_StartWildFirstFight();

// Its times count from now, in milliseconds; user -1 is the player.
bool Script_FightAtWildMap_AddMarchProgByNet(protocol::MarchNtfInfo march);
void Script_FightAtWildMap_AddMarchArmyInWildMap();
void Script_FightAtWildMap_SetArmyFightData(const protocol::FightReport& fight);  // its army goes on with one that it has
void Script_FightAtWildMap_readFightUserData(const protocol::FightUser& user, const zgame::CFightUserData& side);
