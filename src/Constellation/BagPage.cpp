/*
 * Shows the player's constellations in a bag page, either by slot or by set, and in a second page
 * for the stars of one set. Both pages draw from one shared state that holds the filter, the
 * chosen star and the page with the detail panel. A touch changes the state and then repaints, and
 * Stars_Changed repaints too, so what is on the screen follows from the state and the current
 * lists. The paint functions return at once if their page isn't open. Closing the bag resets the
 * state.
 */
#include "Constellation/BagPage.h"

#include "Constellation/ItemInfo.h"
#include "Constellation/Panel.h"
#include "Constellation/StarBag.h"
#include "Constellation/Stars.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "host/ListContents.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
constexpr char kPage[] = "UI/Hero_Star_Bag", kSetPage[] = "UI/Hero_Star_SetBag";
constexpr int kPlaces = 6, kNoSet = -1;

// The state is reset by assigning {}, so a new field needs an initial value here that is right for
// a closed bag.
struct State {
  int m_CurrBagFilter = ENUM_FILTER_POSITION;
  int m_CurrSetBagType = ENUM_SET_BAG_TYPE_BLOCK;
  int m_CurrPosFilter = 1;
  int m_CurrViewSetID = 0;
  int64_t m_CurrChooseUUID = 0;
  int m_CurrDetailPanel = 0;  // ENUM_BAG_TYPE_... of the page that shows the panel; 0 for none
} state;

// Anything other than the set type gives the bag page.
const char* PageOf(int type) { return type == ENUM_BAG_TYPE_SET ? kSetPage : kPage; }

// Both pages can be open at once, one above the other, so the mark is updated in each that exists.
// An ID of 0 means that nothing is chosen.
void MarkChosen() {
  for (const char* name : {kPage, kSetPage})
    if (const Page page = UI_GetPageLayerByName(name))
      UI_MarkCells(UI_GetListView(page, "Stars"), [](int64_t uuid) { return uuid == state.m_CurrChooseUUID; });
}

void ShowStars(const Page& page, const Stars& stars, int type) {
  const ListView list = UI_GetListView(page, "Stars");
  // These values are what decides which rows the list shows. A new filter that changes the rows
  // belongs here too.
  SetContents(list, {type, state.m_CurrPosFilter, state.m_CurrViewSetID});
  list.removeAllItems();
  for (size_t i = 0; i < stars.size(); ++i) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "StarRow"), i);
    Star_ShowCell(cell, stars[i]);
    // The handler keeps a copy of the star's ID, because the list of stars passed in may be gone
    // when the player touches the cell.
    OnTouch(cell, "Choose", [=, uuid = stars[i].uuid()] {
      state.m_CurrChooseUUID = uuid;
      MarkChosen();
      Constellation_ShowDetailInfoPanel(type);
    });
  }
  // The cells are new after a repaint, so the mark has to be set again.
  MarkChosen();
}

// ---- Sets

// Returns the constellations in the bag and of the current hero, by set.
std::map<int, Stars> OwnedSets() {
  // The map sorts by set ID, so the owned sets appear in ascending order. Stars without a data row
  // or without a set are left out, and the same set collects stars from the bag and from the hero.
  std::map<int, Stars> sets;
  for (const Stars* stars : {&Constellation_GetEquipList(), &Hero_Hall_StarEquipList()})
    for (const StarEquip& star : *stars)
      if (const zgame::DataRow row = Star_Row(star); row && row.GetInt("Set") != kNoSet)
        sets[row.GetInt("Set")].push_back(star);
  return sets;
}
std::vector<int> OtherSets(const std::map<int, Stars>& owned) {
  std::vector<int> others;
  // The constant lists set IDs separated by '#'. With "3#1#2" and set 1 owned, the result is 2 and
  // 3.
  for (const std::string& set : Split(GetConstText("Default_Displayed_Constellation"), '#'))
    if (!owned.contains(ToInt(set))) others.push_back(ToInt(set));
  std::ranges::sort(others);
  return others;
}

