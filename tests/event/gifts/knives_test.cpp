/*
 * Plays the two knife-throwing pages against a simulated city: a test delivers a server message,
 * taps a button, lets time pass, and then checks the requests sent and what the page shows.
 * Thrower opens either page with a prepared message, and Fate and Won build the target and the
 * answer to a throw. The order of steps matters, because a knife stays in the air for a while
 * after its answer arrives, and the tests look at the page both before and after it lands.
 */
#include "Enum/Cmd.h"
#include "Enum/GameConstants.h"
#include "Enum/Item.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "event/gifts/FateKnife.h"
#include "event/gifts/Knife.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

namespace {
constexpr char kFate[] = "UI/Event_FateFlyCutter", kBoard[] = "UI/Event_FlyCutter";

Page At(const char* page) { return UI_GetPageLayerByName(page); }
int WonOn(const char* page) { return UI_GetListView(At(page), "Strip").getItemsCount() - 1; }  // without the empty last cell
// The result tells that the button took the tap, not that a knife was thrown: several tests expect
// true here and still count no new request.
bool Press(const char* page, const char* panel, const char* button = "Free") {
  return zgame::Screen_Tap(UI_GetNode(UI_GetNode(At(page), panel), button));
}

// The target has 150 of 200 life, which the page shows as 75%. By default five single throws are
// free and no throw of ten is.
protocol::EventKnife Fate(int target, int freeOne = 5, int freeTen = 0) {
  protocol::EventKnife fate;
  fate.mutable_monster()->set_type(target);
  fate.mutable_monster()->set_totalhp(200);
  fate.mutable_monster()->set_curhp(150);
  fate.set_onefreecnt(freeOne);
  fate.set_tenfreecnt(freeTen);
  fate.set_sendcnt(0);
  fate.mutable_cost()->set_id(4028);
  fate.mutable_cost()->set_amount(1);
  return fate;
}
// The answer leaves four free throws, one fewer than the five that Fate grants by default. `dead`
// says whether this hit finished the target.
protocol::EventKnifeLottery Won(bool dead) {
  protocol::EventKnifeLottery won;
  won.mutable_items()->set_id(201);
  won.mutable_items()->set_amount(1);
  won.set_onefreecnt(4);
  won.set_dead(dead);
  *won.mutable_monster() = Fate(EVENT_KNIFE_MONSTER).monster();
  return won;
}

struct Thrower : City {
  void openFate(const protocol::EventKnife& fate) {
    FateKnife_OpenReq();
    deliver(EVENT_KNIFE_NTF, fate);
  }
  void openBoard(bool fever) {
    Knife_Open();
    deliverBoard(fever);
  }
  // Prizes fill slots 1 to 13. The comparison below gives the offer of one knife a free throw and
  // the offer of ten none, so on this board "One" has its "Free" button and "Ten" its "Paid"
  // button.
  void deliverBoard(bool fever) {
    protocol::KnifeList list;
    for (int slot = 1; slot <= 13; ++slot) list.add_nodes()->mutable_item()->set_id(201);
    for (const int count : {1, 10}) {
      protocol::KnifeNode& offer = *list.add_knife();
      offer.set_index(count);
      offer.set_leftfreecnt(count == 1);
    }
    list.set_isspecial(fever);
    deliver(KNIFE_LIST_NTF, list);
  }
};
}  // namespace

TEST(KnivesOfFate, EachKnifeWinsOnePrize) {
  Thrower game;
  game.openFate(Fate(EVENT_KNIFE_MONSTER));
  for (const bool dead : {false, true}) {
    EXPECT_TRUE(Press(kFate, "One"));
    // The answer comes twice for each throw. Four answers to two throws must still add two prizes,
    // as the count further down checks.
    for (int times = 0; times < 2; ++times) game.deliver(EVENT_KNIFE_LOTERRY_ACK, Won(dead));
    if (!dead) game.run(0.2);
    // When `dead` is true, the condition short-circuits and no second tap is made. In the first
    // pass the tap is made, and the count below must stay at 1.
    EXPECT_TRUE(dead || Press(kFate, "One")) << "the button is enabled, but the first knife is still in the air";
    EXPECT_EQ(game.count(EVENT_KNIFE_LOTERRY_REQ), dead + 1);
    if (!dead) game.run(1);
  }
  game.run(0.2);
  Press(kFate, "One");
  EXPECT_EQ(game.count(EVENT_KNIFE_LOTERRY_REQ), 2) << "a dead target can't be hit";
  game.run(4);
  EXPECT_EQ(WonOn(kFate), 2);
  EXPECT_TRUE(UI_GetNode(At(kFate), "Life").isVisible()) << "the next target has appeared";
  EXPECT_TRUE(Press(kFate, "One"));
  UI_ClosePageLayerByName(kFate);
  // This answer arrives when there is no page to show it, so the prize has to be kept until the
  // page is opened again.
  game.deliver(EVENT_KNIFE_LOTERRY_ACK, Won(false));
  FateKnife_Open();
  EXPECT_EQ(WonOn(kFate), 3) << "the third prize was won while the page was closed";
}

