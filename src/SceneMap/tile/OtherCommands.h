#pragma once
#include <vector>

#include "SceneMap/tile/TileMenu.h"

// Other commands of the tile menus, such as to enter the player's city, send resources, give titles or use skills.
void WorldmapBuilding_EventCity(const MapTarget& target, const TileChoice& choice);
void WorldmapEnterMyCity();
void WorldmapBuilding_EventSkin(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventResTransport(const MapTarget& target, const TileChoice& choice);
// Opens the page that sends one type of resource to the selected event building.
void WorldmapBuilding_EventBuildingResTransport(const std::vector<int>& hiddenTypes, int resource);
void WorldmapBuilding_ClickToViewTileDetail(const MapTarget& target, const TileChoice& choice);

// Challenges the holder of a faith title.
void WorldmapBuilding_EventRobFaithTitle(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_ConfirmRobFaithTitle();

// The button stores a player ID and the kinds of titles that this player can get, such as "#1#6".
void WorldmapBuilding_EventEmployJob(const zgame::Node& button);
void WorldmapBuilding_EventOlympusSkill(const MapTarget& target);  // opens the skills of the king
void WorldmapBuilding_EventGodLordSkill();
