#pragma once
#include <cstdint>
#include <vector>

#include "host/UIManager.h"

// The bag of constellations in the storeroom of the hero hall. It shows a limited number, and more after a tap on a button.
void Hero_Hall_OpenConsBag(const zgame::Page& page);
void Hero_Hall_ResetConsBag();  // clears the selection, ends the dissolve mode and shortens the list again
int Hero_Hall_ConsBag_Limit();
void Hero_Hall_RefreshConsBag(bool isViewMore = false);
void Hero_Hall_RefreshBGInConsBag();

// In the dissolve mode, the player selects several constellations and dissolves them together.
bool Hero_Hall_IsInDissolveMode();
void Hero_Hall_ClearDissolveTab();
void Hero_Hall_AddUUIDToDissolveTab(int64_t uuid);
void Hero_Hall_OpenDissolvePage();
void Hero_Hall_RefreshDissolvePanel();
void Star_AskDissolve(const std::vector<int64_t>& uuids);

bool Hero_Hall_IsConsBagOutOfStorage();             // true: the bag is full
bool Hero_Hall_IsConsBagStorageOutOfExtendLimit();  // true: the bag has its maximum size
void Hero_Hall_OpenQuickBuyBagCapPage();            // offers an item that enlarges the bag

void Hero_Hall_ShowDetailInfoPanel();  // of the selected constellation
void Hero_Hall_RefreshDetailInfoPanel();
void Hero_Hall_HideDetailInfoPanel();
