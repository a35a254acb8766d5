/*
 * Fills one page whose three tabs list the player's gear, runes or materials. The chosen tab, the
 * two filters and the rune on the side panel live in one shared state. A tap on a tab or a rune
 * changes that state and then calls Gear_RefreshCurrViewBagPage, which rebuilds the list from it.
 * Gear and runes go through the same cell template, while materials use the general item list. The
 * filter pages only write the state and leave the repainting to the storeroom.
 */
#include "Gear/Storeroom.h"

#include "Enum/Cmd.h"
#include "Gear/Forge.h"
#include "Gear/GearLooks.h"
#include "Gear/GodLevel.h"
#include "Gear/Replace.h"
#include "Gear/RunePanel.h"
#include "Gear/RuneSets.h"
#include "Gear/Runes.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ItemUse.h"
#include "UISystem/KeptRows.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/GearSystem.h"
#include "host/ListContents.h"
#include "outside/Material.h"
#include "protobuf/common.pb.h"

using protocol::RuneInfo;
using zgame::CGear;

namespace {
constexpr char kPage[] = "UI/Gear_Bag";
constexpr int kMaterialSubType = 802;  // INT_SubType of the materials
constexpr int kAll = -1;               // no filter
// The numbers start at 1 because they are also the ends of node names such as "Tab1" and
// "TabMark1", and kTabs is read at the number minus one.
enum { kGearTab = 1, kRuneTab, kMaterialTab };
KeptRows gearRows(kPage, "Cells"), runeRows(kPage, "Cells");

struct State {
  int m_currViewBagPage = kGearTab;
  // Each filter is kAll or a type counted from 1: up to 6 for gear, up to 3 for runes.
  int m_bagFilterType = kAll, m_runeBagFilterType = kAll;
  int64_t m_shownRune = 0;  // the rune on the panel; 0 for none
} state;

// Also called with an empty CGear for cells that have room but no gear.
void ShowGearCell(const Node& cell, const CGear& gear) {
  ShowGear(cell, gear);
  // Must follow ShowGear, so that the two marks end up hidden while a filter is on, whatever
  // ShowGear did with them.
  for (const char* mark : {"Forge", "Upgrade"})
    if (Gear_GetFilterON()) Show(cell, mark, false);
  // Keeps only the ID, because `gear` refers to a list that is gone once the tab has been painted.
  cell.addTouchEventListener([id = gear.GetProtoID()] { Gear_RuneInfoREQ(id); });
}
void ShowGearIcon(const Node& icon, const CGear& gear) { Util_SetGearIcon(icon, gear.GetGearData(), true); }

// A position of 0 means that the rune isn't in any gear. A tap stores the rune's ID and repaints
// the whole page, which also fills the panel.
void ShowRuneCell(const Node& cell, const RuneInfo& rune) {
  ShowRune(UI_GetNode(cell, "Icon"), rune.id(), rune.quality());
  Show(cell, "Worn", rune.pos() != 0);
  cell.addTouchEventListener([uuid = rune.uuid()] {
    state.m_shownRune = uuid;
    Gear_RefreshCurrViewBagPage();
  });
}
void ShowRuneIcon(const Node& icon, const RuneInfo& rune) { ShowRune(icon, rune.id(), rune.quality()); }

// Shows the player's gear or runes in `room` cells. If `roomItem` isn't 0, the last row shows up to four things that don't
// fit, and a button that uses or buys this item to get more room.
template <class Thing>
void ShowCells(const Page& page, KeptRows& rows, const std::vector<Thing>& things, int room, int roomItem,
               void (*showCell)(const Node&, const Thing&), void (*showIcon)(const Node&, const Thing&)) {
  const ListView list = UI_GetListView(page, "List");
  constexpr int kMaxCells = 2000;  // protects against a wrong number from the server
  // Stands in for the missing thing in free cells. It ends with this call, so a showCell function
  // may keep copies of its values but no reference to it.
  const Thing nothing{};
  const int count = static_cast<int>(things.size());
  // A negative number gives no cells. Things past the limit get no cell of their own.
  room = std::clamp(room, 0, kMaxCells);
  for (int i = 0; i < room; ++i) {
    const Node cell = rows.AddCell(list, i);
    // The icon is cleared before showCell draws the new one; the other way round, the new icon
    // would be lost.
    ClearIcon(UI_GetImageView(cell, "Icon"));
    // With 3 things and room for 5, cells 0 to 2 react to taps, and cells 3 and 4 show `nothing`
    // and don't.
    cell.setTouchEnabled(i < count);
    showCell(cell, i < count ? things[i] : nothing);
  }
  if (!roomItem) return;
  const Layout locked = UI_AddRow(list, UI_GetNode(page, "Locked"));
  // With room for 50 and 52 things, Icon1 and Icon2 show things 50 and 51, and the loop ends
  // there.
  for (int i = 0; i < 4 && room + i < count; ++i)
    showIcon(UI_GetNode(locked, "Icon" + std::to_string(i + 1)), things[room + i]);
  Say(locked, "Unlock", "LC_OTHER_Unlock_Tips");
  OnTouch(locked, "Unlock", [=] { MessageBoxItem_Create(roomItem, [=] { Util_UseAndBuyItem(roomItem, 1); }); });
}

// With a filter on, the room is the number of matches, so there are neither free cells nor the
// locked row. Without one, the room is the size of the bag, and the locked row offers more.
void ShowGearTab(const Page& page) {
  constexpr int kRoomItem = 801;
  const std::vector<CGear> gear = Gear_GetGearList();
  const bool filtered = Gear_GetFilterON();
  ShowCells(page, gearRows, gear, filtered ? int(gear.size()) : Gear_GetGearBagSize(), filtered ? 0 : kRoomItem,
            ShowGearCell, ShowGearIcon);
  // An empty bag without a filter shows its free cells instead of this message.
  Show(page, "None", filtered && gear.empty());
  Say(page, "None", "LC_OTHER_Equip_Filter_Tips");
}
// Follows the same rule as the gear tab, but with its own kept rows, the rune capacity as the room
// and another item to extend it.
void ShowRuneTab(const Page& page) {
  constexpr int kRoomItem = 18901;
  const std::vector<RuneInfo> runes = Gear_GetRuneList();
  const bool filtered = Gear_GetRuneFilterON();
  ShowCells(page, runeRows, runes, filtered ? int(runes.size()) : Rune_GetRuneCap(), filtered ? 0 : kRoomItem, ShowRuneCell,
            ShowRuneIcon);
  Show(page, "None", filtered && runes.empty());
  Say(page, "None", "LC_OTHER_Equip_Filter_Tips");
}
// Materials have no capacity and no filter, so an empty bag is enough to show the message.
void ShowMaterialTab(const Page& page) {
  const ItemList materials = GetBag(kMaterialSubType);
  UI_ShowItems(UI_GetListView(page, "List"), UI_GetNode(page, "Items"), materials, {.icon = "Icon"});
  Show(page, "None", materials.empty());
  Say(page, "None", "LC_OTHER_Material_Acquisition_Tips");
}

// The tabs share the nodes "List" and "None", so each `show` function has to set both.
struct Tab {
  const char* title;
  void (*show)(const Page& page);
};
// The order must match the tab numbers: kGearTab is 1 and uses the first entry.
constexpr Tab kTabs[] = {{"LC_OTHER_Equipment_Title", ShowGearTab},
                         {"LC_OTHER_Rune_Title", ShowRuneTab},
                         {"LC_OTHER_Material_Title", ShowMaterialTab}};

// Forgets the rune on the panel, so that it doesn't stay open over another tab.
void ChooseTab(int tab) {
  state.m_currViewBagPage = tab;
  state.m_shownRune = 0;
  Gear_RefreshCurrViewBagPage();
}

// Opens a page with a button for each type. A tap sets the filter at once; a second tap clears it.
void OpenFilter(const char* name, const std::vector<std::string_view>& types, int& filter) {
  const Page page = UI_OpenAnew(name, "LC_OTHER_Equipment_Filter_Title");
  // Kept by the touch handlers after this call, so it takes the number of types by value. `filter`
  // is kept by reference and must outlive the page; the callers pass members of `state`.
  const auto mark = [=, &filter, count = int(types.size())] {
    for (int type = 1; type <= count; ++type) Show(page, "Chosen" + std::to_string(type), type == filter);
  };
  for (int type = 1; type <= static_cast<int>(types.size()); ++type) {
    Say(page, "Type" + std::to_string(type), types[type - 1]);
    OnTouch(page, "Type" + std::to_string(type), [=, &filter] {
      // If the filter is 3, a tap on 3 sets kAll and a tap on 2 sets 2.
      filter = filter == type ? kAll : type;
      mark();
    });
  }
  mark();
  Say(page, "Ok", "LC_COMMON_Ok");
  UI_CloseOnTouch(page, "Ok");  // the storeroom refreshes when it is on top again
}

// The message carries the new number of cells in its `id` field. It is stored before Gear_Changed,
// so that whoever reacts reads the new size.
void Gear_UpdateBagSize(const protocol::SingleInt32& size) {
  Gear_SetGearBagSize(size.id());
  Gear_Changed();
}
}  // namespace

