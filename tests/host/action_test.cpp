/*
 * Tests what moves or counts on its own: actions on nodes, timelines, countdowns, effects and
 * skeletal figures. The tests start something, let the game run for an exact time and compare
 * places, texts or the order of the reports. Many callbacks change the very thing that called
 * them, by stopping, pausing or restarting it.
 */
#include "Scene.h"
#include "host/Actions.h"
#include "host/OldSprite.h"
#include "host/Particle.h"

using namespace zgame;

using ActionTest = Scene;

TEST_F(ActionTest, SequencesSpawnsAndRepeatsRunInOrder) {
  Node node = Node::create();
  std::string done;
  const auto say = [&](const char* what) { return CallFunc([&done, what] { done += what; }); };
  // The parts take 0.5, 0.5 and 3 * 0.1 seconds, 1.3 in all. The spawn lasts as long as its
  // longest part, so "b" has to wait for the move and not for the shorter scaling.
  node.runAction(Sequence({MoveTo(0.5, {10, 0}), say("a"), Spawn({MoveBy(0.5, {0, 4}), ScaleTo(0.25, 2)}), say("b"),
                           Repeat(Sequence({DelayTime(0.1), say("c")}), 3), say("d")}));
  game.run(0.25);
  EXPECT_NEAR(node.getPositionX(), 5, 1e-6);
  EXPECT_EQ(done, "");
  game.run(0.25);
  EXPECT_EQ(done, "a");
  game.run(0.5);
  EXPECT_EQ(done, "ab");
  EXPECT_EQ(node.getPosition(), (Point{10, 4}));
  EXPECT_EQ(node.getScale(), 2);
  game.run(0.3);
  EXPECT_EQ(done, "abcccd");
  EXPECT_FALSE(node.hasAction());
}

TEST_F(ActionTest, RelativeMovesAddUp) {
  Node node = Node::create();
  node.runAction(MoveBy(1, {10, 0}));
  node.runAction(EaseBackOut(MoveBy(0.5, {0, 10})));
  game.run(0.5);
  // A relative move adds its steps to the current place, so a change from outside survives: 10 +
  // 100 = 110. Setting start plus progress in each frame would undo the jump.
  node.setPositionX(node.getPositionX() + 100);
  game.run(0.5);
  EXPECT_NEAR(node.getPositionX(), 110, 1e-9);
  EXPECT_NEAR(node.getPositionY(), 10, 1e-9);
}

TEST_F(ActionTest, EndlessActionsCanStopThemselves) {
  Node node = Node::create();
  int runs = 0;
  node.runAction(Every(0.1, [&](Node self) {
    // Stops the action from inside its own callback, so the node's actions change while they are
    // being run.
    if (++runs == 3) self.stopAllActions();
  }));
  node.runAction(RepeatForever(CallFunc([] {})));  // an endless action without a duration must not block the frame
  game.run(1);
  EXPECT_EQ(runs, 3);
}

TEST_F(ActionTest, AMonthLongFrameRunsAnEndlessActionOnce) {
  Node node = Node::create();
  int rounds = 0;
  node.runAction(RepeatForever(Sequence({MoveBy(1, {10, 0}), MoveBy(1, {-10, 0}), CallFunc([&] { ++rounds; })})));
  // A round takes 2 seconds, so 30 days are 1,296,000 whole rounds and the rest is 0.5 seconds.
  // The callback runs once instead of a million times, and the node stands halfway through the
  // first move, at 5.
  game.frames(1, 30 * 86400 + 0.5);
  EXPECT_EQ(rounds, 1);
  EXPECT_NEAR(node.getPositionX(), 5, 1e-3);
}

TEST_F(ActionTest, StopWhenTheirWidgetIsRemoved) {
  const Page page = open("UI/a", "layout 1\n  text 2\n");
  int runs = 0;
  Node(UI_GetText(page, 2)).runAction(Every(0.1, [&] { ++runs; }));
  // The page closes after 0.35 seconds, when the other action has run at 0.1, 0.2 and 0.3. This
  // sequence removes its own widget, so its last step, which would set 100, must not run either.
  Node(UI_GetLayout(page, 1))
      .runAction(
          Sequence({DelayTime(0.35), CallFunc([] { UI_ClosePageLayerByName("UI/a"); }), CallFunc([&] { runs = 100; })}));
  game.run(1);
  EXPECT_EQ(runs, 3);

  Node parent = Node::create(), child = Node::create();
  parent.addChild(child);
  child.runAction(Every(0.1, [&] { ++runs; }));
  // The variable still holds the child, so its action has to end because of the removal and not
  // because the node is gone.
  parent.removeAllChildren();
  game.run(1);
  EXPECT_EQ(runs, 3) << "the action of a removed widget still runs";
}

TEST_F(ActionTest, NumbersCountToTheirNewValue) {
  Text text = Text::create();
  text.runAction(CActionNumChange::create(2, 1000, -2000000, true));
  game.run(1);
  // Half of the way from 1000 to -2,000,000 is (1000 - 2,000,000) / 2 = -999,500.
  EXPECT_EQ(text.getString(), "-999,500");
  game.run(1);
  EXPECT_EQ(text.getString(), "-2,000,000");
}

