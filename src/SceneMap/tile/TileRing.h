#pragma once
#include <array>
#include <vector>

#include "SceneMap/tile/MapTarget.h"
#include "UISystem/Widgets.h"

namespace protocol {
class ResTileDetail;
}

// The tile menu as a ring around the tile, which moves with the map. Returns an empty node if the tile has no menu.
Node WorldmapBuilding_SetMapBuildingMenu(int sequenceID, int tileX, int tileY);
bool TileRing_IsOpen();
void worldmap_CloseCurActivePanel();
void TileRing_ShowResource(const protocol::ResTileDetail& resource);  // called when new details of the resource arrive
void WorldmapBuilding_EventClickCloseThisMenu(const Node& button);

// The buttons of the ring for one, two, three and four commands. The last two groups share three buttons.
using ButtonGroups = std::array<std::vector<Button>, 4>;
ButtonGroups GetWildMenuButtonWidgetGroup(const Node& menu);
// Hides the parts that only some tiles need.
void ResetWildMenuButtonWidget(const ButtonGroups& groups, const Node& about, const Node& time);
void SetWildMenuFunctionButton(const ButtonGroups& groups, size_t buttonCount, size_t buttonIndex, int function,
                               const MapTarget& target);
void WorldmapBuilding_ResetWidgetPosYByOffset(const Node& widget, double offset);

// Plays the opening of the ring: the circle in the middle fades in, and the other parts move from there to their places.
void WorldmapBuilding_RunMenuAction(const Node& ring);
void WorldmapBuilding_WildMenuChildNodeRunAction(const Node& part, double seconds, Point center);
void WorldmapBuilding_WildBuildingMenuAjustCamera(const Node& ring);  // moves the map until the ring is on the screen
