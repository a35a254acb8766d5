#include "Olympus/PresidentSkills.h"

#include "Enum/Royal.h"
#include "core/Module.h"
#include "host/Log.h"
#include "protobuf/monument2.pb.h"

namespace {
struct State {
  std::vector<protocol::PresidentSkill> m_skills;
} state;

bool IsReady(int skillID) {
  const auto skill = std::ranges::find(state.m_skills, skillID, &protocol::PresidentSkill::skillid);
  return skill != state.m_skills.end() && skill->status() == MOUNUMENT_SKILL_STATUS_NORMAL;
}
}  // namespace

void Olympus_SkillSetPresidentSkillInfo(const protocol::PresidentSkill& skill) {
  const auto held = std::ranges::find(state.m_skills, skill.skillid(), &protocol::PresidentSkill::skillid);
  if (held == state.m_skills.end()) return state.m_skills.push_back(skill);
  *held = skill;
}

int Olympus_SkillGetConvertSkillId(int skillID) {
  if (skillID != PRESIDENT_SKILL_GOD_PENALTY) return skillID;
  for (const int strike : {PRESIDENT_SKILL_GOD_PENALTY, PRESIDENT_SKILL_GOD_PENALTY_1, PRESIDENT_SKILL_GOD_PENALTY_2})
    if (IsReady(strike)) return strike;
  return skillID;
}

void Olympus_SkillExcuteAllSkill() { zgame::Note(__func__); }
void Olympus_SkillClearPresidentSkillEffect() { zgame::Note(__func__); }
void Olympus_SkillClearPresidentSkillInfo() { state.m_skills.clear(); }
void Olympus_SkillClearPresidentSkillParticleEffect() { zgame::Note(__func__); }

MODULE(Features, PresidentSkills) { state = {}; }
