#pragma once
#include "host/UIManager.h"

struct GuideFocus {
  bool onMap = false;  // the control's size follows the zoom
  bool closeWhenTouched = false;
  bool onControl = false;  // a finger on the control instead of a screen that is dark around it
  int focusType = 0;       // of the finger; 3: with a ring
};
// Points the player at a control.
bool Cinematic_Guide_FocusControl(const zgame::Node& control, const GuideFocus& options = {});

// The page that points at something, on that layer; hidden until it does.
zgame::Page Cinematic_Guide_GetTouchCloseFocusPage(int zOrder);
void Cinematic_Guide_ClearTouchCloseFocusPage();  // hides it

// Brings a building of the city to the middle of the screen and opens its menu. Only in the city; nothing for a
// building that the player doesn't have.
bool Cinematic_FocusCityBuilding(int buildingType);
// The same, but points at the building itself.
bool Cinematic_FocusCityBuildingOnly(int buildingType);
