#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class PresidentSkill;
}

// What the president of the server does to the world map: strikes of the gods on a place, and blessings of an alliance.
// The server drives every step of a skill; the map of its own server follows.
extern const std::map<int, std::string_view> g_PRESIDENT_SKILL_BUFF_SMALL_SIGN;  // over the cities of whom it blesses
extern const std::map<int, std::string_view> g_PRESIDENT_SKILL_BUFF_NOTICE;      // texts, by skill
extern const std::map<int, std::string_view> g_PRESIDENT_SKILL_GODLORD_BUFF_NOTICE;
bool Olympus_SkillIsGodPenaltySkill(int skillID);
bool Olympus_SkillIsBuffSkill(int skillID);
bool Olympus_SkillIsGodLordBuffSkill(int skillID);

// Those that the server has told of, each as it stood last.
void Olympus_SkillSetPresidentSkillInfo(const protocol::PresidentSkill& skill);
const std::vector<protocol::PresidentSkill>& PresidentSkills();
void Olympus_SkillRemovePresidentSkillInfoById(int skillID);
void Olympus_SkillClearPresidentSkillInfo();
bool Olympus_SkillGetGodPenaltySkillIdCanUse(int skillID);
int Olympus_SkillGetConvertSkillId(int skillID);  // three strikes can be under way: the number of the next one
bool Olympus_SkillCheckAllGodPenaltySkillReleased();
bool Olympus_CheckHasProcessingGodPenaltySkill();
bool IsStrikeUnderWay(const protocol::PresidentSkill& skill);
std::vector<int> Olympus_SkillGetBuffByAllianceId(int allianceID);

// Their effects on the map
void Olympus_SkillExcuteSingleSkill(const protocol::PresidentSkill& skill, int why);  // EXCUTE_PRESIDENT_SKILL_BY_...
void Olympus_SkillExcuteAllSkill();                                                   // on a map that has just been entered
bool Olympus_CheckPresidentSkillParticleExist(int serverID, int skillID, std::string_view file);
ImageView Olympus_SkillGetPresidentSkillScorchEffect(int skillID, int serverID);  // the mark on the ground
void Olympus_SkillRmovePresidentSkillScorchEffect(int skillID);
void Olympus_SkillClearPresidentSkillEffect();  // both of these
void Olympus_SkillClearPresidentSkillParticleEffect();
void Olympus_SkillClearPresidentSkillScorchEffect();
void Olympus_SkillGodPenaltyAttackParticleHit(const Node& strike);  // it reaches the ground
void Olympus_SkillGodPenaltyAttackParticleFinish(const Node& strike);

// Where the gods are about to strike
void Olympus_SkillOpenGodPenaltyInfoPage();
void Olympus_ClickGoToGodPenaltyPosition(const Node& button);
