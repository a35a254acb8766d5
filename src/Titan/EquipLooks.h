#pragma once
#include <vector>

#include "UISystem/Attribute.h"
#include "UISystem/Widgets.h"
#include "core/Numbered.h"

namespace protocol {
class TitanEquip;
}

// How titans' equipment looks on its pages.

// The crews of titans; a piece may suit one.
struct TitanCrew {
  std::string_view name, pic;
};
const Numbered<TitanCrew, 3>& Titan_EquipmentReplace_GetLineUpInfo();

// Series of four pieces, by their number. Each belongs to a crew.
struct TitanSeries {
  int crew = 0;
  std::string_view name, icon, picture;
};
inline constexpr Numbered<TitanSeries, 6> g_titanSeries{
    {{1, "LC_EQUIP_Titan_Series_Title_1", "ui_icon_small_TitanEqu_1.png", "Icon_Titan_Equ_1.png"},
     {3, "LC_EQUIP_Titan_Series_Title_5", "ui_icon_small_TitanEqu_2.png", "Icon_Titan_Equ_2.png"},
     {2, "LC_EQUIP_Titan_Series_Title_8", "ui_icon_small_TitanEqu_3.png", "Icon_Titan_Equ_3.png"},
     {1, "LC_EQUIP_Titan_Series_Title_3", "ui_icon_small_TitanEqu_4.png", "Icon_Titan_Equ_4.png"},
     {3, "LC_EQUIP_Titan_Series_Title_4", "ui_icon_small_TitanEqu_6.png", "Icon_Titan_Equ_6.png"},
     {2, "LC_EQUIP_Titan_Series_Title_7", "ui_icon_small_TitanEqu_5.png", "Icon_Titan_Equ_5.png"}}};

// What a piece gives: its own bonuses, and those of two and of four pieces of its series; none for a piece without a
// series. On a titan of a crew that it suits it gives more: "+5%(+2%)".
struct EquipLines {
  std::vector<AttributeText> buffs, series;
};
EquipLines TitanEquip_Lines(int equipId, int crew = 0);

// A kind of equipment: fills those of Icon, Name, Corner (its series), CrewIcon, CrewName and LevelLimit that a cell has.
void UI_ShowTitanEquip(const Node& cell, int equipId);
// A piece of the player's: also Worn, and Wearer on his Badge.
void UI_ShowTitanPiece(const Node& cell, const protocol::TitanEquip& piece);
// All that it gives, as rows of a page's "Lines": copies of its "Heading" and its "Line".
void UI_ShowTitanEquipLines(const Node& page, int equipId, int crew = 0);

void AddImagLoder(const Node& widget, std::string_view picture);  // a picture over an image
