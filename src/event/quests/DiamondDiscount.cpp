/*
 * Runs the event that ranks players by the diamonds they use, and supplies the price factor that
 * applies while it is open. The registration at the end names the page, its paint function and the
 * data to request. Paint takes the ranking from the page's data, whereas the window of rank
 * rewards is built from the event's detail.
 */
#include "event/quests/DiamondDiscount.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/ItemLines.h"
#include "event/Ranks.h"
#include "host/AccountData.h"
#include "protobuf/event.pb.h"

namespace {
constexpr int kType = SOLO_EVENT_DIAMONDS_CONSUMPTION;

void Paint(const EventPage& page) {
  // The ranking must have arrived before the page is painted; AskRanking in the registration
  // requests it.
  const protocol::ProEventRankListInfo& ranks = *page.data().ranks;
  Say(page, "Rewards", "LC_EVENT_rank_prize_list");
  OnTouch(page, "Rewards", [] {
    // The detail is looked up at the touch, not during painting, as it may arrive later. Until
    // then a touch does nothing.
    if (const auto detail = Event_Data(kType).detail) Event_UseDiamondShowReward(detail->info());
  });
  Say(page, "OwnTitle", "LC_EVENT_EVENT_my_rank");
  Say(page, "PointsTitle", "LC_EVENT_EVENT_my_glory_point");
  Write(page, "Points", std::to_string(ranks.points()));
  Say(page, "RankTitle", "LC_EVENT_rank");
  Say(page, "NameTitle", "LC_COMMON_Name1");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const protocol::ProRankInfo& rank : ranks.infos()) RankRow_Show(UI_AddRow(list, UI_GetNode(page, "Row")), rank);

  const auto own = std::ranges::find(ranks.infos(), GetAccountData().GetPlayerUserID(), &protocol::ProRankInfo::userid);
  // `own` may only be dereferenced if this is true. A player who isn't in the list sees the
  // NotRanked text instead of a row.
  const bool isRanked = own != ranks.infos().end();
  Show(page, "Mine", isRanked);
  Show(page, "NotRanked", !isRanked);
  Say(page, "NotRanked", "LC_EVENT_Flower_Rank_title_10");
  if (isRanked) RankRow_Show(UI_GetNode(page, "Mine"), *own);
}
}  // namespace

// Returns a factor for the price, not a percentage: 0.9 turns 100 into 90, and 1 leaves it
// unchanged. Either flag rules out the discount, even during the event.
double Event_UseDiamondDiscount(bool isBag, bool isSend) {
  const auto event = Event_GetSimpleEventInfo(kType);
  if (isBag || isSend || !event) return 1;
  const EventTimes times = Event_Times(*event);
  const int64_t now = GetCurrServerTime();
  // The opening time is included and the end is not: with times 1000 and 2000, the discount holds
  // at 1999 but not at 2000.
  return now >= times.opens && now < times.ends ? 0.9 : 1;
}

void Event_UseDiamondShowReward(const protocol::EventInfo& event) {
  const Page page = UI_OpenAnew("UI/Task_award", "LC_EVENT_rank_prize_list");
  for (const protocol::EventRankRewardInfo& reward : event.rankrewards()) {
    const Layout row = UI_AddRow(UI_GetListView(page, "Rewards"), UI_GetNode(page, "Row"));
    const int first = reward.rankd(), last = reward.ranku();
    // A reward for a single place has equal bounds and needs one number; places 4 to 10 need both.
    if (first == last) Say(row, "Caption", "LC_EVENT_Sea_GameNum", {first});
    else Say(row, "Caption", "LC_EVENT_DiamondConsumptionTop_1", {first, last});
    ItemLines_Show(page, row, reward.items());
  }
}

MODULE(Events, DiamondDiscount) {
  Event_Is({kType}, {.asks = {Later(AskDetail), AskRanking}, .page = "UI/Event_UseDiamond", .paint = Paint});
}
