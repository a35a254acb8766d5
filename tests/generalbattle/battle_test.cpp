/*
 * Plays hero battles against a scripted server and checks the fight, its pages and the requests
 * that the game sends. Battle supplies the scene: begin goes straight to a running fight, while
 * load and fight split that way for tests that need to act in between. The fight is simulated on
 * the device, but the server decides about pauses, the remaining time and the result, so the tests
 * answer with echo or deliver. Some requests are read with sent right after the step that causes
 * them, since a later one would take their place.
 */
#include "generalbattle/Battle.h"
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "UISystem/UI.h"
#include "core/GameRecord.h"
#include "gamestate/Load.h"
#include "generalbattle/BattleState.h"
#include "outside/MainMenuBar.h"
#include "support/Battle.h"

namespace {
constexpr char kBar[] = "UI/GeneralFightMenuBar", kPause[] = "UI/GeneralFight_Pause", kResult[] = "UI/GeneralFight_Result";

TEST(HeroBattle, RunsFromTheRequestToTheVictoryPage) {
  Battle game;
  gamestate_generalbattlestate_ChallegeScenceReq(103);
  EXPECT_EQ(game.sent<protocol::ChallegeScence>(RPG_PVE_REQ).dungeonid(), 103);
  // The request alone starts nothing. The battle loads when this scene arrives.
  game.deliver(RPG_FIGHT_SCENCE, game.scene);
  ASSERT_TRUE(game.until([&] { return game.countDown().getRemainTime() > 0; }, 10))
      << "the countdown starts after the bars have appeared";
  EXPECT_NEAR(game.countDown().getRemainTime(), 90, 0.1);

  // The device finds out by itself that a side is beaten, but it doesn't declare a winner. It asks
  // the server for the details and waits for the result.
  ASSERT_TRUE(game.until([&] { return game.wasSent(RPG_SYNC_FIGHT_OPERATE_REQ); }, 60)) << "one side has lost all heroes";
  const auto asked = game.sent<protocol::RPGFightOperation>(RPG_SYNC_FIGHT_OPERATE_REQ);
  EXPECT_EQ(asked.operate(), RPG_FIGHT_DETAIL);
  EXPECT_EQ(asked.fightid(), 5);
  EXPECT_EQ(asked.userid(), Battle::kMe);
  const std::string drops = UI_GetText(game.top(), BattleBar::kDropCount).getString();
  game.run(2);
  EXPECT_EQ(UI_GetText(game.top(), BattleBar::kDropCount).getString(), "2")
      << "both drops are counted in the chest; before: " << drops;

  protocol::SyncFightResult result;
  result.set_result(ATK_WIN);
  result.set_score(5);
  // Six items with the IDs 201 to 206 and the amounts 1 to 6. Drop1 must show the first of them
  // and Drop4 the fourth, so the order of the message is kept.
  for (int item = 1; item <= 6; ++item) {
    auto& drop = *result.mutable_pveresult()->add_dropaward();
    drop.set_id(200 + item);
    drop.set_amount(item);
  }
  game.deliver(RPG_SYNC_RESULT, result);
  // The second delivery is a duplicate, which must not disturb the page or its delay.
  game.deliver(RPG_SYNC_RESULT, result);
  game.run(1.9);
  EXPECT_FALSE(UI_HasPageLayer(kResult)) << "the result appears after 2 s";
  // Together with the 1.9 s before, 2.1 s have passed, so the two checks enclose the moment at 2
  // s.
  game.run(0.2);
  const Page page = UI_GetPageLayerByName(kResult);
  EXPECT_EQ(UI_GetText(page, "StarText").getString(), GetGameTextChar("LC_MAP_Battle_3Stars"));
  EXPECT_EQ(UI_GetNode(page, "Drop1").getIntUserData(), 201);
  EXPECT_EQ(UI_GetNode(page, "Drop4").getIntUserData(), 204);
  ASSERT_TRUE(game.tap(kResult, "Next"));
  // The button doesn't open the next dungeon itself. It stores the operation for the end of the
  // load and returns to the city.
  EXPECT_EQ(gamestate_Load_GetLoadingFinishOper(), LOADING_FINISH_OPEN_NEXT_DUNGEON);
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
  EXPECT_FALSE(UI_HasPageLayer(kBar));
}

TEST(HeroBattle, UnlocksTouchesAfterAnInterruptedCityLoad) {
  Battle game;
  GetGameLogicManager().PutInState(enGameState_WildMap);
  MainMenuBar_SwitchToMCState();
  // Waits for the state only, not for the end of the load. The battle then begins in the middle of
  // it, and the spinner of that load must not stay open.
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }, 10));
  game.begin();
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

