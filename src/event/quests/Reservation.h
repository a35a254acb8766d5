#pragma once

// A new server is announced: whoever signs up for it is rewarded when it opens.
void Event_AppointmentOpen();
