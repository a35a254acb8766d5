/*
 * Shows a hero's skills as cells in a panel and opens a page for the one that is tapped. There are
 * two pages, one for normal skills, which also offers the upgrade, and one for army skills. A tap
 * first writes the hero, the skill and the selection mark to the shared state; the pages read only
 * that, so the same functions open and refresh them. Heroes that the player doesn't own bring
 * their record along and get neither upgrades nor cooldowns.
 */
#include "hero/SkillPages.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "UISystem/View.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Waiting.h"
#include "hero/AttrInfo.h"
#include "hero/Growth.h"
#include "hero/HeroCell.h"
#include "hero/HeroLooks.h"
#include "hero/Skills.h"
#include "host/Actions.h"
#include "protobuf/hero2.pb.h"

using protocol::BaseHero;
using protocol::SimpleSkill;
using zgame::DataRow;

namespace {
constexpr char kNormal[] = "UI/Hero_SkillDetail1", kArmy[] = "UI/Hero_SkillDetail2";
constexpr int kNormalSkills = 8, kArmySkills = 4;

// The skill that the player tapped last, and its hero. m_notOwned is the server's record of a hero that the player doesn't
// own.
struct State {
  int m_hero = 0, m_skill = 0;
  Held<BaseHero> m_notOwned;
  Node m_mark;  // the selection mark of the army skill whose page is open
} state;

// A record that came with the tap takes precedence. Otherwise the player's hero is named by its
// ID.
HeroRecord ShownHero() { return state.m_notOwned ? HeroRecord(state.m_notOwned) : HeroRecord(state.m_hero); }

// The text is set by the node's tag, so the name is turned into its tag first.
void ShowDescription(const Page& page, const SimpleSkill& skill, int quality) {
  SetRichTextStringByTag(page, UI_GetNode(page, "Description").getTag(), Skill_Text(skill, quality));
}

void Hero_Detail_SendSkillLvupConfirm(int heroID, const SimpleSkill& skill) {
  protocol::UpgradeSkillLevelReq request;
  request.set_heroid(heroID);
  request.set_skillid(skill.skillid());
  request.set_skillpos(skill.skillpos());
  Request(UPGRADE_SKILL_LEVEL_REQ, request, Hero_Grows(heroID));
}

// Levels up the skill for skill points. If there are too few, the player can pay diamonds.
void Hero_Detail_EventHeroSkillLvup() {
  const HeroRecord hero = ShownHero();
  // A copy, not a reference: `send` may run long after this function, when the player confirms the
  // message box, and by then the hero's record may have changed.
  const SimpleSkill skill = Hero_GetHeroSkillByID(hero, state.m_skill);
  const Action send = [id = hero->id(), skill] { Hero_Detail_SendSkillLvupConfirm(id, skill); };
  // Only missing points need a question, since they cost the player diamonds. Anything else is
  // sent at once.
  if (Hero_Hall_CheckHeroSkillCanLvup(hero, skill).code != Refusal_SkillPoints) return send();
  MessageBox_Ask(GameTextStringReplace(GetGameTextChar("LC_CHAT_role_change6"), GetConstInt("Skill_Update_Const"), 1),
                 "LC_COMMON_Warning", "LC_COMMON_Ok", send);
}

}  // namespace

// Also runs as a listener for changes of heroes, so it looks up the page, the hero and the skill
// again on every call.
void Hero_Detail_RefreshSkillNormalPage() {
  const Page page = UI_GetPageLayerByName(kNormal);
  const HeroRecord hero = ShownHero();
  const SimpleSkill& skill = Hero_GetHeroSkillByID(hero, state.m_skill);
  const DataRow row = GetGameData(DataFileSkill, skill.skillid());
  if (!page || !row) return;
  // An empty Growth for a hero that isn't owned means no upgrade, no reason and no lock, so the
  // page just describes the skill.
  const Growth growth = state.m_notOwned ? Growth{} : Hero_Hall_CheckHeroSkillCanLvup(hero, skill);
  // Missing points still count as an offer, because diamonds can replace them. The button, the
  // icon and the cost below then switch to diamonds together.
  const bool forDiamonds = growth.code == Refusal_SkillPoints, offered = growth.can || forDiamonds;
  const bool closed = growth.code == Refusal_SlotClosed;

  const ImageView icon = UI_GetImageView(page, "Icon");
  icon.loadTexture(row.GetChar("Skill_Icon"));
  UI_SetGray(icon, closed);
  Show(page, "Image_lock", closed);
  const std::string level = LevelText(skill.level());
  Write(page, "Name", GetGameTextChar(row.GetChar("Skill_Name")) + " " + level);
  ShowDescription(page, skill, hero->quality());

  Show(page, "Unlock", offered);
  Show(page, "PointsHint", offered);
  Show(page, "Requirement", !offered);
  // The reason is cleared when the upgrade is offered. For a refusal without a text, it is empty
  // as well.
  Write(page, "Requirement", offered ? "" : growth.why());
  UI_GetButton(page, "Unlock").loadTextureNormal(forDiamonds ? "ui_button_2.png" : "ui_button_3.png");
  UI_GetImageView(page, "CostIcon").loadTexture(forDiamonds ? "ui_icon_diamond_1.png" : "ui_icon_Skillpoints.png");
  const int cost = forDiamonds ? GetConstInt("Skill_Update_Const") : Hero_Hall_GetSkillLvupCostPoint();
  Write(page, "Cost", Whole(cost));
}

