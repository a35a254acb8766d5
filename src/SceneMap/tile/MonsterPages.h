#pragma once
#include <google/protobuf/repeated_field.h>

#include "core/ItemList.h"

namespace protocol {
class RebelBuildReward;
class RebelTileDetail;
}

// Pages of monsters and other targets on the world map. The first two functions request the details; the response opens the
// page.
void WorldmapBuilding_OpenWildRebelMenu(int sequenceID, int x, int y);
void WorldmapBuilding_OpenSeaPVPBoxMenu(int sequenceID, int x, int y);
void WorldmapBuilding_OpenInvationRebelPage(int sequenceID, int x, int y);

void WorldMapMsg_OpenRebelPage(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_OpenRebelPageNew(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_OpenXerxesPage(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_CloseRebelPageNew();  // closes the page of a monster or of Xerxes
// Returns the ID of the research that is needed to hunt monsters of this level.
int WorldMapMsg_GetHunterSkillLvFromEnmeyLv(int level);
void WorldMapMsg_OpenRebelBuildingPage(const protocol::RebelTileDetail& rebel, int tileType, int x, int y);
void WorldMap_OpenResBuildingRewardPage(const google::protobuf::RepeatedPtrField<protocol::RebelBuildReward>& steps,
                                        const ItemList& extra);  // extra: the reward after the last step
void WorldMapMsg_OpenSpecialRebelPage(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_OpenAltarRebelPage(const protocol::RebelTileDetail& rebel);
void WorldMapMsg_OpenSeaPVPBoxPage(const protocol::RebelTileDetail& rebel);
void WorldMap_OpenBarBarianMenu(int x, int y, const protocol::RebelTileDetail& rebel);
void WordMap_OpenBarDragonMenu(int x, int y);  // opens the menu of monsters that hold a watch post in the dragon battle
void WorldMap_OpenBarDesPage();                // explains barbarian camps
void Event_PersianOpen();                      // opens the page of the selected invasion camp
void Event_BossOpen(int configID);
void Event_DragonBossOpen(const protocol::RebelTileDetail& rebel);
