#pragma once
#include "host/Widget.h"

namespace zgame {

class Page;

Size Screen_GetVisibleSize();

// What stands on the current map hangs here: drawn under the pages, touched where no page covers it.
Node Screen_GetMapNode();

// A player's finger on a widget: brings it into view in the lists around it, then touches the screen where it shows.
// False, and nothing is touched, when it can't get there: hidden, covered, off the screen, switched off.
bool Screen_Tap(const Node& widget);
bool Screen_CanTap(const Node& widget);   // whether it would get there; scrolls and touches nothing
bool Screen_IsAtHand(const Node& area);   // the same for whatever stands in a list, or on the map
bool Screen_Answers(const Node& widget);  // whether the game does something when it is tapped
bool Screen_TapAt(Point point);
bool Screen_TapMap(Point onMap);             // after moving the map there; false when pages cover it
bool Screen_TouchBegin(const Node& widget);  // and stay down until
bool Screen_Swipe(const Node& widget, Point by);
bool Screen_Pinch();  // two fingers on the map; false while the game takes only one
// The player's other doings. False when he can't reach the widget.
bool Screen_Type(const Node& editBox, std::string_view text);
bool Screen_Slide(const Node& slider, int percent);
bool Screen_Scroll(const Node& view, double percent);               // a list, along its direction
bool Screen_TapLink(const Node& richText, std::string_view shown);  // the link that shows as this text
// What a touch at the widget's place would reach.
Node Screen_Hit(const Node& widget);

// A key of the device. The back key closes what lies on top, wherever the player has pages before him. The game hears of it
// when there is none, or when that page stays, and of all other keys.
enum : int { Key_Back = 6, Key_R = 'R' };
void Screen_ReleaseKey(int key);
Page Screen_GetTopPage();  // the uppermost one that the player could touch

// The switches of the touch dispatcher: all touches, single ones, several at once.
void Screen_SetTouchEnabled(bool enabled);
bool Screen_IsTouchEnabled();
void Screen_SetSingleTouchEnabled(bool enabled);
void Screen_SetMultiTouchEnabled(bool enabled);
void Screen_SetMapMovable(bool movable);  // by the player's finger

// A step of everything that moves by itself: actions, timelines, effects, count-downs, turning pages.
void Scene_Update(double seconds);

}  // namespace zgame
