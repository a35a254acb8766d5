#pragma once
#include <cstdint>
#include <vector>

#include "host/UIManager.h"

// The hall's bag of constellations, a tab of its storeroom. It shows so many at a time, and more when the player asks.
void Hero_Hall_OpenConsBag(const zgame::Page& page);
void Hero_Hall_ResetConsBag();  // nothing is chosen
int Hero_Hall_ConsBag_Limit();
void Hero_Hall_RefreshConsBag(bool isViewMore = false);
void Hero_Hall_RefreshBGInConsBag();

// Several can be chosen to be broken up at once.
bool Hero_Hall_IsInDissolveMode();
void Hero_Hall_ClearDissolveTab();
void Hero_Hall_AddUUIDToDissolveTab(int64_t uuid);
void Hero_Hall_OpenDissolvePage();
void Hero_Hall_RefreshDissolvePanel();
void Star_AskDissolve(const std::vector<int64_t>& uuids);

bool Hero_Hall_IsConsBagOutOfStorage();             // the bag is full
bool Hero_Hall_IsConsBagStorageOutOfExtendLimit();  // ... and can't grow any more
void Hero_Hall_OpenQuickBuyBagCapPage();            // more room

void Hero_Hall_ShowDetailInfoPanel();  // of the chosen one
void Hero_Hall_RefreshDetailInfoPanel();
void Hero_Hall_HideDetailInfoPanel();
