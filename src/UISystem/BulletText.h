#pragma once
#include <functional>
#include <string>

#include "UISystem/Widgets.h"

// One-line messages that run across the screen in lanes and never overlap. A text that finds no free lane waits.

constexpr int g_BulletTextSys_Type_PersonArena = 1;

// The page moves the text across the screen at that height within that time, and removes it.
using BulletText = std::function<void(RichText text, double posY, double seconds)>;

// False when the band has no height.
bool BulletTextSystem_InitData(int type, double secondsPerPixel, double fontSize, double startPosY, double endPosY,
                               BulletText show);
bool BulletTextSystem_ShotText(int type, const std::string& text);  // true when it started at once
void BulletTextSystem_Update();                                     // once a second: starts one that waits, of each type
void BulletTextSystem_ClearData(int type);
