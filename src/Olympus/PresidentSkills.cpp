/*
 * Stores the last known state of the skills, one entry for each ID, and answers questions about
 * them by searching that list. The handlers of packets write to it, and the rest of the code reads
 * it to decide what can be cast or is under way. The kind of a skill is not stored but follows
 * from the tables here: the keys of the two notice maps make an ID a buff, and kStrikes makes it a
 * strike.
 */
#include "Olympus/PresidentSkills.h"

#include "Enum/Royal.h"
#include "core/Module.h"
#include "core/Time.h"
#include "protobuf/monument2.pb.h"

// Has the same keys as the notice map below, so each ID that counts as a buff also has a sign.
const std::map<int, std::string_view> g_PRESIDENT_SKILL_BUFF_SMALL_SIGN = {
    {PRESIDENT_SKILL_BUFF_GATHER, "ui_buff_WonderSkill_small_2.png"},
    {PRESIDENT_SKILL_BUFF_MARCHSPEEDUP, "ui_buff_WonderSkill_small_3.png"},
    {PRESIDENT_SKILL_BUFF_TROOPCOUNTUP, "ui_buff_WonderSkill_small_5.png"},
    {PRESIDENT_SKILL_BUFF_PROPERTYUP, "ui_buff_WonderSkill_small_6.png"},
};
// Its keys also decide what Olympus_SkillIsBuffSkill accepts, so an entry added here changes how
// notices about that skill are handled.
const std::map<int, std::string_view> g_PRESIDENT_SKILL_BUFF_NOTICE = {
    {PRESIDENT_SKILL_BUFF_GATHER, "LC_HINT_Power_Of_GOD2"},
    {PRESIDENT_SKILL_BUFF_MARCHSPEEDUP, "LC_HINT_Power_Of_GOD3"},
    {PRESIDENT_SKILL_BUFF_TROOPCOUNTUP, "LC_HINT_Power_Of_GOD5"},
    {PRESIDENT_SKILL_BUFF_PROPERTYUP, "LC_HINT_Power_Of_GOD6"},
};
const std::map<int, std::string_view> g_PRESIDENT_SKILL_GODLORD_BUFF_NOTICE = {
    {PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP, "LC_HINT_Power_Of_Godlord1"},
    {PRESIDENT_SKILL_BUFF_GODLORD_CREATE_ENEMY, "LC_HINT_Power_Of_Godlord2"},
    {PRESIDENT_SKILL_BUFF_GODLORD_ENEMY, "LC_HINT_Power_Of_Godlord3"},
    {PRESIDENT_SKILL_BUFF_GODLORD_SHOP, "LC_HINT_Power_Of_Godlord4"},
};

namespace {
// The order is a preference: Olympus_SkillGetConvertSkillId takes the first one that is ready.
constexpr int kStrikes[] = {PRESIDENT_SKILL_GOD_PENALTY, PRESIDENT_SKILL_GOD_PENALTY_1, PRESIDENT_SKILL_GOD_PENALTY_2};

struct State {
  std::vector<protocol::PresidentSkill> m_skills;
} state;

// Gives the end of the list for an unknown ID. The result must be used at once, because adding or
// removing a skill invalidates it.
auto Find(int skillID) { return std::ranges::find(state.m_skills, skillID, &protocol::PresidentSkill::skillid); }
}  // namespace

bool Olympus_SkillIsGodPenaltySkill(int skillID) { return std::ranges::count(kStrikes, skillID) > 0; }
bool Olympus_SkillIsBuffSkill(int skillID) { return g_PRESIDENT_SKILL_BUFF_NOTICE.contains(skillID); }
bool Olympus_SkillIsGodLordBuffSkill(int skillID) { return g_PRESIDENT_SKILL_GODLORD_BUFF_NOTICE.contains(skillID); }

// Refers to the live list, so it must not be changed while a caller loops over it.
const std::vector<protocol::PresidentSkill>& PresidentSkills() { return state.m_skills; }
void Olympus_SkillSetPresidentSkillInfo(const protocol::PresidentSkill& skill) {
  const auto known = Find(skill.skillid());
  // A known entry is overwritten as a whole, which keeps IDs unique and leaves no old field
  // behind.
  if (known == state.m_skills.end()) return state.m_skills.push_back(skill);
  *known = skill;
}
void Olympus_SkillRemovePresidentSkillInfoById(int skillID) {
  const auto known = Find(skillID);
  if (known != state.m_skills.end()) state.m_skills.erase(known);
}
void Olympus_SkillClearPresidentSkillInfo() { state.m_skills.clear(); }

bool Olympus_SkillGetGodPenaltySkillIdCanUse(int skillID) {
  const auto known = Find(skillID);
  // A skill that was never received counts as not ready.
  return known != state.m_skills.end() && known->status() == MOUNUMENT_SKILL_STATUS_NORMAL;
}
int Olympus_SkillGetConvertSkillId(int skillID) {
  if (skillID != PRESIDENT_SKILL_GOD_PENALTY) return skillID;
  // If the first strike is in use and PRESIDENT_SKILL_GOD_PENALTY_1 is ready, the latter is
  // returned. If none is ready, the caller gets back the ID it passed.
  const auto ready = std::ranges::find_if(kStrikes, Olympus_SkillGetGodPenaltySkillIdCanUse);
  return ready == std::end(kStrikes) ? skillID : *ready;
}

// Also checks the time, because the notification about the end may have been lost.
bool IsStrikeUnderWay(const protocol::PresidentSkill& skill) {
  constexpr int64_t kMaxDelay = 10'000;
  const int64_t strikeTime = skill.willtakeeffecttime();
  // A strike due at 500,000 counts as under way up to 509,999 and is over at 510,000, whatever its
  // status says. With a time of 0 there is nothing to compare, and the status alone decides.
  return Olympus_SkillIsGodPenaltySkill(skill.skillid()) && (!strikeTime || GetCurrServerTime() < strikeTime + kMaxDelay) &&
         (skill.status() == MOUNUMENT_SKILL_STATUS_RELEASE || skill.status() == MOUNUMENT_SKILL_STATUS_ANIMATION);
}
bool Olympus_CheckHasProcessingGodPenaltySkill() { return std::ranges::any_of(state.m_skills, IsStrikeUnderWay); }
bool Olympus_SkillCheckAllGodPenaltySkillReleased() { return !Olympus_CheckHasProcessingGodPenaltySkill(); }

std::vector<int> Olympus_SkillGetBuffByAllianceId(int allianceID) {
  std::vector<int> skills;
  for (const protocol::PresidentSkill& skill : state.m_skills) {
    // Without the test for a positive ID, alliance 0 would match skills that have no target. The
    // kind is not checked, so strikes aimed at the alliance are returned along with buffs.
    if (allianceID > 0 && skill.targetalliance() == allianceID && skill.status() != MOUNUMENT_SKILL_STATUS_NORMAL)
      skills.push_back(skill.skillid());
  }
  return skills;
}

MODULE(Features, PresidentSkills) { state = {}; }
