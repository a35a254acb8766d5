#include "event/shops/Exchange.h"

#include "Enum/Cmd.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "outside/NotAvailable.h"
#include "protobuf/common.pb.h"

void Event_OpenExchangeNextList(int, int64_t) { NotAvailable(__func__); }

// The stores tell the same on their pages.
void Event_ShowEventTipsNTF(const protocol::PairValueListInt64&) {}

MODULE(Events, EventExchange) { HANDLE(EXCHANGE_TIPS_NTF, Event_ShowEventTipsNTF); }
