#pragma once
#include "event/EventPage.h"

// Shows the quests of an event in rows of three: the daily quests, then challenges, which each start at their own time. A
// tap claims a completed quest and opens the details of any other that has started. The panel has the list "List" and the
// templates Daily, Group (both with a Title and a TimeLeft), None, and Quests and NotYet (with three cells each).
//
// A claimed quest is stamped first. A second later, the grid is filled again: a daily quest disappears, a challenge moves to
// the end.
void QuestGrid_Show(const EventPage& page, const Node& panel);
Node QuestGrid_Cell(const Node& panel, int quest);  // null if the quest isn't shown

void QuestDetail_Open(int type, int quest);  // shows what the quest requires, with a button that goes there
