/*
 * Plays sea battles through the game's own pages and checks the state of the player afterwards.
 * The first test leaves a battle early and enters another, and the second loses the ship twice.
 * Both remember the soldiers in the city at the start, since a battle has its own troops and must
 * leave the city's number unchanged.
 */
#include "Enum/EventType.h"
#include "Enum/SeaPVP.h"
#include "SceneMap/moves/CityMoves.h"
#include "SceneMap/tile/MapTarget.h"
#include "SeaPVP/Battle.h"
#include "SeaPVP/Mainmenubar.h"
#include "SeaPVP/Season.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Session.h"
#include "event/Event.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "support/Outings.h"

namespace {
constexpr char kSchedule[] = "UI/Event_SeaPVP_Schedule", kSend[] = "UI/Soldier_SendNew", kDialog[] = "UI/ui_messageBox",
               kResult[] = "UI/Event_SeaPVP_Result", kRespawn[] = "UI/Event_SeaPVP_Respawn";

// The sea uses the same game state as the world map, so only the bar tells them apart.
bool IsOnSea() { return Online::state() == enGameState_WildMap && UI_HasPageLayer(kSeaBar); }
}  // namespace

// Enters a sea battle from the city, restarts the game during it, leaves it, and enters the next one from the world map.
TEST(Sea, BattleCanBeEnteredFromCityAndMap) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const int64_t soldiers = GetAccountData().GetTroopInfo().GetTotalCityTroopsNum();
  const int home = GetAccountData().GetLocationServerID(), x = GetHome().x;
  outings::EnterSeaBattle(game);
  EXPECT_TRUE(Event_SeaPVP_Mainmenubar_CanQuicklyExit());
  EXPECT_FALSE(UI_HasPageLayer(kSchedule));

  // The home server, position and soldiers were read before the battle, so that they can be
  // compared after it, even across this restart.
  game.start();
  ASSERT_TRUE(game.until(IsOnSea, 40)) << "the player must return to the sea battle";
  game.run(20);
  EXPECT_TRUE(Event_SeaPVP_Mainmenubar_IsFightBegin());
  ASSERT_TRUE(game.tap(kSeaBar, "Leave"));
  // The dialog needs a moment to open before its button can be tapped.
  game.run(0.5);
  ASSERT_TRUE(game.tap(kDialog, "Right"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kResult); }, 5));
  ASSERT_TRUE(game.tap(kResult, "Ok"));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }, 20));
  game.run(3);
  EXPECT_EQ(GetAccountData().GetLocationServerID(), home);
  EXPECT_EQ(GetHome().x, x);
  EXPECT_EQ(GetAccountData().GetTroopInfo().GetTotalCityTroopsNum(), soldiers);
  EXPECT_FALSE(UI_HasPageLayer(kSeaBar));

  MainMenuBar_SwitchToWMState();
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }, 10));
  game.run(3);
  // The first battle must leave no trace: a flag that stayed set would make the next one seem to
  // have begun.
  EXPECT_FALSE(Event_SeaPVP_Mainmenubar_IsFightBegin());
  outings::EnterSeaBattle(game);
}

// A player whose ship has sunk can send new soldiers once. The soldiers in the city stay the same.
TEST(Sea, ShipSunkByPoisonCanReturnOnce) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const int64_t soldiers = GetAccountData().GetTroopInfo().GetTotalCityTroopsNum();
  outings::EnterSeaBattle(game);
  ASSERT_TRUE(game.until(Event_SeaPVP_Mainmenubar_IsFightBegin, 30));
  game.run(5);
  WorldmapBuilding_ClickSeaPVPMove({.tile = {GetHome().x - 14, GetHome().y}}, {});
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kRespawn); }, 120));
  EXPECT_FALSE(Event_SeaPVP_Mainmenubar_GetArmyNum(g_seaBattle.troops->totaltroops()));
  ASSERT_TRUE(game.tap(kRespawn, "Return"));
  game.run(0.5);
  ASSERT_TRUE(game.tap(kSend, "QuickTroops"));
  ASSERT_TRUE(game.tap(kSend, "Send"));
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer(kRespawn); }, 5));
  // The new ship carries as many soldiers as the city has, but they aren't taken from the city, as
  // the last check shows.
  EXPECT_EQ(Event_SeaPVP_Mainmenubar_GetArmyNum(g_seaBattle.troops->totaltroops()), soldiers);

  // After the second loss the result page must come, without another return by the player.
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kResult); }, 120));
  ASSERT_TRUE(game.tap(kResult, "Ok"));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }, 20));
  game.run(3);
  EXPECT_EQ(GetAccountData().GetTroopInfo().GetTotalCityTroopsNum(), soldiers);
}
