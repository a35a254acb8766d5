#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "host/DataManager.h"
#include "host/Held.h"

namespace protocol {
class ProSkin;
}

// The skin of the player's city, as 100 * skin ID + level. 0 until the server has sent it.
extern int g_curSelSkinID;

void Skin_ReqSkinList();                // requests the skins and opens their page
void SkinSystem_ReqSkinListViaEvent();  // opens the page at the first skin of the sale event
void Skin_JustReqSkinList();  // requests the skins that the player owns or can buy, unless the server's list is stored
std::optional<int> SkinSystem_FindExistSkin(int skinID);  // the level of a skin that the player owns, by the server's list
// Returns the packs with this skin, from the server's list. Empty if the skin isn't for sale.
Held<protocol::ProSkin> SkinSystem_IsIapPkgSkin(int skinID);

// A skin on the skin page, at its current level.
struct CitySkin {
  int skinID = 0, level = 0;
  bool isOwn = false, isEvent = false, isRead = true;
  Held<protocol::ProSkin> sale{};  // its packs, while the player can buy it

  explicit operator bool() const { return skinID != 0; }
  int id() const { return skinID * 100 + level; }
  zgame::DataRow row() const;
};
const std::vector<CitySkin>& SkinSystem_GetSkins();  // skins of the sale event are first
CitySkin SkinSystem_GetSkinData(int id);             // by CitySkin::id(); empty if the list doesn't contain it
// Adds a skin at a position of the list, starting at 1, or at the end for 0.
void SkinSystem_AddSkinData(int id, bool own, bool isEvent, int index = 0);
std::pair<int, bool> SkinSystem_RemoveSkinData(int id);  // its position and isEvent; position 0 if it wasn't in the list
void SkinSystem_LoadSkinFileData();  // fills the list from the skin table and the server's list, which is dropped then
void SkinSystem_AddListSkin(const zgame::DataRow& row);  // adds the skin if the list should show it at this level
bool SkinSystem_SortSkinList(const CitySkin& one, const CitySkin& other);

// ---- Requests
void SkinSystem_Use(const CitySkin& skin);
// Levels up a skin. `way` is 0 or 1 and chooses one of two costs. A skin that the player doesn't own is composed.
void SkinSystem_Raise(const CitySkin& skin, int way);
void SkinSystem_Decompose(int item, int count);  // dissolves fragments
void SkinSystem_Read(int skinID);                // tells the server that the player has seen the offer
