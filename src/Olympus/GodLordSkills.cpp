/*
 * Shows the god lord's skills and casts the chosen one on a target. GodLordSkills_Ask stores the
 * target and requests the skills; the answer opens the page, which resets the shared state and
 * selects the first skill. Touching a skill changes the selection and repaints the page from that
 * state. Casting goes through a confirmation, which sends the request and closes the page.
 */
#include "Olympus/GodLordSkills.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Royal.h"
#include "Olympus/SkillConfirm.h"
#include "Olympus/TitlePages.h"
#include "SceneMap/tile/TileMenu.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "host/AccountData.h"
#include "protobuf/temple3.pb.h"

Wanted GODLORD_ID;

namespace {
constexpr char kPage[] = "UI/TopBattle_Lord_Skill";
constexpr int kFirstSkill = PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP, kSkillCount = 6;  // the last two are "coming soon"
constexpr int kReady = 1;
constexpr Color kActiveColor{42, 146, 34}, kCooldownColor{255, 0, 0};

struct State {
  MapTarget m_target;  // server ID 0: no target
  Held<protocol::GodSkillList> m_skills;
  int m_skill = kFirstSkill;
  Wanted m_wanted;
} state;

zgame::DataRow SkillRow(int skill) { return GetGameData(DataFilePresidentSkill, skill); }

// A skill that isn't in the list gets the default message, so callers have no missing case to
// handle. The reference can point into `state.m_skills` and must not be kept after the state is
// replaced.
const protocol::GodSkillInfo& InfoOf(int skill) {
  const auto& skills = state.m_skills->list();
  const auto info = std::ranges::find(skills, skill, &protocol::GodSkillInfo::skillid);
  return info == skills.end() ? protocol::GodSkillInfo::default_instance() : *info;
}
// The end time is checked too, so an effect that has run out stops counting even if the stored
// status is still the old one.
bool IsActive(const protocol::GodSkillInfo& info) {
  return info.skillstatus() != kReady && info.skillendtime() > GetCurrServerTime();
}
bool IsCoolingDown(const protocol::GodSkillInfo& info) {
  return info.skillstatus() != kReady && info.skillnextstarttime() > GetCurrServerTime();
}

// ---- Effects of an active skill

constexpr int kTaxed[] = {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN};

void PaintTaxes(const Node& panel, const protocol::GodSkillInfo& info) {
  // The entries are in the order of kTaxed, and the third field of an entry is the maximum. Wood,
  // at index 1, takes its maximum from the second entry and fills "Amount2" and "Bar2". A resource
  // missing from the skill's data counts as 0.
  const auto limits = GetEntries(SkillRow(info.skillid()).GetChar("TaxResList"));
  for (size_t i = 0; i < std::size(kTaxed); ++i) {
    const auto tax = std::ranges::find(info.res(), kTaxed[i], &protocol::SimpleRes::type);
    const double amount = tax == info.res().end() ? 0 : static_cast<double>(tax->amount());
    const double most = i < limits.size() && limits[i].size() > 2 ? ToNumber(limits[i][2]) : 0;
    const std::string number = std::to_string(i + 1);
    Write(panel, "Amount" + number, Short(amount) + "/" + Short(most));
    UI_GetLoadingBar(panel, "Bar" + number).setPercent(Percent(amount, most));
  }
}

// If an effect and its cooldown run at the same time, the cooldown decides both the color and the
// time to which the timer counts.
void PaintTime(const Page& page, const protocol::GodSkillInfo& info) {
  const TextBMFont timeLeft = UI_GetTextBMFont(page, "TimeLeft");
  timeLeft.setVisible(IsActive(info) || IsCoolingDown(info));
  timeLeft.setColor(IsCoolingDown(info) ? kCooldownColor : kActiveColor);
  timeLeft.startTimer(GetSecondsLeft(IsCoolingDown(info) ? info.skillnextstarttime() : info.skillendtime()));
}

// Opens the god lord's shop, which is an event. If the list of events doesn't contain it yet, opens the event center, which
// requests the list. The shop then opens as soon as it has been received.
void OpenShop() {
  if (!Event_HasEventByType(SOLO_EVENT_GOD_SKILL_SHOP)) {
    GODLORD_ID.Ask();
    return Event_Open();
  }
  Event_GotoByType(SOLO_EVENT_GOD_SKILL_SHOP);
}

// ---- Casting

std::string ConfirmText(int skill, const MapTarget& target) {
  // One skill is aimed at an alliance. For the others, the target is named by its server: server
  // 12 is passed on as "(12)".
  const bool onAlliance = skill == PRESIDENT_SKILL_BUFF_GODLORD_CREATE_ENEMY;
  const std::string label =
      onAlliance ? AllianceLabel(target) : TargetLabel("(" + std::to_string(target.server) + ")", true);
  return GameTextStringReplaceTab(
      GetGameTextChar(onAlliance ? "LC_COMMON_DemigodKing_skills_Sc_Tips2" : "LC_COMMON_Godlord_skills__Tips1"),
      {label, GetGameTextChar(SkillRow(skill).GetChar("SkillName"))});
}

void Olympus_OpenGodSkillConfirmPage(int skill, const MapTarget& target) {
  // The action captures copies, because it runs only after the player confirms, when
  // `state.m_target`, to which `target` can refer, may have been replaced.
  SkillConfirm_Open(SkillRow(skill), ConfirmText(skill, target), [=] {
    Packet_Full(GOD_RELEASE_SKILL_REQ, SkillRelease(skill, target));
    UI_ClosePageLayerByName(kPage);
    StartClosePanel();
  });
}

void ConfirmCast() {
  if (state.m_skill == PRESIDENT_SKILL_BUFF_GODLORD_CREATE_ENEMY && GetAccountData().GetPlayerAllianceID() == 0)
    return Tip("LC_ALERT_not_in_alliance");
  Olympus_OpenGodSkillConfirmPage(state.m_skill, state.m_target);
}

// ---- The page

void PaintSkill(const Page& page, int skill) {
  // The distance from the first skill ID gives the panel: kFirstSkill + 2 is "Skill3".
  const Node panel = UI_GetNode(page, "Skill" + std::to_string(skill - kFirstSkill + 1));
  const zgame::DataRow row = SkillRow(skill);
  const ImageView icon = UI_GetImageView(panel, "Icon");
  icon.loadTexture(row.GetChar("SkillIcon"));
  // Without a target nothing can be cast, so a skill that isn't ready keeps its colors then. One
  // without a data row is gray in both cases.
  UI_SetGray(icon, !row || (state.m_target.server && InfoOf(skill).skillstatus() != kReady));
  Say(panel, "Name", row ? row.GetChar("SkillName") : "LC_HERO_Hero_NewSystem");
  Show(panel, "Mark", skill == state.m_skill);
  // A skill without a data row only shows a tip and leaves the selection as it is, because the
  // page could not be painted for it.
  OnTouch(panel, "Choose", [skill, exists = bool(row)] {
    if (!exists) return Tip("LC_HERO_Hero_Star_Unvailable_Tip");
    state.m_skill = skill;
    Olympus_RefreshGodLordSkill();
  });
}

void PaintState(const Page& page, const protocol::GodSkillInfo& info) {
  const bool active = IsActive(info);
  Show(page, "Taxes", active && info.skillid() == PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP);
  if (active) PaintTaxes(UI_GetNode(page, "Taxes"), info);
  Show(page, "Shop", active && info.skillid() == PRESIDENT_SKILL_BUFF_GODLORD_SHOP);
  PaintTime(page, info);
  // The button needs a target and a ready skill. With too few diamonds it stays visible but
  // disabled; having exactly the cost is enough.
  const Button use = UI_GetButton(page, "Use");
  use.setVisible(state.m_target.server && info.skillstatus() == kReady);
  use.setEnabled(CommUIFunc_GetResNumByResType(RES_DIAMOND) >= info.costdiamond());
  Write(use, "Cost", Short(info.costdiamond()));
}
}  // namespace

