/*
 * Binds the back key of the treasures' pages to their closing steps. Here those steps only pass
 * their own name to Note, Halidom_ListReq passes its name to NotAvailable, and m_lotterygain is
 * the one state that changes.
 */
#include "Halidom/Halidom.h"

#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

bool m_lotterygain = false;

void Halidom_ListReq(int) { NotAvailable(__func__); }
void Halidom_ClearData() { Note(__func__); }
void Haildom_ClearFilterType() { Note(__func__); }
void EventGotoType() { Note(__func__); }
void Halidom_SortHalidomData() { Note(__func__); }

MODULE(Features, Halidom) {
  m_lotterygain = false;
  OnClosedByBackKey("UI/Ui_Halidom_Main", [] {
    Halidom_ClearData();
    m_lotterygain = false;
    Haildom_ClearFilterType();
    EventGotoType();
  });
  OnClosedByBackKey("UI/Ui_Halidom_Detail", Halidom_SortHalidomData);
}
