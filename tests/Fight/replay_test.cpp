/*
 * Replays army battles from server reports and checks the way in, the bars and banners, the result
 * page and the way back. A report starts the battle, which ends by itself or by a skip and opens a
 * result page, and the page's button leads back to the earlier state. The first fixture builds the
 * reports and waits for states and pages with time limits. The second adds matches of several
 * battles, whose reports arrive in slices and whose steps call registered functions. Many tests
 * repeat, delay or drop a message to show that a battle neither starts twice nor gets stuck.
 */
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/Monster.h"
#include "Fight/ArmyBattle.h"
#include "Fight/BattleResult.h"
#include "Fight/Matches.h"
#include "Fight/Staging.h"
#include "Fight/TowerResult.h"
#include "UISystem/UI.h"
#include "host/ReplayCalls.h"
#include "host/Screen.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/grouparena3.pb.h"
#include "protobuf/march3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kPage[] = "UI/SLG_Battle_Interface", kResult[] = "UI/FaithTitle_ChallengeResult", kBoss[] = "UI/Task_Boss",
               kTower[] = "UI/Event_ClimbingTower_Result";

// The troop count also serves as the army's ID, so the two sides differ as long as their counts
// do. Dead and wounded together are the loss.
void SetLosses(protocol::FightUser& user, int64_t troops, int64_t dead, int64_t wounded) {
  user.set_maptroopid(static_cast<int>(troops));
  user.mutable_stat()->set_troopcnt(troops);
  user.mutable_stat()->set_trooplostcnt(dead);
  user.mutable_stat()->set_trooprepaircnt(wounded);
}

// The attacker loses 50 + 150 = 200 of 1000 soldiers, and the defender 400 + 100 = 500 of 500. The
// duration is in milliseconds, so the default battle lasts ten seconds.
protocol::FightReport Report(int result = ATK_WIN, int64_t lasts = 10000) {
  protocol::FightReport report;
  report.set_result(result);
  report.set_totallast(lasts);
  SetLosses(*report.mutable_attacker(), 1000, 50, 150);
  SetLosses(*report.mutable_defender(), 500, 400, 100);
  return report;
}

struct Replay : WorldMap {
  static int state() { return GetGameLogicManager().GetCurrentStateType(); }
  static std::string text(const char* page, const char* panel, const char* control) {
    return UI_GetText(UI_GetNode(UI_GetPageLayerByName(page), panel), control).getString();
  }
  // Loading takes some time, so this waits for the battle state for up to ten seconds and returns
  // false if it never comes.
  bool entered() {
    return until([] { return state() == enGameState_SLGBattle; }, 10);
  }
  // Leaving takes time as well, and the target differs: it's the state in which the replay was
  // started, or the one a tip leads to.
  bool left(int to) {
    return until([=] { return state() == to; }, 10);
  }
  // The default of 15 seconds covers a whole battle of ten seconds and the delay before its result
  // page.
  bool shows(const char* page, double seconds = 15) {
    return until([=] { return UI_HasPageLayer(page); }, seconds);
  }
  // Names and portraits come from this request. The reports in these tests carry losses and skills
  // but no names.
  void requestReport() {
    wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ({.mailID = 7,
                                             .isShareMail = true,
                                             .attacker = {.name = "Ajax", .userID = 5},
                                             .defender = {.name = "Hector", .headPng = "hector.png"}});
  }
  void deliverReport(const protocol::FightReport& report) {
    protocol::FakeMailFightReport mail;
    *mail.mutable_report() = report;
    deliver(GET_FAKE_MAIL_FIGHT_REPORT_ACK, mail);
  }
};

