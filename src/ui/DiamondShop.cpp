/*
 * Keeps the list of packs on sale and leads a purchase from the signed order to the payment.
 * Opening the shop asks for the list; DiamondShop_IAP_LIST_RSP stores it and requests the prices,
 * which come back through a platform command into g_IAPListPrice. The questions about packs read
 * the stored list through Packages, so they find nothing until a list has come.
 * DiamondShop_IAP_SIGN_RSP joins the order with the pack in g_iapInfo and hands both to GooglePay.
 */
#include "ui/DiamondShop.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "core/Edition.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/Price.h"
#include "core/Sound.h"
#include "core/StorePacks.h"
#include "core/Waiting.h"
#include "gamestate/DeviceEvents.h"
#include "gamestate/Purchase.h"
#include "hero/HeroHall.h"
#include "host/Cjson.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "protobuf/shop2.pb.h"

using zgame::Note;

Held<protocol::IAPListInfo> g_IAPListInfo;
Held<protocol::IAPPackageInfo> g_onlyOneIapInfo, g_pushLevelIapInfo;
bool g_pushLevelShow = false, g_needQuery = false;
std::map<std::string, std::string> g_IAPListPrice;
std::vector<int> g_FirstPayRewardItems;
int g_IAPJumpIndex = -1, g_IAPJumpKind = 0, g_IAPJumpEventType = 0;

namespace {
struct State {
  int m_tab = 0;  // the Subscribe of its packs
} state;

using Package = Held<protocol::IAPPackageInfo>;

std::vector<Package> Packages() {
  std::vector<Package> packages;
  if (!g_IAPListInfo) return packages;
  for (protocol::IAPPackageInfo& package : *g_IAPListInfo.share()->mutable_list()) {
    // The pack is a reference into the list's own storage, so it is paired with the handle of the
    // list that it lives in.
    packages.emplace_back(g_IAPListInfo, package);
  }
  return packages;
}
}  // namespace

void MainMenuBar_SetForceTypeDiamondShop(int subscribe) { state.m_tab = subscribe; }

// The erasing works on a fresh vector of handles, so g_IAPListInfo keeps its packs of the other
// tabs.
std::vector<Package> MainMenuBar_GetIapListByType() {
  std::vector<Package> packages = Packages();
  std::erase_if(packages, [](const Package& package) { return package->subscribe() != state.m_tab; });
  return packages;
}

bool MainMenuBar_GetDailyFreeGiftStatus(int packageType) {
  // One pack with something left is enough: limits of 0 and 2 for the same type give true, and an
  // empty list gives false.
  return std::ranges::any_of(Packages(), [=](const Package& package) {
    return package->type() == packageType && package->limit() > 0;
  });
}

// Each opening asks anew, and the answer replaces the list of an earlier visit.
void MainMenuBar_OpenDiamondShop() { GameLogic_IapListReq(); }
void MaiMenuBar_ClickDiamondShop() { MainMenuBar_OpenDiamondShop(); }
void MainMenuBar_OpenGodsDetail(const protocol::IAPPackageInfo&) { Note(__func__); }
void MainMenuBar_OpenOnePushPacket(const protocol::IAPPackageInfo&) { Note(__func__); }

void MaiMenuBar_IAPListPrice(const zgame::Cjson& skuDetails) {
  for (const std::string& product : skuDetails.Keys()) {
    // Products and the command's own name share one object, so "cmd" must not be taken for a
    // product. Prices are merged in: a product that this answer lacks keeps the price it had.
    if (product != "cmd") g_IAPListPrice[product] = skuDetails.GetValueStr(product);
  }
}

// The privilege is a card that lasts for some days.
bool MaiMenuBar_IAPActivePrivilege() {
  return std::ranges::any_of(Packages(), [](const Package& package) {
    // The end is compared strictly with the server's clock: a card that ends at 1000 counts at 999
    // and no longer at 1000.
    return package->type() == IAP_MONTHLY_CARD && package->subscribeendtime() > zgame::ServerTime();
  });
}
void MaiMenuBar_IAPPRivilegeReq() { Note(__func__); }
void MaiMenuBar_IAPPRivilegeRefresh() { Note(__func__); }

void DiamondShop_IAP_LIST_RSP(Held<protocol::IAPListInfo> list) {
  WaitingConnnect_End();
  g_IAPListInfo = list;
  (Util_IsXsolla() ? QueryPrice : QuerySku)(list->list());
}

// The server has signed a purchase up: the player pays in the store.
void DiamondShop_IAP_SIGN_RSP(const protocol::IAPCommonRsp& order) {
  // The wait ends before the code is looked at, so that a refused order does not leave the player
  // waiting.
  WaitingConnnect_End();
  if (order.code() != ErrorCode::OK) return;
  // Only the code and the order's ID are taken from the answer, so g_iapInfo must still hold the
  // pack that the order was made for.
  const protocol::IAPPackageInfo& pack = **g_iapInfo;
  GooglePay({.productID = pack.productid(),
             .productName = pack.title(),
             .orderID = order.orderid(),
             .diamonds = pack.diamonds(),
             .hillaPayPrice = Util_GetPersianHillaPayPrice(pack.productid())});
}

// Returns the list and what hangs on it to their starting values, in which the jump index is -1
// and not 0. The prices and the chosen tab are left alone.
void ClearIAPInfo() {
  g_IAPListInfo = {};
  g_onlyOneIapInfo = g_pushLevelIapInfo = {};
  g_pushLevelShow = g_needQuery = false;
  g_FirstPayRewardItems.clear();
  g_IAPJumpIndex = -1;
  g_IAPJumpKind = g_IAPJumpEventType = 0;
}

void DiamondShop_Load() {
  state = {};
  ClearIAPInfo();
  OnClosedByBackKey("UI/diamond_shop_new", [] {
    Hero_Hall_RefreshHeroBanner();
    Util_PlayMusicPer();
  });
  // Prices arrive as a command of the platform, while the list and the signed order are packets
  // from the server, hence the two kinds of registration.
  OnPlatformCommand("skuDetails", MaiMenuBar_IAPListPrice);
  HANDLE(IAP_LIST_RSP, DiamondShop_IAP_LIST_RSP);
  HANDLE(IAP_SIGN_RSP, DiamondShop_IAP_SIGN_RSP);
}
