#include "Constellation/Summon.h"

#include "Enum/MainCity.h"
#include "SceneMap/MainCity.h"
#include "UISystem/Tips.h"
#include "outside/NotAvailable.h"

int Constellation_GetSummonFunciontLimitLV() { return 11; }

// The summons aren't kept yet.
bool Constellation_IsShowBathHouseFloat() { return false; }

void Constellation_OpenSummonPage() {
  if (maincity_getMainCityBuildingLvByType(MainCity_Type_BathHouse) < Constellation_GetSummonFunciontLimitLV())
    return Tip("LC_BUILD_BathHouse_Unlock_Hero_Tips");
  NotAvailable(__func__);
}
