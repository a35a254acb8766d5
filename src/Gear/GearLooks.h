#pragma once
#include <string_view>

#include "UISystem/UIManager.h"
#include "core/Numbered.h"

namespace zgame {
class CGear;
}

// Names, icons and cells for the gear pages. Names are text keys.

struct GearLook {
  std::string_view name, icon;
};
// The index is a gear type (1 to 6) or a position (1 to 8). Jewelry is type 6, and has the positions 6 to 8.
inline constexpr Numbered<GearLook, 8> g_gearTypeInfo{{
    {"LC_EQUIP_Oracle_Weapon", "Icon_Oracle_Weapon.png"},
    {"LC_EQUIP_Oracle_Body_Armor", "Icon_Oracle_Body_Armor.png"},
    {"LC_EQUIP_Oracle_Sub_Weapon", "Icon_Oracle_Sub_Weapon.png"},
    {"LC_EQUIP_Oracle_Leg_Armor", "Icon_Oracle_Pants_Armor.png"},
    {"LC_EQUIP_Oracle_Head_Armor", "Icon_Oracle_Head_Armor.png"},
    {"LC_EQUIP_Oracle_Jewelry", "Icon_Oracle_Jewelry.png"},
    {"LC_EQUIP_Oracle_Jewelry", "Icon_Oracle_Jewelry.png"},
    {"LC_EQUIP_Oracle_Jewelry", "Icon_Oracle_Jewelry.png"},
}};

struct GearSuitInfo {
  std::string_view name, smallIcon, bigIcon;
};
// By suit (a set of gear).
inline constexpr Numbered<GearSuitInfo, 14> g_GearSuitInfoList{{
    {"LC_EQUIP_Spider_Equip_Title", "monster_spider.png", "icon_H_Spider.png"},
    {"LC_EQUIP_Medusa_Equip_Title", "monster_Medusa.png", "icon_H_Medusa.png"},
    {"LC_EQUIP_Griffin_Equip_Title", "monster_Griffin.png", "icon_H_Griffin.png"},
    {"LC_EQUIP_Cyclops_Equip_Title", "monster_Cyclops.png", "icon_H_Cyclops.png"},
    {"LC_EQUIP_Elephant_Equip_Title", "monster_Elephant.png", "icon_H_Elephant.png"},
    {"LC_EQUIP_Harpy_Equip_Title", "monster_Harpy.png", "icon_H_Harpy.png"},
    {"LC_EQUIP_Cerberus_Equip_Title", "monster_Cerberus.png", "icon_H_Cerberus.png"},
    {"LC_EQUIP_Centaur_Equip_Title", "monster_Centaur.png", "icon_H_Centaur.png"},
    {"LC_EQUIP_Chimera_Equip_Title", "monster_Chimera.png", "icon_H_Chimera.png"},
    {"LC_EQUIP_Minotaur_Equip_Title", "monster_Minotaur.png", "icon_H_Minotaur.png"},
    {"LC_EQUIP_Callisto_Equip_Title", "monster_Bear.png", "icon_H_Bear.png"},
    {"LC_EQUIP_Slayer_Equip_Title", "monster_Bear.png", "icon_research_PreparedHunter.png"},
    {"LC_EQUIP_OverLord_Equip_Title", "monster_Bear.png", "icon_H_Overlord.png"},
    {"LC_EQUIP_Kvk_Equip_Title", "monster_Bear.png", "icon_H_KVK.png"},
}};

// Opens a page that fills the screen. If it is already open, new controls replace the old ones.
Page OpenGearPage(std::string_view name);
// Runs `paint` now, when the page is on top again, and whenever the gear, the items or the god have changed or may be out of
// date.
void PaintWithGear(const Page& page, const Action& paint);

// Shows a piece of gear in a cell. Only the icon is required; the other controls are optional: Worn; Hole1, Hole2 and so on,
// each with a Stone for its rune; Glow for a set of runes; Upgrade if the next quality can be forged; Forge while the piece
// is in the forge.
void ShowGear(const Node& cell, const zgame::CGear& gear);

// Shows or hides a control with an endless effect.
void ShowEffect(const Node& place, std::string_view file, bool shown);

// Clears the icon of a reused cell: its next content may have no picture.
void ClearIcon(const ImageView& icon);
// Shows a rune of DataFileEquipmentRunes in the frame of its quality.
void ShowRune(const Node& target, int runeID, int quality);
