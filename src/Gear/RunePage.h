#pragma once
#include <cstdint>
#include <vector>

namespace protocol {
class RuneInfo;
}
namespace zgame {
class Node;
}

// A rune hole in a piece of gear, and the type of the runes that fit.
struct RuneHole {
  int64_t protoID = 0;
  int gearType = 0, hole = 0, runeType = 0;
};

// The page that lists the runes for a hole. uuid: the rune that is selected first.
void Rune_OpenPage(int64_t uuid, const RuneHole& hole);
void Rune_ClosePage();
void Rune_SelectInHole();     // selects the rune in the hole, or else the first one
void Rune_RestDefaultData();  // forgets the hole and the selected rune
// Returns the runes on the page: first the one in the hole, then all others of the type, and last a cell for composing
// runes. Selects the first rune if the selected one isn't in the list.
std::vector<protocol::RuneInfo> Rune_GetRuneListByPos(int type);

// Refresh the page or a part of it.
void Rune_RefreshRunePage(bool focus);
void Rune_RefreshPos();
void Rune_SetRuneItemPanel(const zgame::Node& cell, const protocol::RuneInfo& rune);
void Rune_RefreshRuneChoosePanel();
void Rune_ShowDetailInfoPanel();
void Rune_RefreshDetailInfoPanel();
void Rune_HideDetailInfoPanel();
void Rune_UpdateRuneData();  // refreshes the whole page