TEST(ArmyReplay, PlaysABattleFromAMailAndReturnsToTheMap) {
  Replay game;
  // A position away from the default shows later that the return restores the camera.
  game.map().SetToCamera(120, 200, false);
  game.deliverReport(Report());
  game.run(3);
  EXPECT_EQ(game.state(), enGameState_WildMap) << "no response is pending";

  game.requestReport();
  const auto request = game.sent<protocol::FakeMailFightReportReq>(GET_FAKE_MAIL_FIGHT_REPORT_REQ);
  EXPECT_EQ(request.mailid(), 7);
  // The request names no subtype, and -1 is what the server gets then.
  EXPECT_EQ(request.subtype(), -1);
  game.deliverReport(Report(DEF_WIN));
  ASSERT_TRUE(game.entered());
  EXPECT_EQ(game.text(kPage, "Left", "Name"), "Ajax");
  EXPECT_EQ(game.text(kPage, "Left", "Troops"), "1,000");
  EXPECT_TRUE(FightFunction_GetCurAttacker().IsCurrentActionAt(enActionState_Attack));
  EXPECT_TRUE(FightFunction_GetCurDefender().IsCurrentActionAt(enActionState_Attack));
  EXPECT_EQ(game.text(kPage, "Right", "Percent"), "100%");
  // Halfway through the battle, half of each loss is gone: 1000 - 200 / 2 = 900 and 500 - 500 / 2
  // = 250.
  game.run(6.1);  // the bars then show the state after five seconds
  EXPECT_EQ(game.text(kPage, "Left", "Troops"), "900");
  EXPECT_EQ(game.text(kPage, "Right", "Troops"), "250");

  ASSERT_TRUE(game.shows(kResult));
  // The defender has won. The page still uses its Won panel and puts the winner's name and
  // portrait there.
  EXPECT_EQ(game.text(kResult, "Won", "Title"), "Hector " + GetGameTextChar("LC_COMMON_PlayerInfo_Win"));
  EXPECT_EQ(UI_GetImageView(UI_GetPageLayerByName(kResult), "Portrait").getTexture(), "hector.png");
  ASSERT_TRUE(game.tap(kResult, "Ok"));
  ASSERT_TRUE(game.left(enGameState_WildMap));
  EXPECT_EQ(game.map().GetCurCenterTilePos(), (zgame::Tile{120, 200}));
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}

// The page of the arena stays open in the background. From there, the player could start another battle while the first one
// loads.
TEST(ArmyReplay, OpenPagesTakeNoTapsUntilItStarts) {
  Replay game;
  const Node close = UI_GetNode(UI_CreatePageLayerByFileName("UI/Arena_Main"), "Close");
  // Without this entry, the page would be closed for the battle and there would be nothing left to
  // tap.
  UI_AddSLGFightReivewNotClosePage("UI/Arena_Main");
  game.frames(2);
  // The page has to accept taps before the request, or the later check would pass for the wrong
  // reason.
  ASSERT_TRUE(zgame::Screen_CanTap(close));
  game.requestReport();
  game.deliverReport(Report());
  // The wait ends when the battle page opens or when the old page accepts a tap. The next line
  // fails in the second case, however briefly it lasted.
  ASSERT_TRUE(game.until([&] { return UI_HasPageLayer(kPage) || zgame::Screen_CanTap(close); }, 10));
  EXPECT_FALSE(zgame::Screen_CanTap(close));
  game.run(2);
  // Taps must work again once the battle runs.
  EXPECT_TRUE(game.tap(kPage, "Skip"));
}

