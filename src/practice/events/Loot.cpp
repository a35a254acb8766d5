#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "practice/Device.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"

namespace practice {
namespace {
// What monsters carry: the most that there is of each.
ItemList LootOfMonsters() {
  std::map<int, int64_t> most;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTypePVEEnemy); ++i)
    for (const ItemCount& item : GetItemList(GetDataManager().GetGameDataByIndex(DataFileTypePVEEnemy, i).GetChar("Award1")))
      most[item.id] = std::max(most[item.id], item.count);
  ItemList loot;
  for (const auto& [id, count] : most) loot.push_back({id, count});
  return loot;
}
ItemList ContentsOfWalls() {
  const auto& packs = ShopPacks().list();
  return PackItems(*std::ranges::find(packs, kWallsPack, &protocol::IAPPackageInfo::kind));
}

void SendItems(Session& session, const protocol::SingleInt32& type) {
  protocol::RepeatedItemInfo items;
  items.set_eventtype(type.id());
  AddItems(*items.mutable_items(), type.id() == SOLO_EVENT_SKIN_SELL_2 ? ContentsOfWalls() : LootOfMonsters());
  session.Send(REBEL_TO_RES_ACK, items);
}
}  // namespace

ANSWERS(Loot) { answers.Add(REBEL_TO_RES_REQ, &SendItems); }

}  // namespace practice
