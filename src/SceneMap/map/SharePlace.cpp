/*
 * Turns a tile of the world map into a chat message that others can open. SharePlace_Open asks the
 * player for confirmation and hands over a function that builds the message later. That function
 * looks up the object on the tile and lets WorldmapBuilding_CreateShareInfoData translate it into
 * a type, a level and the details that this type needs.
 */
#include "SceneMap/map/SharePlace.h"

#include "Enum/DataFile.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "SceneMap/tile/TileLook.h"
#include "UISystem/MapLookups.h"
#include "UISystem/PlayerNames.h"
#include "chat/ShareQuestion.h"
#include "core/GameData.h"
#include "protobuf/map2.pb.h"

using zgame::CWildMapBuilding;

namespace {
// Special monsters have their own names. Others are identified by their row in DataFileTypePVEEnemy.
void Describe(PosShareInfo& place, const protocol::ProRebelTile& monster) {
  // Starts as a group, which suits the special monsters with a text key. The default case turns it
  // into a single warrior and fills EnemyID instead, so a place carries one of the two.
  place.tileType = G_SHARE_POS_TYPE_GROUP_WARRIOR;
  switch (monster.stat()) {
    case BARBARIAN_REBEL: place.MultiTextKey = "LC_OTHER_Heretic_City_Name2"; break;
    case MONSTER_REBEL: place.MultiTextKey = "LC_EVENT_EVENT_World_BOSS_8"; break;
    case MONSTER_DRAGON: place.MultiTextKey = "LC_Event_Battle_map_npc_big_boss"; break;
    case INVASION_REBEL: place.MultiTextKey = "LC_EVENT_EVENT_Monster_siege_1"; break;
    default: place.tileType = G_SHARE_POS_TYPE_SINGLE_WARRIOR; place.EnemyID = monster.cfgid();
  }
}

int ResourceOf(const CWildMapBuilding& object) {
  const int event = object.GetTile()->res().appear();
  // An event resource takes priority over the ordinary type. Values 1 to 3 give
  // TILE_EVENT_CHRISTMAS_RES, while 4 and above give 0.
  if (event > 0) return event <= 3 ? TILE_EVENT_CHRISTMAS_RES : 0;
  // Some kinds of monsters always occupy the same type of resource.
  const protocol::ProRebelTile& holder = object.GetTile()->rebel();
  const int always = GetGameData(DataFileTypePVEEnemy, holder.cfgid()).GetInt("ResTileType");
  // The type from the monster's row counts just while a monster holds the tile and the row names a
  // type. Otherwise the tile's own type is used.
  return object.GetInRebelState() && always ? always : object.GetTile()->res().restype();
}

// The order matters where a monster occupies a resource: the tile then has both, and the level of
// the resource is shared. Without a city or resource, the monster's level is read, which is the
// field's default if there is no monster.
int LevelOf(const protocol::ProTile& tile) {
  if (tile.has_city()) return tile.city().level();
  return tile.has_res() ? tile.res().level() : tile.rebel().level();
}
}  // namespace

PosShareInfo WorldmapBuilding_CreateShareInfoData(const CWildMapBuilding& object) {
  PosShareInfo place = CreatePosShareInfo();
  place.tileType = G_SHARE_POS_TYPE_EMPTY;
  // An empty object has no tile to read, so bare ground must return before the next line.
  if (!object) return place;
  const protocol::ProTile& tile = *object.GetTile();
  place.Level = LevelOf(tile);
  switch (object.GetType()) {
    case enActorType_WildLandBuilding: break;
    case enActorType_WildTempleBuilding: place.tileType = G_SHARE_POS_TYPE_TEMPLE; break;
    case enActorType_WildRoyalBuilding: place.tileType = G_SHARE_POS_TYPE_GROUP_ROYAL; break;
    case enActorType_WildCityBuilding:
      place.tileType = G_SHARE_POS_TYPE_CITY;
      place.CityOwner = FullName(LordOf(object).name, tile.city().allianceabbr(), 0, NameIn::Menu);
      break;
    case enActorType_WildSingleWarrior:
    case enActorType_WildGroupWarrior: Describe(place, tile.rebel()); break;
    case enActorType_WildResBuilding:
      place.tileType = G_SHARE_POS_TYPE_RES;
      place.ResType = ResourceOf(object);
      break;
    // Objects of other types are marked as not describable, but keep the level set above.
    default: place.tileType = G_SHARE_POS_TYPE_NONE;
  }
  return place;
}

// Shares what is on the tile when the player confirms, not what was there when the page opened.
void SharePlace_Open(int server, zgame::Tile tile) {
  const std::string x = std::to_string(tile.x), y = std::to_string(tile.y), map = std::to_string(server);
  ShareQuestion_Ask({.caption = PlaceText(server, tile.x, tile.y), .limit = SHARE_COORD, .what = [=] {
                       // The subject joins server and tile, for example 7#120#340.
                       return Share{.kind = SHARE_POS_MESSAGE,
                                    .subject = map + "#" + x + "#" + y,
                                    .place = WorldmapBuilding_CreateShareInfoData(WildMap_GetMapActorByPos(tile.x, tile.y))};
                     }});
}
