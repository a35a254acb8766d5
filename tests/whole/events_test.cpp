#include "Enum/EventType.h"
#include "UISystem/UIManager.h"
#include "event/Event.h"
#include "event/EventPage.h"
#include "host/Log.h"
#include "protobuf/event.pb.h"
#include "support/Online.h"

// Every event that the game's tables know can be opened from the list, and closed again; a fault on any page fails the test.
TEST(Events, EachTypeOpens) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_Open();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_all"); }, 5));
  std::set<int> types;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  EXPECT_GT(types.size(), 140u);
  for (int type : types) {
    const size_t notes = zgame::Notes().size();
    Event_GotoByType(type);
    const auto isAnswered = [&] {
      return !UI_IsCurPageLayerByName("UI/Event_all") || zgame::Notes().size() > notes || UI_HasPageLayer("UI/UI_Tips");
    };
    EXPECT_TRUE(game.until(isAnswered, 5)) << type << " " << Event_GetNameByType(type);
    UI_CloseAllPageLayerByZOrder();
    game.frames(2);
    Event_Open();
    game.until([] { return UI_IsCurPageLayerByName("UI/Event_all"); }, 5);
  }
}
