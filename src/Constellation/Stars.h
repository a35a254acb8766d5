#pragma once
#include <cstdint>
#include <vector>

#include "host/DataManager.h"

namespace protocol {
class StarEquip;
}

// Constellations are equipment that heroes wear in six slots. This module stores those of the current hero, whose page is
// open; StarBag.h has those in the bag. All pages that show them refresh on Stars_Changed.
void Constellation_RequestEquipsInfo(int heroID);  // the response opens the page of the hero
void Constellation_AskAgain();                     // requests the constellations of the open page again
int Constellation_GetCurrHeroID();                 // 0 if no page is open
const std::vector<protocol::StarEquip>& Constellation_GetEquipList();
void Constellation_SetEquipList(const std::vector<protocol::StarEquip>& stars);
void Constellation_ClearData();
void Constellation_UpdateConsData();  // refreshes all pages that show constellations

// These return an empty constellation with ID 0 if there is none.
const protocol::StarEquip& Constellation_GetEquippedConsByPos(int position);
const protocol::StarEquip& Constellation_GetCurrEquippedConsByPos(int position);
const protocol::StarEquip& Constellation_GetBagConsDataByUUID(int64_t uuid);  // from the bag or the current hero
zgame::DataRow Star_Row(const protocol::StarEquip& star);

// Returns whether `one` is sorted before `other`: equipped first, then by stars and level (highest first) and ID.
bool Constellation_SortCons(const protocol::StarEquip& one, const protocol::StarEquip& other);
using Stars = std::vector<protocol::StarEquip>;
Stars Star_Sort(Stars stars);
// Level 0 or star 0 stands for any.
Stars Constellation_GetConsListByID(int id, bool includeEquipped = true, int level = 0, int star = 0);
struct StarsAt {
  Stars stars;
  int64_t worn = 0;
};
StarsAt Constellation_GetConsListByPos(int position, bool includeEquipped = true);

// Requests an operation (STAR_EQUIP_OPTYPE_...). The server sends the changed bag before its response.
void Stars_Operate(int type, const std::vector<int64_t>& uuids, const std::vector<int64_t>& materials = {}, int item = 0);
bool Stars_IsOperating();  // true: the response is pending, so a constellation may be in neither list
