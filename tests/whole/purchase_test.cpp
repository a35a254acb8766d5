/*
 * Buys packs and checks what the player gets for them: diamonds, VIP levels, titans, letters and
 * access to festivals. A purchase needs several messages between the game, the platform and the
 * server, so the tests let time pass before they look at the result. Some of them disturb this
 * exchange with lost connections, repeated messages, a change of the role or a flood of other
 * platform commands. The pack must then still arrive exactly once, unless the purchase ended
 * before the payment.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "Titan/Missions.h"
#include "core/AccountData.h"
#include "core/GameRecord.h"
#include "core/Packet.h"
#include "event/Event.h"
#include "event/festival/SignIn.h"
#include "host/Platform.h"
#include "host/ZGUtils.h"
#include "practice/Device.h"
#include "practice/Session.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"
#include "support/Online.h"

namespace {
constexpr char kShop[] = "UI/diamond_shop_new";
}  // namespace

// The receipt is sent again until the server has answered it. The pack must arrive only once, however often the connection
// is lost. In Persian editions, the game stores the receipt, because their app stores send it only once.
TEST(Purchase, PaidPackArrivesOnceDespiteLostConnections) {
  constexpr int kGooglePlay = 100, kMyket = 110;
  for (const int store : {kGooglePlay, kMyket}) {
    // 0 stands for a run without a lost connection. With two stores, this makes eight runs, each
    // in a new game.
    for (const int lost : {int{0}, int{IAP_SIGN_RSP}, int{IAP_FINISH_RSP}, int{IAP_SYNC_SEQ}}) {
      SCOPED_TRACE(std::to_string(store) + " " + std::to_string(lost));
      Phone game;
      zgame::Device().channel = store;
      ASSERT_TRUE(game.enterCity());
      const int64_t diamonds = AccountData_GetResNumByType(RES_DIAMOND);
      MaiMenuBar_ClickDiamondShop();
      ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kShop); }));
      game.run(1);
      const Button buy = UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kShop), "Packs").getItem(0), "Buy");
      EXPECT_EQ(buy.getTitleText(), "$0.99");
      // Set just before the tap, so that the login and the opening of the shop stay undisturbed.
      game.server.cutInside = lost;
      EXPECT_TRUE(zgame::Screen_Tap(buy));
      game.run(5);
      if (lost) {
        EXPECT_TRUE(game.tap("UI/ui_messageBoxHyperlink", "Right"));
        // Leaves enough time after reconnecting for the receipt to be sent again and answered.
        game.run(60);
      }
      // If the connection breaks in IAP_SIGN_RSP, the player hasn't paid yet and his diamonds must
      // stay the same. If it breaks in one of the later messages, he has paid and must still get
      // the 100 diamonds, neither 0 nor 200.
      const bool paid = lost != IAP_SIGN_RSP;
      EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds + (paid ? 100 : 0));
      // Whether the player has paid or not, no receipt may stay open on the server or stored in
      // the game.
      EXPECT_TRUE(practice::Receipts(game.server.world).empty());
      EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay), "");
    }
  }
}

// A finished purchase must stay finished, however many other commands pass through the platform
// afterwards. Handling it a second time would add another 100 diamonds.
TEST(Purchase, ManyPlatformCommandsDontRepeatAPurchase) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  const int64_t diamonds = AccountData_GetResNumByType(RES_DIAMOND);
  Util_BuyPacket(practice::ShopPacks().list(0));
  game.run(3);
  ASSERT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds + 100);
  for (int i = 0; i < 1100; ++i) {
    zgame::sendJsonCmdToPlatForm(R"({"cmd":"vibrate"})");
    // Up to 100 commands pile up between two runs, so the game has to cope with many at once.
    if (i % 100 == 0) game.run(0.1);
  }
  game.run(3);
  EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds + 100);
}

TEST(Purchase, RaisesTheVipLevel) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  const int before = AccountData_GetVipLv();
  // Buys the same pack twice. Each purchase must raise the level by exactly one.
  for (const int expected : {before + 1, before + 2}) {
    Util_BuyPacket(practice::ShopPacks().list(2));  // gives more than 100 VIP points
    game.run(3);
    EXPECT_EQ(AccountData_GetVipLv(), expected);
  }
}

// The first purchase includes the titan that is being awakened. The next one then takes over his missions.
TEST(Purchase, IncludedTitanLeavesFinishedMissionsClaimable) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  // The research must come before the purchase, while the first titan is still being awakened.
  // Otherwise the test wouldn't show that finished missions pass on to the next one.
  game.server.sessions().front()->Did({practice::Deed::Research});
  Util_BuyPacket(practice::ShopPacks().list(0));
  game.run(3);
  TitanTask_OpenAwakenPage();
  const Page page = UI_GetPageLayerByName("UI/Titan_Tasks");
  EXPECT_EQ(UI_GetText(page, "TitanName").getString(), GetGameTextChar("LC_TITAN_Name_2"));
  EXPECT_TRUE(UI_GetNode(UI_GetListView(page, "Missions").getItem(0), "Claim").isShown());
}

TEST(Purchase, LetterNamesEachHeroOfAPack) {
  constexpr int kPackWithTwoHeroes = 2;  // one for the first purchase, one for 1,000 diamonds or more
  Phone game;
  ASSERT_TRUE(game.enterCity());
  Util_BuyPacket(practice::ShopPacks().list(kPackWithTwoHeroes));
  game.run(3);
  UI_ClosePageLayerByName("UI/Titan_GetNew");  // it covers the menu bar
  EXPECT_TRUE(game.tap("UI/ui_mainmenubar", MenuBar::kMails));
  game.run(1);
  std::set<std::string> titles;
  // A set, because the order of the letters doesn't matter and there may be others.
  for (const Node& mail : UI_GetListView(UI_GetPageLayerByName("UI/Mail_Main_List"), "Mails").getItems())
    titles.insert(UI_GetText(mail, "Title").getString());
  for (const char* hero : {"LC_HERO_Name_3", "LC_HERO_Name_4"}) EXPECT_TRUE(titles.contains(GetGameTextChar(hero))) << hero;
}

TEST(Purchase, MonthlyCardUnlocksFestivalsForAMonth) {
  constexpr int kDay = 24 * 3600;
  Phone game;
  ASSERT_TRUE(game.enterCity());
  // Opens the festival's page anew at each call and lets a second pass, so that the answer read
  // here belongs to the current state of the card.
  const auto isOpen = [&] {
    Event_GotoByType(SOLO_EVENT_FESTIVAL_1);
    game.run(1);
    return Event_Signin_GetMsg()->senior() == 1;
  };
  EXPECT_FALSE(isOpen());
  const auto& packs = practice::ShopPacks().list();
  // Searches by type, so the pack may move within the list, but the list must contain one of this
  // type.
  Util_BuyPacket(*std::ranges::find(packs, int{IAP_MONTHLY_CARD}, &protocol::IAPPackageInfo::type));
  game.run(3);
  // The first step of zero days checks the card right after the purchase.
  for (const auto& [days, expected] : {std::pair{0, true}, {6, true}, {30, false}}) {
    zgame::Clock_Step(days * kDay);
    game.run(2);
    EXPECT_EQ(isOpen(), expected) << days;
  }
}

// The player pays and switches to another role before the receipt arrives. The pack must go to the first role. An invented
// receipt must give nothing.
TEST(Purchase, PackGoesToTheCityThatOrderedIt) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  // Both roles belong to the same account but live on different servers, so the account alone
  // can't tell which one has paid.
  practice::Role &buyer = *session.role, &other = game.server.world.NewRole(buyer.account, practice::World::kServers[1]);
  const int64_t before = buyer.Amount(RES_DIAMOND), ofOther = other.Amount(RES_DIAMOND);
  game.silent = true;
  Util_BuyPacket(practice::ShopPacks().list(0));
  game.run(2);
  game.silent = false;
  // No time passes between the end of the silence and this change, so the receipt arrives when the
  // session already belongs to the other role.
  session.role = &other;
  game.run(2);
  // The product exists, but no purchase has this transaction ID. The request is sent while the
  // other role is active, so a pack given for it would show up in that role's diamonds.
  protocol::IAPFinishInfo invented;
  invented.set_productid(practice::ShopPacks().list(0).productid());
  invented.set_transactionid("mine");
  Packet_Full(IAP_FINISH_REQ, invented);
  game.run(2);
  EXPECT_EQ(other.Amount(RES_DIAMOND), ofOther);
  EXPECT_TRUE(practice::Receipts(game.server.world).empty());
  session.role = &buyer;
  // The first role gets its pack only after returning. Exactly 100 diamonds also show that it got
  // nothing for the invented receipt.
  game.run(1);
  EXPECT_EQ(buyer.Amount(RES_DIAMOND), before + 100);
}

// The server sends every message twice.
TEST(Purchase, DuplicateResponsesGiveThePackOnce) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  const int64_t diamonds = AccountData_GetResNumByType(RES_DIAMOND);
  // Each answer arrives at once and again a second later. This starts after the login, so only the
  // shop and the purchase are affected.
  game.server.arrivals[practice::Practice::kAnyAnswer] = {0, 1};
  MaiMenuBar_ClickDiamondShop();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kShop); }));
  game.run(2);
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kShop), "Packs").getItem(0), "Buy")));
  // Long enough for the second copies, too. If they counted, the player would have 200 more
  // diamonds instead of 100.
  game.run(10);
  EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds + 100);
}

// App stores identify a pack only by its product ID.
TEST(Purchase, EveryPackHasItsOwnProductID) {
  // The insertion fails if an earlier pack has the same ID. The message then names the later of
  // the two packs.
  std::set<std::string> products;
  for (const protocol::IAPPackageInfo& pack : practice::ShopPacks().list())
    EXPECT_TRUE(products.insert(pack.productid()).second) << pack.title();
}
