/*
 * Builds the frame with three tabs that the titan equipment pages share, and the first of those
 * pages, the list of equipment to forge. Choosing a position fills m_shown with equipment IDs and
 * rebuilds the list, which then grows in batches as the player scrolls to its end. The choice, the
 * IDs and the row count live in one static state, which is cleared when the page closes. Changes
 * of items or titans redraw the rows without sorting them again, so a row keeps its place while
 * the page is open.
 */
#include "Titan/EquipBag.h"

#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Titan/EquipForge.h"
#include "Titan/EquipLooks.h"
#include "Titan/EquipShop.h"
#include "Titan/EquipSuit.h"
#include "Titan/EquipWarehouse.h"
#include "Titan/Roster.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "host/ListContents.h"

using zgame::DataRow;

// ---- The three pages

namespace {
// The entries must stand in the order of the tab enum, since a tab's index is its value minus
// kTitanForge: kTitanShop is 102, so it takes entry 102 - 101 = 1.
constexpr struct {
  const char *page, *name;
} kTabs[] = {{"UI/Titan_Equipment_ForgeList", "LC_EQUIP_Titan_Title_16"},
             {"UI/Titan_Equipment_ExchangeShop", "LC_EQUIP_Titan_Title_15"},
             {"UI/Titan_Equipment_Warehous", "LC_OTHER_Storeroom_Title"}};
constexpr const char* kPage = kTabs[0].page;
}  // namespace

// The three pages carry the same tab buttons, numbered from 1 in their widget names. Each button
// captures its own tab, and a touch on the tab that is already open does nothing, so the page
// isn't rebuilt. `tab` must be one of the three enum values, because it is used as an index
// without a check.
Page TitanEquipBag_Open(int tab) {
  for (int other = kTitanForge; other <= kTitanWarehouse; ++other)
    if (other != tab) UI_ClosePageLayerByName(kTabs[other - kTitanForge].page);
  const Page page = UI_OpenAnew(kTabs[tab - kTitanForge].page);
  Say(page, "PageTitle", kTabs[tab - kTitanForge].name);
  for (int i = kTitanForge; i <= kTitanWarehouse; ++i) {
    const std::string number = std::to_string(i - kTitanForge + 1);
    Say(page, "Tab" + number, kTabs[i - kTitanForge].name);
    Show(page, "TabMark" + number, i == tab);
    OnTouch(page, "Tab" + number, [=] {
      if (i != tab) TitanEquipBag_ChangeTab(i);
    });
  }
  return page;
}

// The forge page opens with its default arguments here, so a player who leaves it and returns by
// the tabs sees all positions, and a selected series is gone.
void TitanEquipBag_ChangeTab(int tab) {
  switch (tab) {
    case kTitanForge: return TitanEquipBag_Forge_OpenPage();
    case kTitanShop: return TitanEquipBag_Shop_OpenPage();
    case kTitanWarehouse: return TitanEquipBag_Warehouse_OpenPage();
  }
}
void TitanEquipBag_CloseForge() { UI_ClosePageLayerByName(kPage); }
void TitanEquipBag_CloseShop() { UI_ClosePageLayerByName(kTabs[kTitanShop - kTitanForge].page); }
void TitanEquipBag_CloseWareHouse() { UI_ClosePageLayerByName(kTabs[kTitanWarehouse - kTitanForge].page); }

// ---- The page of equipment that can be forged

