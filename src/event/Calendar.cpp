/*
 * Keeps the latest calendar from the server and draws it as a week of seven columns, with bars for
 * the events. Event_CalendarAck stores the calendar, but opens the page only if the player has
 * asked for it. A tap on a bar marks the event as read, redraws the page and opens the pop-up,
 * whose button leads to the event itself. Bars, pop-up and read marks take their entries from the
 * stored calendar, so it must have arrived before the pages open.
 */
#include "event/Calendar.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "UISystem/AppStore.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameRecord.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/EventCentre.h"
#include "event/topbattle/SignUp.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"

using protocol::EventCalendarInfo;

namespace {
constexpr char kPage[] = "UI/Event_Calendar", kGoPage[] = "UI/Event_CalendarGoPop";
constexpr int kDays = 7, kToday = 3;  // columns, starting at 1
constexpr int64_t kDay = 24 * 3600 * 1000LL;
constexpr int kColumn = 85, kBarMargin = 40;

struct State {
  Held<protocol::EventCalendarListInfo> m_calendar;
  Wanted m_wanted;
} state;

// ---- The entries that the player has opened. The game record keeps them.

std::string KeyOf(const EventCalendarInfo& entry) {
  // The start time is part of the key, so a later run of the same event type counts as unread
  // again. The key can't contain '#', which separates the marks in the record.
  return std::to_string(entry.starttime() / 1000) + std::to_string(entry.eventtype());
}
std::vector<std::string> ReadEntries() { return Split(GetGameRecordConf(RecordKey::calendar), '#'); }
bool IsRead(const EventCalendarInfo& entry) { return TableFind(ReadEntries(), KeyOf(entry)); }

// Marks the entries of an event as read. Forgets entries that have left the calendar.
void MarkAsRead(int type) {
  const std::vector<std::string> before = ReadEntries();
  std::string marks;
  // Only entries of the current calendar get into the new text, which is how old marks drop out.
  // The old marks decide which entries of other events stay.
  for (const EventCalendarInfo& entry : state.m_calendar->eventlist())
    if (entry.eventtype() == type || TableFind(before, KeyOf(entry))) marks += (marks.empty() ? "" : "#") + KeyOf(entry);
  SetGameRecordConf(RecordKey::calendar, marks);
  SaveGameRecord();
}

// ---- The week, with days in UTC

int64_t Today() { return GetCurrServerTime() / kDay; }

void ShowDays(const Page& page) {
  for (int column = 1; column <= kDays; ++column) {
    const Node day = UI_GetNode(page, "Day" + std::to_string(column));
    // If today is day 20000, column 1 is day 19998 and column 7 is day 20004. Day 20000 gives
    // (20000 + 7) % 7 = 1, so "Fri".
    const int64_t number = Today() + column - kToday;
    constexpr std::string_view kNames[] = {"Thur", "Fri", "Sat", "Sun", "Mon", "Tues", "Wed"};  // day 0 was a Thursday
    Write(day, "Name", kNames[(number + kDays) % kDays]);
    const std::vector<std::string> date = Split(GetFormatTimeYMDHMString(number * kDay / 1000.0, "d/m", false), '/');
    Write(day, "Date", std::to_string(ToInt(date[0])) + "/" + std::to_string(ToInt(date[1])));
    Show(day, "Mark", column == kToday);
  }
}

// Adds the bar of an event. It starts on the event's first full day and ends on its last day, full or not.
void AddBar(const Page& page, const EventCalendarInfo& entry) {
  const auto column = [](int64_t day) { return static_cast<int>(std::clamp<int64_t>(day - Today() + kToday, 0, kDays)); };
  // The end time itself no longer belongs to the event, so an event that ends at midnight doesn't
  // reach into the next day's column.
  const int last = column((entry.endtime() - 1) / kDay);
  // Rounds the start up to a full day. If today is day 100, an event from noon of day 101 to the
  // start of day 103 gets last = 102 - 100 + 3 = 5 and first = 5. Without a full day, the start
  // would fall after the end; the upper limit then makes the bar one column wide. The lower limit
  // can't be a plain 1, because clamp needs it to be no greater than last, which may be 0.
  const int first = std::clamp(column((entry.starttime() + kDay - 1) / kDay), std::min(1, last), last);
  if (!last) return;  // ended before the first day shown
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  const Button bar = UI_GetButton(row, "Bar");
  // In the example above, the bar moves (5 - 1) * 85 = 340 to the right and becomes 1 * 85 + 40 =
  // 125 wide.
  bar.setPositionX((first - 1) * kColumn + bar.getPositionX());
  bar.setContentSize((last - first + 1) * kColumn + kBarMargin, bar.getContentSize().height);
  bar.loadTextureNormal("UI_Button_EventCalendar_0" + std::to_string(entry.colour()) + ".png");
  bar.setTitleText(GetGameTextChar(entry.name()));
  bar.addTouchEventListener([type = entry.eventtype()] {
    // The mark must be set before the page is drawn again, or the red picture would still show.
    // The pop-up comes last, so that it opens over the new page.
    MarkAsRead(type);
    Event_CalendarOpen();
    Event_CalendarPopOpen(Event_GetIDByType(type), type);
  });
  const Node red = UI_GetNode(row, "Red");
  red.setPositionX((first - 1) * kColumn + red.getPositionX());
  red.setVisible(!IsRead(entry));
}

// ---- One entry

const EventCalendarInfo& EntryOf(int type) {
  const auto& entries = state.m_calendar->eventlist();
  const auto entry = std::ranges::find(entries, type, &EventCalendarInfo::eventtype);
  // Without an entry of this type, callers get an empty one whose times are 0, so GoToEvent would
  // report the event as over.
  return entry == entries.end() ? EventCalendarInfo::default_instance() : *entry;
}

void GoToEvent(const Button& button) {
  const int type = static_cast<int>(button.getInt64UserData());
  const EventRecord event = Event_GetSimpleEventInfo(type);
  const EventCalendarInfo& entry = EntryOf(type);
  const int64_t now = GetCurrServerTime();
  if (!event) return Tip("LC_EVENT_EventCalendar_Alert");
  if (now < entry.starttime()) return Tip("LC_ALERT_playgame_not_open");
  if (now > entry.endtime()) return Tip("LC_ALERT_SIGNIN_IS_OVER");
  if (Event_NeedsNewerClient(*event))
    return MessageBox_Ask(GetGameTextChar("LC_COMMON_NEW_VERSION"), "LC_ALERT_NEED_NEW_CLIENT_VERSION", "LC_COMMON_Ok",
                          Util_OpenStoreUrl);
  Event_EventOpenEventDetail(button);
  // Both pages close only after the checks have passed; a tip or the question about a new version
  // leaves them open.
  UI_ClosePageLayerByName(kPage);
  UI_ClosePageLayerByName(kGoPage);
}
}  // namespace

