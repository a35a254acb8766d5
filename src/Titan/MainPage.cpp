/*
 * Runs the titans' main page, with tabs for own titans, titans not yet owned and stored items. The
 * state holds what the player has chosen; buttons change it and then call Titan_RefreshMainPage,
 * which hides all parts and lets the function of the current tab show and fill its own. Changes of
 * titans, items or packs lead to the same refresh. So the functions of the tabs rely on hidden
 * parts and empty titan lists, and shouldn't be called on their own.
 */
#include "Titan/MainPage.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Titan.h"
#include "Titan/Detail.h"
#include "Titan/EquipShop.h"
#include "Titan/Equipment.h"
#include "Titan/Growth.h"
#include "Titan/Looks.h"
#include "UISystem/Attention.h"
#include "UISystem/Banners.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "gamestate/TaskJump.h"
#include "gamestate/Ways.h"
#include "host/ListContents.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/titan3.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/Titan_main";
// The values match the numbers in the names of the tab buttons, so they start at 1, while kTabs is
// read at i - 1.
enum : int { kOwn = 1, kNotOwn, kStorage };
// The bags are numbered 26 to 30, for the buttons Bag1 to Bag5. kBagNames needs one name for each.
constexpr int kFirstBag = 26, kBags = 5;
constexpr const char* kTabs[] = {"LC_HERO_Hero_Information_1", "LC_HERO_Hero_Information_2", "LC_HERO_Hero_Storeroom_Title"};
constexpr const char* kBagNames[] = {"LC_COMMON_Upgrade", "LC_HERO_Evolution_buff1", "LC_HERO_Evolution_button1",
                                     "LC_HERO_Skill_Paging", "LC_COMMON_Other"};
constexpr const char* kOrders[] = {"LC_HERO_PowerSort", "LC_COMMON_Titan_Select1", "LC_COMMON_Titan_Select2",
                                   "LC_COMMON_Titan_Select3"};

// What the player has chosen on the page. It is kept apart from the rest of the state because each
// opening resets it, while the awakening must survive that.
struct View {
  int m_tab = kOwn, m_bag = kFirstBag;
  TitanOrder m_order = TitanOrder::ByQuality;
};
struct State {
  View m_view;
  int m_awakening = 0;  // the titan that is being awakened or marches; 0 for none
} state;

void OpenDetail(int titanId) {
  // The worn equipment is requested before the page opens, and only for own titans once the
  // senate's level allows equipment.
  if (Titan_Get(titanId).own && TitanEquip_IsOpen()) TitanMain_ReqWearByTitanID(titanId);
  TitanDetail_OpenTitan(titanId);
}

void ShowState(const Node& card, const Titan& titan) {
  constexpr Color kRunning{59, 198, 54}, kWarning{241, 44, 44};
  // A start time means that a repair is running. It takes precedence over the damage, so a broken
  // titan under repair shows the green text.
  const bool repairing = titan.info->prog().progstart() > 0;
  Show(card, "Damaged", titan.own && (repairing || titan.info->brokenstatus() > 0));
  Say(card, "DamagedText", repairing ? "LC_COMMON_Reapairing" : "LC_COMMON_Titan_Broken_Title");
  UI_GetText(card, "DamagedText").setTextColor(repairing ? kRunning : kWarning);
  Show(card, "Level", titan.own);
  UI_FloatMark(UI_GetNode(card, "LevelUp"), TitanDetail_SubTabShowLevelUpTips(titan));
  Show(card, "RedPoint", TitanDetail_SubTabShowStarUpTips(titan));
}

void ShowPieces(const Node& card, const Titan& titan) {
  // Composing a titan costs the pieces of its first star, and the button sends the same request as
  // a star upgrade. With a cost of 30, a player holding 12 sees "12/30" and no button; from 30 on,
  // the button appears.
  const ItemCount cost = Titan_CostOfStar(titan, 1).pieces;
  const int64_t held = Util_GetItemCount(cost.id);
  Show(card, "Pieces", !titan.own);
  Write(card, "Pieces", std::to_string(held) + "/" + std::to_string(cost.count));
  Show(card, "Compose", !titan.own && held >= cost.count);
  Say(card, "Compose", "LC_OTHER_Synthesis_Button");
  OnTouch(card, "Compose", [id = titan.id()] { TitanDetail_AskForStar(id); });
}

// Appends a card per titan. `place` is counted on by the caller's variable, so a second list
// continues behind the first. Titans without a row are skipped before it advances, which leaves no
// gap.
void AddCards(const Page& page, const ListView& list, const TitanList& titans, size_t& place) {
  constexpr int kRed = 6;
  for (const Titan& titan : titans) {
    if (!titan.row) continue;
    const Node card = UI_AddCell(list, UI_GetNode(page, "Cards"), place++);
    UI_ShowTitan(card, titan);
    Titan_KeepEffect(UI_GetNode(card, "Glow"), titan.row.GetInt("Type") == kRed ? "Fx_RedCard_Glow.bin" : "");
    ShowState(card, titan);
    ShowPieces(card, titan);
    // Captures the ID and not the titan, because the tap comes after the list in this loop may be
    // gone.
    OnTouch(card, "Detail", [id = titan.id()] { OpenDetail(id); });
  }
}

