/*
 * Drives the constellation pages with taps and server messages, and checks what they show and
 * which requests they send. The fixture wraps a city with two heroes and builds messages for the
 * bag, for a hero's equipment and for finished operations. A typical test delivers the bag, opens
 * the page of a hero, taps a control, reads the request and then plays the server's reply. The bag
 * and the reply are separate messages, so the pages also have to cope with the state between the
 * two.
 */
#include "Constellation/BagPage.h"
#include "Constellation/Buffs.h"
#include "Constellation/Enhance.h"
#include "Constellation/MainPage.h"
#include "Constellation/StarBag.h"
#include "Constellation/Stars.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "UISystem/UI.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "hero/StarStoreroom.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/gear3.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"
#include "support/Heroes.h"

namespace {
constexpr char kBag[] = "UI/Hero_Star_Bag", kSet[] = "UI/Hero_Star_SetBag", kEnhance[] = "UI/Hero_Star_Enhance",
               kDissolve[] = "UI/Hero_Star_decompose", kTakeOff[] = "UI/Hero_Star_demount";
constexpr int kAjax = 1, kHector = 2;

// IDs 1 to 6 are the first set, one for each slot. ID 7 is the first constellation of the next set.
protocol::StarEquip Star(int64_t uuid, int id, int star = 1, int level = 1, bool locked = false, bool worn = false) {
  protocol::StarEquip record;
  record.set_uuid(uuid);
  record.set_id(id);
  record.set_star(star);
  record.set_level(level);
  record.set_propid(id);
  record.set_islock(locked);
  record.set_isequiped(worn);
  return record;
}

// Both heroes are delivered in the constructor, so they exist before a test asks for their
// equipment.
struct Sky : City {
  Sky() { Deliver(*this, {MakeHero(kAjax), MakeHero(kHector)}); }
  // Sends the complete bag. A constellation that a test leaves out of the list counts as gone,
  // which is how the tests remove one.
  void bag(const Stars& stars, int room = 50) {
    protocol::StarEquipInBagList list;
    for (const protocol::StarEquip& star : stars) *list.add_list() = star;
    list.set_cap(room);
    deliver(STAR_EQUIP_INBAG_NTF, list);
  }
  // Delivers equipment without asking for it first, which lets the tests play late and unrequested
  // responses.
  void deliverEquipped(int hero, const Stars& stars) {
    protocol::EquipedStarInfoAck answer;
    answer.set_heroid(hero);
    for (const protocol::StarEquip& star : stars) *answer.add_star() = star;
    deliver(STAR_EQUIPED_INFO_ACK, answer);
  }
  // The request has to come first, because a response without one opens no page.
  void open(int hero, const Stars& worn) {
    Constellation_RequestEquipsInfo(hero);
    deliverEquipped(hero, worn);
  }
  // The list is the hero's whole equipment after the operation, not the difference. The enhancing
  // test passes hero 0 and an empty list, since its constellation lies in the bag.
  void done(int type, int hero, const Stars& worn) {
    protocol::StarEquipOpAck answer;
    answer.set_optype(type);
    answer.set_heroid(hero);
    for (const protocol::StarEquip& star : worn) *answer.add_stars() = star;
    deliver(STAR_EQUIP_OP_ACK, answer);
  }
  protocol::StarEquipOpReq request() { return sent<protocol::StarEquipOpReq>(STAR_EQUIP_OP_REQ); }

  static Node in(const char* page, const char* control) { return UI_GetNode(UI_GetPageLayerByName(page), control); }
  // Rows hold four cells, and the tags in a row start at 1. Index 5 is therefore the cell with tag
  // 2 in row 1.
  static Node cell(const char* page, int index) {
    return UI_GetListView(UI_GetPageLayerByName(page), "Stars").getItem(index / 4).getChildByTag(index % 4 + 1);
  }
  static bool choose(const char* page, int index) { return zgame::Screen_Tap(UI_GetNode(cell(page, index), "Choose")); }
};
}  // namespace

