#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"

namespace practice {
namespace {
// What monsters carry: the most that there is of each.
void SendLoot(Session& session, const protocol::SingleInt32& type) {
  std::map<int, int64_t> most;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTypePVEEnemy); ++i)
    for (const ItemCount& item : GetItemList(GetDataManager().GetGameDataByIndex(DataFileTypePVEEnemy, i).GetChar("Award1")))
      most[item.id] = std::max(most[item.id], item.count);
  protocol::RepeatedItemInfo items;
  items.set_eventtype(type.id());
  for (const auto& [id, count] : most) AddItems(*items.mutable_items(), {{id, count}});
  session.Send(REBEL_TO_RES_ACK, items);
}
}  // namespace

ANSWERS(Loot) { answers.Add(REBEL_TO_RES_REQ, &SendLoot); }

}  // namespace practice
