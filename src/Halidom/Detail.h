#pragma once
#include <optional>
#include <vector>

#include "Halidom/Treasures.h"
#include "UISystem/Widgets.h"

// The page of one treasure. It keeps the list from which it was opened, so that arrows lead from one to the next however
// they have grown meanwhile.
inline constexpr char kHalidomDetail[] = "UI/Ui_Halidom_Detail";
void HalidomDetail_SetViewList(const std::vector<int>& treasures);
void HalidomDetail_SetViewIndex(int index);  // from 1
void HalidomDetail_SetViewType(int type);    // without ENUM_HALIDOM_OWN no arrows
void HalidomDetail_OpenPage();
void HalidomDetail_RefreshPage();
void HalidomDetail_ResetViewList(const Treasure& treasure);  // all that are owned, and this one first if it is new

Treasure HalidomDetail_Shown();
int HalidomDetail_GetViewDataById(int id);   // its place in the list, from 1; 0 for none
int Halidom_GetCheckHalidomId(int quality);  // that of one of this quality with fragments that it needs no more
int HalidomDetail_Tab();                     // ENUM_HALIDOM_LEVEL_UP...
void HalidomDetail_SetTab(int tab);

void HalidomDetail_Collect(const Node& sender);  // the heart: a button that holds the treasure
std::optional<Color> Halidom_GetNameBGColorByQuality(int quality);
