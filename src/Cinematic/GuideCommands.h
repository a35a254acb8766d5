#pragma once
#include "Cinematic/GuideControl.h"
#include "Cinematic/Lock.h"
#include "Cinematic/Script.h"

// Script commands of guides. They point at controls, buildings and tiles, lock the rest of the screen, and wait for
// buildings. GuideWriter.h combines them into steps.
namespace cinematic {

// Points at something and locks the rest of the screen until `answered` is done. If the control disappears and comes back,
// or if a tap had no effect, it points at the control again.
struct Ask {
  static constexpr int cmd = Cinematic_CMD_Ask;
  Command points, answered;
  int taps = 5;  // number of taps elsewhere that end the guide; 0: the screen isn't locked
  bool Run() const;
};

// Wait until the control can be tapped, then point at it. The focusType is one of kPointWith... (Cinematic/Lock.h).
struct FocusPageControl {
  static constexpr int cmd = Cinematic_CMD_FocusPageControl;
  GuideControl control{};
  int focusType = kPointWithRing;
  bool Run() const;
};
struct FocusListControl {
  static constexpr int cmd = Cinematic_CMD_FocusListControl;
  GuideControl control{};
  int focusType = kPointWithRing;
  bool Run() const;
};
struct FocusCityBuildingPageControl {  // a button in the menu of a building, which opens first
  static constexpr int cmd = Cinematic_CMD_FocusCityBuildingPageControl;
  int buildingType = 0;
  GuideControl control{};
  bool Run() const;
};
struct FocusMapBuildingPageControl {  // a button in the open menu of a tile
  static constexpr int cmd = Cinematic_CMD_FocusMapBuildingPageControl;
  GuideControl control{};
  bool Run() const;
};
struct FocusBuildFloatButton {  // a button on the floating layer above a building: enMainCityTopFloat...
  static constexpr int cmd = Cinematic_CMD_FocusBuildFloatButton;
  int buildingType = 0, floatType = 0;
  bool Run() const;
};
struct FocusMapBuilding {  // a tile of the world map; doesn't wait
  static constexpr int cmd = Cinematic_CMD_FocusMapBuilding;
  int x = 0, y = 0;
  bool Run() const;
};
struct UnFocusPageControl {
  static constexpr int cmd = Cinematic_CMD_UnFocusPageControl;
  bool Run() const;
};

// Start a camera move and continue at once. The event after each name reports the end of the move.
struct FocusCityBuilding {  // Cinematic_WaitingEvent_CityBuildingMenuOpen
  static constexpr int cmd = Cinematic_CMD_FocusCityBuilding;
  int buildingType = 0;
  bool Run() const;
};
struct FocusCityBuildingOnly {  // Cinematic_WaitingEvent_FocusBuildingFinish
  static constexpr int cmd = Cinematic_CMD_FocusCityBuildingOnly;
  int buildingType = 0;
  bool Run() const;
};
struct FocusCityPos {  // Cinematic_WaitingEvent_CameraMoveEnd
  static constexpr int cmd = Cinematic_CMD_FocusCityPos;
  zgame::Point position{};
  bool Run() const;
};

struct LockFocusControl {  // everything except the control that the guide points at
  static constexpr int cmd = Cinematic_CMD_LockFocusControl;
  GuideLock lock{};
  bool Run() const;
};
struct UnLockFocusControl {
  static constexpr int cmd = Cinematic_CMD_UnLockFocusControl;
  bool Run() const;
};
struct LockScreen {
  static constexpr int cmd = Cinematic_CMD_LockScreen;
  GuideLock lock{};
  bool Run() const;
};
struct UnLockScreen {
  static constexpr int cmd = Cinematic_CMD_UnLockScreen;
  bool Run() const;
};

struct WaitingForBuildFloatButtonShow {  // also done if the building has no work that could show the button
  static constexpr int cmd = Cinematic_CMD_WaitingForBuildFloatButtonShow;
  int buildingType = 0, floatType = 0;
  bool Run() const;
};
struct WaitingForBuildWorkEnd {  // until the building is complete or its new soldiers are collected
  static constexpr int cmd = Cinematic_CMD_WaitingForBuildWorkEnd;
  int buildingType = 0, floatType = 0;
  bool Run() const;
};

struct WaitingForMCBuildingCreateOK {  // until the building is complete
  static constexpr int cmd = Cinematic_CMD_WaitingForMCBuildingCreateOK;
  int buildingType = 0;
  bool Run() const;
};

struct SignPageAsGuide {  // tells the training page that a guide opens it; has no effect on other pages
  static constexpr int cmd = Cinematic_CMD_SignPageAsGuide;
  std::string page{};
  bool Run() const;
};
struct LockPageListSlide {  // the player can't scroll the list any more
  static constexpr int cmd = Cinematic_CMD_LockPageListSlide;
  GuideControl list{};
  bool Run() const;
};
struct SetWidgetTouchEnable {
  static constexpr int cmd = Cinematic_CMD_SetWidgetTouchEnable;
  GuideControl control{};
  bool touchEnable = true;
  bool Run() const;
};

}  // namespace cinematic
