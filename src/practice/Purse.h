#pragma once
#include "core/ItemList.h"
#include "practice/Session.h"

namespace zgame {
class DataRow;
}

// What a player owns. He is told of each change.
namespace practice {

// A negative amount takes away.
void GiveResource(Session& session, int resource, int64_t amount);
void GiveItem(Session& session, int item, int64_t amount);
void GiveItems(Session& session, const ItemList& items, int reason = 0);  // with a REASON_ they pop up
template <class List>
void AddItems(List& list, const ItemList& items) {  // to the items of a message
  for (const ItemCount& item : items) {
    auto& entry = *list.Add();
    entry.set_id(item.id);
    entry.set_amount(static_cast<int>(item.count));
  }
}

// These pay for a request. False: he can't, and it was refused.
using Bill = std::vector<std::pair<zgame::DataRow, int64_t>>;  // the rows, and how many times each is paid
bool TakeCosts(Session& session, int request, const Bill& bill);
bool PayItems(Session& session, int request, const ItemList& price);  // all of them
bool PayDiamonds(Session& session, int request, int64_t price);

}  // namespace practice
