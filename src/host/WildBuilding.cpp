/*
 * Keeps actors for the objects on the world map and for the land, and updates them from the tiles
 * that the server sends. ShowView and ChangeTile first mark the affected actors as out of view;
 * ShowTile then picks the actor types for a tile, and ShowOnTile updates the actor or replaces it
 * if the object is another one. Actors that remain out of view usually count as leaving: the Find
 * methods skip them, and RemoveWildBuildings deletes them. CWildMapBuilding is a handle to a
 * shared State, so that State can outlive its entry in m_wildBuildings.
 */
#include "host/WildBuilding.h"

#include "Enum/DataFile.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/ProgManager.h"
#include "host/WidgetData.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "protobuf/map2.pb.h"

namespace zgame {
namespace {
using protocol::ProTile;

constexpr Size kTouch{180, 90};     // a tile is 240 by 120
constexpr int kLabelDistance = 40;  // tiles; objects further from the middle of the screen get no label

// Relies on the resource types being contiguous from TILE_FARM to TILE_ITEM.
bool IsResource(int tileType) { return tileType >= TILE_FARM && tileType <= TILE_ITEM; }

// During the top battle, the last temple is in the place of the royal city.
bool IsRoyalCity(const ProTile& tile, Tile at) {
  return at == Tile{kRoyalCity, kRoyalCity} && !tile.temple().topbattletemplestatus();
}

// An alliance building takes precedence over the tile type. ShowTile uses the result as a
// condition, so enActorType_None must convert to false; plain land ends there and gets only its
// land actor.
int ActorTypeOf(const ProTile& tile, Tile at) {
  if (tile.has_ab()) return enActorType_WildAllianceBuilding;
  if (IsResource(tile.tiletype())) return enActorType_WildResBuilding;
  switch (tile.tiletype()) {
    case TILE_CITY: return enActorType_WildCityBuilding;
    case TILE_FORT: return enActorType_WildFortBuilding;
    case TILE_REBEL:
    case TILE_AIR_DROP: return tile.rebel().ismonster() ? enActorType_WildSingleWarrior : enActorType_WildGroupWarrior;
    case TILE_TEMPLE:
    case TILE_MONUMENT: return IsRoyalCity(tile, at) ? enActorType_WildRoyalBuilding : enActorType_WildTempleBuilding;
    default: return enActorType_None;
  }
}

// Whether a tile still contains the same object. Resources and temples stay the same when their owner changes.
bool IsSame(const ProTile& before, const ProTile& now) {
  // Parts that a tile lacks read as protobuf defaults, so two resource tiles without monsters
  // compare equal whoever owns them. After SetInRebelState(false), the next tile without monsters
  // also counts as the same object.
  return before.city().owner() == now.city().owner() && before.rebel().rebelid() == now.rebel().rebelid() &&
         before.rebel().cfgid() == now.rebel().cfgid();
}

constexpr const char* kPicture = "Picture";

// Returns what the picture of an object shows, unless its map label says it. This host shows the text, not the picture.
std::string PictureCaption(const CWildMapBuilding& thing) {
  const ProTile& tile = *thing.GetTile();
  const CDataManager& data = CDataManager::GetInstance();
  std::string key;
  switch (thing.GetType()) {
    case enActorType_WildRoyalBuilding: key = "LC_OTHER_More_government_title"; break;
    case enActorType_WildFortBuilding: key = "LC_COMMON_Info_Garrison_name"; break;
    case enActorType_WildLandBuilding:  // only if somebody owns or occupies it
      if (thing.GetOwnderUserId() <= 0 && tile.land().troopowner() <= 0) break;
      key = data.GetGameData(DataFileMapExtentionTile, CZGUtils::GetGIDFromTile(thing.GetTilePosX(), thing.GetTilePosY()))
                .GetChar("Desc");
      break;
    case enActorType_WildResBuilding:
      // Levels below 1 use the row of level 1.
      key = data.GetGameData(DataFileMapTile, tile.tiletype(), std::max(tile.res().level(), 1)).GetChar("name");
      break;
    case enActorType_WildGroupWarrior:
    case enActorType_WildSingleWarrior:
      // The sea battle states from SEA_PVP_BOX to SEA_PVP_GRAVE share one text, which relies on
      // their values being contiguous. A barbarian sets no key here; its map label shows the level
      // instead.
      if (tile.rebel().stat() >= SEA_PVP_BOX && tile.rebel().stat() <= SEA_PVP_GRAVE) key = "LC_EVENT_Sea_Box";
      else if (tile.rebel().stat() != BARBARIAN_REBEL)
        key = data.GetGameData(DataFileTypePVEEnemy, tile.rebel().cfgid()).GetChar("Name");
      break;
  }
  return data.GetTextChar(key);
}

// Returns the color of a caption: one for the player's own and free objects, one for those of allies, one for all others.
Color OwnerColor(const CWildMapBuilding& thing) {
  const CAccountData& account = CAccountData::GetInstance();
  const int64_t owner = thing.GetOwnderUserId();
  if (owner <= 0 || owner == account.GetPlayerUserID()) return {0xED, 0xED, 0xD7};
  // An alliance ID of 0 means no alliance, so two players without one must not count as allies.
  const bool ally = thing.GetAllianceId() > 0 && thing.GetAllianceId() == account.GetPlayerAllianceID();
  return ally ? Color{0x5F, 0xD4, 0x56} : Color{0xE2, 0x50, 0x41};
}

// Land and the object on it have the same tile, but different keys.
int64_t KeyOf(Tile at, bool land) { return PackTile(at) * 2 + land; }

// Returns an ID that no other object has had. An old ID must not find a newer object on the same tile.
int NextSequence() {
  // IDs count up from 1, so they don't collide with the -1 that an empty handle returns.
  static int last = 0;
  return ++last;
}
}  // namespace

// The shared data behind the handles of an object. Its type and tile are fixed for its lifetime;
// if another object appears on the tile, ShowOnTile creates a new State with a new ID.
struct CWildMapBuilding::State : CBaseActor::State {
  State(int type, Tile at)
      : CBaseActor::State(type, NextSequence(), type == enActorType_WildLandBuilding ? enMapZorder_Land : enMapZorder_City),
        m_at(at) {
    // The node of the actor is the touch area itself. The caption and the map label become its
    // children, so closing this node closes them too, unless they are retained.
    m_node = CreateMapTouchArea(kTouch);
    m_node.setPosition(GetMapPosByTilePos(at.x, at.y));
  }