// Starts on the gear tab with no rune on the panel, but leaves both filters as they were last set.
void Gear_SwithToBag() {
  state.m_currViewBagPage = kGearTab;
  state.m_shownRune = 0;
  const Page page = OpenGearPage(kPage);
  // One button serves two tabs: the handler reads the tab at the time of the tap. The refresh
  // hides the button on the material tab, which has no filter page.
  UI_SetButton(page, "Filter", "FilterText", "LC_OTHER_Filter_Tips",
               [] { state.m_currViewBagPage == kGearTab ? Gear_OpenBagFilterPage() : Gear_OpenRuneBagFilterPage(); });
  UI_SetButton(page, "Sets", "SetsText", "LC_OTHER_Special_Equipment_Title", [] { RuneOpenSetType(false); });
  UI_SetButton(page, "Source", "SourceText", "LC_OTHER_Source_Acquisition_Tips",
               [] { Material_SingleMain_NormalItem(kMaterialSubType); });
  OnTouch(UI_GetNode(page, "RunePanel"), "Close", [] {
    state.m_shownRune = 0;
    Gear_RefreshCurrViewBagPage();
  });
  PaintWithGear(page, Gear_RefreshCurrViewBagPage);
}

// Does nothing while the page is closed, so other code may call it at any time.
void Gear_RefreshCurrViewBagPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Gear_RefreshBagGodInfo();
  const int current = state.m_currViewBagPage;
  for (int tab = kGearTab; tab <= kMaterialTab; ++tab) {
    const std::string number = std::to_string(tab);
    Say(page, "Tab" + number, kTabs[tab - 1].title);
    OnTouch(page, "Tab" + number, [=] { ChooseTab(tab); });
    Show(page, "TabMark" + number, tab == current);
  }
  Show(page, "Filter", current != kMaterialTab);
  Show(page, "Sets", current == kRuneTab);
  Show(page, "Source", current == kMaterialTab);
  const ListView list = UI_GetListView(page, "List");
  // The tab and both filters identify what the list holds. The rune on the panel isn't among them,
  // so a tap on a rune leaves this description unchanged.
  SetContents(list, {current, state.m_bagFilterType, state.m_runeBagFilterType});
  list.removeAllItems();
  kTabs[current - 1].show(page);
  const Node panel = UI_GetNode(page, "RunePanel");
  // The rune is looked up again at each refresh, so the panel shows its present data, and an empty
  // rune once it is gone.
  ShowRunePanel(panel, Rune_GetRuneByProtoID(state.m_shownRune));
  Say(panel, "BuffTitle", "LC_OTHER_Equipment_Addition_Title");
}