namespace {
constexpr int kPositions = 4;
constexpr size_t kRowsAtOnce = 8;  // a row has many widgets, so more rows are added only when the player scrolls

struct State {
  int m_position = 0;
  std::map<int, int> m_series;  // equipment ID by position; empty if no series is selected
  std::vector<int> m_shown;     // equipment IDs, sorted when the position is selected
  size_t m_rows = 0;            // the number of rows in the list
} state;

// Returns the number of the equipment's materials of which the player has enough.
int CompletenessOf(int equipId) {
  // Counts kinds of material, not pieces: with 5 of 5 needed of one and 2 of 3 of another, the
  // result is 1. A material without a row in the item table counts as missing.
  int complete = 0;
  for (const ItemCount& material :
       GetItemList(GetGameData(DataFileTitanEquipment, equipId).GetChar("Equipment_Composition")))
    complete += GetGameData(DataFileItem, material.id) && Util_GetItemCount(material.id) >= material.count;
  return complete;
}

// Position 0 stands for all positions. A selected series takes the place of the full list: its
// pieces come in the order of their positions, not by completeness, and a position that the series
// lacks gives an empty list. Setting m_rows to 0 makes the refresh start again with one batch.
void ChoosePosition(int position) {
  state.m_position = position;
  state.m_rows = 0;
  state.m_shown.clear();
  for (const auto& [place, equip] : state.m_series)
    if (position == 0 || place == position) state.m_shown.push_back(equip);
  if (state.m_series.empty())
    for (const TitanEquipKind& kind : TitanEquipBag_Forge_GetEquipsByPos(position)) state.m_shown.push_back(kind.equipID);
  TitanEquipBag_Forge_RefreshForgePage();
}

void ShowMaterials(const Node& row, const DataRow& equip) {
  const auto materials = GetItemList(equip.GetChar("Equipment_Composition"));
  // The loop runs over the marks in the layout, not over the materials, so marks beyond the last
  // material are hidden and materials beyond the last mark have none.
  for (size_t i = 0; const Node mark = UI_Find(row, "Material" + std::to_string(i + 1)); ++i)
    mark.setVisible(i < materials.size() && GetGameData(DataFileItem, materials[i].id) &&
                    Util_GetItemCount(materials[i].id) >= materials[i].count);
}

// Adds a line for each bonus of the equipment and its series.
void ShowLines(const Layout& row, int equipId) {
  const EquipLines lines = TitanEquip_Lines(equipId);
  const Node first = UI_GetNode(row, "Bonus");
  const double height = first.getContentSize().height;
  double y = first.getPositionY();
  // "Bonus" serves as the template: each line is a clone of it, placed one text height below the
  // line before, first the piece's own bonuses and then those of the series.
  const auto add = [&](const AttributeText& line) {
    const Text text = UI_GetCloneText(first);
    text.setString(line.name + " " + line.value);
    text.setPositionY(y);
    text.setVisible(true);
    row.addChild(text);
    y -= height;
  };
  std::ranges::for_each(lines.buffs, add);
  std::ranges::for_each(lines.series, add);
}

void AddRow(const Page& page, int equipId) {
  constexpr Numbered<const char*, 3> kCrewTips{
      {"LC_COMMON_TitanEquip_Camp_tipas_1", "LC_COMMON_TitanEquip_Camp_tipas_2", "LC_COMMON_TitanEquip_Camp_tipas_3"}};
  const DataRow equip = GetGameData(DataFileTitanEquipment, equipId);
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  const int owned = TitanMain_GetEquipCountByID(equipId), crew = equip.GetInt("LineupID");
  UI_ShowTitanEquip(row, equipId);
  UI_GetText(row, "Name").setTextColor(CommUIFunc_GetTextQualityColor(equip.GetInt("Quality")));
  OnTouch(row, "Crew", [=] {
    if (kCrewTips[crew]) Tip(kCrewTips[crew]);
  });
  Show(row, "Crew", crew > 0);
  ShowLines(row, equipId);
  ShowMaterials(row, equip);
  Say(row, "OwnText", owned > 0 ? "LC_HERO_Hero_Information_1" : "LC_HERO_Hero_Information_2");
  Write(row, "Owned", owned > 0 ? std::to_string(owned) : "");
  Say(row, "Forge", "LC_OTHER_Forging_Button");
  OnTouch(row, "Forge", [=] { TitanEquipmentForge_OpenPage(equipId); });
}
}  // namespace

