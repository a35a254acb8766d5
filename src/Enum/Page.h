#pragma once

// The animations that open a page.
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

// The animations that close a page.
enum : int {
  EUICloseAction_None,
  EUICloseAction_Lessen,
  EUICloseAction_MoveOut_Left,
  EUICloseAction_MoveOut_Top,
  EUICloseAction_MoveOut_Bottom,
  EUICloseAction_FadeOut,
  EUICloseAction_FlyToPackage,
};

// Flags that apply while a page is open. A page can have several.
enum : int {
  EUIWidgetFlag_HideUnderPage = 1 << 0,        // hides the pages below it on its layer
  EUIWidgetFlag_HideMapLevel = 1 << 1,         // hides the map
  EUIWidgetFlag_NeedHideMainMenuBar = 1 << 2,  // hides the main menu bar
  EUIWidgetFlag_NotCloseAnyWay = 1 << 3,       // stays open on the back key, and when all pages of its layer are closed
  EUIWidgetFlag_BlockMultiTouch = 1 << 4,      // allows only one finger at a time
  EUIWidgetFlag_HasUIAction = 1 << 5,          // the opening animation is still running
  EUIWidgetFlag_KeepOnBack = 1 << 6,           // the host doesn't close the page on the back key
};

// The events of a scroll view.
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
