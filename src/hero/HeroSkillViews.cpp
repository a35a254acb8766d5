/*
 * Shows a hero's extra skills, lets the player unlock them, and lists the skill results of a mail.
 * HeroSkillListView opens a HeroSkillDetailDialog for a row, and the dialog sends the unlock
 * request. The response goes to HeroNewSkillUnlockAck, which looks up the views that are open at
 * that moment and updates the list before the dialog. `state` connects request and response, since
 * the views may have closed in between.
 */
#include "hero/HeroSkillViews.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/HeroCell.h"
#include "hero/HeroList.h"
#include "hero/Skills.h"
#include "protobuf/hero.pb.h"

using zgame::DataRow;

namespace {
// The description heights for which the rows need no growth. Keep them in step with the layouts.
constexpr double kDescriptionHeight = 48, kMailDescriptionHeight = 30;

struct State {
  int m_requestedSkill = 0;  // the response doesn't contain the skill's ID
  Wanted m_unlockRequest;
} state;

// Both values are in hundredths of a percent, and their size decides which ones the text gets.
// Odds 2500 with effect 15000 fill in 25 and 150. Otherwise there is one number: an effect below
// 10 gives the odds, so 3000 with effect 1 becomes 30, and a larger effect gives itself, so 500
// with odds 10000 becomes 5.
std::string Describe(const DataRow& skill) {
  const double odds = skill.GetInt("SkillOdds"), effect = skill.GetInt("Param1");
  const std::string text = GetGameTextChar(skill.GetChar("SkillDesc"));
  if (effect > 100 && odds < 10000) return GameTextStringReplaceTab(text, {odds / 100, effect / 100});
  return GameTextStringReplace(text, (effect < 10 ? odds : effect) / 100, 1);
}

// Makes a row higher for a long description. All controls keep their distance from the top.
void GrowRow(Layout row, double more) {
  // A short description leaves the row at its normal height instead of shrinking it.
  if (more <= 0) return;
  row.setContentSize(row.getContentSize().width, row.getContentSize().height + more);
  // Positions count from the bottom edge, so a row that grows by 12 needs each child 12 higher.
  for (Node child : row.getChildren()) child.setPositionY(child.getPositionY() + more);
}
}  // namespace

// `unlocked` contains the IDs of the skills that are already active for this hero. The view keeps
// its own copy and extends it in onSkillUnlock.
HeroSkillListView::HeroSkillListView(int heroID, std::vector<int> unlocked)
    : ViewBase("UI/Hero_Skill_List"), m_heroID(heroID), m_unlocked(std::move(unlocked)) {}

void HeroSkillListView::onStart() {
  playerTimelineAction();
  named<Button>("Close").addTouchEventListener([this] { ViewHelper::closeView(*this); });
  named<Text>("Title").setString(GetGameTextChar("LC_COMMON_Mail_details_4"));
  named<Text>("Notice").setString(GetGameTextChar("LC_SKILL_Hero_New_Skill_Tips"));
  setListView();
}

void HeroSkillListView::setListView() {
  ListView list = UI_GetListView(getNode(), "List");
  // The list is rebuilt from the start on each call, so the old rows have to go first.
  list.removeAllItems();
  for (const DataRow& skill : Hero_ExtraSkills(m_heroID)) {
    const bool active = TableFind(m_unlocked, skill.GetInt("ID"));
    Layout row = UI_GetCloneLayout(named("Row"));
    UI_GetTextByName(row, "Name").setString(GetGameTextChar(skill.GetChar("SkillName")));
    UI_GetImageViewByName(row, "Icon").loadTexture(skill.GetChar("SkillIcon"));
    UI_GetNodeByName(row, "Lock").setVisible(!active);
    UI_GetTextByName(row, "LockText").setString(GetGameTextChar("LC_BUILD_Senate_information_unlock"));
    const int description = UI_GetTextByName(row, "Description").getTag();
    // The text must be set before its height can be measured: a description 60 high makes the row
    // 60 - 48 = 12 higher.
    GrowRow(row, SetRichTextStringByTag(row, description, Describe(skill)).GetTextRealSize().height - kDescriptionHeight);
    // Captures values, not references, because the touch comes long after this loop. `active` is
    // fixed here too; a newly unlocked skill gets its new value when setListView builds the rows
    // again.
    OnTouch(row, "Open",
            [hero = m_heroID, skill, active] { ViewHelper::pushView<HeroSkillDetailDialog>(hero, skill, active); });
    list.pushBackCustomItem(row);
    list.pushBackCustomItem(UI_GetCloneLayout(named("Line")));
  }
}

void HeroSkillListView::onSkillUnlock(int skillID) {
  m_unlocked.push_back(skillID);
  setListView();
}

// `active` stays the same for the life of the dialog, which closes after an unlock instead of
// redrawing.
HeroSkillDetailDialog::HeroSkillDetailDialog(int heroID, DataRow skill, bool active)
    : ViewBase("UI/Hero_SkillDetail1"), m_heroID(heroID), m_skill(skill), m_active(active) {}

void HeroSkillDetailDialog::onStart() {
  named<Button>("Close").addTouchEventListener([this] { ViewHelper::closeView(*this); });
  // Without a data row for the skill, only the close button works.
  if (m_skill) setView();
}

