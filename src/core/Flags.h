#pragma once
#include <cstdint>

// Sets of bits, with positions from 0.
bool Util_CheckFlag(int64_t flags, int position);
int64_t Util_AddFlag(int64_t flags, int position);
int64_t Util_RemoveFlag(int64_t flags, int position);
bool Util_GetNotFlag(int position);  // an option kept in g_notFlags is on
void Util_SetNotFlag(int position, bool on);
bool Util_CheckHasUserMisc(int position);  // a bit of the account's flags: USER_MISC_BIT_...
