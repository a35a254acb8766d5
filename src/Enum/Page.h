#pragma once

// How a page comes in.
enum : int {
  EUIOpenAction_None,
  EUIOpenAction_Enlarge,
  EUIOpenAction_MoveIn_Left,
  EUIOpenAction_MoveIn_Right,
  EUIOpenAction_MoveIn_Top,
  EUIOpenAction_MoveIn_Bottom,
  EUIOpenAction_FadeIn,
  EUIOpenAction_Move_Right_Left,
};

// How a page goes.
enum : int {
  EUICloseAction_None,
  EUICloseAction_Lessen,
  EUICloseAction_MoveOut_Left,
  EUICloseAction_MoveOut_Top,
  EUICloseAction_MoveOut_Bottom,
  EUICloseAction_FadeOut,
  EUICloseAction_FlyToPackage,
};

// What holds while a page is open; a page carries any number of them.
enum : int {
  EUIWidgetFlag_HideUnderPage = 1 << 0,        // the pages under it are hidden
  EUIWidgetFlag_HideMapLevel = 1 << 1,         // the map is hidden
  EUIWidgetFlag_NeedHideMainMenuBar = 1 << 2,  // the main menu bar is hidden
  EUIWidgetFlag_NotCloseAnyWay = 1 << 3,       // it stays when the pages of its layer are closed
  EUIWidgetFlag_BlockMultiTouch = 1 << 4,      // one finger at a time
  EUIWidgetFlag_HasUIAction = 1 << 5,          // its open action still runs
  EUIWidgetFlag_KeepOnBack = 1 << 6,           // the back key doesn't close it: it waits for an answer
};

// What a scroll view reports.
enum : int {
  UISCROLLVIEW_SCROLL_TO_TOP,
  UISCROLLVIEW_SCROLL_TO_BOTTOM,
  UISCROLLVIEW_SCROLL_TO_LEFT,
  UISCROLLVIEW_SCROLL_TO_RIGHT,
  UISCROLLVIEW_SCROLLING,
  UISCROLLVIEW_BOUNCE_TOP,
  UISCROLLVIEW_BOUNCE_BOTTOM,
  UISCROLLVIEW_BOUNCE_LEFT,
  UISCROLLVIEW_BOUNCE_RIGHT,
  UISCROLLVIEW_CONTAINER_MOVED,
  UISCROLLVIEW_SCROLL_END,
  UISCROLLVIEW_SCROLLVELOCITY_START,
  UISCROLLVIEW_SCROLLVELOCITY_ZERO,
};
