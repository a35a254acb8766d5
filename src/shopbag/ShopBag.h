#pragma once
#include <cstdint>
#include <string>

#include "UISystem/Widgets.h"

// The bag: what the player owns and, on its second side, what the shop sells. Here he uses, gives and buys.

// Whom a gift is for. With nobody the player uses and buys for himself.
struct Recipient {
  int64_t userID = 0;
  std::string name;
  int allianceID = 0;
  bool home = false;  // the bag goes away once the gift is on its way
  int eventType = 0;  // an event that says what can be given
  explicit operator bool() const { return userID != 0; }
};

enum : int { kBagItems = 1, kBagGoods };  // its sides
constexpr int K_MAX_PAGEINDEX = 5;        // the tabs of each

void ShopBag_Open(const Recipient& to = {}, int side = kBagGoods);
void ShopBag_ChangeType(int side);
void ShopBag_ChangeIndex(int list);  // a tab, or one of the lists 1 to 10: those of the player's items, then the goods
void ShopBag_Refresh(int list, bool jumpTop = true);
void ShopBag_RefreshDiamond();
void ShopBag_InitData();  // the host reads from its tables what is for sale
constexpr int ShopBag_GetMaxPageIndex() { return K_MAX_PAGEINDEX; }

// Its rows, by place, are kept and used again until the logout.
Layout ShopBag_GetPanel(int place);
Layout ShopBag_GetPanelByItem(int itemID);
void ShopBag_SetPanel(bool owned, const Layout& row, int itemID);
void ShopBag_PanelRefresh(int tab, int itemID);
void ShopBag_Clear();

std::string ShopBag_PriceStr(int64_t price);  // as wide as four digits
void ShopBag_CheckRedPoint();                 // of the bag's button in the main menu bar