void ShowOwn(const Page& page) {
  // Sorting comes first, because the list taken below is shown in the order that it has at that
  // moment.
  Titan_SortOwnList(state.m_view.m_order);
  const TitanList ready = Titan_GetReadyToComposeList(), own = Titan_GetOwnList();
  const bool none = ready.empty() && own.empty();
  Show(page, "Sort");
  Show(page, "Guide", none);
  Say(page, "GuideText", "LC_COMMON_Titan_Go_Get");
  Say(page, "GoToLibrary", "LC_COMMON_Position");
  Show(page, "Titans", !none);
  size_t place = 0;
  // Both lists share one view and one counter, so the titans that can be composed come before the
  // owned ones.
  for (const TitanList* list : {&ready, &own}) AddCards(page, UI_GetListView(page, "Titans"), *list, place);
}

// ---- Banners above the titans that the player doesn't own: for packs and for the current awakening

constexpr int kAwakening = 3;

// Builds a banner from a clone of the page's "Pack". The kind selects the text, counted from 1,
// and also what "Go" does. A pack of 0 means that there is nothing to buy. If the titan isn't in
// the table, the banner keeps the look of the template.
Layout MakeBanner(const Page& page, int titanId, int kind, int pack) {
  constexpr Numbered<const char*, 3> kTexts{
      {"LC_IAP_advertising_titan_text1", "LC_IAP_advertising_titan_text2", "LC_IAP_advertising_titan_text3"}};
  const Layout banner = UI_GetCloneLayout(UI_GetNode(page, "Pack"));
  const zgame::DataRow titan = GetGameData(DataFileTitanBase, titanId);
  if (titan) {
    const int quality = titan.GetInt("Type");
    UI_GetNode(banner, "Back").setColor(g_TitanColorTab[quality][200]);
    UI_GetNode(banner, "Shade").setColor(g_TitanColorTab[quality][103]);
    UI_ShowBannerFigure(UI_GetNode(banner, "Figure"), titan.GetChar("TitanSprite"));
    Say(banner, "BannerName", titan.GetChar("Name"));
    if (const char* text = kTexts[kind]) Say(banner, "BannerText", text);
  }
  OnTouch(banner, "Go", [=] {
    if (kind == kAwakening) return Titan_LeaveFor(MainCity_Type_Library);
    // The page closes only if the shop reports success; otherwise the player stays here.
    if (pack && DiamondShop_GoTo(pack, "LC_OTHER_Bacchus_Festival_WP")) UI_ClosePageLayerByName(kPage);
  });
  return banner;
}

void ShowNotOwn(const Page& page) {
  std::vector<Layout> banners;
  for (const protocol::IAPPackageInfo& pack : g_IAPListInfo->list())
    if (pack.type() == IAP_TITAN && pack.heroid() > 0)
      banners.push_back(MakeBanner(page, pack.heroid(), pack.adherotext(), pack.kind()));
  // The awakening comes after the packs and has no pack of its own.
  if (state.m_awakening) banners.push_back(MakeBanner(page, state.m_awakening, kAwakening, 0));
  Show(page, "Banner", !banners.empty());
  UI_ShowBanners(page, banners);
  // There are two lists for the same cards, one of which leaves room for the banners. The refresh
  // has hidden and emptied both, so the unused one needs no care.
  const char* list = banners.empty() ? "Titans" : "TitansUnderBanner";
  Show(page, list);
  size_t place = 0;
  AddCards(page, UI_GetListView(page, list), Titan_GetNotOwnList(), place);
}

void ShowStorage(const Page& page) {
  Show(page, "Storage");
  // The marks count from 1: with bag 28, only BagMark3 is visible.
  for (int i = 0; i < kBags; ++i) Show(page, "BagMark" + std::to_string(i + 1), state.m_view.m_bag == kFirstBag + i);
  const ListView items = UI_GetListView(page, "Items");
  SetContents(items, {state.m_view.m_bag});
  UI_ShowItems(items, UI_GetNode(page, "ItemRow"), GetBag(state.m_view.m_bag), {.icon = "Icon"});
}

// The menu and its catcher appear together, so that a tap on the catcher can close the menu.
void ShowOrders(const Page& page, bool shown) {
  for (const char* part : {"Orders", "Catcher"}) Show(page, part, shown);
}

// Connects a button with a change of the view. The handler keeps its own copy of `choose`, because
// it runs long after this call, and the refresh then redraws the page from the changed view.
void SetButton(const Page& page, const std::string& button, const char* textKey, const std::function<void(View&)>& choose) {
  Say(page, button, textKey);
  OnTouch(page, button, [=] {
    choose(state.m_view);
    Titan_RefreshMainPage();
  });
}

