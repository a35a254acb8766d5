/*
 * Draws a page of item rows with two sides of five tabs, where one number in the state holds both
 * the side and the tab. ShopBag_Refresh rebuilds the list for such a number, and ShopBag_SetPanel
 * fills a single row. Reports of changed items are collected by ShopBag_RefreshFromC and painted
 * together in PaintChanged. If a recipient is set, the same page serves to choose a gift: the list
 * is filtered, and the rows hand the recipient on to Click_Use and Click_Get.
 */
#include "shopbag/ShopBag.h"

#include <set>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemRow.h"
#include "UISystem/KeptRows.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Session.h"
#include "event/festival/Flower.h"
#include "event/quests/DiamondDiscount.h"
#include "host/AccountData.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"
#include "shopbag/Gifts.h"
#include "shopbag/SignInBoxes.h"
#include "shopbag/UseItem.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/ui_bag";
// The number of entries that a tab starts with, and that ShowMore adds each time.
constexpr int K_STEP_COUNT = 20;

struct State {
  int m_curPageIndex = 1;  // 1 to 5: the player's items; 6 to 10: the goods of the shop
  // Limits the entries that are examined, not the visible rows. Entries that IsOffered rejects
  // count too, so fewer rows may appear.
  int m_curPageMaxCount = K_STEP_COUNT;
  Recipient m_to;
  KeptRows m_rows{kPage, "Row"};

  // One message may change thousands of items. So the pages refresh only once, in the next frame.
  std::set<int> m_changedTabs;
  bool m_flowersChanged = false;
  // Not 0 while PaintChanged is pending, which keeps further changes from scheduling it again.
  int m_refreshSchedule = 0;  // 0 for none
} state;

Page Bag() { return UI_GetPageLayerByName(kPage); }
bool AreGoods(int list) { return list > K_MAX_PAGEINDEX; }
// List 8 is tab 3 of the goods, list 3 is tab 3 of the player's items.
int TabOf(int list) { return AreGoods(list) ? list - K_MAX_PAGEINDEX : list; }
// The result is empty if the shop doesn't sell the item; ShowPrice then hides the button.
zgame::DataRow Goods(const zgame::DataRow& item) { return GetGameData(DataFileShop, item.GetChar("ItemID")); }

bool HasNewItems() {
  for (int tab = 1; tab <= K_MAX_PAGEINDEX; ++tab)
    if (GetAccountData().ShopBag_HasNewItem(tab)) return true;
  // Waiting boxes count even if their item has already been seen.
  return ShopBag_HasSignInBox();
}

// ---- The tabs. Red dots mark new items, but not while the player chooses a gift.

bool IsTabRed(int tab) {
  // Showing a tab marks its items as seen, so the current tab needs no dot for them. The tab of
  // the sign-in boxes keeps its dot as long as a box waits.
  const bool shown = tab == state.m_curPageIndex;
  if (state.m_to || AreGoods(state.m_curPageIndex)) return false;
  return (tab == kSignInBoxTab && ShopBag_HasSignInBox()) || (!shown && GetAccountData().ShopBag_HasNewItem(tab));
}

void PaintMarks() {
  // Comes before the check for the page, because the button in the main menu needs its dot even if
  // the bag doesn't exist.
  ShopBag_CheckRedPoint();
  const Page page = Bag();
  if (!page) return;
  const bool goods = AreGoods(state.m_curPageIndex);
  Show(UI_GetNode(page, "Side1"), "Mark", !goods);
  Show(UI_GetNode(page, "Side2"), "Mark", goods);
  // The tabs have no dots on the side of the goods, so there the button of the other side tells of
  // new items.
  Show(UI_GetNode(page, "Side1"), "Red", goods && !state.m_to && HasNewItems());
  for (int tab = 1; tab <= K_MAX_PAGEINDEX; ++tab) {
    const Node button = UI_GetNode(page, "Tab" + std::to_string(tab));
    Show(button, "Mark", tab == TabOf(state.m_curPageIndex));
    Show(button, "Red", IsTabRed(tab));
  }
}

