/*
 * Keeps the list of packs that are sold for real money and builds the shop page from it. Opening
 * the shop only sends a request. DiamondShop_IAP_LIST_RSP then stores the new list, asks for the
 * prices and opens the page if the shop was requested. The page, the filter by tab and the search
 * for a pack share one selected tab, so the index of a pack is valid only while that tab stays
 * selected. Buttons start an order with Util_BuyPacket, and the server's response to it leads to
 * GooglePay.
 */
#include "store/DiamondShop.h"

#include <algorithm>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ItemSource.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Edition.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "hero/HeroHall.h"
#include "host/Cjson.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/ListContents.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"
#include "store/Price.h"
#include "store/Purchase.h"

using zgame::Note;

Held<protocol::IAPListInfo> g_IAPListInfo;
Held<protocol::IAPPackageInfo> g_onlyOneIapInfo, g_pushLevelIapInfo;
bool g_pushLevelShow = false, g_needQuery = false;
Wanted g_shopWanted, g_packsWanted;
std::map<std::string, std::string> g_IAPListPrice;
std::vector<int> g_FirstPayRewardItems;
int g_IAPJumpIndex = -1, g_IAPJumpKind = 0, g_IAPJumpEventType = 0;

namespace {
struct State {
  int m_tab = 0;  // the selected tab: the `subscribe` of its packs
} state;

using Package = Held<protocol::IAPPackageInfo>;

// Each handle is made from the list and one pack in it, not from the pack alone. Until the first
// list arrives the result is empty, so searches find nothing and no tabs are drawn.
std::vector<Package> Packages() {
  std::vector<Package> packages;
  if (!g_IAPListInfo) return packages;
  for (protocol::IAPPackageInfo& package : *g_IAPListInfo.share()->mutable_list()) {
    packages.emplace_back(g_IAPListInfo, package);
  }
  return packages;
}
}  // namespace

void MainMenuBar_SetForceTypeDiamondShop(int subscribe) { state.m_tab = subscribe; }

// Filtering keeps the order of the list. PaintShop adds its rows from this result, so an index in
// it is also the index of the row.
std::vector<Package> MainMenuBar_GetIapListByType() {
  std::vector<Package> packages = Packages();
  std::erase_if(packages, [](const Package& package) { return package->subscribe() != state.m_tab; });
  return packages;
}

// Searches twice: first in the whole list to find the tab, then in that tab to find the index. The
// second search meets the same pack, because filtering keeps the order. For packs on tabs 1, 1, 2,
// 2 where only the last matches, it selects tab 2 and returns 1. Without a match the selected tab
// doesn't change.
int DiamondShop_ChoosePack(const std::function<bool(const protocol::IAPPackageInfo&)>& wanted) {
  const auto isWanted = [&](const Package& package) { return wanted(*package); };
  const std::vector<Package> all = Packages();
  const auto found = std::ranges::find_if(all, isWanted);
  if (found == all.end()) return -1;
  state.m_tab = (*found)->subscribe();
  const std::vector<Package> tab = MainMenuBar_GetIapListByType();
  return static_cast<int>(std::ranges::find_if(tab, isWanted) - tab.begin());
}

int GearForge_FindPackForMonSuit(int packKind) {
  return DiamondShop_ChoosePack([=](const protocol::IAPPackageInfo& pack) { return pack.kind() == packKind; });
}

// Unlike GearForge_FindPackForMonSuit, this leaves the selected tab alone, so it suits a mere
// check.
bool DiamondShop_Sells(int packKind) {
  return std::ranges::any_of(Packages(), [=](const Package& package) { return package->kind() == packKind; });
}

bool DiamondShop_GoTo(int packKind, const char* tipKey) {
  if (GearForge_FindPackForMonSuit(packKind) == -1) {
    Tip(tipKey);
    return false;
  }
  // Stores the kind, not the index just found: the response brings a new list, where the pack may
  // have another position. JumpToPack searches again there.
  g_IAPJumpKind = packKind;
  return GameLogic_IapListReq();
}

bool MainMenuBar_GetDailyFreeGiftStatus(int packageType) {
  return std::ranges::any_of(Packages(),
                             [=](const Package& package) { return package->type() == packageType && package->limit() > 0; });
}

// ---- Pages

