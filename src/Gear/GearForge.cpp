#include "Gear/GearForge.h"

#include <algorithm>

#include "protobuf/shop2.pb.h"
#include "ui/DiamondShop.h"
#include "ui/NotAvailable.h"

void GearForge_OpenPage(int gearID) {
  NotAvailable("GearForge_OpenPage " + std::to_string(gearID));
}

int GearForge_FindPackForMonSuit(int packKind) {
  const auto isOfKind = [=](const auto& pack) { return pack.kind() == packKind; };
  const auto pack = std::ranges::find_if(g_IAPListInfo->list(), isOfKind);
  if (pack == g_IAPListInfo->list().end()) return -1;
  MainMenuBar_SetForceTypeDiamondShop(pack->subscribe());
  const auto tab = MainMenuBar_GetIapListByType();
  return static_cast<int>(std::ranges::find_if(tab, [&](const auto& held) { return isOfKind(*held); }) - tab.begin());
}
