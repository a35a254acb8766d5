#pragma once
#include "Cinematic/GuideControl.h"
#include "Cinematic/Lock.h"
#include "Cinematic/Script.h"

// What a guide shows the player, and what it leaves him to touch. GuideWriter.h puts them together to steps.
namespace cinematic {

// What it asks of him: it points at something, and locks the screen around it, until he has done it. Whenever that comes
// back, or was touched in vain, it is pointed at again.
struct Ask {
  static constexpr int cmd = Cinematic_CMD_Ask;
  Command points, answered;
  int taps = 5;  // beside it, until he is rid of the guide; 0: nothing is locked
  bool Run() const;
};

// They wait for the control. The number is that of the look: Cinematic/Focus.h.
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
struct FocusCityBuildingPageControl {  // of the menu of that building, which opens
  static constexpr int cmd = Cinematic_CMD_FocusCityBuildingPageControl;
  int buildingType = 0;
  GuideControl control{};
  bool Run() const;
};
struct FocusMapBuildingPageControl {  // of the open menu of a place on the map
  static constexpr int cmd = Cinematic_CMD_FocusMapBuildingPageControl;
  GuideControl control{};
  bool Run() const;
};
struct FocusBuildFloatButton {  // above a building: enMainCityTopFloat...
  static constexpr int cmd = Cinematic_CMD_FocusBuildFloatButton;
  int buildingType = 0, floatType = 0;
  bool Run() const;
};
struct FocusMapBuilding {  // a tile of the world map
  static constexpr int cmd = Cinematic_CMD_FocusMapBuilding;
  int x = 0, y = 0;
  bool Run() const;
};
struct UnFocusPageControl {
  static constexpr int cmd = Cinematic_CMD_UnFocusPageControl;
  bool Run() const;
};

// The camera sets out, and the script goes on.
struct FocusCityBuilding {  // CityBuildingMenuOpen
  static constexpr int cmd = Cinematic_CMD_FocusCityBuilding;
  int buildingType = 0;
  bool Run() const;
};
struct FocusCityBuildingOnly {  // FocusBuildingFinish
  static constexpr int cmd = Cinematic_CMD_FocusCityBuildingOnly;
  int buildingType = 0;
  bool Run() const;
};
struct FocusCityPos {  // CameraMoveEnd
  static constexpr int cmd = Cinematic_CMD_FocusCityPos;
  zgame::Point position{};
  bool Run() const;
};

struct LockFocusControl {  // all but the control pointed at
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

struct WaitingForBuildFloatButtonShow {  // or until its work has ended without
  static constexpr int cmd = Cinematic_CMD_WaitingForBuildFloatButtonShow;
  int buildingType = 0, floatType = 0;
  bool Run() const;
};
struct WaitingForBuildWorkEnd {  // it is built, or its soldiers are fetched
  static constexpr int cmd = Cinematic_CMD_WaitingForBuildWorkEnd;
  int buildingType = 0, floatType = 0;
  bool Run() const;
};

struct WaitingForMCBuildingCreateOK {  // it stands
  static constexpr int cmd = Cinematic_CMD_WaitingForMCBuildingCreateOK;
  int buildingType = 0;
  bool Run() const;
};

struct SignPageAsGuide {  // the page learns that a guide has opened it
  static constexpr int cmd = Cinematic_CMD_SignPageAsGuide;
  std::string page{};
  bool Run() const;
};
struct LockPageListSlide {  // the list can't be scrolled any more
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
