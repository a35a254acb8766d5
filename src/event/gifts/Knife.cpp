#include "event/gifts/Knife.h"

#include "Enum/MainCity.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

bool g_EventKnifeOpen = false;

void Knife_Open() { NotAvailable(__func__); }
void Knife_OpenCheck() { Knife_Open(); }
void Knife_RefreshDiamond() { zgame::Note(__func__); }

namespace {
// The knives are thrown in the theatre.
void GoThrow(void (*open)()) {
  if (Util_getMainCityBuildingLvByType(MainCity_Type_Treater) == 0) {
    return Tip("LC_ALERT_Jump_prompt");
  }
  UI_CloseAllPageLayerByZOrder();
  open();
}
}  // namespace

MODULE(Events, Knife) {
  g_EventKnifeOpen = false;
  Jump_On("openknife", [] { GoThrow(Knife_Open); });
  Jump_On("openfateknife", [] { GoThrow(Knife_OpenCheck); });
}
