/*
 * Checks that the practice server keeps its rules when requests are random, forged or repeated.
 * The tests enter the city with a running game, then call the server's handlers on the session or
 * send packets through the client. Most checks compare the player's role before and after. The
 * role is the server's own data, so a change in it shows that a request was accepted, and an
 * unchanged role shows a refusal.
 */
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "core/Packet.h"
#include "practice/City.h"
#include "practice/Purse.h"
#include "practice/Sanctuary.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/account2.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/march3.pb.h"
#include "support/Online.h"
#include "whole/Mischief.h"

namespace {
// Returns the player's power and the amounts of resources, items, soldiers and heroes, by names such as "item 201".
std::map<std::string, int64_t> Wealth(const practice::Role& role) {
  std::map<std::string, int64_t> wealth;
  for (const auto& resource : role.resources.list())
    wealth["resource " + std::to_string(resource.type())] = resource.amount();
  for (const auto& item : role.items.items()) wealth["item " + std::to_string(item.id())] = item.amount();
  for (const auto& army : role.troops.citytroops()) wealth["soldiers " + std::to_string(army.armytype())] = army.armycount();
  wealth["heroes"] = role.heroes.list_size();
  wealth["power"] = role.user.power();
  return wealth;
}
}  // namespace

// Random requests may claim what the player has earned, but must not give a fortune. No amount may become negative.
TEST(Hostile, RandomRequestsDontMakePlayersRich) {
  constexpr int64_t kMostGain = 100'000;
  for (int round = 0; round < Rounds(); ++round) {
    Mischief mischief(static_cast<unsigned>(round));
    Online game;
    ASSERT_TRUE(game.enterCity());
    // The copied pointer keeps the session alive while its handlers run, even if the server drops
    // it.
    const std::shared_ptr<practice::Session> session = game.server.sessions().front();
    game.server.arrivals[practice::Practice::kAnyAnswer] = {};  // the game receives no responses
    std::map<std::string, int64_t> before = Wealth(*session->role);
    for (const auto& [command, handler] : session->answers.byCommand) {
      if (command == LOGIN_REQ) continue;
      for (int n = 0; n < 30; ++n) {
        const std::string body = mischief.Body(command);
        handler(*session, body);
        const std::map<std::string, int64_t> after = Wealth(*session->role);
        for (const auto& [what, amount] : after) {
          ASSERT_GE(amount, 0) << cmd_name(command) << ": " << what;
          // For an item that the player didn't have before, the subscript inserts 0, so its limit
          // is 100,000.
          ASSERT_LE(amount, before[what] + kMostGain) << cmd_name(command) << ": " << what;
        }
        // The limit holds for one request, not for the sum: a rise from 0 to 90,000 and then to
        // 180,000 passes, a jump from 0 to 180,000 fails.
        before = after;
      }
    }
  }
}

// Other players see the name inside their own texts and in their terminals, where markup and control characters have an
// effect.
TEST(Requests, NamesCantContainMarkupOrInvisibleCharacters) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  // Calls the handler and reports whether the role now has exactly this name. After a refusal the
  // role keeps its old name, so the result is false unless both are equal.
  const auto rename = [&](const std::string& name) {
    protocol::RenameReqInfo request;
    request.set_newname(name);
    session.answers.byCommand.at(RENAME_REQ)(session, request.SerializeAsString());
    return session.role->user.name() == name;
  };
  // These names guard against a check that is too strict: spaces, letters outside ASCII and plain
  // brackets must stay possible.
  for (const char* name : {"Telamon", "Ajax the Great", "Αίας", "爱琴海", "<Ajax> [1]"}) EXPECT_TRUE(rename(name)) << name;
  for (const std::string name : {"", "//1Ajax", "//[{255,0,0}]Ajax", "ICON{a.png#900#900}", "HTML{x}", "\x1b[2J", "A\njax",
                                 "A\x7f", "A\u0085", "\u202exaja", "A\u200bjax", "\ufeff"})
    EXPECT_FALSE(rename(name)) << name;
  EXPECT_FALSE(rename(std::string(100, 'a')));
  EXPECT_FALSE(rename(practice::kAlly.name)) << "a player took the name of the ally, who writes in the same chat";
}

