/*
 * Opens pages that list conditions next to the items they earn. The public functions turn the
 * rewards of the server into RewardRow steps, and Open lays the steps out in order, with
 * RewardRow_Show filling each row. Usual rows come from the shared `rows`, which are numbered by
 * their place in the list and reused. Steps for points and boss damage arrive with the lowest
 * first, so those functions walk them backwards.
 */
#include "event/Rewards.h"

#include "Enum/DataFile.h"
#include "Enum/Royal.h"
#include "UISystem/AwardBox.h"
#include "UISystem/ItemRow.h"
#include "UISystem/KeptRows.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "event/EventData.h"
#include "event/Points.h"
#include "event/Ranks.h"
#include "event/festival/Flower.h"
#include "event/ranks/MapEnemies.h"
#include "outside/UserOption.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_rankaward", kBossPage[] = "UI/Boss_rankaward";
constexpr size_t kUsualItems = 4;  // in a row; the shared page also has a large row for eight items
// Open takes the usual rows of the boss page from here too, although they are made for kPage.
KeptRows rows(kPage, "Row");

Page Open(std::string_view layout, std::string_view titleKey, const std::vector<RewardRow>& steps, std::string_view limit) {
  const Page page = UI_OpenPage(layout, titleKey);
  Write(page, "Limit", limit);
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const RewardRow& step : steps) {
    // Six items get the large row if the page has one. Four items, or a page without a large row,
    // get a usual row.
    const Node large = step.items.size() > kUsualItems ? UI_Find(page, "LargeRow") : Node();
    // The number is the place in the list, starting at 1. Large rows count as well, so after one
    // large row the next usual row is number 2.
    const Layout row = large ? UI_AddRow(list, large) : rows.At(list.getItemsCount() + 1);
    RewardRow_Show(row, step);
    // UI_AddRow has already put a large row into the list. A kept row must still be added.
    if (!large) list.pushBackCustomItem(row);
  }
  return page;
}

// Adds a row above the ranks: the titles that players earn with flowers. A tap on a title describes it.
void AddFlowerTitles(const Page& page) {
  const ListView list = UI_GetListView(page, "List");
  // Takes a number that no step uses: after 10 steps this is row 11, even though it ends up at the
  // top.
  const Layout row = rows.At(list.getItemsCount() + 1);
  UI_GetImageView(row, "Medal").loadTexture("icon_flower_3.png");
  Say(row, "Caption", "LC_EVENT_Flower_Rank_title_12");
  // Empties the item slots first, because the loop then shows title icons in the same slots.
  UI_ShowFirstItems(row, {}, "");
  for (size_t i = 0; i < g_flowerTitles.size(); ++i) {
    const ImageView place = UI_GetImageView(row, "Item" + std::to_string(i + 1));
    place.setVisible(true);
    place.loadTexture(GetGameData(DataFileTitle, g_flowerTitles[i]).GetChar("Icon"));
    place.setTouchEnabled(true);
    place.addTouchEventListener(
        [title = g_flowerTitles[i]](const Node& at) { UserOption_PlayerInfo_ShowTitleInfo(at, TITLE_TYPE_FLOWER, title); });
  }
  list.insertCustomItem(row, 0);
}
}  // namespace

// Rows are reused, so every part is set again, and an empty picture hides the medal that an
// earlier step may have shown.
void RewardRow_Show(const Node& row, const RewardRow& step) {
  Show(row, "Medal", !step.picture.empty());
  UI_GetImageView(row, "Medal").loadTexture(step.picture);
  Write(row, "Caption", step.caption);
  UI_ShowFirstItems(row, step.items, step.caption);
}

void RewardList_Open(std::string_view titleKey, const std::vector<RewardRow>& steps, std::string_view limit) {
  Open(kPage, titleKey, steps, limit);
}
Layout Event_GetRankAwardPanel(int place) { return rows.At(place); }

