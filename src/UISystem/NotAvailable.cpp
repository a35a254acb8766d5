/*
 * Logs the operation, ends the waiting state and shows a tip.
 */
#include "UISystem/NotAvailable.h"

#include "UISystem/Tips.h"
#include "core/Waiting.h"
#include "host/Log.h"

void NotAvailable(std::string_view operation) {
  zgame::Note(operation);
  WaitingConnnect_End();
  Tip("LC_COMMON_function_closed");
}
