/*
 * Keeps the list of goods that the server sends and draws it as a page with two tabs, one for
 * normal and one for discounted goods. A DOCK_NTF message replaces the stored list, sorts both
 * halves and redraws the page if it is open. A tap on goods that cost a resource runs through
 * TapGoods, AskAndBuy and Buy to a request, and the answer shows the reward from the copy kept in
 * the state. Packs for real money take a separate way. Shop_Open refuses to open the page before a
 * list has arrived, and the functions that draw the page rely on that.
 */
#include "shopbag/Shop.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "host/ListContents.h"
#include "login/Connection.h"
#include "outside/Harvest.h"
#include "outside/Material.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"
#include "store/Price.h"
#include "store/Purchase.h"
#include "store/Shortfall.h"

namespace {
constexpr char kPage[] = "UI/dock_shop";
constexpr int64_t kClosesBefore = 80000;  // the shop closes this many ms before new goods arrive, because the ship is away
constexpr int kPack = 999;                // the cost type of packs for real money

struct State {
  Held<protocol::DockInfo> m_dock;
  bool m_saleIsNew = true;  // true: the player hasn't seen the current goods
  int m_tab = DOCKSHOP_NORMAL;
  // A copy, not a reference into m_dock, because a new list may arrive before the answer does.
  protocol::ProDockItemInfo m_bought;  // the goods of the last purchase request
  Wanted m_buyRequest;
} state;

using Goods = protocol::ProDockItemInfo;
using GoodsList = google::protobuf::RepeatedPtrField<Goods>;

const GoodsList& ListOf(int tab) { return tab == DOCKSHOP_SPECIAL ? state.m_dock->discountitems() : state.m_dock->items(); }
int64_t RenewedAt(int tab) {
  return tab == DOCKSHOP_SPECIAL ? state.m_dock->discountfreshtime() : state.m_dock->freshtime();
}
// If the goods are renewed at 1000000, the tab is open until just before 920000: at that time the
// difference is exactly 80000, which no longer counts. After the renewal time the difference is
// negative, so the tab stays closed until a new list brings a later time.
bool IsOpen(int tab) { return RenewedAt(tab) - GetCurrServerTime() > kClosesBefore; }

// ---- Buying

// Returns whether the goods that the player saw are still for sale. The ship may have brought others with the same ID while
// the dialog was open.
bool IsStillSold(int tab, const Goods& seen) {
  // Compares the serialized bytes, so a changed price, discount or status also makes the goods
  // different, not just a changed ID. The partial form also works if a required field is unset.
  const auto isSame = [&](const Goods& goods) {
    return goods.SerializePartialAsString() == seen.SerializePartialAsString();
  };
  return IsOpen(tab) && std::ranges::any_of(ListOf(tab), isSame);
}

// Runs after any question has been answered, so the check comes at the last moment. The request
// carries just the ID, which alone couldn't tell the goods seen from others that reuse it. If they
// have changed, nothing is sent.
void Buy(int tab, const Goods& seen) {
  if (!IsStillSold(tab, seen)) return;
  state.m_bought = seen;
  Request(tab == DOCKSHOP_SPECIAL ? DOCK_DISCOUNT_BUY_ITEM_REQ : DOCK_BUY_ITEM_REQ, seen.id(), state.m_buyRequest);
}

// Asks for confirmation if the price is in diamonds, otherwise buys at once. The closure holds
// copies of the tab and the goods, so they stay as the player saw them even if the list is
// replaced while the dialog is open.
void AskAndBuy(int tab, const Goods& seen) {
  if (seen.costtype() != RES_DIAMOND) return Buy(tab, seen);
  MessageBox_Ask(GameTextStringReplace(GetGameTextChar("LC_COMMON_Use_Diamond_Tips"), seen.cost(), 1),
                 "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", [=] { Buy(tab, seen); });
}

void ShowRequirement() {
  MessageBox_Ask(GetGameTextChar("LC_COMMON_Legendary_Exchange_requirement"), "LC_ALERT_CommonNoticeTitle",
                 "LC_COMMON_Position", [] { GameLogic_IapListReq(); });
}

void ShowShortfall(const Goods& goods) {
  if (goods.costtype() == RES_DIAMOND) return Util_DiamondNotEnough();
  // Passes the whole cost, not the missing part: with 300 of 500 wood, the page gets 500.
  Material_List_OpenPage(goods.costtype(), goods.cost());
}

// An amount that is unset or zero counts as one, both in the row and in the reward.
int64_t AmountOf(const Goods& goods) { return std::max<int64_t>(goods.item().amount(), 1); }
bool CanPay(const Goods& goods) { return CommUIFunc_GetResNumByResType(goods.costtype()) >= goods.cost(); }

// The right to buy special offers comes first, then the price, then the confirmation. So a player
// without that right sees the requirement even if the resources are short as well.
void TapGoods(int tab, const Goods& goods) {
  if (tab == DOCKSHOP_SPECIAL && !state.m_dock->canbuy()) return ShowRequirement();
  if (!CanPay(goods)) return ShowShortfall(goods);
  AskAndBuy(tab, goods);
}

void ShowBought(const protocol::SingleInt32& answer) {
  const Goods& bought = state.m_bought;
  // Answered comes first, so it runs whatever ID the answer has. The answer names just the ID; the
  // item and its amount come from the stored copy.
  if (Answered(state.m_buyRequest) && answer.id() == bought.id())
    RewardShowManager_ShowItemReward({{bought.item().id(), AmountOf(bought)}});
}

// ---- Rows

constexpr Numbered<Color, 6> kTints{{{0xFF, 0xFF, 0xFF},
                                     {0x81, 0xF7, 0x8F},
                                     {0x64, 0xB8, 0xFF},
                                     {0xCD, 0x8D, 0xFF},
                                     {0xFF, 0xD3, 0x5B},
                                     {0xFF, 0x95, 0x8D}}};
constexpr Color kShort{0xFF, 0, 0}, kAffordable{0xFF, 0xF9, 0x5D};

// Shows the amount of the resource if the item contains one, otherwise the name of the item.
void ShowWhat(const Layout& row, const Goods& goods, int64_t amount) {
  const zgame::DataRow item = GetGameData(DataFileItem, goods.item().id());
  UI_ShowItem(row, {goods.item().id()}, {.icon = "Icon", .name = "Name"});
  // 0 means that the item contains no resource. Then the name stays and both resource widgets are
  // hidden.
  const int resource = ResourceOfItem(item.GetInt("INT_OpType"));
  Show(row, "Name", !resource);
  Show(row, "ResourceIcon", resource != 0);
  Show(row, "ResourceAmount", resource != 0);
  UI_GetImageView(row, "ResourceIcon").loadTexture(CommUIFunc_GetSmallIconByResType(resource));
  // An item worth 5000 that is sold three at a time gives 15000 here.
  Write(row, "ResourceAmount", Whole(item.GetInt64("INT_OpValue") * amount));
}

// Red marks goods that are for sale but too expensive. Sold-out goods keep the normal color, since
// their price no longer matters. Used when a row is built and again when the resources change.
void ShowAffordability(const Node& row, const Goods& goods) {
  const bool can = CanPay(goods) || goods.status() == DOCK_SOLD_OUT;
  UI_GetText(UI_GetNode(row, "Buy"), "Cost").setTextColor(can ? kAffordable : kShort);
}

void ShowForResources(const Layout& row, int tab, const Goods& goods, int64_t amount) {
  ShowWhat(row, goods, amount);
  const Button buy = UI_GetButton(row, "Buy");
  buy.setEnabled(goods.status() != DOCK_SOLD_OUT);
  Say(buy, "Caption", "LC_OTHER_exchange_code_button");
  UI_GetImageView(buy, "CostIcon").loadTexture(CommUIFunc_GetSmallIconByResType(goods.costtype()));
  Write(buy, "Cost", Whole(goods.cost()));
  ShowAffordability(row, goods);
  // The closure copies the goods, so the button keeps working with what its row shows after m_dock
  // is replaced.
  buy.addTouchEventListener([=] { TapGoods(tab, goods); });
}

// Packs don't go through Buy: there is no check against the current list and no m_bought, since
// Util_BuyPacket handles the purchase. The closures own copies of the pack.
void ShowForMoney(const Layout& row, const Goods& goods) {
  const protocol::IAPPackageInfo& pack = goods.pkg();
  Say(row, "Name", pack.title());
  const Node icon = UI_GetNode(row, "Icon");
  icon.setTouchEnabled(true);
  icon.addTouchEventListener([pack] { MainMenuBar_OpenGodsDetail(pack); });
  const Button buy = UI_GetButton(row, "BuyPack");
  buy.setEnabled(goods.status() != DOCK_SOLD_OUT);
  buy.setTitleText(Util_GetPriceStr(pack).price);
  buy.addTouchEventListener([pack] { Util_BuyPacket(pack); });
}

void ShowTab(int tab) {
  // Must be set before the refresh, which reads the tab from the state.
  state.m_tab = tab;
  Shop_Refresh();
}

// The row template holds the widgets of all kinds of goods, and this shows those that fit. Exactly
// one of the three buttons is visible: Go if the goods just point to the special tab, otherwise
// BuyPack for packs and Buy for the rest.
void AddRow(const Page& page, int tab, const Goods& goods) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Goods"), UI_GetNode(page, "Row"));
  const int64_t amount = AmountOf(goods);
  const bool soldOut = goods.status() == DOCK_SOLD_OUT, pack = goods.costtype() == kPack;
  Say(row, "Title", "LC_HERO_Officer_quality" + std::to_string(goods.quality()));
  Write(row, "Amount", "x" + std::to_string(amount));
  Write(row, "Discount", "-" + std::to_string(goods.discount()) + "% off");
  Show(row, "Discount", goods.discount() > 0);
  Show(row, "Pack", pack);
  Show(row, "SoldOut", soldOut);
  UI_GetNode(row, "Back").setColor(soldOut ? Color{255, 255, 255} : kTints.OrFirst(goods.quality()));
  Show(row, "Buy", !pack && !goods.isjump());
  Show(row, "BuyPack", pack && !goods.isjump());
  Show(row, "Go", goods.isjump());
  Say(row, "Go", "LC_COMMON_Position");
  OnTouch(row, "Go", [] { ShowTab(DOCKSHOP_SPECIAL); });
  if (pack) ShowForMoney(row, goods);
  else ShowForResources(row, tab, goods, amount);
}

