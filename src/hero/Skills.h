#pragma once
#include <string>
#include <vector>

#include "hero/HeroList.h"
#include "host/DataManager.h"
#include "host/Geometry.h"

// The rules of hero skills. A normal skill grows by its level, an army skill by the quality of its hero.

enum : int { kFirstArmySkill = 9, kLastArmySkill = 12 };  // their places among a hero's skills

bool Skill_IsArmy(const zgame::DataRow& skill);

std::vector<zgame::DataRow> Hero_ExtraSkills(int heroID);  // that he alone has, for the battle against the dragons

// What an army skill gives, quality by quality.
struct ArmySkill {
  int buff = 0;
  int firstQuality = 1;        // of its slot; the skill gives nothing of its own below
  std::vector<double> values;  // by quality, from the first one on
  bool percent = false;        // in hundredths

  double At(int quality) const;          // what the skill does; the first value where that quality has none
  std::string Show(double value) const;  // "15%"
};
ArmySkill Skill_ArmyValues(const protocol::SimpleSkill& skill);

double Skill_Value(const protocol::SimpleSkill& skill, int quality);      // of an army skill
std::string Skill_Text(const protocol::SimpleSkill& skill, int quality);  // what the skill does now
// The same for a skill of the player's hero, or of a hero of his run through the dungeon; "" for a stranger.
Held<protocol::BaseHero> Hero_GetHeroOfRun(int heroID);  // or of those offered at its start
std::string Hero_Detail_GetSkillDesc(int heroID, int skillID, bool inRun = false);

int Hero_Detail_GetSkillOpenLvByPos(int slot);                  // the hero's level that opens it; 0 for an unknown slot
std::string Skill_OpensAt(const protocol::SimpleSkill& skill);  // the same for the player: "Hero +15"
int Hero_Detail_GetSlgSkillStartQuality(int slot);              // the quality from which an army skill counts there
zgame::Color Hero_Detail_GetSkillQuality(int quality);          // of a skill's frame
zgame::Color Hero_Detail_GetSkillBuffQuality(int quality);      // of the values of an army skill

// The bonuses of a hero's army skills (g_Hero_BuffType_SLG, g_Hero_BuffType_Garrision) and of his constellations, for the
// hero that goes with a march of that kind.
struct Buff {
  int id = 0;
  double value = 0;
  bool operator==(const Buff&) const = default;
};
std::vector<Buff> Hero_GetHeroSkillBuffByType(int heroID, int buffType, int sendType);
std::vector<Buff> Hero_GetHeroConstellationBuffByType(int heroID, int sendType);
