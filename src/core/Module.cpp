#include "core/Module.h"

#include <map>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <string>

#include "host/Kept.h"
#include "host/Log.h"

namespace {
// A function, not a global: modules in other files may register before the globals of this file exist.
auto& Modules() {
  static std::map<std::pair<ModuleGroup, std::string>, void (*)()> modules;
  return modules;
}
std::optional<ModuleGroup> leftOut;
auto LoadedModules() {
  return Modules() | std::views::filter([](const auto& module) { return module.first.first != leftOut; });
}
}  // namespace

ModuleEntry::ModuleEntry(ModuleGroup group, const char* name, void (*initialise)()) {
  if (!Modules().emplace(std::pair(group, name), initialise).second)
    throw std::logic_error("Two modules have the name " + std::string(name));
}

// Keeps the modules of a group from loading. Only for tests, which declare this function themselves.
void Modules_LeaveOut(std::optional<ModuleGroup> group) { leftOut = group; }

void reload_script_files() {
  zgame::Log("[reload_script_files...]");
  for (const auto& [module, initialise] : LoadedModules()) {
    initialise();
    zgame::Log(module.second + "... done");
  }
  zgame::Log("[reload_script_files...done]");
}

void FreshGame() {
  zgame::ResetKeptValues();
  for (const auto& [module, initialise] : LoadedModules()) initialise();
}
