/*
 * Opens the pages of events and keeps them current. Modules register their event types with
 * Event_Is. Event_GotoByType looks up the kind, waits for its data and lets OpenPage choose the
 * page. EventPage_Open records the page in state.m_pages and paints it; EventPage_Refresh later
 * finds it there when data arrives or a period ends. EventPage_ListCame compares start times to
 * notice restarted events and requests their data again.
 */
#include "event/EventPage.h"

#include <algorithm>
#include <map>
#include <set>

#include "Enum/EventType.h"
#include "Enum/Page.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "protobuf/event.pb.h"

namespace {
Kept<std::map<int, EventKind>> kinds;

// A record stays in the list after its page has closed, until the next EventPage_Open, so loops
// over the list must check `page`.
struct Opened {
  Page page;
  int type;
  EventPaint paint;
  int64_t beginTime;  // server time in ms; a new value means that the event has restarted
};
struct State {
  std::vector<Opened> m_pages;
} state;

void Paint(const Opened& opened, int cause) {
  Event_ShowHead(opened.page, opened.type);
  opened.paint({opened.page, opened.type, cause});
}

bool GivesPoints(int type) {
  // Reads as empty until the detail has arrived, so the result is false before that.
  const protocol::ProEventDetailInfo& detail = *Event_Data(type).detail;
  const protocol::EventInfo& event = detail.info();
  return detail.points() || event.params_size() || event.rewards_size() || event.rankrewards_size();
}

// King events (KING_EVENT) use the points page, whatever their type. So do events without a module, if they have points or
// rewards and aren't server events.
void OpenPage(int type) {
  const int bigType = Event_GetSimpleEventInfo(type)->bigtype();
  // Uses the default layout, even if a module has registered another one for the type. The
  // module's requests and its tooEarly tip still apply, because Event_GotoByType handles them
  // before this point.
  if (bigType == KING_EVENT) return EventPage_Open(EventKind().page, type, Event_PaintPoints);
  if (!kinds->contains(type) && (bigType == SERVER_EVENT || !GivesPoints(type)))
    return NotAvailable("the page of event " + std::to_string(type));
  const EventKind& kind = Event_KindOf(type);
  // A page that `open` builds without EventPage_Open isn't in m_pages, so EventPage_Refresh
  // doesn't reach it.
  kind.open ? kind.open(type) : EventPage_Open(type);
}
}  // namespace

void Event_Is(std::initializer_list<int> types, const EventKind& kind) {
  for (int type : types) (*kinds)[type] = kind;
}
const EventKind& Event_KindOf(int type) {
  static const EventKind any;
  const auto kind = kinds->find(type);
  return kind == kinds->end() ? any : kind->second;
}
bool Event_HasReward(int type) {
  const auto hasReward = Event_KindOf(type).hasReward;
  return hasReward && hasReward(type);
}

void Event_GotoByType(int type) {
  if (!Event_HasEventByType(type)) return zgame::Note("event " + std::to_string(type) + " isn't held");
  const EventKind& kind = Event_KindOf(type);
  if (!kind.tooEarly.empty() && !Event_IsEventOpened(type)) return Tip(kind.tooEarly);
  Event_Ask(type, kind.asks, [type] { OpenPage(type); });
}

// ---- Pages

void EventPage_Open(int type) {
  const EventKind& kind = Event_KindOf(type);
  EventPage_Open(kind.page, type, kind.paint);
}
void EventPage_Open(std::string_view layout, int type, EventPaint paint) {
  // Events share layouts. A page that shows another event is replaced, so that nothing of that event stays.
  const bool showsOtherEvent = std::ranges::any_of(state.m_pages, [&](const Opened& opened) {
    return opened.page && opened.page.getName() == layout && opened.type != type;
  });
  const Page page = showsOtherEvent ? UI_OpenFullPageAnew(layout) : UI_OpenFullPage(layout);
  // Must be determined before the old record is removed below. An event opened again on its own
  // page is painted with kAmountsChanged, not kPageOpened.
  const bool wasOpen = std::ranges::any_of(state.m_pages, [&](const Opened& opened) {
    return opened.page == page && opened.type == type && opened.paint == paint;
  });
  std::erase_if(state.m_pages, [&](const Opened& opened) { return !opened.page || opened.page == page; });
  state.m_pages.push_back({page, type, paint, Event_GetSimpleEventInfo(type)->begintime()});
  g_eventEventDetail = Event_Data(type).detail;
  // Captures a copy of the record, because m_pages can move or drop its elements before the
  // amounts change.
  const auto amountsChanged = [opened = state.m_pages.back()] { Paint(opened, kAmountsChanged); };
  for (Changed* changed : {&Items_Changed, &Resources_Changed, &Packs_Changed}) changed->on(page, amountsChanged);
  Paint(state.m_pages.back(), wasOpen ? kAmountsChanged : kPageOpened);
}

