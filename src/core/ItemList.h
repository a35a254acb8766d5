#pragma once
#include <vector>

#include <google/protobuf/repeated_field.h>

#include "core/GameData.h"

// Items and their counts: a list that the game creates, or the items of a message:
//   RewardShowManager_ShowItemReward(ack->items());
class ItemList : public std::vector<ItemCount> {
 public:
  using std::vector<ItemCount>::vector;
  ItemList(std::vector<ItemCount> items) : std::vector<ItemCount>(std::move(items)) {}
  template <class Message>
  ItemList(const google::protobuf::RepeatedPtrField<Message>& items) {
    for (const Message& item : items) push_back({item.id(), item.amount()});
  }
};
