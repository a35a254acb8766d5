/*
 * Runs the page where the player spends points to revive fallen soldiers. Valhalla_RequestInfo
 * asks the server for the current numbers, and the page opens when SUPER_HOSPITAL_INFO_NTF
 * answers. Choose turns a wish from a slider or field into a count that the points allow and
 * stores it in m_chosen, from which the totals and the revive request are built. A later message
 * replaces the info and draws the open page again, or closes it once no soldiers are left. The
 * refresh functions do nothing while the page is closed.
 */
#include "Valhalla/Valhalla.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "UISystem/Changed.h"
#include "UISystem/KeptRows.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "Valhalla/ValhallaMission.h"
#include "actor/Bubbles.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/SoldierCamp.h"
#include "core/Waiting.h"
#include "protobuf/task3.pb.h"

namespace {
constexpr char kPage[] = "UI/Hospital_Valhalla_Main", kLevels[] = "UI/Hospital_Valhalla_LvInfo",
               kTips[] = "UI/Hospital_Valhalla_Pop";
enum : int { kTopPanel = 2656, kTaskButton = 2836 };  // used by a guide

struct State {
  Held<protocol::SuperHostpitalInfo> m_ValhallaInfo;
  // Opening and reviving are both answered by SUPER_HOSPITAL_INFO_NTF. These tell its handler
  // which request the message belongs to.
  Wanted m_openRequest, m_reviveRequest;
  std::map<int, int64_t> m_ArmyTypeGodPowerMap;  // points for one soldier, by type
  std::map<int, int64_t> m_chosen;               // selected soldiers, by type
  KeptRows m_rows{kPage, "Row"};
} state;

Page SanctuaryPage() { return UI_GetPageLayerByName(kPage); }
std::string PartOfWhole(int64_t part, int64_t whole) { return Short(part) + "/" + Short(whole); }

int64_t UsedPoints() {
  int64_t points = 0;
  for (const auto& [type, count] : state.m_chosen) points += count * Valhalla_GetRespawnRequireGodPower(type);
  return points;
}

// Selects soldiers of one type, as far as the other types leave points for them.
void Choose(const Node& row, int type, double wanted) {
  const Slider slider = UI_GetSlider(row, "Slider");
  const int64_t cost = Valhalla_GetRespawnRequireGodPower(type);
  // This type's own count must be 0 here, so that UsedPoints adds up just the other types. With
  // 100 points, 40 of them used by other types, and a cost of 7, the 60 left allow 8 soldiers,
  // even if the slider asks for 20.
  state.m_chosen[type] = 0;
  const int64_t affordable = cost > 0 ? std::max<int64_t>(state.m_ValhallaInfo->point() - UsedPoints(), 0) / cost : 0;
  const int64_t count = std::min(affordable, GetIntPartOfNumber(std::clamp<double>(wanted, 0, slider.getMaxPercent())));
  state.m_chosen[type] = count;
  slider.setPercent(static_cast<int>(count));
  UI_GetTextField(row, "Field").setString(Whole(count));
}

void ChooseIn(const Node& control, double wanted) {
  // The slider and the field must be direct children of the row, whose user data holds the soldier
  // type. The other rows keep their counts; just the totals are drawn again.
  Choose(control.getParent(), control.getParent().getIntUserData(), wanted);
  Valhalla_RefreshTroopPanel();
}
void Valhalla_TroopPanelEditBoxEvent(const EditBox& typed) { ChooseIn(typed, ToNumber(typed.getString())); }

void AddTroop(const Page& page, const protocol::ProArmyInfo& troop, int64_t chosen) {
  ListView troops = UI_GetListView(page, "Troops");
  const int type = troop.armytype();
  const zgame::DataRow soldier = GetGameData(DataFileWarriorData, type);
  const Layout row = state.m_rows.Same(troops.getItemsCount() + 1);
  row.setIntUserData(type);
  UI_GetImageView(row, "Icon").loadTexture(soldier.GetChar("Icon"));
  Say(row, "Name", soldier.GetChar("STR_LC_N"));
  UI_GetImageView(row, "Stars").loadTexture(CommUIFunc_GetSoldierStartIconBytype(type));
  UI_GetImageView(row, "Kind").loadTexture(SoldierCamp_ArmyTypeIcon(soldier.GetInt("INT_AtkType")));
  Say(row, "DeadLabel", "LC_COMMON_Capacity");
  Write(row, "Dead", Whole(troop.armycount()));
  Say(row, "ChosenLabel", "LC_COMMON_Units_Produce_Capacity");

  const Slider slider = UI_GetSlider(row, "Slider");
  // The slider counts soldiers, not percent: 350 fallen soldiers give a range from 0 to 350.
  // Choose limits the count by this range, so it has to be set before Choose is called.
  slider.setMaxPercent(static_cast<int>(troop.armycount()));
  slider.addEventListener([](const Slider& moved) { ChooseIn(moved, moved.getPercent()); });
  const EditBox field = UI_GetTextField(row, "Field");
  field.setNumeric(true);
  field.addReturnListener(Valhalla_TroopPanelEditBoxEvent);
  troops.pushBackCustomItem(row);
  Choose(row, type, chosen);
}

void Revive() {
  protocol::SuperHostpitalFixInfo request;
  for (const protocol::ProArmyInfo& troop : state.m_ValhallaInfo->troops()) {
    const int64_t count = state.m_chosen[troop.armytype()];
    // Types with nothing selected are left out. The selection itself stays until the server's
    // answer clears it.
    if (count <= 0) continue;
    protocol::ProArmyInfo& revived = *request.add_troops();
    revived.set_armytype(troop.armytype());
    revived.set_armycount(count);
  }
  Request(SUPER_HOSPITAL_FIX_REQ, request, state.m_reviveRequest);
}

// ---- Small pages

void OpenLevels() {
  // The loop below adds rows, so it needs new controls. On a page that is still open, the levels
  // would otherwise appear twice.
  const Page page = UI_OpenAnew(kLevels, "LC_COMMON_Super_Hospital");
  Say(page, "LevelHead", "LC_OTHER_march_info1");
  Say(page, "PointsHead", "LC_COMMON_Super_Hospital_Title_5");
  Say(page, "RoomHead", "LC_COMMON_Super_Hospital_Title_6");
  constexpr int kHighest = 21, kRecoveriesAnHour = 36;
  for (int level = 1; level <= kHighest; ++level) {
    const zgame::DataRow data = GetGameData(DataFileSuperHospital, level);
    if (!data) continue;
    const Layout row = UI_AddRow(UI_GetListView(page, "Levels"), UI_GetNode(page, "Row"));
    Write(row, "Level", std::to_string(level));
    // The table holds the points of one recovery: a value of 50 gives 50 * 36 = 1800 an hour.
    Write(row, "Points", Short(data.GetInt64("PointRecovery") * kRecoveriesAnHour));
    Write(row, "Room", Short(data.GetInt64("ResurrectionCapacity")));
    Show(row, "Mark", level == Util_getMainCityBuildingLvByType(MainCity_Type_Senate));
  }
}

void OpenTips() {
  const Page page = UI_OpenPage(kTips, "LC_COMMON_Super_Hospital");
  Say(page, "Text", "LC_COMMON_Super_Hospital_Desc_1", {state.m_ValhallaInfo->recoverspeed()});
}
}  // namespace

