#include "chat/Send.h"

#include "outside/NotAvailable.h"

bool Chat_Send(const ChatTarget&, const std::string&, const Share&) {
  NotAvailable(__func__);
  return false;
}