int Gear_GetCurrViewBagPage() { return state.m_currViewBagPage; }
// The tab number outlives the page, so this may pass the test with the page closed; the refresh
// then returns early.
void Gear_RefreRuneBag() {
  if (state.m_currViewBagPage == kRuneTab) Gear_RefreshCurrViewBagPage();
}

// The names are added in the order of their types, from 1 to 6, because OpenFilter takes the place
// in the list as the type.
void Gear_OpenBagFilterPage() {
  std::vector<std::string_view> types;
  for (int type = 1; type <= 6; ++type) types.push_back(g_gearTypeInfo[type].name);
  OpenFilter("UI/Gear_BagFilter", types, state.m_bagFilterType);
}
// The place of a name is the rune type here too: 1, 2 or 3.
void Gear_OpenRuneBagFilterPage() {
  OpenFilter("UI/Gear_RuneFilter", {"LC_EQUIP_Oracle_Weapon", "LC_EQUIP_Oracle_Body_Armor", "LC_EQUIP_Oracle_Jewelry"},
             state.m_runeBagFilterType);
}
bool Gear_GetFilterON() { return state.m_bagFilterType != kAll; }
bool Gear_GetRuneFilterON() { return state.m_runeBagFilterType != kAll; }
std::vector<CGear> Gear_GetGearList() {
  return Gear_GetFilterON() ? GetGearSystem().GetGearListByPos(state.m_bagFilterType) : GetGearSystem().GetGearList();
}
// Returns a copy in both cases, although Rune_GetRuneList gives a reference, so the result doesn't
// change with the player's runes.
std::vector<RuneInfo> Gear_GetRuneList() {
  return Gear_GetRuneFilterON() ? Rune_GetRuneByPos(state.m_runeBagFilterType) : Rune_GetRuneList();
}
bool Gear_GetRuneFilteON() { return false; }

// The size is a property of the gear system and not part of `state`, so resetting this module
// doesn't touch it.
int Gear_GetGearBagSize() { return GetGearSystem().GetProperty().GetInt("CellNum"); }
void Gear_SetGearBagSize(int count) { GetGearSystem().GetProperty().SetInt("CellNum", count); }
std::vector<int> Gear_GetGearMatList() {
  std::vector<int> items;
  for (const ItemCount& item : GetBag(kMaterialSubType)) items.push_back(item.id);
  return items;
}

// Restores the first tab, clears both filters and the shown rune, and empties the kept rows of
// both tabs.
MODULE(Features, GearStoreroom) {
  state = {};
  gearRows.Clear();
  runeRows.Clear();
  HANDLE(UPDATE_EQUIP_CELL, Gear_UpdateBagSize);
}
