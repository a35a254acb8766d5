#pragma once

// What the player switched on and off. Options live for the run; who changes one on a page also writes it down.
void Util_SetMusicEnable(bool on);
bool Util_IsMusicEnable();
void Util_SetSoundEffectEnable(bool on);
bool Util_IsSoundEffectEnable();
void Util_SetTaskRedBarEnable(bool on);  // the bar stays away from the world map
bool Util_IsTaskRedBarEnable();
void Util_SetAPEnable(bool on);  // action points
bool Util_IsAPEnable();
void Util_SetSpearEnable(bool on);  // rebel points
bool Util_IsSpearEnable();

// Whether pages show VIP marks; the player may hide his own.
void Util_SetVipDisplayEnable(bool shown);
bool Util_IsVipDisplayEnable();
