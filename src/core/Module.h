#pragma once

// Sets the initial state of a module and registers its message handlers. The block runs at the start and after every logout:
//   MODULE(Events, Tavern) {
//     state = {};
//     HANDLE(TAVERN_LIST_NTF, Tavern_TAVERN_LIST_NTF);
//   }
#define MODULE(group, name)                                                            \
  static void name##_Initialise();                                                     \
  static const ModuleEntry name##_entry(ModuleGroup::group, #name, name##_Initialise); \
  static void name##_Initialise()

// In the order in which they load. The modules of a group load in the order of their names.
enum class ModuleGroup { Core, Account, UISystem, Maps, States, Pages, Features, Events, Messages };

struct ModuleEntry {
  ModuleEntry(ModuleGroup group, const char* name, void (*initialise)());
};

// Runs all MODULE blocks again, at a logout. This resets the modules.
void reload_script_files();

// Restores the state at the first start on a new device: resets all Kept values, then runs all MODULE blocks.
void FreshGame();
