#pragma once
#include <string>
#include <string_view>

#include "core/Numbered.h"
#include "host/DataManager.h"
#include "host/Geometry.h"

// Names, pictures and colors that are the same on all pages. Names are text keys.

// By quality
zgame::Color CommUIFunc_GetTextQualityColor(int quality);

// Stars
std::string_view CommUIFunc_GetNormalStartIconByStarLv(int starLevel);
std::string_view CommUIFunc_GetSoldierStartIconByStarLv(int starLevel);
std::string_view CommUIFunc_GetSoldierStartIconBytype(int soldierType);
std::string_view CommUIFunc_GetTitanStartIconByStarLv(int starLevel);
// The stars of titans by tier. The lit picture covers the gray one.
inline constexpr Numbered<std::string_view, 4> s_IConStarGrayBG{
    {"ui_icon_Skin_star_gray.png", "ui_icon_Skin_Moon_gray.png", "ui_icon_Skin_Sun_gray.png", "ui_icon_Skillpoints.png"}};
inline constexpr Numbered<std::string_view, 4> s_IConStarLightBG{
    {"ui_icon_Skin_star_light.png", "ui_icon_Skin_Moon_light.png", "ui_icon_Skin_Sun_light.png", "ui_icon_Skin_city.png"}};

// Troops by kind (TROOP_...)
std::string_view CommUIFunc_GetCommonSoldierNameByAtkType(int attackType);

// Tiles of the world map by type (TILE_...)
std::string_view CommUIFunc_GetBigIconByTileType(int tileType);
std::string_view CommUIFunc_GetSmallResIconByTileType(int tileType);
std::string_view CommUIFunc_GetResNameByTileType(int tileType);
enum { kKillPointsAsTile = 998, kPowerAsTile = 999 };  // no tiles, but GetSmallResIconByTileType has an icon for them

// Gods by ID
inline constexpr Numbered<std::string_view, 3> g_CommUIFunc_GODIcon{
    {"icon_BelongGod_1.png", "icon_BelongGod_2.png", "icon_BelongGod_3.png"}};
inline constexpr Numbered<zgame::Color, 3> g_CommUIFunc_GODColor{{{210, 164, 22}, {255, 126, 100}, {63, 159, 214}}};
inline constexpr Numbered<std::string_view, 3> g_landFlagAnmNames{{"land_flag_yellow", "land_flag_red", "land_flag_blue"}};
std::string_view CommUIFunc_GetGodIconByID(int godId);  // the icon of the first god if the ID is unknown

// Alliances by logo
std::string AllianceFlag(int logo);

void CommUIFunc_PlayEffAudioByBuildingType(int buildingType);  // plays the sound for a tap on a city building
// Returns a monster's first warrior or, with `leader`, its leader.
zgame::DataRow CommUIFunc_GetWarriorDataByCfgId(int monsterId, bool leader = false);
