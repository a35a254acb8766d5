#pragma once
#include "host/Widget.h"

// The screen as the player sees and touches it. Tests and the terminal play the game with these functions.
namespace zgame {

class Page;

Size Screen_GetVisibleSize();

// Returns the parent of all objects on the current map. They are drawn behind the pages and can be tapped where no page
// covers them.
Node Screen_GetMapNode();

// Taps a widget as a player would: scrolls the lists around it until it is visible, then touches it. Returns false if the
// player can't reach it, for example because it is hidden, covered or disabled.
bool Screen_Tap(const Node& widget);
bool Screen_CanTap(const Node& widget);   // whether Screen_Tap would reach it; scrolls and touches nothing
bool Screen_IsAtHand(const Node& area);   // whether the player can touch a list or the map: it is visible and not covered
bool Screen_Answers(const Node& widget);  // whether it has a touch handler
bool Screen_TapAt(Point point);
bool Screen_TapMap(Point onMap);             // moves the map there first; false if the map is covered or locked
bool Screen_TouchBegin(const Node& widget);  // keeps the finger down until Screen_TouchEnd
void Screen_TouchEnd();
bool Screen_Swipe(const Node& widget, Point by);
bool Screen_Pinch();  // two fingers on the map; false if such touches are disabled
// Other input. These return false if the player can't reach the widget.
bool Screen_Type(const Node& editBox, std::string_view text);
bool Screen_Slide(const Node& slider, int percent);
bool Screen_Scroll(const Node& view, double percent);               // 0: the start of the list, 100: its end
bool Screen_TapLink(const Node& richText, std::string_view shown);  // taps the link with this text
// Returns the topmost widget that takes the touch at the point where a player would touch `widget`.
Node Screen_Hit(const Node& widget);

// Releases a key of the device. This has no effect while all touches are disabled. The back key closes or hides the top
// page. Gamelogic_keyKeyBoardReleaseCallBack handles all other keys, and the back key if there is no page that it can close,
// or if the top page is a dialog or stays open. While a page above the dialogs covers the screen, the back key has no
// effect.
enum : int { Key_Back = 6, Key_R = 'R' };
void Screen_ReleaseKey(int key);
Page Screen_GetTopPage();  // the topmost page that the player can touch

// Enable or disable all touches, those with one finger, and those with several.
void Screen_SetTouchEnabled(bool enabled);
bool Screen_IsTouchEnabled();
void Screen_SetSingleTouchEnabled(bool enabled);
void Screen_SetMultiTouchEnabled(bool enabled);
void Screen_SetMapMovable(bool movable);  // whether the player can drag the map

// Advances the widgets that change by themselves: animations, effects, countdowns, and page views that turn their pages.
void Scene_Update(double seconds);

}  // namespace zgame
