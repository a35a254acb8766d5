/*
 * Works out how a tile is presented: its name, description, picture and level, and for a city its
 * lord. A resource normally takes its look from a data table, but event tiles and battle tiles
 * replace parts of it. Ground is looked up in a fixed list first, then by server, then in the data
 * table. Text keys are turned into game text here, so callers get strings that are ready to show.
 */
#include "SceneMap/tile/TileLook.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Tile.h"
#include "SceneMap/tile/MapTarget.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/MapManager.h"
#include "protobuf/map2.pb.h"

namespace {
// Returns how many soldiers a watch post of this level needs, from a list such as "7#100;8#200". If a level is listed twice,
// the last entry counts.
int64_t SoldiersFor(int level) {
  // Stays 0 if the level is not in the list: with "7#100;8#200", level 8 gives 200 and level 9
  // gives 0.
  int64_t soldiers = 0;
  for (const ItemCount& entry : GetItemList(GetGameData(DataFileGdConst, "Dragon_Min_Soldiers").GetChar("StrValue")))
    if (entry.id == level) soldiers = entry.count;
  return soldiers;
}

// The name and text are keys, which Look turns into game text.
struct Special {
  int ground;
  const char *name, *text, *picture;
};
constexpr Special kSpecials[] = {
    {enPlusMapGIDOlmpusEnableTile, "LC_TopBattlefield_holy_zone_name", "LC_MAP_Throne_territory", "icon_TS_olympus.png"},
    {enPlusMapGIDOlmpusCloudTile, "LC_TopBattlefield_holy_zone_name", "LC_MAP_holy_land_des", "icon_TS_supreme_3.png"},
    {enPlusMapGIDTopBattleRestrictedZone, "LC_TopBattlefield_restricted_zone_name",
     "LC_TopBattlefield_restricted_zone_detail", "icon_TS_supreme_2.png"},
    {enPlusMapGIDTopBattleHolyZone, "LC_TopBattlefield_holy_zone_name", "LC_MAP_holy_land_des", "icon_TS_supreme_3.png"},
};
// Leaves the level at 0, so a caller that has a level must set it afterwards.
TileLook Look(const char* name, const char* text, const char* picture) {
  TileLook look;
  look.name = GetGameTextChar(name);
  look.text = GetGameTextChar(text);
  look.picture = picture;
  return look;
}
}  // namespace

// Level 0 means that the tile has no level, and the name stands alone.
std::string TileLook::Title() const { return level ? LevelText(level) + " " + name : name; }

TileLook LookOf(const zgame::CWildMapBuilding& resource) {
  const protocol::ProResTile& tile = resource.GetTile()->res();
  const int type = tile.restype(), level = tile.level();
  TileLook look;
  look.level = level;
  if (tile.appear() > 0) {
    look = Look("LC_EVENT_Christmas_collection_point", "LC_EVENT_Christmas_Donation_monster_D", "icon_Cave_festival.png");
    // Look has returned a new object, so the level from above must be set again.
    look.level = level;
    return look;
  }
  // Levels above kUsualLevels mark battle tiles. The usual ones read row 1 of their type whatever
  // their level, while battle tiles read the row of their own level.
  const bool battle = level > kUsualLevels, stage = type == TILE_BATTLE_STAGE;
  const int kind = !battle ? type : stage ? TILE_BATTLE_STAGE : TILE_BATTLE_STRONGHOLD;
  const zgame::DataRow row = GetGameData(DataFileMapTile, kind, battle ? level : 1);
  const bool water = GetMapManager().CheckTileIsWaterGid(resource.GetTilePosX(), resource.GetTilePosY());
  look.name = GetGameTextChar(row.GetChar(water ? "water_name" : "name"));
  look.text = GetGameTextChar(row.GetChar("ItemDesc"));
  look.picture = row.GetChar("Icon");
  if (!battle) return look;
  // The player sees battle levels counted from 1: a tile at kUsualLevels + 2 is shown as level 2.
  look.level = level - kUsualLevels;
  // Replaces the name from the table, so for battle tiles the water name has no effect.
  look.name = GetGameTextChar(stage ? "LC_EVENT_Battle_map_npc_stage" : "LC_EVENT_Battle_map_npc");
  look.dragonPoint = !stage && GetAccountData().GetLocationServerID() == Util_GetDragonBattleServerID();
  if (stage) return look;
  // The list uses the full level of the tile, not the reduced one in look.level.
  look.soldiers = SoldiersFor(level);
  if (tile.owner() > 0)
    look.text = GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_Battle_map_npc_get"), {look.soldiers});
  return look;
}

TileLook LookOf(int ground) {
  // Comes before the server check, so that these zones keep their own look on the top battle
  // server, where all other ground looks the same.
  for (const Special& special : kSpecials)
    if (special.ground == ground) return Look(special.name, special.text, special.picture);
  if (GetAccountData().GetCurrentViewServerID() == Util_GetTopBattleServerID())
    return Look("LC_MAP_Terrain_Coin_LV1", "LC_MAP_Wildlands_des", "icon_TS_supreme_1.png");
  const zgame::DataRow row = GetGameData(DataFileMapExtentionTile, ground);
  const std::string name = row.GetChar("Desc"), picture = row.GetChar("Icon");
  TileLook look;
  // Ground without a name or picture in the table falls back to a plain default.
  look.name = GetGameTextChar(name.empty() ? "LC_MAP_Terrain_Food_LV1" : name);
  look.text = GetGameTextChar(GetGameData(DataFileTradingPostType, row.GetInt("Type")).GetChar("detail"));
  look.picture = picture.empty() ? "icon_TS_plain.png" : picture;
  return look;
}

CityLord LordOf(const zgame::CWildMapBuilding& city) {
  const zgame::CAccountData& account = GetAccountData();
  const protocol::ProCityTile& tile = city.GetTile()->city();
  if (tile.owner() != account.GetPlayerUserID()) return {tile.ownername(), tile.power()};
  return {account.GetStringParam(Account::Name), account.GetInt64Param(Account::Power)};
}