namespace {
constexpr char kShop[] = "UI/diamond_shop_new", kDetail[] = "UI/diamond_GodsDetail";
void PaintShop();

// Fills both a row of the shop and the panel of the detail page, so both layouts need nodes with
// these names. The listener captures the handle by value because it runs long after this call.
void ShowPack(const Node& at, const Package& package) {
  Write(at, "Title", package->title());
  Write(at, "Diamonds", Whole(package->diamonds()));
  Button buy = UI_GetButton(at, "Buy");
  buy.setTitleText(Util_GetPriceStr(*package).price);
  buy.addTouchEventListener([package] { Util_BuyPacket(*package); });
}

// Copies the page's "Tab" button. The tab's number selects its text, so tab 3 shows LC_IAP_Tab_3.
void AddTab(const Page& page, int tab) {
  Button button = UI_GetCloneButton(UI_GetButton(page, "Tab"));
  button.setVisible(true);
  button.setTitleText(GetGameTextChar("LC_IAP_Tab_" + std::to_string(tab)));
  button.setBright(tab != state.m_tab);
  Show(button, "Chosen", tab == state.m_tab);
  button.addTouchEventListener([tab] {
    MainMenuBar_SetForceTypeDiamondShop(tab);
    PaintShop();
  });
  UI_GetListView(page, "Tabs").pushBackCustomItem(button);
}

// Rebuilds tabs and rows from nothing. It may be called while the shop is closed, as
// MaiMenuBar_IAPPRivilegeRefresh does, and then does nothing.
void PaintShop() {
  const Page page = UI_GetPageLayerByName(kShop);
  if (!page) return;
  std::set<int> tabs;
  for (const Package& package : Packages())
    if (package->type() != IAP_FREE_EVENT) tabs.insert(package->subscribe());  // free packs are on event pages
  // If the selected tab isn't among those shown, the lowest one takes its place: with tabs 2 and 5
  // and a selection of 0, tab 2. This must come before AddTab and the filter, which both read the
  // selection.
  if (!tabs.empty() && !tabs.count(state.m_tab)) state.m_tab = *tabs.begin();
  UI_GetListView(page, "Tabs").removeAllItems();
  for (int tab : tabs) AddTab(page, tab);

  ListView packs = UI_GetListView(page, "Packs");
  SetContents(packs, {state.m_tab});
  packs.removeAllItems();
  for (const Package& package : MainMenuBar_GetIapListByType()) {
    Layout row = UI_AddRow(packs, UI_GetNode(page, "Pack"));
    ShowPack(row, package);
    row.addTouchEventListener([package] { MainMenuBar_OpenGodsDetail(*package); });
  }
}

// Shows the pack that a feature has requested: by its index on the selected tab, by its kind, or by its event.
void JumpToPack() {
  // Taking the values also resets them, so the next opening of the shop doesn't jump to an old
  // pack.
  const int kind = std::exchange(g_IAPJumpKind, 0), event = std::exchange(g_IAPJumpEventType, 0);
  int index = std::exchange(g_IAPJumpIndex, -1);
  // The tests for 0 matter: without them, a pack whose kind or event type is 0 would match when
  // nothing was requested.
  const int found = DiamondShop_ChoosePack([=](const protocol::IAPPackageInfo& package) {
    return (kind && package.kind() == kind) || (event && package.eventtype() == event);
  });
  if (found >= 0) index = found;
  // Paint after the tab is chosen and before a row is looked up, since painting replaces all rows.
  PaintShop();
  ListView packs = UI_GetListView(UI_GetPageLayerByName(kShop), "Packs");
  if (const Node row = packs.getItem(index)) packs.scrollToShow(row);
}
}  // namespace

void MainMenuBar_OpenDiamondShop() { GameLogic_IapListReq(); }
void MaiMenuBar_ClickDiamondShop() { MainMenuBar_OpenDiamondShop(); }

void MainMenuBar_OpenGodsDetail(const protocol::IAPPackageInfo& package, bool blocked) {
  const Page page = UI_OpenPage(kDetail);
  const Node panel = UI_GetNode(page, "Panel");
  ShowPack(panel, Package(package));
  UI_GetButton(panel, "Buy").setEnabled(!blocked);
  UI_ShowItems(UI_GetListView(panel, "Contents"), UI_GetNode(page, "Row"), PackItems(package), {.icon = "Icon"});
}
void MainMenuBar_OpenOnePushPacket(const protocol::IAPPackageInfo& package) { MainMenuBar_OpenGodsDetail(package); }

