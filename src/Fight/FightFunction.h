#pragma once
#include <google/protobuf/repeated_field.h>

#include "host/FightData.h"

namespace protocol {
class MarchNtfInfo;
class ProFightTroop;
}  // namespace protocol

// An army of the host, made of the troops that the server lists.
zgame::CFightUserData FightFunction_CreateArmyData(const google::protobuf::RepeatedPtrField<protocol::ProFightTroop>& troops);
void FightFunction_DealMarchNtfSC(const protocol::MarchNtfInfo& message);

