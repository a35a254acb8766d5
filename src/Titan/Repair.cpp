/*
 * Runs the page on which the player repairs damaged titans over time or at once for diamonds. The
 * titans themselves live in the roster; the state here holds the selected ID and the pending
 * request. Each refresh fetches the titans again and redraws the panel of the running repair, the
 * selected titan with its costs, and the list. Buttons send requests through Titan_AskForRepair,
 * and the answer raises Titans_Changed, which refreshes the open page.
 */
#include "Titan/Repair.h"

#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "Enum/Titan.h"
#include "Titan/Looks.h"
#include "UISystem/Description.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "outside/Material.h"
#include "outside/Soldier.h"
#include "outside/SpeedUp.h"
#include "protobuf/titan3.pb.h"

namespace {
constexpr char kPage[] = "UI/Titan_RepairBuilding";

struct State {
  // The selection on the open page, 0 while there is none. It can name a titan that has left the
  // list, so readers look it up again each time.
  int m_curSelTitanID = 0;
  Wanted m_repairRequest;
} state;

// A start time above 0 is the sign of a running repair; the end time isn't examined here.
bool IsUnderRepair(const Titan& titan) { return titan.info->prog().progstart() > 0; }
bool IsInCity(const Titan& titan) { return titan.info->status() == HERO_IN_CITY; }

// Returns the stamina, which grows during the repair. The server sends the new value only at the end.
double StaminaNow(const Titan& titan) {
  const double current = titan.info->curstamina(), missing = Titan_MostStamina(titan) - current;
  if (!IsUnderRepair(titan)) return current;
  const auto begin = titan.info->prog().progstart(), end = titan.info->prog().progend();
  // Example: with 200 of 1000 stamina, a repair from 1000 to 1600 and the time 1300, the share is
  // 0.5 and the result 200 + 800 * 0.5 = 600. An empty period counts as finished, which also
  // avoids a division by zero. The clamp keeps the value between the old and the full stamina when
  // the clock lies outside the period.
  const double share = end > begin ? static_cast<double>(GetCurrServerTime() - begin) / static_cast<double>(end - begin) : 1;
  return std::floor(current + missing * std::clamp(share, 0.0, 1.0));
}

void SpeedUp() { SpeedUp_OpenSpeedUpPage(enProgType_TitanRepair, 0); }

// One titan is repaired at a time. If a repair is already running, the player is offered to speed
// it up instead, and no request is sent.
void StartRepair(int titanId) {
  if (!Titan_GetCurrRepairingTitanInfo().own) return Titan_AskForRepair(titanId, TITAN_REPAIR_PROG);
  MessageBox_Ask(GetGameTextChar("LC_COMMON_Reapairing_OtherTitan"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Speed_Up",
                 SpeedUp);
}

void AskToCancel(int titanId) {
  MessageBox_Ask(GetGameTextChar("LC_COMMON_ReapairBuilding_cancel_text"), "LC_COMMON_Warning", "LC_COMMON_Ok", [=] {
    // Checked again after the answer, because the repair can end, or that of another titan can
    // begin, while the question is open.
    if (Titan_GetCurrRepairingTitanInfo().id() == titanId) Titan_AskForRepair(titanId, TITAN_REPAIR_PROG_CACEL);
  });
}

// The price of a repair. For each star level, the table contains four resources and the time, all for one point of stamina.
struct Costs {
  std::vector<std::pair<int, int64_t>> resources;  // type and amount
  double seconds = 0;
  int diamonds = 0;  // the price of a repair at once, including missing resources
  // False as soon as one resource falls short. It blocks the normal repair but not the one at
  // once.
  bool enough = true;
};
// Finds the entry for the titan's star level and multiplies its prices by the missing stamina.
// Without a usable entry, the resources stay empty, and ShowCosts takes this as a sign that the
// price is unknown.
Costs CostsOf(const Titan& titan) {
  constexpr size_t kFields = 10, kResources = 4;
  const auto& account = GetAccountData();
  const double missing = Titan_MostStamina(titan) - titan.info->curstamina();
  Costs costs;
  for (const auto& entry : GetEntries(titan.row.GetChar("TitanFixProg"))) {
    if (ToInt(entry[0]) != titan.info->starlv()) continue;
    // An entry has ten fields: the star level at 0, four pairs of type and amount at 1 to 8, and
    // the time at 9. A shorter one can't be read to its end, so the costs stay empty.
    if (entry.size() < kFields) break;
    // Example: 200 missing points at 3 seconds each with a factor of 0.5 take 200 * 3 * 0.5 = 300
    // seconds. The diamonds start with the price of this time; the loop adds the price of missing
    // resources.
    costs.seconds = missing * ToNumber(entry[kFields - 1]) * account.GetFloatParam(Account::TitanRepairBonus);
    costs.diamonds = TimeConvertToDiamond(costs.seconds, true);
    for (size_t i = 0; i < kResources; ++i) {
      // For i = 0 the pair is in the fields 1 and 2, for i = 3 in 7 and 8.
      const int kind = ToInt(entry[1 + 2 * i]);
      const int64_t amount =
          GetIntPartOfNumber(ToNumber(entry[2 + 2 * i]) * missing * account.GetFloatParam(Account::TitanRepairResDecrease));
      // If 500 are needed and the player has 300, the 200 lacking are converted to diamonds. With
      // enough in stock, the value is 0 or negative and adds nothing.
      const int64_t lacking = amount - CommUIFunc_GetResNumByResType(kind);
      costs.resources.emplace_back(kind, amount);
      if (lacking <= 0) continue;
      costs.enough = false;
      costs.diamonds += ResConvertToDiamond(g_resCostNameTable[kind], static_cast<double>(lacking));
    }
    break;
  }
  return costs;
}

void ShowCosts(const Node& panel, const Titan& titan) {
  constexpr Color kEnough{255, 255, 255}, kShort{255, 88, 81};
  const Costs costs = CostsOf(titan);
  const int id = titan.id();
  // The slots are numbered from 1, and the loop ends at the first number that the panel doesn't
  // have. Slots beyond the costs are hidden and skipped before the vector is read, which would
  // otherwise go past its end.
  for (int i = 1; const Node slot = UI_Find(panel, "Resource" + std::to_string(i)); ++i) {
    slot.setVisible(i <= static_cast<int>(costs.resources.size()));
    if (!slot.isVisible()) continue;
    const auto [kind, amount] = costs.resources[static_cast<size_t>(i) - 1];
    UI_GetImageView(slot, "ResourceIcon").loadTexture(CommUIFunc_GetSmallIconByResType(kind));
    Write(slot, "ResourceAmount", Short(amount));
    UI_GetText(slot, "ResourceAmount").setTextColor(amount > CommUIFunc_GetResNumByResType(kind) ? kShort : kEnough);
    OnTouch(slot, "More", [type = kind, needed = amount] { Material_List_OpenPage(type, static_cast<double>(needed)); });
  }
  const bool known = !costs.resources.empty();
  Say(panel, "CostsTitle", "LC_COMMON_ReapairBuilding_Res");
  Say(panel, "RepairText", "LC_BUILD_Walls_repair");
  Write(panel, "Time", GetFormatTimeString(costs.seconds));
  // The normal repair needs a known price, enough resources and a titan in the city. The repair at
  // once doesn't ask for enough resources, since its diamonds already pay for the missing ones.
  UI_GetNode(panel, "Repair").setEnabled(known && costs.enough && IsInCity(titan));
  OnTouch(panel, "Repair", [=] { StartRepair(id); });
  Say(panel, "AtOnceText", "LC_COMMON_Titan_Repair_Now");
  Write(panel, "Diamonds", Whole(costs.diamonds));
  UI_GetNode(panel, "AtOnce").setEnabled(known && IsInCity(titan));
  // Keeps the price that was on the button when it was drawn, so the question shows the same
  // number.
  OnTouch(panel, "AtOnce", [=, price = costs.diamonds] {
    MessageBox_CreateDiamondConfirm(price, [=] { Titan_AskForRepair(id, TITAN_REPAIR_PROG_INSTANT); });
  });
}

// Handles the answers to all kinds of requests. A finished repair is always announced; one at once
// is announced only if this client was waiting for it. Starting or cancelling a repair ends at the
// early return, after the refresh.
void TitanDetail_TITAN_REPAIR_ACK(const protocol::TitanRepair& answer) {
  const bool waited = Answered(state.m_repairRequest);
  const int kind = answer.type();
  // The selection moves before Titans_Changed, because the refresh of the page that follows draws
  // the selected titan.
  if (kind == TITAN_REPAIR_PROG_INSTANT || kind == TITAN_REPAIR_PROG_COMPLETE) Titan_InitSelRepairTitanID();
  Titans_Changed();
  const bool isAtOnce = kind == kRepairBySoldiers || kind == TITAN_REPAIR_PROG_INSTANT;
  if (kind != TITAN_REPAIR_PROG_COMPLETE && !(waited && isAtOnce)) return;
  Tip("LC_COMMON_Titan_Complete_Repair_Tips");
  Soldier_SendNew_RefreshBottomTitans();
  Soldier_Defence_RefreshBottomTitans();
}
}  // namespace

// For a repair by soldiers, the type is left unset; the other kinds are sent as they are. All
// kinds share one pending request.
void Titan_AskForRepair(int titanId, int kind) {
  protocol::TitanRepair request;
  request.set_id(titanId);
  if (kind != kRepairBySoldiers) request.set_type(kind);
  Request(TITAN_REPAIR_REQ, request, state.m_repairRequest);
}

// Compares type, stars, level and ID in this order, each from high to low. A titan of type 4 with
// 1 star thus comes before one of type 3 with 5 stars. The ID decides ties, so the order doesn't
// depend on how the roster is sorted.
TitanList Titan_InitRepairTitanList() {
  TitanList list = Titan_GetRepairList();
  std::ranges::sort(list, std::greater(), [](const Titan& titan) {
    return std::tuple(titan.row.GetInt("Type"), titan.info->starlv(), titan.info->level(), titan.info->id());
  });
  return list;
}

// Searches the damaged titans, not the whole roster. If none is under repair, the result is an
// empty Titan, which callers recognize by its "own" being false.
Titan Titan_GetCurrRepairingTitanInfo() {
  const TitanList list = Titan_InitRepairTitanList();
  const auto found = std::ranges::find_if(list, IsUnderRepair);
  return found == list.end() ? Titan() : *found;
}
std::string Titan_GetCurrRepairingTitanName() {
  const Titan titan = Titan_GetCurrRepairingTitanInfo();
  return titan.row ? GetGameTextChar(titan.row.GetChar("Name")) : "";
}
// Also returns an empty Titan when the ID belongs to an owned titan that is no longer damaged.
Titan Titan_GetSelRepairTitanInfo(int titanId) {
  const TitanList list = Titan_InitRepairTitanList();
  const auto found = std::ranges::find(list, titanId, &Titan::id);
  return found == list.end() ? Titan() : *found;
}
// With no damaged titan, the old selection stays; the page then shows its empty state and doesn't
// use it.
void Titan_InitSelRepairTitanID() {
  const TitanList list = Titan_InitRepairTitanList();
  if (!list.empty()) state.m_curSelTitanID = list.front().id();
}

void Titan_OpenRepairBuildingPage() {
  // Until the roster's first list has arrived, there is nothing to choose from. The player gets a
  // tip, and the list is requested for a later attempt.
  if (!Titan_IsSystemAvailable()) {
    Tip("LC_COMMON_Titan_Entry_Tips");
    return Packet_Cmd(TITAN_LIST_REQ);
  }
  const Page page = UI_OpenAnew(kPage);
  UI_SetCloseListener(page, [] { state.m_curSelTitanID = 0; });
  Say(page, "PageTitle", "LC_BUILD_RepairBuilding_name");
  // Selects a titan before the first refresh, which draws the selection. The listeners below
  // repeat the refresh when titans, resources or bonuses change, as prices and buttons depend on
  // all three.
  Titan_InitSelRepairTitanID();
  Titan_RefreshRepairBuildingPage();
  UI_SetOnTopListener(page, Titan_RefreshRepairBuildingPage);
  Titans_Changed.on(page, Titan_RefreshRepairBuildingPage);
  Resources_Changed.on(page, Titan_RefreshRepairBuildingPage);
  Bonuses_Changed.on(page, Titan_RefreshRepairBuildingPage);
}

void Titan_RefreshRepairBuildingPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // A repaired titan leaves the list, so the page must show another one.
  if (!Titan_GetSelRepairTitanInfo(state.m_curSelTitanID).own) Titan_InitSelRepairTitanID();
  // Either the empty picture or the working parts are visible. With nothing to repair, the
  // function stops here, before the panels that need a titan.
  const bool any = Titan_HasRepairTitan();
  Titan_RefreshRepairPageDiamond();
  Show(page, "Empty", !any);
  UI_GetImageView(page, "EmptyPicture").loadTexture("Titan_hp_Horse.png");
  Say(page, "EmptyText", "LC_COMMON_ReapairBuilding_No_Titan");
  for (const char* part : {"Progress", "Body", "Costs", "RepairRuns", "List"}) Show(page, part, any);
  if (!any) return;
  Titan_RefreshRepairPageProgPanel();
  Titan_RefreshRepairPageBodyContent();
  Titan_RefreshRepairPageList();
}

