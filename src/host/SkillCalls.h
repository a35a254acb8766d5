#pragma once
#include <string>
#include <string_view>

namespace zgame {
class CArmy;
class CBaseActor;
class CTeam;

// The banner that names a skill during an army battle. The game sets the page that shows it.
class CSkillTip {
 public:
  void SetLayer(std::string_view page) { m_page = page; }
  const std::string& GetLayer() const { return m_page; }

 private:
  std::string m_page;
};

// A temporary effect of a skill on a team. The host applies it.
class CSkillEffect {};
}  // namespace zgame

// Functions that the host calls to show the skills and the winner of an army battle, in addition to those in calls.h.
extern "C" {

void SkillFunction_RemoveEffect(const zgame::CSkillEffect& ended, zgame::CTeam target, const std::string& effect);
void SkillFuction_ShowSkillInfoPage(zgame::CSkillTip& tip, const zgame::CBaseActor& caster, int skillID);
void SkillFuction_ShowWinTipsPage(zgame::CArmy winner);

}  // extern "C"
