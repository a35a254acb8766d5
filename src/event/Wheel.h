#pragma once
#include <vector>

#include "UISystem/UIManager.h"
#include "host/Action.h"

// A wheel of prizes: a light moves around it and stops at the prize. The page has the controls Prize1, Prize2... and Light,
// which is placed on one of them. Only one wheel can spin at a time.

void Wheel_Rest(const Page& page, int place);  // places the light on a prize

// Returns true from the request of a draw until the light stops or the draw is refused. The page must not refresh the wheel
// meanwhile, because the server sends the new prizes before the player may see them.
bool Wheel_IsDrawn();

// Moves the light along `way`, slower and slower, and blocks touches. `pause` is the average time per step, in seconds.
// `ended` also runs if the page closes.
void Wheel_Spin(const Page& page, std::vector<int> way, double pause, Action ended);
void Wheel_GoNext();  // moves the light one step immediately, if it is moving
void Wheel_End();     // moves the light to the end of its way and runs `ended`

enum : int { kLightRuns = 1, kLightWins, kLightRests };
void Wheel_ShowLight(const Page& page, int effect);  // changes the effect of the light

// Closes the page and opens the event that sells tickets. If that event isn't in the list, it only shows a tip.
void Wheel_GetMore(const Page& page, int packEvent);
