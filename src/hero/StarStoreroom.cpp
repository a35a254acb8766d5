/*
 * Manages the list of constellations in the hero hall and how they are dissolved. A tap on a cell
 * reaches Choose, which either selects one constellation for the detail panel or, in the dissolve
 * mode, adds it to or removes it from a batch. Choose and the mode switch change the shared state
 * first and then call the refresh functions, which draw from it and do nothing while the page is
 * closed. Dissolving goes through Star_AskDissolve, which shows the yield, asks and then sends the
 * request.
 */
#include "hero/StarStoreroom.h"

#include "Constellation/Buffs.h"
#include "Constellation/Panel.h"
#include "Constellation/StarBag.h"
#include "Constellation/Stars.h"
#include "Enum/Constellation.h"
#include "UISystem/Dissolve.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "hero/HallPage.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
constexpr int m_quickItemID = 145;

struct State {
  bool m_bDissolveMode = false;
  std::vector<int64_t> m_DissolveUUIDTab;
  int64_t m_CurrChooseUUID = 0;
  bool m_showsPanel = false;
  int m_ConsBagIndex = 1;  // the list shows this many times Hero_Hall_ConsBag_Limit() constellations
} state;

// Locked constellations can't be dissolved.
bool MayDissolve(int64_t uuid) {
  // A uuid of 0 means that no such constellation is held, so this test also weeds out those
  // already dissolved.
  const StarEquip& star = Hero_Hall_StarEquipByUid(uuid);
  return star.uuid() && !star.islock();
}

void Choose(int64_t uuid) {
  if (!state.m_bDissolveMode) {
    state.m_CurrChooseUUID = uuid;
    Hero_Hall_RefreshBGInConsBag();
    return Hero_Hall_ShowDetailInfoPanel();
  }
  if (!MayDissolve(uuid)) return Tip("LC_HERO_Hero_Star_Locked");
  // std::erase returns how many it removed. So a second tap takes the constellation out, and a
  // first tap adds it.
  if (!std::erase(state.m_DissolveUUIDTab, uuid)) state.m_DissolveUUIDTab.push_back(uuid);
  Hero_Hall_RefreshBGInConsBag();
}

void SetDissolveMode(bool on) {
  state.m_bDissolveMode = on;
  // Both directions start with an empty batch. The refreshes come last because they read the new
  // state.
  state.m_DissolveUUIDTab.clear();
  if (on) state.m_CurrChooseUUID = 0;  // this also closes its panel
  Hero_Hall_RefreshDetailInfoPanel();
  Hero_Hall_RefreshDissolvePanel();
  Hero_Hall_RefreshBGInConsBag();
}

// Returns the items for the dissolved constellations. Their number depends on the stars and the level.
ItemList YieldsOf(const std::vector<int64_t>& uuids) {
  const std::vector<ItemCount> drops = GetItemList(GetConstText("StarDestroyDrop"));
  std::map<int, int64_t> sums;
  for (const int64_t uuid : uuids) {
    const StarEquip& star = Hero_Hall_StarEquipByUid(uuid);
    const ItemCount& drop = At(drops, star.star());
    // The star count selects the drop, and the level scales it. A fraction is cut off for each
    // constellation before the sum, so two products of 2.5 give 4. A drop with the item ID 0
    // yields nothing.
    if (drop.id) sums[drop.id] += static_cast<int64_t>(drop.count * Star_Constant("Star_upgrade_value_exp", star.level()));
  }
  ItemList yields;
  for (const auto& [item, count] : sums) yields.push_back({item, count});
  return yields;
}
}  // namespace

// This redraws nothing. Hero_Hall_ChangeBagTab refreshes the page afterwards.
void Hero_Hall_ResetConsBag() { state = {}; }
int Hero_Hall_ConsBag_Limit() {
  constexpr int kUsual = 100;
  const int limit = GetConstInt("Number_of_rulers");
  return limit > 0 ? limit : kUsual;
}

void Hero_Hall_OpenConsBag(const Page& page) {
  Say(page, "More", "LC_COMMON_Ui_More");
  OnTouch(page, "AddRoom", Hero_Hall_OpenQuickBuyBagCapPage);
  Say(page, "Dissolve", "LC_OTHER_Decompose_Button");
  OnTouch(page, "Dissolve", Hero_Hall_OpenDissolvePage);
  OnTouch(page, "DissolveMode", [] { SetDissolveMode(!state.m_bDissolveMode); });
  OnTouch(page, "ClosePanel", Hero_Hall_HideDetailInfoPanel);
}

