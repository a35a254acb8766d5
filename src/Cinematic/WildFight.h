#pragma once
#include "host/FightData.h"

namespace protocol {
class FightReport;
class FightUser;
class MarchNtfInfo;
}

// The first battle that a new player sees on the world map, during the trailer. The server isn't involved: the game creates
// the messages for the marches and two fights. The armies move and fight like real ones until the trailer ends.
void Script_FightAtWildMap_StartWildFirstFight();

// Adds a march. Its times are relative to the current time, in milliseconds. User ID -1 is the player.
bool Script_FightAtWildMap_AddMarchProgByNet(protocol::MarchNtfInfo march);
void Script_FightAtWildMap_AddMarchArmyInWildMap();
void Script_FightAtWildMap_SetArmyFightData(const protocol::FightReport& fight);  // ignored if the army is already fighting
void Script_FightAtWildMap_readFightUserData(const protocol::FightUser& user, const zgame::CFightUserData& side);
