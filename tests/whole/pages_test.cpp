// These tests find all pages by tapping every control, so they include the pages of new features.
#include "Enum/MainCity.h"
#include "event/Event.h"
#include "host/ActorManger.h"
#include "practice/events/Events.h"
#include "protobuf/event.pb.h"
#include "support/Explorer.h"
#include "terminal/Echo.h"

// Explores the game as a settled player and as a grown player.
TEST(Pages, EveryPageCanBeOpenedAgain) {
  for (const bool grown : {false, true}) {
    SCOPED_TRACE(grown ? "grown" : "settled");
    Explorer game;
    if (grown) game.server.world.beginning = practice::Beginning::Grown;
    ASSERT_TRUE(game.enterCity());
    terminal::Echo echo(game.server, [&](double seconds) { game.frames(1, seconds); });
    for (const int scene : {enGameState_MainCity, enGameState_WildMap}) game.Explore(scene);
    EXPECT_GT(game.ways.size(), 40u);
    EXPECT_EQ(echo.Repeat(), "") << "repeated responses had an effect";
  }
}

// Opens the menu of each building and explores the pages behind it.
TEST(Pages, EveryPageOfABuildingCanBeOpenedAgain) {
  Explorer game;
  game.server.world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  game.GoHome(enGameState_MainCity);
  game.Look();  // these controls don't belong to a building
  game.left.clear();
  for (int type = MainCity_Type_Agora; type <= MainCity_Type_TitanHospital; ++type) {
    const auto building = [=] { return GetActorManager().FindMainCityBuildingByType(type); };
    if (!building()) continue;
    SCOPED_TRACE(type);
    game.begins = [&] {
      zgame::Screen_TapMap(building().GetNode().getPosition());
      game.run(1);
    };
    std::erase_if(game.known, [](const std::string& place) { return place.find("BuildingFuncNewMenu") != place.npos; });
    game.Explore(enGameState_MainCity);
  }
}

// Changes the player's data while each page is open. Messages also arrive late or get lost. Each page must show the same as
// after closing and opening it. A grown player has the most data that can change.
TEST(Pages, OpenPagesShowTheSameAsNewlyOpenedOnes) {
  Explorer game;
  game.grows = true;
  game.server.world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  // Events come first. After thousands of counted actions, a few more would no longer change what their pages show.
  std::set<int> types;
  std::set<std::string> layouts;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  for (const int type : types) {
    SCOPED_TRACE(std::to_string(type) + " " + Event_GetNameByType(type));
    for (const int ticket : practice::EventOf(type).takes) practice::GiveItem(*game.server.sessions().front(), ticket, 1);
    const auto open = [&] {
      game.GoHome(enGameState_MainCity);
      Event_GotoByType(type);
      game.frames(10, 0.05);
    };
    open();
    open();  // some pages show a message at the first visit only
    const std::string page = GetCurPageLayer().getName();
    // The event has left the city, or this layout was already tested.
    if (page.empty() || !layouts.insert(page).second) continue;
    game.ExpectFresh(page, open);
    EXPECT_TRUE(game.openedAgain.contains(page)) << page << " wasn't compared with a newly opened one";
  }
  for (const int scene : {enGameState_MainCity, enGameState_WildMap}) game.Explore(scene);
  for (const auto& [page, way] : game.ways)
    if (!way.empty() && !game.openedAgain.contains(page))
      std::cout << page << " wasn't compared with a newly opened one; it opens with " << way << "\n";
}

// Taps every control on the pages of events. Events with the same layout share their controls, which are tapped once.
TEST(Pages, EveryControlOfAnEventPageCanBeTapped) {
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  game.until([] { return !Event_List().empty(); }, 5);
  std::set<int> types;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  game.Look();  // these controls don't belong to events
  terminal::Echo echo(game.server, [&](double seconds) { game.frames(1, seconds); });
  for (const int type : types) {
    SCOPED_TRACE(std::to_string(type) + " " + Event_GetNameByType(type));
    const auto open = [&] {
      game.GoHome(enGameState_MainCity);
      Event_GotoByType(type);
      game.run(0.3);
      game.Look();
    };
    const auto next = [&] {
      return std::find_if(game.left.rbegin(), game.left.rend(),
                          [](const auto& place) { return bool(Explorer::Find(place)); });
    };
    game.left.clear();
    game.heard.clear();
    open();
    for (auto found = next();; found = next()) {
      if (found == game.left.rend()) {  // the last tap may have opened something else
        open();
        found = next();
      }
      if (found == game.left.rend()) break;
      const std::string place = game.Take(found);
      SCOPED_TRACE(place);
      const size_t faults = zgame::Faults().size();
      game.Touch(Explorer::Find(place));
      const std::string page = PageOf(place);
      const int count = CountOn(page);
      for (const auto& [command, body] : std::vector(game.heard)) game.deliver(command, body);
      for (const int changed : {ITEM_UPDATE_NTF, SYNC_RES_NTF, BUY_ITEM_ACK}) game.deliver(changed);
      if (count > 1) EXPECT_LE(CountOn(page), count) << "more controls after a refresh";
      if (zgame::Faults().size() > faults) ADD_FAILURE() << zgame::Faults().back();
      game.Look();
    }
    EXPECT_EQ(echo.Repeat(), "") << "repeated responses had an effect";
  }
}
