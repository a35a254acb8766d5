/*
 * Shows the goods of the equipment shop in two tabs and buys them. Each list from the server
 * replaces the stored goods and redraws the page, if it is open. A purchase first goes out
 * unconfirmed. The answer can ask for diamonds, and if the player agrees, Buy sends the same good
 * again as confirmed. Answers are matched with the pending purchases by the good's ID.
 */
#include "Titan/EquipShop.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Titan.h"
#include "Titan/EquipBag.h"
#include "Titan/EquipInfo.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/ListContents.h"
#include "shopbag/UseItem.h"

using protocol::TitanEquipShopItem;

namespace {
constexpr char kPage[] = "UI/Titan_Equipment_ExchangeShop";

struct State {
  // The selected tab. It is compared with the shoppage() of the goods and is also the number at
  // the end of the names of the tab's controls.
  int m_shown = NORMAL_SHOPTYPE;
  Held<protocol::TitanEquipShopList> m_goods;
  Wanted m_listRequest;
  std::map<int, Wanted> m_purchaseRequests;  // by the good's ID, because several can be pending
} state;

Page ShopPage() { return UI_GetPageLayerByName(kPage); }
int CoinItem() { return GetConstInt("EquipCoinItemID"); }

// For an unknown ID this returns the empty default message, so callers needn't test for null. The
// reference points into the stored list, so use it at once and don't keep it: StoreGoods replaces
// the list.
const TitanEquipShopItem& FindGood(int good) {
  const auto& goods = state.m_goods->list();
  const auto found = std::ranges::find(goods, good, &TitanEquipShopItem::id);
  return found == goods.end() ? TitanEquipShopItem::default_instance() : *found;
}

// The shop page calls this with `confirmed` false. Only the question about diamonds in
// TitanEquipBag_OnShopExchangeAck calls it with true.
void Buy(int good, int count, bool confirmed) {
  protocol::TitanEquipShopBuy request;
  request.set_id(good);
  request.set_confirm(confirmed);
  request.set_cnt(count);
  // Creates the entry if there is none. The answer to the first request erases it, so a confirmed
  // purchase starts with a new wait.
  Wanted& wanted = state.m_purchaseRequests[good];
  if (confirmed) return Request(TITAN_EQUIP_SHOP_BUY_REQ, request, wanted);
  wanted.Ask();  // no command: a refusal doesn't name the good, so it would end the waits for all of them
  Packet_Full(TITAN_EQUIP_SHOP_BUY_REQ, request);
}

// The grade is limited to 1 to 6, because it becomes part of a text key: 0 gives
// "LC_HERO_Officer_quality1" and 9 gives "LC_HERO_Officer_quality6". Only a positive VIP limit
// adds the note in brackets.
std::string QualityText(const zgame::DataRow& item, int vip) {
  const int grade = std::clamp(item.GetInt("INT_Grade"), 1, 6);
  const std::string quality = GetGameTextChar("LC_HERO_Officer_quality" + std::to_string(grade));
  if (vip <= 0) return quality;
  return quality + "(" + GameTextStringReplace(GetGameTextChar("LC_COMMON_Titan_tips_13"), vip, 1) + ")";
}

// Gets only the touched icon, so AddGood stores the item's ID in it as user data. Items with a row
// in the drawing table open the equipment page, others the usual item info.
void OpenItemInfo(const Node& icon) {
  const int item = icon.getIntUserData();
  if (!GetGameData(DataFileTitanEquipmentDrawing, item)) return void(Util_ShowItemInfo(icon));
  TitanEquipInfo_OpenPage(item, kTitanEquipOfItem);
}

void AddGood(const Page& page, const TitanEquipShopItem& good) {
  constexpr Numbered<const char*, 3> kCoins{{"ui_icon_small_TitanCoin.png", "ui_icon_diamond_1.png", "ui_icon_Coin.png"}};
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  // If the item table has no such row, the name, quality, colors and number stay as they are in
  // the template. The price and the button are still filled in.
  if (const zgame::DataRow item = GetGameData(DataFileItem, good.itemid())) {
    UI_ShowItem(row, {good.itemid()}, {.icon = "Icon", .name = "Name"});
    Write(row, "Quality", QualityText(item, good.viplimit()));
    const Color tint = CommUIFunc_GetTextQualityColor(std::clamp(item.GetInt("INT_Grade"), 1, 6));
    for (const char* part : {"Frame", "Back"}) UI_GetNode(row, part).setColor(tint);
    Write(row, "Num", "x" + std::to_string(good.num()));
  }
  UI_GetNode(row, "Icon").setIntUserData(good.itemid());
  UI_GetNode(row, "Icon").setTouchEnabled(true);
  OnTouch(row, "Icon", OpenItemInfo);
  Write(row, "Times",
        GetGameTextChar("LC_ALERT_TITAN_EQUIP_SHOP_TIMES") + " " + std::to_string(good.remaincount()) + "/" +
            std::to_string(good.totalcount()));
  const Node exchange = UI_GetNode(row, "Exchange");
  // A coin type without a picture gives null, and the control then keeps the picture it has.
  if (const char* coin = kCoins[good.costcointype()]) UI_GetImageView(exchange, "Coin").loadTexture(coin);
  Write(exchange, "Price", std::to_string(good.costcoincount()));
  Say(exchange, "ExchangeText", "LC_OTHER_exchange_code_button");
  exchange.setEnabled(good.remaincount() > 0);
  // Captures the IDs and not the good, since a new list can replace the goods while the row
  // exists. The remaining count is looked up at the moment of the touch.
  OnTouch(row, "Exchange", [id = good.id(), item = good.itemid()] {
    TitanEquipBag_Shop_ExchangeOpenPage(id, item, FindGood(id).remaincount());
  });
}

// Takes both the answer to a request and the list that the server sends on its own. Either one
// ends the wait, because both bring the complete goods.
void StoreGoods(Held<protocol::TitanEquipShopList> goods) {
  Answered(state.m_listRequest);
  state.m_goods = std::move(goods);
  TitanEquipBag_Shop_RefreshShopPage();
}
void TitanEquipBag_OnShopListAck(Held<protocol::TitanEquipShopList> goods) { StoreGoods(std::move(goods)); }
void TitanEquipBag_OnShopListNtf(Held<protocol::TitanEquipShopList> goods) { StoreGoods(std::move(goods)); }

void TitanEquipBag_OnShopExchangeAck(const protocol::TitanEquipShopBuyReply& answer) {
  enum { kDone = 1, kNeedsDiamonds, kFailed };
  // Finds the purchase that this answer belongs to. With the goods 3 and 7 pending, ID 7 picks 7,
  // while a missing ID picks 3, the first in the map's order.
  const auto bought = std::ranges::find_if(state.m_purchaseRequests, [&](const auto& asked) {
    return asked.second.IsAsked() && (!answer.id() || asked.first == answer.id());  // the ID may be missing
  });
  if (bought == state.m_purchaseRequests.end()) return void(Answered());  // an external page may have sent the request
  // Copied before the entry is erased, because `bought` is invalid after that and the question
  // about diamonds needs the ID later.
  const int good = bought->first;
  Answered(bought->second);
  state.m_purchaseRequests.erase(bought);
  const auto showMessage = [](const char* text) {
    MessageBox_CreateOne(GetGameTextChar(text), GetGameTextChar("LC_COMMON_Tips_icon"), GetGameTextChar("LC_COMMON_Ok"));
  };
  if (answer.buystate() == kDone) showMessage("LC_COMMON_Titan_tips_6");
  if (answer.buystate() == kFailed) showMessage("LC_COMMON_Titan_tips_7");
  // The answer contains the number of diamonds for the text and the count to buy. Nothing more is
  // sent unless the player agrees.
  if (answer.buystate() == kNeedsDiamonds)
    MessageBox_Ask(GameTextStringReplace(GetGameTextChar("LC_COMMON_Titan_tips_4"), answer.diamondcount(), 1),
                   "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", [good, count = answer.cnt()] { Buy(good, count, true); });
  TitanEquipBag_Shop_RefreshShopPage();
}
}  // namespace

