#pragma once
#include <optional>
#include <string>

#include "Cinematic/Script.h"
#include "Enum/Cinematic.h"
#include "host/Geometry.h"

// Script commands for the trailer. They move the camera, show texts and ask the player for the first gestures. A command
// that moves the camera reports its end with the event in its comment (Enum/Guide.h).

// Shows a finger that makes the gesture, at the given point or in the middle of the screen.
void Cinematic_OpenGestureMaskPage(int gesture, std::optional<zgame::Point> at = {});
void Cinematic_ContinueWaitTimeEnd();  // called when the time for the gesture is over; the scene continues

namespace cinematic {

// Enable or disable touches: SetMultiTouchEnable those with several fingers, SetDeviceTouchEnable those with one finger.
// EnableTouchEventDispatcher ends a lock of all touches. It allows several fingers only if `multiTouch` is true.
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
// Zooms in to the player's city on the world map; reports its end with Cinematic_WaitingEvent_AutoZoomToNormalOver.
struct ZoomToNormalWildMapView {
  static constexpr int cmd = Cinematic_CMD_ZoomToNormalWildMapView;
  bool Run() const;
};

// Shows a gesture to the player. WaitingEvent must follow: `event` is reported by the gesture, or by the timeout if
// `seconds` isn't 0.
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

// Opens a page that covers the map and blocks its touches. SetTrailerSkipPenetrate changes that. If the server allows it,
// the page has a skip button.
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
