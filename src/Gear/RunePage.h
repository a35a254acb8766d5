#pragma once
#include <cstdint>
#include <vector>

namespace protocol {
class RuneInfo;
}
namespace zgame {
class Node;
}

// A hole of a piece of gear, and the type of the runes that fit.
struct RuneHole {
  int64_t protoID = 0;
  int gearType = 0, hole = 0, runeType = 0;
};

// The runes for such a hole, one of them chosen.
void Rune_OpenPage(int64_t uuid, const RuneHole& hole);
void Rune_ClosePage();
void Rune_SelectInHole();     // the rune that sits in it, or none
void Rune_RestDefaultData();  // no hole, and no rune
// What the page lists: all runes of the type, that of the hole first, and at the end one that stands for making another.
std::vector<protocol::RuneInfo> Rune_GetRuneListByPos(int type);

// Repaints of its parts.
void Rune_RefreshRunePage(bool focus);
void Rune_RefreshPos();
void Rune_SetRuneItemPanel(const zgame::Node& cell, const protocol::RuneInfo& rune);
void Rune_RefreshRuneChoosePanel();
void Rune_ShowDetailInfoPanel();
void Rune_RefreshDetailInfoPanel();
void Rune_HideDetailInfoPanel();
void Rune_UpdateRuneData();  // all of them
