// The world map between server and player: shows the received tiles, reports taps and requests the visible part.
#include "Enum/Cmd.h"
#include "Enum/Tile.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/Network.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "protobuf/map2.pb.h"
#include "protobuf/temple3.pb.h"

namespace zgame {
namespace {
constexpr double kMaxTapDistance = 20;  // a finger that moves further drags the map

// The camera and the middle of the screen in the last frame, and the tile around which the map was requested last.
struct RequestedView {
  bool m_requestsEnabled = true;
  Point m_camera;
  // No tile has negative coordinates, so the first real position always differs from this value
  // and from m_requestedTile.
  Tile m_middle{-1, -1};
  Tile m_requestedTile{-1, -1};
};
Kept<RequestedView>& State() {
  static Kept<RequestedView> requested;
  return requested;
}

CGameMapLevel Map() { return CGameLogic::GetInstance().GetCurGameMapLevel(); }
bool IsWorldMapShown() { return Map().GetMapLevelType() == GameMapLevelType_Wild; }
bool IsOwnServerInView() {
  const CAccountData& account = CAccountData::GetInstance();
  return account.GetCurrentViewServerID() == account.GetLocationServerID();
}

// Missing required fields don't make the partial parse fail; they read as defaults.
template <class Message>
Message Parse(std::string_view body) {
  Message message;
  message.ParsePartialFromArray(body.data(), static_cast<int>(body.size()));
  return message;
}

// Parses a view of the map into an arena, which frees its thousands of tiles at once.
template <class Message>
Held<Message> ParseView(std::string_view body) {
  using google::protobuf::Arena;
  // The message lives in the arena's memory, so the result carries the arena along with it. The
  // message must not be deleted separately.
  const Held<std::unique_ptr<Arena>> arena(std::make_unique<Arena>());
  Message& message = *Arena::CreateMessage<Message>(arena.share()->get());
  message.ParsePartialFromArray(body.data(), static_cast<int>(body.size()));
  return {arena, message};
}

// Messages about a map that the player has left are ignored.
void OnGrid(std::string_view body) {
  if (IsWorldMapShown() && IsOwnServerInView()) CActorManger::GetInstance().ShowView(ParseView<protocol::GridInfo>(body));
}
// The server ID is inside the message, so it has to be parsed before the check. A late view from a
// server that the player no longer looks at is dropped.
void OnGuestGrid(std::string_view body) {
  const auto view = ParseView<protocol::ServerGridInfo>(body);
  if (IsWorldMapShown() && !IsOwnServerInView() && view->serverid() == CAccountData::GetInstance().GetCurrentViewServerID())
    CActorManger::GetInstance().ShowView({view, *view.share()->mutable_grid()});
}
// Serves both the own server and foreign ones, so comparing the server ID is enough.
void OnTile(std::string_view body) {
  const auto update = Parse<protocol::TileUpdateInfo>(body);
  if (IsWorldMapShown() && update.serverid() == CAccountData::GetInstance().GetCurrentViewServerID())
    CActorManger::GetInstance().ChangeTile(update.tile());
}

// Unlike the tiles, the temples are stored even while another map is shown.
void OnTemples(std::string_view body) {
  if (IsOwnServerInView()) CMapManager::GetInstance().SetMapTemples(Held(Parse<protocol::SimpleUserTempleList>(body)));
}
void OnGuestTemples(std::string_view body) {
  const auto answer = Parse<protocol::GuestGetSimpleTempleListAck>(body);
  const bool inView = answer.guestviewserverid() == CAccountData::GetInstance().GetCurrentViewServerID();
  if (!inView || IsOwnServerInView()) return;
  // Copied into the message type that OnTemples uses, so that SetMapTemples receives the same type
  // from both handlers.
  protocol::SimpleUserTempleList temples;
  *temples.mutable_templelist() = answer.templelist();
  CMapManager::GetInstance().SetMapTemples(Held(std::move(temples)));
  // The page opens only after the new temples have been stored.
  if (answer.cltfunc()) WorldMap_ExcuteOpenOlympusTempleListPage();
}

// The initializer registers the handlers during static initialization, so GetInstance must already
// work then.
const bool registered = [] {
  ClientSinkCallbackMgr& sink = ClientSinkCallbackMgr::GetInstance();
  sink.RegisterHostHandler(GRID_INFO_NTF, OnGrid);
  sink.RegisterHostHandler(GUEST_GRID_INFO_NTF, OnGuestGrid);
  sink.RegisterHostHandler(TILE_UPDATE_NTF, OnTile);
  sink.RegisterHostHandler(GET_SIMPLE_TEMPLE_LIST_ACK, OnTemples);
  sink.RegisterHostHandler(GUEST_GET_SIMPLE_TEMPLE_LIST_ACK, OnGuestTemples);
  return true;
}();

void TapMap(Point onMap) {
  const Tile tile = GetTilePosFromMapPos(onMap);
  const int size = CMapManager::GetInstance().GetMapSize();
  // With a map size of 100, coordinates from 0 to 99 pass; taps outside the map do nothing.
  if (tile.x < 0 || tile.y < 0 || tile.x >= size || tile.y >= size) return;
  const CActorManger& actors = CActorManger::GetInstance();
  // The order decides who gets the tap: the object comes before the land below it, and only the
  // first one found is reported. If there is neither, the tap goes to the empty map.
  for (const CWildMapBuilding& actor :
       {actors.FindWildMapBuildingByTilePos(tile.x, tile.y), actors.FindWildMapLandingByTilePos(tile.x, tile.y)})
    if (actor) return WildMap_ClickBaseActor(actor);
  WildMap_ClickEmptyMap(tile.x, tile.y, CZGUtils::GetGIDFromTile(tile.x, tile.y), onMap.x, onMap.y);
}

// The tapped tile follows from the position, not from the touched node. A movement of 12 by 16 has
// length 20 and is still a tap; 12 by 17 drags the map.
void OnTouched(const Node& area) {
  const Point down = area.getTouchBeganPosition(), up = area.getTouchEndPosition();
  if (std::hypot(up.x - down.x, up.y - down.y) <= kMaxTapDistance) return TapMap(Map().GetMapPosByScreenPos(up));
  Map().MoveCameraByOffset({up.x - down.x, up.y - down.y}, 0);
}
}  // namespace

Node CreateMapTouchArea(Size size) {
  Layout area = Layout::create();
  // Centers the area on its position, so an object placed at the position of its tile is touched
  // around that point.
  area.setAnchorPoint(0.5, 0.5);
  area.setContentSize(size);
  area.setTouchEnabled(true);
  area.addTouchEventListener(&OnTouched);
  return area;
}

// Requests the visible part once the camera rests. It must be called repeatedly, because it
// detects the rest by comparing the camera position with that of an earlier call.
void WorldMap_AskWhenMoved() {
  RequestedView& requested = *State();
  const CGameMapLevel map = Map();
  if (map.GetMapLevelType() != GameMapLevelType_Wild) {
    // Forgets the middle, so that the coordinates are refreshed when the player returns to the
    // world map.
    requested.m_middle = {-1, -1};
    return;
  }
  const Tile middle = map.GetCurCenterTilePos();
  if (std::exchange(requested.m_middle, middle) != middle) worldmap_refreshCenterCoordinateWidget(middle.x, middle.y);
  if (map.IsCameraMoving()) return;
  // After a move from A to B, the first call at rest compares A with B and stores B; the next one
  // finds B unchanged and may send the request.
  const Point before = std::exchange(requested.m_camera, map.GetCameraPosition());
  const bool hasStopped = before == map.GetCameraPosition();
  if (hasStopped && requested.m_requestsEnabled && middle != requested.m_requestedTile)
    CZGUtils::CallSendWildMapViewRequest();
}

namespace CZGUtils {
// Affects only the requests from WorldMap_AskWhenMoved; direct calls of CallSendWildMapViewRequest
// still send. A stop while requests are off is made up for later, as m_requestedTile still
// differs.
void SetEnableSendWildMapViewRequest(bool enable) { State()->m_requestsEnabled = enable; }

void CallSendWildMapViewRequest(int forceView) {
  Note(__func__);
  const CGameMapLevel map = Map();
  if (!map) return;
  // Recorded before sending, so that WorldMap_AskWhenMoved doesn't request the same tile again.
  const auto [x, y] = State()->m_requestedTile = map.GetCurCenterTilePos();
  const bool own = IsOwnServerInView();
  const bool isSmall = map.GetMapDisplayType() == enWildMapSmallView;
  // The zoomed-out map uses the simple requests, which ignore forceView.
  if (isSmall && own) WorldMapMsg_ReqSimpleTileInfo(x, y);
  else if (isSmall) WorldMapMsg_ReqSimpleGuestTileInfo(x, y);
  else if (own) WorldMapMsg_ReqTileInfo(x, y, forceView);
  else WorldMapMsg_GuestReqTileInfo(x, y, forceView);
}
}  // namespace CZGUtils

}  // namespace zgame
