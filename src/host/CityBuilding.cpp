/*
 * Implements the buildings of the city as light handles on a shared state. CActorManger creates
 * the state, keeps it in m_cityBuildings and wraps it in a new CMainCityBuilding for each lookup,
 * so a change through one handle is seen by the others. A handle may be empty, as after a lookup
 * without a result, so the methods check get() before they use the state. Layers, touch area and
 * particles are children of the building's node.
 */
#include "host/CityBuilding.h"

#include <set>

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Zorder.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

namespace zgame {

// What all handles of one building share. The inherited constructor takes the actor type and the
// building's ID.
struct CMainCityBuilding::State : CBaseActor::State {
  using CBaseActor::State::State;

  // The show state is given at creation and becomes enMainCityBuildingNormal in
  // FinishBuildingCanBuiltEffect.
  int m_buildType = 0, m_posID = 0, m_showState = 0;
  Layout m_touch;
  Node m_topFloat, m_progress;
  // The panels that are switched on. Several can be on at the same time.
  std::set<int> m_topFloatStates;
  bool m_inBuilding = false;
  // The file that m_empty was created from. Both are set and cleared together, so that
  // PlayEmptyParticle can tell whether an effect is already running.
  std::string m_emptyParticle;
  Particle m_empty, m_burn;

  // Attaches the particle to the building's node and starts it. The caller must keep the result if
  // the effect is to be removed later.
  Particle Play(std::string_view file, bool loop) {
    Particle particle = CParticleManager::GetInstance().CreateParticleEffect(file, loop);
    m_node.addChild(particle);
    particle.Play();
    return particle;
  }
};

CMainCityBuilding::CMainCityBuilding(const std::shared_ptr<State>& state) : CBaseActor(state) {}
// The cast is valid because a handle can only be given a state of this class. The result is null
// for an empty handle.
CMainCityBuilding::State* CMainCityBuilding::get() const { return static_cast<State*>(CBaseActor::get()); }

int CMainCityBuilding::GetBuildType() const { return get() ? get()->m_buildType : 0; }
int CMainCityBuilding::GetBuildPosId() const { return get() ? get()->m_posID : 0; }
// Read from the account data at each call, so the state holds no copy that would have to be
// updated after an upgrade.
int CMainCityBuilding::GetBuildLevel() const {
  return CAccountData::GetInstance().GetBuildingInfoById(GetUniID()).GetSubParam().GetInt("Level");
}
// An empty handle counts as a normal building.
int CMainCityBuilding::GetBuildShowState() const { return get() ? get()->m_showState : enMainCityBuildingNormal; }

namespace {
// The "Name" column holds a key, which GetTextChar turns into the text to show.
Text NameOfBuilding(int type) {
  const CDataManager& data = CDataManager::GetInstance();
  Text name = Text::create();
  name.setString(data.GetTextChar(data.GetGameData(DataFileCityBuildingData, type, 1).GetChar("Name")));
  return name;
}
}  // namespace

// The first call creates the touch area and puts the building's name into it. Later calls reuse
// the same widget and only place and size it anew, so the name and the tag stay as they were at
// first.
void CMainCityBuilding::SetMainCityBuildingTouchWidget(const TouchWidgetInfo& area) {
  if (!get()) return;
  // A reference, so that the new widget is stored in the state.
  Layout& touch = get()->m_touch;
  if (!touch) {
    touch = Layout::create();
    touch.setTag(area.PosID);
    touch.addChild(NameOfBuilding(get()->m_buildType));
    get()->m_node.addChild(touch);
  }
  touch.setAnchorPoint(area.anchor);
  touch.setPosition(area.position);
  touch.setContentSize(area.size);
  touch.setTouchEnabled(true);
  touch.addTouchEventListener([actor = *this] { maincity_clickBuilding(actor.GetBuildPosId()); });
}
Node CMainCityBuilding::GetTouchWidget() const { return get() ? get()->m_touch : Node(); }

// Changes only the visibility. The layers stay attached, and the panel states are kept.
void CMainCityBuilding::SetBuildingStateVisible(bool shown) const {
  for (const Node& layer : {GetTopFloatLayerNode(), GetProgressLayer()}) layer.setVisible(shown);
}
Node CMainCityBuilding::GetTopFloatLayerNode() const { return get() ? get()->m_topFloat : Node(); }
// Takes the old layer off the building before the new one replaces it; otherwise the old one would
// stay on screen with nothing here referring to it.
void CMainCityBuilding::SetTopFloatLayer(const Node& layer) {
  if (!get()) return;
  get()->m_topFloat.removeFromParent();
  get()->m_topFloat = layer;
  get()->m_node.addChild(layer, 1);  // above the sign with the building's level, even if that is added later
}
bool CMainCityBuilding::GetTopFloatState(int panel) const { return get() && get()->m_topFloatStates.count(panel); }
// Only remembers the choice; the floating layer isn't redrawn here. Switching a panel on twice has
// the same effect as once.
void CMainCityBuilding::SetTopFloatState(int panel, bool on) {
  if (!get()) return;
  if (on) {
    get()->m_topFloatStates.insert(panel);
  } else {
    get()->m_topFloatStates.erase(panel);
  }
}
Node CMainCityBuilding::GetProgressLayer() const { return get() ? get()->m_progress : Node(); }
// Replaces the old layer in the same way as SetTopFloatLayer, but without a raised drawing order.
void CMainCityBuilding::SetProgressLayer(const Node& layer) {
  if (!get()) return;
  get()->m_progress.removeFromParent();
  get()->m_progress = layer;
  get()->m_node.addChild(layer);
}

// The value is the opacity of the building's node, up to 255 for fully opaque.
void CMainCityBuilding::SetBuildingCanBuiltEffect(int value) {
  if (get()) get()->m_node.setOpacity(value);
}
// Undoes SetBuildingCanBuiltEffect as well, since the site may still be half transparent.
void CMainCityBuilding::FinishBuildingCanBuiltEffect() {
  if (!get()) return;
  get()->m_node.setOpacity(255);
  get()->m_showState = enMainCityBuildingNormal;
}
// Sets a flag for IsInBuildingEffect; no particle is played.
void CMainCityBuilding::PlayInBuildingEffect() {
  if (get()) get()->m_inBuilding = true;
}
void CMainCityBuilding::StopInBuildingEffect() {
  if (get()) get()->m_inBuilding = false;
}
bool CMainCityBuilding::IsInBuildingEffect() const { return get() && get()->m_inBuilding; }
void CMainCityBuilding::PlayBuildingFinishEffect() {
  if (get()) Note("PlayBuildingFinishEffect " + std::to_string(GetBuildType()));
}
// Leaves a note such as "ShowNumberWithAction ActionPoint 5".
void CMainCityBuilding::ShowNumberWithAction(int64_t number, std::string_view kind) {
  if (get()) Note("ShowNumberWithAction " + std::string(kind) + " " + std::to_string(number));
}
// The particle loops and isn't kept in the state, so no method here can stop it individually.
void CMainCityBuilding::PlaySpecialParticle(std::string_view file) {
  if (get()) get()->Play(file, true);
}
// A repeated call with the same file lets the running effect go on instead of starting it again.
// With another file, the old particle must be removed first, because m_empty can hold only one.
void CMainCityBuilding::PlayEmptyParticle(const std::string& file) {
  if (!get() || get()->m_emptyParticle == file) return;
  StopEmptyParticle();
  get()->m_emptyParticle = file;
  get()->m_empty = get()->Play(file, true);
}
// The file name is cleared too, or PlayEmptyParticle would ignore a later call with the same file.
void CMainCityBuilding::StopEmptyParticle() {
  if (!get()) return;
  get()->m_emptyParticle.clear();
  get()->m_empty.removeFromParent();
  get()->m_empty = {};
}
std::string CMainCityBuilding::GetEmptyParticle() const { return get() ? get()->m_emptyParticle : ""; }
// Does nothing while the building burns, even if the file is another one. StopBurnParticle must
// come first to change the effect.
void CMainCityBuilding::PlayBurnParticle(std::string_view file) {
  if (get() && !IsBurning()) get()->m_burn = get()->Play(file, true);
}
void CMainCityBuilding::StopBurnParticle() {
  if (!get()) return;
  get()->m_burn.removeFromParent();
  get()->m_burn = {};
}
// The particle itself serves as the flag, which is why StopBurnParticle resets it to an empty one.
bool CMainCityBuilding::IsBurning() const { return get() && get()->m_burn; }

// Adds the building to the end of the list without looking for an existing one with the same ID or
// position.
CMainCityBuilding CActorManger::CreateMainCityBuilding(int buildingID, int type, int posID, int showState) {
  auto state = std::make_shared<CMainCityBuilding::State>(enActorType_MainCityBuild, buildingID);
  state->m_buildType = type;
  state->m_posID = posID;
  state->m_showState = showState;
  m_cityBuildings.push_back(state);
  return CMainCityBuilding(state);
}

namespace {
// Returns the first match in the list, or an empty handle.
template <class Actors, class Test>
CMainCityBuilding Find(const Actors& actors, Test test) {
  const auto found = std::find_if(actors.begin(), actors.end(), [&](const auto& actor) { return test(*actor); });
  return found == actors.end() ? CMainCityBuilding() : CMainCityBuilding(*found);
}
}  // namespace

// If the city has several buildings of this type, the first one in the list is returned.
CMainCityBuilding CActorManger::FindMainCityBuildingByType(int type) const {
  return Find(m_cityBuildings, [=](const auto& actor) { return actor.m_buildType == type; });
}
CMainCityBuilding CActorManger::FindMainCityBuildingById(int buildingID) const {
  if (buildingID == 0) return {};  // free building sites have the ID 0
  return Find(m_cityBuildings, [=](const auto& actor) { return actor.m_id == buildingID; });
}
CMainCityBuilding CActorManger::FindMainCityBuildingByPos(int posID) const {
  return Find(m_cityBuildings, [=](const auto& actor) { return actor.m_posID == posID; });
}
// An index outside the list gives an empty handle.
CMainCityBuilding CActorManger::GetMainCityBuildingByIndex(int index) const {
  return index >= 0 && index < GetMainCityBuildingLen() ? CMainCityBuilding(m_cityBuildings[index]) : CMainCityBuilding();
}

// A touch area without a building: it goes straight onto the map, and no actor is created for it.
// The listener copies the position ID, because `area` may be gone by the time of a click.
void CActorManger::CreateMainCityTouchArea(const TouchWidgetInfo& area) {
  Layout touch = Layout::create();
  touch.setAnchorPoint(area.anchor);
  touch.setPosition(area.position);
  touch.setContentSize(area.size);
  touch.setTouchEnabled(true);
  touch.addTouchEventListener([posID = area.PosID] { maincity_clickTouchAreaObj(posID); });
  CZGUtils::AddInMap(touch, enMapZorder_LandBuilding);
}

}  // namespace zgame
