/*
 * Keeps one action for the arrival at the world map and runs it at most once.
 */
#include "gamestate/EnterFunc.h"

#include <utility>

#include "host/Kept.h"

namespace {
Kept<Action> atWorldMap;

bool Run(Kept<Action>& waiting) {
  // Empties the slot first, so an action that sets a successor doesn't lose it.
  const Action action = std::exchange(*waiting, {});
  if (action) action();
  return action != nullptr;
}
}  // namespace

void gamestate_worldmapstate_SetEnterFunc(Action atEntry) { atWorldMap = std::move(atEntry); }
bool gamestate_worldmapstate_MistOpenEndEnterFuncExecute() { return Run(atWorldMap); }
