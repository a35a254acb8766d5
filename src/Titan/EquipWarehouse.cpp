/*
 * Shows the player's pieces, drawings or materials as a grid of cells, filtered and sorted. Each
 * refresh collects the contents anew from the stored pieces or the item counts, so changes
 * elsewhere need only a call to TitanEquipBag_Warehouse_RefreshListView. The filter pages work on
 * a selection of their own, which replaces the active filter only on Confirm. Opening or closing
 * the warehouse resets the kind and both filters.
 */
#include "Titan/EquipWarehouse.h"

#include "Enum/DataFile.h"
#include "Titan/EquipBag.h"
#include "Titan/EquipInfo.h"
#include "Titan/EquipLooks.h"
#include "Titan/Roster.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "host/ListContents.h"

using protocol::TitanEquip;

namespace {
constexpr char kPage[] = "UI/Titan_Equipment_Warehous";
constexpr char kPieceFilter[] = "UI/Titan_Equipment_Filter", kItemFilter[] = "UI/Titan_Equipment_Filter_2";
constexpr int kPositions = 4, kGrades = 6;
// The first and last item ID of each kind. Both ends are included.
constexpr std::pair<int, int> kDrawings{18001, 18548}, kMaterials{17911, 17936};
// In the order of the enum that starts with kTitanPieces = 1, so the index is the kind minus 1.
constexpr const char* kKinds[] = {"LC_QUEST_Quest_type9", "LC_OTHER_Titan_Material_Title_1", "LC_OTHER_Material_Title"};

// In both fields 0 means no restriction.
struct Filter {
  int m_position = 0, m_grade = 0;
  bool operator==(const Filter&) const = default;
};
struct State {
  int m_kind = kTitanPieces;
  Filter m_filter;
  Filter m_chosen;  // the selection on the filter page, until it is confirmed
} state;

// If the constant is missing or not positive, 100 places are used, so the grid is never empty.
int Capacity() {
  constexpr int kUsual = 100;
  const int most = GetConstInt("TitanEquipMaxNumLimit");
  return most > 0 ? most : kUsual;
}

// The sort key of a piece. Pieces without a table row come last, because false sorts before true.
// The minus signs put high numbers first: series 6 gives -6 and comes before series 2 with -2. The
// piece's own ID comes last and decides between pieces of the same kind.
auto PieceKey(const TitanEquip& piece) {
  const zgame::DataRow kind = GetGameData(DataFileTitanEquipment, piece.equipid());
  return std::tuple(!kind, -kind.GetInt("Series"), -kind.GetInt("LineupID"), piece.equipid(), piece.id());
}
// Higher grades first, and within a grade the lower ID: grade 5 gives -5 and comes before grade 3
// with -3.
auto ItemKey(int item) { return std::pair(-GetGameData(DataFileItem, item).GetInt("INT_Grade"), item); }

// Works on a copy of the stored list, so filtering and sorting here don't disturb the order that
// Equipment.cpp keeps.
TitanPieces Pieces() {
  TitanPieces pieces = TitanEquipBag_Warehouse_GetEquipsByPos(
      state.m_filter.m_position,
      TitanEquipBag_Warehouse_GetEquipsByQuality(state.m_filter.m_grade, TitanMain_GetEquipList()));
  std::ranges::sort(pieces, {}, PieceKey);
  return pieces;
}

// Tries each ID of the range and keeps the items that the player has. An item appears once,
// whatever its count.
std::vector<int> Items(std::pair<int, int> range) {
  std::vector<int> items;
  for (int id = range.first; id <= range.second; ++id)
    if (Util_GetItemCount(id) > 0) items.push_back(id);
  items = TitanEquipBag_WarehouseFilter2_GetItemIDsByGrade(state.m_filter.m_grade, std::move(items));
  std::ranges::sort(items, {}, ItemKey);
  return items;
}

void ShowItem(const Node& cell, int item) {
  UI_ShowItem(cell, {item, Util_GetItemCount(item)}, {.icon = "Icon"});
  // Materials belong to no single piece of equipment, so they get the item info on the icon and no
  // "Open" button.
  if (state.m_kind == kTitanMaterials) return UI_ShowItemInfoOnTouch(UI_GetNode(cell, "Icon"), item);
  OnTouch(cell, "Open", [=] { TitanEquipInfo_OpenPage(item, kTitanEquipOfItem); });
  Show(cell, "Open");
}

// A second touch on the same mark clears it: with 3 chosen, 3 gives 0 and 5 gives 5. At most one
// value per field can be chosen.
void Toggle(int& chosen, int value) {
  chosen = chosen == value ? 0 : value;
  TitanEquipBag_WarehouseFilter_RefreshPage();
}

void OpenFilter(const char* name, bool byPosition) {
  // The page starts without a selection, even if a filter is active.
  state.m_chosen = {};
  const Page page = UI_OpenAnew(name);
  Say(page, "ConfirmText", "LC_OTHER_Screen_Button");
  // `byPosition` is part of the condition, so the loop doesn't run at all for drawings and
  // materials.
  for (int i = 1; byPosition && i <= kPositions; ++i)
    OnTouch(page, "Position" + std::to_string(i), [=] { Toggle(state.m_chosen.m_position, i); });
  for (int i = 1; i <= kGrades; ++i) OnTouch(page, "Grade" + std::to_string(i), [=] { Toggle(state.m_chosen.m_grade, i); });
  OnTouch(page, "Confirm", [=] {
    // Without a selection the button does nothing and the page stays open. An active filter is
    // removed by switching to another kind, not here.
    if (state.m_chosen == Filter()) return;
    state.m_filter = state.m_chosen;
    UI_ClosePageLayerByName(name);
    TitanEquipBag_Warehouse_RefreshListView();
  });
  TitanEquipBag_WarehouseFilter_RefreshPage();
}

void ShowGrades(const Page& page) {
  for (int i = 1; page && i <= kGrades; ++i) Show(page, "GradeMark" + std::to_string(i), i == state.m_chosen.m_grade);
}
}  // namespace