bool TitanEquipBag_Forge_SortByComplete(const TitanEquipKind& one, const TitanEquipKind& other) {
  // The larger key comes first: more complete materials, then higher quality, then the higher ID.
  // The ID settles ties, so the order doesn't depend on the order of the input.
  const auto key = [](const TitanEquipKind& kind) {
    return std::tuple(CompletenessOf(kind.equipID), kind.quality, kind.equipID);
  };
  return key(one) > key(other);
}
// Gives the same order as TitanEquipBag_Forge_SortByComplete, but counts the materials once for
// each kind instead of at each comparison. Keys (2, 3, 10), (3, 1, 7) and (2, 4, 5) come out as
// equipment 7, 5, 10. The pointers refer to `kinds`, which must therefore outlive the loop that
// copies the result.
TitanEquipKinds TitanEquipBag_Forge_GetEquipsByPos(int position) {
  const TitanEquipKinds kinds = position > 0 ? TitanMain_GetEquipsByPos(position) : TitanMain_GetAllEquip();
  std::vector<std::tuple<int, int, int, const TitanEquipKind*>> keyed;
  for (const TitanEquipKind& kind : kinds)
    keyed.emplace_back(CompletenessOf(kind.equipID), kind.quality, kind.equipID, &kind);
  std::ranges::sort(keyed, std::greater());
  TitanEquipKinds sorted;
  for (const auto& entry : keyed) sorted.push_back(*std::get<3>(entry));
  return sorted;
}

void TitanEquipBag_Forge_Reset() { state = {}; }

void TitanEquipBag_Forge_OpenPage(int position, std::map<int, int> series) {
  const Page page = TitanEquipBag_Open(kTitanForge);
  TitanEquip_AskForList(page);
  UI_SetCloseListener(page, TitanEquipBag_Forge_Reset);
  Say(page, "Series", "LC_OTHER_Special_Equipment_Title");
  OnTouch(page, "Series", TitanEquipmentSuit_OpenPage);
  Say(page, "PositionsTitle", "LC_OTHER_Screen_Button");
  for (int i = 0; i <= kPositions; ++i)
    OnTouch(page, "Position" + std::to_string(i), [=] {
      if (i != state.m_position) ChoosePosition(i);
    });
  UI_GetListView(page, "List").addEventListener([](const ScrollView&, int event) {
    if (event == UISCROLLVIEW_SCROLL_TO_BOTTOM) TitanEquipBag_Forge_RefreshForgePageList();
  });
  // The close listener clears the state, so the series is stored only once the page is open. A
  // reset run by an earlier copy of the page can't wipe it then.
  state.m_series = std::move(series);
  ChoosePosition(position);
  Titans_Changed.on(page, TitanEquipBag_Forge_RefreshForgePage);
  Items_Changed.on(page, TitanEquipBag_Forge_RefreshForgePage);
}

// Keeps the order, and at least as many rows as the list had before.
void TitanEquipBag_Forge_RefreshForgePage() {
  const Page page = UI_GetPageLayerByName(kPage);
  // This check also protects the loop below: without the page no rows are added, and m_rows could
  // never reach `seen`.
  if (!page) return;
  for (int i = 0; i <= kPositions; ++i) Show(page, "PositionMark" + std::to_string(i), i == state.m_position);
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, state.m_shown);
  list.removeAllItems();
  // After 16 rows, two batches are added again; after a new choice `seen` is 0 and the loop adds
  // one batch. It ends because `seen` can't exceed the size of m_shown: ChoosePosition sets m_rows
  // to 0 whenever it replaces the IDs.
  const size_t seen = std::exchange(state.m_rows, 0);
  do TitanEquipBag_Forge_RefreshForgePageList();
  while (state.m_rows < seen);
}

void TitanEquipBag_Forge_RefreshForgePageList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // m_rows is also the index of the next ID to show. With 20 IDs the list grows to 8, 16 and 20
  // rows, and further calls add nothing.
  for (size_t added = 0; added < kRowsAtOnce && state.m_rows < state.m_shown.size(); ++added)
    AddRow(page, state.m_shown[state.m_rows++]);
}

MODULE(Features, TitanEquipBag) { state = {}; }
