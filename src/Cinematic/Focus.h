#pragma once
#include "host/Action.h"
#include "host/UIManager.h"

struct GuideFocus {
  bool onMap = false;  // the control's size follows the zoom
  bool closeWhenTouched = false;
  bool onControl = false;  // a finger on the control instead of a screen that is dark around it
  int focusType = 0;       // 1: a ring without a finger, 3: another ring, 99: the finger slides across a slider
  int zOrder = zgame::kPageLayer;
};
// Points the player at a control.
bool Cinematic_Guide_FocusControl(const zgame::Node& control, const GuideFocus& options = {});

// A finger at that place of the screen, on a page of its own.
bool Cinematic_Guide_ShowFocus(zgame::Point onScreen, bool closeWhenTouched = false, int zOrder = zgame::kPageLayer);
void Cinematic_Guide_EventCloseShowFocus();

// The page that points at something, on that layer; hidden until it does.
zgame::Page Cinematic_Guide_GetTouchCloseFocusPage(int zOrder);
void Cinematic_Guide_ClearTouchCloseFocusPage();  // hides it

// He looks at his city and reads nothing. A finger that points at something is no page.
bool Cinematic_Guide_IsCityBare();

// Brings a building of the city to the middle of the screen and opens its menu. Only in the city; nothing for a
// building that the player doesn't have.
bool Cinematic_FocusCityBuilding(int buildingType);
// The same, but points at the building itself.
bool Cinematic_FocusCityBuildingOnly(int buildingType);

// The same for a place of the city's map. atEnd follows when the camera is there.
bool Cinematic_FocusCityPos(zgame::Point onMap, Action atEnd);
