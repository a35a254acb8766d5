#pragma once
#include <cstdint>
#include <vector>

#include "Enum/DataFile.h"
#include "Enum/Halidom.h"
#include "UISystem/Changed.h"
#include "core/GameData.h"

// The treasures: whatever page shows one reads it here, by its ID.
struct Treasure {
  int id = 0;  // 0: there is no such treasure
  int level = 1, star = 1;
  int64_t exp = 0;  // toward the next level
  bool own = false, favourite = false, isNew = false;
  zgame::DataRow row;  // of DataFileTreasureBase; none when this version doesn't know it

  int quality() const { return row.GetInt("Type"); }  // 3 to 7
  explicit operator bool() const { return id != 0; }
};
Treasure Treasure_Get(int id);             // one that the player lacks is as it would be new
std::vector<int> Treasure_List(int kind);  // ENUM_HALIDOM_OWN..., in order; the ones not owned can't be composed yet
std::vector<int> Treasure_Sort(const std::vector<int>& treasures);  // favourites, then by quality, stars, level and ID
extern Changed Treasures_Changed;

ItemCount Treasure_Pieces(const zgame::DataRow& treasure);  // that make it
bool Treasure_HasPieces(const zgame::DataRow& treasure);    // the player owns them

// As the server tells of one: a BaseTitanInfo or a HalidomInfo.
template <class Info>
Treasure Treasure_Of(const Info& info) {
  return {info.id(), info.level(),       info.starlv(), info.exp(),
          true,      info.status() == 1, false,         GetGameData(DataFileTreasureBase, info.id())};
}
void Halidom_UpdateHalidomData(const Treasure& treasure);
void Treasure_SetFavourite(int id, bool favourite);
void Halidom_GetViewDataNew(int id);  // the player has seen it

// Opens the page of all treasures once their list is there, and the raffle that belongs to the event, if one is given.
void Halidom_ListReq(int eventType = 0);
void Treasure_AskList();  // without any page
void Halidom_OpenHalidom();
void Halidom_ClearData();  // the page has closed
void EventGotoType();      // back to the event from which the player came

extern bool m_lotterygain;  // what the next list adds came from the raffle, and is marked as new
