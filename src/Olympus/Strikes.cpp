// The king's strikes on the world map, and the page that lists those that are about to hit.
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "Enum/Royal.h"
#include "Enum/Zorder.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/PresidentSkills.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"
#include "protobuf/monument2.pb.h"

using protocol::PresidentSkill;
using zgame::Particle;
using zgame::Tile;

namespace {
// These file names also identify the effects: the lookups below compare a particle's name with
// them.
constexpr char kTarget[] = "UI_wangcheng_target.bin", kStrike[] = "UI_wangcheng_Release.bin";
constexpr char kCharge[] = "UI_wangcheng_charge.bin", kFocus[] = "UI_wangcheng_Focus.bin";

// A particle on the map with the skill and the server to which it belongs, so that it can be found
// again and removed.
struct Effect {
  int skill, server;
  Particle particle;
};
struct State {
  std::vector<Effect> m_effects;                        // target markers and strike animations
  std::map<std::pair<int, int>, ImageView> m_scorched;  // scorch marks, by skill ID and server ID
} state;

Tile PlaceOf(const PresidentSkill& skill) { return {skill.pos().pos().xpos(), skill.pos().pos().ypos()}; }

Particle AddEffect(const PresidentSkill& skill, const char* file, int layer, bool loop) {
  // Returns an empty particle if the skill already shows this effect, so a repeated status doesn't
  // stack a second copy.
  if (Olympus_CheckPresidentSkillParticleExist(skill.releaseserverid(), skill.skillid(), file)) return {};
  Particle particle = GetParticleManager().CreateParticleEffect(file, loop);
  if (!particle) return {};
  const Tile place = PlaceOf(skill);
  // The tile is stored in the particle, because the hit event passes just the node.
  // Olympus_SkillGodPenaltyAttackParticleHit reads it back from there.
  particle.SetTargetTilePos(place.x, place.y);
  particle.setLocalZOrder(10);
  particle.setPosition(zgame::GetMapPosByTilePos(place.x, place.y));
  zgame::CZGUtils::AddInMap(particle, layer);
  state.m_effects.push_back({skill.skillid(), skill.releaseserverid(), particle});
  return particle;
}

// Takes the first match by skill and file, without regard to the server. If there is none, nothing
// happens, so it can be called for a marker that was never shown.
void RemoveEffect(int skillID, std::string_view file) {
  const auto found = std::ranges::find_if(
      state.m_effects, [&](const Effect& effect) { return effect.skill == skillID && effect.particle.GetName() == file; });
  if (found == state.m_effects.end()) return;
  found->particle.removeFromParent();
  state.m_effects.erase(found);
}

// Starts or stops an effect on the royal city. These effects play while a strike is being prepared.
void SetCityEffect(const char* file, bool plays) {
  // City effects are children of the royal building and are found by the name set below. They
  // aren't in m_effects, so the functions that clear the map's effects don't touch them.
  const Node city = GetActorManager().GetWildRoyalBuilding().GetNode();
  Particle effect = Particle(city.getChildByName(file));
  if (!plays) return effect.removeFromParent();
  if (effect || !city) return;
  effect = GetParticleManager().CreateParticleEffect(file, true);
  effect.setName(file);
  city.addChild(effect);
  effect.Play();
}

// Sets the position each time but adds the mark to the map only while it has no parent, so
// repeated calls for a strike don't add it twice.
void ShowScorchMark(int skillID, int server, Tile place) {
  const ImageView mark = Olympus_SkillGetPresidentSkillScorchEffect(skillID, server);
  mark.setPosition(zgame::GetMapPosByTilePos(place.x, place.y));
  if (!mark.getParent()) zgame::CZGUtils::AddInMap(mark, enMapZorder_Land);
}

// Shows a strike that has taken effect. The animation needs a notice from the server; on entering
// the map, just the scorch mark appears.
void ShowStrike(const PresidentSkill& skill, int why) {
  if (why == EXCUTE_PRESIDENT_SKILL_BY_NOTICE) {
    if (Particle strike = AddEffect(skill, kStrike, enMapZorder_MarchLine, false)) {
      // Both events are attached before Play, so that neither can come before its handler is
      // there.
      strike.AddParticleEndEvent(NAME(Olympus_SkillGodPenaltyAttackParticleFinish));
      strike.AddParticleHitEvent(NAME(Olympus_SkillGodPenaltyAttackParticleHit));
      strike.Play();
    }
  }
  // The strikes share one focus effect, so it stops only after the last of them has been released.
  if (Olympus_SkillCheckAllGodPenaltySkillReleased()) SetCityEffect(kFocus, false);
  RemoveEffect(skill.skillid(), kTarget);
  // The hit event asks for this mark again. Marks are stored by skill ID and server ID, so it gets
  // the same one.
  ShowScorchMark(skill.skillid(), skill.releaseserverid(), PlaceOf(skill));
}

// Removes the target marker and, once the skill can be cast again, the scorch mark. After the last strike, also stops the
// effects on the royal city.
void EndStrike(const PresidentSkill& skill) {
  RemoveEffect(skill.skillid(), kTarget);
  if (skill.status() == MOUNUMENT_SKILL_STATUS_NORMAL) Olympus_SkillRmovePresidentSkillScorchEffect(skill.skillid());
  // The city's effects are shared, so they must go on while another strike is in progress.
  if (Olympus_CheckHasProcessingGodPenaltySkill()) return;
  for (const char* effect : {kCharge, kFocus}) SetCityEffect(effect, false);
}

// Chooses by status: a strike that has taken effect is shown, one that is neither in effect nor
// under way is ended, and the rest are shown as being prepared.
void UpdateStrike(const PresidentSkill& skill, int why) {
  if (skill.status() == MOUNUMENT_SKILL_STATUS_TAKEEFFECT) return ShowStrike(skill, why);
  if (!IsStrikeUnderWay(skill)) return EndStrike(skill);
  // The release status plays the charge effect and puts down the target marker. A later status
  // under way swaps the charge for the focus effect and leaves the marker, which ShowStrike or
  // EndStrike removes.
  const bool charges = skill.status() == MOUNUMENT_SKILL_STATUS_RELEASE;
  SetCityEffect(kCharge, charges);
  charges ? AddEffect(skill, kTarget, enMapZorder_Land, true).Play() : SetCityEffect(kFocus, true);
}

// Removes the land around the target from the map, except that of the alliance that holds the royal city.
void RemoveLand(Tile place) {
  const zgame::DataRow row = GetGameData(DataFilePresidentSkill, PRESIDENT_SKILL_GOD_PENALTY);
  const auto city = Olympus_Msg_GetOlympusDetail();
  // Without the row or the city's detail, no land is marked, because the range or the alliance to
  // spare is unknown.
  if (!row || !city) return;
  const int range = row.GetInt("TargetRange"), holders = city->simple().alliance().allianceid();
  // The range counts tiles on each side of the target. With a range of 2 at (100, 200), x runs
  // from 98 to 102 and y from 198 to 202, which makes 25 tiles.
  for (int y = place.y - range; y <= place.y + range; ++y) {
    for (int x = place.x - range; x <= place.x + range; ++x) {
      zgame::CWildMapBuilding land = GetActorManager().FindWildMapLandingByTilePos(x, y);
      // Land is just marked here, and the actor manager is told once after the loops. If no
      // alliance holds the city, the ID is 0 or less and no land in the square is spared.
      if (land && (holders <= 0 || land.GetAllianceId() != holders)) land.SetUseState(enUseState_NeedRemove);
    }
  }
  GetActorManager().SomeChanged();
}
}  // namespace

