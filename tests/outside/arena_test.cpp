/*
 * Plays arena and tower matches the way a player does: pick an opponent, start or skip the fight,
 * close the result, then read the texts on the page below. Fights enters the city in its
 * constructor, and its helpers find pages by name. Some helpers wait for a page while others tap
 * at once, so a test has to wait for a page before it uses one of the latter.
 */
#include "outside/Arena.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Fight/Matches.h"
#include "UISystem/UI.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "outside/ClimbTower.h"
#include "protobuf/arena3.pb.h"
#include "protobuf/grouparena3.pb.h"
#include "support/Online.h"

namespace {
constexpr char kArena[] = "UI/Arena_Main", kChallenge[] = "UI/Arena_ChallengeFormation", kHall[] = "UI/PersonArena_Hall",
               kTower[] = "UI/Event_ClimbingTower_Main", kTowerResult[] = "UI/Event_ClimbingTower_Result",
               kBattle[] = "UI/SLG_Battle_Interface", kResult[] = "UI/FaithTitle_ChallengeResult";

struct Fights : Online {
  // ASSERT_TRUE can't be used in a constructor because it returns, so a failed login is reported
  // here but the test goes on.
  Fights() { EXPECT_TRUE(enterCity()); }

  static std::string text(const char* page, const char* control) {
    return UI_GetText(UI_GetPageLayerByName(page), control).getString();
  }
  static std::string nextFloor() {
    return UI_GetText(UI_GetNode(UI_GetPageLayerByName(kTower), "Next"), "Name").getString();
  }
  bool shows(const char* page) {
    return until([=] { return UI_HasPageLayer(page); }, 60);
  }
  // A page can exist while a battle hides it, so this needs both the city state and a page that is
  // shown, unlike shows().
  bool isBack(const char* page) {
    return until([=] { return state() == enGameState_MainCity && UI_GetPageLayerByName(page).isShown(); }, 30);
  }
  // Taps "Ok" in the panel that is visible.
  static bool leaveResult() {
    const Page page = UI_GetPageLayerByName(kResult);
    const Node won = UI_GetNode(page, "Won");
    // Each panel has its own "Ok", so the search starts in one panel. Without a visible "Won" it
    // takes "Lost".
    return zgame::Screen_Tap(UI_GetNode(won.isVisible() ? won : UI_GetNode(page, "Lost"), "Ok"));
  }
  // Taps only the "Fight" button in the list, where opponents count from 0. The caller must still
  // tap "Fight" or "Skip" on the formation page.
  bool challenge(int opponent) {
    if (!shows(kArena)) return false;
    const ListView opponents = UI_GetListView(UI_GetPageLayerByName(kArena), "Opponents");
    return zgame::Screen_Tap(UI_GetNode(opponents.getItem(opponent), "Fight"));
  }
};

TEST(Arena, ShowsAMatchBattleByBattle) {
  Fights game;
  Arena_Main_Open();
  ASSERT_TRUE(game.challenge(2));
  ASSERT_TRUE(game.tap(kChallenge, "Fight"));
  ASSERT_TRUE(game.shows(kBattle));
  EXPECT_FALSE(UI_GetPageLayerByName(kArena).isShown()) << "the arena page covers the battle";
  // The hidden arena page still exists, so its text can be read during the battle.
  EXPECT_EQ(game.text(kArena, "Rank"), "Rank 21, points: 1000") << "the rank changed before the match ended";
  EXPECT_EQ(game.text(kBattle, "Number").find("Battle 1 of "), 0u);
  // The second battle must begin without a tap. Comparing the position with 0 checks the start of
  // the text and leaves the total number of battles open.
  ASSERT_TRUE(game.until([&] { return game.text(kBattle, "Number").find("Battle 2 of ") == 0; }, 20));
  ASSERT_TRUE(game.shows(kResult));
  ASSERT_TRUE(game.leaveResult());
  ASSERT_TRUE(game.isBack(kArena));
  game.run(1);
  EXPECT_EQ(game.text(kArena, "Rank"), "Rank 18, points: 1020");
}

TEST(Arena, MatchesPlayersOfSimilarPower) {
  Fights game;
  practice::Role& role = game.server.world.roles.begin()->second;
  for (int type = 1; type <= 12; ++type) role.AddTroops(type, 21'300);  // a power of 2,400,000
  game.run(1);
  Arena_Main_Open();
  // Opponent 2 is weaker: the first victory raises the player's rank, later ones only bring points. Opponent 1 is stronger
  // and wins. Three victories a day are rewarded.
  constexpr int kPrize = 154;
  const int before = role.ItemAmount(kPrize);
  // Each victory brings 20 points and the defeat costs 10: from 1000 to 1020, 1040, 1060 and 1080,
  // then down to 1070. The rank stays at 4 throughout.
  for (const auto& [opponent, place] : {std::pair{2, "Rank 4, points: 1020"},
                                        {2, "Rank 4, points: 1040"},
                                        {2, "Rank 4, points: 1060"},
                                        {2, "Rank 4, points: 1080"},
                                        {1, "Rank 4, points: 1070"}}) {
    ASSERT_TRUE(game.challenge(opponent));
    ASSERT_TRUE(game.tap(kChallenge, "Skip"));
    ASSERT_TRUE(game.shows(kResult));
    ASSERT_TRUE(game.leaveResult());
    game.run(1);
    EXPECT_EQ(game.text(kArena, "Rank"), place);
  }
  // Four of the five matches were won, but the fourth victory is over the daily limit and adds no
  // prize.
  EXPECT_EQ(role.ItemAmount(kPrize), before + 3);
  PersonArena_Hall_Open();  // a match of three against three
  ASSERT_TRUE(game.shows(kHall));
  ASSERT_TRUE(game.tap(kHall, "Fight"));
  ASSERT_TRUE(game.shows(kBattle));
  const auto match = wildPVPFightSeries_GetMatchFightScene(wildPVPFightSeries_GetCurrentFightMatchId());
  constexpr int kKimon = 973;  // a computer player whose team has about the same power
  EXPECT_EQ(match->defenderfightteam(0).uidlist(0), kKimon);
}

TEST(Arena, SkippedMatchShowsOnlyItsResult) {
  Fights game;
  Arena_Main_Open();
  ASSERT_TRUE(game.challenge(0));
  game.server.arrivals[PVP_ARENA_MATCH_FIGHT_OVER_NTF] = {};
  ASSERT_TRUE(game.tap(kChallenge, "Skip"));
  game.run(0.5);
  // The test delivers the result itself, so it knows the numbers: rank 4 becomes 3 and 70 points
  // become 90. No field marks a victory, which is why the text is expected in the "Lost" panel.
  protocol::PvpFlightOver over;
  over.set_oldrank(4);
  over.set_newrank(3);
  over.set_oldpoint(70);
  over.set_newpoint(90);
  game.deliver(PVP_ARENA_MATCH_FIGHT_OVER_NTF, over);
  const Node lost = UI_GetNode(UI_GetPageLayerByName(kResult), "Lost");
  EXPECT_EQ(UI_GetText(lost, "Text").getString(), "Rank 3 (before: 4), points: 90 (before: 70)");
  // Skipping must not leave the city for a battle scene.
  EXPECT_EQ(game.state(), enGameState_MainCity);
  ASSERT_TRUE(game.leaveResult());
  EXPECT_TRUE(UI_GetPageLayerByName(kArena).isShown());
}

TEST(Arena, DuplicateResultDoesNotBlockTheNextMatch) {
  Fights game;
  Arena_Main_Open();
  ASSERT_TRUE(game.challenge(0));
  ASSERT_TRUE(game.tap(kChallenge, "Skip"));
  ASSERT_TRUE(game.shows(kResult));
  ASSERT_TRUE(game.leaveResult());
  PersonArena_Hall_Open();
  ASSERT_TRUE(game.shows(kHall));
  ASSERT_TRUE(game.tap(kHall, "Fight"));
  ASSERT_TRUE(game.shows(kBattle));
  ASSERT_TRUE(game.tap(kBattle, "Skip"));
  // An extra result with only default values arrives after the skip. A single "Ok" must still lead
  // back to the hall.
  game.deliver(PVP_ARENA_MATCH_FIGHT_OVER_NTF, protocol::PvpFlightOver());
  ASSERT_TRUE(game.leaveResult());
  EXPECT_TRUE(game.isBack(kHall));
}

TEST(Arena, TeamMatchCanBeSkipped) {
  Fights game;
  PersonArena_Hall_Open();
  ASSERT_TRUE(game.shows(kHall));
  ASSERT_TRUE(game.tap(kHall, "Fight"));
  ASSERT_TRUE(game.shows(kBattle));
  ASSERT_TRUE(game.tap(kBattle, "Skip"));
  // leaveResult() doesn't wait, so the result page has to be open as soon as the tap on "Skip"
  // returns.
  ASSERT_TRUE(game.leaveResult());
  EXPECT_TRUE(game.isBack(kHall));
}

TEST(ClimbTower, VictoryUnlocksTheNextFloor) {
  Fights game;
  ClimbTower_ReqTowerPageInfo();
  ASSERT_TRUE(game.shows(kTower));
  EXPECT_EQ(game.nextFloor(), "Floor 1: Wolves");
  ASSERT_TRUE(game.tap(kTower, "Fight"));
  ASSERT_TRUE(game.shows(kTowerResult));
  ASSERT_TRUE(game.tap(kTowerResult, "Ok"));
  ASSERT_TRUE(game.isBack(kTower));
  game.run(3);  // the mist opens
  EXPECT_EQ(game.nextFloor(), "Floor 2: Wolves");
  ASSERT_TRUE(game.tap(kTower, "Skip"));
  ASSERT_TRUE(game.shows(kTowerResult));
  EXPECT_EQ(game.state(), enGameState_MainCity);
  ASSERT_TRUE(game.tap(kTowerResult, "Ok"));
  // Unlike after the fight for floor 1, nothing runs between "Ok" and this check, so a skipped
  // floor must show its successor at once.
  EXPECT_EQ(game.nextFloor(), "Floor 3: Bandits");
}
}  // namespace