void WireTabs(const Page& page) {
  for (const int side : {kBagItems, kBagGoods})
    OnTouch(page, "Side" + std::to_string(side), [side] {
      if (AreGoods(state.m_curPageIndex) != (side == kBagGoods)) ShopBag_ChangeType(side);
    });
  for (int tab = 1; tab <= K_MAX_PAGEINDEX; ++tab) {
    const std::string name = "Tab" + std::to_string(tab);
    Say(page, name, "LC_STORE_Button" + std::to_string(tab));
    OnTouch(page, name, [tab] {
      ShopBag_ChangeIndex(tab);
      // Uses the index from the state, not the tab, which lacks the side: Tab3 on the side of the
      // goods means list 8.
      ShopBag_Refresh(state.m_curPageIndex);
    });
  }
}

// ---- The list

// Returns the items that an event allows as gifts. Empty if every item that can be given is allowed.
std::set<int> EventGifts() {
  std::set<int> gifts;
  if (!state.m_to.eventType) return gifts;
  const std::string& items = GetGameData(DataFileEventClient, state.m_to.eventType).GetChar("Gift_display");
  // "12#34#" gives 12 and 34, since empty pieces are skipped.
  for (const std::string& item : Split(items, '#'))
    if (!item.empty()) gifts.insert(ToInt(item));
  return gifts;
}

bool IsOffered(int itemID, bool goods, const std::set<int>& gifts) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemID);
  if (!item) return false;
  // Whether something can be given depends on the side: for goods the row of the shop decides, for
  // owned items the row of the item.
  if (state.m_to && (goods ? Goods(item) : item).GetInt("INT_Gift") <= 0) return false;
  // With a main level of 10, an item of level 15 is hidden unless the player owns at least one.
  if (item.GetInt("INT_Level") > Util_GetMainLevel() && Util_GetItemCount(itemID) <= 0) return false;
  return gifts.empty() || gifts.contains(itemID);
}

void ShowMore() {
  state.m_curPageMaxCount += K_STEP_COUNT;
  // Doesn't jump to the top, so the player can go on from the same place in the list.
  ShopBag_Refresh(state.m_curPageIndex, false);
}

void AddMoreRow(ListView items) {
  const Layout row = UI_AddRow(items, UI_GetNode(Bag(), "More"));
  Say(row, "More", "LC_COMMON_Ui_More");
  OnTouch(row, "More", ShowMore);
  // Scrolling to the end does the same as the button. ShopBag_Refresh removes this listener before
  // it fills the list again.
  items.addEventListener([](const ScrollView&, int event) {
    if (event == UISCROLLVIEW_SCROLL_TO_BOTTOM) ShowMore();
  });
}
}  // namespace

void ShopBag_Refresh(int list, bool jumpTop) {
  const Page page = Bag();
  if (!page) return;
  const std::vector<int> entries = GetAccountData().ShopBag_GetItemIDs(list);
  // A gift is chosen from the complete list, so the row for more never appears then.
  const int most = state.m_to ? INT_MAX : state.m_curPageMaxCount;
  const int taken = std::min(static_cast<int>(entries.size()), most);
  const std::set<int> gifts = EventGifts();
  ListView items = UI_GetListView(page, "Items");
  items.removeAllItems();
  // Removes the listener of the previous fill. Otherwise a list that is now complete would still
  // try to load more at its end.
  items.addEventListener({});
  for (int i = 0; i < taken; ++i) {
    if (!IsOffered(entries[i], AreGoods(list), gifts)) {
      // The list hides this item, so the player can't remove its red dot.
      if (!state.m_to && page.isVisible()) GetAccountData().SetProItemSeen(entries[i]);
      continue;
    }
    // The place counts entries, not visible rows: if the first entry is hidden, the first visible
    // row has place 2. A kept row may have shown another item, so the next line fills it again.
    const Layout row = state.m_rows.At(i + 1);
    ShopBag_SetPanel(!AreGoods(list), row, entries[i]);
    items.pushBackCustomItem(row);
  }
  // With 45 entries and a limit of 20, the row for more appears. After two steps the limit is 60,
  // all 45 are taken and the row is gone.
  if (taken < static_cast<int>(entries.size())) AddMoreRow(items);
  if (jumpTop) items.jumpToTop();
  Say(page, "Empty", state.m_to ? "LC_COMMON_Give_gift_title" : "LC_ALERT_not_have_itemtype");
  // Counts the row for more as well, so the text stays hidden while there are entries left to
  // load.
  Show(page, "Empty", items.getItemsCount() == 0);
  // Must come last, because filling the rows marks items as seen and so changes the dots.
  PaintMarks();
}

