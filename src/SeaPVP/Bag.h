#pragma once
#include <cstdint>

#include "host/DataManager.h"
#include "host/OldSprite.h"

// The bag of the player's ship in a sea battle: the ship's gear, eight slots for items, and the chests that the ship has
// found.
void SeaPVPBag_RequestPlayerBag();  // the response opens the page
void SeaPVPBag_OpenBagPage();
void SeaPVPBag_RefreshBagPage();
void SeaPVPBag_ResetInfo();

int SeaPVPBag_GetBagItemCnt();  // the number of used slots
struct SeaChests {
  int count = 0;
  int64_t firstGoes = 0;  // server time in ms when the first chest disappears; 0 without chests
};
SeaChests SeaPVPBag_GetChestCnt();
zgame::COldSpriteInstance SeaPVPBag_GetShipPreview();
// Shows gear in the controls Icon, Frame and Corner. An empty row hides them.
void SeaPVPBag_ShowGear(const zgame::Node& cell, const zgame::DataRow& gear, zgame::Color frame);

// Refresh parts of the open page.
void SeaPVPBag_RefreshGearAndInfoPanel();
void SeaPVPBag_RefreshItemInfoPanel();
void SeaPVPBag_RefreshItemPanel();
void SeaPVPBag_RefreshChestList();
void SeaPVPBag_RefreshChosenImg();
