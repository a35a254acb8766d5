#pragma once
#include <cstdint>

// The sanctuary, where the gods revive killed soldiers for divinity points.
void Valhalla_RequestInfo();           // the response opens the page if there are killed soldiers
bool Valhalla_HasRespawnTroops();      // returns whether there are killed soldiers to revive
int64_t Valhalla_RespawnNeedPoints();  // how many more points the player can hold
// Returns the points for one soldier of this type, or 0 if the type can't be revived.
int64_t Valhalla_GetRespawnRequireGodPower(int armyType);

void Valhalla_OpenMainPage();
void Valhalla_RefreshPage();
void Valhalla_RefreshTopPanel();
void Valhalla_RefreshTroopList();   // keeps the selection as far as possible
void Valhalla_RefreshTroopPanel();  // the totals of the selected soldiers and their points
void Valhalla_InitSelect();         // selects as many soldiers as the points allow
void Valhalla_PerClear();