TEST(ArmyReplay, BarsFallWithTheLossesOfTheirSide) {
  struct Case {
    const char* what;
    int result;
    int64_t attackersLost, defendersLost, lasts;
    double left, right;  // filled part of each bar after five seconds
    // Comes last with a default value, so the single case without soldiers is the one that has to
    // name it.
    int64_t attackers = 1000;
  };
  // The battle has reached its half after five of ten seconds. The loser's bar then shows 0.5
  // whatever its loss was, even for 0 or 125 of 500. The winner's bar isn't simply its own loss:
  // in the third case that would give 0.5, but 0.01 is expected, so the bar stops just above
  // empty. If the loser lost no soldiers, the winner's bar stays full. Without a positive
  // duration, neither bar moves.
  for (const Case& c : {Case{"the attacker wins", ATK_WIN, 200, 500, 10000, 0.9, 0.5},
                        Case{"the loser lost no soldiers", ATK_WIN, 200, 0, 10000, 1, 0.5},
                        Case{"the winner lost more than the loser", ATK_WIN, 1000, 125, 10000, 0.01, 0.5},
                        Case{"the defender wins", DEF_WIN, 1000, 250, 10000, 0.5, 0.75},
                        Case{"heroes attack without soldiers", ATK_WIN, 0, 500, 10000, 1, 0.5, 0},
                        Case{"without a duration", ATK_WIN, 200, 500, 0, 1, 1},
                        Case{"a negative duration", ATK_WIN, 200, 500, -5000, 1, 1}}) {
    Replay game;
    protocol::FightReport report = Report(c.result, c.lasts);
    SetLosses(*report.mutable_attacker(), c.attackers, c.attackersLost, 0);
    SetLosses(*report.mutable_defender(), 500, c.defendersLost, 0);
    game.requestReport();
    game.deliverReport(report);
    ASSERT_TRUE(game.entered());
    // The values are compared with a tolerance of 1e-9 although 5.1 seconds have passed, so the
    // test relies on a state that moves in steps and not with every frame.
    game.run(5.1);
    const RoundInstantData now = wildPVPFight_GetCurrentRoundInstantData();
    EXPECT_NEAR(now.leftCurrentProportion, c.left, 1e-9) << c.what;
    EXPECT_NEAR(now.rightCurrentProportion, c.right, 1e-9) << c.what;
  }
}

TEST(ArmyReplay, BannersShowEachSkillInItsRound) {
  Replay game;
  protocol::FightReport report = Report();
  // The skill of round 6 is added before that of round 2, so the banners can't just follow the
  // order of the list. The reference stays valid when another skill is added, because a
  // RepeatedPtrField doesn't move its elements.
  protocol::SkillRelease& late = *report.mutable_attacker()->add_skills();
  late.set_skillid(101);
  late.set_round(6);
  protocol::SkillRelease& early = *report.mutable_attacker()->add_skills();
  early.set_skillid(103);
  early.set_round(2);
  *report.mutable_defender()->add_skills() = late;
  game.requestReport();
  game.deliverReport(report);
  ASSERT_TRUE(game.entered());
  const auto calls = [](const char* page) { return UI_GetImageView(UI_GetPageLayerByName(page), "Name").getTexture(); };
  game.run(3);
  // The lower banner belongs to the attacker and the upper one to the defender, who has no skill
  // in round 2.
  EXPECT_EQ(calls("UI/SkillSpeakDown"), "ui_skillname_103.png");
  EXPECT_FALSE(UI_HasPageLayer("UI/SkillSpeakUp"));
  // Seven seconds have passed now, and both sides have used their skill of round 6.
  game.run(4);
  EXPECT_EQ(calls("UI/SkillSpeakDown"), "ui_skillname_101.png");
  EXPECT_EQ(calls("UI/SkillSpeakUp"), "ui_skillname_101.png");
}

TEST(ArmyReplay, SkippedBattleShowsItsResultOnce) {
  Replay game;
  game.requestReport();
  game.deliverReport(Report());
  ASSERT_TRUE(game.entered());
  game.run(2);
  ASSERT_TRUE(game.tap(kPage, "Skip"));
  ASSERT_TRUE(UI_HasPageLayer(kResult));
  UI_ClosePageLayerByName(kResult);
  // The end of the battle is reported once more after the result page was closed. The following 15
  // seconds also cover the ten that the battle would have taken without the skip.
  gamestate_SLGBatle_FightFinished(0);
  game.run(15);
  EXPECT_FALSE(UI_HasPageLayer(kResult));
}

