#pragma once

// The quests of the week.
void Event_TaskNewOpen();
void Event_TaskNewRefresh();
