#pragma once

// The event calendar: the events of the days around today.
void Event_CalendarOpenReq();  // requests the calendar and opens its page
void Event_CalendarOpen();
void Event_CalendarPopOpen(int id, int type);  // shows one entry, with a button that opens its event