// Selects without drawing the list; the caller refreshes it afterwards. The side comes from the
// current index, not from the argument: on the side of the goods both 3 and 8 lead to 8, on the
// other side both lead to 3.
void ShopBag_ChangeIndex(int list) {
  state.m_curPageIndex = TabOf(list) + (AreGoods(state.m_curPageIndex) ? K_MAX_PAGEINDEX : 0);
  state.m_curPageMaxCount = K_STEP_COUNT;
  PaintMarks();
}

void ShopBag_ChangeType(int side) {
  if (side == kBagGoods && state.m_to && !ShopBag_Send_IsUnlocked()) return Tip("LC_ALERT_Need_vip_to_give");
  const int tab = TabOf(state.m_curPageIndex);
  // The side must change before ShopBag_ChangeIndex, which keeps the side it finds. From list 3 to
  // the goods, this sets 8, and the call then keeps 8 and resets the limit.
  state.m_curPageIndex = side == kBagGoods ? tab + K_MAX_PAGEINDEX : tab;
  ShopBag_ChangeIndex(tab);
  ShopBag_Refresh(state.m_curPageIndex);
}

// ---- A row

namespace {
void ShowOwned(const Layout& row, const zgame::DataRow& item, const zgame::CProItem& held) {
  const int itemID = held.GetItemID();
  const bool waits = item.GetInt("INT_OpType") == ITEM_OP_SIGNIN_BOX && ShopBag_HasSignInBox();
  Show(row, "New", held && (held.GetIsNew() || waits));
  // Comes after the mark is set from GetIsNew, so the player still sees the mark on a row that is
  // filled for the first time. A hidden bag leaves the items unseen.
  if (Bag().isVisible()) GetAccountData().SetProItemSeen(itemID);
  Say(row, "OwnLabel", "LC_COMMON_Own");
  Write(row, "Owned", Short(held.GetItemCnt()));
  Show(row, "OwnLabel", bool(held));
  Show(row, "Owned", bool(held));
}

// Shows the button to use the item, or to give it away. Some items can only be given away.
void ShowUse(const Layout& row, const zgame::DataRow& item, int itemID) {
  const int use = item.GetInt("INT_Use");
  const Button button = UI_GetButton(row, "Use");
  Say(row, "Use", state.m_to ? "LC_COMMON_sent_gift_button" : "LC_COMMON_Use");
  // When giving, the button needs no check of its own, because IsOffered has already left out what
  // can't be given.
  button.setVisible(state.m_to || use == 1 || use == 2);
  button.setEnabled(itemID != kDragonItem || GetAccountData().GetCurrentViewServerID() == Util_GetDragonBattleServerID());
  button.addTouchEventListener([itemID, to = state.m_to] { Click_Use(itemID, to); });
}

void ShowPrice(const Layout& row, const zgame::DataRow& goods, int itemID) {
  const double factor = Event_UseDiamondDiscount(false, bool(state.m_to));
  Show(row, "Get", bool(goods));
  Say(UI_GetNode(row, "Get"), "Caption", "LC_COMMON_Get");
  // The fraction is dropped: a price of 255 with a factor of 0.9 gives 229.5 and shows 229.
  Write(UI_GetNode(row, "Get"), "Price", ShopBag_PriceStr(GetIntPartOfNumber(goods.GetInt("INT_ShopPrice") * factor)));
  Write(row, "Discount", "-10% off");
  Show(row, "Discount", factor != 1);
  OnTouch(row, "Get", [itemID, to = state.m_to] { Click_Get(itemID, to); });
}
}  // namespace

Layout ShopBag_GetPanel(int place) { return state.m_rows.Get(place); }

void ShopBag_SetPanel(bool owned, const Layout& row, int itemID) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemID);
  if (!item) return;
  // ShopBag_GetPanelByItem finds the row by this number.
  row.setIntUserData(itemID);
  const bool hasPreview = !item.GetChar("Box_Preview").empty();
  UI_ShowItem(row, {itemID}, {.icon = "Icon", .name = "Name", .tells = hasPreview});
  UI_ShowRichText(UI_GetNode(row, "Description"), GetGameTextChar(item.GetChar("STR_LC_D")), {.size = 18});
  Show(row, "Preview", hasPreview);
  if (!owned) return ShowPrice(row, Goods(item), itemID);
  const zgame::CProItem held = GetAccountData().GetProItemById(itemID);
  ShowOwned(row, item, held);
  Show(row, "Use", bool(held));
  if (held) ShowUse(row, item, itemID);
}

