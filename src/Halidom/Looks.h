#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "core/Numbered.h"

struct Treasure;

// Frames by quality, and badges by number of stars.
inline constexpr Numbered<std::string_view, 7> g_HalidomColorIconBg{{"", "", "ui_icon_BG_Blue.png", "ui_icon_BG_Purple.png",
                                                                     "ui_icon_BG_Golden.png", "ui_icon_BG_Red.png",
                                                                     "ui_icon_BG_Golden.png"}};
inline constexpr Numbered<std::string_view, 13> g_HalidomStarBG{
    {"ui_icon_star.png", "ui_icon_star_2.png", "ui_icon_star_3.png", "ui_icon_star_4.png", "ui_icon_star_5.png",
     "ui_icon_star_6.png", "ui_icon_Redstar_2.png", "ui_icon_Redstar_3.png", "ui_icon_BG_Awaken.png",
     "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png"}};

// Fills the controls Frame and Icon of a cell or a page, and the optional control Star.
void Treasure_ShowIcon(const Node& cell, const Treasure& treasure);
