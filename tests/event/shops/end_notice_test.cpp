/*
 * Checks the reminder that tells players about an event that ends soon while they would still lose
 * something in it. A test first delivers what the player owns or could claim, then sends an event
 * list with List and reads the title of the reminder with Reminded. What was delivered or shown
 * earlier in the same game affects the next result, so the order of these steps matters.
 */
#include "event/shops/EndNotice.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Task.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "event/Event.h"
#include "host/GameLogic.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_ShowExchangeNotice";
constexpr int64_t kHour = 3'600'000;

// Each event starts now, so the given hours are also the time that is left.
void List(Game& game, std::initializer_list<std::pair<int, int>> endHours) {
  protocol::EventListInfo list;
  list.set_isloginntf(true);
  for (const auto& [type, hours] : endHours) {
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_type(type);
    event.set_begintime(GetCurrServerTime());
    event.set_lasttime(hours * kHour);
  }
  game.deliver(EVENT_LIST_NTF, list);
}
// Returns an empty string if no reminder is open. The page is closed after reading, so the next
// call can't find an old reminder.
std::string Reminded() {
  const Page page = UI_GetPageLayerByName(kPage);
  const std::string name = page ? UI_GetText(page, "Title").getString() : "";
  UI_ClosePageLayerByName(kPage);
  return name;
}
}  // namespace

// For a donation event, the reminder ignores chests and only counts the rewards for donations.
TEST(EndNotice, ShowsOnlyRewardsThatCanBeClaimed) {
  City game({{MainCity_Type_Senate, 5}});
  protocol::TurntableQuestList quests;
  quests.set_eventtype(SOLO_EVENT_DONATE);
  quests.add_chests()->add_items()->set_id(201);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, quests);
  List(game, {{SOLO_EVENT_DONATE, 20}});
  EXPECT_EQ(Reminded(), "");
  protocol::EventDonateInfo donation;
  donation.set_eventtype(SOLO_EVENT_DONATE);
  donation.add_list()->add_items()->set_id(201);
  game.deliver(DONATE_EVENT_INFO_ACK, donation);
  GetGameLogicManager().PutInState(enGameState_WildMap);
  List(game, {{SOLO_EVENT_DONATE, 20}});
  EXPECT_EQ(Reminded(), Event_GetNameByType(SOLO_EVENT_DONATE)) << "the reminder also shows on the map";
}

TEST(EndNotice, RemindsOncePerEventOfWhatWouldBeLost) {
  City game({{MainCity_Type_Senate, 5}});
  protocol::UserItems items;
  items.add_items()->set_id(4114);
  items.mutable_items(0)->set_amount(3);
  game.deliver(ITEM_UPDATE_NTF, items);
  List(game, {{SOLO_EVENT_EXCHANGE, 25}, {SOLO_BATTLE_PASS, 20}});
  EXPECT_EQ(Reminded(), "") << "a day and an hour are left";

  protocol::TurntableQuestList track;
  track.set_eventtype(SOLO_BATTLE_PASS);
  track.set_curpoint(100);
  // With 100 points, the chest at 50 is already claimed, the one at 100 is reached but unclaimed,
  // and the one at 200 is out of reach.
  for (const auto& [points, status] : {std::pair{50, AWARD_RECEIVED}, {100, AWARD_UNRECEIVE}, {200, AWARD_UNRECEIVE}}) {
    protocol::ProChest& chest = *track.add_chests();
    chest.set_point(points);
    chest.set_status(status);
    chest.add_items()->set_id(201);
    chest.mutable_items(0)->set_amount(points);
  }
  game.deliver(TURNTABLE_QUEST_LIST_NTF, track);
  // Both events now qualify, but a list shows one reminder at a time. The second list gets to the
  // pass, and the third has nothing left to show.
  List(game, {{SOLO_EVENT_EXCHANGE, 23}, {SOLO_BATTLE_PASS, 20}});
  EXPECT_EQ(Reminded(), Event_GetNameByType(SOLO_EVENT_EXCHANGE));
  List(game, {{SOLO_EVENT_EXCHANGE, 23}, {SOLO_BATTLE_PASS, 20}});
  EXPECT_EQ(Reminded(), Event_GetNameByType(SOLO_BATTLE_PASS));
  List(game, {{SOLO_EVENT_EXCHANGE, 23}, {SOLO_BATTLE_PASS, 20}});
  EXPECT_EQ(Reminded(), "");
}
