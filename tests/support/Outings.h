/*
 * Takes a running game from the city into its other scenes and back, so that one test can go
 * through them all with kOutings. Some scenes are entered by tapping through pages as a player
 * would, others by delivering or calling in the answer that starts them. Report() supplies the
 * same battle to the map fight, the army replay and the chapter's boss. Everything here expects a
 * game that has already reached the city, because it uses the account and the home position.
 */
#pragma once
#include "Cinematic/Opening.h"
#include "Cinematic/Trailer.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Fight.h"
#include "Enum/March.h"
#include "Fight/ArmyBattle.h"
#include "Fight/TaskFight.h"
#include "SeaPVP/Battle.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "event/Event.h"
#include "event/dungeon/Roguelike.h"
#include "gamestate/Load.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Replay.h"
#include "host/Clock.h"
#include "outside/MainMenuBar.h"
#include "practice/HeroBattle.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/fight2.pb.h"
#include "protobuf/march.pb.h"
#include "protobuf/march3.pb.h"
#include "support/Battle.h"
#include "support/Online.h"

// A scene that the player can enter from the city: how to get there and back.
struct Outing {
  const char* name;
  int state;
  // Plain function pointers, so a lambda in the table can't capture anything and gets all it needs
  // from the game.
  void (*begin)(Online&);
  void (*end)(Online&);
};

namespace outings {
// Returns the report of a battle on a tile near the player's city: 300 soldiers beat 200.
inline protocol::FightReport Report() {
  protocol::FightReport report;
  const int x = GetHome().x, y = GetHome().y;
  report.set_fighttime(zgame::ServerTime());
  report.set_totallast(3000);
  report.set_result(ATK_WIN);
  // The battle is three tiles from home in x: a city at (20, 30) puts it at (23, 30).
  report.mutable_pos()->set_xpos(x + 3);
  report.mutable_pos()->set_ypos(y);
  report.mutable_attackerpos()->set_xpos(x);
  report.mutable_attackerpos()->set_ypos(y);
  // FightOnMap() gives its march this same group, which ties the marching army to the report.
  report.mutable_attacker()->set_maptroopid(101);
  report.mutable_attacker()->set_userid(GetAccountData().GetPlayerUserID());
  report.mutable_attacker()->add_troop()->set_totalcount(300);
  report.mutable_defender()->add_troop()->set_totalcount(200);
  return report;
}

inline void GoToMap(Online& game) {
  MainMenuBar_SwitchToWMState();
  game.until([] { return Online::state() == enGameState_WildMap; });
}
// Only asks for the change and runs no frames, so the caller has to wait until the city is back.
inline void ComeHome(Online&) { MainMenuBar_SwitchToMCState(); }

// An army marches to a tile, and fights when it arrives.
inline void FightOnMap(Online& game) {
  GoToMap(game);
  game.run(2);
  // Built only now, after the frames above, so that its fight time is the current server time.
  const protocol::FightReport report = Report();
  protocol::MarchNtfInfo march;
  protocol::SimpleMarch& simple = *march.mutable_simplemarch();
  simple.set_marchid(1);
  // User, group, start and target are all taken from the report, so that both messages describe
  // one army.
  simple.set_userid(report.attacker().userid());
  simple.set_marchtype(MARCH_OCCUPY);
  *simple.mutable_srcpos() = report.attackerpos();
  simple.set_progstart(zgame::ServerTime());
  // The march lasts one second. The report is delivered right behind it, before any frame runs, so
  // it is already there when the army arrives.
  simple.set_progend(zgame::ServerTime() + 1000);
  march.set_mapgroupid(report.attacker().maptroopid());
  march.set_dstx(report.pos().xpos());
  march.set_dsty(report.pos().ypos());
  game.deliver(MARCH_NTF, march);
  game.deliver(FIGHT_REPORT_NTF, report);
}

// Opens the season's page and enters the next sea battle.
inline void EnterSeaBattle(Online& game) {
  constexpr char kSchedule[] = "UI/Event_SeaPVP_Schedule", kRound[] = "UI/Event_SeaPVP_RoundOpt",
                 kSend[] = "UI/Soldier_SendNew";
  Event_GotoByType(SERVER_EVENT_SEA_PVP);
  // A failed ASSERT_TRUE leaves only this function. The caller goes on, in whatever scene was
  // reached.
  ASSERT_TRUE(game.until([=] { return UI_HasPageLayer(kSchedule); }, 5));
  // Tries the Go button of up to three rounds in each row until one opens the round's page. The
  // inner condition also stops the taps in later rows: if the second row's Round1 opens the page,
  // nothing after it is tapped.
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kSchedule), "Rounds").getItems())
    for (int place = 1; place <= 3 && !UI_HasPageLayer(kRound); ++place)
      zgame::Screen_Tap(UI_Find(UI_Find(row, "Round" + std::to_string(place)), "Go"));
  ASSERT_TRUE(game.tap(kRound, "Act"));
  game.run(0.5);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  game.run(0.5);
  ASSERT_TRUE(game.tap(kSend, "QuickTroops"));
  ASSERT_TRUE(game.tap(kSend, "Send"));
  // The state alone isn't enough, because the ordinary world map has the same one. The sea
  // battle's bar tells them apart.
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap && UI_HasPageLayer(kSeaBar); }, 20));
  game.run(3);
}