std::string ShopBag_PriceStr(int64_t price) {
  if (price <= 0) return "";
  if (price >= 1000) return Short(price);
  std::string text = std::to_string(price);
  // 5 becomes three spaces and "5", 250 becomes one space and "250". The subtraction is unsigned
  // and would wrap for more than four digits, which the return for 1000 and above rules out.
  return text.insert(0, 4 - text.size(), ' ');
}

// ---- Opening and refreshing

void ShopBag_Open(const Recipient& to, int side) {
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderUI, true);
  if (!page) return;
  page.addSubFlag(EUIWidgetFlag_HideUnderPage);
  // Must be set before the list is filled, since the filter, the dots and the buttons all read it.
  state.m_to = to;
  state.m_curPageIndex = 1;
  // Hides the page instead of closing it, so other functions check isVisible and not just whether
  // the page exists.
  OnTouch(page, "Back", [] { Bag().setVisible(false); });
  OnTouch(page, "Diamonds", MaiMenuBar_ClickDiamondShop);
  Say(page, "Title", to ? "LC_MAIL_Sent_Gift_Tittle" : "LC_COMMON_Ui_Items");
  Say(page, "Side1", to ? "LC_OTHER_File_Button2" : "LC_OTHER_lackres_item_title");
  Say(page, "Side2", "LC_STORE_Button11");
  WireTabs(page);
  ShopBag_RefreshDiamond();
  Resources_Changed.on(page, ShopBag_RefreshDiamond);
  // Comes before the list is filled, because items count as seen only if the page is visible.
  page.setVisible(true);
  // Goods can be bought as a gift only for a member of the same alliance and once sending is
  // unlocked. In other cases, and for gifts from home, the bag starts with the player's own items.
  const bool onlyOwned = to && (to.home || !Union_IsSameAlliance(to.allianceID) || !ShopBag_Send_IsUnlocked());
  ShopBag_ChangeType(onlyOwned ? kBagItems : side);
}

void ShopBag_RefreshDiamond() {
  if (const Page page = Bag())
    Write(UI_GetNode(page, "Diamonds"), "Diamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
}

static void PaintChanged() {
  // Cleared first, so that a change reported from here on schedules a new pass.
  state.m_refreshSchedule = 0;
  // Empties the set even if the bag is hidden; ShopBag_Open fills the list again anyway. The side
  // is ignored, so a change in tab 3 also refreshes list 8.
  const bool shown = std::exchange(state.m_changedTabs, {}).contains(TabOf(state.m_curPageIndex));
  if (shown && Bag().isVisible()) ShopBag_Refresh(state.m_curPageIndex, false);
  if (std::exchange(state.m_flowersChanged, false)) ShopBag_FlowerBagRefresh();
  PaintMarks();
}
void ShopBag_RefreshFromC(int tab, int itemID) {
  state.m_changedTabs.insert(tab);
  state.m_flowersChanged |= EventFlower_IsFlower(itemID);
  if (!state.m_refreshSchedule) state.m_refreshSchedule = AddSchedule(PaintChanged, 0, 0);
}

// Searches the rows now in the list. The result is empty if the item is filtered out or not loaded
// yet.
Layout ShopBag_GetPanelByItem(int itemID) {
  for (const Node& row : UI_Find<ListView>(Bag(), "Items").getItems())
    if (row.getIntUserData() == itemID) return Layout(row);
  return {};
}

// Repaints a single row in place, without rebuilding the list or moving it.
void ShopBag_PanelRefresh(int tab, int itemID) {
  if (EventFlower_IsFlower(itemID)) ShopBag_FlowerBagRefresh();
  const Layout row = ShopBag_GetPanelByItem(itemID);
  if (row && tab == TabOf(state.m_curPageIndex)) ShopBag_SetPanel(!AreGoods(state.m_curPageIndex), row, itemID);
}

void ShopBag_CheckRedPoint() { MenuButton_Mark(MenuBar::kBag, HasNewItems()); }

void ShopBag_InitData() { GetAccountData().ShopBag_ItemInit(K_MAX_PAGEINDEX); }
void ShopBag_Clear() { state.m_rows.Clear(); }

MODULE(Features, ShopBag) {
  // Must come before the reset, which would lose the ID and leave the pending call running.
  RemoveSchedule(state.m_refreshSchedule);
  state = {};
  Logout_OnCleanUp(LogoutPlace::ShopBag, ShopBag_Clear);
  MainMenuBar_OnTouch(MenuBar::kBag, [] { ShopBag_Open({}, kBagItems); });
}
