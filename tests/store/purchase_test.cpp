/*
 * Follows a purchase from the receipt that the device platform reports, through the request to the
 * server, to the response that shows the items and tells the platform the outcome. Most tests use
 * the Shop fixture, whose answer() plays the server and returns the visible effects as one string.
 * The central rule is that responses can arrive twice, late or after a new login, yet each receipt
 * may show its items only once. The remaining tests check which fields of a platform command reach
 * the server, and when requests are held back.
 */
#include "store/Purchase.h"
#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "UISystem/UIManager.h"
#include "core/GameRecord.h"
#include "core/Module.h"
#include "event/EventData.h"
#include "host/Cjson.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/Portal.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/EventPacks.h"
#include "store/Packs.h"
#include "support/Game.h"

namespace {
constexpr char kReward[] = "UI/UI_Reward_Item_Show";
enum { kPack = 5, kGooglePlay = 100, kMyket = 110 };

// The limit of 3 is the number that a successful purchase counts down, and the single item gives
// the reward page something to show.
protocol::IAPPackageInfo Pack(int type = IAP_SPECIAL_EVENT_1) {
  protocol::IAPPackageInfo pack;
  pack.set_id(kPack);
  pack.set_type(type);
  pack.set_productid("gold");
  pack.set_limit(3);
  protocol::ProItemInfo& item = *pack.add_list()->mutable_item();
  item.set_id(10001);
  item.set_amount(2);
  return pack;
}

// Starts with a loaded pack list and a pending first-payment reward, so that a test can tell
// whether a response used up that reward or asked for a new list.
struct Shop : Game {
  Shop() {
    g_IAPListInfo = Held(protocol::IAPListInfo());
    *g_IAPListInfo.edit().add_list() = Pack();
    g_FirstPayRewardItems = {1};
  }

  // Delivers the response to a receipt. Returns what it causes: "reward" if the items are shown, and the names of the
  // commands to the device platform.
  std::string answer(int code, const std::string& transaction = "A", int type = IAP_SPECIAL_EVENT_1, int payType = 0) {
    protocol::IAPFinishRsp answer;
    *answer.mutable_package() = Pack(type);
    answer.set_code(code);
    answer.set_transactionid(transaction);
    answer.set_paytype(payType);
    // A reward page left open by an earlier response would be mistaken for an effect of this one.
    UI_ClosePageLayerByName(kReward);
    // The list of commands grows over the whole test, so only those after this position belong to
    // this response.
    const size_t told = zgame::SentPlatformCommands().size();
    deliver(IAP_FINISH_RSP, answer);
    std::string seen = UI_HasPageLayer(kReward) ? "reward" : "";
    // Each command gets a space in front, even without a reward. A result such as " paysuc"
    // therefore means that the platform was told but no items were shown.
    for (size_t i = told; i < zgame::SentPlatformCommands().size(); ++i)
      seen += " " + zgame::Cjson::Create(zgame::SentPlatformCommands()[i]).GetValueStr("cmd");
    return seen;
  }
};
}  // namespace

TEST(Purchase, ShowsItsItemsOncePerReceipt) {
  Shop game;
  EXPECT_EQ(game.answer(ErrorCode::OK), "reward paysuc");
  EXPECT_TRUE(g_FirstPayRewardItems.empty());
  EXPECT_EQ(game.count(IAP_LIST_REQ), 1);
  EXPECT_EQ(game.answer(ErrorCode::OK), "");
  // The server already knows this receipt. The items were shown before, so only the platform hears
  // that the receipt is settled.
  EXPECT_EQ(game.answer(ErrorCode::IAP_VERIFY_REPEAT), " repeiptValidated");
  // The memory of shown receipts must outlast the reload, or receipt A would show its items a
  // second time.
  reload_script_files();  // another login
  EXPECT_EQ(game.answer(ErrorCode::OK), "");
  EXPECT_EQ(game.count(IAP_LIST_REQ), 1);

  g_IAPListInfo = Held(protocol::IAPListInfo());
  *g_IAPListInfo.edit().add_list() = Pack();
  // Here the same code does show the items, because this client has never shown any for receipt B.
  EXPECT_EQ(game.answer(ErrorCode::IAP_VERIFY_REPEAT, "B"), "reward repeiptValidated") << "the first response was lost";
  EXPECT_EQ(game.answer(ErrorCode::OK, "C"), "reward paysuc") << "a second purchase has its own receipt";
}

