/*
 * Reads and changes single bits of integers, and applies this to the player's options and to the
 * account's flags. g_notFlags is inverted: a set bit means that the option is off, so a value of 0
 * has all options on.
 */
#include "core/Flags.h"

#include "Enum/AccountKey.h"
#include "core/AccountData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "host/AccountData.h"

bool Util_CheckFlag(int64_t flags, int position) { return flags >> position & 1; }
int64_t Util_AddFlag(int64_t flags, int position) { return flags | int64_t{1} << position; }
int64_t Util_RemoveFlag(int64_t flags, int position) { return flags & ~(int64_t{1} << position); }
bool Util_GetNotFlag(int position) { return !Util_CheckFlag(g_notFlags, position); }
void Util_SetNotFlag(int position, bool on) {
  // Turning off option 3 adds 8, and turning it on removes 8. The cast keeps 32 bits, so only
  // positions 0 to 31 survive.
  g_notFlags = static_cast<uint32_t>(on ? Util_RemoveFlag(g_notFlags, position) : Util_AddFlag(g_notFlags, position));
  SetGameRecordConf(RecordKey::notFlag, *g_notFlags);  // GetAccountInfo restores g_notFlags from this value
  SaveGameRecord();
}
bool Util_CheckHasUserMisc(int position) {
  return Util_CheckFlag(GetAccountData().GetInt64Param(Account::UserMisc), position);
}
