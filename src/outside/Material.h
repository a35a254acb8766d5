#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <vector>

namespace protocol {
class MaterialCompose;
}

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

void Material_Ask(const protocol::MaterialCompose& request);
// MATIRAL_COMPOSE_ACK answers whoever asked: a MATERIAL_COMPOSE_ number, or 0 for the materials of gear.
void MaterialAck_On(int whichFunc, std::function<void(const protocol::MaterialCompose&)> take);
void GearForge_MATIRAL_COMPOSE_ACK(const protocol::MaterialCompose& answer);

// Making an item of others, and taking it apart.
void ItemCompose_InitData();
struct ItemComposeWays {
  bool compose = false, decompose = false;
};
ItemComposeWays ItemCompose_IsItemCanComposeOrDecompose(int itemID);
void ItemCompose_OpenItemCompose(int itemID);
void ItemCompose_PlayEff();
void ItemCompose_RefreshPage();

void Material_List_Close();
void Material_Single_Close();
void Material_SingleCommonItem_Close();
void Material_List_PerClear();
