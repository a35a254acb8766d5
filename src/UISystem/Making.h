#pragma once
#include <functional>

#include "UISystem/Widgets.h"

// A step that composes items from others, or dissolves them.
struct Making {
  int from = 0, to = 0;
  int64_t need = 0;   // the number of `from` items for one step; 0 if it is impossible
  int64_t yield = 0;  // the number of `to` items from one step, if the page shows it
  bool breaksUp = false;
};
Making Making_Of(int itemId);  // how to compose one item

// Fills the controls From, To, FromCount and ToCount of a panel. Shows the button Single, or Once and All if the player has
// enough for two steps.
void UI_ShowMaking(const Node& panel, const Making& making, const std::function<void(int count)>& make);

// The page "UI/Gear_MaterialFunc". The player composes a material from materials of the next lower quality, or dissolves it
// into them. The last digit of a material's ID is its quality. Several features use the page; it belongs to the last one
// that opened it.
struct MaterialKind {
  const char *composeKey, *decomposeKey, *ownKey, *descriptionColumn;
  int line;      // the ID without its quality is a multiple of this
  bool browsed;  // each tab has its own selected quality, and a tap on an icon selects the quality above or below
  void (*ask)(int type, int itemId, int count);  // type 1 composes the items, MATERIAL_DECOMPOSE dissolves them
};
void MaterialPage_Open(const MaterialKind& kind, int itemId, bool compose);
void MaterialPage_Refresh(const MaterialKind& kind);
// Plays the effect after the server has composed or dissolved the items.
void MaterialPage_PlayMade(const MaterialKind& kind);
Making MaterialPage_Shown();
