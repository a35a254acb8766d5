#include "gamestate/modules.h"

#include "core/UserRecords.h"
#include "host/Kept.h"

namespace {
enum AtLogout { Stays, Again };

struct Module {
  const char* name;
  void (*load)();
  AtLogout atLogout;
};

// In the order of loading: a module stands below those whose tables it fills.
const Module kModules[] = {
    {"UserRecords", UserRecords_Load, Again},
};
}  // namespace

void Modules_LoadAll() {
  for (const Module& module : kModules) module.load();
}

void Modules_ReloadAtLogout() {
  for (const Module& module : kModules) {
    if (module.atLogout == Again) module.load();
  }
}

void FreshGame() {
  zgame::ResetKeptValues();
  Modules_LoadAll();
}