// ---- The page

struct ResourceButton {
  int resource;
  const char* name;
};
// WireResources pairs these by index with the flags of GetResourceShowFlag, so the order and the
// number of entries must match that array.
constexpr ResourceButton kResources[] = {{RES_FOOD, "Food"}, {RES_WOOD, "Wood"}, {RES_IRON, "Iron"}, {RES_COIN, "Coin"}};

void WireResources(const Page& page) {
  const std::array<bool, 4> shown = GetResourceShowFlag(Util_GetMainLevel());
  for (size_t i = 0; i < shown.size(); ++i) {
    Show(page, kResources[i].name, shown[i]);
    OnTouch(page, kResources[i].name, [resource = kResources[i].resource] { Material_List_OpenPage(resource); });
  }
}

void ShowTimeLeft(const Page& page, int tab) {
  const bool open = IsOpen(tab);
  Show(page, "Open", open);
  Show(page, "Closed", !open);
  UI_SetGray(UI_GetNode(page, "TimeBack"), !open);
  if (!open) {
    // Needs no callback at the end, because new goods come with a DOCK_NTF message, which
    // refreshes the page itself.
    UI_ShowPeriod(UI_GetNode(page, "Closed"), 0, RenewedAt(tab), "LC_COMMON_Time_Until_Reach");
    return;
  }
  // With a renewal at 1000000 this gives 921000. IsOpen then compares 79000 with 80000 and returns
  // false, so the refresh passed below finds the shop closed.
  const int64_t closed = RenewedAt(tab) - kClosesBefore + 1000;  // one second later, so that the shop is closed for sure
  UI_ShowPeriod(UI_GetNode(page, "Open"), 0, closed, "LC_COMMON_Remain_time", Shop_Refresh);
}