void PaintSet();
void OpenSet(int set) {
  // The set ID has to be stored before PaintSet runs, because that function reads it from the
  // state.
  state.m_CurrViewSetID = set;
  const Page page = UI_OpenFullPage(kSetPage, GetGameData(DataFileStarsSet, set).GetChar("Name"));
  // A star chosen in the bag must not stay chosen here, so the choice and the panel are cleared
  // before the first paint.
  Constellation_ResetCurrChooseData();
  UI_SetCloseListener(page, [] { state.m_CurrViewSetID = 0; });
  PaintSet();
  Stars_Changed.on(page, PaintSet);
}

void ShowSet(const Node& row, const zgame::DataRow& set, int count, bool bonuses) {
  Say(row, "SetName", set.GetChar("Name"));
  UI_GetImageView(row, "SetIcon").loadTexture(set.GetChar("Icon"));
  Show(row, "SetCount", count > 0);
  Write(row, "SetCount", std::to_string(count));
  // The bonuses for 2 and 4 pieces go to the nodes Bonus2 and Bonus4. ShowSets asks for them in
  // the row layout and leaves them out for blocks.
  if (bonuses)
    for (const int pieces : {2, 4}) Write(row, "Bonus" + std::to_string(pieces), Constellation_GetSetDetailStr(pieces, set));
  // A set without stars doesn't react to the touch. Its page would be empty, and PaintSet closes
  // an empty page.
  OnTouch(row, "OpenSet", [=, id = set.GetInt("ID")] {
    if (count) OpenSet(id);
  });
}

void ShowSets(const Page& page) {
  const bool blocks = state.m_CurrSetBagType == ENUM_SET_BAG_TYPE_BLOCK;
  UI_GetButton(page, "Switch").loadTextureNormal(blocks ? "ui_button_details_small.png" : "ui_button_SwPic.png");
  const ListView list = UI_GetListView(page, "Sets");
  SetContents(list, {state.m_CurrSetBagType});
  list.removeAllItems();
  size_t index = 0;
  // The index goes up only after the set's data has been found, so an unknown ID leaves no gap
  // between the blocks.
  const auto add = [&](int id, int count) {
    const zgame::DataRow set = GetGameData(DataFileStarsSet, id);
    if (!set) return;
    const Node row =
        blocks ? UI_AddCell(list, UI_GetNode(page, "SetBlocks"), index++) : UI_AddRow(list, UI_GetNode(page, "SetRow"));
    ShowSet(row, set, count, !blocks);
  };
  // Owned sets come first with their number of stars, then the others with 0.
  const std::map<int, Stars> owned = OwnedSets();
  for (const auto& [id, stars] : owned) add(id, static_cast<int>(stars.size()));
  for (const int id : OtherSets(owned)) add(id, 0);
}

void PaintSet() {
  const Page page = UI_GetPageLayerByName(kSetPage);
  if (!page) return;
  // If the player has no star of the set, the [] adds an empty list to the temporary map, so the
  // result is empty and not an error.
  const Stars stars = Star_Sort(OwnedSets()[state.m_CurrViewSetID]);
  // When the last star of the set is gone, the page closes. While an operation is under way it
  // stays open, since the list may be empty just for the moment.
  if (stars.empty() && !Stars_IsOperating()) return UI_ClosePageLayerByName(kSetPage);
  ShowStars(page, stars, ENUM_BAG_TYPE_SET);
  Constellation_RefreshDetailInfoPanel();
}

// ---- The bag

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // The two views share one page: the list of sets with its switch, or the stars with the places.
  // Exactly one group is visible.
  const bool bySet = state.m_CurrBagFilter == ENUM_FILTER_SET;
  Show(page, "BySetMark", bySet);
  Show(page, "ByPlaceMark", !bySet);
  for (const char* part : {"Sets", "Switch"}) Show(page, part, bySet);
  for (const char* part : {"Stars", "Places"}) Show(page, part, !bySet);
  for (int place = 1; place <= kPlaces; ++place)
    Show(page, "PlaceMark" + std::to_string(place), place == state.m_CurrPosFilter);
  if (bySet) ShowSets(page);
  else ShowStars(page, Constellation_GetConsListByPos(state.m_CurrPosFilter).stars, ENUM_BAG_TYPE_NORMAL);
  Constellation_RefreshDetailInfoPanel();
}