TEST(ArmyReplay, BackKeyIsIgnoredBeforeTheResult) {
  Replay game;
  game.requestReport();
  game.deliverReport(Report());
  ASSERT_TRUE(game.entered());
  game.run(1);
  gamestate_SLGBatle_FightFinished(0);
  // The key is pressed in the gap between the end of the battle and the result page. It must
  // neither open a message box nor keep the result from appearing.
  game.run(0.3);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox"));
  EXPECT_TRUE(game.shows(kResult));
}

TEST(ArmyReplay, BattleAfterASkippedOneAlsoEnds) {
  Replay game;
  protocol::CommonFightReport fight;
  *fight.mutable_reportinfo() = Report();
  game.deliver(TOWER_FAKE_FIGHT_REPORT_ACK, fight);
  ASSERT_TRUE(game.entered());
  game.run(2);
  // A new time makes this a different report from the one being played. It is delivered twice, and
  // the second delivery is a duplicate.
  fight.mutable_reportinfo()->set_fighttime(zgame::ServerTime());
  game.deliver(TOWER_FAKE_FIGHT_REPORT_ACK, fight);
  game.deliver(TOWER_FAKE_FIGHT_REPORT_ACK, fight);
  ASSERT_TRUE(game.tap(kPage, "Skip"));
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer(kTower); }, 10)) << "the next battle starts";
  // The second battle isn't skipped, so its result page shows that it runs to its own end.
  EXPECT_TRUE(game.shows(kTower));
}

TEST(ArmyReplay, BattleOnTheWorldMapDoesNotEndIt) {
  Replay game;
  game.requestReport();
  game.deliverReport(Report());
  ASSERT_TRUE(game.entered());
  // The other battle lasts one second and would be over within the five seconds below, while the
  // replay needs ten. A result page at that point would come from the wrong battle.
  protocol::FightReport other = Report(ATK_WIN, 1000);
  other.set_fighttime(zgame::ServerTime());
  other.mutable_attacker()->set_maptroopid(77);
  game.deliver(FIGHT_REPORT_NTF, other);
  // The battle state shares its actors with the map, so the army of the other report mustn't
  // appear during the replay.
  EXPECT_FALSE(GetActorManager().FindArmyByUniID(77));
  game.run(5);
  EXPECT_FALSE(UI_HasPageLayer(kResult));
}

TEST(ArmyReplay, TapOnItsFieldOpensNoTileMenu) {
  Replay game;
  game.requestReport();
  game.deliverReport(Report());
  ASSERT_TRUE(game.entered());
  game.run(2);
  // The tap has to land on the field for the next check to mean anything.
  EXPECT_TRUE(zgame::Screen_Tap(FightFunction_GetCurDefender().GetNode()));
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_wildPopPanelMenuCity"));
}

TEST(ArmyReplay, LeavingCancelsThePendingResultPage) {
  Replay game;
  game.requestReport();
  game.deliverReport(Report());
  ASSERT_TRUE(game.entered());
  game.frames(2);
  // This schedules the result page, and the exit follows before it can open. The page mustn't
  // appear on the map afterwards.
  gamestate_SLGBatle_FightFinished(0);
  wildPVPFight_ExitState();
  ASSERT_TRUE(game.left(enGameState_WildMap));
  game.run(5);
  EXPECT_FALSE(UI_HasPageLayer(kResult));
}

