#pragma once
#include <string_view>

#include "host/DataManager.h"
#include "host/Widget.h"

// Draws the eye to a control, until its actions are stopped.
void Util_EaseBounceOut(zgame::Node node);

// Marks of the layout, which move while they are shown.
void UI_FloatMark(const zgame::Node& mark, bool shown);  // it floats above what the player can do now
void UI_BlinkMark(const zgame::Node& mark, bool shown);  // it blinks beside what is still short

// A ring on a control that can be used now. It stays until the control's owner removes the child with that tag.
constexpr int kFocusRing = 194250;
void CommUIFunc_QuickFocusClickCtrl(zgame::Node control);

// The banner of something that has just been completed.
void Util_BuildingComplete(std::string_view text, std::string_view icon);
void Util_GearComplete(std::string_view text, const zgame::DataRow& gear);
