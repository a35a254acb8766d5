/*
 * Checks the way from choosing a pack to the platform's payment command, and how the pack list is
 * used for price queries and searches. Buying first orders the pack from the server, and only the
 * response with an order ID starts the payment. The tests deliver these responses themselves and
 * then compare the last command to the platform.
 */
#include "store/Packs.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "core/GameRecord.h"
#include "host/AccountData.h"
#include "host/Platform.h"
#include "login/Portal.h"
#include "protobuf/shop2.pb.h"
#include "support/Game.h"

namespace {
// The tab is stored in the pack's subscribe field, which matters only to the search by price.
protocol::IAPPackageInfo Pack(int id, const std::string& product, const std::string& price, int tab = 0) {
  protocol::IAPPackageInfo pack;
  pack.set_id(id);
  pack.set_productid(product);
  pack.set_disprice(price);
  pack.set_subscribe(tab);
  return pack;
}
}  // namespace

TEST(StorePacks, OrdersAPackBeforeThePayment) {
  Game game;
  s_GameServerPath.m_token = "session";
  SetAccountInfo({"facebook", "facebook:1", "secret", "open", 77});
  zgame::CAccountData::GetInstance().SetStringParam(Account::Name, "Lord");
  zgame::CAccountData::GetInstance().SetIntParam(Account::LocationServerID, 15);
  Util_BuyPacket(Pack(12, "gold", "$1"), true);
  const auto request = game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ);
  EXPECT_EQ(request.packageid(), 12);
  EXPECT_EQ(request.token(), "session");
  EXPECT_TRUE(request.isdiscountprice());
  // The chosen pack is remembered, because the server's response brings just the order ID and the
  // payment command also needs the product.
  EXPECT_EQ((*g_iapInfo)->id(), 12);

  protocol::IAPCommonRsp answer;
  answer.set_orderid("order9");
  game.deliver(IAP_SIGN_RSP, answer);
  EXPECT_EQ(zgame::SentPlatformCommands().back(),
            R"({"cmd":"pay","callBackInfo":"order9","productID":"gold","serverId":"15","productName":"",)"
            R"("roleName":"Lord","count":1,"diamondCount":0,"roleId":"77","accountId":"facebook:1"})");
  const size_t told = zgame::SentPlatformCommands().size();
  game.deliver(IAP_SIGN_RSP, answer);
  EXPECT_EQ(zgame::SentPlatformCommands().size(), told) << "a duplicate response must have no effect";
  // A new order has to be open here. Without it, the response would be ignored like the duplicate
  // above, and the test wouldn't show that code 5 stops the payment.
  Util_BuyPacket(Pack(12, "gold", "$1"), true);
  answer.set_code(5);
  game.deliver(IAP_SIGN_RSP, answer);
  EXPECT_EQ(zgame::SentPlatformCommands().size(), told) << "a refused order must not start a payment";
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
  RemoveReceipt(1700000000123);
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"removeReceipt","timeStamp":"1700000000123"})");
}

TEST(StorePacks, RequestsEachPriceOnceAndFindsPacksByPrice) {
  Game game;
  protocol::IAPListInfo list;
  *list.add_list() = Pack(1, "A", "$4.99", 1);
  *list.add_list() = Pack(2, "B", "$9.99", 2);
  *list.add_list() = Pack(3, "A", "$49.99 ", 2);
  game.deliver(IAP_LIST_RSP, list);
  // Packs 1 and 3 share product A, so the query names it once.
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"querySku","id1":"A","id2":"B"})");
  // The result is a position among the packs of the same tab, not an ID or a position in the whole
  // list: pack 3 is the second in tab 2, which gives 1. The currency sign and the trailing space
  // don't matter, and -1 means that no pack has this price.
  EXPECT_EQ(Util_FindPackByDiamonds("49.99"), 1);
  EXPECT_EQ(Util_FindPackByDiamonds("9.99"), 0);
  EXPECT_EQ(Util_FindPackByDiamonds("0.99"), -1);
}
