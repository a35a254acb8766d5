#pragma once
#include <google/protobuf/repeated_field.h>

#include "host/FightData.h"
#include "host/MapLevel.h"

namespace protocol {
class FightReport;
class FightUser;
class GroupHeroInfo;
class MarchNtfInfo;
class ProFightTroop;
class SimpleFightTitan;
}  // namespace protocol

// An army of the host, made of the troops that the server lists.
zgame::CFightUserData FightFunction_CreateArmyData(
    const google::protobuf::RepeatedPtrField<protocol::ProFightTroop>& troops);
void AddHeroes(zgame::CFightUserData army, const google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes);
// Marches and fights name a titan's stars differently.
void AddTitans(zgame::CFightUserData army, const google::protobuf::RepeatedPtrField<protocol::SimpleFightTitan>& titans,
               const char* starsKey);

// What the host plays of a fight that the server has decided: on that tile, against an attacker from the other.
zgame::CFightData FightRecord(const protocol::FightReport& report, zgame::Tile fight, zgame::Tile from);
void readFightUserData(const protocol::FightUser& user, zgame::CFightUserData side);
void FightFunction_REQ_FightReport(int tileX, int tileY);

// The map shows a fight that the server has decided. An army goes on with the one that it fights already.
void FightFunction_OnFightReportNtf(const protocol::FightReport& report);
void FightFunction_DealMarchNtfSC(const protocol::MarchNtfInfo& message);
void FightFunction_DealMarchCompleteNtf(int armyID, bool hasFight, bool canEnter, bool needBack);  // it has arrived
