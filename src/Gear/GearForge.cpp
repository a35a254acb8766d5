#include "Gear/GearForge.h"

#include "outside/DiamondShop.h"
#include "outside/NotAvailable.h"
#include "protobuf/shop2.pb.h"

void GearForge_OpenPage(int gearID) { NotAvailable("GearForge_OpenPage " + std::to_string(gearID)); }

int GearForge_FindPackForMonSuit(int packKind) {
  return DiamondShop_ChoosePack([=](const protocol::IAPPackageInfo& pack) { return pack.kind() == packKind; });
}
