/*
 * Shows one skill of the titan on the open page and sends the request to raise it. Opening the
 * page reads the skill's rows, turns its effects into texts and, if a next level exists, adds the
 * highest values, the required titan level and the cost. The answer to a request goes into the
 * roster, and the page listens to Titans_Changed and builds itself anew once the skill's level is
 * higher. The checks for a possible level-up only read tables and item counts, so they work
 * without the page.
 */
#include "Titan/Skills.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Titan/Detail.h"
#include "Titan/ItemSources.h"
#include "UISystem/Icon.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/titan3.pb.h"

using protocol::BaseTitanInfo;
using protocol::TitanSkillInfo;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Titan_SkillDetail";

DataRow Advance(int skill, int level) { return GetGameData(DataFileTitanskillAdvance, skill, level); }

// The kind decides the unit of the whole number in the table. An Effect of 1200 becomes "1200" for
// kind 1, "12%" for kind 2 and "1.2" for kind 3. Other kinds give an empty text.
std::string Value(const DataRow& effect, int kind) {
  const double value = effect.GetInt("Effect");
  switch (kind) {
    case 1: return ToText(value);
    case 2: return ToText(value / 100) + "%";
    case 3: return ToText(value / 1000);
    default: return "";
  }
}

// What a skill does now, at the next level and at the highest level.
struct Effects {
  // ShowHighest reads both lists with the same index, so a name and its highest value belong
  // together by position.
  std::vector<std::string> m_names, m_highest;
  // For each effect, the value now and then the value at the next level. They are passed to the
  // description in this order.
  std::vector<TextValue> m_values;
};
// DesParam lists effect ids separated by '#'. For "101#102" at level 3 of 10, the rows of levels
// 3, 4 and 10 are read for effect 101, then for 102. A level without a row adds no value.
Effects EffectsOf(const DataRow& skill, int level, int highest) {
  Effects effects;
  for (const std::string& entry : Split(skill.GetChar("DesParam"), '#')) {
    const int id = ToInt(entry);
    if (const DataRow effect = GetGameData(DataFileSkillEffect, id)) effects.m_names.push_back(effect.GetChar("UpgradeDes"));
    const auto at = [=](int wanted) { return GetGameData(DataFileSkillEffectLevel, id, wanted); };
    const DataRow now = at(level), next = at(level + 1), most = at(highest);
    const int kind = now.GetInt("ParamType");
    if (now) effects.m_values.emplace_back(Value(now, kind));
    // The highest value is written in the unit of the current level's row, so it needs both rows.
    if (now && most) effects.m_highest.push_back(Value(most, kind));
    if (next) effects.m_values.emplace_back(Value(next, next.GetInt("ParamType")));
  }
  return effects;
}

// Shared by the sending and the answer: Request gets it with the message, and Answered gets it
// when the acknowledgement arrives.
Wanted levelUpRequest;

void RequestSkillLevelUp(int titanId, int skill) {
  protocol::TitanSkillLevelReq request;
  request.set_id(titanId);
  request.set_skillid(skill);
  Request(TITAN_SKILL_LV_REQ, request, levelUpRequest);
}

// The page has three fixed places for effects. Places without both a name and a highest value are
// hidden, and effects after the third aren't shown.
void ShowHighest(const Page& page, const Effects& effects) {
  Say(page, "HighestTitle", "LC_COMMON_Titan_Helpful_tips_2");
  for (size_t i = 0; i < 3; ++i) {
    const std::string number = std::to_string(i + 1);
    const bool known = i < effects.m_highest.size() && i < effects.m_names.size();
    Show(page, "EffectName" + number, known);
    Show(page, "EffectValue" + number, known);
    if (!known) continue;
    Write(page, "EffectName" + number, GetGameTextChar(effects.m_names[i]) + ": ");
    Write(page, "EffectValue" + number, effects.m_highest[i]);
  }
}

// The required titan level, the item and its amount come from the row of the next level, but the
// picture of the cost comes from the current one. If the next level needs titan level 20, an owned
// titan at 18 gets the tip and no button, and one at 20 gets the button and no tip. A titan that
// isn't owned gets neither.
void ShowNextLevel(const Page& page, const Titan& titan, int skill, const DataRow& now, const DataRow& next) {
  const int needed = next.GetInt("PreTitanLv"), item = next.GetInt("UpgradeItem");
  const bool highEnough = titan.info->level() >= needed;
  Say(page, "Tip", "LC_COMMON_Titan_Skill_Tips", {needed});
  Show(page, "Tip", titan.own && !highEnough);
  Util_SetIconByItemID(UI_GetNode(page, "ItemIcon"), item);
  TitanDetail_RefreshSkillPageItemCnt(item);
  Items_Changed.on(page, [=] { TitanDetail_RefreshSkillPageItemCnt(item); });
  OnTouch(page, "Source", [=] { TitanDetail_OpenItemSourcePage(item); });
  const Button raise = UI_GetButton(page, "LevelUp");
  raise.setVisible(titan.own && highEnough);
  UI_GetImageView(raise, "CostIcon").loadTexture(now.GetChar("UpgradeItemPNG"));
  Say(raise, "LevelUpText", "LC_COMMON_Upgrade");
  Write(raise, "Cost", std::to_string(next.GetInt("UpgradeCost")));
  // The id is copied here because the touch comes later, when the titan behind the reference may
  // be gone.
  OnTouch(page, "LevelUp", [=, id = titan.id()] { RequestSkillLevelUp(id, skill); });
}

