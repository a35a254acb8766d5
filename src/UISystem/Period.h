#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/Action.h"

// Shows how long something lasts. In the panel, "TimeLeft" counts down to the end, "Bar" fills from begin to end, and
// "Title" shows the text of titleKey. Each of them is optional. Times are server time in milliseconds.
//   const bool runs = UI_ShowPeriod(panel, event->begin(), event->end(), "LC_EVENT_Time_Activity_End", AskForNextRound);
// Returns false if the period has ended. `atEnd` doesn't run then: if it requests new data, each response would refresh the
// page and run it again.
bool UI_ShowPeriod(const Node& panel, int64_t begin, int64_t end, std::string_view titleKey = {}, Action atEnd = {});

// Fills a ring from begin to end. Returns false and hides the place if the period has ended.
bool UI_ShowRing(const Node& place, int64_t begin, int64_t end);
