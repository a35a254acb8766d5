/*
 * Keeps the player's gear plans as the server sends them, and lets the player open, save, use,
 * rename and unlock them on the hero's page. A touched tab sets m_openPlan, and
 * GearHero_RefreshEuipTab then either paints the plan's panel or offers to unlock a plan. Changes
 * go out through RequestChange, and the plans held here change when the response arrives in
 * GearHero_UPDATE_PLANS_ACK. Plan 1 differs: its unlocked flag is worked out here from the VIP
 * level.
 */
#include "Gear/Plans.h"

#include "Enum/Cmd.h"
#include "Enum/Gear.h"
#include "Enum/Item.h"
#include "Gear/Forge.h"
#include "Gear/GearLooks.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/GearSystem.h"
#include "outside/Vip.h"
#include "protobuf/account.pb.h"
#include "protobuf/gear3.pb.h"

using protocol::EquipChgPlan;
using zgame::CGear;

namespace {
constexpr char kPage[] = "UI/Gear_HeroPage", kRename[] = "UI/Temple_change_name";
constexpr int kPlans = 10, kPositions = 8;

struct State {
  std::map<int, EquipChgPlan> m_plans;  // by number, starting at 1
  // 0 while no plan is open. A locked plan keeps its number here only until
  // GearHero_RefreshEuipTab runs.
  int m_openPlan = 0;
  Wanted m_changeRequest;
} state;

// An unknown number, 0 included, gives the default message: index 0, locked and without gear.
// Callers therefore needn't check for a missing plan.
const EquipChgPlan& PlanOf(int number) {
  const auto plan = state.m_plans.find(number);
  return plan == state.m_plans.end() ? EquipChgPlan::default_instance() : plan->second;
}

struct Price {
  int vipLevel = 0;
  int64_t diamonds = 0;
};
Price PriceOf(int plan) {
  const auto [number, vipLevel, diamonds] = At(GetNumbers(GetConstText("Equipment_record_pay")), plan);
  return {static_cast<int>(vipLevel), diamonds};
}

void RequestChange(int operation, int plan, const std::string* name = nullptr) {
  protocol::ChangePlanReq request;
  request.set_optype(operation);
  request.set_planindex(plan);
  if (name) request.set_name(*name);
  Request(CHANGE_EQUIPMENT_PLANS_REQ, request, state.m_changeRequest);
}

void TogglePlan(int plan) {
  if (plan == state.m_openPlan) return GearHero_ClosePlan();
  state.m_openPlan = plan;
  GearHero_RefreshEuipTab();
}

// Returns the piece that the plan stores for a position. Empty if the player no longer has it.
CGear GearOf(const EquipChgPlan& plan, int position) {
  for (const protocol::EquipSimpleInfo& kept : plan.equipidlist()) {
    const CGear gear = GetGearSystem().GetGearByProtoID(kept.equipid());
    if (kept.pos() == position && gear) return gear;
  }
  return {};
}

void ShowPlan(const Node& panel, const EquipChgPlan& plan) {
  Write(panel, "PlanName", plan.name());
  for (const char* way : {"PlanName", "Rename"}) OnTouch(panel, way, GearHero_ChangeEquipTabName);
  for (int position = 1; position <= kPositions; ++position) {
    const ImageView place = UI_GetImageView(panel, "Kept" + std::to_string(position));
    const CGear gear = GearOf(plan, position);
    place.removeAllChildren();
    place.loadTexture(g_gearTypeInfo[position].icon);
    UI_SetGray(place, !gear);
    Util_SetGearIcon(place, gear.GetGearData(), true);
  }
  UI_SetButton(panel, "Save", "SaveText", "LC_MAIL_Mail_button11", [] { RequestChange(SAVE_EQUIP_PLAN, state.m_openPlan); });
  // Takes the number along, because GearHero_ClosePlan sets m_openPlan to 0 before the request is
  // made. Save leaves the panel open and reads m_openPlan on touch.
  UI_SetButton(panel, "Use", "UseText", "LC_HERO_Button_6", [plan = plan.index()] {
    GearHero_ClosePlan();
    RequestChange(USE_EQUIP_PLAN, plan);
  });
}

void Store(const EquipChgPlan& plan) {
  if (plan.index() >= 1 && plan.index() <= kPlans) state.m_plans[plan.index()] = plan;
}

void GearHero_EQUIPMENT_PLANS_NTF(const protocol::EquipChgPlansNtf& plans) {
  std::ranges::for_each(plans.list(), Store);
  // Has to follow Store, which has just overwritten plan 1 together with its unlocked flag.
  GearHero_SetFirstQuickEquipPlan();
  Gear_Changed();
}

void GearHero_UPDATE_PLANS_ACK(const protocol::ChangePlanAck& answer) {
  Store(answer.plan());
  if (Answered(state.m_changeRequest)) {
    if (answer.optype() == SAVE_EQUIP_PLAN) Tip("LC_OTHER_SoldierSend_record_saved");
    // After saving, renaming or unlocking, the plan in the response is open if the page still is;
    // after use, none is. A response that wasn't awaited updates the stored plan but leaves
    // m_openPlan alone.
    const bool stays = answer.optype() != USE_EQUIP_PLAN && UI_GetPageLayerByName(kPage);
    state.m_openPlan = stays ? answer.plan().index() : 0;
  }
  Gear_Changed();
}
}  // namespace

