/*
 * Runs the page of a single titan: header, skills, stamina, and the tabs for level, equipment and
 * stars. The state holds only the titan's ID, and each refresh looks the titan up again, so the
 * page follows changes of the data. Callers select a titan by ID, or by a list and a place in it.
 * Upgrades go out through the two AskFor functions, which store the titan's old values before they
 * send the request; the response handlers update the data first and then compare it with those
 * values to decide whether to show a success page.
 */
#include "Titan/Detail.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Titan.h"
#include "Titan/AttrInfo.h"
#include "Titan/Bonds.h"
#include "Titan/Equipment.h"
#include "Titan/Growth.h"
#include "Titan/GrowthShow.h"
#include "Titan/Looks.h"
#include "Titan/NewCard.h"
#include "Titan/Repair.h"
#include "Titan/Skills.h"
#include "Titan/Stamina.h"
#include "Titan/WornEquip.h"
#include "UISystem/Attention.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/Actions.h"
#include "protobuf/titan3.pb.h"

using protocol::BaseTitanInfo;

namespace {
constexpr char kPage[] = "UI/Titan_Detail";
// Indexed by the tab number, from 1 to 3.
constexpr Numbered<const char*, 3> kTabNames{{"LC_COMMON_Upgrade", "LC_HERO_Evolution_buff1", "LC_HERO_Evolution_button1"}};

struct State {
  // Zero means that no titan is selected.
  int m_titan = 0;
  int m_viewType = 0, m_viewIndex = 0;  // the list and the index in it, for callers that don't know the titan's ID
  int m_currSubType = ENUM_TITAN_LEVEL_UP;
  int m_attributesRequestedFor = 0;   // the titan whose attributes were requested
  Held<BaseTitanInfo> m_titanBefore;  // the titan's values before the upgrade; after the response, the new ones
  Wanted m_levelRequest, m_starRequest, m_attributesRequest;
} state;

void SelectFromList() {
  const int titan = TitanDetail_GetViewDataIDByIndex(state.m_viewIndex);
  // The lookup returns -1 if the list has no such place. That becomes 0, the value for no
  // selection.
  state.m_titan = std::max(titan, 0);
}

bool IsReady(int titanId) {
  const TitanList ready = Titan_GetReadyToComposeList();
  return std::ranges::any_of(ready, [=](const Titan& titan) { return titan.id() == titanId; });
}

// Returns the ID of the next (`step` 1) or previous (-1) titan for the arrows, or 0 if there is none. The order is: titans
// that can be composed, the player's titans, all others. If the player owns no titan, the arrows stay in one list.
int Neighbour(int step) {
  const bool hasOwn = Titan_GetOwnTitanCnt() > 0;
  const int onlyList = IsReady(state.m_titan) ? ENUM_TITAN_READYTOCOMPOSE : ENUM_TITAN_NOTOWN;
  std::vector<int> titans;
  for (const int list : {ENUM_TITAN_READYTOCOMPOSE, ENUM_TITAN_OWN, ENUM_TITAN_NOTOWN}) {
    // Without owned titans, only the list that contains the shown titan is used, so the arrows
    // don't lead from titans that can be composed to the others.
    if (!hasOwn && list != onlyList) continue;
    for (const Titan& titan : Titan_ListOf(list))
      if (titan.row) titans.push_back(titan.id());
  }
  const auto shown = std::ranges::find(titans, state.m_titan);
  // At counts from 1, hence the added 1. With the titans 7, 9 and 12 and 9 shown, the index is 1:
  // step 1 gives place 3, which is 12, and step -1 gives place 1, which is 7. From 12, step 1
  // gives place 4, which doesn't exist, so the result is 0.
  return shown == titans.end() ? 0 : At(titans, shown - titans.begin() + 1 + step);
}

void Browse(int step) {
  const int next = Neighbour(step);
  if (!next) return;
  state.m_titan = next;
  // The selection has already moved, so TitanDetail_Shown returns the new titan here. Its worn
  // equipment is requested only if it is owned, and the refresh below doesn't wait for the
  // response.
  if (TitanDetail_Shown().own && TitanEquip_IsOpen()) TitanMain_ReqWearByTitanID(next);
  TitanDetail_RefreshPage();
}

void ChangeTab(int tab) {
  if (tab == state.m_currSubType) return;
  const Titan titan = TitanDetail_Shown();
  // Tabs can't be changed for a titan that the player lacks; TitanDetail_RefreshPage keeps such a
  // titan on the star tab.
  if (!titan.own) return Tip("LC_COMMON_Titan_Not_Own_Tips");
  const int level = TitanDetail_GetTitanEquipCutPageLimitLevel();
  // Equipment needs both a sufficient titan level and the opened feature. Either one missing leads
  // to the same tip, which names both required levels.
  if (tab == ENUM_TITAN_GEAR && (titan.info->level() < level || !TitanEquip_IsOpen()))
    return Tip("LC_COMMON_Titan_tips_3", {TitanDetail_GetTitanEquipForgeLimitLevel(), level});
  state.m_currSubType = tab;
  TitanDetail_RefreshSubTab();
}

// For a titan that the player lacks, the page opens at once from the tables. For an owned one it
// opens in TitanDetail_OnTitanPropAck, which needs the ID stored here to see whether the player
// has moved on.
void RequestAttributes() {
  const Titan titan = TitanDetail_Shown();
  if (!titan.own) return TitanDetail_OpenAttrPage(titan);
  state.m_attributesRequestedFor = state.m_titan;
  Request(TITAN_PROP_REQ, state.m_titan, state.m_attributesRequest);
}

void ShowSkills(const Page& page, const Titan& titan) {
  constexpr int kPlaces = 3;
  struct Entry {
    protocol::TitanSkillInfo m_skill;
    zgame::DataRow m_row;
  };
  std::vector<Entry> skills;
  for (const protocol::TitanSkillInfo& skill : titan.info->skill())
    skills.push_back({skill, GetGameData(DataFileSkill, skill.skillid())});
  // Sorts by a pair whose first part is true for a skill without a table row, so those come last.
  // Orders 2, missing and 1 become 1, 2 and missing. Skills with equal order keep the sequence in
  // which the titan lists them.
  std::ranges::stable_sort(
      skills, {}, [](const Entry& entry) { return std::pair(!entry.m_row, entry.m_row.GetInt("Skill_icon_order")); });
  for (int place = 1; place <= kPlaces; ++place) {
    const Node cell = UI_GetNode(page, "Skill" + std::to_string(place));
    // With fewer than three skills, the remaining places get an empty entry with ID 0, and their
    // cells are hidden below.
    const Entry entry = At(skills, place);
    const int id = entry.m_skill.skillid(), level = entry.m_skill.skilllv();
    cell.setVisible(id > 0 && entry.m_row);
    if (!cell.isVisible()) continue;
    Write(cell, "SkillLevel", LevelText(level));
    UI_GetButton(cell, "Skill").loadTextureNormal(entry.m_row.GetChar("Skill_Icon"));
    OnTouch(cell, "Skill", [=] { TitanDetail_OpenSkillPage(id, level); });
    UI_FloatMark(UI_GetNode(cell, "SkillUp"), TitanDetail_LevelCanLevelUp(id, level));
  }
}

void GoToRepairBuilding() {
  for (const char* page : {kPage, "UI/Titan_main"}) UI_ClosePageLayerByName(page);
  Titan_OpenRepairBuildingPage();
}

void ShowStamina(const Page& page, const Titan& titan) {
  const int most = Titan_MostStamina(titan), current = titan.info->curstamina();
  const bool known = titan.own && most > 0;
  const bool repairing = known && titan.info->prog().progstart() > 0;
  // Repair takes precedence: a broken titan under repair shows only the repair panel, never both.
  const bool broken = known && !repairing && titan.info->brokenstatus() > 0;
  Show(page, "Stamina", known);
  Show(page, "Repairing", repairing);
  Show(page, "Broken", broken);
  // Fills both panels, whether visible or not; they differ only in the red colour of the broken
  // one.
  for (const auto& [panel, red] : {std::pair("Stamina", false), {"Broken", true}}) {
    Titan_ShowStamina(UI_GetNode(page, panel), current, most, red);
    Write(UI_GetNode(page, panel), "Amount", std::to_string(current) + "/" + std::to_string(most));
  }
  // The damage effect belongs to any loss of stamina, not just to a broken titan: 99 of 100 is
  // enough.
  Titan_KeepEffect(UI_GetNode(page, "Damage"), known && current < most ? "UI_Titan_damage.bin" : "");
}

// Returns the values that the titan had when the player requested the upgrade. The current values aren't suitable: a
// notification may have changed them before the response. Stores the new values instead, so that a duplicate response shows
// no success.
Held<BaseTitanInfo> TakeTitanBefore(const BaseTitanInfo& titan) {
  // Values stored for another titan are left in place for their own response. The caller gets an
  // empty result and shows no success.
  if (state.m_titanBefore->id() != titan.id()) return {};
  return std::exchange(state.m_titanBefore, Held(titan));
}

void TitanDetail_TITAN_LEVEL_ACK(const BaseTitanInfo& titan) {
  Answered(state.m_levelRequest);  // returns false for single experience items, which don't wait for the response
  if (!Titan_GetOwnTitanData(titan.id())) return;
  Titan_UpdateTitanData(titan);
  // Taken before the page is checked, so the stored values advance even if nobody sees the
  // upgrade. With 10 stored, a response with level 12 shows the success; the same response again
  // compares 12 with 12 and shows nothing.
  const Held<BaseTitanInfo> before = TakeTitanBefore(titan);
  const bool seen = UI_HasPageLayer(kPage) && titan.id() == state.m_titan;
  if (seen && before && titan.level() > before->level()) TitanDetail_ShowSuccPageByType(*before, titan, TitanGrowth::Level);
}

// The response to a new star. If it is the first one, the titan was just composed.
void TitanDetail_TITAN_STAR_LEVEL_ACK(const BaseTitanInfo& titan) {
  // The data is updated before the request is checked, so a star that arrives without a request
  // still counts but opens no page.
  Titan_UpdateTitanData(titan);
  if (!Answered(state.m_starRequest)) return;
  const Held<BaseTitanInfo> before = TakeTitanBefore(titan);
  if (titan.starlv() == 1) return Titan_ShowTitanCard(titan.id());
  if (before && titan.starlv() > before->starlv()) TitanDetail_ShowSuccPageByType(*before, titan, TitanGrowth::Star);
}

// Opens the page with the attributes. It doesn't use the values in the response, but the tables and the titan's data.
void TitanDetail_OnTitanPropAck(const protocol::TitanProp&) {
  // Takes the ID and clears it, so that one request opens the page at most once. The page stays
  // closed if the player has browsed to another titan or left in the meantime.
  const int titan = std::exchange(state.m_attributesRequestedFor, 0);
  if (Answered(state.m_attributesRequest) && titan == state.m_titan && UI_HasPageLayer(kPage))
    TitanDetail_OpenAttrPage(Titan_Get(titan));
}

void SetTexts(const Page& page) {
  constexpr std::pair<const char*, const char*> kTexts[] = {{"PageTitle", "LC_COMMON_Titan_Detail_Title"},
                                                            {"RepairingText", "LC_COMMON_Reapairing"},
                                                            {"GoToBuilding", "LC_BUILD_RepairBuilding_name"},
                                                            {"BrokenText", "LC_COMMON_Titan_Complete_Broken"},
                                                            {"Repair", "LC_COMMON_Titan_Repair_Now"},
                                                            {"Tab1", kTabNames[1]},
                                                            {"Tab2", kTabNames[2]},
                                                            {"Tab3", kTabNames[3]}};
  for (const auto& [control, key] : kTexts) Say(page, control, key);
}
}  // namespace

