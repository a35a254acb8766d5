/*
 * Runs the hospital page, where the player chooses wounded soldiers, heals them, speeds the
 * healing up or asks allies for help. The server's REPAIR_NTF replaces the stored hospital, then
 * updates the account's wounded, the progress queue and the page. Time, costs and the request are
 * all derived from ChosenSoldiers, so they agree with each other. Choices are kept only here,
 * until the state is reset.
 */
#include "outside/Hospital.h"

#include <cmath>
#include <set>

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/AllianceHelp.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "core/WorkTime.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "outside/MainMenuBar.h"
#include "outside/Requirements.h"
#include "outside/SpeedUp.h"
#include "protobuf/building.pb.h"

namespace {
constexpr char kPage[] = "UI/Hospital_Repair";

using Soldiers = google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>;

struct State {
  Held<protocol::RepairFactoryInfo> m_hospital;  // the soldiers who wait, and those who are being healed
  std::set<int> m_excludedTypes;                 // soldier types that the player doesn't want to heal now
  Wanted m_healRequest;
} state;

// Equal times, such as two unset ones of 0, mean that nobody is being healed.
bool IsTreating() { return state.m_hospital->progend() > state.m_hospital->progstart(); }

Soldiers ChosenSoldiers() {
  Soldiers chosen;
  // The state lists the excluded types, not the chosen ones, so a type that is newly wounded is
  // chosen at first.
  for (const protocol::ProArmyInfo& troop : state.m_hospital->pendinglist())
    if (!state.m_excludedTypes.contains(troop.armytype())) *chosen.Add() = troop;
  return chosen;
}

// Healing takes as long as training, but has a different bonus.
double SecondsToHeal() {
  const double saved = GetAccountData().GetFloatParam(Account::HospitalCostTimePercent);
  int64_t seconds = 0;
  for (const protocol::ProArmyInfo& troop : ChosenSoldiers())
    seconds += WorkTime(GetGameData(DataFileWarriorData, troop.armytype()), saved, troop.armycount());
  return static_cast<double>(seconds);
}

// Healing two soldiers costs as much as training one.
std::vector<ResourceCost> CostsToHeal() {
  Bill bill;
  // Rounds up for each type: 5 soldiers count as 3, and one soldier each of two types count as 2
  // together. The cast keeps the half that an integer division would drop.
  for (const protocol::ProArmyInfo& troop : ChosenSoldiers())
    bill.emplace_back(GetGameData(DataFileWarriorData, troop.armytype()),
                      std::ceil(static_cast<double>(troop.armycount()) / 2));
  return Requirements_Sum(bill);
}

bool CanAskAllies() {
  const zgame::CAccountData& account = GetAccountData();
  // Needs a running treatment, an alliance, and no help request by this player for the same
  // progress ID.
  return IsTreating() && account.GetPlayerAllianceID() > 0 &&
         !account.IsHaveAllianceHelpInfoByBuildingTypeId(account.GetPlayerUserID(), PROG_REPAIR, state.m_hospital->progid());
}
void AskAllies(const Node& button) {
  maincity_requestForAllianceHelp(PROG_REPAIR, state.m_hospital->progid());
  // Hidden at once, so that the player can't ask again before the next repaint.
  button.setVisible(false);
}

void HealOrSpeedUp() {
  // The same button speeds up a running treatment and otherwise starts one. If resources are
  // missing, no request is sent.
  if (IsTreating()) return SpeedUp_OpenSpeedUpPage(enProgType_Treat, state.m_hospital->progid());
  if (Requirements_GetMissing(CostsToHeal())) return;
  protocol::RepairReqInfo request;
  *request.mutable_repairlist() = ChosenSoldiers();
  Request(REPAIR_REQ, request, state.m_healRequest);
}

// Declared early because AddRow's listener calls Paint, which itself calls AddRow.
void Paint();

void AddRow(const Page& page, const protocol::ProArmyInfo& troop, bool waits) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Wounded"), UI_GetNode(page, "Row"));
  const int kind = troop.armytype();
  Say(row, "Name", GetGameData(DataFileWarriorData, kind).GetChar("STR_LC_N"));
  Write(row, "Value", Whole(troop.armycount()));
  Show(row, "Chosen", waits && !state.m_excludedTypes.contains(kind));
  Show(row, "Choose", waits);
  OnTouch(row, "Choose", [kind] {
    // erase returns how many entries it removed. 0 means that the type wasn't excluded, so it is
    // now.
    if (!state.m_excludedTypes.erase(kind)) state.m_excludedTypes.insert(kind);
    Paint();
  });
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  ListView rows = UI_GetListView(page, "Wounded");
  rows.removeAllItems();
  for (const protocol::ProArmyInfo& troop : state.m_hospital->repairinglist()) AddRow(page, troop, false);
  // During a treatment the waiting soldiers are still listed, but can't be chosen.
  for (const protocol::ProArmyInfo& troop : state.m_hospital->pendinglist()) AddRow(page, troop, !IsTreating());
  Show(page, "None", rows.getItemsCount() == 0);
  TextBMFont time = UI_GetTextBMFont(page, "Time");
  time.setVisible(rows.getItemsCount() > 0);
  // Counts down to the end of the treatment, or shows how long healing the chosen soldiers would
  // take.
  if (IsTreating()) time.startTimer(GetSecondsLeft(state.m_hospital->progend()));
  else time.setString(GetFormatTimeString(SecondsToHeal()));
  Requirements_Write(page, "Cost", IsTreating() ? std::vector<ResourceCost>() : CostsToHeal());
  Say(page, "HealCaption", IsTreating() ? "LC_COMMON_Speed_Up" : "LC_BUILD_Menu_Heal");
  // Stays enabled during a treatment to speed it up; otherwise at least one soldier type must be
  // chosen.
  UI_GetButton(page, "Heal").setEnabled(IsTreating() || !ChosenSoldiers().empty());
  Show(page, "All", !IsTreating() && !state.m_hospital->pendinglist().empty());
  Show(page, "AskAllies", CanAskAllies());
}