// ---- For other modules

bool Valhalla_HasRespawnTroops() { return !state.m_ValhallaInfo->troops().empty(); }
int64_t Valhalla_RespawnNeedPoints() { return state.m_ValhallaInfo->maxpoint() - state.m_ValhallaInfo->point(); }

int64_t Valhalla_GetRespawnRequireGodPower(int armyType) {
  auto& costs = state.m_ArmyTypeGodPowerMap;
  // Reads the costs on first use and keeps them. A type that isn't in the list costs 0, which
  // Choose takes as not selectable.
  if (costs.empty())
    for (const ItemCount& cost : GetItemList(GetConstText("SoliderHostpitalPoint"))) costs[cost.id] = cost.count;
  const auto cost = costs.find(armyType);
  return cost == costs.end() ? 0 : cost->second;
}

void Valhalla_RequestInfo() { Request(SUPER_HOSPITAL_INFO_REQ, state.m_openRequest); }

// ---- The page

void Valhalla_OpenMainPage() {
  if (!state.m_ValhallaInfo) return;
  if (!Valhalla_HasRespawnTroops()) return Tip("LC_COMMON_Super_Hospital_Tips_1");
  const Page page = UI_OpenFullPage(kPage, "LC_COMMON_Super_Hospital");
  UI_GetImageView(page, "Background").loadTexture("BG_sanctuary.png");
  // Asks without m_openRequest, so the answer refreshes the page instead of opening it again.
  Outdated.on(page, [] { Packet_Cmd(SUPER_HOSPITAL_INFO_REQ); });
  OnTouch(page, "Levels", OpenLevels);
  OnTouch(page, "Tips", OpenTips);
  OnTouch(page, kTaskButton, ValhallaMissionOpenReq);
  const Node bottom = UI_GetNode(page, "Bottom");
  Say(bottom, "ChosenLabel", "LC_COMMON_Choose_number");
  Say(bottom, "UsedLabel", "LC_COMMON_Super_Hospital_Title_4");
  Say(bottom, "Revive", "LC_EVENT_Resurrection");
  OnTouch(bottom, "Revive", Revive);
  // The order matters: Valhalla_RefreshPage creates the rows, Valhalla_InitSelect selects soldiers
  // in them, and the last call shows the totals of that selection.
  Valhalla_RefreshPage();
  Valhalla_InitSelect();
  Valhalla_RefreshTroopPanel();
}

