#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/Particle.h"

// Behind what a widget holds. A burst begins anew each time:
//   UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_Equip_lvup.bin");
// A mark lasts, such as a glow or a ring, and goes on undisturbed when the page is painted again:
//   UI_LastingEffect(UI_GetNode(row, "Glow"), "UI_current_sign.bin");
zgame::Particle UI_PlayEffect(const Node& holder, std::string_view file, double scale = 1);
zgame::Particle UI_LastingEffect(const Node& holder, std::string_view file, double scale = 1);

// The glow of a chest that the player may open; the node is seen only then.
void UI_ShowChestGlow(const Node& node, bool on, double scale = 1);

void UI_SetGray(const Node& node, bool gray);  // what is closed, out of reach or used up
