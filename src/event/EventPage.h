#pragma once
#include <initializer_list>
#include <string_view>
#include <vector>

#include "UISystem/UI.h"
#include "event/Event.h"
#include "event/EventData.h"

namespace protocol {
class TurntableAck;
}

// What the module of an event type needs. It registers what the event does, and refreshes its page:
//
//   void Paint(const EventPage& page) {
//     Say(page, "Hint", "LC_EVENT_Daily_recharge_btn_4");
//     for (const protocol::TurntableQuest& quest : page.data().quests->quests()) ...
//   }
//   MODULE(Events, Mission) {
//     Event_Is({SOLO_EVENT_MISSION}, {.asks = {AskQuests, AskDetail}, .page = "UI/Event_Mission", .paint = Paint});
//   }

// Values of EventPage::cause for a refresh without a message of the event. kAmountsChanged: the player's items, resources or
// packs have changed, or there is another reason, such as the end of a countdown.
enum : int { kPageOpened = 0, kAmountsChanged = -1 };

// An open page of an event.
class EventPage : public Page {
 public:
  EventPage(const Page& page, int type, int cause) : Page(page), type(type), cause(cause) {}
  const int type;   // of the event
  const int cause;  // the command whose message changed the data, or a value above

  const EventData& data() const { return Event_Data(type); }
  EventRecord event() const { return Event_GetSimpleEventInfo(type); }
  zgame::DataRow row() const { return Event_Row(type); }  // the event's texts and pictures
};
using EventPaint = void (*)(const EventPage& page);

void Event_PaintPoints(const EventPage& page);  // in Points.cpp
void Event_RankOpenInner(int type);             // in Ranks.cpp
void Event_ShowDrawn(const protocol::TurntableAck& won);

// What an event type does. The defaults are those of an event in which the player earns points.
struct EventKind {
  std::vector<EventAsk> asks = {AskDetail};  // sent in this order; the page opens after all responses except those of Later
  std::string_view tooEarly{};               // a text key: the tip if the event hasn't opened yet; nothing is requested then
  std::string_view page = "UI/Event_Champion";        // the layout; its header is filled automatically (see Event_ShowHead)
  EventPaint paint = Event_PaintPoints;               // refreshes the rest of the page after each change
  void (*open)(int type) = nullptr;                   // opens something else instead of `page`
  void (*showRanks)(int type) = Event_RankOpenInner;  // opens the ranks that the player has requested
  void (*drawn)(const protocol::TurntableAck& won) = Event_ShowDrawn;
  bool (*hasReward)(int type) = nullptr;  // returns whether something can be claimed, for the red dot
  void (*listed)(int type) = nullptr;     // runs when a received list contains the event, and when the server starts it
  void (*stopped)(int type) = nullptr;    // runs when the server stops the event
  void (*came)(int type) = nullptr;       // runs after each change of the event's data, even without an open page
};
void Event_Is(std::initializer_list<int> types, const EventKind& kind);
const EventKind& Event_KindOf(int type);
bool Event_HasReward(int type);

// Opens a page of the event. If it is already open, it is only refreshed.
void EventPage_Open(int type);                                             // the main page
void EventPage_Open(std::string_view layout, int type, EventPaint paint);  // another page
void EventPage_Refresh(int type, int cause = kAmountsChanged);
void EventPage_Close(int type);  // closes all pages of the event
// Requests the data of open pages again if their event has restarted. With ofAll, it does so for all open pages, because
// messages may have been lost.
void EventPage_ListCame(bool ofAll);

// Fills the header of a page. All controls are optional: Title and Name (both show the event's name), Banner, Icon, Knife
// (replaces the icon for the alliance knife events), Short, the button Help and the panel Time.
void Event_ShowHead(const Node& parent, int type);
void Event_ShowLook(const Node& parent, int type);  // the same controls except Time
// Fills a panel with Title, TimeLeft and Plate. It counts down until the event opens, until it ends, or until its rewards
// expire. To show what comes next, atEnd must refresh the panel.
void Event_ShowTime(const Node& panel, const EventTimes& times, Action atEnd = {});
