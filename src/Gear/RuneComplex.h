#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

#include "protobuf/item.pb.h"

// The page that composes three runes of one type and quality into one of the next quality.

// filterType, filterQuality: the type and quality of the runes to compose. 0 keeps the current filter.
void Rune_OpenRuneRuneComplex(int filterType = 0, int filterQuality = 0);
void Rune_RefreshRuneComplex();
std::vector<protocol::RuneInfo> Rune_GetCompRuneByPosAndQuality();  // the runes that fit the filter and aren't chosen yet
void Rune_OpenRuneCompSelectPop(const std::vector<protocol::RuneInfo>& runes, int slot);
void Rune_OpenMayAppearRune();

// The three chosen runes.
struct RuneMix {
  bool isAlike = false;                   // all three have the same ID
  std::vector<protocol::RuneInfo> kinds;  // one rune for each ID; empty until three are chosen
};
RuneMix Rune_FinishRune();
void Rune_ClearCompData();
void Rune_RestComplexData();                               // clears the choice
void Rune_AddComplexData(const protocol::RuneInfo& rune);  // removes this rune from the choice

// Returns the first item for each value of `key`.
template <class List, class Key>
List Rune_Unique(const List& items, Key key) {
  List first;
  for (const auto& item : items)
    if (std::ranges::find(first, std::invoke(key, item), key) == first.end()) first.push_back(item);
  return first;
}