TEST(Constellations, PageShowsTheHeroOfTheResponse) {
  Sky game;
  game.deliverEquipped(kAjax, {});
  EXPECT_FALSE(UI_HasPageLayer(kStarMain)) << "without a request";
  game.open(kAjax, {});
  Outdated();
  UI_ClosePageLayerByName(kStarMain);
  // This response arrives after the page was closed and mustn't bring it back.
  game.deliverEquipped(kAjax, {});
  // Forgetting the earlier requests limits the next check to what the second Outdated() call
  // sends. With the page closed, it should send nothing.
  game.forgetSent();
  Outdated();
  EXPECT_FALSE(game.wasSent(STAR_EQUIPED_INFO_REQ));
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer(kStarMain)) << "the player has closed the page";
  game.open(kAjax, {Star(1, 1, 2, 1, false, true), Star(2, 2, 2, 1, false, true), Star(3, 7, 1, 1, false, true)});
  ASSERT_TRUE(UI_HasPageLayer(kStarMain));
  // IDs 1 and 2 belong to one set, which becomes active with two pieces, while the single piece
  // with ID 7 activates nothing. The assertion also stops the test before it would index an empty
  // list.
  ASSERT_EQ(Constellation_GetActiveSetList().size(), 1u);
  EXPECT_EQ(Constellation_GetActiveSetList()[0].cnt, 2);
  EXPECT_TRUE(game.in(kStarMain, "Set1").isVisible());
  EXPECT_FALSE(game.in(kStarMain, "Set2").isVisible());

  // A response for another hero doesn't change the page. A response for the current hero updates all pages.
  game.deliverEquipped(kHector, {});  // a late response to an earlier request
  EXPECT_EQ(Constellation_GetCurrHeroID(), kAjax);
  game.done(STAR_EQUIP_OPTYPE_UNEQUIP, kHector, {});
  EXPECT_EQ(Constellation_GetEquipList().size(), 3u);
  // One piece of the set remains, which is too few for an active set, so the page switches to its
  // NoSet part.
  game.done(STAR_EQUIP_OPTYPE_UNEQUIP, kAjax, {Star(1, 1, 2, 1, false, true)});
  EXPECT_TRUE(game.in(kStarMain, "NoSet").isVisible());
  ASSERT_TRUE(game.tap(kStarMain, "Resonance"));
  EXPECT_EQ(game.sent<protocol::HeroIdInfo>(STAR_BOND_INFO_REQ).heroid(), kAjax);
  game.deliver(STAR_BOND_INFO_ACK, protocol::StarBondInfo());  // without levels
  EXPECT_TRUE(UI_HasPageLayer("UI/Hero_Star_Ties"));
}

TEST(Constellations, BuffsAreFlooredOneByOneAndCompared) {
  Sky game;
  EXPECT_EQ(Constellation_CompConsBuff({{1, 10}, {2, 5}}, {{1, 12.5}, {3, 4}}).at(1).changeValue, 2.5);
  // The first map is the old state and the second the new one. Buff 1 rises from 10 to 12.5, buff
  // 2 disappears and buff 3 is new.
  const auto changes = Constellation_CompConsBuff({{1, 10}, {2, 5}}, {{1, 12.5}, {3, 4}});
  EXPECT_TRUE(changes.at(1).isUp && !changes.at(2).isUp && changes.at(3).isUp);
  // The change is a magnitude. A lost buff of 5 gives 5 and not -5, and isUp holds the direction.
  EXPECT_EQ(changes.at(2).changeValue, 5);
  const StarBuffs buffs = Constellation_GetConsPropsMap(Star(1, 1, 2, 3));
  ASSERT_EQ(buffs.size(), 1u);
  EXPECT_EQ(buffs.begin()->second, 1.8);  // 1%, times 1.5 for the stars, times 1.2 for the level
}

TEST(Constellations, OpenBagPageShowsChanges) {
  Sky game;
  const Stars worn{Star(1, 1, 1, 1, false, true)};
  // 13 has an ID for another slot and must not appear on the page for slot 1. 12 and 14 differ in
  // level alone, which tests the second sort criterion.
  game.bag({Star(11, 1, 2), Star(12, 1, 5), Star(13, 2, 3), Star(14, 1, 5, 4)});
  game.open(kAjax, worn);
  Constellation_OpenBag(1);
  EXPECT_EQ(Constellation_GetCurrChooseUUID(), 1) << "the equipped constellation";
  EXPECT_TRUE(game.in(kBag, "Panel").isVisible());
  // The equipped constellation comes first. The others follow by stars and then by level, both
  // descending: 14 has five stars and level 4, 12 has five stars and level 1, and 11 has two
  // stars.
  for (const auto& [index, uuid] : {std::pair{0, 1}, {1, 14}, {2, 12}, {3, 11}})
    EXPECT_EQ(game.cell(kBag, index).getInt64UserData(), uuid);

  ASSERT_TRUE(game.choose(kBag, 2));
  ASSERT_TRUE(game.tap(kBag, "Lock"));
  EXPECT_EQ(game.request().uuids(0), 12);
  // 14 is missing from this bag, so 12 moves from cell 2 to cell 1. The selection has to follow
  // the UUID and not the position.
  game.bag({Star(11, 1, 2), Star(12, 1, 5, 1, true)});
  game.done(STAR_EQUIP_OPTYPE_LOCK, kAjax, worn);
  EXPECT_TRUE(game.in(kBag, "Unlock").isVisible());
  EXPECT_FALSE(game.in(kBag, "Dissolve").isVisible());
  EXPECT_TRUE(UI_GetNode(game.cell(kBag, 1), "Locked").isVisible());
  game.bag({Star(11, 1, 2)});  // the selected constellation is gone
  EXPECT_FALSE(game.in(kBag, "Panel").isVisible());
}