bool TitanEquipBag_SortInWarehouse(const TitanEquip& one, const TitanEquip& other) {
  return PieceKey(one) < PieceKey(other);
}
bool TitanEquipBag_Warehouse_SortItemList(int one, int other) { return ItemKey(one) < ItemKey(other); }

// This and the two filters below take the list by value and return the shortened copy. The
// caller's list keeps its contents unless it is moved in.
TitanPieces TitanEquipBag_Warehouse_GetEquipsByPos(int position, TitanPieces pieces) {
  if (position) std::erase_if(pieces, [=](const TitanEquip& piece) { return piece.pos() != position; });
  return pieces;
}
TitanPieces TitanEquipBag_Warehouse_GetEquipsByQuality(int quality, TitanPieces pieces) {
  if (quality) std::erase_if(pieces, [=](const TitanEquip& piece) { return piece.quality() != quality; });
  return pieces;
}
std::vector<int> TitanEquipBag_WarehouseFilter2_GetItemIDsByGrade(int grade, std::vector<int> items) {
  if (grade) std::erase_if(items, [=](int item) { return GetGameData(DataFileItem, item).GetInt("INT_Grade") != grade; });
  return items;
}

void TitanEquipBag_Warehouse_Reset() { state = {}; }

void TitanEquipBag_Warehouse_OpenPage() {
  const Page page = TitanEquipBag_Open(kTitanWarehouse);
  TitanEquip_AskForList(page);
  TitanEquipBag_Warehouse_Reset();
  UI_SetCloseListener(page, TitanEquipBag_Warehouse_Reset);
  for (int kind = kTitanPieces; kind <= kTitanMaterials; ++kind) {
    Say(page, "Kind" + std::to_string(kind), kKinds[kind - 1]);
    OnTouch(page, "Kind" + std::to_string(kind), [=] {
      // A touch on the current tab must not go on, because TitanEquipBag_Warehouse_SetCurPageList
      // would clear the filter.
      if (kind == state.m_kind) return;
      TitanEquipBag_Warehouse_SetCurPageList(kind);
      TitanEquipBag_Warehouse_RefreshListView();
    });
  }
  Say(page, "Filter", "LC_OTHER_Screen_Button");
  OnTouch(page, "Filter", [] {
    state.m_kind == kTitanPieces ? TitanEquipBag_WarehouseFilter_OpenPage() : TitanEquipBag_WarehouseFilter2_OpenPage();
  });
  TitanEquipBag_Warehouse_RefreshListView();
  Titans_Changed.on(page, TitanEquipBag_Warehouse_RefreshListView);
  Items_Changed.on(page, TitanEquipBag_Warehouse_RefreshListView);
}

