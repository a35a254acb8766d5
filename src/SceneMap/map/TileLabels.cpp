// Map labels of temples, resources and monsters.
#include "Enum/DataFile.h"
#include "Enum/Monster.h"
#include "Enum/Royal.h"
#include "Olympus/Temples.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/map/MapLabel.h"
#include "SceneMap/tile/TileMenu.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/ResourceTiles.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "host/calls.h"
#include "protobuf/map2.pb.h"

using protocol::ProTempleTile;
using zgame::CWildMapBuilding;

namespace {
constexpr char kLayout[] = "UI/Map_ui", kMonsterLayout[] = "UI/Map_Rebel";
constexpr int64_t kUsualPeace = 24 * 3600 * 1000;  // default protection of a temple after its capture, in ms

// The default values stand for a temple that nobody holds: no flag, no abbreviation and server 0.
struct Side {
  int64_t flag = 0;
  std::string abbr;
  int server = 0;
};
// Returns the alliance that is capturing the temple, or else the alliance that holds it.
Side SideOf(const CWildMapBuilding& temple) {
  const ProTempleTile& tile = temple.GetTile()->temple();
  // The capturing alliance goes first, and its flag, abbreviation and server must all come from
  // the occupier fields. Mixing them with the holder's fields would show one alliance under the
  // flag of another.
  if (tile.occupyingallianceid() > 0)
    return {tile.occupiermiscdata(), tile.occupierallianceabbr(), tile.occupierhomeserverid()};
  if (temple.GetAllianceId() > 0) return {tile.miscdata(), tile.allianceabbr(), temple.GetHomeServerID()};
  return {};
}

void ShowTempleName(const Node& panel, const Side& side, const std::string& temple) {
  UI_GetText(panel, "Text").setString(FullName(temple, side.abbr, side.server));
  Show(panel, "Flag", side.flag > 0);
  // A flag of 0 has no image to load, so the image is hidden and the name stands alone.
  if (side.flag > 0) UI_GetImageView(panel, "Flag").loadTexture(AllianceFlag(side.flag));
}

// Shows when the capture of the temple ends, or else when its protection ends.
void ShowConversion(MapLabel label, const CWildMapBuilding& temple) {
  const ProTempleTile& tile = temple.GetTile()->temple();
  const int64_t now = GetCurrServerTime(), next = tile.nextopentime();
  const int64_t begin = tile.chgownbegintime(), end = tile.chgownendtime();
  // Paints the whole label again when the period is over, so that a finished capture gives way to
  // the protection, or to no period at all. The temple is captured by value because the callback
  // outlives this call.
  const auto repaint = [temple] { WoldMapMsg_SetTempleCommUI(temple); };
  // A capture must still be running and have a positive length. While it runs, the protection is
  // not shown.
  if (end > now && end > begin) {
    UI_ShowPeriod(label.Show("Conversion"), begin, end, "LC_MAP_Conversion_Time", repaint);
    return;
  }
  // The tile stores the end of the protection but not its start, so the start is calculated back.
  // With 3600 free seconds it lies 3,600,000 ms before the end, and with 0 the usual 24 hours
  // apply. The LL suffix makes the product 64-bit, because 30 days in ms no longer fit into 32
  // bits.
  const int64_t peace = tile.freeseconds() > 0 ? tile.freeseconds() * 1000LL : kUsualPeace;
  if (next > now) UI_ShowPeriod(label.Show("Conversion"), next - peace, next, "LC_POPBOX_Protectzone_text3", repaint);
}

// Refreshes the open menu of the temple. Also updates the notice in the main menu bar if the player fights for this temple.
void RefreshMenu(const CWildMapBuilding& temple, bool topBattle) {
  const zgame::Tile place{temple.GetTilePosX(), temple.GetTilePosY()};
  // The ID is looked up just for the top battle and is 0 otherwise. The test for a nonzero ID
  // below keeps an unknown temple from matching a fight temple ID of 0.
  const int id = topBattle ? GetMapManager().GetMapTempleNumericInfoByPos(place.x, place.y).GetUID() : 0;
  if (id && id == Util_GetTopBattleFightTempleID()) worldmap_setViewOtherServerNotice();
  if (topBattle) return WorldMap_RefreshTopBattleTemplePopMenu(temple);
  temple.IsOuterTempleInKVK() ? WorldMap_RefreshOutTempleInOlympusWarPopMenu(temple) : WorldMap_RefreshTemplePopMenu(temple);
}
}  // namespace