void TitanEquipBag_ReqShopList() { Request(TITAN_EQUIP_SHOP_LIST_REQ, state.m_listRequest); }
// Resets only the tab. The goods and the pending purchases outlive the page, so an answer that
// arrives after closing still finds its good, and opening the shop again needs no new request.
void TitanEquipBag_Shop_Reset() { state.m_shown = NORMAL_SHOPTYPE; }

void TitanEquipBag_Shop_OpenPage() {
  const Page page = TitanEquipBag_Open(kTitanShop);
  if (!state.m_goods) TitanEquipBag_ReqShopList();
  Outdated.on(page, [] { Packet_Cmd(TITAN_EQUIP_SHOP_LIST_REQ); });
  UI_SetCloseListener(page, TitanEquipBag_Shop_Reset);
  Say(page, "Note", "LC_COMMON_Titan_tips_5");
  Say(page, "Page1", "LC_EQUIP_Titan_Title_8");
  Say(page, "Page2", "LC_EQUIP_Titan_Title_9");
  for (const int shown : {NORMAL_SHOPTYPE, HONOR_SHOPTYPE})
    OnTouch(page, "Page" + std::to_string(shown), [=] {
      state.m_shown = shown;
      TitanEquipBag_Shop_RefreshShopPage();
    });
  // Without a configured coin item the ID is 0. The coin controls then get no handlers, and
  // RefreshCoins writes nothing.
  if (const int coin = CoinItem()) {
    OnTouch(page, "MoreCoins", [=] { ShopBag_BuyOrUseMoreOpen(coin, true); });
    UI_ShowItemInfoOnTouch(UI_GetNode(page, "CoinIcon"), coin);
  }
  TitanEquipBag_Shop_RefreshShopPage();
  // Coins are items but diamonds are a resource, so each needs its own listener. Both update only
  // their number and leave the list alone.
  Items_Changed.on(page, TitanEquipBag_Shop_RefreshCoins);
  Resources_Changed.on(page, TitanEquipBag_Shop_RefreshDiamond);
}

