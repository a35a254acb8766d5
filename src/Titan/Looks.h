#pragma once
#include "UISystem/Widgets.h"
#include "core/Numbered.h"
#include "host/DataManager.h"

struct Titan;

// The shades of a quality's colour, by the numbers of the pictures that they tint on a titan's card.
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
// By quality; titans have 3 to 6.
inline constexpr Numbered<TitanTints, 6> g_TitanColorTab{{
    {},
    {},
    {{98, 198, 255}, {62, 140, 200}, {140, 212, 255}, {44, 104, 160}, {30, 72, 116}},
    {{205, 141, 255}, {150, 92, 206}, {222, 176, 255}, {112, 62, 164}, {78, 40, 120}},
    {{255, 240, 141}, {214, 168, 62}, {255, 246, 186}, {166, 122, 34}, {120, 84, 20}},
    {{255, 108, 108}, {206, 58, 58}, {255, 160, 160}, {156, 34, 34}, {112, 20, 20}},
}};
zgame::Color Titan_GetNameBGColorByQuality(int quality);

// A titan in a cell or on a page: fills those of these controls that it has.
//   Name       "Cronus"                          Title      "Lv.12 Cronus"
//   Level      "Lv.12"                           Power      short
//   Portrait   his picture                       Icon       his head in the frame of his quality
//   Lineup     the picture of his crew           Strip      behind his name, tinted
//   Star1-3    his stars over StarBack1-3        StarLevel  the same as one picture
//   Tint200, Tint101, ...                        tinted by g_TitanColorTab
void UI_ShowTitan(const Node& cell, const Titan& titan);

// Stars come in tiers of three, each with a symbol of its own. A level beyond them leaves the pictures alone.
void Titan_ShowStars(const Node& cell, int starLevel);
// A level of its own tier as a picture of one, two or three symbols: the places "One", "Two" and "Three" of a group.
void Titan_ShowStarGroup(const Node& group, int starLevel);

// How much stamina is left: a "Bar" that is green above half, yellow above a tenth, then red.
void Titan_ShowStamina(const Node& panel, double current, double most, bool broken = false);

// The effects around him, in "Front" and "Back", go on while the same titan is painted again.
void Titan_KeepEffect(const Node& holder, std::string_view file);  // "" for none
void Titan_PlayEffects(const Node& page, const zgame::DataRow& titan);