// Resources change much more often than the goods. So this doesn't refresh the whole list.
void PaintResources() {
  const std::vector<Node> rows = UI_GetListView(UI_GetPageLayerByName(kPage), "Goods").getItems();
  const auto& goods = ListOf(state.m_tab);
  // Row i shows goods i, because Shop_Refresh adds the rows in the order of the same list. The
  // smaller size counts, since a closed tab has no rows although its goods are still stored. Packs
  // are skipped: their price isn't in a resource.
  for (int i = 0; i < static_cast<int>(std::min<size_t>(rows.size(), goods.size())); ++i)
    if (goods[i].costtype() != kPack) ShowAffordability(rows[i], goods[i]);
  Shop_RefreshRes();
}
}  // namespace

void Shop_Open() {
  if (GetBuildLevel(MainCity_Type_Dock) <= 0) return Tip("LC_ALERT_prev_building_check_err");
  if (!state.m_dock) return;
  // Turns off the sale notice until a list arrives while the page is closed.
  state.m_saleIsNew = false;
  state.m_tab = DOCKSHOP_NORMAL;
  const Page page = UI_OpenFullPage(kPage, "LC_BUILD_Dock_name");
  Say(page, "Info", "LC_COMMON_Legendary_Exchange_requirement_details");
  OnTouch(page, "Diamonds", MaiMenuBar_ClickDiamondShop);
  WireResources(page);
  Say(page, "Tab0", "LC_COMMON_Super_Exchange");
  Say(page, "Tab1", "LC_COMMON_Legendary_Exchange");
  OnTouch(page, "Tab0", [] { ShowTab(DOCKSHOP_NORMAL); });
  OnTouch(page, "Tab1", [] { ShowTab(DOCKSHOP_SPECIAL); });
  Resources_Changed.on(page, PaintResources);
  // Fills the page. It looks the page up by name, so the page must have been opened before.
  Shop_Refresh();
}