// After the replay of a report without armies, the result page must still open and let the player leave.
TEST(ArmyReplay, PlayerCanLeaveAfterAnEmptyReport) {
  struct Case {
    int command, result;
    const char* page;
  };
  bool byKey = false;  // the cases leave by the button and by the back key in turn
  // The cases cover mail, rogue, tower and chapter reports with different results. A chapter boss
  // that isn't beaten leads to its own page, a beaten one to the common result page.
  for (const Case& c :
       {Case{GET_FAKE_MAIL_FIGHT_REPORT_ACK, 0, kResult}, Case{ROUGE_FAKE_FIGHT_REPORT_ACK, ATK_WIN, kResult},
        Case{ROUGE_FAKE_FIGHT_REPORT_ACK, RPG_FIGHT_TIMEOUT, kResult}, Case{TOWER_FAKE_FIGHT_REPORT_ACK, ATK_WIN, kTower},
        Case{TOWER_FAKE_FIGHT_REPORT_ACK, RPG_FIGHT_TIMEOUT, kTower}, Case{CHAPTER_BOSS_CHALLENGE_NEW_ACK, ATK_WIN, kResult},
        Case{CHAPTER_BOSS_CHALLENGE_NEW_ACK, 0, kBoss}}) {
    Replay game;
    // The replay starts from the city here and not from the map, so it also has to return to the
    // city.
    GetGameLogicManager().PutInState(enGameState_MainCity);
    protocol::FightReport report;
    report.set_result(c.result);
    protocol::CommonFightReport fight;
    *fight.mutable_reportinfo() = report;
    protocol::ChapterMonsterChallengeAck challenge;
    *challenge.mutable_report() = report;
    if (c.command == GET_FAKE_MAIL_FIGHT_REPORT_ACK) {
      game.requestReport();
      game.deliverReport(report);
    } else if (c.command == CHAPTER_BOSS_CHALLENGE_NEW_ACK) game.deliver(c.command, challenge);
    else game.deliver(c.command, fight);
    ASSERT_TRUE(game.entered()) << c.command;
    ASSERT_TRUE(game.shows(c.page)) << c.command << " " << c.result;
    const Page page = UI_GetPageLayerByName(c.page);
    // A page has one panel for each outcome, and the button to test is on the visible one.
    const Node panel = UI_GetNode(page, UI_Find(page, "Won").isVisible() ? "Won" : "Lost");
    ASSERT_TRUE(UI_GetNode(panel, "Ok").isVisible());
    if (byKey) zgame::Screen_ReleaseKey(zgame::Key_Back);
    else zgame::Screen_Tap(UI_GetNode(panel, "Ok"));
    EXPECT_TRUE(game.left(enGameState_MainCity)) << c.command << " " << c.result;
    // The first case uses the button, the second the key and so on, so the common result page and
    // the tower page are each left both ways.
    byKey = !byKey;
  }
}

TEST(ArmyReplay, ChapterBossLooksLikeItsFirstWarrior) {
  Replay game;
  GetAccountData().SetStringParam(Account::Name, "Ajax");
  // The enemy has to be set before the response, because the report itself doesn't say who the
  // boss is.
  wildPVPFight_SetCurrentChapterMissionEnemyID(103);
  protocol::ChapterMonsterChallengeAck challenge;
  *challenge.mutable_report() = Report(DEF_WIN);
  game.deliver(CHAPTER_BOSS_CHALLENGE_NEW_ACK, challenge);
  ASSERT_TRUE(game.entered());
  // The left name comes from the account, since no request with names precedes a chapter battle.
  EXPECT_EQ(game.text(kPage, "Left", "Name"), "Ajax");
  EXPECT_EQ(game.text(kPage, "Right", "Name"), GetGameTextChar("LC_TROOP_Name_1002"));
  EXPECT_EQ(UI_GetImageView(UI_GetNode(UI_GetPageLayerByName(kPage), "Right"), "Portrait").getTexture(),
            "ui_troop_Bandit.png");
  ASSERT_TRUE(game.shows(kBoss));
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kBoss), "Help2"), "Go")));
  // The battle began on the map, so the city is reached through the tip and not by the normal
  // return.
  EXPECT_TRUE(game.left(enGameState_MainCity)) << "the tip opens the city";
}