void Event_CalendarOpenReq() { Request(EVENT_CALENDAR_LIST_REQ, state.m_wanted); }

void Event_CalendarAck(Held<protocol::EventCalendarListInfo> calendar) {
  state.m_calendar = calendar;
  if (Answered(state.m_wanted)) Event_CalendarOpen();
}

void Event_CalendarOpen() {
  const Page page = UI_OpenFullPage(kPage, "LC_EVENT_EventCalendar");
  ShowDays(page);
  UI_GetListView(page, "List").removeAllItems();
  for (const EventCalendarInfo& entry : state.m_calendar->eventlist()) AddBar(page, entry);
}

void Event_CalendarPopOpen(int id, int type) {
  const EventCalendarInfo& entry = EntryOf(type);
  const Page page = UI_OpenPage(kGoPage);
  Say(page, "Title", entry.name());
  const auto date = [](int64_t moment) { return GetFormatTimeYMDHMString(moment / 1000.0, "d/m", false); };
  Write(page, "Period", date(entry.starttime()) + "-" + date(entry.endtime()));
  Say(page, "Rewards", "LC_COMMON_Bonus");
  UI_ShowFirstItems(page, entry.item(), GetGameTextChar("LC_COMMON_Bonus"));
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body",
          GameTextStringReplaceTab(GetGameTextChar(entry.desc()), {EventGetTopBattleLostLimitPower(type)}));
  Say(page, "Go", "LC_MAP_coordinate_find_botton");
  const Button go = UI_GetButton(page, "Go");
  go.setIntUserData(id);
  go.setInt64UserData(type);
  go.addTouchEventListener(GoToEvent);
}

MODULE(Events, EventCalendar) {
  state = {};
  HANDLE(EVENT_CALENDAR_LIST_ACK, Event_CalendarAck);
}