// Starts a dungeon run.
inline void BeginRun(Online& game) {
  constexpr char kEntry[] = "UI/Event_Rroguelike", kStart[] = "UI/Event_RoguelikeStart";
  Event_GotoByType(SOLO_EVENT_ROUGE_LIKE);
  ASSERT_TRUE(game.until([=] { return UI_HasPageLayer(kEntry); }, 5));
  ASSERT_TRUE(game.tap(kEntry, "New"));
  ASSERT_TRUE(game.until([=] { return UI_HasPageLayer(kStart); }, 5));
  // Chooses one hero and one god. A failed tap is only noted here, and the run still tries to
  // start.
  for (const char* choice : {"Hero1", "God2"})
    EXPECT_TRUE(zgame::Screen_Tap(UI_Find(UI_Find(UI_GetPageLayerByName(kStart), choice), "Select")));
  game.run(0.5);
  ASSERT_TRUE(game.tap(kStart, "Ok"));
  EXPECT_FALSE(UI_HasPageLayer("UI/item_info")) << "the next tap must close the item's description";
  // The run counts as begun once its army list has entries, which gets five seconds.
  ASSERT_TRUE(game.until([] { return !Event_RoguelikeMain_GetArmyList().empty(); }, 5));
}

inline void FightWithHeroes(Online& game) {
  Await(RPG_PVE_REQ, battle.m_begins);
  // The scene is handed to the game directly and doesn't pass through the practice server.
  game.deliver(RPG_FIGHT_SCENCE, BattleScene(GetAccountData().GetPlayerUserID()));
}
inline void WatchHeroes(Online& game) {
  // Stores the battle for every role, each with its own player id in the scene, so it doesn't
  // matter which role is logged in. The key 5 must match the number requested below.
  for (auto& [player, role] : game.server.world.roles)
    practice::HeroBattlesOf(role)[5] = {BattleScene(player), {{21, 0}, {22, 0}}};
  gamestate_recordplaystate_ReqFightCinematicBy(5);
}
inline void WatchArmies(Online& game) {
  // The request comes first and holds the mail's id and both names. The answer is then delivered
  // by hand and adds only the report.
  wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ({.mailID = 7, .attacker = {.name = "Ajax"}, .defender = {.name = "Hector"}});
  protocol::FakeMailFightReport mail;
  *mail.mutable_report() = Report();
  game.deliver(GET_FAKE_MAIL_FIGHT_REPORT_ACK, mail);
}
inline void FightBoss(Online& game) {
  protocol::ChapterMonsterChallengeAck answer;
  answer.set_result(ATK_WIN);
  *answer.mutable_report() = Report();
  // Passes the serialized answer to its handler itself, not through deliver().
  MessageOnCHAPTER_BOSS_CHALLENGE_NEW_ACK1(answer.SerializeAsString());
}
inline void SkipBoss(Online& game) {
  game.tap("UI/Task_Boss_UI", "Skip");
  // Gives the result page a second of frames to appear. Its button is looked up under "Won", which
  // fits the victory that FightBoss() reports.
  game.run(1);
  const Page result = UI_GetPageLayerByName("UI/FaithTitle_ChallengeResult");
  zgame::Screen_Tap(UI_GetNode(UI_GetNode(result, "Won"), "Ok"));
}
}  // namespace outings

// The state is the one that begin leads to. It doesn't identify an entry, since the first two
// share the world map. Several begin functions run no frames, so wait for the state before using
// the scene. EnterSeaBattle() and BeginRun() have no entry here.
inline const Outing kOutings[] = {
    {"the world map", enGameState_WildMap, outings::GoToMap, outings::ComeHome},
    {"a fight on the map", enGameState_WildMap, outings::FightOnMap, outings::ComeHome},
    {"a hero battle", enGameState_GeneralBattle, outings::FightWithHeroes,
     [](Online&) { gamestate_generalbattle_FightLeave(); }},
    {"the replay of a hero battle", enGameState_Recorder, outings::WatchHeroes,
     [](Online&) { gamestate_recordplay_FightLeave(); }},
    {"the replay of an army battle", enGameState_SLGBattle, outings::WatchArmies, [](Online&) { wildPVPFight_ExitState(); }},
    {"a chapter's boss", enGameState_TaskBoss, outings::FightBoss, outings::SkipBoss},
    {"the opening", enGameState_BeginMap, [](Online&) { gamestate_Start_load_beginMap(); },
     [](Online&) { Opening_EnterCity(); }},
    {"the trailer", enGameState_MapTrailer, [](Online&) { gamestate_Start_load_MapTrailer(); },
     [](Online&) { End_Trailer_Scripts(); }},
};
