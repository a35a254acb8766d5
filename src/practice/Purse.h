#pragma once
#include "core/ItemList.h"
#include "practice/Session.h"

namespace zgame {
class DataRow;
}

// Gives and takes resources and items of the player, and sends the new amounts to the game.
namespace practice {

// A negative amount is taken from the player.
void GiveResource(Session& session, int resource, int64_t amount);
void GiveItem(Session& session, int item, int64_t amount);
// With a REASON_..., the game also shows the reward.
void GiveItems(Session& session, const ItemList& items, int reason = 0);
template <class List>
void AddItems(List& list, const ItemList& items) {  // appends the items to a list in a message
  for (const ItemCount& item : items) {
    auto& entry = *list.Add();
    entry.set_id(item.id);
    entry.set_amount(static_cast<int>(item.count));
  }
}

// The following functions pay for a request. If the player has too little, they take nothing, refuse the request and return
// false.
using Bill = std::vector<std::pair<zgame::DataRow, int64_t>>;  // table rows with the costs, and how many times to pay each
bool TakeCosts(Session& session, int request, const Bill& bill);
bool PayItems(Session& session, int request, const ItemList& price);
bool PayDiamonds(Session& session, int request, int64_t price);

}  // namespace practice
