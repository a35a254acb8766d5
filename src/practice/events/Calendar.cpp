#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

namespace practice {
namespace {
void SendCalendar(Session& session) {
  protocol::EventCalendarListInfo calendar;
  const protocol::EventListInfo list = ListedEvents(session);
  for (const protocol::SimpleEventInfo& event : list.events()) {
    if (event.type() > SOLO_EVENT_PVP) continue;
    const zgame::DataRow row = GetGameData(DataFileEventClient, event.type());
    protocol::EventCalendarInfo& entry = *calendar.add_eventlist();
    entry.set_eventtype(event.type());
    entry.set_name(row.GetChar("Name"));
    entry.set_desc(row.GetChar("Desc"));
    entry.set_colour(1 + event.type() % 4);
    entry.set_starttime(event.begintime());
    entry.set_endtime(event.begintime() + event.lasttime());
    AddItems(*entry.mutable_item(), {{EventItem(event.type()), 5}});
  }
  session.Send(EVENT_CALENDAR_LIST_ACK, calendar);
}
}  // namespace

ANSWERS(Calendar) { answers.Add(EVENT_CALENDAR_LIST_REQ, &SendCalendar); }

}  // namespace practice
