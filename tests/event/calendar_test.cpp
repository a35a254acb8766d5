/*
 * Checks which day columns an event's bar covers in the calendar, and which entries keep their red
 * dot. The Calendar fixture collects entries with times relative to the start of today, then
 * requests the page, delivers the entries and returns the list of rows. Entries must therefore be
 * added before open is called.
 */
#include "event/Calendar.h"

#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "protobuf/event3.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

namespace {
constexpr int64_t kHour = 3'600'000, kDay = 24 * kHour;
constexpr int kColumn = 85;

struct Calendar : City {
  protocol::EventCalendarListInfo entries;
  // The integer division cuts the time of day off, so an offset of 0 is the first millisecond of
  // today.
  const int64_t today = GetCurrServerTime() / kDay * kDay;

  void add(int type, int64_t begins, int64_t ends) {
    protocol::EventCalendarInfo& entry = *entries.add_eventlist();
    entry.set_eventtype(type);
    entry.set_starttime(today + begins);
    entry.set_endtime(today + ends);
  }
  ListView open() {
    Event_CalendarOpenReq();
    deliver(EVENT_CALENDAR_LIST_ACK, entries);
    return UI_GetListView(UI_GetPageLayerByName("UI/Event_Calendar"), "List");
  }
};
}  // namespace

// Column 3 is today.
TEST(Calendar, BarsCoverTheDaysOfTheirEvents) {
  struct Case {
    int64_t begins, ends;
    int first, last;
  };
  // The end is exclusive: 3 * kDay stops at column 5. A start after midnight moves to the next
  // column, so noon today gives 4, unless the event ends on the same day. The results are kept
  // within 1 to 7: a start at 4 * kDay + 1 would give 8 and stays at 7.
  const Case cases[] = {{-9 * kDay, 9 * kDay, 1, 7},         {0, kDay, 3, 3},           {12 * kHour, 3 * kDay, 4, 5},
                        {12 * kHour, 13 * kHour, 3, 3},      {-kDay, 12 * kHour, 2, 3}, {4 * kDay + 1, 8 * kDay, 7, 7},
                        {-9 * kDay, -2 * kDay + kHour, 1, 1}};
  for (const Case& the : cases) {
    Calendar game;
    game.add(1, the.begins, the.ends);
    const ListView list = game.open();
    ASSERT_EQ(list.getItemsCount(), 1);
    const Button bar = UI_GetButton(list.getItem(0), "Bar");
    // The bar is moved from its layout position by 85 per column, and its width has 40 on top of
    // the columns. Two columns are 210 wide.
    const double left = bar.getPositionX() - bar.getLayoutPosition().x;
    EXPECT_EQ(left / kColumn + 1, the.first) << the.begins / kHour;
    EXPECT_EQ((bar.getContentSize().width - 40) / kColumn, the.last - the.first + 1) << the.begins / kHour;
  }
}

TEST(Calendar, OpensWithAnyServerTime) {
  // At both ends of the int64 range, adding or subtracting days would overflow.
  for (const int64_t now : {INT64_MIN, int64_t{0}, INT64_MAX}) {
    Calendar game;
    protocol::TimeNtfInfo time;
    time.set_t(now);
    game.deliver(TIME_NTF, time);
    EXPECT_TRUE(game.open());
  }
}

TEST(Calendar, OpenedEntriesStayReadAfterARestart) {
  Calendar game;
  game.add(1, 0, kDay);
  game.add(2, 0, kDay);
  const auto isRed = [](const ListView& list, int row) { return UI_GetNode(list.getItem(row), "Red").isVisible(); };
  ListView list = game.open();
  EXPECT_TRUE(isRed(list, 0) && isRed(list, 1));
  EXPECT_TRUE(game.tap("UI/Event_Calendar", "Bar"));
  EXPECT_TRUE(UI_HasPageLayer("UI/Event_CalendarGoPop"));
  reload_script_files();
  // The same entries are delivered again, so the read mark of the first row must come from storage
  // that outlives the reload.
  list = game.open();
  EXPECT_FALSE(isRed(list, 0));
  EXPECT_TRUE(isRed(list, 1));
}
