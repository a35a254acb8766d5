#pragma once
#include <google/protobuf/repeated_field.h>

#include "core/ItemList.h"

namespace protocol {
class RebelBuildReward;
class RebelTileDetail;
}

// Monsters and what else is fought or searched on the world map. The first two ask the server; its answer opens the page.
void WorldmapBuilding_OpenWildRebelMenu(int sequenceID, int x, int y);
void WorldmapBuilding_OpenSeaPVPBoxMenu(int sequenceID, int x, int y);
void WorldmapBuilding_OpenInvationRebelPage(int sequenceID, int x, int y);

void WorldMapMsg_OpenRebelPage(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_OpenRebelPageNew(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_OpenXerxesPage(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_CloseRebelPageNew();                    // of both
int WorldMapMsg_GetHunterSkillLvFromEnmeyLv(int level);  // the research that lets the player hunt such monsters; -1: unknown
void WorldMapMsg_OpenRebelBuildingPage(const protocol::RebelTileDetail& rebel, int tileType, int x, int y);
void WorldMap_OpenResBuildingRewardPage(const google::protobuf::RepeatedPtrField<protocol::RebelBuildReward>& steps,
                                        const ItemList& extra);  // for all of them
void WorldMapMsg_OpenSpecialRebelPage(const protocol::RebelTileDetail& rebel, int tileType);
void WorldMapMsg_OpenAltarRebelPage(const protocol::RebelTileDetail& rebel);
void WorldMapMsg_OpenSeaPVPBoxPage(const protocol::RebelTileDetail& rebel);
void WorldMap_OpenBarBarianMenu(int x, int y, const protocol::RebelTileDetail& rebel);
void WordMap_OpenBarDragonMenu(int x, int y);  // of strong monsters
void WorldMap_OpenBarDesPage();                // what the camps of barbarians are
void Event_PersianOpen();                      // the camp of the invasion that was tapped
void Event_BossOpen(int configID);
void Event_DragonBossOpen(const protocol::RebelTileDetail& rebel);