void EventPage_Refresh(int type, int cause) {
  const std::vector<Opened> pages = state.m_pages;  // a copy, because refreshing a page may open another one
  for (const Opened& opened : pages)
    if (opened.page && opened.type == type) Paint(opened, cause);
}

void EventPage_Close(int type) {
  const std::vector<Opened> pages = state.m_pages;  // a copy, because closing a page may open or close others
  for (const Opened& opened : pages)
    if (opened.page && opened.type == type) UI_ClosePageLayerByName(opened.page.getName());
}

void EventPage_ListCame(bool ofAll) {
  // The types are collected first, because a refresh may open pages and so change m_pages during
  // the loop. The set also renews a type just once if it has two pages.
  std::set<int> renewed;
  for (Opened& opened : state.m_pages) {
    const EventRecord event = Event_GetSimpleEventInfo(opened.type);
    if (!opened.page || !event) continue;
    // Stores the new start and compares the old one in one step: with 1000 held and 5000 in the
    // list, the event has restarted; the next list with 5000 is no restart.
    const bool hasRestarted = std::exchange(opened.beginTime, event->begintime()) != event->begintime();
    if (hasRestarted || ofAll) renewed.insert(opened.type);
  }
  for (int type : renewed) {
    // Paints the held data at once; the responses to the requests below paint the page again.
    EventPage_Refresh(type);
    Event_AskAgain(type, Event_KindOf(type).asks);
  }
}

// ---- The header

void Event_ShowLook(const Node& parent, int type) {
  const zgame::DataRow row = Event_Row(type);
  if (!row) return;
  const std::string name = GetGameTextChar(row.GetChar("Name"));
  UI_Find<Text>(parent, "Title").setString(name);
  UI_Find<Text>(parent, "Name").setString(name);
  UI_Find<Text>(parent, "Short").setString(GetGameTextChar(row.GetChar("shortDesc")));
  if (const std::string& banner = row.GetChar("BarPic"); !banner.empty())
    UI_Find<ImageView>(parent, "Banner").loadTexture(banner);
  const bool knife = type == ALLIANCE_EVENT_KNIFE || type == ALLIANCE_EVENT_KNIFE_DESCRIBLE;
  UI_Find(parent, "Knife").setVisible(knife);
  const ImageView icon = UI_Find<ImageView>(parent, "Icon");
  icon.setVisible(!knife && !row.GetChar("Pic").empty());
  icon.loadTexture(row.GetChar("Pic"));
  UI_Find(parent, "Help").addTouchEventListener([name, row] {
    Util_ShowDescription(name, GetGameTextChar(row.GetChar("Desc")));
  });
}

void Event_ShowHead(const Node& parent, int type) {
  Event_ShowLook(parent, type);
  const EventRecord event = Event_GetSimpleEventInfo(type);
  // An event that has left the list takes its times from the detail, if that is still held.
  const EventTimes times = event ? Event_Times(*event) : Event_Times(Event_Data(type).detail->info());
  Event_ShowTime(UI_Find(parent, "Time"), times, [type] { EventPage_Refresh(type); });
}

void Event_ShowTime(const Node& panel, const EventTimes& times, Action atEnd) {
  const int64_t now = GetCurrServerTime();
  // `runs` is also true before the start, so `ready` has to be tested first. With opens 100, ends
  // 200 and closes 300, the panel counts to 100 at time 50, to 200 at 150 and to 300 at 250. From
  // 300 on, the time left is hidden.
  const bool ready = now < times.opens, runs = now < times.ends, isOver = now >= times.closes;
  UI_Find<ImageView>(panel, "Plate").loadTexture(ready ? "ui_rect_Timered.png" : "ui_rect_Timegreen.png");
  std::string_view title = "LC_ALERT_playgame_already_end";
  if (ready) title = "LC_EVENT_Time_Activity_Start";
  else if (runs) title = "LC_EVENT_Time_Activity_End";
  else if (isOver) title = "LC_ALERT_SIGNIN_IS_OVER";
  UI_Find(panel, "TimeLeft").setVisible(!isOver);
  UI_ShowPeriod(panel, 0, ready ? times.opens : runs ? times.ends : times.closes, title, std::move(atEnd));
}

// The registered kinds aren't part of State, so this reset leaves them in place.
MODULE(Events, EventPage) { state = {}; }