// A failed response must not mark its receipt as shown or use up the first-payment reward.
// Otherwise the later success for the same transaction A would show nothing.
TEST(Purchase, ShowsNoItemsAfterAFailure) {
  Shop game;
  EXPECT_EQ(game.answer(ErrorCode::IAP_RECEIPT_ERR), " repeiptRefresh");
  EXPECT_EQ(game.answer(7), "");
  EXPECT_EQ(g_FirstPayRewardItems.size(), 1u);
  EXPECT_EQ(game.answer(ErrorCode::OK), "reward paysuc") << "the same receipt, sent again after the failure";
}

TEST(Purchase, CardsShowNoItemsAndFreePacksNeedNoReceipt) {
  for (const int card : {IAP_MONTHLY_CARD, IAP_WEEKLY_CARD, IAP_GROUP_WEEKLY_CARD}) {
    Shop game;
    EXPECT_EQ(game.answer(ErrorCode::OK, "A", card), " paysuc") << card;
  }
  // Free packs come with an empty transaction ID, so receipts can't tell duplicates apart.
  // Instead, each request allows one response to show items: the first answer of a day gives
  // "reward", the second gives nothing, and the next day's request allows one again.
  Shop game;
  for (int day = 1; day <= 2; ++day) {
    if (day == 1) Util_TakeFreePacket(IAP_FREE_EVENT);
    else Packet_Number(IAP_GET_FREE_PKG_REQ, IAP_FREE_EVENT);  // as an external shop page does
    EXPECT_EQ(game.answer(ErrorCode::OK, "", IAP_SPECIAL_EVENT_1, 1), "reward") << day;
    EXPECT_EQ(game.answer(ErrorCode::OK, "", IAP_SPECIAL_EVENT_1, 1), "") << "a duplicate response must have no effect";
  }
  // Taking a free pack doesn't count as the first payment, so that reward is still pending.
  EXPECT_EQ(g_FirstPayRewardItems.size(), 1u);
}

TEST(Purchase, ReducesTheRemainingPacksOfAnEvent) {
  Shop game;
  // Without the general list, the pack can only be found among the packs delivered by type.
  g_IAPListInfo = {};
  protocol::IAPListInfo packs;
  packs.set_type(IAP_SPECIAL_EVENT_F);
  *packs.add_list() = Pack(IAP_SPECIAL_EVENT_F);
  game.deliver(IAP_LIST_BY_TYPE_ACK, packs);
  const Page page = UI_CreatePageLayerByFileName("UI/simple_info");
  int repainted = 0;
  Packs_Changed.on(page, [&] { ++repainted; });
  EXPECT_EQ(game.answer(ErrorCode::OK, "A", IAP_SPECIAL_EVENT_F), "reward paysuc");
  game.answer(ErrorCode::OK, "A", IAP_SPECIAL_EVENT_F);
  // Two responses for receipt A lower the limit from 3 to 2, not to 1, and repaint the page once.
  EXPECT_EQ(Event_Packs(IAP_SPECIAL_EVENT_F)->list(0).limit(), 2);
  EXPECT_EQ(repainted, 1);
  EXPECT_EQ(game.count(IAP_LIST_REQ), 0);
}

