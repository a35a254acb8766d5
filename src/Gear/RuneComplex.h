#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

#include "protobuf/item.pb.h"

// Three runes of one type and quality become one of the next quality.

// With the type, and the quality of the rune that the player came from; 0 keeps what the page showed.
void Rune_OpenRuneRuneComplex(int filterType = 0, int filterQuality = 0);
void Rune_RefreshRuneComplex();
std::vector<protocol::RuneInfo> Rune_GetCompRuneByPosAndQuality();  // that could still be chosen
void Rune_OpenRuneCompSelectPop(const std::vector<protocol::RuneInfo>& runes, int slot);
void Rune_OpenMayAppearRune();

// What was chosen.
struct RuneMix {
  bool isAlike = false;                   // three of one kind
  std::vector<protocol::RuneInfo> kinds;  // one of each; none until there are three
};
RuneMix Rune_FinishRune();
void Rune_ClearCompData();
void Rune_RestComplexData();                               // all of it can be chosen again
void Rune_AddComplexData(const protocol::RuneInfo& rune);  // so can this one

// The first item of each kind.
template <class List, class Key>
List Rune_Unique(const List& items, Key key) {
  List first;
  for (const auto& item : items)
    if (std::ranges::find(first, std::invoke(key, item), key) == first.end()) first.push_back(item);
  return first;
}
