#pragma once
#include <cstdint>

// The constellations that the hero can wear whom the player looks at, with those that he wears: those of one place, or by
// their sets, each of which has a page of its own.
void Constellation_OpenBag(int position);  // 0: by sets
void Constellation_CloseBag();
void Constellation_ClearBagData();
void Constellation_RefreshBagPageViaACK();

int64_t Constellation_GetCurrChooseUUID();  // 0 while none is chosen
void Constellation_ResetCurrChooseData();
// The panel of the chosen one, on the page of places (ENUM_BAG_TYPE_NORMAL) or of a set.
void Constellation_ShowDetailInfoPanel(int page);
void Constellation_RefreshDetailInfoPanel();
void Constellation_Bag_HideDetailInfoPanel();