// Each key except "cmd", which names the command, is a product ID with its price. Prices of
// products that this answer doesn't mention stay as they are.
void MaiMenuBar_IAPListPrice(const zgame::Cjson& skuDetails) {
  for (const std::string& product : skuDetails.Keys()) {
    if (product != "cmd") g_IAPListPrice[product] = skuDetails.GetValueStr(product);
  }
  Packs_Changed();
}

// ---- Purchases

// The privilege is a monthly card.
bool MaiMenuBar_IAPActivePrivilege() {
  // A card whose end equals the current server time no longer counts.
  return std::ranges::any_of(Packages(), [](const Package& package) {
    return package->type() == IAP_MONTHLY_CARD && package->subscribeendtime() > zgame::ServerTime();
  });
}
void MaiMenuBar_IAPPRivilegeReq() { Note(__func__); }
void MaiMenuBar_IAPPRivilegeRefresh() { PaintShop(); }

void DiamondShop_IAP_LIST_RSP(Held<protocol::IAPListInfo> list) {
  // Must be set before Packs_Changed, as the pages that repaint read it. The prices arrive later,
  // and MaiMenuBar_IAPListPrice then triggers another repaint.
  g_IAPListInfo = list;
  Packs_Changed();
  (Util_IsXsolla() ? QueryPrice : QuerySku)(list->list());
  Answered(g_packsWanted);
  // Don't open the shop while another scene loads.
  if (!Answered(g_shopWanted) || GetGameLogicManager().GetCurrentStateType() == enGameState_Loading) return;
  const Page page = UI_OpenPage(kShop);
  // Later changes of packs or prices repaint the page. The first painting is left to JumpToPack,
  // which selects the tab first.
  Packs_Changed.on(page, PaintShop);
  UI_SetCloseListener(page, Hero_Hall_RefreshHeroBanner);
  JumpToPack();
}

// Now the player pays in the app store, if the server has registered the order.
void DiamondShop_IAP_SIGN_RSP(const protocol::IAPCommonRsp& order) {
  if (!Answered(g_iapOrder)) return;  // a duplicate response must not start a second payment
  if (order.code() != ErrorCode::OK) return Tip("LC_IAP_Refused");
  // Util_BuyPacket stored this pack when it sent the order; the response adds the order ID.
  const protocol::IAPPackageInfo& pack = **g_iapInfo;
  GooglePay({.productID = pack.productid(),
             .productName = pack.title(),
             .orderID = order.orderid(),
             .diamonds = pack.diamonds(),
             .hillaPayPrice = Util_GetPersianHillaPayPrice(pack.productid())});
}

// Also drops pending requests and jumps, so that they don't carry over to the next login. The
// selected tab and g_IAPListPrice are not reset here.
void ClearIAPInfo() {
  g_IAPListInfo = {};
  g_onlyOneIapInfo = g_pushLevelIapInfo = {};
  g_pushLevelShow = g_needQuery = false;
  g_shopWanted = g_packsWanted = {};
  g_FirstPayRewardItems.clear();
  g_IAPJumpIndex = -1;
  g_IAPJumpKind = g_IAPJumpEventType = 0;
}

MODULE(Features, DiamondShop) {
  Jump_On("buydiamond", MainMenuBar_OpenDiamondShop);
  ItemSource_On(SOURCE_TYPE_PACKAGE, [](int, int kind) -> ItemWay {
    return {"ui_button_giftpacks.png", GetGameTextChar("LC_COMMON_Titan_GetPath_1"),
            [=] { DiamondShop_GoTo(kind, "LC_OTHER_Equipment_IAP_NOT_TODAY"); }};
  });
  Jump_On("jumptodiamondshop", 1,
          [](const JumpCommand& command) { DiamondShop_GoTo(command.number(2), "LC_OTHER_Bacchus_Festival_WP"); });
  // ClearIAPInfo doesn't touch the selected tab, so it is reset separately.
  state = {};
  ClearIAPInfo();
  OnPlatformCommand("skuDetails", MaiMenuBar_IAPListPrice);
  for (int button : {MenuBar::kDiamonds, MenuBar::kGiftPack}) MainMenuBar_OnTouch(button, MaiMenuBar_ClickDiamondShop);
  HANDLE(IAP_LIST_RSP, DiamondShop_IAP_LIST_RSP);
  HANDLE(IAP_SIGN_RSP, DiamondShop_IAP_SIGN_RSP);
}
