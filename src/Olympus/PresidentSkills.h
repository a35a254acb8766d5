#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class PresidentSkill;
}

// The skills that a king casts on the world map, such as strikes on an area and bonuses for an alliance. The server sends
// each new status of a skill. The map shows it only in the kingdom where the player's city is.
extern const std::map<int, std::string_view> g_PRESIDENT_SKILL_BUFF_SMALL_SIGN;  // icons for cities, by skill ID
extern const std::map<int, std::string_view> g_PRESIDENT_SKILL_BUFF_NOTICE;      // text keys, by skill ID
extern const std::map<int, std::string_view> g_PRESIDENT_SKILL_GODLORD_BUFF_NOTICE;
bool Olympus_SkillIsGodPenaltySkill(int skillID);
bool Olympus_SkillIsBuffSkill(int skillID);
bool Olympus_SkillIsGodLordBuffSkill(int skillID);

// The stored skills, each with the last status that the server has sent.
void Olympus_SkillSetPresidentSkillInfo(const protocol::PresidentSkill& skill);
const std::vector<protocol::PresidentSkill>& PresidentSkills();
void Olympus_SkillRemovePresidentSkillInfoById(int skillID);
void Olympus_SkillClearPresidentSkillInfo();
bool Olympus_SkillGetGodPenaltySkillIdCanUse(int skillID);
// Up to three strikes can run at once, each with its own skill ID. For a strike, returns the first of these IDs that can be
// cast.
int Olympus_SkillGetConvertSkillId(int skillID);
bool Olympus_SkillCheckAllGodPenaltySkillReleased();
bool Olympus_CheckHasProcessingGodPenaltySkill();
bool IsStrikeUnderWay(const protocol::PresidentSkill& skill);
std::vector<int> Olympus_SkillGetBuffByAllianceId(int allianceID);

// Effects on the map.
void Olympus_SkillExcuteSingleSkill(const protocol::PresidentSkill& skill, int why);  // EXCUTE_PRESIDENT_SKILL_BY_...
void Olympus_SkillExcuteAllSkill();  // shows the status of all stored skills, without strike animations
bool Olympus_CheckPresidentSkillParticleExist(int serverID, int skillID, std::string_view file);
// Returns the scorch mark on the ground, and creates it if it doesn't exist.
ImageView Olympus_SkillGetPresidentSkillScorchEffect(int skillID, int serverID);
void Olympus_SkillRmovePresidentSkillScorchEffect(int skillID);
void Olympus_SkillClearPresidentSkillEffect();  // clears particles and scorch marks
void Olympus_SkillClearPresidentSkillParticleEffect();
void Olympus_SkillClearPresidentSkillScorchEffect();
void Olympus_SkillGodPenaltyAttackParticleHit(const Node& strike);  // called when the strike reaches the ground
void Olympus_SkillGodPenaltyAttackParticleFinish(const Node& strike);

// The page with the targets of all strikes that are about to hit.
void Olympus_SkillOpenGodPenaltyInfoPage();
void Olympus_ClickGoToGodPenaltyPosition(const Node& button);