// The countdown stops when the server confirms the pause. Later, it continues with the time that the server sends.
TEST(HeroBattle, PausesAndResumesWithTheServersTime) {
  Battle game;
  game.begin();
  ASSERT_TRUE(game.tap(kBar, BattleBar::kPause));
  // Reads the request again at each call, so it gives the operation that was sent last.
  const auto operation = [&] { return game.sent<protocol::RPGFightOperation>(RPG_SYNC_FIGHT_OPERATE_REQ).operate(); };
  EXPECT_EQ(operation(), RPG_FIGHT_PAUSE);
  const int64_t life = game.life(21);
  game.run(1);
  // The fight stops at the tap, before the server has answered, while the countdown still runs
  // until the echo.
  EXPECT_EQ(game.life(21), life) << "no damage during the pause";
  EXPECT_GT(game.countDown().getRemainTime(), 0);
  game.echo(RPG_FIGHT_PAUSE);
  // A stopped countdown reports 0. That doesn't mean that the time is up: the fight goes on after
  // the resume.
  EXPECT_EQ(game.countDown().getRemainTime(), 0);

  ASSERT_TRUE(game.tap(kPause, "GoOn"));
  EXPECT_EQ(operation(), RPG_FIGHT_CONTINUE);
  // The server sends milliseconds, so 45,000 must set the countdown to 45 s, whatever was left
  // before the pause.
  game.echo(RPG_FIGHT_CONTINUE, 45'000);
  EXPECT_NEAR(game.countDown().getRemainTime(), 45, 0.1);
  EXPECT_FALSE(UI_HasPageLayer(kPause));
  game.run(1);
  EXPECT_LT(game.life(21), life);

  ASSERT_TRUE(game.tap(kBar, BattleBar::kPause));
  ASSERT_TRUE(game.tap(kPause, "Leave"));
  EXPECT_EQ(operation(), RPG_FIGHT_CANCEL);
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
}

TEST(HeroBattle, CanBePausedBeforeTheTimerStarts) {
  Battle game;
  game.load();
  // Half a second after the load, the bars are still appearing and the countdown hasn't started.
  game.run(0.5);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  ASSERT_TRUE(UI_HasPageLayer(kPause));
  // Longer than the 90 s of a whole battle. If the pause didn't hold back the start, the fight
  // would run in this time and the last request would no longer be the pause.
  game.run(100);
  EXPECT_EQ(game.sent<protocol::RPGFightOperation>(RPG_SYNC_FIGHT_OPERATE_REQ).operate(), RPG_FIGHT_PAUSE);
  game.echo(RPG_FIGHT_PAUSE);
  ASSERT_TRUE(game.tap(kPause, "GoOn"));
  game.echo(RPG_FIGHT_CONTINUE, 45'000);
  EXPECT_NEAR(game.countDown().getRemainTime(), 45, 0.1);
}

TEST(HeroBattle, BackKeyPausesAndResumes) {
  Battle game;
  game.begin();
  for (const int operation : {RPG_FIGHT_PAUSE, RPG_FIGHT_CONTINUE}) {
    zgame::Screen_ReleaseKey(zgame::Key_Back);
    EXPECT_EQ(game.sent<protocol::RPGFightOperation>(RPG_SYNC_FIGHT_OPERATE_REQ).operate(), operation);
    // The answer has to come before the next key press, because the page opens and closes with the
    // confirmed operation.
    game.echo(operation);
    EXPECT_EQ(UI_HasPageLayer(kPause), operation == RPG_FIGHT_PAUSE);
  }
}

TEST(HeroBattle, ResumesWithoutTheServerAfterTheResult) {
  Battle game;
  game.begin();
  ASSERT_TRUE(game.tap(kBar, BattleBar::kPause));
  protocol::SyncFightResult result;
  result.set_result(ATK_WIN);
  // The result arrives while the pause page is open. From then on the server has no fight to
  // continue, so "GoOn" must close the page without waiting for an answer.
  game.deliver(RPG_SYNC_RESULT, result);
  game.forgetSent();
  ASSERT_TRUE(game.tap(kPause, "GoOn"));
  EXPECT_FALSE(UI_HasPageLayer(kPause));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(HeroBattle, ClientSideBattlePausesWithoutTheServer) {
  Battle game;
  // This flag makes the battle run without the server. It has to be in the scene before begin,
  // which starts the fight with it.
  game.scene.set_guileflag(1);
  // No request has named a dungeon in this test, so the ID is set by hand. The message at the end
  // of the fight must carry it.
  gamestate_generalbattlestate_setCurrentBattleDungeonId(101);
  game.begin();
  const double left = game.countDown().getRemainTime();
  ASSERT_TRUE(game.tap(kBar, BattleBar::kPause));
  game.run(2);
  ASSERT_TRUE(game.tap(kPause, "GoOn"));
  // The server sends no time here, so the device has to remember it. The 2 s of the pause must not
  // be missing from the countdown.
  EXPECT_NEAR(game.countDown().getRemainTime(), left, 0.1) << "the countdown continues where it stopped";
  EXPECT_FALSE(game.wasSent(RPG_SYNC_FIGHT_OPERATE_REQ));
  // The end of such a fight is reported with this request, in place of the question for the
  // details.
  ASSERT_TRUE(game.until([&] { return game.wasSent(FINISH_FIGHT_TUTORIAL_REQ); }, 60));
  EXPECT_EQ(game.sent<protocol::FinishFightTutorialReq>(FINISH_FIGHT_TUTORIAL_REQ).dungeonid(), 101);
}

TEST(HeroBattle, StopsWhileTheConnectionIsLost) {
  Battle game;
  game.begin();
  // Pauses and resumes through the functions themselves, without the button and its page.
  gamestate_generalbattlestate_pause(false);
  game.run(1);
  EXPECT_EQ(game.countDown().getRemainTime(), 0);
  gamestate_generalbattlestate_AskFightDetail();
  // Sends one message for each army, so two are expected from a single call.
  gamestate_generalbattlestate_SyncTeamStateToServer();
  gamestate_generalbattleState_resume(false);
  EXPECT_EQ(game.count(RPG_SYNC_TEAMS_REQ), 2) << "both armies";
  EXPECT_GT(game.countDown().getRemainTime(), 0);
}

TEST(HeroBattle, AppliesHealthAndBuffsFromTheServer) {
  Battle game;
  // The indexes start at 0, so this is the second hero of the second army, whose object ID is 22.
  // He has to be inactive before the fight begins.
  game.scene.mutable_celllist(1)->mutable_herolist(1)->set_active(false);
  game.begin();
  EXPECT_FALSE(game.team(22).IsActived());
  protocol::SyncActiveHeroList actives;
  actives.add_activelist(22);
  game.deliver(RPG_SYNC_ACTIVE_HEROES_NTF, actives);
  EXPECT_TRUE(game.team(22).IsActived());

  protocol::HeroesBuff buffs;
  const auto buff = [&](int objectID, int id, int level) {
    auto& hero = *buffs.add_list();
    hero.set_objectid(objectID);
    // Each call adds two buffs, but only the first gets a level. For hero 21, buff 7 has level 3
    // and buff 8 has none.
    for (const int number : {id, id + 1}) {
      auto& entry = *hero.add_bufflist();
      entry.set_buffid(number);
      entry.set_objectid(11);
      if (number == id) entry.set_bufflv(level);
      entry.set_addflag(true);
    }
  };
  // An object ID that no hero here has comes first in the list. It must be skipped without losing
  // the buffs of hero 21 behind it.
  buff(999, 1, 1);
  buff(21, 7, 3);
  game.deliver(RPG_SYNC_HEROES_BUFF, buffs);
  EXPECT_EQ(game.team(21).GetBuffLevel(7), 3);
  EXPECT_EQ(game.team(21).GetBuffLevel(8), 0) << "a buff without a level is ignored";

  protocol::FightSyncHeroState lives;
  const auto lifeBar = [&](int64_t hp) {
    // The message is reused, so the entry of the previous call has to go first. Each delivery then
    // holds a single state for hero 12.
    lives.clear_herolist();
    auto& hero = *lives.add_herolist();
    hero.set_objectid(12);
    hero.set_curhp(hp);
    game.deliver(RPG_SYNC_ACTION_RESULT, lives);
    return UI_GetLoadingBar(game.bottom(), 2000 + gamestate_getGeneralUIIndexByHeroObjectId(12));
  };
  // The hero has 1000 health in full, so 600 is 60 % and 200 is 20 %, which is shown in red.
  EXPECT_EQ(lifeBar(600).getColor(), (Color{0xFF, 0xD3, 0x39})) << "60 % health is shown in yellow";
  EXPECT_EQ(lifeBar(200).getColor(), (Color{0xF1, 0x2C, 0x2C}));
  EXPECT_EQ(lifeBar(0).getPercent(), 0);
  EXPECT_TRUE(game.bottom().find(6000 + gamestate_getGeneralUIIndexByHeroObjectId(12)).isVisible())
      << "the portrait shows that the hero is dead";
}

TEST(HeroBattle, PortraitsShowTheHeroesAndReleaseTheirSkills) {
  SetGameRecordConf(RecordKey::autoFight, 0);
  Battle game;
  // Automatic skills must be off, as otherwise the game could release the skill itself and empty
  // the ring before the tap below.
  SetGameRecordConf(RecordKey::autoFight, 0);
  game.begin();
  EXPECT_EQ(generalBattleUI_ObjectIds, (std::array<int, 6>{13, 12, 11, 0, 0, 0})) << "sorted by descending hero ID";
  EXPECT_TRUE(game.bottom().find(3005).isVisible());
  EXPECT_FALSE(game.bottom().find(3006).isVisible()) << "at most five empty frames";
  ASSERT_TRUE(game.tap(kBar, "Skill1"));
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips")) << "a tip says that the skill cools down";

  // The ring around the first portrait fills while the skill cools down. At 100 the skill is
  // ready, and its release sets the ring back to 0.
  const auto ring = [&] { return zgame::ProgressTimer(game.bottom().find(8001)).getPercentage(); };
  ASSERT_TRUE(game.until([&] { return ring() >= 100; }, 8));
  // The health of both enemies is added up, so the check holds whichever of them the skill hits.
  const int64_t life = game.life(21) + game.life(22);
  ASSERT_TRUE(game.tap(kBar, "Skill1"));
  EXPECT_LE(game.life(21) + game.life(22), life - 299);
  EXPECT_EQ(ring(), 0);
  const double left = game.countDown().getRemainTime();
  EXPECT_EQ(left, 0) << "the countdown stops during the skill animation";
  game.run(1);
  EXPECT_GT(game.countDown().getRemainTime(), 0);
}

TEST(HeroBattle, KeepsTheSettingForAutomaticSkills) {
  Battle game;
  game.begin();
  EXPECT_TRUE(UI_GetNode(game.bar(), BattleBar::kAuto).isBright());
  ASSERT_TRUE(game.tap(kBar, BattleBar::kAuto));
  gamestate_generalbattle_FightLeave();
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
  EXPECT_EQ(GetGameRecordConf(RecordKey::autoFight), "0");
  // The second battle in the same game must read the stored setting, not fall back to the bright
  // button of the first one.
  game.begin();
  EXPECT_FALSE(UI_GetNode(game.bar(), BattleBar::kAuto).isBright());
}

TEST(HeroBattle, TapOnAnEnemySendsAllHeroesThere) {
  Battle game;
  game.begin();
  // Finds the enemy who has lost less so far. When both have the same health, it returns 21.
  const auto other = [&] { return game.life(21) < game.life(22) ? 22 : 21; };
  game.run(0.5);
  const int spared = other();
  ASSERT_TRUE(zgame::Screen_Tap(game.team(spared).GetNode())) << "without a selected hero, all heroes attack";
  const int64_t life = game.life(spared);
  game.run(0.5);
  // Three heroes at 10 % per second for 0.5 s make 15 %, which is 150 of 1000 health. If some of
  // the heroes stayed with their old target, the loss would be 100 or less.
  EXPECT_NEAR(life - game.life(spared), 150, 15) << "three heroes take 10 % of the health per second each";
}

TEST(HeroBattle, PausesWhileTheNewMonsterPageIsOpen) {
  Battle game;
  // Uses load and fight instead of begin, because the message about new monsters has to arrive
  // between them.
  game.load();
  protocol::ShowNewMonsterNtf monsters;
  monsters.add_monsterids(4);
  monsters.add_monsterids(99);
  game.deliver(SHOW_NEW_MONSTER_NTF, monsters);
  game.fight();
  std::vector<Node> buttons = game.bar().getChildren();
  // The buttons for new monsters have no names here, but carry the ID of their monster. After
  // this, the list holds the button for monster 4, and the next line makes sure that there is
  // exactly one.
  std::erase_if(buttons, [](const Node& child) { return child.getIntUserData() != 4; });
  ASSERT_EQ(buttons.size(), 1u);
  ASSERT_TRUE(zgame::Screen_Tap(buttons[0]));
  const Page page = UI_GetPageLayerByName("UI/Dungeon_NewMonsters");
  EXPECT_EQ(UI_GetText(page, "Name").getString(), GetGameTextChar("LC_HERO_Name_4"));
  // Part 4 of the rating is lit and part 6 is gray, so the rating of this monster lies between
  // them.
  EXPECT_FALSE(UI_GetNode(UI_GetNode(page, "Rating3"), 4).IsGray());
  EXPECT_TRUE(UI_GetNode(UI_GetNode(page, "Rating3"), 6).IsGray());
  // Opening the page pauses the fight like the pause button does, and closing it must send the
  // matching request to continue.
  EXPECT_EQ(game.sent<protocol::RPGFightOperation>(RPG_SYNC_FIGHT_OPERATE_REQ).operate(), RPG_FIGHT_PAUSE);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_FALSE(UI_HasPageLayer("UI/Dungeon_NewMonsters"));
  EXPECT_EQ(game.sent<protocol::RPGFightOperation>(RPG_SYNC_FIGHT_OPERATE_REQ).operate(), RPG_FIGHT_CONTINUE);
}

// The pages, from top to bottom: the description of an item, the new hero, and the result of the battle.
TEST(HeroBattle, BackKeyClosesTheTopPageFirst) {
  Battle game;
  game.begin();
  protocol::SyncFightResult result;
  result.set_result(ATK_WIN);
  result.mutable_pveresult()->add_dropaward()->set_id(201);
  // A hero among the awards opens his own page over the result, in addition to the description
  // that the tap on Drop1 opens.
  result.mutable_pveresult()->add_awardhero()->mutable_hero()->set_id(1);
  result.mutable_pveresult()->mutable_awardhero(0)->mutable_hero()->set_quality(3);
  game.deliver(RPG_SYNC_RESULT, result);
  game.run(2.1);
  ASSERT_TRUE(game.tap(kResult, "Drop1"));
  for (const char* page : {"UI/item_info", "UI/Hero_Employ_ShowHero", kResult}) {
    ASSERT_TRUE(game.until([=] { return UI_HasPageLayer(page); }, 2)) << page;
    // Leaves the page time to finish opening before the key is pressed. Comparing the pointers
    // works because the list holds kResult itself.
    game.run(page == kResult ? 2 : 0.8);
    // The result must still be open below the other pages, so one key press may not close more
    // than the top page.
    EXPECT_TRUE(UI_HasPageLayer(page) && UI_HasPageLayer(kResult)) << page;
    zgame::Screen_ReleaseKey(zgame::Key_Back);
    EXPECT_FALSE(UI_HasPageLayer(page)) << page;
  }
  EXPECT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
}

TEST(HeroBattle, PlayerCanLeaveAfterADefeatTimeoutOrError) {
  // Each ending has its own button and text on the result page, so a row names both together with
  // the key of the expected text.
  const struct {
    int result;
    const char *button, *text, *key;
  } kEnds[] = {{DEF_WIN, "LeaveLost", "LostText", "LC_MAP_Battle_Fail"},
               {RPG_FIGHT_TIMEOUT, "LeaveTimeOut", "TimeOutText", "LC_MAP_Battle_TimeOut"}};
  for (const auto& end : kEnds) {
    Battle game;
    game.begin();
    protocol::SyncFightResult result;
    result.set_result(end.result);
    game.deliver(RPG_SYNC_RESULT, result);
    game.run(2.1);
    EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kResult), end.text).getString(), GetGameTextChar(end.key));
    ASSERT_TRUE(game.tap(kResult, end.button));
    ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
  }
  Battle game;
  game.begin();
  protocol::CommonAckInfo error;
  // The error comes inside a general answer, and the api field tells what it is about. No result
  // follows, so the button of the message box has to be the way out of the battle.
  error.set_api(RPG_FIGHT_ERROR_NTF);
  error.set_code(1);
  error.set_msg("The fight is lost");
  game.deliver(COMMON_ACK, error);
  game.run(0.5);
  EXPECT_EQ(UI_GetPageLayerByName("UI/ui_messageBox") ? "open" : "", std::string("open"));
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Middle"));
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }));
}
}  // namespace
