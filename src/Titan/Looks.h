#pragma once
#include "UISystem/Widgets.h"
#include "core/Numbered.h"
#include "host/DataManager.h"

struct Titan;

// The shades of a quality's color. The index is the number of a picture on the titan's card.
struct TitanTints {
  zgame::Color m_body{}, m_frame{}, m_panel{}, m_edge{}, m_foot{};
  constexpr zgame::Color operator[](int picture) const {
    switch (picture) {
      case 200: return m_body;
      case 101: return m_frame;
      case 102: return m_panel;
      case 103: return m_foot;
      default: return m_edge;  // 201 and 202
    }
  }
};
// By quality. Titans have qualities from 3 to 6.
inline constexpr Numbered<TitanTints, 6> g_TitanColorTab{{
    {},
    {},
    {{98, 198, 255}, {62, 140, 200}, {140, 212, 255}, {44, 104, 160}, {30, 72, 116}},
    {{205, 141, 255}, {150, 92, 206}, {222, 176, 255}, {112, 62, 164}, {78, 40, 120}},
    {{255, 240, 141}, {214, 168, 62}, {255, 246, 186}, {166, 122, 34}, {120, 84, 20}},
    {{255, 108, 108}, {206, 58, 58}, {255, 160, 160}, {156, 34, 34}, {112, 20, 20}},
}};
zgame::Color Titan_GetNameBGColorByQuality(int quality);

// Shows a titan in a cell or on a page. Fills those of these controls that it has:
//   Name       "Cronus"                              Title      "Lv.12 Cronus"
//   Level      "Lv.12"                               Power      shortened
//   Portrait   large picture                         Icon       head in a frame of the titan's quality
//   Lineup     picture of the crew                   Strip      background of the name, tinted by quality
//   Star1-3    the stars, over StarBack1-3           StarLevel  the stars as one picture
//   Tint200, Tint101, ...                            tinted by g_TitanColorTab
void UI_ShowTitan(const Node& cell, const Titan& titan);

// Shows a star level as one, two or three symbols. The symbol changes after every three levels. Does nothing for a level
// beyond the last symbol.
void Titan_ShowStars(const Node& cell, int starLevel);
// Shows a star level in a group. Its nodes "One", "Two" and "Three" contain as many symbols, and only one of them is
// visible.
void Titan_ShowStarGroup(const Node& group, int starLevel);

// Shows the stamina in a "Bar": green above 50 %, yellow above 10 %, otherwise red. Always red if `broken`.
void Titan_ShowStamina(const Node& panel, double current, double most, bool broken = false);

// Plays an effect in a node. A refresh with the same effect doesn't interrupt it.
void Titan_KeepEffect(const Node& holder, std::string_view file);  // "" removes the effect
// Plays the titan's effects in the controls "Front" and "Back".
void Titan_PlayEffects(const Node& page, const zgame::DataRow& titan);
