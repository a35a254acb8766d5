#pragma once
#include <cstdint>
#include <map>
#include <vector>

// Pages for a player who needs more of a resource or item. They offer items to use or to buy.
void Material_List_OpenPage(int resourceType, double missing = 0);
void Material_Single_OpenPage(int itemID);
void Material_SingleMain_NormalItem(int subType);
void Material_SingleMain_ResItem(int resourceType);
void Material_SingleMain_SumOpValueItem(int itemID);
// Items that restore action or spear points, by resource type: those that can't be bought, and those that the shop sells.
extern const std::map<int, std::vector<int>> g_Material_Single_1_tableUnBuyResList, g_Material_Single_1_tableResList;
// Opens the page to take off a constellation (G_CONSTELLATION_TYPE_TAKEOFF), or to equip `uuid` in place of another one
// (G_CONSTELLATION_TYPE_SWAP). The price is one item per star of the constellation that is taken off.
void Material_ConstellationItem_OpenPage(int itemID, int mode, int starLevel, int64_t uuid);

// Called when the player's diamonds have changed.
void Material_List_RefreshOtherInfo();
void Material_Single_RefreshOtherInfo();
void Material_Single_1_RefreshOtherInfo();
void Material_SingleCommonItem_RefreshOtherInfo();
// Each is called after purchases of items, after their use, or after both.
void Material_List_RefreshPage();
void Material_Single_RefreshPage();
void Material_Single_1_RefreshPage();
void Material_SingleCommonItem_RefreshPage();
void Material_ConstellationItem_RefreshPage();
void Material_ShowUseItem_Refresh();
void Batch_Single_Use_Res_RefreshPage();

// Composing items, and dissolving them.
void ItemCompose_InitData();
struct ItemComposeWays {
  bool compose = false, decompose = false;
};
ItemComposeWays ItemCompose_IsItemCanComposeOrDecompose(int itemID);
void ItemCompose_OpenItemCompose(int itemID);
void ItemCompose_PlayEff();  // shows the effect when the server has composed the item
void ItemCompose_RefreshPage();

void Material_List_Close();
void Material_Single_Close();
void Material_SingleCommonItem_Close();
void Material_List_PerClear();
