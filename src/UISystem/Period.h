#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/Action.h"

// How long something lasts: a panel's "TimeLeft" counts down to the end, its "Bar" fills from begin to end, its "Title"
// says what ends; a panel has those of them that it needs. Moments are server time in milliseconds.
//   const bool runs = UI_ShowPeriod(panel, event->begin(), event->end(), "LC_EVENT_Time_Activity_End", AskForNextRound);
// False once it is over: then no time is left, and the operation for its end doesn't run, or a page that asks the server
// there would ask without end.
bool UI_ShowPeriod(const Node& panel, int64_t begin, int64_t end, std::string_view titleKey = {}, Action atEnd = {});

// A ring in a place of its own fills from begin to end. None is seen before and after: false.
bool UI_ShowRing(const Node& place, int64_t begin, int64_t end);
