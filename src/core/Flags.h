#pragma once
#include <cstdint>

// Integers whose bits are flags. Positions start at 0.
bool Util_CheckFlag(int64_t flags, int position);
int64_t Util_AddFlag(int64_t flags, int position);
int64_t Util_RemoveFlag(int64_t flags, int position);
bool Util_GetNotFlag(int position);  // returns whether the option at this position of g_notFlags is on
void Util_SetNotFlag(int position, bool on);
bool Util_CheckHasUserMisc(int position);  // checks a flag of the account: USER_MISC_BIT_...
