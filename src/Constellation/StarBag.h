#pragma once
#include <cstdint>
#include <vector>

#include "UISystem/Changed.h"

namespace protocol {
class StarEquip;
}

// The constellations that no hero wears, in the order of the server.
const std::vector<protocol::StarEquip>& Hero_Hall_StarEquipList();
int Hero_Hall_StarEquipListSize();
const protocol::StarEquip& Hero_Hall_StarEquipByUid(int64_t uuid);  // an empty one when it isn't there
int StarBag_Room();                                                 // how many fit in

extern Changed Stars_Changed;
void Hero_Hall_RefreshConsBagPageViaACK();  // something was done to one: the storeroom is painted again

int StarBag_Order();                        // STAR_SORT_TYPE_...
void StarBag_AskOrder(int order);           // the server sorts them, and sends them again
void Hero_Hall_Star_Equip_Upgrade_Close();  // the page that raises them has closed: they may stand in the wrong order
