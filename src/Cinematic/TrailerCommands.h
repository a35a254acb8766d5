#pragma once
#include <optional>
#include <string>

#include "Cinematic/Script.h"
#include "Enum/Cinematic.h"
#include "host/Geometry.h"

// Script commands for the trailer. They zoom out step by step and ask the player for the first gestures. Each zoom and
// camera move reports its end with the event after its name (Enum/Guide.h), even if a map is missing.

// Shows a finger that makes the gesture, at the given point or in the middle of the screen.
void Cinematic_OpenGestureMaskPage(int gesture, std::optional<zgame::Point> at = {});
void Cinematic_ContinueWaitTimeEnd();  // the player's time for the gesture has run out, so the scene continues

namespace cinematic {

// Enable or disable touches. SetMultiTouchEnable is for several fingers, and SetDeviceTouchEnable for one finger.
// EnableTouchEventDispatcher enables all touches, but those with several fingers only if `multiTouch` is true.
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

struct ZoomInOutWildMap {  // reports its end with Cinematic_WaitingEvent_AutoZoomOver
  static constexpr int cmd = Cinematic_CMD_ZoomInOutWildMap;
  double scale = 1, seconds = 0;
  bool Run() const;
};
struct ZoomInToMiniOverView {  // shows the whole world; reports its end with Cinematic_WaitingEvent_AutoZoomOver
  static constexpr int cmd = Cinematic_CMD_ZoomInToMiniOverView;
  bool Run() const;
};
// Moves to the player's city; reports its end with Cinematic_WaitingEvent_OverallViewFocusPlayer.
struct OverViewFocusPlayer {
  static constexpr int cmd = Cinematic_CMD_OverViewFocusPlayer;
  bool Run() const;
};
// Returns to the normal view of the city; reports its end with Cinematic_WaitingEvent_AutoZoomToNormalOver.
struct ZoomToNormalWildMapView {
  static constexpr int cmd = Cinematic_CMD_ZoomToNormalWildMapView;
  bool Run() const;
};

// Shows a gesture to the player. WaitingEvent must follow: the event is reported by the gesture, or when the time is over.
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

// The page with the skip button covers the map and blocks its touches. SetTrailerSkipPenetrate changes that.
struct ShowTrailerSkip {
  static constexpr int cmd = Cinematic_CMD_ShowTrailerSkip;
  bool Run() const;
};
struct SetTrailerSkipPenetrate {
  static constexpr int cmd = Cinematic_CMD_SetTrailerSkipPenetrate;
  bool block = false;
  bool Run() const;
};

struct ShowOverallViewLand {  // shows the lands of the three gods on the map of the whole world
  static constexpr int cmd = Cinematic_CMD_ShowOverallViewLand;
  bool Run() const;
};
struct SetPlayerCityLand {
  static constexpr int cmd = Cinematic_CMD_SetPlayerCityLand;
  bool Run() const;
};

// Shows a text. WaitingForTextTipsClose waits until the player has read it, or closes it after 5 s.
struct OpenTextTipsWidthSkipTime {
  static constexpr int cmd = Cinematic_CMD_OpenTextTipsWidthSkipTime;
  std::string text;  // text key
  bool Run() const;
};
struct WaitingForTextTipsClose {
  static constexpr int cmd = Cinemtaic_CMD_WaitingForTextTipsClose;
  bool Run() const;
};

struct EnterFirstGeneralBattle {  // ends the trailer and loads the player's city, in spite of its name
  static constexpr int cmd = Cinematic_CMD_EnterFirstGeneralBattle;
  bool Run() const;
};

}  // namespace cinematic
