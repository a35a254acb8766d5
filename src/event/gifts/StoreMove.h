#pragma once
#include "host/Held.h"

namespace protocol {
class AWSTransferEventInfo;
}

// The notice that this edition leaves its store: until when it runs, and what players get who move to the other one.
void Event_AmazonGetOut_OnTransformEventInfoAck(Held<protocol::AWSTransferEventInfo> info);
void Event_AmazonGetOut_OpenTransformPage();
