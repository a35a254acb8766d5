/*
 * Translates type numbers, levels and IDs into pictures, colors, text keys and sounds. Simple
 * series are in numbered tables whose first entry stands in for an unknown number, while types
 * with named constants go through a switch with a default. A few functions first read a game table
 * or the list of camp soldiers to find the number to look up. The functions keep no state of their
 * own, so they can be called in any order.
 */
#include "UISystem/TypeLooks.h"

#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Tile.h"
#include "UISystem/ResourceTiles.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/SoldierCamp.h"
#include "core/Text.h"
#include "host/Audio.h"

zgame::Color CommUIFunc_GetTextQualityColor(int quality) {
  // The entries are in order of quality, so a new quality belongs at the end. A number outside the
  // table gets white, the first entry.
  constexpr Numbered<zgame::Color, 6> kColors{
      {{255, 255, 255}, {24, 104, 0}, {0, 92, 158}, {139, 13, 158}, {255, 248, 50}, {176, 0, 1}}};
  return kColors.OrFirst(quality);
}

std::string_view CommUIFunc_GetNormalStartIconByStarLv(int starLevel) {
  constexpr Numbered<std::string_view, 6> kIcons{{"ui_icon_star.png", "ui_icon_star_2.png", "ui_icon_star_3.png",
                                                  "ui_icon_star_4.png", "ui_icon_star_5.png", "ui_icon_star_6.png"}};
  return kIcons.OrFirst(starLevel);
}

std::string_view CommUIFunc_GetSoldierStartIconByStarLv(int starLevel) {
  // This series has two extra pictures, "4_01" and "5_01". From the fifth entry on, the position
  // therefore differs from the digit in the file name, and the table can't be exchanged with the
  // one for normal stars.
  constexpr Numbered<std::string_view, 8> kIcons{{"ui_icon_star.png", "ui_icon_star_2.png", "ui_icon_star_3.png",
                                                  "ui_icon_star_4.png", "ui_icon_star_4_01.png", "ui_icon_star_5.png",
                                                  "ui_icon_star_5_01.png", "ui_icon_star_6.png"}};
  return kIcons.OrFirst(starLevel);
}

// The soldiers of the camps have stars by tier, with four types in each tier. Other soldiers have stars by level.
std::string_view CommUIFunc_GetSoldierStartIconBytype(int soldierType) {
  constexpr int kHighest = 7, kKinds = 4;
  const std::vector<int> types = SoldierCamp_TroopKeyList();
  const auto found = std::find(types.begin(), types.end(), soldierType);
  // A type outside the camps has no tier, so its level in the warrior table serves as the star
  // level.
  if (found == types.end())
    return CommUIFunc_GetSoldierStartIconByStarLv(GetGameData(DataFileWarriorData, soldierType).GetInt("INT_Level"));
  // This relies on a list that starts with the highest tier and has exactly four types in each.
  // Positions 0 to 3 give 7 and positions 4 to 7 give 6. At position 9, the integer division 9 / 4
  // gives 2, and the result is 5.
  return CommUIFunc_GetSoldierStartIconByStarLv(kHighest - static_cast<int>(found - types.begin()) / kKinds);
}

std::string_view CommUIFunc_GetTitanStartIconByStarLv(int starLevel) {
  // Four groups of three pictures: stars, moons, suns and a last set. The gray and lit backgrounds
  // in the header follow the same four groups, so a new group needs an entry there too.
  constexpr Numbered<std::string_view, 12> kIcons{
      {"ui_icon_star.png", "ui_icon_star_2.png", "ui_icon_star_3.png", "ui_icon_Moon_1.png", "ui_icon_Moon_2.png",
       "ui_icon_Moon_3.png", "ui_icon_Sun_1.png", "ui_icon_Sun_2.png", "ui_icon_Sun_3.png", "ui_icon_small_TitanEqu_1.png",
       "ui_icon_small_TitanEqu_2.png", "ui_icon_small_TitanEqu_3.png"}};
  return kIcons.OrFirst(starLevel);
}

std::string_view CommUIFunc_GetCommonSoldierNameByAtkType(int attackType) {
  switch (attackType) {
    case TROOP_INFANTRY: return "LC_COMMON_Soldier";
    case TROOP_CAVALRY: return "LC_COMMON_Rider";
    case TROOP_ARCHER: return "LC_COMMON_Archer";
    case TROOP_CATAPULT: return "LC_COMMON_Catapult";
    // A caller gets an empty key for an unknown kind and must be ready for it.
    default: return "";
  }
}