// Called for changes of a temple and again by its own period when that runs out. The open menu is
// refreshed first, so it follows the change even if the temple is not open yet and its label gets
// no panels.
void WoldMapMsg_SetTempleCommUI(const CWildMapBuilding& temple) {
  if (!temple) return;
  const int view = GetAccountData().GetCurrentViewServerID();
  const bool topBattle = view == Util_GetTopBattleServerID();
  RefreshMenu(temple, topBattle);
  MapLabel label(temple, kLayout);
  const ProTempleTile& tile = temple.GetTile()->temple();
  if (topBattle && tile.topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_NOT_OPEN) return;
  const zgame::TempleInfo info = GetMapManager().GetMapTempleNumericInfoByPos(temple.GetTilePosX(), temple.GetTilePosY());
  // Temples without an entry in the map's temple table, and those of the dragon battle, get
  // neither name nor description.
  const bool named = info && view != Util_GetDragonBattleServerID();
  if (named) ShowTempleName(label.Show("Name"), SideOf(temple), GetGameTextChar(info.GetNameStr()));
  if (named && !temple.IsOuterTempleInKVK())
    Text(label.Show("Info")).setString(WoldMapMsg_GetWildTempleDescription(info, 1).first);
  // In the top battle the capture times mean the fight and get their own panel. ShowConversion
  // reads the same two fields, so it is left to the other servers.
  if (topBattle && tile.topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_FIGHT)
    UI_ShowPeriod(label.Show("Fight"), tile.chgownbegintime(), tile.chgownendtime());
  if (!topBattle) ShowConversion(label, temple);
  // Sets the scale in both cases, so a layer that was enlarged before returns to its normal size.
  temple.GetCommShowLayer().setScale(topBattle ? 1.3 : 1);
}

void WoldMapMsg_SetResLandCommUI(const CWildMapBuilding& resource) {
  if (!resource) return;
  // Comes before the early return below, because the menu must also learn that an occupation has
  // ended.
  TileMenu_Changed(resource);
  MapLabel label(resource, kLayout);
  const protocol::ProResTile& tile = resource.GetTile()->res();
  const int64_t begin = tile.landbegintime(), end = tile.landendtime();
  // A begin of 0 means no occupation. When the period runs out, its callback calls this function
  // again. The end is then no longer in the future, so it stops here without starting a new
  // period.
  if (begin == 0 || end <= begin || end <= GetCurrServerTime()) return;
  UI_ShowPeriod(label.Show("Occupation"), begin, end, "LC_MAP_Occupying",
                [resource] { WoldMapMsg_SetResLandCommUI(resource); });
}

void WorldMap_SetWildResBuildingAnims(const CWildMapBuilding& resource, int tileType) {
  if (!tileType) return;
  const std::string name = WorldMap_GetResShowAnimType(tileType, false, false, false);
  // The parameter is const, so the animations are set through a copy. This relies on a copy
  // standing for the same object on the map.
  CWildMapBuilding building = resource;
  building.SetDisplayAnimString(name, WorldMap_GetResShowAnimType(tileType, false, true, false));
  building.SetDisplayMonsterAnimString(WorldMap_GetResShowAnimType(tileType, true, false, false),
                                       name.empty() ? "" : "Demon_Cloud_" + name,
                                       WorldMap_GetResShowAnimType(tileType, true, true, false));
}

void WoldMapMsg_SetRebelCommUI(const CWildMapBuilding& monster, int newMonster) {
  if (!monster) return;
  const protocol::ProRebelTile& rebel = monster.GetTile()->rebel();
  if (rebel.stat() == FOOTBALL_REBEL || rebel.stat() == DOOR_REBEL) return;
  MapLabel label(monster, kMonsterLayout);
  // Without a maximum there is no share to calculate, and the division below would be by zero.
  if (rebel.maxhp() == 0) return;
  const Node panel = label.Show(newMonster > 0 ? "Strength" : "Health");
  // Rounded to two decimals for both the bar and the text: 1 of 3 health points gives 33.33%.
  const double percent = GetPreciseDecimal(Percent(rebel.curhp(), rebel.maxhp()), 2);
  UI_GetLoadingBar(panel, "Bar").setPercent(percent);
  Write(panel, "Percent", ToText(percent) + "%");
}

void WoldMapMsg_SetSeaBattleRebelUI(const CWildMapBuilding& found) {
  if (!found) return;
  MapLabel label(found, kMonsterLayout);
  const protocol::ProRebelTile& rebel = found.GetTile()->rebel();
  // Just graves name a player, whose name is taken from misc. Other monsters of the sea battle get
  // no panel.
  if (rebel.stat() == SEA_PVP_GRAVE) Say(label.Show("Player"), "Text", "LC_EVENT_Sea_Playername1", {rebel.misc()});
}

void WoldMapMsg_SetBarBarianCommUI(const CWildMapBuilding& camp, int level) {
  if (!camp) return;
  Say(MapLabel(camp, kMonsterLayout).Show("Barbarian"), "Text", "LC_OTHER_Heretic_City_Name", {level});
}