void SetButtons(const Page& page) {
  for (int i = 1; i <= 3; ++i) SetButton(page, "Tab" + std::to_string(i), kTabs[i - 1], [=](View& view) { view.m_tab = i; });
  for (int i = 0; i < kBags; ++i)
    SetButton(page, "Bag" + std::to_string(i + 1), kBagNames[i], [=](View& view) { view.m_bag = kFirstBag + i; });
  // The button's number becomes the TitanOrder, so kOrders must list its texts in the order of the
  // values 1 to 4.
  for (int i = 1; i <= 4; ++i)
    SetButton(page, "Order" + std::to_string(i), kOrders[i - 1],
              [=](View& view) { view.m_order = static_cast<TitanOrder>(i); });
  // Reads the visibility at the time of the tap, so the button opens a closed menu and closes an
  // open one.
  OnTouch(page, "Sort", [=] { ShowOrders(page, !UI_GetNode(page, "Orders").isVisible()); });
  OnTouch(page, "Catcher", [=] { ShowOrders(page, false); });
  OnTouch(page, "GoToLibrary", [] { Titan_LeaveFor(MainCity_Type_Library); });
}
}  // namespace

// Only stores the order. It takes effect at the next refresh, and opening the page resets it.
void Titan_Main_SetFilter(TitanOrder order) { state.m_view.m_order = order; }
void Titan_SetCurrAwakenTitanID(const protocol::TitanAwakenEventInfo& overview) {
  // A status of TITAN_REFRESH means that no titan is being awakened, so the banner disappears with
  // the next refresh.
  state.m_awakening = overview.status() == TITAN_REFRESH ? 0 : overview.id();
}

void Titan_OpenTianMainPage() {
  if (!Titan_IsSystemAvailable()) {
    Tip("LC_COMMON_Titan_Entry_Tips");
    // The page stays closed, but the titan list is requested.
    return Packet_Cmd(TITAN_LIST_REQ);
  }
  Titan_InitTitanDataAfterSecWaveMsg();
  // Must come before the first refresh, or the page would start with the tab, bag and order of the
  // last visit.
  state.m_view = {};
  if (TitanEquip_IsOpen()) {
    TitanEquipBag_ReqShopList();
    Packet_Cmd(TITAN_EQUIP_LIST_REQ);
  }
  const Page page = UI_OpenAnew(kPage);
  UI_SetCloseListener(page, MainMenuBar_RefreshTitanBtnState);
  Say(page, "PageTitle", "LC_COMMON_Titan_Detail_Title_1");
  SetButtons(page);
  // Shows what is already known without waiting for the responses to the requests above. The
  // listeners below redraw the page when something changes.
  Titan_RefreshMainPage();
  Titans_Changed.on(page, Titan_RefreshMainPage);
  Items_Changed.on(page, Titan_RefreshMainPage);
  Packs_Changed.on(page, Titan_RefreshMainPage);
}

void Titan_RefreshMainPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  // Events and setters can lead here while the page is closed, and then there is nothing to draw.
  if (!page) return;
  const auto& [tab, bag, order] = state.m_view;
  // Everything is hidden first, so each tab only has to show its own parts and nothing remains
  // from the previous tab.
  for (const char* part : {"Sort", "Guide", "Banner", "Titans", "TitansUnderBanner", "Storage"}) Show(page, part, false);
  for (const char* name : {"Titans", "TitansUnderBanner"}) {
    const ListView list = UI_GetListView(page, name);
    SetContents(list, {tab, static_cast<int>(order)});
    // AddCards only appends, so without this each refresh would add the cards again.
    list.removeAllItems();
  }
  for (int i = 1; i <= 3; ++i) Show(page, "TabMark" + std::to_string(i), i == tab);
  for (int i = 1; i <= 4; ++i) Show(page, "OrderMark" + std::to_string(i), i == static_cast<int>(order));
  switch (tab) {
    case kOwn: return ShowOwn(page);
    case kNotOwn: return ShowNotOwn(page);
    default: return ShowStorage(page);
  }
}

MODULE(Features, TitanMainPage) {
  // Unlike opening the page, this also forgets the awakening.
  state = {};
  // The task needs a library of level 5. Below that, it leads to the library's upgrade button
  // instead.
  Task_On(TaskBy::MissionClass, 618, [] {
    if (GetBuildLevel(MainCity_Type_Library) >= 5) Titan_OpenTianMainPage();
    else GoToBuild(MainCity_Type_Library, kUpgradeButton);
  });
  MainMenuBar_OnTouch(MenuBar::kTitans, Titan_OpenTianMainPage);
  // Titans that can be composed count too, because this page is where a player without titans
  // composes the first one.
  MainMenuBar_ShowWhen(MenuBar::kTitans, [] { return Titan_GetOwnTitanCnt() + Titan_GetReadyToComposeTitanCnt() > 0; });
}
