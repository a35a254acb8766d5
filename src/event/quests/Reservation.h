#pragma once

// A new server is announced: whoever signs up for it is rewarded when it opens.
void Event_AppointmentOpenReq();
void Event_AppointmentOpen();
void Event_AppointmentRefresh();
