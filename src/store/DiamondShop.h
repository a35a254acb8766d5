#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/Waiting.h"
#include "host/Held.h"

namespace protocol {
class IAPListInfo;
class IAPPackageInfo;
}  // namespace protocol
namespace zgame {
class Cjson;
}

// The shop for packs that cost real money. GameLogic_IapListReq requests the list of packs, and the response opens the shop.
// The variables g_IAPJump... select the pack that it shows first.

extern Held<protocol::IAPListInfo> g_IAPListInfo;          // the packs of the shop, in its order
extern Held<protocol::IAPPackageInfo> g_onlyOneIapInfo;    // a pack that is offered alone
extern Held<protocol::IAPPackageInfo> g_pushLevelIapInfo;  // a pack offered for the player's new level
extern bool g_pushLevelShow;
extern std::map<std::string, std::string> g_IAPListPrice;  // prices as texts from the app store, by product ID
extern std::vector<int> g_FirstPayRewardItems;             // extra rewards for the first purchase; empty after it

extern int g_IAPJumpIndex;                  // the index of a pack on its tab, starting at 0; -1 for none
extern int g_IAPJumpKind;                   // a kind of pack; 0 for none
extern int g_IAPJumpEventType;              // the event type of a pack; 0 for none
extern Wanted g_shopWanted, g_packsWanted;  // pending lists: to open the shop, or only to refresh it
extern bool g_needQuery;                    // true: requests the list again after a quick reconnect

void MainMenuBar_SetForceTypeDiamondShop(int subscribe);                     // selects the tab whose packs have this value
std::vector<Held<protocol::IAPPackageInfo>> MainMenuBar_GetIapListByType();  // returns the packs of the selected tab
// Selects the tab of the first matching pack. Returns the index of the pack there, starting at 0, or -1 if there is none.
int DiamondShop_ChoosePack(const std::function<bool(const protocol::IAPPackageInfo&)>& wanted);
int GearForge_FindPackForMonSuit(int packKind);  // like DiamondShop_ChoosePack, for a pack of this kind
bool DiamondShop_Sells(int packKind);            // returns whether the shop has a pack of this kind
// Opens the shop at the first pack of this kind. If there is none, shows the tip. Returns whether the shop will open.
bool DiamondShop_GoTo(int packKind, const char* tipKey);
bool MainMenuBar_GetDailyFreeGiftStatus(int packageType);  // returns whether a pack of this type is left

void MainMenuBar_OpenDiamondShop();
void MaiMenuBar_ClickDiamondShop();  // called when the player taps the button for diamonds or packs
void MainMenuBar_OpenGodsDetail(const protocol::IAPPackageInfo& package, bool blocked = false);  // blocked: can't be bought
void MainMenuBar_OpenOnePushPacket(const protocol::IAPPackageInfo& package);

void MaiMenuBar_IAPListPrice(const zgame::Cjson& skuDetails);  // stores the prices from the app store
void MaiMenuBar_IAPPRivilegeReq();
void MaiMenuBar_IAPPRivilegeRefresh();
bool MaiMenuBar_IAPActivePrivilege();  // returns whether the player has an active monthly card

void ClearIAPInfo();  // called at a logout
