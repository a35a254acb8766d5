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

// A list of what can be won, a row a step: a picture or none, what the step asks for, and its items.
struct RewardRow {
  std::string_view picture;
  std::string caption;
  ItemList items;
};
void RewardRow_Show(const Node& row, const RewardRow& step);  // its Medal, Caption, Item1, Item2... and More
void RewardList_Open(std::string_view titleKey, const std::vector<RewardRow>& rows, std::string_view limit = {});

// For ranks. The point limit is what a rank asks for; no page tells it.
using RankRewards = google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>;
void Event_AwardOpen(const RankRewards& rewards, int64_t pointLimit = 0, std::string_view limit = {}, bool isFlower = false);
std::vector<RewardRow> Rewards_ByRank(const RankRewards& rewards, std::string_view rankKey = "LC_EVENT_rank");
void Event_BoosAwardOpen(const RankRewards& rewards, int64_t pointLimit = 0);  // with those for the last blow
// For points, the highest first.
void Event_AwardPointOpen(const google::protobuf::RepeatedPtrField<protocol::EventRewardParamInfo>& steps);

// For what a blow at the boss has cost it.
void Event_AwardBossHurtListOpen(const google::protobuf::RepeatedPtrField<protocol::MonsterHurtReward>& steps);

void Event_EventTreasureLotteryBox(const protocol::TurntableList& list);  // its first chest
// The chest of an event of points: with the extras of its surprise. The index, from 1, chooses the title.
void Event_OpenAwardBox(const protocol::EventRewardParamInfo& chest, int index);