Titan TitanDetail_Shown() { return Titan_Get(state.m_titan); }

// Stores the old values before sending, because they can't be recovered once the titan is updated.
// Without `waits`, the request isn't tracked in the state, but the stored values still let the
// handler recognize a new level.
void TitanDetail_AskForLevel(const protocol::TitanLevelReq& request, bool waits) {
  state.m_titanBefore = Titan_GetOwnTitanData(request.id());
  waits ? Request(TITAN_LEVEL_REQ, request, state.m_levelRequest) : Packet_Full(TITAN_LEVEL_REQ, request);
}
void TitanDetail_AskForStar(int titanId) {
  state.m_titanBefore = Titan_GetOwnTitanData(titanId);
  Request(TITAN_STAR_LEVEL_REQ, titanId, state.m_starRequest);
}

// This function and TitanDetail_SetViewIndex both select again, so they may be called in either
// order. Between the two calls, the selection combines the new value with the old other one.
void TitanDetail_SetViewType(int kind) {
  state.m_viewType = kind;
  SelectFromList();
}
void TitanDetail_SetViewList(const TitanList& list) {
  if (list.empty()) return;
  const Titan& first = list.front();
  // The kind of the list is derived from its first titan alone, so the list must not mix kinds. An
  // empty list changes nothing.
  TitanDetail_SetViewType(first.own ? ENUM_TITAN_OWN : IsReady(first.id()) ? ENUM_TITAN_READYTOCOMPOSE : ENUM_TITAN_NOTOWN);
}
void TitanDetail_SetViewIndex(int place) {
  state.m_viewIndex = place;
  SelectFromList();
}
Titan TitanDetail_GetViewDataByIndex(int place) { return At(Titan_ListOf(state.m_viewType), place); }
// Returns -1 if the place holds no titan.
int TitanDetail_GetViewDataIDByIndex(int place) {
  const Titan titan = TitanDetail_GetViewDataByIndex(place);
  return titan.info ? titan.info->id() : -1;
}
int64_t TitanDetail_GetViewTitanPowerByIndex(int place) { return TitanDetail_GetViewDataByIndex(place).info->power(); }
// The reverse of TitanDetail_GetViewDataIDByIndex: places count from 1, so the third titan of the
// list gives 3, and an unknown or non-positive ID gives 0.
int TitanDetail_GetViewDataById(int titanId) {
  const TitanList list = Titan_ListOf(state.m_viewType);
  const auto found = std::ranges::find(list, titanId, [](const Titan& titan) { return titan.info->id(); });
  return titanId <= 0 || found == list.end() ? 0 : static_cast<int>(found - list.begin()) + 1;
}

