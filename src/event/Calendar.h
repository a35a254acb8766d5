#pragma once

// The calendar: what runs on the days around today.
void Event_CalendarOpenReq();  // asks for it; the answer opens the page
void Event_CalendarOpen();
void Event_CalendarPopOpen(int id, int type);  // one entry, and the way to its event