void Olympus_OpenGodlordSkillPage(const MapTarget& target, Held<protocol::GodSkillList> skills) {
  // Replacing the whole state selects the first skill again and forgets a request that is still
  // pending.
  state = {target, skills, kFirstSkill, {}};
  const Page page = UI_OpenAnew(kPage, "LC_COMMON_Godlord_Skill_Name");
  OnTouch(page, "Guide", Olympus_Job_OpenGuideGodlordSkill);
  const Node taxes = UI_GetNode(page, "Taxes");
  Say(taxes, "Title", "LC_STORE_ITM_Golden_2");
  UI_HelpOnTouch(taxes, "Info", "LC_BUILD_Senate_Function_title3", "LC_COMMON_Godlord_Skill_tip1");
  Say(page, "Shop", "LC_MAP_coordinate_find_botton");
  OnTouch(page, "Shop", OpenShop);
  Say(page, "Caption", "LC_BUILD_Trade_release");
  OnTouch(page, "Use", ConfirmCast);
  const Node tabs = UI_GetNode(page, "Tabs");  // switch between this page and the page of titles, which is below it
  tabs.setVisible(target.server == 0);
  Say(tabs, "Titles", "LC_TopBattlefield_temple_button2");
  OnTouch(tabs, "Titles", [] { UI_ClosePageLayerByName(kPage); });
  Say(tabs, "Skills", "LC_COMMON_Godlord_Skill_Name");
  Olympus_RefreshGodLordSkill();
}

void Olympus_RefreshGodLordSkill() {
  const Page page = UI_GetPageLayerByName(kPage);
  const zgame::DataRow row = SkillRow(state.m_skill);
  if (!page || !row) return;
  for (int skill = kFirstSkill; skill < kFirstSkill + kSkillCount; ++skill) PaintSkill(page, skill);
  const Node detail = UI_GetNode(page, "Detail");
  UI_GetImageView(detail, "Icon").loadTexture(row.GetChar("SkillIcon"));
  Say(detail, "Name", row.GetChar("SkillName"));
  Say(detail, "Text", row.GetChar("SkillDes"));
  PaintState(page, InfoOf(state.m_skill));
}

void GodLordSkills_Ask(const MapTarget& target) {
  // The answer's handler takes the target from here, so another call before the answer arrives
  // changes the target for which the page opens.
  state.m_target = target;
  Request(GOD_SKILL_INFO_LIST_REQ, state.m_wanted);
}
void WorldMapMsg_GOD_SKILL_INFO_LIST_ACK(Held<protocol::GodSkillList> skills) {
  if (!Answered(state.m_wanted)) return;
  // A copy is passed because the page replaces the state in which the original is stored.
  Olympus_OpenGodlordSkillPage(MapTarget(state.m_target), skills);
}

MODULE(Features, GodLordSkills) {
  state = {};
  GODLORD_ID = {};
  HANDLE(GOD_SKILL_INFO_LIST_ACK, WorldMapMsg_GOD_SKILL_INFO_LIST_ACK);
}
