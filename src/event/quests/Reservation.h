#pragma once

// The sign-up for a new kingdom. Players who sign up get a reward.
void Event_AppointmentOpen();
