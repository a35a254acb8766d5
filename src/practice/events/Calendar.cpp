/*
 * Answers a request for the calendar with one entry per event that ListedEvents returns, combining
 * its times with the name and description from the game's data.
 */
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
    const zgame::DataRow row = GetGameData(DataFileEventClient, event.type());
    protocol::EventCalendarInfo& entry = *calendar.add_eventlist();
    entry.set_eventtype(event.type());
    entry.set_name(row.GetChar("Name"));
    entry.set_desc(row.GetChar("Desc"));
    // Spreads the events over the colours 1 to 4 by type: type 6 gets 1 + 6 % 4 = 3.
    entry.set_colour(1 + event.type() % 4);
    entry.set_starttime(event.begintime());
    entry.set_endtime(event.begintime() + event.lasttime());
    // Other events have no rewards by rank to show, so their entry is complete without an item.
    if (!CountsPoints(event.type())) continue;
    protocol::EventInfo points;
    // The type must be set first, as DescribePoints gets nothing else that identifies the event.
    points.set_type(event.type());
    DescribePoints(points);
    if (points.rankrewards_size()) *entry.mutable_item() = points.rankrewards(0).items();
  }
  session.Send(EVENT_CALENDAR_LIST_ACK, calendar);
}
}  // namespace

ANSWERS(Calendar) { answers.Add(EVENT_CALENDAR_LIST_REQ, &SendCalendar); }

}  // namespace practice
