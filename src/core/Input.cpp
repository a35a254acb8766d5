/*
 * Passes the switches for single touch and multi-touch on to the host's screen.
 */
#include "core/Input.h"

#include "host/Screen.h"

void Util_SetTouchEnable(bool enable) { zgame::Screen_SetSingleTouchEnabled(enable); }
void Util_SetMultiTouchEnable(bool enable) { zgame::Screen_SetMultiTouchEnabled(enable); }