// After a lost connection, the open page requests the current target again.
TEST(KnivesOfFate, AnOpenPageShowsTheCurrentTarget) {
  Thrower game;
  game.openFate(Fate(EVENT_KNIFE_MONSTER));
  // The same node is read after every message below, so the open page is expected to update it in
  // place: 150 of 200 gives 75%, then 20 of 200 gives 10%.
  const Node life = UI_GetNode(At(kFate), "Life");
  EXPECT_EQ(UI_GetText(life, "Percent").getString(), "75%");
  protocol::EventKnife fate = Fate(EVENT_KNIFE_MONSTER);
  fate.mutable_monster()->set_curhp(20);
  game.deliver(EVENT_KNIFE_NTF, fate);
  EXPECT_EQ(UI_GetText(life, "Percent").getString(), "10%");
  // The message for the chest still carries 150 of 200 life, so it is the type of the target that
  // hides the life bar.
  game.deliver(EVENT_KNIFE_NTF, Fate(EVENT_KNIFE_CHEST_ONE));
  EXPECT_FALSE(life.isVisible());
}

// Whichever throws are free and whichever the target accepts, the player can always throw.
TEST(KnivesOfFate, AtLeastOneThrowIsEnabled) {
  for (const int target : {EVENT_KNIFE_MONSTER, EVENT_KNIFE_CHEST_ONE, EVENT_KNIFE_CHEST_TEN})
    for (const int freeOne : {0, 1})
      for (const int freeTen : {0, 1}) {
        Thrower game;
        protocol::UserItems knives;
        // Item 4028 is the cost that Fate sets. Owning ten of them keeps a shortage from being the
        // reason that a paid button is disabled.
        knives.add_items()->set_id(4028);
        knives.mutable_items(0)->set_amount(10);
        game.deliver(ITEM_UPDATE_NTF, knives);
        game.openFate(Fate(target, freeOne, freeTen));
        // A free throw and a paid one have separate buttons, so the check must read the one that
        // matches the number of free throws.
        const bool one = UI_GetButton(UI_GetNode(At(kFate), "One"), freeOne ? "Free" : "Paid").isEnabled();
        const bool ten = UI_GetButton(UI_GetNode(At(kFate), "Ten"), freeTen ? "Free" : "Paid").isEnabled();
        EXPECT_TRUE(one || ten) << target << freeOne << freeTen;
        if (target == EVENT_KNIFE_CHEST_ONE) EXPECT_FALSE(ten);
        if (target == EVENT_KNIFE_CHEST_TEN) EXPECT_FALSE(one);
      }
}

TEST(KnifeBoard, FeverStartsAfterTheHitAndCanEndWithoutAThrow) {
  Thrower game;
  game.openBoard(false);
  const auto paper = [] { return UI_GetImageView(At(kBoard), "Paper").getTexture(); };
  EXPECT_TRUE(Press(kBoard, "One"));
  protocol::KnifeAck won;
  won.set_pos(13);
  won.set_index(1);
  won.mutable_item()->set_id(201);
  game.deliver(KNIFE_ACK, won);
  // The fever board arrives while the knife is still flying. The page must hold it back until the
  // hit has been shown, and the item update that follows must not bring it forward.
  game.deliverBoard(true);
  game.deliver(ITEM_UPDATE_NTF);
  game.run(0.2);
  EXPECT_EQ(paper(), "FlyCutter_paper.png") << "the knife is still in the air";
  EXPECT_TRUE(Press(kBoard, "One"));
  EXPECT_EQ(game.count(KNIFE_REQ), 1) << "no throw while the board changes";
  game.run(4);
  EXPECT_EQ(paper(), "FlyCutter_paper_2.png");
  // The fever ends through a message alone; no throw is made between the two boards.
  game.deliverBoard(false);
  game.run(3);
  EXPECT_EQ(paper(), "FlyCutter_paper.png");
  EXPECT_TRUE(Press(kBoard, "One"));
  EXPECT_EQ(game.count(KNIFE_REQ), 2);
}

TEST(KnifeBoard, PaidThrowsWaitUntilFreeThrowsAreUsed) {
  Thrower game;
  game.openBoard(false);
  game.own(RES_DIAMOND, 77);
  Resources_Changed();
  game.run(0.1);
  EXPECT_EQ(UI_GetText(At(kBoard), "Diamonds").getString(), "77");
  protocol::UserItems knives;
  knives.add_items()->set_id(4028);
  // A hundred knives are enough for the throw, so it is the remaining free single throw that makes
  // the page show a tip instead of sending the request.
  knives.mutable_items(0)->set_amount(100);
  game.deliver(ITEM_UPDATE_NTF, knives);
  EXPECT_TRUE(Press(kBoard, "Ten", "Paid"));
  EXPECT_FALSE(game.wasSent(KNIFE_REQ));
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}