// Rebuilds the whole tab from the state. It does nothing if the page is closed, so the message
// handler and the countdown can call it without checking.
void Shop_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const int tab = state.m_tab;
  Show(page, "Resources", tab == DOCKSHOP_NORMAL);
  Show(UI_GetNode(page, "Tab0"), "Mark", tab == DOCKSHOP_NORMAL);
  Show(UI_GetNode(page, "Tab1"), "Mark", tab == DOCKSHOP_SPECIAL);
  ShowTimeLeft(page, tab);
  const ListView list = UI_GetListView(page, "Goods");
  SetContents(list, {tab});
  list.removeAllItems();
  if (IsOpen(tab))
    for (const Goods& goods : ListOf(tab)) AddRow(page, tab, goods);
  Shop_RefreshRes();
}

void Shop_RefreshRes() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const auto amount = [](int resource) { return static_cast<double>(CommUIFunc_GetResNumByResType(resource)); };
  Write(UI_GetNode(page, "Diamonds"), "Diamonds", Short(amount(RES_DIAMOND)));
  for (const auto& [resource, name] : kResources) Write(UI_GetNode(page, name), name, Short(amount(resource)));
}

// ---- The goods of the ship

bool Shop_DockItemComps(const Goods& one, const Goods& other) { return one.id() < other.id(); }
bool DockShop_HasGoods() { return bool(state.m_dock); }
// Each tab has its own renewal time, so one may be open while the other is closed.
bool DockShop_NeedShowParticle() { return IsOpen(DOCKSHOP_NORMAL) || IsOpen(DOCKSHOP_SPECIAL); }

// The condition for the bubble at the dock. One unsold item in either list is enough, while a list
// that is completely sold out raises no notice.
bool DackShop_CheckNeedSaleNotice() {
  const auto isOnSale = [](const Goods& goods) { return goods.status() == DOCK_NORMAL; };
  return state.m_saleIsNew && DockShop_NeedShowParticle() &&
         (std::ranges::any_of(state.m_dock->items(), isOnSale) ||
          std::ranges::any_of(state.m_dock->discountitems(), isOnSale));
}

void Shop_DockNtf(Held<protocol::DockInfo> dock) {
  Util_DebugShowCurProtocolName(__func__);
  state.m_dock = dock;
  // The rows follow the order of the list, so sorting by ID keeps them in a fixed order whatever
  // order the message has.
  for (GoodsList* list : {state.m_dock.edit().mutable_items(), state.m_dock.edit().mutable_discountitems()})
    std::sort(list->begin(), list->end(), Shop_DockItemComps);
  Shop_Refresh();
  // With the page open, the refresh above has just shown the goods to the player, so they don't
  // count as new.
  if (!UI_HasPageLayer(kPage)) state.m_saleIsNew = true;
}
// Takes no goods from this answer; they come with DOCK_NTF.
void Shop_DockRefreshAck() { Answered(); }
void Shop_DockBuyItemAck(const protocol::SingleInt32& goods) { ShowBought(goods); }
void Shop_DockBuyDiscountItemAck(const protocol::SingleInt32& goods) { ShowBought(goods); }

MODULE(Features, Shop) {
  // Clears the goods too, so the shop can't be opened until the next DOCK_NTF.
  state = {};
  Bubble_On(MainCity_Type_Dock,
            {.icon = "ui_button_sale.png", .tap = Harvest_Res_EventOpenDockShop, .when = DackShop_CheckNeedSaleNotice});
  HANDLE(DOCK_NTF, Shop_DockNtf);
  HANDLE(DOCK_REFRESH_ACK, Shop_DockRefreshAck);
  HANDLE(DOCK_BUY_ITEM_ACK, Shop_DockBuyItemAck);
  HANDLE(DOCK_DISCOUNT_BUY_ITEM_ACK, Shop_DockBuyDiscountItemAck);
}
