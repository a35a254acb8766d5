#pragma once

namespace zgame {
class Node;
}

// The list of all suits (sets of gear), and the page with the gear of one suit.
void Gear_SwitchToSuitList();
void Gear_ViewSuit(const zgame::Node& touched);  // `touched` holds the suit, and optionally the quality as its 64-bit number
void Gear_OpenSuitListPage();
void Gear_RefreshSuitFilterPanel();
void Gear_RefreshSuitList();  // shows the last search result

// The filter, which the host stores.
void Gear_SetSuitFilterType(int suitID);
void Gear_SetSuitFilterQuality(int quality);
int Gear_GetSuitFilterQuality();
void Gear_GetSuitSortedGears();  // searches again, but doesn't refresh the page
