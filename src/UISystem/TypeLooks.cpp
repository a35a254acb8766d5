#include "UISystem/TypeLooks.h"

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "UISystem/PlayerIcon.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Audio.h"

std::string_view CommUIFunc_GetTitanStartIconByStarLv(int starLevel) {
  constexpr std::string_view kIcons[] = {
      "ui_icon_star.png",   "ui_icon_star_2.png", "ui_icon_star_3.png",          "ui_icon_Moon_1.png",
      "ui_icon_Moon_2.png", "ui_icon_Moon_3.png", "ui_icon_Sun_1.png",           "ui_icon_Sun_2.png",
      "ui_icon_Sun_3.png",  "ui_icon_small_TitanEqu_1.png", "ui_icon_small_TitanEqu_2.png",
      "ui_icon_small_TitanEqu_3.png"};
  return kIcons[starLevel >= 1 && starLevel <= static_cast<int>(std::size(kIcons)) ? starLevel - 1 : 0];
}

std::string_view CommUIFunc_GetGodIconByID(int godId) {
  return g_CommUIFunc_GODIcon[godId >= 1 && godId <= 3 ? godId : 1];
}

// Some sounds serve another building than their name says.
static std::string_view SoundOf(int buildingType) {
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
  if (const std::string_view sound = SoundOf(buildingType); !sound.empty()) zgame::PlayEffect(sound);
}

zgame::DataRow CommUIFunc_GetWarriorDataByCfgId(int monsterId, bool leader) {
  const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, monsterId);
  if (!monster) return {};
  const std::string& warriors = monster.GetChar(leader ? "WarriorLeader" : "WarriorList");
  return GetGameData(DataFileWarriorData, static_cast<int>(ToNumber(Split(warriors, '#')[0])));
}
