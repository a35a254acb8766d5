#pragma once

// Whether pages show VIP marks; the player may hide his own.
void Util_SetVipDisplayEnable(bool shown);
bool Util_IsVipDisplayEnable();
