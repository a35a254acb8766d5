/*
 * Shows the king's skills, lets the player choose one and casts it at the target with which the
 * page was opened. The target and the chosen skill are kept in one shared state; choosing a skill
 * changes that state and repaints the whole page from it. The Use button checks the target and
 * opens the confirmation page, whose Ok sends the request. The confirmation keeps its own copies
 * of the skill and the target, so a later change of the state doesn't alter what is cast.
 */
#include "Olympus/SkillPage.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Olympus/Donation.h"
#include "Olympus/PresidentSkills.h"
#include "Olympus/SkillConfirm.h"
#include "Olympus/TitlePages.h"
#include "SceneMap/tile/TileMenu.h"
#include "UISystem/Effect.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "protobuf/map2.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_Skill";
constexpr int kSkillCount = 6;

struct State {
  MapTarget m_target;  // server ID 0: no target
  int m_skill = 1;
} state;

zgame::DataRow SkillRow(int skill) { return GetGameData(DataFilePresidentSkill, skill); }
bool NeedsCity(int skill) { return SkillRow(skill).GetInt("SkillType") == 2; }

// For server 12 and tile (300, 400), the label reads "(#12 X: 300 Y: 400)". It is green, since
// ground has no alliance to compare.
std::string GroundLabel(const MapTarget& target) {
  return TargetLabel("(#" + std::to_string(target.server) + " X: " + std::to_string(target.tile.x) +
                         " Y: " + std::to_string(target.tile.y) + ")",
                     true);
}

// Returns the name of the target's owner, or the target's coordinates if the owner is unknown or there is none.
std::string TargetName(const MapTarget& target) {
  const zgame::CWildMapBuilding& object = target.object;
  if (!object) return GroundLabel(target);
  const bool own = object.GetAllianceId() == GetAccountData().GetPlayerAllianceID();
  // A city carries its owner's name on the tile. For another object, the name is looked up by user
  // ID and can be empty.
  if (object.GetType() == enActorType_WildCityBuilding) return TargetLabel(object.GetTile()->city().ownername(), own);
  const zgame::ZGProperty owner = GetAccountData().GetSimpleUserInfo(object.GetOwnderUserId()).GetSubParam();
  if (owner.GetString("Name").empty()) return GroundLabel(target);
  return TargetLabel(FullName(owner.GetString("Name"), owner.GetString("Abbr")), own);
}

void Cast(int skill, const MapTarget& target) {
  if (NeedsCity(skill) && !target.object) return Tip("LC_ALERT_INVALID_SKILL_TARGET");  // the city may have been relocated
  // The ID that is sent can differ from the chosen one, because strikes that run at the same time
  // each need their own. The confirmation still shows the row of the chosen skill.
  Packet_Full(MONUMENT_RELEASE_SKILL_REQ, SkillRelease(Olympus_SkillGetConvertSkillId(skill), target));
  UI_ClosePageLayerByName(kPage);
  StartClosePanel();
}

void Olympus_OpenSkillConfirmPage(int skill, const MapTarget& target) {
  // A city skill names the alliance of the target, while another skill names the owner or the
  // coordinates, so each kind has its own text.
  const std::string text =
      NeedsCity(skill) ? "LC_COMMON_DemigodKing_skills_Sc_Tips2" : "LC_COMMON_DemigodKing_skills_Sc_Tips1";
  SkillConfirm_Open(
      SkillRow(skill),
      GameTextStringReplaceTab(GetGameTextChar(text), {NeedsCity(skill) ? AllianceLabel(target) : TargetName(target),
                                                       GetGameTextChar(SkillRow(skill).GetChar("SkillName"))}),
      [=] { Cast(skill, target); });
}

void ConfirmCast() {
  const MapTarget& target = state.m_target;
  if (NeedsCity(state.m_skill)) {
    // Bare ground gets a tip that asks for a city. Another object, or a city without an alliance,
    // gets the tip below, because the confirmation has to name an alliance.
    if (target.kind == enActorType_None) return Tip("LC_ALERT_SKILL_TARGET_MUST_BE_CITY");
    if (target.object.GetType() != enActorType_WildCityBuilding || target.object.GetAllianceId() <= 0)
      return Tip("LC_ALERT_INVALID_SKILL_TARGET");
  }
  Olympus_OpenSkillConfirmPage(state.m_skill, target);
}

void PaintSkill(const Page& page, int skill) {
  const Node panel = UI_GetNode(page, "Skill" + std::to_string(skill));
  const zgame::DataRow row = SkillRow(skill);
  if (!row) return;
  const ImageView icon = UI_GetImageView(panel, "Icon");
  icon.loadTexture(row.GetChar("SkillIcon"));
  // The icon turns grey when a city skill meets empty ground. Without a target, the server ID is 0
  // and the icons keep their colours.
  UI_SetGray(icon, state.m_target.server && NeedsCity(skill) && state.m_target.kind == enActorType_None);
  Say(panel, "Name", row.GetChar("SkillName"));
  Show(panel, "Mark", skill == state.m_skill);
  OnTouch(panel, "Choose", [skill] {
    state.m_skill = skill;
    Olympus_SkillDonate_RefreshSkill();
  });
}
}  // namespace

void Olympus_SkillDonate_OpenSkillPage(const MapTarget& target) {
  // Each opening starts again at skill 1. The state must be set before the refresh at the end,
  // which paints from it.
  state = {target, 1};
  const Page page = UI_OpenAnew(kPage, "LC_COMMON_Olympus_Skill");
  OnTouch(page, "Guide", Olympus_Job_OpenGuideSkill);
  Say(page, "Donate", "LC_COMMON_Olympus_donate");
  OnTouch(page, "Donate", Olympus_SkillDonate_OpenPage);
  Show(page, "Use", target.server != 0);
  Say(page, "Caption", "LC_COMMON_Use");
  OnTouch(page, "Use", ConfirmCast);
  Olympus_SkillDonate_RefreshSkill();
}

void Olympus_SkillDonate_RefreshSkill() {
  const Page page = UI_GetPageLayerByName(kPage);
  const zgame::DataRow row = SkillRow(state.m_skill);
  // A refresh while the page is closed does nothing, so callers needn't check whether it is open.
  if (!page || !row) return;
  for (int skill = 1; skill <= kSkillCount; ++skill) PaintSkill(page, skill);
  const DonationPoints points = Olympus_SkillDonate_GetPoints();
  const Node detail = UI_GetNode(page, "Detail");
  UI_GetImageView(detail, "Icon").loadTexture(row.GetChar("SkillIcon"));
  Say(detail, "Name", row.GetChar("SkillName"));
  Say(detail, "Text", row.GetChar("SkillDes"));
  Write(detail, "Points", std::to_string(points.held) + "/" + std::to_string(points.most));
  UI_GetLoadingBar(detail, "Bar").setPercent(Percent(points.held, points.most));
  Write(page, "Cost", Short(row.GetInt64("CostPoint")));
}

MODULE(Features, SkillPage) { state = {}; }
