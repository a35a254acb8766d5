/*
 * Connects defeated monsters with items: it tells the client what they can drop, and during
 * certain events gives scrolls or runes for defeating them. Using a scroll closes the circle,
 * because it puts new monsters on the map near the player. The gifts hang on reported deeds, and
 * their counters belong to the current round.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "practice/Bag.h"
#include "practice/Device.h"
#include "practice/Gear.h"
#include "practice/Map.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"

namespace practice {
namespace {
using zgame::Tile;

// Returns all items that monsters drop, each with its largest amount.
ItemList LootOfMonsters() {
  std::map<int, int64_t> most;
  // A missing id starts at zero in the map, so the first amount found always replaces it. The map
  // also sorts the result by id.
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

void SendLoot(Session& session, const protocol::SingleInt32& type) {
  protocol::RepeatedItemInfo items;
  items.set_eventtype(type.id());
  AddItems(*items.mutable_items(), type.id() == SOLO_EVENT_SKIN_SELL_2 ? ContentsOfWalls() : LootOfMonsters());
  session.Send(REBEL_TO_RES_ACK, items);
}

// ---- The scrolls of the king: monsters drop scrolls, and a scroll calls monsters.

void GiveScroll(Session& session, const Deed& deed) {
  constexpr int kSun = 17036, kKinds = 2;
  if (deed.kind != Deed::DefeatMonster || !RunsNow(session, SOLO_EVENT_XUEXISI)) return;
  int& found = ThisRound(*session.role).Of<int>("scrolls");
  // The counter moves once per deed and not per monster: the first deed gives item 17036, the
  // second 17037, the third 17036 again, each in the deed's amount.
  GiveItem(session, kSun + found++ % kKinds, deed.amount);
}

// Gives a rune for each defeated monster: the weakest one of each kind in turn.
void GiveRunes(Session& session, const Deed& deed) {
  constexpr int kKinds = 6, kQualities = 6;
  if (deed.kind != Deed::DefeatMonster || !RunsNow(session, SOLO_EVENT_RUNE_DROP)) return;
  int& found = ThisRound(*session.role).Of<int>("runes");
  // The rune ids run 1, 7, 13, 19, 25, 31 and then start again at 1.
  for (int i = 0; i < deed.amount; ++i) GiveRune(session, found++ % kKinds * kQualities + 1);
}

// Searches squares of growing size, beginning with 5 by 5 tiles. IsOnMap comes first, so TileAt is
// asked only about tiles of the map.
Tile BareGroundNear(const World& world, int server, Tile middle) {
  for (int around = 2;; ++around)
    for (int y = -around; y <= around; ++y)
      for (int x = -around; x <= around; ++x)
        if (const Tile at{middle.x + x, middle.y + y}; IsOnMap(at) && !TileAt(world, server, at).tiletype()) return at;
}
void CallMonsters(Session& session, const zgame::DataRow& scroll, int count) {
  const protocol::UserInfo& user = session.role->user;
  for (int i = 0; i < count; ++i) {
    const Tile at = BareGroundNear(session.practice.world, user.locationserverid(), {user.xpos(), user.ypos()});
    // The monster must stand before the next search, which would otherwise find the same bare tile
    // again.
    ChangeTile(session.practice, user.locationserverid(), at, MonsterAt(at, scroll.GetInt("INT_Grade")));
  }
}
}  // namespace

ANSWERS(Loot) {
  constexpr int kCallsMonster = 173;  // effect type of the scrolls
  Item_On(kCallsMonster, &CallMonsters);
  for (const auto give : {&GiveScroll, &GiveRunes}) answers.atDeed.push_back(give);
  answers.Add(REBEL_TO_RES_REQ, &SendLoot);
}

}  // namespace practice
