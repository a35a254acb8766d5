#pragma once

namespace zgame {
class Node;
}

// Points the player at a control. On the map, the control's size follows the zoom.
bool Cinematic_Guide_FocusControl(const zgame::Node& control, bool onMap = false, bool closeWhenTouched = false);

// Brings a building of the city to the middle of the screen and opens its menu. Only in the city; nothing for a
// building that the player doesn't have.
bool Cinematic_FocusCityBuilding(int buildingType);
