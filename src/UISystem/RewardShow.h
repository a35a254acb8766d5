#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string_view>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

namespace protocol {
class ResItemUnion;
class StarEquip;
}  // namespace protocol

// What the player received pops up, ten pieces at most, and flies to where he finds it: resources to their counters,
// items into the bag. The operation runs when all is over; a new pop-up on the same page takes the place of the old one
// and of its operation.
using Resources = std::map<int, int64_t>;  // amounts by type
void RewardShowManager_ShowResReward(const Resources& resources, std::optional<int> crit = {}, Action shown = {});
void RewardShowManager_ShowItemReward(const ItemList& items, int crit = 0, Action shown = {});
void RewardShowManager_ShowResItemUnionReward(const google::protobuf::RepeatedPtrField<protocol::ResItemUnion>& rewards,
                                              Action shown = {});
void RewardShowManager_ShowConstellationReward(
    const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations);

// Single flights, from a point on the screen. Where the bag's button is, the page knows to which it belongs.
void RewardShow_FlyTo(Point (*bag)());
void RewardShowManager_FlyResToSelfPos(int resourceType, Point from);
void RewardShowManager_FlyItemToBagPos(int itemId, Point from);
void RewardShowManager_FlyConstellationToBagPos(const protocol::StarEquip& constellation, Point from);

// For features that follow every pop-up of items, whoever asked for it. They say so as they load:
//   RewardShow_Follow("Draws", Draw_WasShown);
void RewardShow_Follow(std::string_view feature, Action ended);
void RewardShowManager_AnimEnd();  // tells them that one is over

// One item on a page of its own, until the player closes it.
void Reward_ShowSpecil(int itemId, int64_t count, std::string_view title = {});
