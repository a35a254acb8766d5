#pragma once
#include <vector>

#include "UISystem/Attribute.h"
#include "UISystem/Widgets.h"
#include "core/Numbered.h"

namespace protocol {
class TitanEquip;
}

// Names, icons and bonuses of titan equipment, the same on all pages.

// Each titan belongs to a crew. A piece of equipment can suit one crew.
struct TitanCrew {
  std::string_view name, pic;
};
const Numbered<TitanCrew, 3>& Titan_EquipmentReplace_GetLineUpInfo();

// The series of titan equipment, by number. Each has four pieces and belongs to a crew.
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

// The bonuses of titan equipment: its own ones, and those for two and for four pieces of its series, if it has one. If it
// suits `crew`, the texts of its own bonuses contain an extra bonus: "+5%(+2%)".
struct EquipLines {
  std::vector<AttributeText> buffs, series;
};
EquipLines TitanEquip_Lines(int equipId, int crew = 0);

// Shows a kind of equipment. Fills those of these controls that the cell has: Icon, Name, Corner (the series), CrewIcon,
// CrewName and LevelLimit.
void UI_ShowTitanEquip(const Node& cell, int equipId);
// Shows one of the player's pieces. The cell also needs the mark Worn, and a Badge with the picture of its titan (Wearer).
void UI_ShowTitanPiece(const Node& cell, const protocol::TitanEquip& piece);
// Lists all bonuses in "Lines" of the page. The rows are copies of its "Heading" and its "Line".
void UI_ShowTitanEquipLines(const Node& page, int equipId, int crew = 0);

void AddImagLoder(const Node& widget, std::string_view picture);  // puts a picture on a widget
