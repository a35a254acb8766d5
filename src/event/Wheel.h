#pragma once
#include <vector>

#include "UISystem/UIManager.h"
#include "host/Action.h"

// A wheel of prizes: a light runs round it and rests on what was won. The page has the places Prize1, Prize2... and beside
// them the control Light, which stands on one of them. Only one wheel is open at a time.

void Wheel_Rest(const Page& page, int place);  // the light stands there

// From the request until the light rests, or the draw is refused, the page leaves the wheel as it is: the server tells of
// the prize before the player may see it.
bool Wheel_IsDrawn();

// The light takes that way, ever slower; the pause is that of an even pace, in seconds. Nothing can be touched meanwhile.
// What follows comes also when the page closes.
void Wheel_Spin(const Page& page, std::vector<int> way, double pause, Action ended);
void Wheel_GoNext();  // the next step of the way at once; nothing when no light runs
void Wheel_End();     // as if it had come to its end

enum : int { kLightRuns = 1, kLightWins, kLightRests };
void Wheel_ShowLight(const Page& page, int effect);  // where the light stands

void Wheel_GetMore(const Page& page, int packEvent);  // tickets: the page gives way to that event, if it runs
