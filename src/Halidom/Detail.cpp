#include "Halidom/Detail.h"

#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"

void Halidom_SortHalidomData() { zgame::Note(__func__); }

MODULE(Features, HalidomDetail) { OnClosedByBackKey("UI/Ui_Halidom_Detail", Halidom_SortHalidomData); }
