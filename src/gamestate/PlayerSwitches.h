#pragma once

// The player's options. The caller must save music, sound and the red dot in the game record.
void Util_SetMusicEnable(bool on);
bool Util_IsMusicEnable();
void Util_SetSoundEffectEnable(bool on);
bool Util_IsSoundEffectEnable();
void Util_SetTaskRedBarEnable(bool on);  // shows the red dot of the recommended task, but not on the world map
bool Util_IsTaskRedBarEnable();
void Util_SetAPEnable(bool on);  // whether the main menu bar shows the action points
bool Util_IsAPEnable();
void Util_SetSpearEnable(bool on);  // whether the main menu bar shows the spear points
bool Util_IsSpearEnable();

// Whether other players see the player's VIP level in the chat.
void Util_SetVipDisplayEnable(bool shown);
bool Util_IsVipDisplayEnable();
