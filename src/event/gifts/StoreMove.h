#pragma once
#include "host/Held.h"

namespace protocol {
class AWSTransferEventInfo;
}

// The notice that this edition of the game is leaving its app store. It shows when that happens, and the reward for players
// who move to the other edition.
void Event_AmazonGetOut_OnTransformEventInfoAck(Held<protocol::AWSTransferEventInfo> info);
void Event_AmazonGetOut_OpenTransformPage();