void Titan_RefreshRepairPageDiamond() {
  if (const Page page = UI_GetPageLayerByName(kPage))
    Write(page, "OwnDiamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
}

// Shows the running repair, which can belong to another titan than the selected one. Without a
// repair, the panel asks the player to choose a titan.
void Titan_RefreshRepairPageProgPanel() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const Titan titan = Titan_GetCurrRepairingTitanInfo();
  const Node panel = UI_GetNode(page, "Progress");
  Show(panel, "Running", titan.own);
  Show(panel, "Choose", !titan.own);
  Say(panel, "Choose", "LC_COMMON_ReapairBuilding_Choose_Titan");
  if (!titan.own) return;
  UI_ShowTitan(panel, titan);
  UI_ShowPeriod(panel, titan.info->prog().progstart(), titan.info->prog().progend());
  Say(panel, "RunningText", "LC_COMMON_Reapairing");
  OnTouch(panel, "Cancel", [id = titan.id()] { AskToCancel(id); });
  OnTouch(panel, "SpeedUp", SpeedUp);
}

void Titan_RefreshRepairPageBodyContent() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Titan titan = Titan_GetSelRepairTitanInfo(state.m_curSelTitanID);
  if (!page || !titan.row) return;
  const Node body = UI_GetNode(page, "Body");
  // Here, "repaired" means that the repair is still running.
  const bool broken = titan.info->brokenstatus() > 0, repaired = IsUnderRepair(titan);
  UI_ShowTitan(body, titan);
  Show(body, "Broken", broken);
  Say(body, "Broken", "LC_COMMON_Titan_Broken_Title");
  UI_HelpOnTouch(body, "Broken", "LC_COMMON_Titan_Broken_Title", "LC_COMMON_Titan_Broken_Text");
  Titan_KeepEffect(UI_GetNode(body, "Effect"), repaired ? "UI_Titan_repair.bin" : "");
  const double stamina = StaminaNow(titan), most = Titan_MostStamina(titan);
  Titan_ShowStamina(body, stamina, most, broken);
  Write(body, "Amount", ToText(stamina) + "/" + ToText(most));
  // The costs and the note about a running repair exclude each other, so a titan under repair
  // offers no second repair.
  Show(page, "Costs", !repaired);
  Show(page, "RepairRuns", repaired);
  Say(page, "RepairRuns", "LC_COMMON_Titan_Repairing");
  if (!repaired) ShowCosts(UI_GetNode(page, "Costs"), titan);
}

