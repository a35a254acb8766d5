#pragma once

// Scripted scenes and guides block the screen and free it again.
void Util_SetTouchEnable(bool enable = true);
void Util_SetMultiTouchEnable(bool enable = true);
