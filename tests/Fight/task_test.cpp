/*
 * Plays the boss battle of a chapter from the server's answer to a challenge and checks the boss's
 * life, the result page and the pictures. BossFight sets the chapter, sends the answer and waits
 * for the battlefield, so a test starts with the page open. From there it lets time pass or taps
 * Skip, both of which lead to the result.
 */
#include "Fight/TaskFight.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/ActorManger.h"
#include "host/ReplayCalls.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/fight2.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Task_Boss_UI";

struct BossFight : City {
  BossFight(int result, int life, int chapter = 0) {
    // The chapter is set before the answer is handled, because the pages that follow take the boss
    // from it.
    TaskFight_SetCurrentChapterMissionChapterID(chapter);
    protocol::ChapterMonsterChallengeAck answer;
    answer.set_result(result);
    answer.mutable_report()->set_totallast(4000);
    answer.mutable_report()->set_pveenemyhprate(life);
    answer.mutable_report()->mutable_attacker()->set_maptroopid(101);
    answer.mutable_report()->mutable_attacker()->add_troop()->set_totalcount(300);
    MessageOnCHAPTER_BOSS_CHALLENGE_NEW_ACK1(answer.SerializeAsString());
    // A constructor can't use ASSERT_TRUE, which returns from the function, so a failure is
    // recorded here and the test goes on.
    EXPECT_TRUE(until([] { return UI_HasPageLayer(kPage); })) << "the battlefield has loaded";
  }
  static std::string life() { return UI_GetTextBMFont(UI_GetPageLayerByName(kPage), "Percent").getString(); }
};
}  // namespace

TEST(TaskFight, BossKeepsTheLifeFromTheReport) {
  BossFight fight(0, 3600);
  TaskFight_StartFightWithEnemy();
  fight.run(0.6);
  // The life rate counts in hundredths of a percent, so 3600 is 36%. The value 92% fits a fall
  // from 100% in eight steps of 8 points, with one step done.
  EXPECT_EQ(fight.life(), "92%");
  fight.run(5);
  EXPECT_EQ(fight.life(), "36%");
}

TEST(TaskFight, ShowsItsResultOnce) {
  for (const bool skip : {true, false}) {
    BossFight fight(1, 0);
    if (skip) ASSERT_TRUE(fight.tap(kPage, "Skip"));
    fight.run(15);  // the battle ends even if no army reports its end
    ASSERT_TRUE(UI_HasPageLayer("UI/FaithTitle_ChallengeResult")) << skip;
    UI_ClosePageLayerByName("UI/FaithTitle_ChallengeResult");
    // A late signal that the fight has finished must not bring back the result that the player has
    // closed.
    gamestate_taskboss_FightFinished(2);
    fight.run(3);
    EXPECT_FALSE(UI_HasPageLayer("UI/FaithTitle_ChallengeResult")) << skip;
  }
}

TEST(TaskFight, SkippingStopsTheArmy) {
  BossFight fight(0, 3600);
  fight.run(1);
  const zgame::CArmy army = GetActorManager().FindArmyByUniID(101);
  // The army has to be moving before the skip, or standing still afterwards would prove nothing.
  ASSERT_TRUE(army.IsCurrentActionAt(enActionState_Move));
  ASSERT_TRUE(fight.tap(kPage, "Skip"));
  const double stands = army.GetPosition().x;
  fight.run(3);
  EXPECT_EQ(army.GetPosition().x, stands);
}

TEST(TaskFight, ShowsTheBossOfTheChapter) {
  BossFight fight(1, 0, 2);
  EXPECT_EQ(UI_GetImageView(UI_GetPageLayerByName(kPage), "Boss").getTexture(), "ui_troop_Hydra.png");
  ASSERT_TRUE(fight.tap(kPage, "Skip"));
  EXPECT_EQ(UI_GetImageView(UI_GetPageLayerByName("UI/FaithTitle_ChallengeResult"), "Bust").getTexture(),
            "ui_bust_Hydra.png");
}
