#pragma once
#include <cstdint>

// The bag of constellations: those that aren't equipped and those of the current hero (Stars.h). It shows the constellations
// for one slot, or the sets. Each set also has a page of its own.
void Constellation_OpenBag(int position);  // slot 1 to 6; 0 shows the sets
void Constellation_CloseBag();
void Constellation_ClearBagData();
void Constellation_RefreshBagPageViaACK();

int64_t Constellation_GetCurrChooseUUID();  // the selected constellation; 0 for none
void Constellation_ResetCurrChooseData();
// Shows the panel of the selected constellation on a page: ENUM_BAG_TYPE_NORMAL (the bag) or ENUM_BAG_TYPE_SET (the page of
// one set). 0 hides the panel.
void Constellation_ShowDetailInfoPanel(int page);
void Constellation_RefreshDetailInfoPanel();
void Constellation_Bag_HideDetailInfoPanel();
