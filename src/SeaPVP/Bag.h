#pragma once
#include <cstdint>

#include "host/DataManager.h"
#include "host/OldSprite.h"

// What a ship carries: the gear that it wears, eight slots, and the chests that its crew has fished out of the sea.
void SeaPVPBag_RequestPlayerBag();  // the answer opens the page
void SeaPVPBag_OpenBagPage();
void SeaPVPBag_RefreshBagPage();
void SeaPVPBag_ResetInfo();

int SeaPVPBag_GetBagItemCnt();  // slots that hold something
struct SeaChests {
  int count = 0;
  int64_t firstGoes = 0;  // in server milliseconds; 0 without chests
};
SeaChests SeaPVPBag_GetChestCnt();
zgame::COldSpriteInstance SeaPVPBag_GetShipPreview();
// Its Icon, Frame and Corner; without a row they are hidden.
void SeaPVPBag_ShowGear(const zgame::Node& cell, const zgame::DataRow& gear, zgame::Color frame);

// Parts of the open page.
void SeaPVPBag_RefreshGearAndInfoPanel();
void SeaPVPBag_RefreshItemInfoPanel();
void SeaPVPBag_RefreshItemPanel();
void SeaPVPBag_RefreshChestList();
void SeaPVPBag_RefreshChosenImg();
