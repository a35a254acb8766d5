#include "Halidom/Treasures.h"

#include "core/Module.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

bool m_lotterygain = false;

void Halidom_ListReq(int) { NotAvailable(__func__); }
void Halidom_ClearData() { zgame::Note(__func__); }
void EventGotoType() { zgame::Note(__func__); }

MODULE(Features, HalidomTreasures) { m_lotterygain = false; }