// The arrival of a skin list places an order by itself, so it has to be tied to a request from the
// player. One request covers one order, even if the list arrives twice.
TEST(Purchase, OrdersASkinOnceAndOnlyOnRequest) {
  Game game;
  protocol::IAPListInfo packs;
  packs.set_type(IAP_SKIN_PKG);
  *packs.add_list() = Pack(IAP_SKIN_PKG);
  game.deliver(IAP_LIST_BY_TYPE_ACK, packs);
  EXPECT_FALSE(game.wasSent(IAP_SIGN_REQ)) << "the list wasn't requested";
  Util_GetIAPListByType(IAP_SKIN_PKG);
  for (int answer = 0; answer < 2; ++answer) game.deliver(IAP_LIST_BY_TYPE_ACK, packs);
  EXPECT_EQ(game.count(IAP_SIGN_REQ), 1);
}

TEST(Purchase, SendsTheReceiptToTheServer) {
  Game game;
  zgame::Device().channel = kMyket;
  s_GameServerPath.m_token = "session";
  // The text begins with the quote that closes the command's name, so the same fields can follow
  // both "googlepay" and "amazonpay".
  const std::string fields = R"(","productID":"gold","TransactionID":"T","id":"12","OriginalJson":"{}","Signature":"S",)"
                             R"("timeStamp":"1700000000123","GooglePayPurchaseToken":"P"})";
  Gamelogic_dealCmdInMainThread(R"({"cmd":"googlepay)" + fields);
  protocol::IAPFinishInfo request = game.sent<protocol::IAPFinishInfo>(IAP_FINISH_REQ);
  // Joining the fields checks them all at once. The distinct values show which one is wrong: "id"
  // becomes the order ID and "OriginalJson" the receipt.
  EXPECT_EQ(request.token() + request.productid() + request.transactionid() + request.orderid() + request.receipt() +
                request.signature() + request.googlepaypurchasetoken(),
            "sessiongoldT12{}SP");
  EXPECT_EQ(request.clientpayseq(), 1700000000123);
  // The payment is kept in the game record until the server's response for it arrives, which then
  // empties the record.
  EXPECT_NE(GetGameRecordConf(RecordKey::PesiaPay), "") << "this app store reports a payment only once";
  protocol::IAPFinishRsp answer;
  answer.set_transactionid("T");
  answer.mutable_package()->set_productid("gold");
  game.deliver(IAP_FINISH_RSP, answer);
  EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay), "");

  Gamelogic_dealCmdInMainThread(R"({"cmd":"amazonpay)" + fields);
  request = game.sent<protocol::IAPFinishInfo>(IAP_FINISH_REQ);
  EXPECT_EQ(request.iaptype(), IAP_TYPE_AWS);
  // For this command, "id" is the number of the pack and not an order ID, so the order ID stays
  // unset.
  EXPECT_EQ(request.packageid(), 12);
  EXPECT_FALSE(request.has_orderid());

  protocol::SingleInt64 settled;  // the `timeStamp` of the receipt
  settled.set_id(1700000000123);
  game.deliver(IAP_SYNC_SEQ, settled);
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"removeReceipt","timeStamp":"1700000000123"})");
}

// Unencoded, the "&" would start another parameter and the "#" would cut off the rest of the
// token.
TEST(Purchase, EncodesTheTokenInThePaymentAddress) {
  Game game;
  Gamelogic_dealCmdInMainThread(R"({"cmd":"OpenXsollaUi","xsollapaytoken":"a b&c=d#"})");
  EXPECT_TRUE(zgame::OpenedAddresses().back().ends_with("/paystation2/?access_token=a%20b%26c%3Dd%23"));
}

// With banShu set, the function returns false and shows a tip. The count stays at 1, from the
// request before the switch.
TEST(Purchase, IsClosedInTheEditionForTheRegulator) {
  Game game;
  EXPECT_TRUE(GameLogic_IapListReq());
  EXPECT_EQ(game.sent<protocol::IAPListReq>(IAP_LIST_REQ).iaptype(), IAP_TYPE_GPLAY);
  zgame::Device().banShu = true;
  EXPECT_FALSE(GameLogic_IapListReq());
  EXPECT_EQ(game.count(IAP_LIST_REQ), 1);
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}
