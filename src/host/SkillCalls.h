#pragma once
#include <string>
#include <string_view>

namespace zgame {
class CArmy;
class CBaseActor;
class CTeam;

// A skill that the host calls out in a battle on the map. The game tells it on which page.
class CSkillTip {
 public:
  void SetLayer(std::string_view page) { m_page = page; }
  const std::string& GetLayer() const { return m_page; }

 private:
  std::string m_page;
};

// What a skill does to a team for a while. The host applies it.
class CSkillEffect {};
}  // namespace zgame

// What calls.h is to the rest of the host: every operation that it calls by name when armies use their skills.
extern "C" {

void SkillFunction_RemoveEffect(const zgame::CSkillEffect& ended, zgame::CTeam target, const std::string& effect);
void SkillFuction_ShowSkillInfoPage(zgame::CSkillTip& tip, const zgame::CBaseActor& caster, int skillID);
void SkillFuction_ShowWinTipsPage(zgame::CArmy winner);

}  // extern "C"
