/*
 * Turns skill records and table rows into values, texts and bonuses. Army skills go through
 * Skill_ArmyValues, which parses a row into an ArmySkill, and ArmySkill::At then picks the value
 * for a quality; other skills are computed from their level in Skill_Text. The bonus functions at
 * the end add up values by bonus ID. Two slot tables, filled from constants at their first use,
 * hold the levels and qualities that belong to slots.
 */
#include "hero/Skills.h"

#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "core/Text.h"
#include "event/dungeon/Roguelike.h"
#include "hero/HeroLooks.h"
#include "host/Kept.h"
#include "outside/Soldier.h"
#include "protobuf/hero.pb.h"

using protocol::SimpleSkill;

namespace {
using Colors = Numbered<zgame::Color, kHighestQuality>;
constexpr Colors kFrames{
    {{255, 255, 255}, {107, 234, 152}, {120, 180, 254}, {214, 147, 246}, {251, 214, 114}, {254, 92, 92}}};
constexpr Colors kValues{{{255, 255, 255}, {86, 254, 94}, {62, 166, 255}, {198, 62, 255}, {255, 203, 62}, {255, 104, 92}}};

std::vector<double> Numbers(std::string_view text) {
  std::vector<double> numbers;
  for (const std::string& field : Split(text, '#')) numbers.push_back(ToNumber(field));
  return numbers;
}

// Both columns have the same layout, so Skill_ArmyValues can parse either one.
std::string_view ArmyColumn(const zgame::DataRow& skill) {
  return skill.GetInt("SkillType") == SKILL_TYPE_STATIONED ? "MarchEffect" : "SLGPropTransRule";
}

// The hero level or quality that belongs to each slot. It is read once from a constant like "1#10;2#20".
struct SlotTable {
  std::string_view constant;
  Kept<std::map<int, int>> needs{};

  int Of(int slot) {
    // An empty map means not read yet, so a constant without entries is parsed again at the next
    // call. With "1#10;2#20", slot 2 gives 20 and slot 3 gives 0.
    if (needs->empty()) {
      for (const ItemCount& entry : GetItemList(GetConstText(constant))) (*needs)[entry.id] = static_cast<int>(entry.count);
    }
    const auto found = needs->find(slot);
    return slot > 0 && found != needs->end() ? found->second : 0;
  }
};
SlotTable openLevels{"HERO_SkillCondition"}, startQualities{"HERO_SLGSkill"};

// Keeps one entry per bonus ID, in the order of first appearance: {7, 5} and then {7, 3} leave {7,
// 8}.
void AddBuff(std::vector<Buff>& sums, Buff buff) {
  const auto known = std::ranges::find(sums, buff.id, &Buff::id);
  if (known == sums.end()) sums.push_back(buff);
  else known->value += buff.value;
}
}  // namespace

bool Skill_IsArmy(const zgame::DataRow& skill) {
  const int type = skill.GetInt("SkillType");
  return type == SKILL_TYPE_SLG_ACTIVE || type == SKILL_TYPE_STATIONED || type == SKILL_TYPE_SLG_ENHANCE;
}

std::vector<zgame::DataRow> Hero_ExtraSkills(int heroID) {
  std::vector<zgame::DataRow> skills;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileHeroSkill); ++i) {
    const zgame::DataRow skill = GetDataManager().GetGameDataByIndex(DataFileHeroSkill, i);
    if (skill.GetInt("HeroId") == heroID) skills.push_back(skill);
  }
  return skills;
}

double ArmySkill::At(int quality) const {
  // Values count from quality 1, and 0 means no value. With firstQuality 3 and the values 0, 0,
  // 10, 15, quality 1 gives 10 and quality 4 gives 15. Qualities above kHighestQuality use the
  // value of the highest.
  const double value = quality < firstQuality ? 0 : ::At(values, std::min(quality, kHighestQuality));
  return value != 0 ? value : ::At(values, firstQuality);
}
std::string ArmySkill::Show(double value) const { return percent ? ToText(value / 100) + "%" : ToText(value); }

ArmySkill Skill_ArmyValues(const SimpleSkill& skill) {
  const zgame::DataRow row = GetGameData(DataFileSkill, skill.skillid());
  if (!Skill_IsArmy(row)) return {};
  const std::vector<double> fields = Numbers(row.GetChar(ArmyColumn(row)));  // the bonus ID, then the value for each quality
  ArmySkill army;
  army.buff = static_cast<int>(fields[0]);
  army.percent = row.GetInt("IntOrPercent") <= 0;
  // An unknown slot yields 0, which is raised to 1 because the values are counted from 1.
  army.firstQuality = std::max(1, Hero_Detail_GetSlgSkillStartQuality(skill.skillpos()));
  // The ID is left out so that positions match qualities: "31#500#800" gives the bonus 31, with
  // 500 at quality 1 and 800 at quality 2.
  army.values.assign(fields.begin() + 1, fields.end());
  return army;
}