// `rankd` is the first rank of a range and `ranku` the last. Ranks 4 to 10 give "4 - 10 Rank" and
// rank 5 alone gives "5 Rank". Rank 1 alone gets a medal with "Rank", or with "1 Rank" if
// `withNumber` is set.
std::vector<RewardRow> Rewards_ByRank(const RankRewards& rewards, std::string_view rankKey, bool withNumber) {
  std::vector<RewardRow> steps;
  const std::string rank = GetGameTextChar(rankKey);
  for (const protocol::EventRankRewardInfo& reward : rewards) {
    const bool single = reward.ranku() == reward.rankd();
    const std::string_view medal = single ? PlaceBadge(reward.ranku()) : "";
    const std::string last = std::to_string(reward.ranku()) + " " + rank;
    steps.push_back({medal,
                     !medal.empty() && !withNumber ? rank
                     : single                      ? last
                                                   : std::to_string(reward.rankd()) + " - " + last,
                     reward.items()});
  }
  return steps;
}

void Event_AwardOpen(const RankRewards& rewards, int64_t, std::string_view limit, bool isFlower) {
  constexpr char kFlowers[] = "LC_EVENT_Flower_Rank_title_1";
  if (!isFlower) return RewardList_Open("LC_EVENT_rank_prize_list", Rewards_ByRank(rewards), limit);
  // Needs the page for the extra row, so it calls Open directly. The flower page shows no limit.
  AddFlowerTitles(Open(kPage, kFlowers, Rewards_ByRank(rewards, kFlowers), ""));
}

void Event_BoosAwardOpen(const RankRewards& rewards, int64_t) {
  const Page page = Open(kBossPage, "LC_EVENT_rank_prize_list", Rewards_ByRank(rewards), "");
  const Node kill = UI_GetNode(page, "Kill");
  Say(kill, "Caption", "LC_EVENT_GVE_Mail_D4");
  // These items come from g_MonsterKillReward, not from `rewards`, so that must be filled before
  // the page opens.
  UI_ShowFirstItems(kill, g_MonsterKillReward->items(), "");
}

// A step ends where the next one begins. Scores of 100 and 500 give the rows "points >= 500" and
// "points 100 - 500", in this order.
void Event_AwardPointOpen(const google::protobuf::RepeatedPtrField<protocol::EventRewardParamInfo>& steps) {
  std::vector<RewardRow> list;
  const std::string points = GetGameTextChar("LC_EVENT_get_more_point_2");
  for (int i = steps.size() - 1; i >= 0; --i) {
    const std::string from = std::to_string(steps[i].score());
    list.push_back(
        {"",
         i + 1 == steps.size() ? points + " >= " + from : points + " " + from + " - " + std::to_string(steps[i + 1].score()),
         steps[i].items()});
  }
  RewardList_Open("LC_EVENT_EVENT_Monster_siege_9", list);
}

void Event_OpenAwardBox(const protocol::EventRewardParamInfo& chest, int index) {
  const ChestContents contents =
      Event_ChestContents(chest, Event_SurpriseIcon(g_eventEventDetail->info().surprize().type()));
  Util_OpenAwardBox(contents.items, index, contents.marks);
}

void Event_EventTreasureLotteryBox(const protocol::TurntableList& list) {
  if (!list.chests().empty()) Util_OpenAwardBox(list.chests(0).items(), 1);
}

// The highest step has no upper limit.
void Event_AwardBossHurtListOpen(const google::protobuf::RepeatedPtrField<protocol::MonsterHurtReward>& steps) {
  // Unlike the steps for points, each step brings its own upper end in `highhp`. Only the last one
  // ignores it and shows ">=".
  std::vector<RewardRow> list;
  for (int i = steps.size() - 1; i >= 0; --i) {
    const std::string from = Short(steps[i].lowhp());
    const std::string range = i + 1 == steps.size() ? " >= " + from : " " + from + " - " + Short(steps[i].highhp()) + " ";
    list.push_back(
        {"", GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_EVENT_World_BOSS_12"), {range}), steps[i].items()});
  }
  RewardList_Open("LC_EVENT_EVENT_World_BOSS_9", list, GetGameTextChar("LC_EVENT_EVENT_World_BOSS_10"));
}

MODULE(Events, EventRewards) { rows.Clear(); }