// An answer for a titan that isn't in the roster doesn't add it. The request is marked as answered
// in either case, so it doesn't stay pending.
void TitanDetail_TITAN_SKILL_LV_ACK(const BaseTitanInfo& titan) {
  if (Titan_GetOwnTitanData(titan.id())) Titan_UpdateTitanData(titan);  // the open page then shows the new level
  Answered(levelUpRequest);
}

// Returns 0 for a titan that isn't owned or lacks the skill. As 0 is never above the level of an
// open page, such a titan doesn't cause a reopening.
int LevelOf(const Titan& titan, int skill) {
  const auto& skills = titan.info->skill();
  const auto found = std::ranges::find(skills, skill, &TitanSkillInfo::skillid);
  return titan.own && found != skills.end() ? found->skilllv() : 0;
}
}  // namespace

// The conditions come from the next level's row, except for the highest level. If that row asks
// for titan level 20 and 50 items, level 20 with 50 items passes, while level 19 or 49 items
// fails. Ownership isn't checked here.
bool Titan_CheckSkillCanLevelUp(int titanLevel, int skillId, int skillLevel) {
  const DataRow now = Advance(skillId, skillLevel), next = Advance(skillId, skillLevel + 1);
  return GetGameData(DataFileSkill, skillId) && now && next && skillLevel < now.GetInt("SkillMaxLevel") &&
         titanLevel >= next.GetInt("PreTitanLv") &&
         Util_GetItemCount(next.GetInt("UpgradeItem")) >= next.GetInt("UpgradeCost");
}
bool Titan_CheckAnySkillCanLevelUp(const BaseTitanInfo& titan) {
  return std::ranges::any_of(titan.skill(), [&](const TitanSkillInfo& skill) {
    return Titan_CheckSkillCanLevelUp(titan.level(), skill.skillid(), skill.skilllv());
  });
}
// Titans that aren't owned carry data with level 1 too, so ownership must be tested besides the
// level.
bool TitanDetail_LevelCanLevelUp(int skillId, int skillLevel) {
  const Titan titan = TitanDetail_Shown();
  return titan.own && Titan_CheckSkillCanLevelUp(titan.info->level(), skillId, skillLevel);
}

void TitanDetail_OpenSkillPage(int skillId, int skillLevel) {
  const DataRow skill = GetGameData(DataFileSkill, skillId), now = Advance(skillId, skillLevel);
  if (!skill || !now) return;
  const int most = now.GetInt("SkillMaxLevel");
  const bool highest = skillLevel >= most;
  const Effects effects = EffectsOf(skill, skillLevel, most);
  const Page page = UI_OpenAnew(kPage);
  Say(page, "Heading", highest ? "LC_HERO_Talent_LvMax" : "LC_COMMON_Titan_Helpful_tips_1");
  UI_GetImageView(page, "SkillIcon").loadTexture(skill.GetChar("Skill_Icon"));
  Say(page, "SkillName", skill.GetChar("Skill_Name"));
  UI_ShowRichText(
      UI_GetText(page, "Description"),
      GameTextStringReplaceTab(GetGameTextChar(skill.GetChar(highest ? "Skill_Des" : "Skill_Des2")), effects.m_values),
      {.color = {61, 47, 36}, .stands = Stands::Top});
  // Titans_Changed also reports other changes, so the page is rebuilt only when this skill has
  // risen above the level it was opened with.
  Titans_Changed.on(page, [=] {
    const int now = LevelOf(TitanDetail_Shown(), skillId);
    if (now > skillLevel) TitanDetail_OpenSkillPage(skillId, now);
  });
  const DataRow next = Advance(skillId, skillLevel + 1);
  // A missing row for the next level hides the same parts as the highest level does, so
  // ShowNextLevel always gets a filled row.
  const bool canRise = !highest && next;
  for (const char* part : {"Highest", "Costs", "LevelUp"}) Show(page, part, canRise);
  Show(page, "Tip", false);
  if (!canRise) return;
  ShowHighest(page, effects);
  ShowNextLevel(page, TitanDetail_Shown(), skillId, now, next);
}

// Finds the page by its name and does nothing if it's closed, so callers needn't know whether it's
// open.
void TitanDetail_RefreshSkillPageItemCnt(int itemId) {
  if (const Page page = UI_GetPageLayerByName(kPage)) Write(page, "ItemCount", std::to_string(Util_GetItemCount(itemId)));
}

MODULE(Features, TitanSkills) {
  levelUpRequest = {};
  HANDLE(TITAN_SKILL_LV_ACK, TitanDetail_TITAN_SKILL_LV_ACK);
}