TEST(ArmyReplay, ChapterBossCanBeFoughtByHeroes) {
  Replay game;
  protocol::ChapterMonsterChallengeAck challenge;
  *challenge.mutable_report() = Report();
  // With this ID the response leads to a battle of heroes. The game asks for that one separately
  // and ignores the army report, so it stays on the map.
  challenge.set_cenimaticid(12);
  game.deliver(CHAPTER_BOSS_CHALLENGE_NEW_ACK, challenge);
  EXPECT_TRUE(game.wasSent(RPG_TURN_CINEMATIC_REQ));
  game.run(3);
  EXPECT_EQ(game.state(), enGameState_WildMap);
}

TEST(ArmyReplay, TowerTipsOpenTheirPageAfterTheReturn) {
  // Each tip of the lost panel has its own target. The page may open only after the city is back,
  // so the test waits for the state first and then for the page.
  for (const auto& [row, page] : {std::pair{0, "UI/SoldierCamp_Train"}, {1, "UI/Hero_Hall"}}) {
    Replay game;
    GetGameLogicManager().PutInState(enGameState_MainCity);
    protocol::CommonFightReport fight;
    *fight.mutable_reportinfo() = Report(DEF_WIN);
    game.deliver(TOWER_FAKE_FIGHT_REPORT_ACK, fight);
    ASSERT_TRUE(game.entered());
    ASSERT_TRUE(game.shows(kTower));
    const ListView rows = UI_GetListView(UI_GetNode(UI_GetPageLayerByName(kTower), "Lost"), "List");
    ASSERT_EQ(rows.getItemsCount(), 3);
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(rows.getItem(row), "Go")));
    ASSERT_TRUE(game.left(enGameState_MainCity));
    EXPECT_TRUE(game.shows(page, 5));
  }
}

TEST(ArmyReplay, TowerFloorWithoutAReportIsNotShared) {
  Replay game;
  // The result is shown directly and not after a replay, so there is a floor and an award but no
  // report.
  wildPVPFight_ShowTowerFightResult(true, true, 50, 4);
  EXPECT_EQ(GetCurShareFloor(), 4);
  EXPECT_EQ(GetShareDiomdeAward(), std::vector{50});
  game.deliver(TOWER_SHARE_AWARD_ACK);
  // Without a report there is nothing to share, and the lock must be released so that a later
  // share isn't blocked.
  EXPECT_FALSE(game.wasSent(SHARE_FIGHT_REPORT_REQ));
  EXPECT_FALSE(GetShareTowerLock());
}

TEST(ArmyReplay, ReturnsTheNamesOfBothSidesOfAMail) {
  Replay game;
  const zgame::CFightData mail = zgame::CFightData::create();
  // This number is inserted into the defender's text, because the invasion has a fixed user ID and
  // no name in the mail.
  mail.GetBaseParam().SetInt64("ExtraData1", 8);
  mail.GetAttacker().GetSubParam().SetString("Name", "Ajax");
  mail.GetAttacker().GetSubParam().SetString("Abbr", "GRE");
  mail.GetDefender().GetSubParam().SetInt64("UserID", PERSIAN_INVASION_UID);
  const SideNames names = GetAttackNameAndDefendName(mail);
  // A guild abbreviation is put in parentheses before the name. The defender has none and gets
  // none.
  EXPECT_EQ(names.attacker, "(GRE)Ajax");
  EXPECT_EQ(names.defender, GameTextStringReplace(GetGameTextChar("LC_MAP_Persian_1"), 8, 1));
}

// ---- Matches

struct Arena : Replay {
  std::string calls;

  // Sends one message per battle with its index and the total count. The slice at the index in the
  // fourth parameter is left out, but the later ones keep their numbers, as if that message was
  // lost. The default of -1 matches no slice, so all are sent.
  void deliverReports(int command, int64_t match, std::initializer_list<int> results, int missing = -1,
                      int64_t lasts = 2000) {
    int slice = 0;
    for (const int result : results) {
      protocol::GetGroupArenaMatchFightReportAck answer;
      answer.set_matchid(match);
      answer.set_maxslice(static_cast<int>(results.size()));
      answer.set_curslice(slice);
      *answer.mutable_report() = Report(result, lasts);
      if (slice++ != missing) deliver(command, answer);
    }
  }
  // Writes its label before it calls the given function, so the text shows the order of the steps
  // even if that function triggers another one. The result holds a pointer to this fixture and
  // mustn't be called after its end.
  Action record(const char* what, Action then = {}) {
    return [=, this] {
      calls += what;
      if (then) then();
    };
  }
};

