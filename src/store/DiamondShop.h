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

// The shop where packs are bought with real money. It opens when the server has sent the list that GameLogic_IapListReq
// asks for, at the pack that one of these names.

extern Held<protocol::IAPListInfo> g_IAPListInfo;          // all packs, in the shop's order
extern Held<protocol::IAPPackageInfo> g_onlyOneIapInfo;    // a pack on offer for itself
extern Held<protocol::IAPPackageInfo> g_pushLevelIapInfo;  // a pack offered for the player's new level
extern bool g_pushLevelShow;
extern std::map<std::string, std::string> g_IAPListPrice;  // price texts of the device's store, by product ID
extern std::vector<int> g_FirstPayRewardItems;             // what the first purchase still gives

extern int g_IAPJumpIndex;                  // the place of a pack on its tab, from 0; -1 for none
extern int g_IAPJumpKind;                   // a kind of pack; 0 for none
extern int g_IAPJumpEventType;              // the packs of an event; 0 for none
extern Wanted g_shopWanted, g_packsWanted;  // the list, to open the shop or only to know it
extern bool g_needQuery;                    // the list is asked for again after a quick reconnect

void MainMenuBar_SetForceTypeDiamondShop(int subscribe);                     // chooses the tab
std::vector<Held<protocol::IAPPackageInfo>> MainMenuBar_GetIapListByType();  // the packs of that tab
// Chooses the tab of the first pack that is wanted, and answers its place there, from 0; -1 when the shop has none.
int DiamondShop_ChoosePack(const std::function<bool(const protocol::IAPPackageInfo&)>& wanted);
int GearForge_FindPackForMonSuit(int packKind);  // the same for a pack of that kind
bool DiamondShop_Sells(int packKind);            // without a choice
// Opens the shop at the first pack of that kind. When it has none, the player gets the tip, and the answer is false.
bool DiamondShop_GoTo(int packKind, const char* tipKey);
bool MainMenuBar_GetDailyFreeGiftStatus(int packageType);  // it can still be taken

void MainMenuBar_OpenDiamondShop();
void MaiMenuBar_ClickDiamondShop();  // the touch of a diamond button
void MainMenuBar_OpenGodsDetail(const protocol::IAPPackageInfo& package, bool blocked = false);  // blocked: only to read
void MainMenuBar_OpenOnePushPacket(const protocol::IAPPackageInfo& package);

void MaiMenuBar_IAPListPrice(const zgame::Cjson& skuDetails);  // the platform has told its prices
void MaiMenuBar_IAPPRivilegeReq();
void MaiMenuBar_IAPPRivilegeRefresh();
bool MaiMenuBar_IAPActivePrivilege();  // the player has bought it and it still lasts

void ClearIAPInfo();  // a logout
