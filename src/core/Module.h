#pragma once

// A module's first state, and the handlers of its messages. It runs when the game starts and again after every logout:
//   MODULE(Events, Tavern) {
//     state = {};
//     HANDLE(TAVERN_LIST_NTF, Tavern_TAVERN_LIST_NTF);
//   }
#define MODULE(group, name)                                                            \
  static void name##_Initialise();                                                     \
  static const ModuleEntry name##_entry(ModuleGroup::group, #name, name##_Initialise); \
  static void name##_Initialise()

// In the order of loading. Inside a group they load by name.
enum class ModuleGroup { Core, Account, UISystem, Maps, States, Pages, Features, Events, Messages };

struct ModuleEntry {
  ModuleEntry(ModuleGroup group, const char* name, void (*initialise)());
};

// At a logout: gives every module its first state again and registers its handlers.
void reload_script_files();

// A game as it is on its first start: nothing kept, every module loaded.
void FreshGame();