TEST(Constellations, ReplacingAConstellationNeedsRoomAndAnItem) {
  Sky game;
  // The bag has one place and 11 takes it, so there is no place for the constellation that would
  // come off.
  game.bag({Star(11, 1, 2)}, 1);
  game.open(kAjax, {Star(1, 1, 3, 1, false, true)});
  Constellation_OpenBag(1);
  ASSERT_TRUE(game.tap(kBag, "Wear"));
  EXPECT_FALSE(UI_HasPageLayer(kTakeOff)) << "the bag is full";
  game.bag({Star(11, 1, 2)});
  UI_CloseAllPageLayerByZOrder();

  game.open(kAjax, {Star(1, 1, 3, 1, false, true)});
  Constellation_OpenBag(1);
  // The account needs the item before the tap on Wear, because the request is expected to name
  // item 134.
  GetAccountData().UpdateProItemData(134, 3);
  // Cell 0 holds the equipped constellation, so cell 1 is 11 from the bag.
  ASSERT_TRUE(game.choose(kBag, 1));
  ASSERT_TRUE(game.tap(kBag, "Wear"));
  ASSERT_TRUE(game.tap(kTakeOff, "Confirm"));
  EXPECT_EQ(game.request().optype(), STAR_EQUIP_OPTYPE_EQUIP);
  EXPECT_EQ(game.request().uuids(0), 11);
  EXPECT_EQ(game.request().itemid(), 134);
  EXPECT_EQ(game.request().heroid(), kAjax);
  // 11 is now the hero's equipment, and this response closes the confirmation page.
  game.done(STAR_EQUIP_OPTYPE_EQUIP, kAjax, {Star(11, 1, 2, 1, false, true)});
  EXPECT_FALSE(UI_HasPageLayer(kTakeOff));
}

TEST(Constellations, MainPageOpensAboveTheHeroHall) {
  Sky game;
  game.open(kAjax, {});
  Constellation_OpenBag(1);
  // The hall is opened last, so it lies on top until the main page for the second hero arrives.
  Hero_Hall_Open(3, 5);
  game.open(kHector, {});
  EXPECT_TRUE(GetUIManager().IsCurPageLayerByName(kStarMain));
  EXPECT_FALSE(UI_HasPageLayer(kBag)) << "the page of the other hero";
}

TEST(Constellations, SetPageStaysWhileItsLastConstellationIsBeingEquipped) {
  Sky game;
  game.open(kAjax, {});
  // ID 7 belongs to the second set, which therefore has one constellation in the bag.
  game.bag({Star(11, 7), Star(12, 1)});
  Constellation_OpenBag(0);
  const Node second = UI_GetListView(UI_GetPageLayerByName(kBag), "Sets").getItem(0).getChildByTag(2);
  EXPECT_EQ(UI_GetText(second, "SetCount").getString(), "1");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(second, "OpenSet")));
  ASSERT_TRUE(game.choose(kSet, 0));
  ASSERT_TRUE(zgame::Screen_Tap(game.in(kSet, "Wear")));
  // The bag arrives before the response. At this moment 11 is neither in the bag nor known as
  // equipped, and the set page must survive that gap.
  game.bag({Star(12, 1)});
  game.done(STAR_EQUIP_OPTYPE_EQUIP, kAjax, {Star(11, 7, 1, 1, false, true)});
  ASSERT_TRUE(UI_HasPageLayer(kSet));
  EXPECT_EQ(game.cell(kSet, 0).getInt64UserData(), 11);
  // Now the set has no constellation left in the bag or on the hero, so its page closes and the
  // bag page below remains.
  game.deliverEquipped(kAjax, {});
  EXPECT_FALSE(UI_HasPageLayer(kSet));
  EXPECT_TRUE(UI_HasPageLayer(kBag));
}