void TitanDetail_OpenTitan(int titanId) {
  state.m_titan = titanId;
  TitanDetail_OpenPage();
}

void TitanDetail_OpenPage() {
  // Checked before opening, because the refresh can't draw a titan without a table row and would
  // leave the page empty.
  if (!TitanDetail_Shown().row) return;
  const Page page = UI_OpenAnew(kPage);
  if (TitanEquip_IsOpen()) TitanEquip_AskForList(page);
  zgame::PlayTimeline(page, true);
  SetTexts(page);
  OnTouch(page, "Previous", [] { Browse(-1); });
  OnTouch(page, "Next", [] { Browse(1); });
  OnTouch(page, "Attributes", RequestAttributes);
  OnTouch(page, "Bonds", [] { Titan_Ties_Ask(state.m_titan); });
  const Node crew = UI_GetNode(page, "CrewTip");
  OnTouch(page, "Crew", [=] { crew.setVisible(true); });
  OnTouch(page, "CloseCrew", [=] { crew.setVisible(false); });
  // The back key closes the tip about the crew first.
  UI_LeaveOnTouch(page, "Close", [=] { crew.isVisible() ? crew.setVisible(false) : UI_ClosePageLayerByName(kPage); });
  UI_CloseOnTouch(page, "Close");
  OnTouch(UI_GetNode(page, "Stamina"), "Open", TitanDetail_OpenStaminaPage);
  OnTouch(page, "Repair", TitanDetail_OpenStaminaPage);
  OnTouch(page, "GoToBuilding", GoToRepairBuilding);
  for (int tab = ENUM_TITAN_LEVEL_UP; tab <= ENUM_TITAN_STAR_UP; ++tab)
    OnTouch(page, "Tab" + std::to_string(tab), [=] { ChangeTab(tab); });
  TitanDetail_RefreshPage();
  Titans_Changed.on(page, TitanDetail_RefreshPage);
  Items_Changed.on(page, TitanDetail_RefreshPage);
}