  // Whether the object must be removed. If the server no longer sends it, it stays until the player's army has finished its
  // attack there, but not after its defeat.
  bool isLeaving() const { return m_needRemove || (!m_inView && (!m_willNotRemove || m_isDefeated)); }

  const Tile m_at;
  Held<ProTile> m_tile;
  Node m_label;
  int m_server = 0;  // of the royal city: for which kingdom the game was notified
  int m_action = enActionState_Stand;
  // Set by SetRebelOver. It cancels the protection by m_willNotRemove in isLeaving.
  bool m_isDefeated = false;
  bool m_inView = true;  // false: the server's last view or tile update no longer contains it
  bool m_burns = false;
  // Index 0 is normal and 1 the small map; 2 and 3 are the same pair while monsters occupy the
  // resource.
  std::string m_animations[4], m_cloud;  // of a resource
};

CWildMapBuilding::CWildMapBuilding(const std::shared_ptr<State>& state) : CBaseActor(state) {}
// Actor types from enActorType_WildResBuilding on must all belong to map objects, because get()
// casts the state without a check.
CWildMapBuilding::CWildMapBuilding(const CBaseActor& actor)
    : CBaseActor(actor.GetType() >= enActorType_WildResBuilding ? actor : CBaseActor()) {}
// The cast is valid only because the constructors admit no state of another kind.
CWildMapBuilding::State* CWildMapBuilding::get() const { return static_cast<State*>(CBaseActor::get()); }

// Returns a reference, so an empty handle needs a static tile to refer to. Otherwise the reference
// is into the State, and its content changes when ShowOnTile stores a newer tile.
const Held<ProTile>& CWildMapBuilding::GetTile() const {
  static const Held<ProTile> none;
  return get() ? get()->m_tile : none;
}
int CWildMapBuilding::GetTilePosX() const { return get() ? get()->m_at.x : 0; }
int CWildMapBuilding::GetTilePosY() const { return get() ? get()->m_at.y : 0; }
int CWildMapBuilding::GetWildMapBuildingSequnceId() const { return get() ? get()->m_id : -1; }

int64_t CWildMapBuilding::GetOwnderUserId() const { return GetTile()->common().owner(); }
int CWildMapBuilding::GetAllianceId() const { return GetTile()->common().allianceid(); }
int CWildMapBuilding::GetHomeServerID() const { return GetTile()->common().ownerhomeserverid(); }
int CWildMapBuilding::GetGod() const { return UnpackGod(GetTile()->common().misc()); }

bool CWildMapBuilding::GetInRebelState() const { return GetType() == enActorType_WildResBuilding && GetTile()->has_rebel(); }
// Changes only the data held here, so that GetInRebelState turns false and GetAnimation returns
// the normal animation at once. The next tile from the server replaces it.
void CWildMapBuilding::SetInRebelState(bool rebels) {
  if (get() && !rebels) get()->m_tile.edit().clear_rebel();
}
void CWildMapBuilding::SetResCnt(int64_t count) {
  if (get()) get()->m_tile.edit().mutable_res()->set_cnt(static_cast<int>(count));
}
bool CWildMapBuilding::IsOuterTempleInKVK() const {
  return GetType() == enActorType_WildTempleBuilding && CAccountData::GetInstance().IsCurrViewServerInZVZ() &&
         CMapManager::GetInstance().GetMapTempleNumericInfoByPos(GetTilePosX(), GetTilePosY()).GetSubordingStr().empty();
}

Node CWildMapBuilding::GetWidget() const { return GetNode(); }
Node CWildMapBuilding::GetCommShowLayer() const { return get() ? get()->m_label : Node(); }
void CWildMapBuilding::SetCommShowLayer(const Node& layer) {
  // Without this test, setting the current label again would first take it out of its parent.
  if (!get() || get()->m_label == layer) return;
  get()->m_label.removeFromParent();
  get()->m_label = layer;
  get()->m_node.addChild(layer);
}

bool CWildMapBuilding::IsCurrentActionAt(int action) const { return get() && get()->m_action == action; }
void CWildMapBuilding::SetCurrentAction(int action) {
  if (get()) get()->m_action = action;
}
bool CWildMapBuilding::IsArmyAllDie() const { return get() && get()->m_isDefeated; }
// The defeat alone doesn't make the object leave: isLeaving also needs m_inView to be false,
// unless m_needRemove is set.
void CWildMapBuilding::SetRebelOver() {
  if (!get()) return;
  get()->m_isDefeated = true;
  CActorManger::GetInstance().SomeChanged();
}

void CWildMapBuilding::SetFight(bool fights) {
  if (get()) Note(fights ? "SetFight" : "SetFight end");
}
void CWildMapBuilding::PlayLootParicle() {
  if (get()) Note(__func__);
}
void CWildMapBuilding::EndLootParicle() {
  if (get()) Note(__func__);
}

static void ShowCityLabels(const CWildMapBuilding& city) {
  // In a sea battle the ship label takes the place of the city label; the labels below are set in
  // both cases.
  if (CMapManager::GetInstance().IsCurrentInSeaBattle()) WoldMapMsg_SetSeaBattleShipCommUI(city);
  else WoldMapMsg_SetCityCommUI(city);
  WoldMapMsg_SetCityBuffUI(city);
  WoldMapMsg_SetCityShowTitle(city);
  WoldMapMsg_SetCityShowCampTitle(city);
}

static void ShowMonsterLabel(const CWildMapBuilding& monster) {
  const protocol::ProRebelTile& rebel = monster.GetTile()->rebel();
  switch (rebel.stat()) {
    case BARBARIAN_REBEL: return WoldMapMsg_SetBarBarianCommUI(monster, rebel.level());
    case SEA_PVP_BOX:
    case SEA_PVP_AIRDROP:
    case SEA_PVP_GRAVE: return WoldMapMsg_SetSeaBattleRebelUI(monster);
    default: return WoldMapMsg_SetRebelCommUI(monster, rebel.ismonster());
  }
}

// Refreshes the caption first, then the map label. It can be called repeatedly: the caption is
// found again by its name, so no second one is added.
void CWildMapBuilding::SetWildBuildingDisplay() {
  if (!get()) return;
  if (const std::string what = PictureCaption(*this); !what.empty()) {
    Text picture = Text(GetNode().getChildByName(kPicture));
    if (!picture) {
      picture = Text::create();
      picture.setName(kPicture);
      GetNode().addChild(picture);
    }
    picture.setString(what);
    picture.setTextColor(OwnerColor(*this));
  }
  // Types without a case here, such as forts and land, have only the caption.
  switch (GetType()) {
    case enActorType_WildCityBuilding: return ShowCityLabels(*this);
    case enActorType_WildTempleBuilding: return WoldMapMsg_SetTempleCommUI(*this);
    case enActorType_WildGroupWarrior:
    case enActorType_WildSingleWarrior: return ShowMonsterLabel(*this);
    case enActorType_WildResBuilding: return WoldMapMsg_SetResLandCommUI(*this);
  }
}

void CWildMapBuilding::PlayFireParicle() {
  // std::exchange sets the flag and returns the old one, so repeated calls while the object burns
  // are noted once.
  if (get() && !std::exchange(get()->m_burns, true)) Note(__func__);
}
void CWildMapBuilding::EndFireParicle() {
  if (get() && std::exchange(get()->m_burns, false)) Note(__func__);
}

void CWildMapBuilding::SetDisplayAnimString(std::string_view normal, std::string_view small) {
  if (get()) get()->m_animations[0] = normal, get()->m_animations[1] = small;
}
void CWildMapBuilding::SetDisplayMonsterAnimString(std::string_view held, std::string_view cloud,
                                                   std::string_view smallHeld) {
  if (get()) get()->m_animations[2] = held, get()->m_animations[3] = smallHeld, get()->m_cloud = cloud;
}
const std::string& CWildMapBuilding::GetAnimation() const {
  static const std::string none;
  const bool small = CGameLogic::GetInstance().GetCurGameMapLevel().GetMapDisplayType() == enWildMapSmallView;
  // Monsters on the zoomed-out map give 1 * 2 + 1 = 3, the small held animation; a free resource
  // on the normal map gives 0. The index is computed on each call, so the result follows the zoom
  // and the monsters.
  return get() ? get()->m_animations[GetInRebelState() * 2 + small] : none;
}

// Creates, replaces or refreshes the actor of one key. The tile must be stored before the calls
// further down, because captions, owner and labels are read from it.
void CActorManger::ShowOnTile(int type, const Held<ProTile>& tile, bool isNear) {
  const Tile at = UnpackTile(tile->common().misc());
  // A new key gets an empty pointer here, which is filled below. `place` refers to the entry in
  // the map itself, so nothing called from here may erase that entry.
  auto& place = m_wildBuildings[KeyOf(at, type == enActorType_WildLandBuilding)];
  // The empty pointer must be tested first, since the other conditions dereference it. A city
  // whose owner changes counts as new; a resource whose owner changes keeps its actor and its ID.
  const bool isNew = !place || place->m_type != type || !IsSame(*place->m_tile, *tile);
  // Must be computed before `place` is overwritten, because afterwards it is never empty.
  const bool replaces = place && isNew;
  if (isNew) place = std::make_shared<CWildMapBuilding::State>(type, at);
  if (replaces) WildMap_ReleaseBuildingActor(at.x, at.y);
  place->m_tile = tile;
  place->m_inView = true;
  CWildMapBuilding building(place);
  if (isNew) AddActorInMap(building);
  if (isNew && type == enActorType_WildResBuilding) WorldMap_SetWildResBuildingAnims(building, tile->tiletype());
  // Distant objects get their actor, but their caption and label aren't refreshed.
  if (isNear) building.SetWildBuildingDisplay();
  const int server = CAccountData::GetInstance().GetCurrentViewServerID();
  // The royal city is reported once for each change of the viewed server, not with each tile. A
  // new State starts with m_server 0, so its first tile with another server ID is reported too.
  if (type != enActorType_WildRoyalBuilding || place->m_server == server) return;
  place->m_server = server;
  Olympus_SetOlympusUIDisplay(building);
}

// One tile can produce two actors, the object and the land below it, each under its own key.
void CActorManger::ShowTile(const Held<ProTile>& tile, bool isNear) {
  if (const int type = ActorTypeOf(*tile, UnpackTile(tile->common().misc()))) ShowOnTile(type, tile, isNear);
  if (tile->has_land() || tile->tiletype() == TILE_LAND) ShowOnTile(enActorType_WildLandBuilding, tile, isNear);
}

void CActorManger::ChangeTile(const ProTile& tile) {
  const Tile at = UnpackTile(tile.common().misc());
  // Both keys are marked first, and ShowTile marks again what the tile still contains. If a city
  // has gone and the land remains, only the city's actor stays out of view.
  for (const bool land : {false, true}) {
    const auto found = m_wildBuildings.find(KeyOf(at, land));
    if (found != m_wildBuildings.end()) found->second->m_inView = false;
  }
  ShowTile(Held(tile));
  m_someChanged = true;
}

void CActorManger::ShowView(const Held<protocol::GridInfo>& grid) {
  // A view replaces the previous one completely: objects that the tile list below doesn't contain
  // stay marked as out of view.
  for (const auto& [place, building] : m_wildBuildings) building->m_inView = false;
  // Objects far from the camera need no label. When the camera stops there, the server sends another view.
  const Tile middle = CGameLogic::GetInstance().GetCurGameMapLevel().GetCurCenterTilePos();
  for (ProTile& tile : *grid.share()->mutable_tilelist()) {
    const Tile at = UnpackTile(tile.common().misc());
    // Both axes must be within the distance. With the middle at 300, 300, the tile 340, 265 is
    // near, but 341, 300 is not.
    ShowTile(Held<ProTile>(grid, tile),
             std::abs(at.x - middle.x) <= kLabelDistance && std::abs(at.y - middle.y) <= kLabelDistance);
  }
  m_someChanged = true;
  // Reading the flag also clears it, so the armies are requested once for each time it was set.
  // This comes after the tiles have been shown.
  if (std::exchange(m_armiesGone, false)) CProgManager::GetInstance().AddMarchArmyInWildMap();
}

// Leaving objects remain in the map until RemoveWildBuildings runs, so they have to be filtered
// out here.
CWildMapBuilding CActorManger::FindOnTile(Tile at, bool land) const {
  const auto found = m_wildBuildings.find(KeyOf(at, land));
  return found == m_wildBuildings.end() || found->second->isLeaving() ? CWildMapBuilding() : CWildMapBuilding(found->second);
}
CWildMapBuilding CActorManger::FindWildMapBuildingByTilePos(int tileX, int tileY) const {
  return FindOnTile({tileX, tileY}, false);
}
CWildMapBuilding CActorManger::FindWildMapLandingByTilePos(int tileX, int tileY) const {
  return FindOnTile({tileX, tileY}, true);
}
// The type must be checked, because during the top battle a temple stands on this tile.
CWildMapBuilding CActorManger::GetWildRoyalBuilding() const {
  const CWildMapBuilding found = FindWildMapBuildingByTilePos(kRoyalCity, kRoyalCity);
  return found.GetType() == enActorType_WildRoyalBuilding ? found : CWildMapBuilding();
}
CWildMapBuilding CActorManger::GetWildMapBuildingBySequnceId(int id) const {
  // The map is ordered by tile keys, not by IDs, so this has to search through the entries.
  for (const auto& [place, building] : m_wildBuildings) {
    if (building->m_id == id && !building->isLeaving()) return CWildMapBuilding(building);
  }
  return {};
}

// Applies to the object only. The land of the tile has its own key and stays.
void CActorManger::RemoveWildMapBuildingByTilePos(int tileX, int tileY) {
  FindWildMapBuildingByTilePos(tileX, tileY).SetUseState(enUseState_NeedRemove);
}
void CActorManger::ClearWildMapActors(bool royalToo) {
  // With royalToo false, the royal city gets m_needRemove false, but it still goes if isLeaving is
  // true for another reason, such as a view that no longer contained it.
  for (const auto& [place, building] : m_wildBuildings)
    building->m_needRemove = royalToo || building->m_type != enActorType_WildRoyalBuilding;
  RemoveWildBuildings();
  ReleaseAllArmy();
}

// Includes objects that are leaving but haven't been removed yet, unlike the Find methods.
std::vector<CBaseActor> CActorManger::GetWildMapActors() const {
  std::vector<CBaseActor> actors;
  for (const auto& [place, building] : m_wildBuildings) actors.emplace_back(building);
  for (const auto& [id, army] : m_armies) actors.push_back(CArmy(army));
  return actors;
}

// Removes all objects from their layers at once, which is faster than to search each of them among the others.
void CActorManger::RemoveWildBuildings() {
  // Collects the tiles so that WildMap_ReleaseBuildingActor runs after the erasure. Calling it
  // from the predicate could let it use m_wildBuildings while entries are being erased.
  std::vector<Tile> left;
  std::erase_if(m_wildBuildings, [&](const auto& entry) {
    const CWildMapBuilding::State& building = *entry.second;
    if (!building.isLeaving()) return false;
    // Only closes the node. DropClosed then takes the closed nodes out of each layer in one pass.
    if (Widget* node = building.m_node.widget()) CloseWidget(*node);
    left.push_back(building.m_at);
    return true;
  });
  if (left.empty()) return;
  for (const Node& layer : CGameLogic::GetInstance().GetCurGameMapLevel().GetRootNode().getChildren())
    DropClosed(*layer.widget());
  // A tile occurs twice in this list if both its object and its land have left.
  for (const Tile at : left) WildMap_ReleaseBuildingActor(at.x, at.y);
}

}  // namespace zgame