void GearHero_SetFirstQuickEquipPlan() {
  const auto first = state.m_plans.find(1);
  // If plan 1 asks for VIP level 3, level 2 locks it and level 3 unlocks it.
  if (first != state.m_plans.end()) first->second.set_isunlock(AccountData_GetVipLv() >= PriceOf(1).vipLevel);
}

void GearHero_RefreshQuickTabBtn() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Say(page, "Plans", "LC_EQUIP_Record");
  for (int plan = 1; plan <= kPlans; ++plan) {
    const Node tab = UI_GetNode(page, "Plan" + std::to_string(plan));
    Write(page, "Plan" + std::to_string(plan), std::to_string(plan));
    UI_SetGray(tab, !PlanOf(plan).isunlock());
    tab.addTouchEventListener([plan] { TogglePlan(plan); });
  }
}

void GearHero_RefreshEuipTab() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const EquipChgPlan& plan = PlanOf(state.m_openPlan);
  // Index 0 means that no stored plan is open, which differs from a locked one: closing the panel
  // must not lead to an offer.
  const bool isLocked = plan.index() && !plan.isunlock();
  if (!plan.isunlock()) state.m_openPlan = 0;
  for (const char* part : {"PlanPanel", "ClosePlan"}) Show(page, part, state.m_openPlan != 0);
  for (int each = 1; each <= kPlans; ++each) Show(page, "PlanMark" + std::to_string(each), each == state.m_openPlan);
  OnTouch(page, "ClosePlan", GearHero_ClosePlan);
  if (state.m_openPlan) ShowPlan(UI_GetNode(page, "PlanPanel"), plan);
  if (!isLocked) return;
  // The map is sorted by number: with plans 1 to 3 unlocked, a touch on tab 7 offers plan 4.
  for (const auto& [number, next] : state.m_plans)  // plans can only be unlocked in order
    if (!next.isunlock()) return GearHero_BuyEquipTab(number);
}

void GearHero_ClosePlan() {
  state.m_openPlan = 0;
  GearHero_RefreshEuipTab();
}

void GearHero_BuyEquipTab(int plan) {
  const Price price = PriceOf(plan);
  // Diamonds are offered only once the VIP level is reached, and the request goes out after a
  // second confirmation. Plan 1 isn't sold for diamonds: like plans above the player's VIP level,
  // it leads to the VIP page.
  if (plan != 1 && price.vipLevel <= AccountData_GetVipData()->curlevel()) {
    return MessageBoxCost_Create(
        GameTextStringReplace(GetGameTextChar("LC_EQUIP_Record_Buy"), plan, 1), GetGameTextChar("LC_EQUIP_Record"),
        GetGameTextChar("LC_COMMON_Get"),
        [=] { MessageBox_CreateDiamondConfirm(price.diamonds, [=] { RequestChange(UNLOCK_EQUIP_PLAN, plan); }); },
        price.diamonds, RES_DIAMOND);
  }
  MessageBox_Ask(
      GameTextStringReplace(GetGameTextChar(plan <= 5 ? "LC_VIP_Equip_record" : "LC_VIP_Quick_Change"), price.vipLevel, 1),
      "LC_EQUIP_Record", "LC_VIP_Free_button2", [level = price.vipLevel] { Vip_OpenPage(level); });
}

void GearHero_ChangeEquipTabName() {
  const Page page = UI_OpenAnew(kRename, "LC_COMMON_Change_PlayerName");
  const EditBox name = UI_GetTextField(page, "Name");
  name.setPlaceHolder("");
  name.setString(PlanOf(state.m_openPlan).name());
  UI_SetButton(page, "Rename", "RenameText", "LC_COMMON_Change_PlayerName", [name, plan = state.m_openPlan] {
    // Read before the page closes, as the text field belongs to it. The plan's number was taken
    // when the page opened, so opening another plan meanwhile doesn't redirect the name.
    const std::string text = name.getString();
    UI_ClosePageLayerByName(kRename);
    RequestChange(CHANGE_PLAN_NAME, plan, &text);
  });
}

MODULE(Features, GearPlans) {
  state = {};
  HANDLE(EQUIPMENT_PLANS_NTF, GearHero_EQUIPMENT_PLANS_NTF);
  HANDLE(CHANGE_EQUIPMENT_PLANS_ACK, GearHero_UPDATE_PLANS_ACK);
}
