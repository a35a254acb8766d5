#pragma once
#include <string_view>

namespace protocol {
class IAPPackageInfo;
}

// Packs that are bought with real money, from the shop's list to the receipt that the store may forget. Payments begin in
// store/Packs.h; the server gives the goods for the store's receipt, once.

// Asks for the store's packs. The answer opens the diamond shop, unless only what is shown shall be up to date.
bool GameLogic_IapListReq(bool opensShop = true);
void Purchase_AskForPacks();  // quietly, after each login: features know what the shop sells before the player opens it

// What a feature does when the player has bought something, most often a pack of its own. It says so as it loads:
//   Purchase_On("GoldenAge", [](const protocol::IAPPackageInfo& bought) { ... });
void Purchase_On(std::string_view feature, void (*take)(const protocol::IAPPackageInfo& bought));
