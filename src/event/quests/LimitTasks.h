#pragma once

// Tasks that the server counts and rewards by itself, some of them only a few times.
void Event_TaskConstellationOpen();
void Event_TaskConstellationRefresh();
