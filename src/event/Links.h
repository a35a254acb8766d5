#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"
#include "host/DataManager.h"

// Where an event leads, by its row in EventClientData: to other events ("event#305") or by jump commands ("openherohall").
std::vector<std::string> Event_Links(const zgame::DataRow& row);
void Event_ShowLink(const Button& button, std::string_view link);

// To an event: only while that one is listed, with its name. And a jump.
void SetGotoEvent(const Button& button, std::string_view link);
void SetJumpBtn(const Button& button, std::string_view link);