void Titan_RefreshRepairPageList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const Titan& titan : Titan_InitRepairTitanList()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    // The row carries the titan's ID. Titan_SetRepairListTitanPanel and
    // Titan_SetClickViewInRepairList read it from there to match rows with titans.
    row.setIntUserData(titan.id());
    Titan_SetRepairListTitanPanel(row);
  }
  Titan_SetClickViewInRepairList();
}

// Fills a row from its stored ID alone, so the ID must be set first.
void Titan_SetRepairListTitanPanel(const Node& row) {
  const int id = row.getIntUserData();
  const Titan titan = Titan_Get(id);
  if (!titan.row) return;
  UI_ShowTitan(row, titan);
  Show(row, "Away", !IsInCity(titan));
  Say(row, "Away", "LC_COMMON_Titan_Reapair_Nocity");
  // A titan outside the city shows "Away" even if it is broken, so the two labels never appear
  // together.
  Show(row, "Broken", IsInCity(titan) && titan.info->brokenstatus() > 0);
  Say(row, "Broken", "LC_COMMON_Titan_Broken_Title");
  UI_ShowRing(UI_GetNode(row, "Ring"), titan.info->prog().progstart(), titan.info->prog().progend());
  const double stamina = StaminaNow(titan), most = Titan_MostStamina(titan);
  Titan_ShowStamina(row, stamina, most, titan.info->brokenstatus() > 0);
  // Rounded down, so that 999 of 1000 shows 99% and 100% is left to full stamina.
  Write(row, "Amount", ToText(std::floor(Percent(stamina, most))) + "%");
  OnTouch(row, "Choose", [=] {
    // A tap changes the selection, then the marks and the body. The list itself isn't rebuilt, as
    // its content stays the same.
    state.m_curSelTitanID = id;
    Titan_SetClickViewInRepairList();
    Titan_RefreshRepairPageBodyContent();
  });
}

void Titan_SetClickViewInRepairList() {
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItems())
    Show(row, "Chosen", row.getIntUserData() == state.m_curSelTitanID);
}

MODULE(Features, TitanRepair) {
  state = {};
  // The bubble invites the player when a titan is damaged and no repair is running; during a
  // repair it stays away, since a second one can't start.
  Bubble_On(MainCity_Type_TitanHospital, {.icon = "ui_button_Bubble_TitanFix.png",
                                          .tap = Titan_OpenRepairBuildingPage,
                                          .when = [] { return Titan_HasRepairTitan() && !Titan_HasRepairProg(); },
                                          .unbuilt = true});
  HANDLE(TITAN_REPAIR_ACK, TitanDetail_TITAN_REPAIR_ACK);
}