void HeroSkillDetailDialog::setView() {
  named<Text>("Name").setString(GetGameTextChar(m_skill.GetChar("SkillName")));
  SetRichTextStringByTag(getNode(), named("Description").getTag(), Describe(m_skill));
  ImageView icon = named<ImageView>("Icon");
  icon.loadTexture(m_skill.GetChar("SkillIcon"));
  UI_SetGray(icon, !m_active);
  named("Image_lock").setVisible(!m_active);

  Button unlock = getButton("Unlock");
  unlock.setVisible(!m_active);
  // The rest concerns the price, and an active skill has none to show.
  if (m_active) return;
  const std::vector<ItemCount> price = GetItemList(m_skill.GetChar("Unlock"));
  // Only the first item of the price counts. An empty price leaves a default entry.
  const ItemCount cost = price.empty() ? ItemCount{} : price[0];
  named<Text>("UnlockText").setString(GetGameTextChar("LC_BUILD_Senate_information_unlock"));
  Util_SetIconByItemID(named("CostIcon"), cost.id);
  named<Text>("Cost").setString(Whole(cost.count));
  // Exactly the required number is enough: with a cost of 50, the button works at 50 items but not
  // at 49.
  unlock.setEnabled(Util_GetItemCount(cost.id) >= cost.count);
  unlock.addTouchEventListener([this] { unlockSkillReq(); });
}

void HeroSkillDetailDialog::unlockSkillReq() {
  // Must be stored with the request, because the handler of the response takes the skill's ID from
  // here.
  state.m_requestedSkill = m_skill.GetInt("ID");
  protocol::NewHeroSkillUnlockReq request;
  request.set_heroid(m_heroID);
  request.set_skillid(state.m_requestedSkill);
  Request(NEW_HERO_SKILL_UNLOCK_REQ, request, state.m_unlockRequest);
}

void HeroSkillDetailDialog::unlockSkillRsp(const protocol::NewHeroSkillUnlockAck& answer) {
  switch (answer.result()) {
    case 0:
      // The dialog may show another skill by now; that one stays open.
      if (m_skill.GetInt("ID") == state.m_requestedSkill) ViewHelper::closeView(*this);
      return;
    case 1: return Tip("LC_ALERT_ERROR_STAR_EQUIP_CONSUME_ITEM_ERROR");
    case 2: return Tip("LC_ALERT_item_cnt_err");
  }
}

// `skills` pairs each hero's ID with the results of that hero's skills.
MailSkillListView::MailSkillListView(SkillResults skills)
    : ViewBase("UI/Event_Hero_NewAttrInfo"), m_skills(std::move(skills)) {}

void MailSkillListView::onStart() {
  playerTimelineAction();
  named<Button>("Close").addTouchEventListener([this] { ViewHelper::closeView(*this); });
  named<Text>("Title").setString(GetGameTextChar("LC_COMMON_Mail_details_5"));
  setListView();
}

// For a hero that the player doesn't own, shows only name and head.
static void FillHero(const Layout& row, int heroID) {
  const Held<protocol::BaseHero> hero = Hero_GetHeroByID(heroID);
  const DataRow base = GetGameData(DataFileHeroBase, heroID);
  UI_GetTextByName(row, "HeroName").setString(GetGameTextChar(base.GetChar("Name")));
  if (hero) return UI_ShowHero(row, *hero);
  // Without a data row, the icon stays as it is in the layout.
  if (base) Util_SetIconInWidget(row.find("Icon"), base.GetChar("Head_Icon"), 1);
  // These marks depend on the player's own record of the hero, so the layout's placeholders must
  // not remain visible.
  for (const char* mark : {"Level", "God", "Awaken"}) row.find(mark).setVisible(false);
}

void MailSkillListView::setListView() {
  ListView list = UI_GetListView(getNode(), "List");
  list.removeAllItems();
  // Appends a copy of a template row and returns it to be filled, so rows here are filled while
  // they are already in the list.
  const auto add = [&](const char* row) {
    const Layout copy = UI_GetCloneLayout(named(row));
    list.pushBackCustomItem(copy);
    return copy;
  };
  // Each hero gets a row with name and head, a heading for the columns, and then one row and one
  // line per skill result. A hero without results still gets the first two.
  for (const auto& [hero, results] : m_skills) {
    FillHero(add("HeroRow"), hero);
    const Layout heading = add("Heading");
    Say(heading, "SkillTitle", "LC_HERO_Skill_Paging");
    Say(heading, "CountTitle", "LC_COMMON_Mail_details_7");
    Say(heading, "ValueTitle", "LC_ALLIANCE_guild_pray3");
    for (const SkillResult& result : results) {
      const DataRow skill = GetGameData(DataFileHeroSkill, result.skillId);
      const Layout row = add("Row");
      Say(row, "Name", skill.GetChar("SkillName"));
      Write(row, "Value", Short(result.value));
      Write(row, "Count", std::to_string(result.count));
      UI_GetImageView(row, "Icon").loadTexture(skill.GetChar("SkillIcon"));
      const RichText description = SetRichTextStringByTag(row, UI_GetNode(row, "Description").getTag(), Describe(skill));
      GrowRow(row, description.GetTextRealSize().height - kMailDescriptionHeight);
      add("Line");
    }
  }
}

// Until the response arrives, the player may close the dialog or open that of another skill.
void HeroNewSkillUnlockAck(const protocol::NewHeroSkillUnlockAck& answer) {
  // Ignores a response that this module isn't waiting for, since m_requestedSkill wouldn't belong
  // to it.
  if (!Answered(state.m_unlockRequest)) return;
  const auto list = ViewHelper::openedView<HeroSkillListView>();
  // Only result 0 means success. The list then marks the skill as active, even if the dialog has
  // been closed.
  if (list && !answer.result()) list->onSkillUnlock(state.m_requestedSkill);
  if (const auto dialog = ViewHelper::openedView<HeroSkillDetailDialog>()) dialog->unlockSkillRsp(answer);
}

MODULE(Features, HeroSkillViews) {
  // Forgets the requested skill and the pending request, so a late response has no effect.
  state = {};
  HANDLE(NEW_HERO_SKILL_UNLOCK_ACK, HeroNewSkillUnlockAck);
}
