#pragma once
#include <cstdint>
#include <string>

#include "UISystem/Widgets.h"

// The bag shows the player's items and, on its second side, the goods of the shop. Here the player uses, gives and buys
// items.

// The receiver of a gift. Empty if the items are for the player.
struct Recipient {
  int64_t userID = 0;
  std::string name;
  int allianceID = 0;
  bool home = false;  // opens the bag with the player's own items, and hides it after the gift
  int eventType = 0;  // the event that determines what can be given; 0 for none
  explicit operator bool() const { return userID != 0; }
};

enum : int { kBagItems = 1, kBagGoods };  // the two sides of the bag
constexpr int K_MAX_PAGEINDEX = 5;        // the number of tabs on each side

void ShopBag_Open(const Recipient& to = {}, int side = kBagGoods);
void ShopBag_ChangeType(int side);
void ShopBag_ChangeIndex(int list);  // selects a tab and keeps the side; list: 1 to 5, or 6 to 10 for the tabs of the goods
void ShopBag_Refresh(int list, bool jumpTop = true);
void ShopBag_RefreshDiamond();
void ShopBag_InitData();  // makes the host read the goods from its tables
constexpr int ShopBag_GetMaxPageIndex() { return K_MAX_PAGEINDEX; }

// The rows are cached by index until the logout.
Layout ShopBag_GetPanel(int place);
Layout ShopBag_GetPanelByItem(int itemID);
void ShopBag_SetPanel(bool owned, const Layout& row, int itemID);
void ShopBag_PanelRefresh(int tab, int itemID);
void ShopBag_Clear();

std::string ShopBag_PriceStr(int64_t price);  // below 1000 padded to four characters; "" for 0
void ShopBag_CheckRedPoint();                 // refreshes the red dot on the bag's button in the main menu bar
