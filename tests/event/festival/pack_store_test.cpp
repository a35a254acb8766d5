/*
 * Tests the pack store through lists of offers that differ in stock, number of items and type.
 * Open requests a list first and then delivers it, and the tests read the resulting rows by place.
 * Purchases and free claims are checked by the request they send and by the state of the buttons
 * afterwards.
 */
#include "event/festival/PackStore.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_Package";

// By default an offer has one purchase left, one item and type 0, so a test spells out just what
// it varies.
struct Offer {
  int id, left = 1, items = 1, type = 0;
};
protocol::IAPListInfo Packs(int list, const std::vector<Offer>& offers) {
  protocol::IAPListInfo packs;
  packs.set_type(list);
  for (const Offer& offer : offers) {
    protocol::IAPPackageInfo& pack = *packs.add_list();
    pack.set_id(offer.id);
    pack.set_limit(offer.left);
    pack.set_type(offer.type);
    for (int i = 0; i < offer.items; ++i) pack.add_list()->mutable_item()->set_id(201);
  }
  return packs;
}
void Open(Game& game, int type, int list, const std::vector<Offer>& offers) {
  Event_GotoPacks(type, list);
  game.deliver(IAP_LIST_BY_TYPE_ACK, Packs(list, offers));
}
Node Row(int place) { return UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(place); }
}  // namespace

TEST(PackStore, DragonStoreShowsAvailablePacksFirst) {
  City game;
  // Packs 3 and 7 have stock and must move ahead of the sold-out 5 and 1.
  Open(game, SOLO_EVENT_DRAGON, IAP_SPECIAL_EVENT_J, {{5, 0}, {3, 2}, {7, 1}, {1, 0}});
  std::string sold;
  // Writes 1 for an enabled Buy button and 0 for a disabled one.
  for (int place = 0; place < 4; ++place) sold += UI_GetButton(Row(place), "Buy").isEnabled() ? "1" : "0";
  EXPECT_EQ(sold, "1100");
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(Row(1), "Buy")));
  EXPECT_EQ(game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ).packageid(), 7);
  // The message carries no new limit, so the store itself has to lower the count of pack 7 from 1
  // to 0.
  protocol::IAPFinishRsp bought;
  bought.mutable_package()->set_id(7);
  game.deliver(IAP_FINISH_RSP, bought);
  EXPECT_FALSE(UI_GetButton(Row(1), "Buy").isEnabled()) << "it was the last one";
}

TEST(PackStore, EmptyStoreOpensWithAMessage) {
  // The event is the same in both passes; the list decides which message appears.
  for (const auto& [list, text] : {std::pair{IAP_SPECIAL_EVENT_K, "LC_TopBattlefield_Godlord_event_text36"},
                                   {IAP_SPECIAL_EVENT_4, "LC_COMMON_buy_pack_max"}}) {
    City game;
    Open(game, SOLO_EVENT_GUERBANG_2020, list, {});
    EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kPage), "Empty").getString(), GetGameTextChar(text));
  }
}

TEST(PackStore, MoreThanFiveItemsOpenOnASeparatePage) {
  City game;
  // Five items still fit in the row. With six, the fifth place is hidden as well and More leads to
  // the full list.
  Open(game, SOLO_EVENT_DRAGON, IAP_SPECIAL_EVENT_4, {{1, 1, 5}, {2, 1, 6}});
  EXPECT_TRUE(UI_GetNode(Row(0), "Item5").isVisible());
  EXPECT_FALSE(UI_GetNode(Row(0), "More").isVisible());
  EXPECT_FALSE(UI_GetNode(Row(1), "Item5").isVisible());
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(Row(1), "More")));
  EXPECT_TRUE(UI_HasPageLayer("UI/diamond_GodsDetail"));
}

TEST(PackStore, DailyGiftIsClaimedOnce) {
  City game;
  for (const int left : {1, 0, 1}) {  // the gift is available again the next day
    game.forgetSent();
    Open(game, SOLO_EVENT_PKG, IAP_EVENT_PKG, {{9, left, 1, IAP_FREE_EVENT}});
    // The result of the tap is ignored because the second pass has nothing to claim; the sent
    // request decides.
    zgame::Screen_Tap(UI_GetNode(Row(0), "Act"));
    EXPECT_EQ(game.wasSent(IAP_GET_FREE_PKG_REQ), left > 0);
    // No reply to the claim is delivered, so the wait is ended by hand before the next pass.
    WaitingConnnect_End();
  }
}
