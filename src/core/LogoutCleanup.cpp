/*
 * Keeps one clear function per LogoutPlace in a sorted map, so the order of registration doesn't
 * matter and a second registration for a place replaces the first.
 */
#include "core/LogoutCleanup.h"

#include <map>

#include "core/UserRecords.h"
#include "host/Kept.h"

namespace {
Kept<std::map<LogoutPlace, void (*)()>> cleanUps;
}

void Logout_OnCleanUp(LogoutPlace place, void (*clear)()) { (*cleanUps)[place] = clear; }

void gamestate_Load_UIPerClear() {
  for (const auto& [place, clear] : *cleanUps) clear();
  GameCmdRecord_SaveData(true);
}
