#pragma once
#include <cstdint>

// The super hospital: the gods bring dead troops back to life for divinity points.
void Valhalla_RequestInfo();                               // the answer opens its page
bool Valhalla_HasRespawnTroops();                          // dead troops wait there
int64_t Valhalla_RespawnNeedPoints();                      // until no more can be held
int64_t Valhalla_GetRespawnRequireGodPower(int armyType);  // for one of them; 0: he can't come back

void Valhalla_OpenMainPage();
void Valhalla_RefreshPage();
void Valhalla_RefreshTopPanel();
void Valhalla_RefreshTroopList();   // with nobody chosen
void Valhalla_RefreshTroopPanel();  // how many are chosen
void Valhalla_InitSelect();         // chooses as many as the points are enough for
void Valhalla_PerClear();
