#pragma once
#include <string_view>

#include "UISystem/UIManager.h"
#include "core/Numbered.h"

namespace zgame {
class CGear;
}

// How the god hero's gear looks on every page. Names are text keys.

struct GearLook {
  std::string_view name, icon;
};
// By type, and by the place where it is worn: the last three are for jewellery.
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
// By suit.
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

// A page of the gear, without what an earlier opening left, in place of the pages under it. "Back" closes it.
Page OpenGearPage(std::string_view name);
// It is painted now, when it comes back on top, and whenever the gear or what the player owns has changed.
void PaintWithGear(const Page& page, const Action& paint);

// A piece in a cell, as far as the cell has these: Icon; Worn; Holes with Rune1 to Rune4, each with its Stone; Glow for a
// set of runes; Upgrade, when the next quality can be forged; Forge, while it is being forged.
void ShowGear(const Node& cell, const zgame::CGear& gear);

// An effect without an end, in a place of its own.
void ShowEffect(const Node& place, std::string_view file, bool shown);

// For an icon of a kept cell: what stands there next may have no picture.
void ClearIcon(const ImageView& icon);
// In the frame of its quality. The picture is that of a row of DataFileEquipmentRunes.
void ShowRune(const Node& target, int runeID, int quality);
