#pragma once
#include <functional>
#include <string>

#include "UISystem/Widgets.h"

// One-line messages that cross the screen in lanes and never overlap. A text waits until a lane is free.

constexpr int g_BulletTextSys_Type_PersonArena = 1;

// Moves the text across the screen at the height posY within the given seconds, then removes it. The page provides it.
using BulletText = std::function<void(RichText text, double posY, double seconds)>;

// Prepares the lanes between two heights of the screen. Returns false if there is no space between them.
bool BulletTextSystem_InitData(int type, double secondsPerPixel, double fontSize, double startPosY, double endPosY,
                               BulletText show);
bool BulletTextSystem_ShotText(int type, const std::string& text);  // returns true if the text started at once
void BulletTextSystem_Update();  // runs once a second: starts the next waiting text of each type
void BulletTextSystem_ClearData(int type);
