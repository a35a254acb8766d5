#pragma once
#include <optional>
#include <string>

#include "Cinematic/Script.h"
#include "Enum/Cinematic.h"
#include "host/Geometry.h"

// What only the trailer does: it shows the world from further and further away, and asks the player for his first gestures.
// Each zoom and each move tells of its end by a waiting event (Enum/Guide.h), also where the map that it needs is missing.

// A finger that shows the gesture, in the middle of the screen or at that point.
void Cinematic_OpenGestureMaskPage(int gesture, std::optional<zgame::Point> at = {});
void Cinematic_ContinueWaitTimeEnd();  // the player has had his time for the gesture: the scene goes on

namespace cinematic {

// Touches: of several fingers, of any, of one.
struct SetMultiTouchEnable {
  static constexpr int cmd = Cinematic_CMD_SetMultiTouchEnable;
  bool enable = true;
  bool Run() const;
};
struct EnableTouchEventDispatcher {
  static constexpr int cmd = Cinematic_CMD_EnableTouchEventDispatcher;
  bool multiTouch = false;
  bool Run() const;
};
struct SetDeviceTouchEnable {
  static constexpr int cmd = Cinematic_CMD_SetDeviceTouchEnable;
  bool enable = true;
  bool Run() const;
};

struct ZoomInOutWildMap {  // AutoZoomOver
  static constexpr int cmd = Cinematic_CMD_ZoomInOutWildMap;
  double scale = 1, seconds = 0;
  bool Run() const;
};
struct ZoomInToMiniOverView {  // out to the whole world: AutoZoomOver
  static constexpr int cmd = Cinematic_CMD_ZoomInToMiniOverView;
  bool Run() const;
};
struct OverViewFocusPlayer {  // there, to his city: OverallViewFocusPlayer
  static constexpr int cmd = Cinematic_CMD_OverViewFocusPlayer;
  bool Run() const;
};
struct ZoomToNormalWildMapView {  // from there down to his city: AutoZoomToNormalOver
  static constexpr int cmd = Cinematic_CMD_ZoomToNormalWildMapView;
  bool Run() const;
};

// Let WaitingEvent follow: the gesture reports the event, or else the time that the player has for it.
struct ShowGestureMaskPage {
  static constexpr int cmd = Cinematic_CMD_ShowGestureMaskPage;
  int gesture = GESTURE_MASK_PAGE_FOR_CLICK;
  int event = 0;
  double seconds = 0;
  bool Run() const;
};
struct CloseGestureMaskPage {
  static constexpr int cmd = Cinemtaic_CMD_CloseGesutreMaskPage;
  bool Run() const;
};

// The page that covers the map keeps all touches for itself, until it lets them through.
struct ShowTrailerSkip {
  static constexpr int cmd = Cinematic_CMD_ShowTrailerSkip;
  bool Run() const;
};
struct SetTrailerSkipPenetrate {
  static constexpr int cmd = Cinematic_CMD_SetTrailerSkipPenetrate;
  bool block = false;
  bool Run() const;
};

struct ShowOverallViewLand {  // whose the land is, in the picture of the whole world
  static constexpr int cmd = Cinematic_CMD_ShowOverallViewLand;
  bool Run() const;
};
struct SetPlayerCityLand {
  static constexpr int cmd = Cinematic_CMD_SetPlayerCityLand;
  bool Run() const;
};

// A text that closes by itself when there was time to read it.
struct OpenTextTipsWidthSkipTime {
  static constexpr int cmd = Cinematic_CMD_OpenTextTipsWidthSkipTime;
  std::string text;  // a key
  bool Run() const;
};
struct WaitingForTextTipsClose {
  static constexpr int cmd = Cinemtaic_CMD_WaitingForTextTipsClose;
  bool Run() const;
};

struct EnterFirstGeneralBattle {  // the end of the trailer
  static constexpr int cmd = Cinematic_CMD_EnterFirstGeneralBattle;
  bool Run() const;
};

}  // namespace cinematic