void TitanEquipBag_Shop_RefreshShopPage() {
  TitanEquipBag_Shop_RefreshCoins();
  TitanEquipBag_Shop_RefreshCutPage();
  TitanEquipBag_Shop_RefreshPage();
  TitanEquipBag_Shop_RefreshDownTime();
  TitanEquipBag_Shop_RefreshDiamond();
}

void TitanEquipBag_Shop_RefreshCoins() {
  if (const Page page = ShopPage(); page && CoinItem()) Write(page, "Coins", Short(Util_GetItemCount(CoinItem())));
}
void TitanEquipBag_Shop_RefreshDiamond() {
  if (const Page page = ShopPage()) Write(page, "Diamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
}
void TitanEquipBag_Shop_RefreshCutPage() {
  const Page page = ShopPage();
  if (!page) return;
  for (const int shown : {NORMAL_SHOPTYPE, HONOR_SHOPTYPE})
    Show(page, "PageMark" + std::to_string(shown), shown == state.m_shown);
}

void TitanEquipBag_Shop_RefreshPage() {
  const Page page = ShopPage();
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_shown});
  list.removeAllItems();
  for (const TitanEquipShopItem& good : state.m_goods->list())
    if (good.shoppage() == state.m_shown) AddGood(page, good);
  const Node next = UI_GetNode(page, "NextGoods");
  // Visible only if the tab has no goods. It then shows the time until the next refresh in place
  // of the list.
  next.setVisible(list.getItemsCount() == 0);
  UI_ShowPeriod(next, 0, state.m_goods->nextrefreshtime(), "LC_COMMON_Remain_time");
}
void TitanEquipBag_Shop_RefreshDownTime() {
  if (const Page page = ShopPage())
    UI_ShowPeriod(UI_GetNode(page, "Refresh"), 0, state.m_goods->nextrefreshtime(), "LC_HERO_HeroRecruit_Type3_C2");
}

// `most` is the remaining count from the moment of the touch. The purchase starts unconfirmed, so
// the server can still answer with the price in diamonds.
void TitanEquipBag_Shop_ExchangeOpenPage(int good, int itemId, int most) {
  Util_ExchangeMoreOpen(itemId, most, [=](int count) { Buy(good, count, false); }, {.title = "LC_COMMON_Get", .least = 0});
}

MODULE(Features, TitanEquipShop) {
  state = {};
  HANDLE(TITAN_EQUIP_SHOP_LIST_ACK, TitanEquipBag_OnShopListAck);
  HANDLE(TITAN_EQUIP_SHOP_LIST_NTF, TitanEquipBag_OnShopListNtf);
  HANDLE(TITAN_EQUIP_SHOP_BUY_ACK, TitanEquipBag_OnShopExchangeAck);
}
