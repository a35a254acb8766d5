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

// All that a module of an event needs. It says in one place what its event does, and paints its page:
//
//   void Paint(const EventPage& page) {
//     Say(page, "Hint", "LC_EVENT_Daily_recharge_btn_4");
//     for (const protocol::TurntableQuest& quest : page.data().quests->quests()) ...
//   }
//   MODULE(Events, Mission) {
//     Event_Is({SOLO_EVENT_MISSION}, {.asks = {AskQuests, AskDetail}, .page = "UI/Event_Mission", .paint = Paint});
//   }

// Why a page is painted without news of its event.
enum : int { kPageOpened = 0, kAmountsChanged = -1 };

// An open page of an event.
class EventPage : public Page {
 public:
  EventPage(const Page& page, int type, int cause) : Page(page), type(type), cause(cause) {}
  const int type;   // of the event
  const int cause;  // the command that brought what is new, or one of the above

  const EventData& data() const { return Event_Data(type); }
  EventRecord event() const { return Event_GetSimpleEventInfo(type); }
  zgame::DataRow row() const { return Event_Row(type); }  // EventClientData: its texts and pictures
};
using EventPaint = void (*)(const EventPage& page);

void Event_PaintPoints(const EventPage& page);  // Points.h
void Event_RankOpenInner(int type);             // Ranks.h
void Event_ShowDrawn(const protocol::TurntableAck& won);

// What a type of event does. What is left out, the event centre does as with any event of points.
struct EventKind {
  std::vector<EventAsk> asks = {AskDetail};           // in this order; the page opens once all are there but the Later ones
  std::string_view tooEarly{};                        // the tip before the event begins; then nothing is asked
  std::string_view page = "UI/Event_Champion";        // its layout. The centre paints its head (see below) ...
  EventPaint paint = Event_PaintPoints;               // ... and the module the rest, again whenever anything of it changes
  void (*open)(int type) = nullptr;                   // in place of a page of its own
  void (*showRanks)(int type) = Event_RankOpenInner;  // once the ranks that the player asked for are there
  void (*drawn)(const protocol::TurntableAck& won) = Event_ShowDrawn;
  bool (*hasReward)(int type) = nullptr;  // there is something to claim: it is marked red
  void (*listed)(int type) = nullptr;     // it is in the list that has come
  void (*stopped)(int type) = nullptr;    // it has been taken from the list
  void (*came)(int type) = nullptr;       // news of it, whether or not a page shows them
};
void Event_Is(std::initializer_list<int> types, const EventKind& kind);
const EventKind& Event_KindOf(int type);
bool Event_HasReward(int type);

// One that is open already stays as the player has left it.
void EventPage_Open(int type);                                             // its own page
void EventPage_Open(std::string_view layout, int type, EventPaint paint);  // a further one
void EventPage_Refresh(int type, int cause = kAmountsChanged);
void EventPage_Close(int type);  // all of them
// Asks anew for what open pages show of events that have begun again; or of all, when news may have been lost.
void EventPage_ListCame(bool ofAll);

// The head: each of these controls where the layout has it. Close, Title (the event's name), Name (the same on the banner),
// Banner, Icon, Knife (in place of the icon of the alliance's knife), Short, Help (a button) and the panel Time.
void Event_ShowHead(const Node& parent, int type);
void Event_ShowLook(const Node& parent, int type);  // without the time
// A panel with Title, TimeLeft and Plate: until the event opens, ends or gives no awards any more.
void Event_ShowTime(const Node& panel, const EventTimes& times, Action atEnd = {});
