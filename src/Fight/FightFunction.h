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

// Armies and battles on the world map, as the server sends them.

// Creates the host's data of an army from the server's list of soldiers.
zgame::CFightUserData FightFunction_CreateArmyData(
    const google::protobuf::RepeatedPtrField<protocol::ProFightTroop>& troops);
void AddHeroes(zgame::CFightUserData army, const google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes);
// `starsKey`: the property for a titan's stars, which has different names in marches and battles.
void AddTitans(zgame::CFightUserData army, const google::protobuf::RepeatedPtrField<protocol::SimpleFightTitan>& titans,
               const char* starsKey);

// Creates the battle data that the host plays: a battle on tile `fight`, with an attacker who comes from tile `from`.
zgame::CFightData FightRecord(const protocol::FightReport& report, zgame::Tile fight, zgame::Tile from);
void readFightUserData(const protocol::FightUser& user, zgame::CFightUserData side);
void FightFunction_REQ_FightReport(int tileX, int tileY);

// Shows a battle on the world map that the server has decided. Ignored if the army already has a battle, in another kingdom
// than the one in view, and out of sight in the sea battle. During a replay, this only marks the tile.
void FightFunction_OnFightReportNtf(const protocol::FightReport& report);
void FightFunction_DealMarchNtfSC(const protocol::MarchNtfInfo& message);
void FightFunction_DealMarchCompleteNtf(int armyID, bool hasFight, bool canEnter, bool needBack);  // an army has arrived