TEST(ArmyMatch, CallsItsPageAtEachStep) {
  Arena game;
  // The functions for the start and for the next battle create that battle themselves. The match
  // doesn't go on without them once they are registered.
  wildPVPFightSeries_SetUIFuncForBattle(game.record("start ", wildPVPFightSeries_CreateCurrentBattle), {},
                                        game.record("end "), game.record("next ", wildPVPFightSeries_CreateCurrentBattle),
                                        game.record("finish"));
  protocol::StartGroupArenaFightAck start;
  start.mutable_fightscene()->set_matchid(31);
  game.deliver(START_GROUP_ARENA_FIGHT_ACK, start);
  EXPECT_EQ(game.sent<protocol::GetGroupArenaMatchFightReportReq>(GET_GROUP_ARENA_MATCH_FIGHT_REPORT_REQ).matchid(), 31);
  game.deliverReports(GET_GROUP_ARENA_MATCH_FIGHT_REPORT_ACK, 31, {ATK_WIN, DEF_WIN, ATK_WIN});
  ASSERT_TRUE(game.entered());
  game.until([&] { return game.calls.ends_with("finish"); }, 30);
  // Three battles give two pairs of end and next. After the last battle, finish is called in place
  // of end.
  EXPECT_EQ(game.calls, "start end next end next finish");
  wildPVPFightSeries_ForceFightFinish();
  gamestate_SLGBatle_FightFinished(0);
  // Forcing the end calls finish a second time, while the end of a single army adds nothing.
  EXPECT_EQ(game.calls, "start end next end next finishfinish") << "the end of an army has no effect after the match";
  // The registered finish function doesn't leave the battle, so the test does it here.
  wildPVPFight_ExitState();
  ASSERT_TRUE(game.left(enGameState_WildMap));

  game.deliver(START_GROUP_ARENA_FIGHT_ACK, start);  // a duplicate response
  game.deliverReports(GET_GROUP_ARENA_MATCH_FIGHT_REPORT_ACK, 31, {ATK_WIN, DEF_WIN, ATK_WIN});
  game.run(3);
  EXPECT_EQ(game.state(), enGameState_WildMap) << "a duplicate response starts no match";

  game.forgetSent();
  // A review may show the same match again, unlike the duplicate response before it.
  wildPVPFightSeries_AskForReviewGROUP_ARENA_FIGHT(31);
  EXPECT_FALSE(game.wasSent(REPLAY_GROUP_ARENA_MATCH_SCENE_REQ)) << "the reports are stored";
  EXPECT_TRUE(wildPVPFightSeries_InReplayMode());
  EXPECT_TRUE(game.entered());
}

// A duplicate report doesn't restart the match. Another match replaces it, and returns to where the first one was started.
TEST(ArmyMatch, ReportsDuringAMatchDontChangeWhereItReturnsTo) {
  Arena game;
  // Finish leaves the battle here, which makes the return part of the sequence under test.
  wildOnePVPFightSeries_SetFunForBattle(game.record("start ", wildOnePVPFightSeries_CreateCurrentBattle), {}, {}, {},
                                        game.record("finish", wildPVPFight_ExitState));
  // At 20 seconds, the battle is still running when the next two deliveries arrive.
  game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 40, {ATK_WIN}, -1, 20000);
  ASSERT_TRUE(game.entered());
  ASSERT_TRUE(game.until([&] { return game.calls == "start "; }, 10));
  game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 40, {ATK_WIN}, -1, 20000);
  game.run(3);
  EXPECT_EQ(game.calls, "start ");
  game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 41, {ATK_WIN}, -1, 20000);
  // The replaced match 40 never reaches its finish, so two starts are followed by one finish. The
  // map is the state before match 40, not the battle in which match 41 began.
  ASSERT_TRUE(game.until([&] { return game.calls == "start start finish"; }, 60)) << game.calls;
  EXPECT_TRUE(game.left(enGameState_WildMap));
}

