#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "host/DataManager.h"
#include "host/Held.h"

namespace protocol {
class ProSkin;
}

// The look of the player's city: 100 times the skin and its level; 0 until the server has told.
extern int g_curSelSkinID;

void Skin_ReqSkinList();                // opens their page
void SkinSystem_ReqSkinListViaEvent();  // the same at the first one that the sale offers
void Skin_JustReqSkinList();            // asks for the skins that are owned and on sale, unless they are known
std::optional<int> SkinSystem_FindExistSkin(int skinID);      // its level, if it is owned; by the server's list
Held<protocol::ProSkin> SkinSystem_IsIapPkgSkin(int skinID);  // how it is sold, if it is

// A skin as its page shows it: its next level stands in the next row of DataFileSkin.
struct CitySkin {
  int skinID = 0, level = 0;
  bool isOwn = false, isEvent = false, isRead = true;
  Held<protocol::ProSkin> sale{};  // its packs, while it can be bought

  explicit operator bool() const { return skinID != 0; }
  int id() const { return skinID * 100 + level; }
  zgame::DataRow row() const;
};
const std::vector<CitySkin>& SkinSystem_GetSkins();  // those of the sale come first
CitySkin SkinSystem_GetSkinData(int id);             // by its row; an empty one when none is shown so
void SkinSystem_AddSkinData(int id, bool own, bool isEvent, int index = 0);  // at that place, counted from 1; 0: last
std::pair<int, bool> SkinSystem_RemoveSkinData(int id);                      // the place and isEvent; 0 when it wasn't there
void SkinSystem_LoadSkinFileData();                                          // makes the list from what the server told
void SkinSystem_AddListSkin(const zgame::DataRow& row);                      // if the list shows the skin at that level
bool SkinSystem_SortSkinList(const CitySkin& one, const CitySkin& other);

// Requests
void SkinSystem_Use(const CitySkin& skin);
void SkinSystem_Raise(const CitySkin& skin, int way);  // 0 or 1: which of two costs; one that isn't owned is composed
void SkinSystem_Decompose(int item, int count);        // pieces
void SkinSystem_Read(int skinID);                      // the player has seen an offer
