#pragma once
#include "Titan/Roster.h"
#include "UISystem/UIManager.h"

namespace protocol {
class TitanLevelReq;
}

// The page of one titan. It knows him by his ID, whatever becomes of the lists.
void TitanDetail_OpenTitan(int titanId);
void TitanDetail_OpenPage();  // of the titan chosen last
void TitanDetail_RefreshPage();
void TitanDetail_RefreshSubTab();
Titan TitanDetail_Shown();

// His next level or star is asked for. The answer tells of his success against what he was before.
void TitanDetail_AskForLevel(const protocol::TitanLevelReq& request, bool waits);
void TitanDetail_AskForStar(int titanId);  // the first one composes him

// Callers that know him by his place, from 1, choose one of the three lists and the place there, in any order.
void TitanDetail_SetViewType(int kind);  // ENUM_TITAN_
void TitanDetail_SetViewList(const TitanList& list);
void TitanDetail_SetViewIndex(int place);
int TitanDetail_GetViewDataById(int titanId);  // 0 when he isn't there
Titan TitanDetail_GetViewDataByIndex(int place);
int TitanDetail_GetViewDataIDByIndex(int place);  // -1 beyond the list
int64_t TitanDetail_GetViewTitanPowerByIndex(int place);

// Its tabs, each in a file of its own, on the panel that holds it.
void TitanDetail_ShowLevelTab(const Node& panel, const Titan& titan);
void TitanDetail_ShowStarTab(const Node& panel, const Titan& titan);
