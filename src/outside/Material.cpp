#include "outside/Material.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/ShopPrice.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/quests/DiamondDiscount.h"
#include "generalbattle/ItemStages.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"
#include "store/DiamondShop.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Material_List";

// What the page offers. Only one of these fields is set.
struct State {
  int m_resource = 0;  // items that give this resource
  int m_item = 0;      // this item
  int m_subType = 0;   // items with this INT_SubType
} state;

// Returns the type of the resource or points that an item gives.
int ResourceGivenBy(const zgame::DataRow& item) {
  const int operation = item.GetInt("INT_OpType");
  switch (operation) {
    case ITEM_OP_ACTION_POINTS: return RES_ACTION;
    case ITEM_OP_REBEL_POINTS: return RES_REBEL_POINT;
    default: return ResourceOfItem(operation);
  }
}

std::vector<int> OfferedItems() {
  std::vector<int> items;
  if (!state.m_resource && !state.m_subType) return {state.m_item};
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileItem); ++i) {
    const zgame::DataRow item = GetDataManager().GetGameDataByIndex(DataFileItem, i);
    if (state.m_resource ? ResourceGivenBy(item) == state.m_resource : item.GetInt("INT_SubType") == state.m_subType)
      items.push_back(item.GetInt("ID"));
  }
  return items;
}

// Items that give a resource are used as soon as they are bought. The discount event isn't for them.
int PriceOf(int item) {
  const int price = CommUIFunc_GetShopPrice(item);
  return state.m_resource ? price : static_cast<int>(GetIntPartOfNumber(price * Event_UseDiamondDiscount(false, false)));
}

// Adds an item with a button to buy it. If the page offers a resource and the player owns the item, the button uses it
// instead. Leaves out items that can be neither used nor bought.
void AddItem(const Page& page, int item) {
  const int64_t own = Util_GetItemCount(item);
  const int price = PriceOf(item);
  const bool use = state.m_resource && own > 0;
  if (!use && price <= 0) return;
  Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
  UI_ShowItem(row, {item, own}, {.icon = "Icon", .name = "Name"});
  Button get = UI_GetButton(row, "Get");
  Say(get, "Caption", use ? "LC_COMMON_Use" : state.m_resource ? "LC_COMMON_Get_Use" : "LC_COMMON_Buy");
  for (const char* part : {"PriceIcon", "Price"}) Show(get, part, !use);
  Write(get, "Price", GetFormatNumberString(price, false));
  get.addTouchEventListener([=, forResource = state.m_resource != 0] {
    if (use) return Util_UseAndBuyItem(item, 1);
    MessageBox_CreateDiamondConfirm(PriceOf(item),
                                    [=] { forResource ? Util_UseAndBuyItem(item, 1) : Util_BuyItem(item, 1); });
  });
  UI_GetListView(page, "Items").pushBackCustomItem(row);
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Say(page, "Title",
      state.m_resource  ? CommUIFunc_GetNameByResType(state.m_resource)
      : state.m_subType ? "LC_OTHER_Source_Acquisition_Tips"
                        : "LC_COMMON_Own");
  ImageView picture = UI_GetImageView(page, "Picture");
  picture.setVisible(state.m_resource != 0);
  picture.loadTexture(CommUIFunc_GetSmallIconByResType(state.m_resource));
  Show(page, "Amount", !state.m_subType);
  Write(page, "Amount",
        Whole(state.m_resource ? CommUIFunc_GetResNumByResType(state.m_resource) : Util_GetItemCount(state.m_item)));
  ListView items = UI_GetListView(page, "Items");
  items.removeAllItems();
  for (const int item : OfferedItems()) AddItem(page, item);
  Show(page, "None", items.getItemsCount() == 0);
}

void Open(State offer) {
  state = offer;
  const Page page = UI_OpenPage(kPage);
  Say(page, "None", "LC_COMMON_NotForSale");
  Items_Changed.on(page, Paint);
  Resources_Changed.on(page, Paint);
  Paint();
}
}  // namespace

const std::map<int, std::vector<int>> g_Material_Single_1_tableUnBuyResList;
const std::map<int, std::vector<int>> g_Material_Single_1_tableResList{{RES_ACTION, {401}}, {RES_REBEL_POINT, {402}}};

void Material_List_OpenPage(int type, double) {
  if (type == RES_DIAMOND) return MaiMenuBar_ClickDiamondShop();
  Open({.m_resource = type});
}
void Material_Single_OpenPage(int item) { Open({.m_item = item}); }
void Material_SingleMain_NormalItem(int subType) { Open({.m_subType = subType}); }
void Material_SingleMain_ResItem(int type) { Material_List_OpenPage(type); }
void Material_SingleMain_SumOpValueItem(int item) { Material_Single_OpenPage(item); }

// The stand-in pages are refreshed whenever items or resources change, so they don't need these calls.
void Material_List_RefreshOtherInfo() { Note(__func__); }
void Material_Single_RefreshOtherInfo() { Note(__func__); }
void Material_Single_1_RefreshOtherInfo() { Note(__func__); }
void Material_SingleCommonItem_RefreshOtherInfo() { Note(__func__); }
void Material_List_RefreshPage() { Note(__func__); }
void Material_Single_RefreshPage() { Note(__func__); }
void Material_Single_1_RefreshPage() { Note(__func__); }
void Material_SingleCommonItem_RefreshPage() { Note(__func__); }
void Material_ConstellationItem_RefreshPage() { Note(__func__); }
void Material_ShowUseItem_Refresh() { Note(__func__); }
void Batch_Single_Use_Res_RefreshPage() { Note(__func__); }

void ItemCompose_InitData() { Note(__func__); }
// An item can be composed if it has a row in DataFileItemCompose.
ItemComposeWays ItemCompose_IsItemCanComposeOrDecompose(int itemID) {
  return {bool(GetGameData(DataFileItemCompose, itemID)), false};
}
// The stand-in can't compose items. It shows where the player can get this one.
void ItemCompose_OpenItemCompose(int itemID) { OpenItemSourcePageToDungeonList(itemID, 0); }
void ItemCompose_PlayEff() { Note(__func__); }
void ItemCompose_RefreshPage() { Note(__func__); }

void Material_List_Close() { Note(__func__); }
void Material_Single_Close() { Note(__func__); }
void Material_SingleCommonItem_Close() { Note(__func__); }
void Material_List_PerClear() { state = {}; }

MODULE(Pages, Material) {
  for (const auto& [button, resource] : {std::pair<int, int>{MenuBar::kFood, RES_FOOD},
                                         {MenuBar::kWood, RES_WOOD},
                                         {MenuBar::kIron, RES_IRON},
                                         {MenuBar::kCoin, RES_COIN},
                                         {MenuBar::kActionNumber, RES_ACTION},
                                         {MenuBar::kRebelPointNumber, RES_REBEL_POINT}})
    MainMenuBar_OnTouch(button, [type = resource] { Material_List_OpenPage(type); });
}
