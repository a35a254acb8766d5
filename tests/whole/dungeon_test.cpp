/*
 * Plays the roguelike dungeon by tapping the game's own pages against the practice server. A test
 * first enters the city and begins a run, then taps a round and one of its options. If the option
 * leads to a fight, FightAndReturn sends the troops, closes the result and waits for the run's
 * page, so that the next round can follow directly. The current round number is the measure of
 * progress.
 */
#include "Enum/EventType.h"
#include "Enum/Roguelike.h"
#include "UISystem/UI.h"
#include "event/Event.h"
#include "event/dungeon/Roguelike.h"
#include "host/Screen.h"
#include "outside/Mail.h"
#include "support/Outings.h"

namespace {
constexpr char kEntry[] = "UI/Event_Rroguelike", kRun[] = "UI/Event_RoguelikeMain", kSend[] = "UI/Soldier_SendNew",
               kResult[] = "UI/FaithTitle_ChallengeResult", kDialog[] = "UI/ui_messageBox";

// Searches for the button inside the slot, because the slots "Won" and "Lost" both have an "Ok".
// The result tells the caller whether the tap worked.
bool TapInSlot(std::string_view page, std::string_view slot, std::string_view button) {
  return zgame::Screen_Tap(UI_Find(UI_Find(UI_GetPageLayerByName(page), slot), button));
}

// Sends heroes and soldiers into the fight, and returns to the page of the dungeon run.
void FightAndReturn(Online& game) {
  ASSERT_TRUE(game.tap(kSend, "QuickTroops"));
  ASSERT_TRUE(game.tap(kSend, "QuickHeroes"));
  ASSERT_TRUE(game.tap(kSend, "Send"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kResult); }, 40));
  EXPECT_TRUE(TapInSlot(kResult, "Won", "Ok") || TapInSlot(kResult, "Lost", "Ok"));
  // The fight is over for the caller only when the city is active again and the run's page is on
  // top. A tap before that would miss its control.
  ASSERT_TRUE(game.until([=] { return Online::state() == enGameState_MainCity && UI_IsCurPageLayerByName(kRun); }, 20));
  game.run(2);
}

// Fights against the first of the offered enemies.
void WinRound(Online& game, int round) {
  ASSERT_TRUE(game.tap(kRun, "Round" + std::to_string(round)));
  ASSERT_TRUE(game.until([] { return UI_Find(UI_GetPageLayerByName(kRun), "Choice").isShown(); }, 5));
  ASSERT_TRUE(game.tap(kRun, "Option1"));
  FightAndReturn(game);
  EXPECT_EQ(Event_RoguelikeMain_GetCurRound(), round + 1);
}
}  // namespace

// Wins two rounds with a restart of the game between them, then chooses a hero from a box.
TEST(Dungeon, RunContinuesAfterFightsAndARestart) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  outings::BeginRun(game);
  WinRound(game, 1);
  EXPECT_GT(Mail_Main_List_GetShareCacheTotalUnreadCount(), 0);

  game.start();
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SOLO_EVENT_ROUGE_LIKE);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kEntry); }, 5));
  ASSERT_TRUE(game.tap(kEntry, "Continue"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kRun); }, 5));
  EXPECT_EQ(Event_RoguelikeMain_GetCurRound(), 2);
  WinRound(game, 2);
  ASSERT_TRUE(game.tap(kRun, "Round3"));
  // Counted before the choice, because the chosen hero must make the list longer by exactly one.
  const int heroes = Event_RoguelikeMain_GetHeroList().size();
  ASSERT_TRUE(game.tap(kRun, "Option2"));
  ASSERT_TRUE(game.until([] { return Event_RoguelikeMain_GetCurRound() == 4; }, 5));
  EXPECT_EQ(Event_RoguelikeMain_GetHeroList().size(), heroes + 1);
}

// The first option is the easier fight or more soldiers. A player who always takes it must be able to win.
TEST(Dungeon, AWholeRunCanBeWon) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  outings::BeginRun(game);
  const auto isShown = [](std::string_view page, std::string_view control) {
    return UI_Find(UI_GetPageLayerByName(page), control).isShown();
  };
  for (int taps = 0; !Event_RoguelikeMain_IsSuccess(); ++taps) {
    ASSERT_LT(taps, 80);
    ASSERT_FALSE(Event_RoguelikeMain_IsFailure()) << "in round " << Event_RoguelikeMain_GetCurRound();
    const int round = Event_RoguelikeMain_GetCurRound();
    // The map's twelve controls repeat: round 12 taps "Round12", and round 13 taps "Round1" again.
    if (!isShown(kRun, "Choice")) ASSERT_TRUE(game.tap(kRun, "Round" + std::to_string((round - 1) % 12 + 1)));
    game.run(0.7);
    if (game.tap(kDialog, "Left")) game.run(0.5);
    // In rounds 6, 12, 18 and so on, the fight starts from the monster's own page unless a choice
    // is already shown.
    const bool isBossRound = round % 6 == 0 && !isShown(kRun, "Choice");
    ASSERT_TRUE(isBossRound ? game.tap("UI/Event_RroguelikeMonsterPop", "Fight") : game.tap(kRun, "Option1"));
    // An option without a fight never opens the sending page, so a changed round number is its
    // only sign of success.
    if (UI_HasPageLayer(kSend)) FightAndReturn(game);
    else ASSERT_TRUE(game.until([=] { return Event_RoguelikeMain_GetCurRound() != round; }, 5));
  }
}
