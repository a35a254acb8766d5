/*
 * Tests events that involve other kingdoms or the whole server: the kingdom vote, the lucky
 * number, migration and the move to another store. The fixture starts one event and changes the
 * player's items through server messages, so open pages react as they would in play. Most tests
 * open a page, deliver its information, tap through it and check the request. Several change the
 * player's items or the viewed kingdom halfway, because a decision has to rest on the state at
 * that moment.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/UI.h"
#include "event/Event.h"
#include "event/gifts/HeavenVote.h"
#include "host/Screen.h"
#include "outside/Immigrant.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/server2.pb.h"
#include "protobuf/server3.pb.h"
#include "shopbag/ShopBag.h"
#include "shopbag/UseItem.h"
#include "support/City.h"

namespace {
Page At(const char* page) { return UI_GetPageLayerByName(page); }

struct Kingdoms : City {
  void startEvent(int type, int64_t readyIn = 0) {
    protocol::EventListInfo events;
    protocol::SimpleEventInfo& event = *events.add_events();
    event.set_type(type);
    event.set_begintime(GetCurrServerTime());
    event.set_readytime(readyIn);
    event.set_lasttime(1'000'000);
    deliver(EVENT_LIST_NTF, events);
  }
  // Hides the inherited method of the same name. The amount replaces the old one, so 0 takes the
  // item away.
  void own(int item, int amount) {
    protocol::UserItems items;
    items.add_items()->set_id(item);
    items.mutable_items(0)->set_amount(amount);
    deliver(ITEM_UPDATE_NTF, items);
  }
};
}  // namespace

TEST(KingdomVote, ItsPageHidesTheBag) {
  Kingdoms game;
  game.startEvent(SOLO_EVENT_LIVABLE_SERVER);
  ShopBag_Open({}, kBagItems);
  Event_GotoByType(SOLO_EVENT_LIVABLE_SERVER);
  // The bag stays visible while the request is pending and is hidden once the vote page really
  // opens.
  EXPECT_TRUE(At("UI/ui_bag").isVisible());
  game.deliver(LIVEBLE_INFO_ACK, protocol::LivableInfo());
  EXPECT_TRUE(At("UI/Event_HeavenVote"));
  EXPECT_FALSE(At("UI/ui_bag").isVisible());
}

// The player's home kingdom is the second in the list. At the second vote, the last ballot is used while the dialog is open.
TEST(KingdomVote, VotesForTheTappedKingdom) {
  static constexpr char kPage[] = "UI/Event_HeavenVote";
  Kingdoms game;
  GetAccountData().SetHomeServerID(12);
  game.startEvent(SOLO_EVENT_LIVABLE_SERVER);
  game.own(g_EventHeavenVote_VoteItemID, 1);
  Event_GotoByType(SOLO_EVENT_LIVABLE_SERVER);
  protocol::LivableInfo info;
  for (const int server : {11, 12, 13, 14}) info.add_ranklist()->set_serverid(server);
  // Index 1 is kingdom 12, the player's home. It gets no Go button and is shown separately as the
  // player's own.
  info.mutable_ranklist(1)->set_rank(2);
  game.deliver(LIVEBLE_INFO_ACK, info);
  const ListView list = UI_GetListView(At(kPage), "List");
  ASSERT_EQ(list.getItemsCount(), 4);
  EXPECT_FALSE(UI_GetNode(list.getItem(1), "Go").isVisible());
  EXPECT_EQ(UI_GetText(UI_GetNode(At(kPage), "OwnServer"), "Name").getString(), "12");
  // Votes for the third row, kingdom 13, and confirms in the dialog. With loses set, the ballot
  // disappears between the tap and the confirmation, so the check made when the dialog opened no
  // longer holds.
  const auto vote = [&](bool loses) {
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(list.getItem(2), "Vote")));
    game.run(1);
    if (loses) game.own(g_EventHeavenVote_VoteItemID, 0);
    EXPECT_TRUE(game.tap("UI/ui_messageBox", "Right"));
    game.run(1);
  };
  vote(false);
  EXPECT_EQ(game.sent<protocol::LivableReq>(LIVABLE_VOTE_REQ).serverid(), 13);
  // The count is taken just before the response, which must trigger one new request for the
  // ranking.
  const int asked = game.count(LIVABLE_INFO_REQ);
  game.deliver(LIVABLE_VOTE_ACK);
  EXPECT_EQ(game.count(LIVABLE_INFO_REQ), asked + 1);
  vote(true);
  // The total is still 1 from the first vote: confirming without a ballot sent nothing.
  EXPECT_EQ(game.count(LIVABLE_VOTE_REQ), 1);
}

TEST(LuckyNumber, ShowsTheDrawnDigitsAndTheBestWinnersFirst) {
  static constexpr char kPage[] = "UI/Event_100ServerMain", kWinners[] = "UI/Event_100Server_rank";
  // A short number leaves the remaining places blank, as 1234 does with the last two, and a long
  // one is cut after six digits.
  for (const auto& [number, shown] : {std::pair{"", "000000"}, {"1234", "1234"}, {"12345678", "123456"}}) {
    Kingdoms game;
    game.startEvent(SOLO_EVENT_REDBAG);
    Event_GotoByType(SOLO_EVENT_REDBAG);
    protocol::RedBagMsgResponse info;
    info.set_lastluckn(number);
    game.deliver(EVENT_RED_BAG_ACK, info);
    std::string digits;
    for (int i = 1; i <= 6; ++i) digits += UI_GetText(At(kPage), "Value" + std::to_string(i)).getString();
    EXPECT_EQ(digits, shown);
    EXPECT_TRUE(game.tap(kPage, "Winners"));
    protocol::ResponseUserInfo winners;
    // The levels arrive unsorted as 2, 0, 5 and must be listed as 0, 2, 5, since a lower level is
    // a better prize.
    for (const int level : {2, 0, 5}) {
      protocol::AwardTerm& winner = *winners.add_awardslist();
      winner.set_awardlevel(level);
      winner.set_serverid(10 + level);
      winner.set_playername("P" + std::to_string(level));
      // One winner has an alliance, which adds its short name in brackets; the others must show no
      // empty brackets.
      if (level == 2) winner.set_legshortname("ABC");
    }
    game.deliver(EVENT_LAST_INFO_RED_BAG_ACK, winners);
    std::string names;
    for (const Node& row : UI_GetListView(At(kWinners), "List").getItems())
      names += UI_GetText(row, "Name").getString() + "; ";
    EXPECT_EQ(names, "#10 P0; #12 (ABC) P2; #15 P5; ");
  }
}

// Event A is active, so the passport of event B must not enable the button.
TEST(Migration, ClaimsThenUsesTheItemOfTheEvent) {
  static constexpr char kPage[] = "UI/Event_Immigration";
  Kingdoms game;
  // The event type is set on both the list and its quest.
  const auto deliverQuest = [&](int status) {
    protocol::TurntableQuestList quests;
    quests.set_eventtype(SOLO_EVENT_IMMIGRATION_A);
    quests.add_quests()->set_id(5);
    quests.mutable_quests(0)->set_eventtype(SOLO_EVENT_IMMIGRATION_A);
    quests.mutable_quests(0)->set_status(status);
    game.deliver(TURNTABLE_QUEST_LIST_NTF, quests);
  };
  const auto isOpen = [] { return UI_GetButton(At(kPage), "Act").isEnabled(); };
  game.startEvent(SOLO_EVENT_IMMIGRATION_A);
  Event_GotoByType(SOLO_EVENT_IMMIGRATION_A);
  EXPECT_FALSE(isOpen()) << "the quest hasn't been received";
  deliverQuest(QSTATUS_FINISH);
  EXPECT_TRUE(game.tap(kPage, "Act"));
  EXPECT_EQ(game.sent<protocol::TurntableRewardReq>(TURNTABLE_QUEST_REWARD_REQ).id(), 5);
  game.deliver(TURNTABLE_QUEST_REWARD_ACK, protocol::TurntableRewardAck());
  // The reward response above is empty, so this list is what tells the page that the quest has
  // been claimed.
  deliverQuest(QSTATUS_REWARD);
  // Item 910 belongs to event B and 909 to event A, so the button opens only after the second one
  // arrives.
  game.own(910, 1);
  EXPECT_FALSE(isOpen());
  game.own(909, 1);
  game.run(1);
  EXPECT_TRUE(game.tap(kPage, "Act"));
  // The request passes the event type on, and the server list returns it, which ties the chosen
  // kingdom to this event.
  EXPECT_EQ(game.sent<protocol::ServerMapReq>(SERVER_MAP_REQ).optype(), SOLO_EVENT_IMMIGRATION_A);
  protocol::ServerMapAck servers;
  servers.add_sererlist()->set_serverid(12);
  servers.set_optype(SOLO_EVENT_IMMIGRATION_A);
  game.deliver(SERVER_MAP_ACK, servers);
  EXPECT_TRUE(game.tap("UI/Immigrant_Servers", "Go"));
  // The choice applies to kingdom 12 alone; while the player views 11, no migration type may be
  // reported.
  for (const int server : {11, 12}) {
    GetAccountData().SetCurrentViewServerID(server);
    EXPECT_EQ(Immigrant_GetLastImmigrantType(), server == 12 ? SOLO_EVENT_IMMIGRATION_A : 0);
  }
}

TEST(Migration, CanStartFromTheBag) {
  // Each item determines its event, and here neither event has been started.
  for (const auto& [item, type] : {std::pair{909, SOLO_EVENT_IMMIGRATION_A}, {910, SOLO_EVENT_IMMIGRATION_B}}) {
    Kingdoms game;
    game.own(item, 1);
    ShopBag_Open({}, kBagItems);
    Click_Use(item);
    EXPECT_EQ(game.sent<protocol::ServerMapReq>(SERVER_MAP_REQ).optype(), type);
    EXPECT_FALSE(UI_HasPageLayer("UI/ui_bag")) << "the bag would cover the map of the other kingdom";
  }
}

TEST(StoreMove, ShowsWhenTheEditionEnds) {
  static constexpr char kPage[] = "UI/Event_AmazonGetOut";
  Kingdoms game;
  game.startEvent(SPECIAL_AWS_TRANSFER);
  // The cases are no end time, an end still ahead and an end already past. Item counts of 0, 2 and
  // 6 test the four places on the page along the way.
  for (const auto& [in, items, text] : {std::tuple{0, 0, "LC_EVENT_Version_Off_Description_8"},
                                        {3600'000, 2, ""},
                                        {-1000, 6, "LC_EVENT_Version_Off_Description_5"}}) {
    Event_GotoByType(SPECIAL_AWS_TRANSFER);
    protocol::AWSTransferEventInfo info;
    // An offset of 0 leaves the end time unset instead of setting it to the current time.
    if (in) info.set_endtime(GetCurrServerTime() + in);
    for (int i = 0; i < items; ++i) info.add_itemlist()->set_id(201);
    game.deliver(AWS_TRANSFER_EVENT_ACK, info);
    const Text told = UI_GetText(At(kPage), "ServiceText");
    // A hidden text counts as empty, so the middle case passes only if no message is visible.
    EXPECT_EQ(told.isVisible() ? told.getString() : "", *text ? GetGameTextChar(text) : "");
    EXPECT_EQ(UI_GetNode(At(kPage), "Service").isVisible(), in > 0);
    int shown = 0;
    for (int i = 1; i <= 4; ++i) shown += UI_GetNode(At(kPage), "Item" + std::to_string(i)).isVisible();
    // Six items fill the four places and the other two are left out.
    EXPECT_EQ(shown, std::min(items, 4));
  }
}
