#pragma once
#include <functional>

#include "UISystem/Widgets.h"

// Items that are made of others, or broken up into them.
struct Making {
  int from = 0, to = 0;
  int64_t need = 0;   // of the first, for one time; 0: it can't be done
  int64_t yield = 0;  // of the other, where that is told
  bool breaksUp = false;
};
Making Making_Of(int itemId);  // one of it, of so many others

// A panel has From and To with their FromCount and ToCount, and the buttons Single, or Once and All for who can do it twice.
void UI_ShowMaking(const Node& panel, const Making& making, const std::function<void(int count)>& make);

// The page "UI/Gear_MaterialFunc": materials of a line differ in the quality at the end of their IDs. The player makes one of
// some a quality below, or breaks it up into them. It belongs to the feature that opened it last.
struct MaterialKind {
  const char *composeKey, *decomposeKey, *ownKey, *descriptionColumn;
  int line;      // IDs of a line begin with a multiple of it
  bool browsed;  // each tab keeps a quality of its own, and touched icons lead to the next one
  void (*ask)(int type, int itemId, int count);  // 1 makes so many, MATERIAL_DECOMPOSE breaks them up
};
void MaterialPage_Open(const MaterialKind& kind, int itemId, bool compose);
void MaterialPage_Refresh(const MaterialKind& kind);
void MaterialPage_PlayMade(const MaterialKind& kind);  // the server has made them
Making MaterialPage_Shown();