// A constellation that is locked after its selection isn't consumed either.
TEST(Constellations, EnhancingShowsLockedAndEquippedConstellationsButNeverConsumesThem) {
  Sky game;
  // 11 is the one to enhance and 15 has another ID, so neither is offered as material. The cells
  // are 16, 12, 13 and 14, with the equipped one first.
  game.bag({Star(11, 1), Star(12, 1), Star(13, 1, 1, 1, true), Star(14, 1), Star(15, 2), Star(16, 1, 1, 1, false, true)});
  Constellation_OpenEnhancePageByType(11, ENUM_CONSTELLATION_ENHANCE_TYPE_LEVEL);
  EXPECT_TRUE(UI_GetNode(game.cell(kEnhance, 0), "Worn").isVisible());
  EXPECT_TRUE(UI_GetNode(game.cell(kEnhance, 2), "Locked").isVisible());
  // The taps land on the equipped and the locked constellation, but they select nothing, so the
  // chance stays at 0.
  for (const int index : {0, 2}) ASSERT_TRUE(game.choose(kEnhance, index));
  EXPECT_EQ(Constellation_GetLevelUpSuccPercent(1, 1), 0);
  for (const int index : {3, 1}) ASSERT_TRUE(game.choose(kEnhance, index));
  // Two materials give 100 percent, which is 50 for each.
  EXPECT_EQ(Constellation_GetLevelUpSuccPercent(1, 1), 100);
  // 14 becomes locked after its selection, so 12 is the one material left in the request.
  game.bag({Star(11, 1), Star(12, 1), Star(14, 1, 1, 1, true)});
  ASSERT_TRUE(game.tap(kEnhance, "Enhance"));
  EXPECT_EQ(game.request().uuids(0), 11);
  ASSERT_EQ(game.request().materials_size(), 1);
  EXPECT_EQ(game.request().materials(0), 12);

  game.done(STAR_EQUIP_OPTYPE_UPGRADE, 0, {});
  // The first response has cleared the selection. Cell 0 is now 12, because the equipped
  // constellation is no longer in the bag, and this tap selects it again.
  ASSERT_TRUE(game.choose(kEnhance, 0));
  game.done(STAR_EQUIP_OPTYPE_UPGRADE, 0, {});  // a duplicate response
  EXPECT_EQ(Constellation_GetLevelUpSuccPercent(1, 1), 50) << "a duplicate response keeps the new selection";
}

TEST(Constellations, SelectionIsKeptWhenDissolvingIsRefused) {
  Sky game;
  game.bag({Star(11, 1), Star(12, 1, 2), Star(13, 1, 1, 1, true)});
  Hero_Hall_Open(3, 5);
  ASSERT_TRUE(game.tap(kHeroHall, "DissolveMode"));
  // The tap on the locked constellation lands too, but it mustn't add it to the request.
  for (int i = 0; i < 3; ++i) ASSERT_TRUE(game.choose(kHeroHall, i));
  ASSERT_TRUE(game.tap(kHeroHall, "Dissolve"));
  ASSERT_TRUE(game.tap(kDissolve, "Confirm"));
  EXPECT_EQ(game.request().uuids_size(), 2) << "the third one is locked";
  protocol::CommonAckInfo refused;
  refused.set_api(STAR_EQUIP_OP_REQ);
  refused.set_code(1);
  game.deliver(COMMON_ACK, refused);
  // A refusal leaves the bag unchanged, so the player can try again without selecting everything
  // anew.
  EXPECT_TRUE(UI_GetNode(game.cell(kHeroHall, 0), "Chosen").isVisible());
  // This bag is what a successful dissolving would leave. Cell 0 now shows 13, which mustn't
  // inherit the mark of the constellation that was there before.
  game.bag({Star(13, 1, 1, 1, true)});
  EXPECT_FALSE(UI_GetNode(game.cell(kHeroHall, 0), "Chosen").isVisible());
}

TEST(Constellations, StoreroomShowsAHundredUntilMoreIsTapped) {
  Sky game;
  Stars stars;
  // The IDs run through 1 to 72 and then repeat, while the UUIDs are unique.
  for (int i = 1; i <= 101; ++i) stars.push_back(Star(i, 1 + i % 72));
  game.bag(stars, 300);
  Hero_Hall_Open(3, 5);
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kHeroHall), "Stars");
  // A hundred cells fill 25 rows, and one more item follows them.
  EXPECT_EQ(list.getItemsCount(), 26);
  Hero_Hall_RefreshConsBag(true);
  // The count is again 26, now from 25 full rows and a row with the last constellation. The next
  // check tells the two states apart: index 100 is the first cell of row 25.
  EXPECT_EQ(list.getItemsCount(), 26);
  EXPECT_EQ(game.cell(kHeroHall, 100).getInt64UserData(), 101);
}