namespace {
// Shows the values of an army skill by quality. If the skill is unlocked, marks the value for this hero.
void ShowValues(const Page& page, const SimpleSkill& skill, int heroQuality) {
  const ArmySkill army = Skill_ArmyValues(skill);
  for (int place = 1; place <= kHighestQuality; ++place) {
    const Node cell = UI_GetNode(page, "Value" + std::to_string(place));
    const int quality = army.firstQuality + place - 1;
    const bool has = quality <= static_cast<int>(army.values.size());
    cell.setVisible(has);
    if (!has) continue;
    cell.setColor(Hero_Detail_GetSkillBuffQuality(quality));
    Write(cell, "Amount", army.Show(At(army.values, quality)));
    // A hero above kHighestQuality gets the mark at the highest one, or no cell would match.
    Show(cell, "Mark", skill.openflag() > 0 && quality == std::min(heroQuality, kHighestQuality));
  }
}

}  // namespace

void Hero_Detail_RefreshSkillSLGPage() {
  const Page page = UI_GetPageLayerByName(kArmy);
  const HeroRecord hero = ShownHero();
  const SimpleSkill& skill = Hero_GetHeroSkillByID(hero, state.m_skill);
  const DataRow row = GetGameData(DataFileSkill, skill.skillid());
  if (!page || !row) return;
  Say(page, "Name", row.GetChar("Skill_Name"));
  Say(page, "Opens", "LC_HERO_Skill_level_unlock", {Hero_Detail_GetSkillOpenLvByPos(skill.skillpos())});
  Show(page, "Opens", skill.openflag() <= 0);
  ShowValues(page, skill, hero->quality());
  ShowDescription(page, skill, hero->quality());

  // The text gets the value twice, as it is and divided by 100: 250 gives 250 and 2.5. Skills
  // without such an attribute hide the line.
  const int attribute = row.GetInt("Skill_Trans_Attr"), value = Hero_AttrInfo_GetAttrValByIndex(hero, attribute, true);
  Say(page, "Conversion", row.GetChar("Skill_Trans_Des"), {value, value / 100.0});
  Show(page, "Conversion", attribute > 0);
  // The texts are in the order of the skill types, which the assertion below pins to 1, 2 and 3.
  // Any other type gets the first text.
  constexpr Numbered<const char*, 3> kKinds{
      {"LC_COMMON_HeroSlgSkill_Dec3", "LC_COMMON_HeroSlgSkill_Dec1", "LC_COMMON_HeroSlgSkill_Dec2"}};
  static_assert(SKILL_TYPE_SLG_ENHANCE == 1 && SKILL_TYPE_SLG_ACTIVE == 2 && SKILL_TYPE_STATIONED == 3);
  Say(page, "Kind", kKinds.OrFirst(row.GetInt("SkillType")));

  const Node cooldown = UI_GetNode(page, "Cooldown");
  const bool cools =
      UI_ShowPeriod(cooldown, skill.cdstarttime(), skill.cdtime(), "LC_HERO_Hero_Cdnotice", Hero_Detail_RefreshSkillSLGPage);
  // Needs the result of UI_ShowPeriod, so it comes after it. For a hero that isn't owned, the
  // cooldown stays hidden even if one is running.
  cooldown.setVisible(cools && !state.m_notOwned);
}

// The tapped skill has to be in the state already. The mark is hidden when the page closes, as it
// stands for the open page.
void Hero_Detail_OpenSkillSLG() {
  const Page page = UI_OpenPage(kArmy);
  Say(page, "ValuesTitle", "LC_HERO_Hero_SkillTitle3");
  UI_SetCloseListener(page, [] { state.m_mark.setVisible(false); });
  Hero_Detail_RefreshSkillSLGPage();
  Heroes_Changed.on(page, Hero_Detail_RefreshSkillSLGPage);
}

