#include "UISystem/PlayerSwitches.h"

#include "host/Kept.h"

namespace {
Kept<bool> vipShown(false);  // until the first login tells
}

void Util_SetVipDisplayEnable(bool shown) { vipShown = shown; }
bool Util_IsVipDisplayEnable() { return vipShown; }