void Valhalla_RefreshPage() {
  Valhalla_RefreshTopPanel();
  Valhalla_RefreshTroopList();
  Valhalla_RefreshTroopPanel();
}

void Valhalla_RefreshTopPanel() {
  const Page page = SanctuaryPage();
  if (!page) return;
  const protocol::SuperHostpitalInfo& info = *state.m_ValhallaInfo;
  const Node top = UI_GetNode(page, kTopPanel);
  UI_ShowPeriod(UI_GetNode(top, "Next"), 0, info.recovertimestamp(), "LC_COMMON_Super_Hospital_Title_3");
  Say(top, "PointsLabel", "LC_COMMON_Super_Hospital_Title_1");
  Write(top, "Points", PartOfWhole(info.point(), info.maxpoint()));
  UI_GetLoadingBar(top, "Bar").setPercent(Percent(info.point(), info.maxpoint()));
  Say(top, "Room", "LC_COMMON_Super_Hospital_Title_2", {Short(info.cap())});
  Show(UI_GetNode(top, kTaskButton), "Red", ValhallaMissionHasRedPoint());
}

void Valhalla_RefreshTroopList() {
  const Page page = SanctuaryPage();
  if (!page) return;
  UI_GetListView(page, "Troops").removeAllItems();
  // m_chosen has to be empty before the rows are built. Otherwise, the old counts of types further
  // down would still use up points, and types that are gone would stay in the totals. A type with
  // 10 selected but just 6 soldiers left gets 6, if the points allow it.
  std::map<int, int64_t> chosen = std::exchange(state.m_chosen, {});  // selected again as far as possible
  for (const protocol::ProArmyInfo& troop : state.m_ValhallaInfo->troops()) AddTroop(page, troop, chosen[troop.armytype()]);
}

// The first types in the list get their points first.
void Valhalla_InitSelect() {
  // With 100 points, 20 soldiers at 3 points take 60, and the 40 left pay for 10 soldiers of the
  // next type at 4 points, even if 15 are waiting.
  state.m_chosen.clear();
  for (const Node& row : UI_GetListView(SanctuaryPage(), "Troops").getItems())
    Choose(row, row.getIntUserData(), UI_GetSlider(row, "Slider").getMaxPercent());
}

void Valhalla_RefreshTroopPanel() {
  const Page page = SanctuaryPage();
  if (!page) return;
  int64_t chosen = 0, dead = 0;
  for (const auto& [type, count] : state.m_chosen) chosen += count;
  for (const protocol::ProArmyInfo& troop : state.m_ValhallaInfo->troops()) dead += troop.armycount();
  const Node bottom = UI_GetNode(page, "Bottom");
  Write(bottom, "Chosen", PartOfWhole(chosen, dead));
  Write(bottom, "Used", PartOfWhole(UsedPoints(), state.m_ValhallaInfo->point()));
  // The button is off while nothing is selected, so a tap can't send an empty request.
  UI_GetButton(bottom, "Revive").setEnabled(chosen > 0);
}

void Valhalla_PerClear() { state.m_rows.Clear(); }

void Valhalla_SUPER_HOSPITAL_INFO_NTF(Held<protocol::SuperHostpitalInfo> info) {
  state.m_ValhallaInfo = info;
  // This comes before the refresh, which would otherwise select the old counts again among the
  // remaining soldiers.
  if (Answered(state.m_reviveRequest)) state.m_chosen.clear();
  if (Answered(state.m_openRequest)) return Valhalla_OpenMainPage();
  // While the page is closed, the new info is just stored. The lines after this one run when the
  // page is open and no soldiers are left.
  if (Valhalla_HasRespawnTroops() || !SanctuaryPage()) return Valhalla_RefreshPage();
  UI_ClosePageLayerByName(kPage);
  Tip("LC_HINT_Heal_complete");
}

MODULE(Features, Valhalla) {
  state = {};
  // A tap asks the server first; the page opens with the answer.
  Bubble_On(MainCity_Type_Hospital, {.icon = "ui_button_Bubble_Sanctuary.png",
                                     .tap = Valhalla_RequestInfo,
                                     .when = Valhalla_HasRespawnTroops,
                                     .place = 3});
  Logout_OnCleanUp(LogoutPlace::Valhalla, Valhalla_PerClear);
  HANDLE(SUPER_HOSPITAL_INFO_NTF, Valhalla_SUPER_HOSPITAL_INFO_NTF);
}
