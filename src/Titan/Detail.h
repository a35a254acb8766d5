#pragma once
#include "Titan/Roster.h"
#include "UISystem/UIManager.h"

namespace protocol {
class TitanLevelReq;
}

// The page of one titan. It stores the titan's ID, so it shows the same titan when the lists change.
void TitanDetail_OpenTitan(int titanId);
void TitanDetail_OpenPage();  // for the titan selected last
void TitanDetail_RefreshPage();
void TitanDetail_RefreshSubTab();
Titan TitanDetail_Shown();

// Request experience, a level or a star for a titan. The response is compared with the titan's values before the request, to
// show what has changed. `waits` shows the spinner.
void TitanDetail_AskForLevel(const protocol::TitanLevelReq& request, bool waits);
void TitanDetail_AskForStar(int titanId);  // the first star composes the titan

// For callers that know only the index of a titan, starting at 1. They select a list and an index, in any order.
void TitanDetail_SetViewType(int kind);  // ENUM_TITAN_...
void TitanDetail_SetViewList(const TitanList& list);
void TitanDetail_SetViewIndex(int place);
int TitanDetail_GetViewDataById(int titanId);  // the titan's index in the selected list; 0 if it isn't there
Titan TitanDetail_GetViewDataByIndex(int place);
int TitanDetail_GetViewDataIDByIndex(int place);  // -1 if there is none
int64_t TitanDetail_GetViewTitanPowerByIndex(int place);

// Fill the panels of two tabs.
void TitanDetail_ShowLevelTab(const Node& panel, const Titan& titan);
void TitanDetail_ShowStarTab(const Node& panel, const Titan& titan);
