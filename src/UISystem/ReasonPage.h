#pragma once
#include <cstdint>
#include <string_view>

#include "host/Action.h"

// Why something is refused, and until when (server time in milliseconds, 0: nobody knows).
void CommUIFunc_PopupReasonParamErrorCodePage(std::string_view reason, std::string_view detail = {}, int64_t until = 0);
// A notice of two texts. It stays open until the operation closes it ("UI/ErrorCode_ReasonParam").
void CommUIFunc_PopupTwoInfoMessageWindow(std::string_view title, std::string_view first, std::string_view second,
                                          Action confirm = {});