// The server must not build, finish or give anything for requests that the game never sends.
TEST(Requests, ServerRefusesRequestsThatTheGameNeverSends) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  practice::Role& role = *session.role;
  // Returns how many building jobs exist after the request. Here 0 means that nothing was started,
  // and 1 that a job was started or is still running.
  const auto buildsAfter = [&](int command, const google::protobuf::MessageLite& request) {
    session.Serve(command, request.SerializeAsString());
    return practice::BuildsOf(role).progs_size();
  };
  protocol::BuildReqInfo build;
  build.set_pos(90);
  // The library is a real type, but the city already has one, as the search below relies on.
  for (const int kind : {0, 999, int{MainCity_Type_Library}}) {
    build.set_buildtype(kind);
    EXPECT_EQ(buildsAfter(BUILD_REQ, build), 0) << kind;
  }
  // The reference points into the role, so a level set through it changes the server's own data.
  protocol::BuildingInfo& library =
      *std::ranges::find(*role.buildings.mutable_buildings(), int{MainCity_Type_Library}, &protocol::BuildingInfo::type);
  const int level = library.level();
  library.set_level(21);
  protocol::BuildingUpgradeInfo upgrade;
  upgrade.set_id(library.id());
  EXPECT_EQ(buildsAfter(BUILDING_UPGRADE_REQ, upgrade), 0) << "a building was upgraded above the highest level";
  // With the old level back, the same request must succeed, which shows that only the level caused
  // the refusal.
  library.set_level(level);
  ASSERT_EQ(buildsAfter(BUILDING_UPGRADE_REQ, upgrade), 1);
  protocol::BuildingFreeReq finish;
  finish.set_progid(library.id());
  // The end moves 3,600,000 ahead, so the job is far from done and the request to finish it must
  // leave it in the list.
  practice::BuildsOf(role).mutable_progs(0)->set_progend(zgame::DeviceTime() + 3'600'000);
  EXPECT_EQ(buildsAfter(BUILDING_FREE_REQ, finish), 1);

  protocol::DonateItemInfo gift;
  gift.set_flag(SEND_GIFT_FLAG_BUY);
  gift.set_dstid(practice::kAlly.id);
  gift.mutable_item()->set_id(4559);  // not sold in any shop
  gift.mutable_item()->set_amount(1000);
  int answered = 0;
  game.server.onSent = [&](practice::Session&, int command) { answered = command; };
  buildsAfter(DONATE_ITEM_REQ, gift);
  EXPECT_EQ(answered, COMMON_ACK) << "the gift must be refused";
  const size_t cities = game.server.world.roles.size();
  game.server.world.Choose(role.account, 0, 77);
  EXPECT_EQ(game.server.world.roles.size(), cities);
}

// During the diamond sale, only items that go into the bag are cheaper.
TEST(Requests, DiamondSaleOnlyAppliesToItemsForTheBag) {
  constexpr int kChest = 1003, kPrice = 250, kTwoRounds = 12 * 24 * 3600;
  Online game;
  game.server.world.hasAllEvents = false;
  ASSERT_TRUE(game.enterCity());
  zgame::Clock_Step(kTwoRounds);
  game.run(2);
  practice::Session& session = *game.server.sessions().front();
  // Without a running sale, the checks of the full price would pass without proving anything.
  ASSERT_TRUE(practice::RunsNow(session, SOLO_EVENT_DIAMONDS_CONSUMPTION));
  // 750 diamonds cover all three purchases, which cost 225 + 250 + 250 = 725.
  practice::GiveResource(session, RES_DIAMOND, 3 * kPrice);
  // A refused purchase changes nothing and gives 0, so a price that matches also proves that the
  // purchase took place.
  const auto cost = [&](int command, const google::protobuf::MessageLite& request) {
    const int64_t before = session.role->Amount(RES_DIAMOND);
    session.Serve(command, request.SerializeAsString());
    return before - session.role->Amount(RES_DIAMOND);
  };
  protocol::BuyItemInfo purchase;
  purchase.set_itemid(kChest);
  purchase.set_cnt(1);
  // 250 times 9 is 2250, and divided by 10 that is 225. In the other order, the integer division 9
  // / 10 would give 0.
  EXPECT_EQ(cost(BUY_ITEM_REQ, purchase), kPrice * 9 / 10);
  purchase.set_operation(1);
  EXPECT_EQ(cost(BUY_ITEM_REQ, purchase), kPrice) << "an item that is used immediately must cost the full price";
  protocol::DonateItemInfo gift;
  gift.set_flag(SEND_GIFT_FLAG_BUY);
  gift.set_dstid(practice::kAlly.id);
  gift.mutable_item()->set_id(kChest);
  gift.mutable_item()->set_amount(1);
  EXPECT_EQ(cost(DONATE_ITEM_REQ, gift), kPrice) << "a gift must cost the full price";
}

// On a slow connection, the player taps again before the first response arrives. The second request must not show an error.
TEST(Requests, RepeatedTapOnASlowConnectionShowsNoError) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  game.server.arrivals[practice::Practice::kAnyAnswer] = {0.3};
  protocol::SingleInt32 visit;
  visit.set_id(practice::kVisitCity);
  const auto isErrorShown = [&] { return UI_HasPageLayer("UI/ui_messageBox"); };
  // No frame runs between the two calls, so the second request leaves before the game can handle
  // the first response.
  for (int i = 0; i < 2; ++i) Packet_Full(SUPER_HOSPITAL_TASK_AWARD_REQ, visit);
  game.run(2);
  EXPECT_FALSE(isErrorShown());
  Packet_Full(SUPER_HOSPITAL_TASK_AWARD_REQ, visit);
  game.run(2);
  EXPECT_TRUE(isErrorShown()) << "a later request must show an error, because nothing is left to claim";
}
