#pragma once

namespace zgame {
class Node;
}

// The suits of gear, and what can be forged of one of them.
void Gear_SwitchToSuitList();
void Gear_ViewSuit(const zgame::Node& touched);  // carries the suit, and the quality in its 64-bit number, if it tells one
void Gear_OpenSuitListPage();
void Gear_RefreshSuitFilterPanel();
void Gear_RefreshSuitList();  // what was found before, painted again

// What is listed. The host keeps it.
void Gear_SetSuitFilterType(int suitID);
void Gear_SetSuitFilterQuality(int quality);
int Gear_GetSuitFilterQuality();
void Gear_GetSuitSortedGears();  // finds them anew
