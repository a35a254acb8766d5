#include "Halidom/Buffs.h"
#include "Halidom/Treasures.h"
#include "core/Module.h"
#include "gamestate/DeviceEvents.h"

// The page of all treasures.
MODULE(Features, HalidomMainPage) {
  OnClosedByBackKey("UI/Ui_Halidom_Main", [] {
    Halidom_ClearData();
    m_lotterygain = false;
    Haildom_ClearFilterType();
    EventGotoType();
  });
}
