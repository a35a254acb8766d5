/*
 * Builds the rows of the event center and decides which tabs carry a red dot. EventCentre_Ask
 * requests the list, and EventCentre_ListCame opens the page or refreshes it. Event_Refresh
 * rebuilds the selected tab, while EventCentre_Refresh repaints the rows of one event type in
 * place. Both keep state.m_red up to date, from which ShowRedDots derives the dots of the tabs.
 * Rows are reused, so ShowEvent may find the traces of another event in them.
 */
#include "event/EventCentre.h"

#include <algorithm>
#include <array>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "Enum/Page.h"
#include "UISystem/AppStore.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/KeptRows.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Calendar.h"
#include "event/EventPage.h"
#include "event/Points.h"
#include "event/ranks/RankHistory.h"
#include "event/shops/Exchange.h"
#include "host/ListContents.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"

using protocol::SimpleEventInfo;

namespace {
constexpr char kPage[] = "UI/Event_all";
constexpr int kTabs = 3;
// Places count from 1. The rows outlive a rebuild of the list; Event_PerClear releases them at
// logout.
KeptRows rows(kPage, "Row");

struct State {
  int m_tab = 1;
  std::set<int> m_red;  // types with a red dot
  // Set by EventCentre_Ask. The page's own request for the list doesn't use it, so that response
  // refreshes the page without opening it again.
  Wanted m_wanted;
} state;

std::string TabName(int tab) { return "Tab" + std::to_string(tab); }

// ---- A row

void ShowItems(const Node& rewards, ItemList items, std::string_view first) {
  for (ItemCount& item : items) item.count = 1;  // shows the items without their amounts
  const ImageView big = UI_GetImageView(rewards, "Big");
  big.removeAllChildren();
  big.loadTexture(first);
  // Without a picture, the first item takes the big place and leaves the small ones. The list must
  // not be empty then, which ShowRewards ensures by hiding the panel instead.
  if (first.empty()) {
    UI_ShowItem(rewards, items.front(), {.icon = "Big"});
    items.erase(items.begin());
  }
  // The minimum keeps resize from padding a shorter list with empty items. Six items without a
  // picture give one big and four small ones; the sixth isn't shown.
  items.resize(std::min<size_t>(items.size(), 4));
  UI_ShowFirstItems(rewards, items, "");
}

// Shows the progress to the event's chests, its short text or, if it has neither, the best rewards.
void ShowRewards(const Node& row, const SimpleEventInfo& event, const zgame::DataRow& look) {
  // The track takes precedence over the text, and the text over the items. All three parts are
  // shown or hidden each time, because the row may have shown another event.
  const bool hasTrack = !event.rewards().empty() && Points_HasTrack(event.type());
  const bool hasText = !hasTrack && !look.GetChar("shortDesc").empty();
  const ItemList items = GetItemList(look.GetChar("Item"));
  const Node rewards = UI_GetNode(row, "Rewards");
  Show(row, "Short", hasText);
  Show(row, "Track", hasTrack);
  rewards.setVisible(!hasTrack && !hasText && (event.rankrewards_size() || !items.empty()));
  if (hasTrack) return Event_SetScoceProg(UI_GetNode(row, "Track"), event.rewards(), event.points(), false);
  if (!rewards.isVisible()) return;
  if (event.rankrewards_size()) return ShowItems(rewards, event.rankrewards(0).items(), "ui_sign_rank1.png");
  ShowItems(rewards, items, "");
}

void ShowUpdate(const Node& row) {
  for (const char* control : {"Time", "Rewards", "Track", "Surprise", "Red", "Sale"}) Show(row, control, false);
  Say(row, "Name", "LC_ALERT_NEED_NEW_CLIENT_VERSION");
  Say(row, "Short", "LC_COMMON_NEW_VERSION");
  Say(row, "Update", "LC_ALERT_Update_button");
  // The button "Open" contains the text "Name", so it stays visible.
  for (const char* button : {"Update", "Open"}) OnTouch(row, button, Util_OpenStoreUrl);
}

void ShowEvent(const Node& row, const SimpleEventInfo& event) {
  const bool tooNew = Event_NeedsNewerClient(event);
  Show(row, "Update", tooNew);
  if (tooNew) return ShowUpdate(row);
  const int type = event.type();
  const zgame::DataRow look = Event_Row(type);
  Event_ShowLook(row, type);
  // When the period runs out, the rows of this type are painted again for the next one. The
  // callback keeps the type, not the event, which a new list may have replaced by then.
  Event_ShowTime(UI_GetNode(row, "Time"), Event_Times(event), [type] { EventCentre_Refresh(type); });
  Show(row, "Time", type != SOLO_EVENT_LEVEL_UP);
  if (type == SOLO_EVENT_PKG_SHOW_1 && Util_IsPesiaVersion())
    UI_GetImageView(row, "Banner").loadTexture("ui_AC_BG_11_Persia.png");
  Show(row, "Sale", look.GetInt("Icon_off") == 1);
  Show(row, "Red", Event_IsRed(event));
  Event_ShowSurprise(UI_GetNode(row, "Surprise"), event.surprize());
  ShowRewards(row, event, look);
  UI_LastingEffect(UI_GetNode(row, "Effect"), look.GetChar("Special_Effects"));
  const Button open = UI_GetButton(row, "Open");
  open.setIntUserData(event.id());
  open.setInt64UserData(type);
  open.addTouchEventListener(Event_EventOpenEventDetail);
}

void ChooseTab(int tab) {
  if (tab == state.m_tab) return;
  state.m_tab = tab;
  Event_Refresh();
}
}  // namespace