namespace {
// The skill that a tap opens. Only army skills have a selection mark.
struct Tapped {
  int hero, skill;
  Held<BaseHero> notOwned;
  Node mark = {};
};
// The state is written first, because the pages read the hero and the skill from it as soon as
// they open. The mark decides between them: normal skills are tapped without one.
void Hero_Detail_EventOpenSkillDetail(const Tapped& tapped) {
  state = {tapped.hero, tapped.skill, tapped.notOwned, tapped.mark};
  if (!tapped.mark) return Hero_Detail_OpenSkillNormal();
  tapped.mark.setVisible(true);
  Hero_Detail_OpenSkillSLG();
}

// Shows the time until the army skill can be used again, but only for the player's heroes.
void ShowCooldown(const Node& cell, const SimpleSkill& skill, bool own) {
  const Node panel = UI_GetNode(cell, "Cooldown");
  if (!own || !UI_ShowRing(panel, skill.cdstarttime(), skill.cdtime())) panel.setVisible(false);
}
}  // namespace

void Hero_ShowSkills(const Node& panel, const BaseHero& hero, bool own) {
  // Stays empty for the player's own hero, so that the page finds the hero by ID and follows its
  // upgrades. Otherwise the tap handler holds the record for the page.
  const Held<BaseHero> notOwned = own ? Held<BaseHero>() : Held<BaseHero>(hero);
  for (int place = 1; place <= kNormalSkills; ++place) {
    const Node cell = UI_GetNode(panel, "Skill" + std::to_string(place));
    const SimpleSkill& skill = At(hero.skills(), place);
    const DataRow row = GetGameData(DataFileSkill, skill.skillid());
    // Places without a known skill are hidden, and the rest of their cell isn't filled.
    cell.setVisible(bool(row));
    if (!row) continue;
    // The lock is shown only for the player's own heroes. It also replaces the level with the text
    // from Skill_OpensAt.
    const bool closed = own && skill.openflag() <= 0;
    const ImageView icon = UI_GetImageView(cell, "SkillIcon");
    icon.loadTexture(row.GetChar("Skill_Icon"));
    UI_SetGray(icon, closed);
    Show(cell, "SkillLock", closed);
    Write(cell, "SkillLevel", closed ? Skill_OpensAt(skill) : LevelText(skill.level()));
    UI_FloatMark(UI_GetNode(cell, "SkillUp"), own && Hero_Hall_CheckHeroSkillCanLvup(hero, skill).can);
    // The handler holds its own values, because it runs after the loop has ended.
    OnTouch(cell, "Skill",
            [tapped = Tapped{hero.id(), skill.skillid(), notOwned}] { Hero_Detail_EventOpenSkillDetail(tapped); });
  }
}

void Hero_ShowArmySkills(const Node& panel, const BaseHero& hero, bool own) {
  const Held<BaseHero> notOwned = own ? Held<BaseHero>() : Held<BaseHero>(hero);
  for (int place = 1; place <= kArmySkills; ++place) {
    const Node cell = UI_GetNode(panel, "ArmySkill" + std::to_string(place)), mark = UI_GetNode(cell, "Selected");
    // Army skills are in the same list as the normal ones, from kFirstArmySkill on: place 1 reads
    // that entry and place 4 the one three further.
    const SimpleSkill& skill = At(hero.skills(), kFirstArmySkill + place - 1);
    cell.setVisible(UI_ShowArmySkill(cell, skill, hero.quality()));
    if (!cell.isVisible()) continue;
    // Filling the panel again must not lose the selection. The mark stays only on the cell that
    // was tapped last, and only while the army page is open.
    mark.setVisible(mark == state.m_mark && UI_HasPageLayer(kArmy));
    ShowCooldown(cell, skill, own);
    OnTouch(cell, "Skill",
            [tapped = Tapped{hero.id(), skill.skillid(), notOwned, mark}] { Hero_Detail_EventOpenSkillDetail(tapped); });
  }
}

void Hero_Detail_OpenSkillNormal() {
  // A skill that the hero doesn't have comes back with ID 0, and no page opens for it.
  if (!Hero_GetHeroSkillByID(ShownHero(), state.m_skill).skillid()) return;
  const Page page = UI_OpenPage(kNormal);
  Say(page, "UnlockText", "LC_HERO_UpgradeLevel");
  Say(page, "PointsHint", "LC_HERO_Hero_SkillPointsDes");
  OnTouch(page, "Unlock", Hero_Detail_EventHeroSkillLvup);
  Hero_Detail_RefreshSkillNormalPage();
  // After an upgrade, the hero's record changes, and the open page shows the new level and cost.
  Heroes_Changed.on(page, Hero_Detail_RefreshSkillNormalPage);
}

// The effect plays only if the page is still open when this is called.
void Hero_Detail_PlaySkillLvupEffect() {
  const Page page = UI_GetPageLayerByName(kNormal);
  if (page) UI_PlayEffect(UI_GetNode(page, "EffectPlace"), "UI_skillupgrade.bin", 1.5);
}

// Also lets go of the record and the mark from the last tap.
MODULE(Features, Hero_SkillPages) { state = {}; }
