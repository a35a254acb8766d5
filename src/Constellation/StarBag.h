#pragma once
#include <cstdint>
#include <vector>

#include "UISystem/Changed.h"

namespace protocol {
class StarEquip;
}

// The constellations that aren't equipped, in the order of the server.
const std::vector<protocol::StarEquip>& Hero_Hall_StarEquipList();
int Hero_Hall_StarEquipListSize();
const protocol::StarEquip& Hero_Hall_StarEquipByUid(int64_t uuid);  // an empty constellation if it isn't in the bag
int StarBag_Room();                                                 // the capacity of the bag

extern Changed Stars_Changed;
void Hero_Hall_RefreshConsBagPageViaACK();  // refreshes all pages that show constellations

int StarBag_Order();               // STAR_SORT_TYPE_...
void StarBag_AskOrder(int order);  // the server sorts the constellations and sends them again
// Called when the page for enhancing closes. Requests sorting if a constellation has changed.
void Hero_Hall_Star_Equip_Upgrade_Close();
