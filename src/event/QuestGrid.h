#pragma once
#include "event/EventPage.h"

// The quests of an event, three to a row: those of the day, then challenges, each of which begins at a time of its own. What
// is done is claimed with a touch, and any other tells what it asks for. The panel has a list List and the templates Daily,
// Group (both with a Title and a TimeLeft), None, Quests and NotYet, with three cells each.
//
// When a reward comes, its quest is stamped, and the others stay where they are until the server tells what has changed.
void QuestGrid_Show(const EventPage& page, const Node& panel);
Node QuestGrid_Cell(const Node& panel, int quest);  // none where it isn't shown

void QuestDetail_Open(int type, int quest);  // what it asks for, and the way there
