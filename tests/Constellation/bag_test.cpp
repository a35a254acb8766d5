/*
 * Plays the server's part for the star bag and checks the list, the capacity, the sort requests
 * and the order page that follow from its messages. A full list has to come first. The helper for
 * changes then edits that list by add, delete, update or expansion, and the result is read back
 * through the hall's functions. The second test covers the sort order, which counts as selected
 * when the server's list confirms it.
 */
#include "Constellation/StarBag.h"

#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "UISystem/UI.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "protobuf/common.pb.h"
#include "protobuf/gear3.pb.h"
#include "support/City.h"

namespace {
void Add(google::protobuf::RepeatedPtrField<protocol::StarEquip>& list, int64_t uuid, int level = 1) {
  protocol::StarEquip& star = *list.Add();
  star.set_uuid(uuid);
  star.set_id(7);
  star.set_level(level);
}

// Each change carries the capacity 80, whatever its kind, while the first list in the test carries
// 50.
void Change(Game& game, int kind, std::vector<int64_t> uuids, int level = 1) {
  protocol::StarEquipInBagOp change;
  change.set_optype(kind);
  change.set_cap(80);
  for (const int64_t uuid : uuids) Add(*change.mutable_list(), uuid, level);
  game.deliver(STAR_EQUIP_INBAG_CHG_NTF, change);
}

std::vector<int64_t> Bag() {
  std::vector<int64_t> uuids;
  for (const protocol::StarEquip& star : Hero_Hall_StarEquipList()) uuids.push_back(star.uuid());
  return uuids;
}
}  // namespace

TEST(StarBag, AppliesChangesAndRequestsSortingAfterAnUpdate) {
  City game;
  protocol::StarEquipInBagList bag;
  for (const int64_t uuid : {11, 12, 13}) Add(*bag.mutable_list(), uuid);
  bag.set_cap(50);
  bag.set_sorttype(2);
  game.deliver(STAR_EQUIP_INBAG_NTF, bag);
  // The room is the total capacity. Three constellations are in the bag and the result is still
  // 50.
  EXPECT_EQ(StarBag_Room(), 50);

  Change(game, STAR_EQUIP_ADD, {14});
  EXPECT_TRUE(UI_HasPageLayer("UI/Hero_Star_Item_Show"));
  Change(game, STAR_EQUIP_ADD, {14});  // a duplicate message
  // 99 isn't in the bag, so its deletion must leave the other entries alone.
  Change(game, STAR_EQUIP_DEL, {12, 99});
  EXPECT_EQ(Bag(), (std::vector<int64_t>{11, 13, 14}));
  Change(game, STAR_EQUIP_CAP_EXPANSION, {});
  EXPECT_EQ(StarBag_Room(), 80);
  // Additions, deletions and an expansion leave no sorting pending, so closing the upgrade page
  // sends nothing.
  Hero_Hall_Star_Equip_Upgrade_Close();
  EXPECT_FALSE(game.wasSent(STAR_EQUIP_SORT_CHG_REQ));

  Change(game, STAR_EQUIP_UPDATE, {13}, 9);
  EXPECT_EQ(Hero_Hall_StarEquipByUid(13).level(), 9);
  Hero_Hall_Star_Equip_Upgrade_Close();
  // The second close shows that the first one used up the pending sort request.
  Hero_Hall_Star_Equip_Upgrade_Close();
  EXPECT_EQ(game.count(STAR_EQUIP_SORT_CHG_REQ), 1);
  // 2 is the sort type from the first list, so the request repeats the current order.
  EXPECT_EQ(game.sent<protocol::SingleInt32>(STAR_EQUIP_SORT_CHG_REQ).id(), 2);
}

TEST(StarBag, SelectedOrderIsMarkedOnceTheServerHasSorted) {
  City game;
  Hero_Hall_Open(3);
  Hero_Hall_ShowOrderPage(true);
  game.run(0.2);
  ASSERT_TRUE(game.tap(kHeroHall, "StarOrder4"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(STAR_EQUIP_SORT_CHG_REQ).id(), 4);
  const Node mark = UI_GetNode(HeroHall(), "StarMark4");
  EXPECT_FALSE(mark.isVisible());
  protocol::StarEquipInBagList bag;
  // The list is empty on purpose, because the mark depends on the sort type alone.
  bag.set_sorttype(4);
  game.deliver(STAR_EQUIP_INBAG_NTF, bag);
  EXPECT_TRUE(mark.isVisible());
  ASSERT_TRUE(game.tap(kHeroHall, "CloseStarOrders"));
  // Time has to pass before the check, since the order page isn't expected to vanish in the same
  // frame.
  game.run(0.5);
  EXPECT_FALSE(UI_GetNode(HeroHall(), "StarOrders").isVisible());
}