void ChooseFilter(int filter) {
  // Touching the active filter again changes nothing, so the chosen star and its panel stay.
  if (filter == state.m_CurrBagFilter) return;
  state.m_CurrBagFilter = filter;
  Constellation_ResetCurrChooseData();
  Paint();
}

// Selects a slot and the constellation that is equipped there.
void ChoosePlace(int place) {
  state.m_CurrPosFilter = place;
  state.m_CurrChooseUUID = Constellation_GetEquippedConsByPos(place).uuid();
  // Setting the panel here opens the details of the equipped star together with the slot, without
  // a touch on a cell.
  state.m_CurrDetailPanel = ENUM_BAG_TYPE_NORMAL;
  Paint();
}
}  // namespace

// Position 0 opens the view by set. Any other value opens the view by slot with that slot and its
// equipped star selected.
void Constellation_OpenBag(int position) {
  const Page page = UI_OpenFullPage(kPage, "LC_HERO_Hero_Star");
  UI_SetCloseListener(page, Constellation_ClearBagData);
  Say(page, "BySet", "LC_HERO_Hero_Star_type");
  Say(page, "ByPlace", "LC_HERO_Hero_Star_position");
  OnTouch(page, "BySet", [] { ChooseFilter(ENUM_FILTER_SET); });
  OnTouch(page, "ByPlace", [] { ChooseFilter(ENUM_FILTER_POSITION); });
  OnTouch(page, "Switch", [] {
    // The sum of both values minus the current one gives the other. If they were 1 and 2, then 3 -
    // 1 = 2 and 3 - 2 = 1.
    state.m_CurrSetBagType = ENUM_SET_BAG_TYPE_BLOCK + ENUM_SET_BAG_TYPE_COLUMN - state.m_CurrSetBagType;
    Paint();
  });
  for (int place = 1; place <= kPlaces; ++place)
    OnTouch(page, "Place" + std::to_string(place), [=] {
      if (place != state.m_CurrPosFilter) ChoosePlace(place);
    });
  // The filter is set directly, because ChooseFilter returns without painting when the value is
  // already the current one. Each branch of the next line paints once.
  state.m_CurrBagFilter = position ? ENUM_FILTER_POSITION : ENUM_FILTER_SET;
  position ? ChoosePlace(position) : Paint();
  Stars_Changed.on(page, Paint);
}
void Constellation_CloseBag() {
  // The page of the set closes first because it was opened from the bag and lies above it.
  for (const char* name : {kSetPage, kPage}) UI_ClosePageLayerByName(name);
}
void Constellation_ClearBagData() { state = {}; }
// Both functions return early if their page is closed, so this may be called whichever pages are
// open.
void Constellation_RefreshBagPageViaACK() {
  Paint();
  PaintSet();
}

int64_t Constellation_GetCurrChooseUUID() { return state.m_CurrChooseUUID; }
// This clears the choice without repainting. ChooseFilter and OpenSet paint afterwards, and other
// callers need to do the same or refresh the panel.
void Constellation_ResetCurrChooseData() {
  state.m_CurrChooseUUID = 0;
  state.m_CurrDetailPanel = 0;
}
void Constellation_ShowDetailInfoPanel(int page) {
  state.m_CurrDetailPanel = page;
  Constellation_RefreshDetailInfoPanel();
}
void Constellation_RefreshDetailInfoPanel() {
  // Both pages are updated, not just the one that shows the panel: the other gets ID 0, so a panel
  // left open there disappears. With m_CurrDetailPanel at 0, both get 0.
  for (const int type : {ENUM_BAG_TYPE_NORMAL, ENUM_BAG_TYPE_SET}) {
    const Page page = UI_GetPageLayerByName(PageOf(type));
    if (!page) continue;
    const Node panel = UI_GetNode(page, "Panel");
    OnTouch(panel, "ClosePanel", Constellation_Bag_HideDetailInfoPanel);
    Star_ShowPanel(panel, type == state.m_CurrDetailPanel ? state.m_CurrChooseUUID : 0, StarPanel::Bag);
  }
}
void Constellation_Bag_HideDetailInfoPanel() { Constellation_ShowDetailInfoPanel(0); }

MODULE(Features, ConstellationBag) { state = {}; }