double Skill_Value(const SimpleSkill& skill, int quality) { return Skill_ArmyValues(skill).At(quality); }

std::string Skill_Text(const SimpleSkill& skill, int quality) {
  const zgame::DataRow row = GetGameData(DataFileSkill, skill.skillid());
  if (!row) return "";
  const std::string text = GetGameTextChar(row.GetChar("Skill_Des"));
  if (Skill_IsArmy(row)) {
    const ArmySkill army = Skill_ArmyValues(skill);
    // Percent values are stored times 100, so 1500 is put into the text as 15.
    return GameTextStringReplace(text, army.At(quality) / (army.percent ? 100 : 1), 1);
  }
  std::vector<TextValue> values;
  // The parameters are pairs: the value at level 1, and the increase per level.
  const std::vector<double> fields = Numbers(row.GetChar("DesParam"));
  // A last field without a partner is ignored. "10#2" at level 5 gives 10 + 4 * 2 = 18.
  for (size_t i = 0; i + 1 < fields.size(); i += 2) values.emplace_back(fields[i] + (skill.level() - 1) * fields[i + 1]);
  return GameTextStringReplaceTab(text, values);
}

int Hero_Detail_GetSkillOpenLvByPos(int slot) { return openLevels.Of(slot); }
std::string Skill_OpensAt(const SimpleSkill& skill) {
  return GetGameTextChar("LC_HERO_Hero_Name") + " +" + std::to_string(Hero_Detail_GetSkillOpenLvByPos(skill.skillpos()));
}
int Hero_Detail_GetSlgSkillStartQuality(int slot) { return startQualities.Of(slot); }
zgame::Color Hero_Detail_GetSkillQuality(int quality) { return kFrames.OrFirst(quality); }
zgame::Color Hero_Detail_GetSkillBuffQuality(int quality) { return kValues.OrFirst(quality); }

Held<protocol::BaseHero> Hero_GetHeroOfRun(int heroID) {
  const Held<protocol::BaseHero> hero = Event_RoguelikeMain_GetHeroByID(heroID);
  return hero ? hero : Event_RoguelikeMain_GetStartHeroByID(heroID);
}

std::string Hero_Detail_GetSkillDesc(int heroID, int skillID, bool inRun) {
  const HeroRecord hero = inRun ? Hero_GetHeroOfRun(heroID) : Hero_GetHeroByID(heroID);
  const SimpleSkill& skill = Hero_GetHeroSkillByID(hero, skillID);
  // Heroes of a run are described at the highest quality, whatever their own. The skill ID is
  // tested first because the quality may only be read from a hero that was found.
  return skill.skillid() ? Skill_Text(skill, inRun ? kHighestQuality : hero->quality()) : "";
}

std::vector<Buff> Hero_GetHeroSkillBuffByType(int heroID, int buffType, int sendType) {
  const Held<protocol::BaseHero> hero = Soldier_SendNew_GetHeroByID(heroID, sendType);
  std::vector<Buff> sums;
  // Places start at 1, but skills() starts at 0. A hero with 10 skills is read only at places 9
  // and 10.
  for (int place = kFirstArmySkill; place <= std::min<int>(kLastArmySkill, hero->skills_size()); ++place) {
    const SimpleSkill& skill = hero->skills(place - 1);
    const zgame::DataRow row = GetGameData(DataFileSkill, skill.skillid());
    // Closed skills and unknown IDs add no entry at all, unlike skills of the other type.
    if (skill.openflag() <= 0 || !row) continue;
    const int gives = row.GetInt("SkillType") == SKILL_TYPE_STATIONED ? g_Hero_BuffType_Garrision : g_Hero_BuffType_SLG;
    // Skills of the other type add a bonus with the ID 0.
    const ArmySkill army = gives == buffType ? Skill_ArmyValues(skill) : ArmySkill();
    AddBuff(sums, {army.buff, army.At(hero->quality())});
  }
  return sums;
}
std::vector<Buff> Hero_GetHeroConstellationBuffByType(int heroID, int sendType) {
  std::vector<Buff> sums;
  for (const protocol::BuffKV& star : Soldier_SendNew_GetHeroByID(heroID, sendType)->starbufflist())
    AddBuff(sums, {star.key(), static_cast<double>(star.value())});
  return sums;
}
