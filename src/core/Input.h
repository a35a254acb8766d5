#pragma once

// Allow or block touches on the whole screen, for scripted scenes and guides.
void Util_SetTouchEnable(bool enable = true);
void Util_SetMultiTouchEnable(bool enable = true);
