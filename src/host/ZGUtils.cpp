/*
 * Keeps one State for the whole program and serves it through small functions: the device facts,
 * the open control panel, the overall map and the camera's last position. The camera functions
 * fetch the current level from CGameLogic on each call, so they hold no handle to an earlier map.
 * Both ways of focusing end in FocusDestinationToScreenCenter, which saves the camera before
 * moving it. FocusDesBack uses up that saved view, so it must follow a focus to move anything.
 */
#include "host/ZGUtils.h"

#include <ctime>

#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/OverallMap.h"
#include "host/Screen.h"
#include "host/TrailerMap.h"

namespace zgame {
namespace {
constexpr int kLevelSign = 168;

struct State {
  DeviceFacts m_device;
  Node m_controlPanel;
  Point m_before;  // the position and zoom of the camera before the last focus
  // 0 means that no view is saved; FocusDesBack resets it.
  double m_zoomBefore = 0;
  COverallMapView m_overallMap;
};
// The static is built on the first call, so Device() also works while other files initialise their
// globals.
Kept<State>& Get() {
  static Kept<State> state;
  return state;
}

Node MakeLevelSign(int signTag, int levelTag, std::string_view image) {
  ImageView sign = ImageView::create();
  sign.setTag(signTag);
  sign.loadTexture(image);
  Text level = Text::create();
  level.setTag(levelTag);
  level.setName("Lv.");
  sign.addChild(level);
  return sign;
}
}  // namespace

DeviceFacts& Device() { return Get()->m_device; }

namespace CZGUtils {

int GetLocalTimeHour() {
  // localtime_r takes whole seconds, hence the division of the milliseconds.
  const std::time_t now = DeviceTime() / 1000;
  std::tm local{};
  localtime_r(&now, &local);
  return local.tm_hour;
}

void SetSubLoadState(int loadingType) { Note("SetSubLoadState " + std::to_string(loadingType)); }
void purgeCachedData() { Note(__func__); }

Point GetScreenCenterPos() { return {Screen_GetVisibleSize().width / 2, Screen_GetVisibleSize().height / 2}; }

CGameMapLevel GetCurGameLevel() { return CGameLogic::GetInstance().GetCurGameMapLevel(); }
double GetCurrentLevelScale() { return GetCurGameLevel().GetZoom(); }
void StopMapCameraMoving() { GetCurGameLevel().StopCamera(); }
// Saves only one view: a second focus before FocusDesBack overwrites the first.
void FocusDestinationToScreenCenter(Point mapPosition, double zoom, double seconds, Action atEnd) {
  Get()->m_before = GetCurGameLevel().GetCameraPosition();
  Get()->m_zoomBefore = GetCurGameLevel().GetZoom();
  GetCurGameLevel().MoveCamera(mapPosition, zoom, seconds, std::move(atEnd));
}
// Shifts the camera's target by the screen offset, converted to map units. With the centre at x
// 500, a wanted x of 700, zoom 2 and map x 400, the camera goes to 400 - 200 / 2 = 300. The zoom
// is a divisor and must not be 0.
void FocusDesByScale(Point onScreen, Point mapPosition, double zoom, double seconds, Action atEnd) {
  const Point center = GetScreenCenterPos();
  FocusDestinationToScreenCenter(
      {mapPosition.x - (onScreen.x - center.x) / zoom, mapPosition.y - (onScreen.y - center.y) / zoom}, zoom, seconds,
      std::move(atEnd));
}
// Without a saved zoom or a current level the camera stays put, but atEnd still runs, so callers
// can rely on it to continue.
void FocusDesBack(double seconds, Action atEnd) {
  const double zoom = std::exchange(Get()->m_zoomBefore, 0);
  if (zoom > 0 && GetCurGameLevel()) return GetCurGameLevel().MoveCamera(Get()->m_before, zoom, seconds, std::move(atEnd));
  if (atEnd) atEnd();
}
void AddInMap(const Node& node, int layer) { GetCurGameLevel().AddNode(node, layer); }

// Builds the sign on the first request and finds it by its tag later, so a building never gets two
// from here. Returns an empty node if there is no building at this position.
Node GetBuildLvNode(int posID) {
  Node building = CActorManger::GetInstance().FindMainCityBuildingByPos(posID).GetNode();
  if (!building) return {};
  if (const Node sign = building.getChildByTag(kLevelSign)) return sign;
  Node sign = Node::create();
  sign.addChild(MakeLevelSign(kRedSign, kRedLevel, "ui_level_red.png"));
  sign.addChild(MakeLevelSign(kGreenSign, kGreenLevel, "ui_level_green.png"));
  building.addChild(sign, 0, kLevelSign);
  return sign;
}

// A panel counts as open only while it has a parent, so removing it from the page is enough to
// close it here.
Node GetCurrentControlPanel() { return Get()->m_controlPanel.getParent() ? Get()->m_controlPanel : Node(); }
void SetCurrentControlPanel(const Node& panel) { Get()->m_controlPanel = panel; }

// The margin widens the screen on all four sides, edges included: with 50 and a width of 1000, x
// may run from -50 to 1050.
bool CheckTileInCurrentScreen(int tileX, int tileY, double margin) {
  const Point at = GetCurGameLevel().GetRootNode().convertToWorldSpace(GetMapPosByTilePos(tileX, tileY));
  const Size screen = Screen_GetVisibleSize();
  return GetCurGameLevel() && at.x >= -margin && at.y >= -margin && at.x <= screen.width + margin &&
         at.y <= screen.height + margin;
}
COverallMapView& GetOverallMapView() { return Get()->m_overallMap; }
CMapTrailerState GetMapTrailerState() { return {}; }
void InitTrailerDatas() { GetMapTrailerState().ShowCities(); }
}  // namespace CZGUtils
}  // namespace zgame
