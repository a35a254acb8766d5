#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/Particle.h"

// Plays an effect behind what a widget holds. It is made once, then played again from its start; one without an end just
// goes on:
//   UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_Equip_lvup.bin");
enum class Plays { Once, WithoutEnd };
zgame::Particle UI_PlayEffect(const Node& holder, std::string_view file, double scale = 1, Plays plays = Plays::Once);

// The glow of a chest that the player may open; the node is seen only then.
void UI_ShowChestGlow(const Node& node, bool on, double scale = 1);

void UI_SetGray(const Node& node, bool gray);  // what is closed, out of reach or used up
