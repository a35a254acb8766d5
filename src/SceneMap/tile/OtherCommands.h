#pragma once
#include <vector>

#include "SceneMap/tile/TileMenu.h"

// Commands of the tile menus that send no army: into the own city, its looks, resources for an ally, titles and skills.
void WorldmapBuilding_EventCity(const MapTarget& target, const TileChoice& choice);
void WorldmapEnterMyCity();
void WorldmapBuilding_EventSkin(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventResTransport(const MapTarget& target, const TileChoice& choice);
// to the event's building
void WorldmapBuilding_EventBuildingResTransport(const std::vector<int>& hiddenTypes, int resource);
void WorldmapBuilding_ClickToViewTileDetail(const MapTarget& target, const TileChoice& choice);

// The title of a faith is taken from its holder.
void WorldmapBuilding_EventRobFaithTitle(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_ConfirmRobFaithTitle();

// Of a button that holds the player's ID and the kinds of titles that he may get, as "#1#6".
void WorldmapBuilding_EventEmployJob(const zgame::Node& button);
void WorldmapBuilding_EventOlympusSkill(const MapTarget& target);  // the president's
void WorldmapBuilding_EventGodLordSkill();