void Hospital_Repair_REPAIR_NTF(Held<protocol::RepairFactoryInfo> hospital) {
  // Ends the wait for a heal request, if there is one. The result isn't needed, as each message is
  // handled the same way.
  Answered(state.m_healRequest);
  state.m_hospital = hospital;
  zgame::CRepairInfo& wounded = GetAccountData().GetRepairInfo();
  // Cleared first, so that types which no longer wait disappear. Only waiting soldiers are entered
  // again, not those being healed.
  wounded.Clear();
  for (const protocol::ProArmyInfo& troop : hospital->pendinglist())
    wounded.Make(troop.armytype()).GetSubParam().SetInt64("ArmyCount", troop.armycount());
  // The progress queue must match the new state: a running treatment is added to it, and a
  // finished one is removed.
  if (IsTreating()) AddRepairProg(hospital->progid(), hospital->progstart(), hospital->progend(), hospital->joinedas());
  else GetProgManager().RemoveProgDataByTypeID(enProgType_Treat, hospital->progid());
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Hospital);
  SpeedUp_UpdateData();
  Paint();
}
}  // namespace

void Hospital_Repair_OpenRepairPage() {
  const Page page = UI_OpenPage(kPage, "LC_BUILD_Name_Hospital");
  Say(page, "None", "LC_HOSPITAL_Empty");
  OnTouch(page, "Heal", HealOrSpeedUp);
  Say(page, "All", "LC_HOSPITAL_All");
  OnTouch(page, "All", [] {
    state.m_excludedTypes.clear();
    Paint();
  });
  OnTouch(page, "AskAllies", AskAllies);
  // What the player can afford changes with the resources, so the page is painted again.
  Resources_Changed.on(page, Paint);
  Paint();
}

void Hospital_Repair_RepairNtfRefreshRes() { zgame::Note(__func__); }  // Resources_Changed refreshes the page

void Hospital_Repair_Close() { UI_ClosePageLayerByName(kPage); }
void Hospital_Repair_PerClear() { state = {}; }

MODULE(Pages, Hospital) {
  state = {};
  HANDLE(REPAIR_NTF, Hospital_Repair_REPAIR_NTF);
}