// Also clears the filter, but not the selection on an open filter page.
void TitanEquipBag_Warehouse_SetCurPageList(int kind) {
  state.m_kind = kind;
  state.m_filter = {};
}

void TitanEquipBag_Warehouse_RefreshListView() {
  constexpr int kCells = 4;
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  for (int kind = kTitanPieces; kind <= kTitanMaterials; ++kind)
    Show(page, "KindMark" + std::to_string(kind), kind == state.m_kind);
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_kind, state.m_filter.m_position, state.m_filter.m_grade});
  list.removeAllItems();
  // Only one of the two lists is filled, depending on the kind. The loop below can therefore test
  // both for each cell without showing two things in it.
  const TitanPieces pieces = state.m_kind == kTitanPieces ? Pieces() : TitanPieces();
  const std::vector<int> items =
      state.m_kind == kTitanPieces ? std::vector<int>() : Items(state.m_kind == kTitanDrawings ? kDrawings : kMaterials);
  // Rounds the capacity up to full rows of four. The integer division must come first: 102 gives
  // 105 / 4 = 26 and then 104 places, while 100 stays 100.
  const size_t places = static_cast<size_t>((Capacity() + kCells - 1) / kCells * kCells);
  for (size_t place = 0; place < places; ++place) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Row"), place);
    if (place < items.size()) ShowItem(cell, items[place]);
    if (place >= pieces.size()) continue;
    const TitanEquip& piece = pieces[place];
    UI_ShowTitanPiece(cell, piece);
    Show(cell, "Open");
    // Copies both IDs, since `pieces` is gone when the player touches the cell.
    OnTouch(cell, "Open",
            [equip = piece.equipid(), id = piece.id()] { TitanEquipInfo_OpenPage(equip, kTitanEquipOfEquipment, id); });
  }
}

// Switches to the pieces and drops the filter, whichever kind was shown. If the page is closed,
// only the state changes, and opening the page resets that anyway.
void TitanEquipBag_Warehouse_OnDesomRefresh() {
  TitanEquipBag_Warehouse_SetCurPageList(kTitanPieces);
  TitanEquipBag_Warehouse_RefreshListView();
}
void TitanEquipBag_Warehouse_OnComondRefresh() {
  TitanEquipBag_Warehouse_SetCurPageList(kTitanDrawings);
  TitanEquipBag_Warehouse_RefreshListView();
}

void TitanEquipBag_WarehouseFilter_OpenPage() { OpenFilter(kPieceFilter, true); }
void TitanEquipBag_WarehouseFilter2_OpenPage() { OpenFilter(kItemFilter, false); }
// Refreshes both filter pages, so Toggle needn't know which one is open. A page that is closed is
// skipped.
void TitanEquipBag_WarehouseFilter_RefreshPage() {
  TitanEquipBag_WarehouseFilter_RefreshPos();
  TitanEquipBag_WarehouseFilter_RefreshGrades();
  TitanEquipBag_WarehouseFilter2_RefreshGrades();
}
void TitanEquipBag_WarehouseFilter_RefreshPos() {
  const Page page = UI_GetPageLayerByName(kPieceFilter);
  for (int i = 1; page && i <= kPositions; ++i)
    Show(page, "PositionMark" + std::to_string(i), i == state.m_chosen.m_position);
}
void TitanEquipBag_WarehouseFilter_RefreshGrades() { ShowGrades(UI_GetPageLayerByName(kPieceFilter)); }
void TitanEquipBag_WarehouseFilter2_RefreshGrades() { ShowGrades(UI_GetPageLayerByName(kItemFilter)); }

MODULE(Features, TitanEquipWarehouse) { state = {}; }
