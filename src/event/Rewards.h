#pragma once
#include <string>
#include <string_view>
#include <vector>

#include <google/protobuf/repeated_field.h>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"

namespace protocol {
class EventRankRewardInfo;
class EventRewardParamInfo;
class MonsterHurtReward;
class TurntableList;
}  // namespace protocol

// A page that lists rewards. Each row has an optional picture, the condition and the items.
struct RewardRow {
  std::string_view picture;
  std::string caption;
  ItemList items;
};
void RewardRow_Show(const Node& row, const RewardRow& step);  // fills Medal, Caption, Item1, Item2... and More
void RewardList_Open(std::string_view titleKey, const std::vector<RewardRow>& rows, std::string_view limit = {});

// Rewards for ranks. `pointLimit`, the points that a rank requires, isn't shown.
using RankRewards = google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>;
void Event_AwardOpen(const RankRewards& rewards, int64_t pointLimit = 0, std::string_view limit = {}, bool isFlower = false);
inline constexpr bool kWithNumber = true;  // writes "1 Rank" beside the medal instead of "Rank"
std::vector<RewardRow> Rewards_ByRank(const RankRewards& rewards, std::string_view rankKey = "LC_EVENT_rank",
                                      bool withNumber = false);
void Event_BoosAwardOpen(const RankRewards& rewards, int64_t pointLimit = 0);  // also shows the reward for the last hit
// Rewards for points, the highest first.
void Event_AwardPointOpen(const google::protobuf::RepeatedPtrField<protocol::EventRewardParamInfo>& steps);

// Rewards for the damage of a hit on the boss.
void Event_AwardBossHurtListOpen(const google::protobuf::RepeatedPtrField<protocol::MonsterHurtReward>& steps);

void Event_EventTreasureLotteryBox(const protocol::TurntableList& list);  // shows the contents of the first chest
// Shows the contents of an event's chest. Its extra items are marked with the bonus icon of g_eventEventDetail. `index`
// starts at 1 and selects the title.
void Event_OpenAwardBox(const protocol::EventRewardParamInfo& chest, int index);
