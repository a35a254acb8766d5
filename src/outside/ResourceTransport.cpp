/*
 * Both opening functions ignore their arguments and pass their own names to NotAvailable. The
 * refresh function only passes its name to Note.
 */
#include "outside/ResourceTransport.h"

#include "UISystem/NotAvailable.h"
#include "host/Log.h"

using zgame::Note;

void ResourceTransportOpenPage(int64_t, const std::string&, int, int, int) { NotAvailable(__func__); }
void ResourceTransportOpenPageForEventTransport(int, const std::string&, const std::string&, const std::vector<int>&, int,
                                                int, bool) {
  NotAvailable(__func__);
}
void ResourceTransport_RefreshPageNtf() { Note(__func__); }
