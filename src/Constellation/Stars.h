#pragma once
#include <cstdint>
#include <vector>

#include "host/DataManager.h"

namespace protocol {
class StarEquip;
}

// Constellations: those in the bag (StarBag.h), and those that the hero wears whom the player looks at. Every page reads
// them here, and is painted again on Stars_Changed.
void Constellation_RequestEquipsInfo(int heroID);  // opens his page
void Constellation_AskAgain();                     // for the open page
int Constellation_GetCurrHeroID();                 // 0 while nobody's are looked at
const std::vector<protocol::StarEquip>& Constellation_GetEquipList();
void Constellation_SetEquipList(const std::vector<protocol::StarEquip>& stars);
void Constellation_ClearData();
void Constellation_UpdateConsData();  // paints all pages anew

// An empty one where there is none: its identifier is 0.
const protocol::StarEquip& Constellation_GetEquippedConsByPos(int position);
const protocol::StarEquip& Constellation_GetCurrEquippedConsByPos(int position);
const protocol::StarEquip& Constellation_GetBagConsDataByUUID(int64_t uuid);  // worn or in the bag
zgame::DataRow Star_Row(const protocol::StarEquip& star);

// Worn ones first, then by stars, level and kind.
bool Constellation_SortCons(const protocol::StarEquip& one, const protocol::StarEquip& other);
using Stars = std::vector<protocol::StarEquip>;
Stars Star_Sort(Stars stars);
Stars Constellation_GetConsListByID(int id, bool includeEquipped = true, int level = 0, int star = 0);  // 0: any
struct StarsAt {
  Stars stars;
  int64_t worn = 0;
};
StarsAt Constellation_GetConsListByPos(int position, bool includeEquipped = true);

// Asks for a STAR_EQUIP_OPTYPE_. What it changes comes as lists, before its answer.
void Stars_Operate(int type, const std::vector<int64_t>& uuids, const std::vector<int64_t>& materials = {}, int item = 0);
bool Stars_IsOperating();  // until the answer, what is put on is in neither list
