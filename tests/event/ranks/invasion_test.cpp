/*
 * Follows the invasion page through the life of its event by tapping "Go" and reading the tip that
 * appears. List can be called again to move the start of the same event, and LastTip returns the
 * text of the newest tip.
 */
#include "event/ranks/Invasion.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "event/ranks/MapEnemies.h"
#include "protobuf/event.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_invade", kTips[] = "UI/UI_Tips";
constexpr int64_t kHour = 3'600'000;

// The start is relative to now and the event lasts two hours: kHour puts it an hour ahead, and
// -kHour puts the game in the middle of it.
void List(Game& game, int64_t begins) {
  protocol::EventListInfo list;
  protocol::SimpleEventInfo& event = *list.add_events();
  event.set_type(SOLO_EVENT_MONSTER);
  event.set_id(70);
  event.set_begintime(GetCurrServerTime() + begins);
  event.set_lasttime(2 * kHour);
  game.deliver(EVENT_LIST_NTF, list);
}
std::string LastTip() {
  const Node tips = UI_Find(UI_GetPageLayerByName(kTips), "Container");
  if (!tips.getChildrenCount()) return "";
  return RichText(UI_GetText(tips.getChildren()[tips.getChildrenCount() - 1], "Text").getChildren()[0]).getString();
}
}  // namespace

// The page stays open while the event starts and ends.
TEST(Invasion, TipSaysWhetherTheBossIsYetToComeOrGone) {
  City game;
  List(game, kHour);
  protocol::MonsterEventInfo boss;
  boss.set_curhp(1);
  boss.set_maxhp(3);
  game.deliver(MONSTER_EVENT_NTF, boss);
  Event_InvadeOpen(true);
  ASSERT_TRUE(game.tap(kPage, "Go"));
  EXPECT_EQ(LastTip(), GetGameTextChar("LC_ALERT_EVENT_NOT_READY"));
  // By its times the event would go on for another hour, so the tip can only say that it is over
  // because of the stop message.
  List(game, -kHour);
  protocol::SimpleEventInfo stopped;
  stopped.set_type(SOLO_EVENT_MONSTER);
  stopped.set_id(70);
  game.deliver(EVENT_STOP_NTF, stopped);
  game.deliver(ITEM_UPDATE_NTF);  // refreshes the page
  game.frames();
  // One of three life points is 33.33...%, which is rounded up to 33.34%.
  EXPECT_NE(UI_GetText(UI_GetPageLayerByName(kPage), "LifeText").getString().find("33.34%"), std::string::npos);
  ASSERT_TRUE(game.tap(kPage, "Go"));
  EXPECT_EQ(LastTip(), GetGameTextChar("LC_ALERT_SIGNIN_IS_OVER"));
}
