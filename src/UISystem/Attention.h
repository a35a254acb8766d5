#pragma once
#include <string_view>

#include "host/DataManager.h"
#include "host/Widget.h"

// Effects and banners that draw the player's attention.

// Makes a control pulse until its actions are stopped.
void Util_EaseBounceOut(zgame::Node node);

// Show or hide a mark of the layout. While it is visible, it moves or blinks.
void UI_FloatMark(const zgame::Node& mark, bool shown);  // fades in and rises, for something that the player can do now
void UI_BlinkMark(const zgame::Node& mark, bool shown);  // fades in and out, for example beside something that is missing

// Highlights a control with a ring, unless a guide is running. The ring stays until the caller removes the child with the
// tag kFocusRing.
constexpr int kFocusRing = 194250;
void CommUIFunc_QuickFocusClickCtrl(zgame::Node control);

// Show a banner for something that has just been completed. It closes by itself and doesn't block touches.
void Util_BuildingComplete(std::string_view text, std::string_view icon);
void Util_GearComplete(std::string_view text, const zgame::DataRow& gear);
