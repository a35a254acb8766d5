#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"
#include "host/DataManager.h"

// Returns the links of an event from its row in EventClientData: to other events ("event#305") or jump commands
// ("openherohall").
std::vector<std::string> Event_Links(const zgame::DataRow& row);
void Event_ShowLink(const Button& button, std::string_view link);

// SetGotoEvent shows the button with the name of the event, but only if that event is in the list. SetJumpBtn always shows
// it.
void SetGotoEvent(const Button& button, std::string_view link);
void SetJumpBtn(const Button& button, std::string_view link);
