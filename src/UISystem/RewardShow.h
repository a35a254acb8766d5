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

// Shows up to ten resources or items that the player has received. They fly to their counters in the main menu bar or into
// the bag. `shown` runs at the end. It doesn't run if the list is empty or has more than ten resources, or if a new pop-up
// on the same page replaces this one.
using Resources = std::map<int, int64_t>;  // amounts by type
void RewardShowManager_ShowResReward(const Resources& resources, std::optional<int> crit = {}, Action shown = {});
void RewardShowManager_ShowItemReward(const ItemList& items, int crit = 0, Action shown = {});
void RewardShowManager_ShowResItemUnionReward(const google::protobuf::RepeatedPtrField<protocol::ResItemUnion>& rewards,
                                              Action shown = {});
void RewardShowManager_ShowConstellationReward(
    const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations);

// Let one reward fly from a point on the screen. RewardShow_FlyTo sets the function that returns the position of the bag's
// button.
void RewardShow_FlyTo(Point (*bag)());
void RewardShowManager_FlyResToSelfPos(int resourceType, Point from);
void RewardShowManager_FlyItemToBagPos(int itemId, Point from);
void RewardShowManager_FlyConstellationToBagPos(const protocol::StarEquip& constellation, Point from);

// Registers a function that runs at the end of each RewardShowManager_ShowItemReward, whichever feature called it:
//   RewardShow_Follow("Draws", Draw_WasShown);
void RewardShow_Follow(std::string_view feature, Action ended);
void RewardShowManager_AnimEnd();  // runs these functions

// Shows one item on its own page until the player closes it.
void Reward_ShowSpecil(int itemId, int64_t count, std::string_view title = {});
