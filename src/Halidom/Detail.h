#pragma once
#include <optional>
#include <vector>

#include "Halidom/Treasures.h"
#include "UISystem/Widgets.h"

// The page of one treasure, with arrows to the previous and next one. It stores the list from which it was opened, so the
// order stays the same even if treasures change.
inline constexpr char kHalidomDetail[] = "UI/Ui_Halidom_Detail";
void HalidomDetail_SetViewList(const std::vector<int>& treasures);
void HalidomDetail_SetViewIndex(int index);  // starts at 1
void HalidomDetail_SetViewType(int type);    // the arrows are only shown for ENUM_HALIDOM_OWN
void HalidomDetail_OpenPage();
void HalidomDetail_RefreshPage();
// Lists the owned treasures, and selects this one if it has no stars.
void HalidomDetail_ResetViewList(const Treasure& treasure);

Treasure HalidomDetail_Shown();
int HalidomDetail_GetViewDataById(int id);  // the index in the list, starting at 1; 0 if it isn't there
// Returns the index of a fully grown treasure of this quality with spare fragments; 0 for none.
int Halidom_GetCheckHalidomId(int quality);
int HalidomDetail_Tab();  // ENUM_HALIDOM_LEVEL_UP, ..._STAR_UP or ..._GEAR
void HalidomDetail_SetTab(int tab);

void HalidomDetail_Collect(const Node& sender);  // adds the treasure to the favorites or removes it; `sender` holds its ID
std::optional<Color> Halidom_GetNameBGColorByQuality(int quality);