void Olympus_SkillExcuteSingleSkill(const PresidentSkill& skill, int why) {
  const int server = GetAccountData().GetCurrentViewServerID();
  // A status that fails these tests draws nothing and isn't kept here. Olympus_SkillExcuteAllSkill
  // can show it later from the stored skills.
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap) return;
  if (server != GetAccountData().GetLocationServerID() || skill.releaseserverid() != server) return;
  if (!GetGameData(DataFilePresidentSkill, skill.skillid())) return;
  if (Olympus_SkillIsGodPenaltySkill(skill.skillid())) return UpdateStrike(skill, why);
  // A skill that isn't a strike has no effect of its own here. When the server announces it, the
  // map's data is requested again; entering the map makes no such request.
  if (skill.status() == MOUNUMENT_SKILL_STATUS_TAKEEFFECT && why == EXCUTE_PRESIDENT_SKILL_BY_NOTICE)
    zgame::CZGUtils::CallSendWildMapViewRequest(1);
}
void Olympus_SkillExcuteAllSkill() {
  for (const PresidentSkill& skill : PresidentSkills())
    Olympus_SkillExcuteSingleSkill(skill, EXCUTE_PRESIDENT_SKILL_BY_ENTER_MAP);
}

bool Olympus_CheckPresidentSkillParticleExist(int serverID, int skillID, std::string_view file) {
  return std::ranges::any_of(state.m_effects, [&](const Effect& effect) {
    return effect.skill == skillID && effect.server == serverID && effect.particle.GetName() == file;
  });
}
ImageView Olympus_SkillGetPresidentSkillScorchEffect(int skillID, int serverID) {
  // The reference points into the map, so the mark created below is stored at once. It has no
  // position or parent until ShowScorchMark sets them.
  ImageView& mark = state.m_scorched[{skillID, serverID}];
  if (!mark) {
    mark = ImageView::create();
    mark.loadTexture("godPenaltyScorch.png");
    mark.setScale(10);
    mark.setLocalZOrder(-1);
  }
  return mark;
}
void Olympus_SkillRmovePresidentSkillScorchEffect(int skillID) {
  // Keys sort by skill ID and then by server ID. For skill 5 with a mark on server 12, the search
  // from {5, 0} finds {5, 12}. Without such a mark it stops at a later skill or at the end, and
  // the next line rejects both.
  const auto found = state.m_scorched.lower_bound({skillID, 0});
  if (found == state.m_scorched.end() || found->first.first != skillID) return;
  found->second.removeFromParent();
  state.m_scorched.erase(found);
}