std::string_view CommUIFunc_GetBigIconByTileType(int tileType) {
  switch (tileType) {
    case TILE_LOGGINGCAMP: return "icon_Wood.png";
    case TILE_MINECAMP: return "icon_Iron.png";
    case TILE_THEATRE: return "icon_Coin.png";
    case TILE_DIAMOND_MINE: return "icon_Dimond_mine.png";
    case TILE_BARRACKS: return "icon_Barracks.png";
    case TILE_ARCHERY_RANGE: return "icon_range.png";
    case TILE_STABLE: return "icon_Race.png";
    case TILE_SIEGE_WORKSHOP: return "icon_Appliance factory.png";
    case TILE_ARENA: return "icon_Private_Arena.png";
    case TILE_ALTAR: return "icon_Ancient_Altar.png";
    // Forts and plain land share a picture.
    case TILE_FORT:
    case TILE_LAND: return "icon_Occupy.png";
    case TILE_TEMPLE: return "icon_temple.png";
    case TILE_MONUMENT: return "ui_button_Wonderfight.png";
    // Food has no case of its own. A new tile type without a case here therefore appears as food
    // and not as a missing picture.
    default: return "icon_Food.png";
  }
}

std::string_view CommUIFunc_GetSmallResIconByTileType(int tileType) {
  switch (tileType) {
    case TILE_LOGGINGCAMP: return "ui_icon_Wood.png";
    case TILE_MINECAMP: return "ui_icon_Iron.png";
    case TILE_THEATRE: return "ui_icon_Coin.png";
    case TILE_DIAMOND_MINE: return "ui_icon_diamond_1.png";
    // These two values share the number range of the tiles. A real tile type must not use 998 or
    // 999, or it would get one of these icons.
    case kPowerAsTile: return "ui_icon_Fight.png";
    case kKillPointsAsTile: return "ui_icon_Killpoint.png";
    default: return "ui_icon_food.png";
  }
}

std::string_view CommUIFunc_GetResNameByTileType(int tileType) {
  // A type without an entry gives an empty name, and the lookup doesn't add it to the table.
  const auto found = g_WildResTileStructureName.find(tileType);
  return found == g_WildResTileStructureName.end() ? "" : found->second;
}

std::string_view CommUIFunc_GetGodIconByID(int godId) { return g_CommUIFunc_GODIcon.OrFirst(godId); }

// Logo 3 gives "ui_icon_union_3.png". The number isn't checked, so it must belong to an existing
// picture.
std::string AllianceFlag(int logo) { return "ui_icon_union_" + std::to_string(logo) + ".png"; }

// Some sound files are named after another building.
static std::string_view SoundOf(int buildingType) {
  // The names must match the sound files letter for letter, including those with "Selete", so
  // change a spelling only together with its file.
  switch (buildingType) {
    case MainCity_Type_Senate: return "Sfx_Select_Senate.ogg";
    case MainCity_Type_Granary: return "Sfx_Select_Granary.ogg";
    case MainCity_Type_Temple: return "Sfx_Select_Temple.ogg";
    case MainCity_Type_Dock: return "Sfx_Select_Port.ogg";
    case MainCity_Type_Market: return "Sfx_Selete_Market.ogg";
    case MainCity_Type_Library: return "Sfx_Select_Library.ogg";
    case MainCity_Type_Hospital: return "Sfx_Select_Hospital.ogg";
    case MainCity_Type_Arena: return "Sfx_Select_Altar.ogg";
    case MainCity_Type_BathHouse: return "Sfx_Select_BathHouse.ogg";
    case MainCity_Type_Treater:
    case MainCity_Type_Trade: return "Sfx_Select_Trade.ogg";
    case MainCity_Type_Agora: return "Sfx_Select_Agora.ogg";
    case MainCity_Type_Tower: return "Sfx_Select_Tower.ogg";
    case MainCity_Type_Walls: return "Sfx_Select_Wall.ogg";
    case MainCity_Type_Dungeon: return "Sfx_Selete_Arena.ogg";
    case MainCity_Type_Barracks: return "Sfx_Selete_Fortress.ogg";
    case MainCity_Type_Stable: return "Sfx_Selete_Stable.ogg";
    case MainCity_Type_ArcheryRange: return "Sfx_Select_Arher.ogg";
    case MainCity_Type_SiegeWorkshop: return "Sfx_Selete_SiegeWorkShop.ogg";
    default: return "";
  }
}
void CommUIFunc_PlayEffAudioByBuildingType(int buildingType) {
  // A building without a sound of its own stays silent, because its name is empty and nothing is
  // played.
  if (const std::string_view sound = SoundOf(buildingType); !sound.empty()) zgame::PlayEffect(sound);
}

zgame::DataRow CommUIFunc_GetWarriorDataByCfgId(int monsterId, bool leader) {
  const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, monsterId);
  if (!monster) return {};
  const std::string& warriors = monster.GetChar(leader ? "WarriorLeader" : "WarriorList");
  // The column holds warrior IDs separated by "#", and the first one counts: "101#102" leads to
  // the row of warrior 101. The leader's column is read in the same way.
  return GetGameData(DataFileWarriorData, ToInt(Split(warriors, '#')[0]));
}
