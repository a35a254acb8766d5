#pragma once
#include <cstdint>
#include <map>
#include <vector>

// The pages that tell where more of something can be had, and sell it.
void Material_List_OpenPage(int resourceType, double missing = 0);
void Material_Single_OpenPage(int itemID);
void Material_SingleMain_NormalItem(int subType);
void Material_SingleMain_ResItem(int resourceType);
void Material_SingleMain_SumOpValueItem(int itemID);
// The items that fill up points, by their resource: those that can't be bought, and those of the shop.
extern const std::map<int, std::vector<int>> g_Material_Single_1_tableUnBuyResList, g_Material_Single_1_tableResList;
// A constellation comes off (G_CONSTELLATION_TYPE_TAKEOFF), or it takes the place of one with so many stars (_SWAP).
void Material_ConstellationItem_OpenPage(int itemID, int mode, int starLevel, int64_t uuid);

// The player's diamonds have changed.
void Material_List_RefreshOtherInfo();
void Material_Single_RefreshOtherInfo();
void Material_Single_1_RefreshOtherInfo();
void Material_SingleCommonItem_RefreshOtherInfo();
// He has bought something, or used it.
void Material_List_RefreshPage();
void Material_Single_RefreshPage();
void Material_Single_1_RefreshPage();
void Material_SingleCommonItem_RefreshPage();
void Material_ConstellationItem_RefreshPage();
void Material_ShowUseItem_Refresh();
void Batch_Single_Use_Res_RefreshPage();

// Making an item of others, and taking it apart.
void ItemCompose_InitData();
struct ItemComposeWays {
  bool compose = false, decompose = false;
};
ItemComposeWays ItemCompose_IsItemCanComposeOrDecompose(int itemID);
void ItemCompose_OpenItemCompose(int itemID);
void ItemCompose_PlayEff();  // the server has made it
void ItemCompose_RefreshPage();

void Material_List_Close();
void Material_Single_Close();
void Material_SingleCommonItem_Close();
void Material_List_PerClear();
