#pragma once
#include "host/Held.h"

namespace protocol {
class BaseTitanInfo;
}

// The titans that the player owns, as the server told them last.
Held<protocol::BaseTitanInfo> Titan_GetOwnTitanData(int titanId);  // empty when he doesn't own it
bool Titan_HasRepairTitan();                                       // one lacks stamina
bool Titan_HasRepairProg();                                        // a repair runs

void Titan_OpenDetailPageByID(int titanID);  // of the player's own, or of those that he may still get
void Titan_InitTitanDataAfterSecWaveMsg();   // the titans that he doesn't own yet
