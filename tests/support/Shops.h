#pragma once
#include <optional>

#include "core/Module.h"

void Modules_LeaveOut(std::optional<ModuleGroup> group);

// While it lives, games that start have no plain pages, as in the shops: their operations are there, but nothing that they
// ask the game for when they load.
struct Shops {
  Shops() { Modules_LeaveOut(ModuleGroup::Pages); }
  ~Shops() { Modules_LeaveOut({}); }
};
