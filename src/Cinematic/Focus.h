#pragma once
#include "host/Action.h"
#include "host/UIManager.h"

// Shows the player where to tap: points at a control, a building or a place, with a finger or a ring.
struct GuideFocus {
  bool closeWhenTouched = false;
  bool onControl = false;  // true: the finger is attached to the control; false: it has a page of its own
  int focusType = 0;       // only with onControl: kPointWith... from Cinematic/Lock.h; 0: like kPointWithFinger
  int zOrder = zgame::kPageLayer;
};
// Points at a control. Returns false if the control is empty.
bool Cinematic_Guide_FocusControl(const zgame::Node& control, const GuideFocus& options = {});

// Shows a finger at a position on the screen, on a page of its own.
bool Cinematic_Guide_ShowFocus(zgame::Point onScreen, bool closeWhenTouched = false, int zOrder = zgame::kPageLayer);
void Cinematic_Guide_EventCloseShowFocus();

// Returns the page with the finger. If it isn't open on that layer, this creates it, hidden.
zgame::Page Cinematic_Guide_GetTouchCloseFocusPage(int zOrder);
void Cinematic_Guide_ClearTouchCloseFocusPage();  // hides the page with the finger

// Returns whether the player is in the city and no page is open there. Dialogs, the main menu bar and the page with the
// finger don't count.
bool Cinematic_Guide_IsCityBare();

// Moves the camera to a building and opens its menu. Returns false outside of the city and if the player doesn't have the
// building.
bool Cinematic_FocusCityBuilding(int buildingType);
// Moves the camera to a building and points at it, without opening its menu.
bool Cinematic_FocusCityBuildingOnly(int buildingType);

// Moves the camera to a position on the city's map and then calls `atEnd`. Returns false outside of the city.
bool Cinematic_FocusCityPos(zgame::Point onMap, Action atEnd);