void Olympus_SkillClearPresidentSkillEffect() {
  Olympus_SkillClearPresidentSkillParticleEffect();
  Olympus_SkillClearPresidentSkillScorchEffect();
}
void Olympus_SkillClearPresidentSkillParticleEffect() {
  // The particles must leave the map before the list is cleared, because afterwards nothing here
  // could find them.
  for (const Effect& effect : state.m_effects) effect.particle.removeFromParent();
  state.m_effects.clear();
}
void Olympus_SkillClearPresidentSkillScorchEffect() {
  for (const auto& [skill, mark] : state.m_scorched) mark.removeFromParent();
  state.m_scorched.clear();
}

void Olympus_SkillGodPenaltyAttackParticleHit(const Node& strike) {
  const auto found = std::ranges::find(state.m_effects, Particle(strike), &Effect::particle);
  // A hit counts only for a strike that is still listed. If the effects were cleared while it was
  // falling, nothing is found and no land is marked.
  if (found == state.m_effects.end() || found->particle.GetName() != kStrike) return;
  const Tile place = zgame::UnpackTile(found->particle.GetTargetTilePos());
  zgame::CZGUtils::CallSendWildMapViewRequest();  // for the visible area, not the target
  ShowScorchMark(found->skill, found->server, place);
  RemoveLand(place);
}
void Olympus_SkillGodPenaltyAttackParticleFinish(const Node& strike) {
  // The entry must go as well as the node, because AddEffect refuses a file that is still listed
  // for the skill, and its next strike would have no animation.
  std::erase_if(state.m_effects, [&](const Effect& effect) { return effect.particle == strike; });
  strike.removeFromParent();
}

void Olympus_SkillOpenGodPenaltyInfoPage() {
  const Page page = UI_OpenAnew("UI/Olympus_GodSkillPoint", "LC_MAP_Divine_Punishment_Overview");
  const ListView list = UI_GetListView(page, "List");
  for (const PresidentSkill& skill : PresidentSkills()) {
    if (!IsStrikeUnderWay(skill)) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    const Tile place = PlaceOf(skill);
    Say(row, "Title", "LC_COMMON_Remain");
    UI_ShowPeriod(row, 0, skill.willtakeeffecttime());
    Write(row, "Place", "(X:" + std::to_string(place.x) + ", Y:" + std::to_string(place.y) + ")");
    Say(row, "Go", "LC_COMMON_Position");
    // The button carries the packed tile, because the shared handler gets no other data than the
    // button itself.
    UI_GetButton(row, "Go").setIntUserData(static_cast<int>(zgame::PackTile(place)));
    OnTouch(row, "Go", Olympus_ClickGoToGodPenaltyPosition);
  }
}
void Olympus_ClickGoToGodPenaltyPosition(const Node& button) {
  const Tile place = zgame::UnpackTile(button.getIntUserData());
  CommUIFunc_JumpToWorldMap(place.x, place.y);
}

MODULE(Features, Strikes) {
  state = {};
  MainMenuBar_OnTouch(MenuBar::kStrikes, Olympus_SkillOpenGodPenaltyInfoPage);
  MainMenuBar_ShowWhen(MenuBar::kStrikes, Olympus_CheckHasProcessingGodPenaltySkill);
}