// Opens an event and marks it as read.
void Event_EventOpenEventDetail(const Node& button) {
  const int id = button.getIntUserData(), type = static_cast<int>(button.getInt64UserData());
  // Marks the event before opening it, because Event_GotoByType waits for responses and may end
  // with a tip. So the event counts as read even if its page doesn't open.
  if (!Event_HasReaded(id, type)) Event_Read(id);
  Event_ReadChest(type);
  Event_GotoByType(type);
}

void Event_EventOpenExChangePerview(const Node& button) {
  Event_OpenExchangeNextList(button.getIntUserData(), button.getInt64UserData());
}

void Event_OpenInner() {
  const Page page = UI_OpenFullPage(kPage, "LC_OTHER_Activity_title");
  UI_SetOnTopListener(page, [] { Packet_Cmd(EVENT_LIST_REQ); });
  Say(page, "Calendar", "LC_EVENT_EventCalendar");
  OnTouch(page, "Calendar", Event_CalendarOpenReq);
  Say(page, "Ranks", "LC_EVENT_EVENT_Total_ranking");
  OnTouch(page, "Ranks", [] {
    Event_RankMoreForget();
    Event_RankMoreGet(1);
  });
  for (int tab = 1; tab <= kTabs; ++tab) {
    Say(page, TabName(tab), "LC_EVENT_event_page_" + std::to_string(tab));
    OnTouch(page, TabName(tab), [tab] { ChooseTab(tab); });
  }
  Event_Refresh();
}

void Event_Refresh() {
  // Comes before the check for the page, because the main menu bar needs its red dot while the
  // page is closed, too.
  Event_TabRefresh();
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_tab});
  list.removeAllItems();
  for (const EventRecord& event : Event_GetEventListInfoByEventPage(state.m_tab)) {
    if (event->hide()) continue;
    // The place follows from the rows already in the list, so hidden events leave no gap: if the
    // second of three events is hidden, the third gets place 2.
    const Layout row = rows.At(list.getItemsCount() + 1);
    row.setIntUserData(event->id());
    row.setInt64UserData(event->type());
    ShowEvent(row, *event);
    list.pushBackCustomItem(row);
  }
}

namespace {
void ShowRedDots() {
  std::array<bool, kTabs + 1> red{};
  // Index 0 collects types without a tab and isn't shown. The clamp keeps the index inside the
  // array: -1 becomes 0, and 7 becomes 3.
  for (int type : state.m_red) red[std::clamp(Event_Row(type).GetInt("Event_page"), 0, kTabs)] = true;
  MainMenuBar_RefreshEventResPoint();
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  for (int tab = 1; tab <= kTabs; ++tab) {
    const Node button = UI_GetNode(page, TabName(tab));
    Show(button, "Chosen", tab == state.m_tab);
    Show(button, "Red", red[tab]);
  }
}
}  // namespace

void Event_TabRefresh() {
  state.m_red.clear();
  for (const EventRecord& event : Event_List())
    if (Event_IsRed(*event)) state.m_red.insert(event->type());
  ShowRedDots();
}

// Several events can have the same type.
void EventCentre_Refresh(int type) {
  const std::vector<Node> shown = UI_Find<ListView>(UI_GetPageLayerByName(kPage), "List").getItems();
  // m_red holds a type once, however many events have it, so one red event among them is enough.
  bool red = false;
  for (const EventRecord& event : Event_List()) {
    if (event->type() != type) continue;
    red |= Event_IsRed(*event);
    for (const Node& row : shown)
      if (row.getIntUserData() == event->id() && row.getInt64UserData() == type) ShowEvent(row, *event);
  }
  if (red == state.m_red.contains(type)) return;
  if (red) state.m_red.insert(type);
  else state.m_red.erase(type);
  ShowRedDots();
}
Layout Event_GetEventPanel(int place) { return rows.At(place); }
void Event_PerClear() { rows.Clear(); }

void EventCentre_Ask() { Request(EVENT_LIST_REQ, state.m_wanted); }
void EventCentre_ListCame(bool isAnswer) {
  // isAnswer is tested first, so the list after a login doesn't use up a waiting request of
  // EventCentre_Ask.
  if (isAnswer && Answered(state.m_wanted)) return Event_OpenInner();
  Event_Refresh();
}

MODULE(Events, EventCentre) {
  state = {};
  Logout_OnCleanUp(LogoutPlace::Event, Event_PerClear);
  MainMenuBar_OnTouch(MenuBar::kEvents, Event_Open);
  MainMenuBar_ShowWhen(MenuBar::kEvents, [] { return GetSenateBuildLevel() >= GetConstInt("Minimum_activity_level"); });
}
