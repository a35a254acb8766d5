#pragma once
#include <cstdint>
#include <string_view>

#include "host/Action.h"

// Shows why something is refused, with a countdown to `until` (server time in milliseconds; 0 for no countdown).
void CommUIFunc_PopupReasonParamErrorCodePage(std::string_view reason, std::string_view detail = {}, int64_t until = 0);
// Shows a notice with two texts. If `confirm` is set, it must close the page "UI/ErrorCode_ReasonParam" itself.
void CommUIFunc_PopupTwoInfoMessageWindow(std::string_view title, std::string_view first, std::string_view second,
                                          Action confirm = {});
