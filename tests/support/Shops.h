#pragma once
#include <optional>

#include "core/Module.h"

void Modules_LeaveOut(std::optional<ModuleGroup> group);

// While it exists, a game that starts has no stand-in pages, like the released game. Their functions exist, but their
// modules aren't initialized.
struct Shops {
  Shops() { Modules_LeaveOut(ModuleGroup::Pages); }
  ~Shops() { Modules_LeaveOut({}); }
};
