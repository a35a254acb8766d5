#pragma once
#include <string>
#include <vector>

#include "hero/HeroList.h"
#include "host/DataManager.h"
#include "host/Geometry.h"

// The rules of hero skills. A normal skill improves with its level, an army skill with the quality of its hero.

enum : int { kFirstArmySkill = 9, kLastArmySkill = 12 };  // indexes among a hero's skills, starting at 1

bool Skill_IsArmy(const zgame::DataRow& skill);

// Returns the skills that only this hero has. They work in the dragon battle.
std::vector<zgame::DataRow> Hero_ExtraSkills(int heroID);

// The values of an army skill for each quality.
struct ArmySkill {
  int buff = 0;
  int firstQuality = 1;        // depends on the skill's slot; lower qualities use the value of this one
  std::vector<double> values;  // one per quality, starting with quality 1
  bool percent = false;        // the values are in hundredths of a percent

  double At(int quality) const;          // the value of firstQuality if this one has none
  std::string Show(double value) const;  // "15%", or "15" without `percent`
};
ArmySkill Skill_ArmyValues(const protocol::SimpleSkill& skill);

double Skill_Value(const protocol::SimpleSkill& skill, int quality);      // of an army skill; 0 for other skills
std::string Skill_Text(const protocol::SimpleSkill& skill, int quality);  // describes the effect at this quality
Held<protocol::BaseHero> Hero_GetHeroOfRun(int heroID);  // also a hero offered at the start of a dungeon run
// Returns the Skill_Text for one of the player's heroes or, with `inRun`, for a hero in a dungeon run. "" if there is no
// such hero or skill.
std::string Hero_Detail_GetSkillDesc(int heroID, int skillID, bool inRun = false);

int Hero_Detail_GetSkillOpenLvByPos(int slot);                  // the hero level that opens it; 0 for an unknown slot
std::string Skill_OpensAt(const protocol::SimpleSkill& skill);  // the same level as a text: "Hero +15"
int Hero_Detail_GetSlgSkillStartQuality(int slot);              // the quality from which army skills in this slot improve
zgame::Color Hero_Detail_GetSkillQuality(int quality);          // for the frame of a skill
zgame::Color Hero_Detail_GetSkillBuffQuality(int quality);      // for the values of an army skill

// The bonuses that a hero gives to an army. They come from constellations and from army skills: for marches
// (g_Hero_BuffType_SLG) or for a garrison (g_Hero_BuffType_Garrision).
struct Buff {
  int id = 0;
  double value = 0;
  bool operator==(const Buff&) const = default;
};
std::vector<Buff> Hero_GetHeroSkillBuffByType(int heroID, int buffType, int sendType);
std::vector<Buff> Hero_GetHeroConstellationBuffByType(int heroID, int sendType);
