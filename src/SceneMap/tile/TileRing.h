#pragma once
#include <array>
#include <vector>

#include "SceneMap/tile/MapTarget.h"
#include "UISystem/Widgets.h"

namespace protocol {
class ResTileDetail;
}

// The menu of a tile as a ring around it, which moves with the map. Opening answers it, or none where nothing is offered.
Node WorldmapBuilding_SetMapBuildingMenu(int sequenceID, int tileX, int tileY);
bool TileRing_IsOpen();
void worldmap_CloseCurActivePanel();
void TileRing_ShowResource(const protocol::ResTileDetail& resource);  // the server has told more about it
void WorldmapBuilding_EventClickCloseThisMenu(const Node& button);

// Its places for one function, for two, for three and for four. Three of them serve the last two groups.
using ButtonGroups = std::array<std::vector<Button>, 4>;
ButtonGroups GetWildMenuButtonWidgetGroup(const Node& menu);
// Only some tiles have these: each shows its own.
void ResetWildMenuButtonWidget(const ButtonGroups& groups, const Node& about, const Node& time);
void SetWildMenuFunctionButton(const ButtonGroups& groups, size_t buttonCount, size_t buttonIndex, int function,
                               const MapTarget& target);
void WorldmapBuilding_ResetWidgetPosYByOffset(const Node& widget, double offset);

// It opens from its middle: the circle there appears, and what shows around it flies to its place.
void WorldmapBuilding_RunMenuAction(const Node& ring);
void WorldmapBuilding_WildMenuChildNodeRunAction(const Node& part, double seconds, Point center);
void WorldmapBuilding_WildBuildingMenuAjustCamera(const Node& ring);  // moves the map until it lies on the screen
