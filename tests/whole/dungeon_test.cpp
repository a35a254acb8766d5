#include "Enum/EventType.h"
#include "Enum/Roguelike.h"
#include "UISystem/UI.h"
#include "event/Event.h"
#include "event/dungeon/Roguelike.h"
#include "host/Screen.h"
#include "outside/Mail.h"
#include "support/Online.h"

namespace {
constexpr char kEntry[] = "UI/Event_Rroguelike", kRun[] = "UI/Event_RoguelikeMain", kStart[] = "UI/Event_RoguelikeStart",
               kSend[] = "UI/Soldier_SendNew", kResult[] = "UI/FaithTitle_ChallengeResult";

bool Touch(std::string_view page, std::string_view slot, std::string_view button) {
  return zgame::Screen_Tap(UI_Find(UI_Find(UI_GetPageLayerByName(page), slot), button));
}

// Chooses the stronger troops that are offered, beats them, and comes back to the stairs.
void WinRound(Online& game, int round) {
  ASSERT_TRUE(game.tap(kRun, "Round" + std::to_string(round)));
  ASSERT_TRUE(game.until([] { return UI_Find(UI_GetPageLayerByName(kRun), "Choice").isShown(); }, 5));
  ASSERT_TRUE(game.tap(kRun, "Option1"));
  ASSERT_TRUE(game.tap(kSend, "QuickTroops"));
  ASSERT_TRUE(game.tap(kSend, "QuickHeroes"));
  ASSERT_TRUE(game.tap(kSend, "Send"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kResult); }, 40));
  EXPECT_TRUE(Touch(kResult, "Won", "Ok"));
  ASSERT_TRUE(game.until([=] { return Event_RoguelikeMain_GetCurRound() == round + 1; }, 20));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity && UI_IsCurPageLayerByName(kRun); }, 20));
  game.run(2);
}
}  // namespace

// Two rounds, a box, and a new start of the game between them: the run is as it was.
TEST(Dungeon, ARunGoesOnAfterEachFightAndAfterANewStart) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SOLO_EVENT_ROUGE_LIKE);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kEntry); }, 5));
  ASSERT_TRUE(game.tap(kEntry, "New"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kStart); }, 5));
  EXPECT_TRUE(Touch(kStart, "Hero1", "Select"));
  EXPECT_TRUE(Touch(kStart, "God2", "Select"));
  game.run(0.5);
  UI_ClosePageLayerByName("UI/ui_itemInfo");
  ASSERT_TRUE(game.tap(kStart, "Ok"));
  ASSERT_TRUE(game.until([] { return !Event_RoguelikeMain_GetArmyList().empty(); }, 5));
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
  const int heroes = Event_RoguelikeMain_GetHeroList().size();
  ASSERT_TRUE(game.tap(kRun, "Option2"));
  ASSERT_TRUE(game.until([] { return Event_RoguelikeMain_GetCurRound() == 4; }, 5));
  EXPECT_EQ(Event_RoguelikeMain_GetHeroList().size(), heroes + 1);
}
