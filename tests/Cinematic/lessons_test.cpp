/*
 * Plays the two lessons at the start of stages 101 and 102, where the battle is halted until the
 * player gives the right order. Each test sets up a battle, reads the text boxes and sends heroes
 * by tapping teams. Whether the battle goes on is measured by the heroes' loss of life, and
 * whether the lesson is over by the marks on the ground. The remaining tests end a lesson early:
 * by an order during the text, too many wrong orders, a missing enemy or a change of map.
 */
#include "Cinematic/BattleGuide.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTable.h"
#include "Cinematic/Script.h"
#include "Enum/Fight.h"
#include "UISystem/UI.h"
#include "gamestate/Load.h"
#include "generalbattle/BattleState.h"
#include "support/Battle.h"

namespace {
constexpr char kBox[] = "UI/ui_guide_TipBox";
constexpr int kOwn = 11, kOther = 12, kEnemy = 21, kOtherEnemy = 22;

struct Lesson : Battle {
  explicit Lesson(int stage, int enemy = FIRST_GENERAL_BATTLE_ENEMY_ID) {
    // The enemy has to be replaced before begin, which starts the battle from this scene.
    scene.mutable_celllist(1)->mutable_herolist(0)->set_heroid(enemy);
    Guide_Filter_FilterGuide();
    Init_All_Cinematic_Function();
    gamestate_generalbattlestate_ChallegeScenceReq(stage);
    begin();
  }
  void read() {
    ASSERT_TRUE(until([] { return UI_HasPageLayer(kBox); }, 5));
    // The box gets a moment before the tap and the script gets one after it, so that two reads in
    // a row don't tap the same box.
    run(0.2);
    ASSERT_TRUE(tap(kBox, "Next"));
    run(0.2);
  }
  // With own = 0, no hero is selected first, and the order goes to all of them.
  void order(int own, int enemy) {
    if (own) ASSERT_TRUE(zgame::Screen_Tap(team(own).GetNode()));
    ASSERT_TRUE(zgame::Screen_Tap(team(enemy).GetNode()));
    run(0.2);
  }
  // Adds up the life of two heroes on each side, so a hit on one of them is enough. It lets half a
  // second pass, which callers have to allow for.
  bool fights() {
    const int64_t before = life(kEnemy) + life(kOtherEnemy) + life(kOwn) + life(kOther);
    run(0.5);
    return life(kEnemy) + life(kOtherEnemy) + life(kOwn) + life(kOther) < before;
  }
  static std::vector<Node> marks() {
    std::vector<Node> found;
    for (const int tag : {234567, 234568, 345678, 456789})
      if (const Node mark = GetGameLogicManager().GetCurGameMapLevel().GetNodeFromContainerByTag(enMapZorder_Land, tag))
        found.push_back(mark);
    return found;
  }
};
}  // namespace

TEST(Lessons, TeachToSendOneHero) {
  Lesson game(101);
  EXPECT_FALSE(game.fights());
  game.read();
  game.read();
  EXPECT_EQ(game.marks().size(), 4u);
  // Two wrong orders: the wrong hero to the right enemy, then the right hero to the wrong enemy.
  // Neither may resume the battle.
  game.order(kOther, kEnemy);
  game.order(kOwn, kOtherEnemy);
  EXPECT_TRUE(gamestate_checkInCinematicPauseState()) << "skills can't be used during the lesson";
  EXPECT_FALSE(game.fights());
  game.order(kOwn, kEnemy);
  EXPECT_TRUE(game.fights());
  EXPECT_TRUE(game.marks().empty());
  EXPECT_FALSE(gamestate_checkInCinematicPauseState());
}

TEST(Lessons, EndWhenThePlayerActsDuringTheExplanation) {
  for (const int stage : {101, 102}) {
    Lesson game(stage);
    // Stage 101 explains in two boxes and stage 102 in one, so after this read both have their
    // last box ahead.
    if (stage == 101) game.read();
    ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kBox); }, 5));
    game.order(stage == 101 ? kOwn : 0, kEnemy);
    game.run(0.5);
    EXPECT_FALSE(UI_HasPageLayer(kBox)) << stage;
    EXPECT_TRUE(game.fights()) << stage;
    EXPECT_TRUE(game.marks().empty()) << stage;
  }
}

TEST(Lessons, TeachToSendAllHeroes) {
  Lesson game(102);
  game.read();
  game.order(0, kOtherEnemy);
  EXPECT_FALSE(game.fights());
  game.order(0, kEnemy);
  const int64_t life = game.life(kOtherEnemy);
  EXPECT_TRUE(game.fights());
  // The fight goes on while the other enemy stays unharmed, so the heroes went for the one they
  // were sent to.
  EXPECT_EQ(game.life(kOtherEnemy), life);
  EXPECT_TRUE(game.marks().empty());
}

TEST(Lessons, EndWithTheSixthWrongOrder) {
  for (const int stage : {101, 102}) {
    Lesson game(stage);
    game.read();
    if (stage == 101) game.read();
    // Five wrong orders are tolerated and the battle stays halted. The sixth ends the lesson, and
    // the heroes look for enemies by themselves.
    for (int wrong = 1; wrong <= 5; ++wrong) game.order(kOwn, kOtherEnemy);
    EXPECT_FALSE(game.fights()) << stage;
    game.order(kOwn, kOtherEnemy);
    EXPECT_TRUE(game.fights()) << stage;
    EXPECT_TRUE(game.marks().empty()) << stage;
    for (const int own : {11, 12, 13}) EXPECT_TRUE(game.team(own).IsCurrentActionAt(enActionState_Find)) << stage << own;
  }
}

// The enemy hero that the lesson needs isn't in the battle.
TEST(Lessons, DontStopABattleWithoutTheirHeroes) {
  for (const int stage : {101, 102}) {
    // Hero 5 takes the place of the enemy that the lesson looks for.
    Lesson game(stage, 5);
    if (stage == 101) game.read();
    game.run(5);
    EXPECT_TRUE(game.fights()) << stage;
    EXPECT_FALSE(gamestate_checkInCinematicPauseState()) << stage;
  }
}

TEST(Lessons, EndWithTheirBattle) {
  Lesson game(101);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kBox); }, 5));
  // Leaves while the text box is still open. The script and its box have to go with the battle
  // instead of turning up in the city.
  gamestate_Start_load_MainCity();
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
  game.run(1);
  EXPECT_FALSE(IsCinematicRuning());
  EXPECT_FALSE(UI_HasPageLayer(kBox));
}