TEST_F(ActionTest, TimelinesCanPauseAtAnEventAndEndOnce) {
  // Frame 20 and frame 60 have events, and the animation "loop" covers the frames 10 to 19.
  layout("UI/story", "timeline 60 20:dialogue_1 60:close\nanimation loop 10 19\ntext 1\n");
  const Page page = UI_CreatePageLayerByFileName("UI/story");
  std::string events;
  int ends = 0;
  ActionTimeline timeline = PlayTimeline(page, false, [&] { ++ends; });
  timeline.setFrameEventCallFunc([&](const std::string& event) {
    events += event + " ";
    // The pause comes from inside the event, so the timeline must stop at exactly frame 20, even
    // if the current step would lead beyond it.
    if (event == "dialogue_1") timeline.pause();
  });
  game.run(2);
  EXPECT_EQ(events, "dialogue_1 ");
  EXPECT_EQ(timeline.getCurrentFrame(), 20);
  EXPECT_FALSE(timeline.isPlaying());
  timeline.resume();
  game.run(2);
  EXPECT_EQ(events, "dialogue_1 close ");
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(timeline.getCurrentFrame(), timeline.getEndFrame());

  // Frame 15 lies inside the loop and is passed many times, so the callback sets the text instead
  // of adding to it.
  timeline.addFrameEndCallFunc(15, "key", [&] { events = "15"; });
  timeline.play("loop", true);
  game.run(2);
  EXPECT_EQ(events, "15");
  EXPECT_TRUE(timeline.isPlaying());
  EXPECT_LT(timeline.getCurrentFrame(), 20);
  UI_ClosePageLayerByName("UI/story");
  EXPECT_EQ(timeline.getEndFrame(), 19) << "the timeline must still exist after its page is closed";
}

TEST_F(ActionTest, CountdownsShowTheRemainingTimeAndReportTheirEnd) {
  const Page page = open("UI/a", "bmfont 1\n");
  TextBMFont text = UI_GetTextBMFont(page, 1);
  std::string reports;
  text.addTimerEndEventListener([&](TextBMFont self) {
    reports += "end ";
    // The timer is started again while it reports its end. The condition is true only at the first
    // end, so the second one is final.
    if (reports == "middle end ") self.startTimer(1);  // starts again once
  });
  text.addTimerMiddleCallEventListener([&] { reports += "middle "; });
  // The middle report comes when 2 seconds are left, which is 1 second after the start.
  text.setMiddleCallRemainTime(2);
  text.startTimer(3, true);
  EXPECT_EQ(text.getString(), "00:00:03");
  game.run(1.5);
  // 1.5 seconds are left, and the text rounds up, so 00:00:00 doesn't appear too early.
  EXPECT_EQ(text.getString(), "00:00:02");
  EXPECT_EQ(reports, "middle ");
  game.run(1.5);
  EXPECT_EQ(reports, "middle end ");
  game.run(3);
  EXPECT_EQ(reports, "middle end end ");
  text.startTimer(90061);
  // 90061 = 86400 + 3600 + 60 + 1, and whole days are shown separately.
  EXPECT_EQ(text.getString(), "1d 01:01:01");
}

// The effect events are given as named functions, which can't capture anything, so they report
// through these variables. The test resets them at its start.
int effectHits = 0;
std::string endedEffect;
void EffectHit() { ++effectHits; }
void EffectEnded(Particle effect) { endedEffect = effect.GetName(); }

TEST_F(ActionTest, EffectsReportTheirHitAndTheirEnd) {
  const Page page = open("UI/a", "layout 1\n");
  effectHits = 0;
  endedEffect = "";
  Particle effect = CParticleManager::GetInstance().CreateParticleEffect("boom.bin");
  effect.AddParticleHitEvent(NAME(EffectHit));
  effect.AddParticleEndEvent(NAME(EffectEnded));
  effect.retain();
  Node(page).addChild(effect);
  effect.Play();
  EXPECT_TRUE(effect.IsPlay());
  game.run(2);
  EXPECT_EQ(effectHits, 1);
  EXPECT_EQ(endedEffect, "boom.bin");
  EXPECT_FALSE(effect.IsPlay());

  UI_ClosePageLayerByName("UI/a");
  effect.Play();  // it was retained, so it still exists after its page has closed
  game.run(2);
  EXPECT_EQ(effectHits, 2);
  EXPECT_FALSE(CParticleManager::GetInstance().CreateParticleEffect(""));
}

TEST_F(ActionTest, SkeletalFiguresReportTheirMovements) {
  Armature knife = Armature::create("Event_Flycutter2");
  std::string reports;
  knife.setFrameEventCallFunc([&](Armature, const std::string& event) { reports += event + " "; });
  knife.setMovementEventCallFunc([&](Armature self, MovementEvent event, const std::string& movement) {
    if (event != MovementEvent::Complete) return;
    reports += movement + " ";
    // The next movement starts inside the report of the last one, and it must not be overwritten
    // when the callback returns.
    if (movement == "throw") self.play("stand", true);
  });
  knife.play("throw");
  game.run(1.2);
  EXPECT_EQ(reports, "hit throw ");
  EXPECT_EQ(knife.getMovement(), "stand");
}

TEST_F(ActionTest, EasingSlowsDownAWholeRepetition) {
  Node node = Node::create();
  int steps = 0;
  // The easing applies to the whole second of the repetition and not to each delay of 0.1, so the
  // first steps come fast and the last ones slowly.
  node.runAction(
      Sequence({EaseQuadraticOut(Repeat(Sequence({DelayTime(0.1), CallFunc([&] { ++steps; })}), 10)), MoveTo(0.1, {7, 0})}));
  game.run(0.3);  // step k runs after 1 - sqrt(1 - k / 10) seconds
  // Step 5 comes after 1 - sqrt(0.5) = 0.293 seconds and step 6 after 0.368, so 0.3 lies between
  // them. Step 9 comes after 0.684, just before the next check at 0.7.
  EXPECT_EQ(steps, 5);
  game.run(0.4);
  EXPECT_EQ(steps, 9);
  game.run(0.31);
  // Step 10 comes after exactly 1 second. The move behind it starts only then and ends at 1.1.
  EXPECT_EQ(steps, 10);
  game.run(0.1);
  EXPECT_NEAR(node.getPositionX(), 7, 1e-9);
}
