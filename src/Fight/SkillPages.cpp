// What the player sees of skills in an army battle.
#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "host/Actions.h"
#include "host/Army.h"
#include "host/SkillCalls.h"

using zgame::CArmy;
using zgame::CBaseActor;
using zgame::CTeam;

namespace {
// Effects that change a property of a team have the format "1#property#rate#base#per level".
constexpr char kPropertyChange[] = "1", kAttack[] = "1", kAttackSpeed[] = "2";
constexpr size_t kPropertyChangeFields = 5;

// Picks the side of the caster. A monster counts as a defender; a team is judged by the mission of
// its army, and the remaining actors are treated as armies themselves.
bool Defends(const CBaseActor& actor) {
  if (actor.GetType() == enActorType_Monster) return true;
  const CArmy army = actor.GetType() == enActorType_Team ? CTeam(actor).GetParentArmy() : CArmy(actor);
  return army.GetMission() == enMissionType_Defend || army.GetMission() == enMissionType_DefendReplay;
}
}  // namespace

// With "1#2#50#0#10", the five fields pass the check and the speed-up goes back to 0, whatever
// rate was applied. Effects with fewer fields or of another kind change nothing.
void SkillFunction_RemoveEffect(const zgame::CSkillEffect&, CTeam target, const std::string& effect) {
  const std::vector<std::string> fields = Split(effect, '#');
  if (fields.size() < kPropertyChangeFields || fields[0] != kPropertyChange) return;
  if (fields[1] == kAttack) target.RemoveAttackUpState();
  if (fields[1] == kAttackSpeed) target.SetSpeedUpValue(0);
}

void SkillFuction_ShowSkillInfoPage(zgame::CSkillTip& tip, const CBaseActor& caster, int skillID) {
  const zgame::DataRow skill = GetGameData(DataFileSkill, skillID);
  const std::string &head = skill.GetChar("IconResID_SLG"), &back = skill.GetChar("IconResID_BG"),
                    &name = skill.GetChar("NameResID");
  // Checked before the page is created, so an incomplete row doesn't leave a half-filled page
  // behind.
  if (!caster || head.empty() || back.empty() || name.empty()) return;
  const Page page = UI_CreatePageLayerByFileName(Defends(caster) ? "UI/SkillSpeakUp" : "UI/SkillSpeakDown");
  zgame::PlayTimeline(page, false);
  tip.SetLayer(page.getName());
  UI_GetImageView(page, "Head").loadTexture(head);
  UI_GetImageView(page, "Back").loadTexture(back);
  UI_GetImageView(page, "Name").loadTexture(name);
}

// Shows nothing for an army without a hero, or whose hero has no icon.
void SkillFuction_ShowWinTipsPage(CArmy winner) {
  const int hero = winner.GetHeroResID();
  const std::string head = hero > 0 ? GetGameData(DataFileHeroBase, hero).GetChar("Head_Icon") : "";
  if (head.empty()) return;
  const Page tip = UI_CreatePageLayer("UI/SkillSpeakWin");
  UI_GetImageView(tip, "Head").loadTexture(head);
  winner.SetWinTipsPage(tip);
  const Node banner = UI_GetNode(tip, "Banner");
  banner.setPosition(0, 0);
  banner.setScale(0);
  // From nothing, the banner grows to 1.2 in 0.3 seconds, swinging slightly past it because of the
  // easing, then jumps to its normal size, since the second step takes no time.
  banner.runAction(zgame::Sequence({zgame::EaseBackOut(zgame::ScaleTo(0.3, 1.2)), zgame::ScaleTo(0, 1)}));
}