void Hero_Hall_RefreshConsBag(bool isViewMore) {
  const Page page = HeroHall();
  if (!page) return;
  if (isViewMore) ++state.m_ConsBagIndex;
  const std::vector<StarEquip>& stars = Hero_Hall_StarEquipList();
  // With a limit of 100 and 250 constellations, index 1 shows 100, index 2 shows 200 and index 3
  // shows all 250, without the button for more.
  const size_t shown = std::min(stars.size(), static_cast<size_t>(state.m_ConsBagIndex) * Hero_Hall_ConsBag_Limit());
  const ListView list = UI_GetListView(page, "Stars");
  list.removeAllItems();
  for (size_t i = 0; i < shown; ++i) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "StarRow"), i);
    Star_ShowCell(cell, stars[i]);
    // The uuid is copied because the list of constellations may change before the tap.
    OnTouch(cell, "Choose", [uuid = stars[i].uuid()] { Choose(uuid); });
  }
  if (shown < stars.size())
    OnTouch(UI_AddRow(list, UI_GetNode(page, "MoreRow")), "More", [] { Hero_Hall_RefreshConsBag(true); });
  Hero_Hall_RefreshBGInConsBag();
}

void Hero_Hall_RefreshBGInConsBag() {
  const Page page = HeroHall();
  if (!page) return;
  // Constellations that were locked or have gone leave the batch before the cells are marked.
  std::erase_if(state.m_DissolveUUIDTab, [](int64_t uuid) { return !MayDissolve(uuid); });
  UI_MarkCells(UI_GetListView(page, "Stars"), [](int64_t uuid) {
    return state.m_bDissolveMode ? TableFind(state.m_DissolveUUIDTab, uuid) : uuid == state.m_CurrChooseUUID;
  });
}

bool Hero_Hall_IsInDissolveMode() { return state.m_bDissolveMode; }
void Hero_Hall_ClearDissolveTab() { state.m_DissolveUUIDTab.clear(); }
// Nothing is checked here. The caller must pass each uuid once, since YieldsOf counts every entry.
void Hero_Hall_AddUUIDToDissolveTab(int64_t uuid) { state.m_DissolveUUIDTab.push_back(uuid); }
void Hero_Hall_OpenDissolvePage() { Star_AskDissolve(state.m_DissolveUUIDTab); }

void Hero_Hall_RefreshDissolvePanel() {
  constexpr Color kFull{165, 42, 42}, kFree{61, 47, 36};
  const Page page = HeroHall();
  if (!page) return;
  Write(page, "Held", std::to_string(Hero_Hall_StarEquipListSize()));
  UI_GetText(page, "Held").setTextColor(Hero_Hall_IsConsBagOutOfStorage() ? kFull : kFree);
  Write(page, "Room", "/" + std::to_string(StarBag_Room()));
  Say(page, "DissolveMode", state.m_bDissolveMode ? "LC_COMMON_Cancel" : "LC_HERO_Decompose_Batch");
  Show(page, "Dissolve", state.m_bDissolveMode);
}

// The selection is kept until the constellations are gone. So a refused request doesn't clear it.
void Star_AskDissolve(const std::vector<int64_t>& uuids) {
  if (uuids.empty()) return Tip("LC_HERO_Hero_Star_Decompose_Tip_1");
  AskDissolve(GetGameTextChar("LC_COMMON_Star_Decompose_tipas_1"), YieldsOf(uuids), [=] {
    std::vector<int64_t> held;
    // Checks again, since constellations can be locked or disappear while the question is open.
    // The lambda holds its own copy of uuids, because the parameter can refer to the batch in the
    // state.
    std::ranges::copy_if(uuids, std::back_inserter(held), MayDissolve);
    if (!held.empty()) Stars_Operate(STAR_EQUIP_OPTYPE_DISTORY_STAR, held);
  });
}

bool Hero_Hall_IsConsBagOutOfStorage() { return Hero_Hall_StarEquipListSize() >= StarBag_Room(); }
bool Hero_Hall_IsConsBagStorageOutOfExtendLimit() { return StarBag_Room() >= GetConstInt("Max_Stars_Cell"); }
void Hero_Hall_OpenQuickBuyBagCapPage() {
  MessageBoxItem_Create(m_quickItemID, [] { Util_UseAndBuyItem(m_quickItemID, 1); });
}

void Hero_Hall_ShowDetailInfoPanel() {
  state.m_showsPanel = true;
  Hero_Hall_RefreshDetailInfoPanel();
}
void Hero_Hall_RefreshDetailInfoPanel() {
  if (const Page page = HeroHall())
    Star_ShowPanel(UI_GetNode(page, "Panel"), state.m_showsPanel ? state.m_CurrChooseUUID : 0, StarPanel::Storeroom);
}
void Hero_Hall_HideDetailInfoPanel() {
  // The chosen uuid stays, so the cell remains marked while the panel is closed.
  state.m_showsPanel = false;
  Hero_Hall_RefreshDetailInfoPanel();
}

MODULE(Features, HeroStarStoreroom) { state = {}; }
