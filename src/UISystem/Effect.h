#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/Particle.h"

// Particle effects behind the contents of a control. A short effect restarts with each call:
//   UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_Equip_lvup.bin");
// A lasting effect, such as a glow, continues without interruption when the page refreshes:
//   UI_LastingEffect(UI_GetNode(row, "Glow"), "UI_current_sign.bin");
zgame::Particle UI_PlayEffect(const Node& holder, std::string_view file, double scale = 1);
zgame::Particle UI_LastingEffect(const Node& holder, std::string_view file, double scale = 1);

// Shows the node with a glow if the player can open the chest, and hides it otherwise.
void UI_ShowChestGlow(const Node& node, bool on, double scale = 1);

void UI_SetGray(const Node& node, bool gray);  // for something locked, out of reach or used up