TEST(ArmyMatch, MatchesWithoutIDsAreShownOnceEach) {
  Arena game;
  for (const int result : {ATK_WIN, DEF_WIN}) {
    // Both matches have the ID 0 and differ in their result, so the ID alone can't decide whether
    // a report is a duplicate.
    game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 0, {result});
    ASSERT_TRUE(game.entered()) << result;
    ASSERT_TRUE(game.until([] { return Replay::state() == enGameState_WildMap; }, 30)) << result;
    game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 0, {result});
    game.run(3);
    EXPECT_EQ(game.state(), enGameState_WildMap) << "a duplicate report is ignored";
  }
}

TEST(ArmyMatch, StartsEvenIfFramesAreLong) {
  Arena game;
  game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 40, {ATK_WIN});
  // 60 frames of 1.2 seconds are 72 seconds, far more than the battle of two seconds needs. Steps
  // that wait for a moment have to work even if a single frame jumps past it.
  game.frames(60, 1.2);
  EXPECT_EQ(game.state(), enGameState_WildMap) << "the match has ended and returned to the map";
}

TEST(ArmyMatch, CallbackMayUnregisterItself) {
  Arena game;
  // The callback's copies become the last owners after the reset below, so the weak pointer tells
  // whether the function object still exists.
  auto mine = std::make_shared<int>();
  const std::weak_ptr<int> kept = mine;
  wildOnePVPFightSeries_SetFunForBattle(
      [&game, kept, mine] {
        // Replaces the function that is running at this moment. The caller has to keep it alive
        // until it returns, or the captured values would be destroyed during the call.
        wildOnePVPFightSeries_SetFunForBattle({}, {}, {}, {}, {});
        game.calls = kept.expired() ? "gone" : "there";
      },
      {}, {}, {}, {});
  mine.reset();
  game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 40, {ATK_WIN});
  ASSERT_TRUE(game.until([&] { return !game.calls.empty(); }, 10));
  EXPECT_EQ(game.calls, "there");
}

TEST(ArmyMatch, BattleEndsDespiteAnAbsurdDuration) {
  Arena game;
  protocol::GetGroupArenaMatchFightReportAck answer;
  answer.set_matchid(40);
  answer.set_maxslice(1);
  *answer.mutable_report() = Report(ATK_WIN, INT64_MAX);
  game.deliver(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, answer);
  ASSERT_TRUE(game.entered());
  EXPECT_TRUE(game.until([] { return Replay::state() == enGameState_WildMap; }, 400));
}

TEST(ArmyMatch, EndsWithoutCallbacksOrWithMissingReports) {
  // -1 drops nothing, 0 drops the first report and 1 the second one of match 41.
  for (const int missing : {-1, 0, 1}) {
    Arena game;
    game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 40, {ATK_WIN, ATK_WIN, DEF_WIN});
    // Match 41 arrives right behind the complete match 40, so the gap is also tested while another
    // match is starting.
    game.deliverReports(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, 41, {ATK_WIN, ATK_WIN, DEF_WIN}, missing);
    ASSERT_TRUE(game.entered()) << missing;
    EXPECT_TRUE(game.until([] { return Replay::state() == enGameState_WildMap; }, 30)) << missing;
    // A match without callbacks returns by itself and doesn't show the result page of a single
    // battle.
    EXPECT_FALSE(UI_HasPageLayer(kResult)) << missing;
  }
}
}  // namespace
