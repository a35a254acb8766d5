#pragma once
#include <string_view>

namespace protocol {
class IAPPackageInfo;
}

// Purchases with real money, from the list of packs to the confirmed receipt. Payments start in store/Packs.h. The server
// grants the items once per receipt.

// Requests the list of packs. The response opens the diamond shop, or only refreshes the list if `opensShop` is false. If
// this edition sells nothing, shows a tip and returns false.
bool GameLogic_IapListReq(bool opensShop = true);
void Purchase_AskForPacks();  // requests the list in the background: features need it before the shop opens

// Registers what a feature does after each purchase, mostly of its own packs. Call it in the MODULE:
//   Purchase_On("GoldenAge", [](const protocol::IAPPackageInfo& bought) { ... });
void Purchase_On(std::string_view feature, void (*take)(const protocol::IAPPackageInfo& bought));