void TitanDetail_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Titan titan = TitanDetail_Shown();
  if (!page || !titan.row) return;
  // Only the star tab applies to a titan that the player lacks. The choice remains when the player
  // then browses to an owned titan.
  if (!titan.own) state.m_currSubType = ENUM_TITAN_STAR_UP;
  Show(page, "Previous", Neighbour(-1) != 0);
  Show(page, "Next", Neighbour(1) != 0);
  UI_ShowTitan(UI_GetNode(page, "Header"), titan);
  UI_ShowTitan(UI_GetNode(page, "Body"), titan);
  Say(page, "CrewName", titan.row.GetChar("Titan_lineup_Name"));
  Titan_PlayEffects(page, titan.row);
  ShowSkills(page, titan);
  ShowStamina(page, titan);
  TitanDetail_RefreshSubTab();
}

void TitanDetail_RefreshSubTab() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Titan titan = TitanDetail_Shown();
  if (!page || !titan.row) return;
  const bool mayWear = titan.own && titan.info->level() >= TitanDetail_GetTitanEquipCutPageLimitLevel();
  // Browsing can lead from a titan that may wear equipment to one whose level is too low. The
  // level tab then replaces the equipment tab.
  if (state.m_currSubType == ENUM_TITAN_GEAR && !mayWear) state.m_currSubType = ENUM_TITAN_LEVEL_UP;
  // The order must match the tab numbers, since the loop below reads the mark of a tab at its
  // number minus 1.
  const bool marks[] = {TitanDetail_SubTabShowLevelUpTips(titan), TitanDetail_SubTabShowGearTips(titan),
                        TitanDetail_SubTabShowStarUpTips(titan)};
  for (int tab = ENUM_TITAN_LEVEL_UP; tab <= ENUM_TITAN_STAR_UP; ++tab) {
    Show(page, "TabMark" + std::to_string(tab), tab == state.m_currSubType);
    UI_FloatMark(UI_GetNode(UI_GetNode(page, "Tabs"), "RedPoint" + std::to_string(tab)), marks[tab - 1]);
  }
  // Ownership is checked here too, because this function can run without TitanDetail_RefreshPage,
  // which moves titans that aren't owned to the star tab.
  Show(page, "LevelPanel", state.m_currSubType == ENUM_TITAN_LEVEL_UP && titan.own);
  Show(page, "GearPanel", state.m_currSubType == ENUM_TITAN_GEAR);
  Show(page, "StarPanel", state.m_currSubType == ENUM_TITAN_STAR_UP);
  // Fills only the panel of the chosen tab; the others are hidden and get filled when they are
  // chosen.
  switch (state.m_currSubType) {
    case ENUM_TITAN_LEVEL_UP: return TitanDetail_ShowLevelTab(UI_GetNode(page, "LevelPanel"), titan);
    case ENUM_TITAN_GEAR: return TitanDetail_RefreshEquipPage(page);
    default: return TitanDetail_ShowStarTab(UI_GetNode(page, "StarPanel"), titan);
  }
}

// Clears the selection, the stored old values and the pending requests together, so that no
// response is compared with values from before the reset.
MODULE(Features, TitanDetail) {
  state = {};
  HANDLE(TITAN_LEVEL_ACK, TitanDetail_TITAN_LEVEL_ACK);
  HANDLE(TITAN_STAR_LEVEL_ACK, TitanDetail_TITAN_STAR_LEVEL_ACK);
  HANDLE(TITAN_PROP_ACK, TitanDetail_OnTitanPropAck);
}
