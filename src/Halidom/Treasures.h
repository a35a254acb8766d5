#pragma once
#include <cstdint>
#include <vector>

#include "Enum/DataFile.h"
#include "Enum/Halidom.h"
#include "UISystem/Changed.h"
#include "core/GameData.h"

// Treasures give the player bonuses. All pages read them here by ID.
struct Treasure {
  int id = 0;  // 0 for an unknown treasure
  int level = 1, star = 1;
  int64_t exp = 0;  // since the last level
  bool own = false, favourite = false, isNew = false;
  zgame::DataRow row;  // a row of DataFileTreasureBase; empty if this version doesn't have it

  int quality() const { return row.GetInt("Type"); }  // 3 to 7
  explicit operator bool() const { return id != 0; }
};
Treasure Treasure_Get(int id);             // a treasure that the player doesn't own has level 1 and one star
std::vector<int> Treasure_List(int kind);  // ENUM_HALIDOM_OWN, ..._READYTOCOMPOSE or ..._NOTOWN (too few fragments); sorted
// Sorts favorites first, then by quality, stars, level and ID, the highest first.
std::vector<int> Treasure_Sort(const std::vector<int>& treasures);
extern Changed Treasures_Changed;

ItemCount Treasure_Pieces(const zgame::DataRow& treasure);  // the fragments that compose it
bool Treasure_HasPieces(const zgame::DataRow& treasure);    // returns whether the player has enough fragments

// Converts a BaseTitanInfo or HalidomInfo from the server.
template <class Info>
Treasure Treasure_Of(const Info& info) {
  return {info.id(), info.level(),       info.starlv(), info.exp(),
          true,      info.status() == 1, false,         GetGameData(DataFileTreasureBase, info.id())};
}
void Halidom_UpdateHalidomData(const Treasure& treasure);
void Treasure_SetFavourite(int id, bool favourite);
void Halidom_GetViewDataNew(int id);  // removes the mark of a new treasure

// Requests the list of treasures, then opens their page. If eventType has a chest in the lottery, the lottery opens too.
void Halidom_ListReq(int eventType = 0);
void Treasure_AskList();  // requests the list without opening the page
void Halidom_OpenHalidom();
void Halidom_ClearData();  // call when the page has closed: no treasure is marked as new any more
void EventGotoType();      // returns to the event from which the player came, if any

extern bool m_lotterygain;  // new treasures in the next list come from the lottery, and are marked as new
