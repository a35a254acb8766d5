#include "host/ActorManger.h"

#include <deque>
#include <set>

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Zorder.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

namespace zgame {

struct CBaseActor::State {
  int m_type = enActorType_None, m_id = 0;
  Node m_node = Node::create();
  int m_layer = enMapZorder_City;
  bool m_willNotRemove = false, m_needRemove = false;

  // City buildings
  int m_buildType = 0, m_posID = 0, m_showState = 0;
  Layout m_touch;
  Node m_topFloat, m_progress;
  std::set<int> m_topFloatStates;
  bool m_inBuilding = false;
  std::string m_emptyParticle;
  Particle m_empty, m_burn;

  int m_tileX = 0, m_tileY = 0;

  // Armies: the march under way, then those that wait for it to end
  std::deque<CFightUserData> m_marches;

  ~State() { m_node.removeFromParent(); }

  Particle Play(std::string_view file, bool loop) {
    Particle particle = CParticleManager::GetInstance().CreateParticleEffect(file, loop);
    m_node.addChild(particle);
    particle.Play();
    return particle;
  }
};

int CBaseActor::GetType() const { return get() ? get()->m_type : enActorType_None; }
int CBaseActor::GetUniID() const { return get() ? get()->m_id : 0; }
void CBaseActor::SetUniID(int id) {
  if (get()) get()->m_id = id;
}
Node CBaseActor::GetNode() const { return get() ? get()->m_node : Node(); }
int CBaseActor::GetMapLayer() const { return get() ? get()->m_layer : 0; }
void CBaseActor::SetMapLayer(int layer) {
  if (!get()) return;
  get()->m_layer = layer;
  if (get()->m_node.getParent()) CActorManger::GetInstance().AddActorInMap(*this);
}
void CBaseActor::SetWillNotRemove(bool keep) {
  if (get()) get()->m_willNotRemove = keep;
}
bool CBaseActor::IsWillNotRemove() const { return get() && get()->m_willNotRemove; }
void CBaseActor::SetUseState(int state) {
  if (get()) get()->m_needRemove = state == enUseState_NeedRemove;
}

int CMainCityBuilding::GetBuildType() const { return get() ? get()->m_buildType : 0; }
int CMainCityBuilding::GetBuildPosId() const { return get() ? get()->m_posID : 0; }
int CMainCityBuilding::GetBuildLevel() const {
  return CAccountData::GetInstance().GetBuildingInfoById(GetUniID()).GetSubParam().GetInt("Level");
}
int CMainCityBuilding::GetBuildShowState() const { return get() ? get()->m_showState : enMainCityBuildingNormal; }

namespace {
Text NameOfBuilding(int type) {
  const CDataManager& data = CDataManager::GetInstance();
  Text name = Text::create();
  name.setString(data.GetTextChar(data.GetGameData(DataFileCityBuildingData, type, 1).GetChar("Name")));
  return name;
}
}  // namespace

void CMainCityBuilding::SetMainCityBuildingTouchWidget(const TouchWidgetInfo& area) {
  if (!get()) return;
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

Node CMainCityBuilding::GetTopFloatLayerNode() const { return get() ? get()->m_topFloat : Node(); }
void CMainCityBuilding::SetTopFloatLayer(const Node& layer) {
  if (!get()) return;
  get()->m_topFloat.removeFromParent();
  get()->m_topFloat = layer;
  get()->m_node.addChild(layer);
}
bool CMainCityBuilding::GetTopFloatState(int panel) const { return get() && get()->m_topFloatStates.count(panel); }
void CMainCityBuilding::SetTopFloatState(int panel, bool on) {
  if (!get()) return;
  if (on) {
    get()->m_topFloatStates.insert(panel);
  } else {
    get()->m_topFloatStates.erase(panel);
  }
}
Node CMainCityBuilding::GetProgressLayer() const { return get() ? get()->m_progress : Node(); }
void CMainCityBuilding::SetProgressLayer(const Node& layer) {
  if (!get()) return;
  get()->m_progress.removeFromParent();
  get()->m_progress = layer;
  get()->m_node.addChild(layer);
}

void CMainCityBuilding::SetBuildingCanBuiltEffect(int value) {
  if (get()) get()->m_node.setOpacity(value);
}
void CMainCityBuilding::FinishBuildingCanBuiltEffect() {
  if (!get()) return;
  get()->m_node.setOpacity(255);
  get()->m_showState = enMainCityBuildingNormal;
}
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
void CMainCityBuilding::ShowNumberWithAction(int64_t number, std::string_view kind) {
  if (get()) Note("ShowNumberWithAction " + std::string(kind) + " " + std::to_string(number));
}
void CMainCityBuilding::PlaySpecialParticle(std::string_view file) {
  if (get()) get()->Play(file, true);
}
void CMainCityBuilding::PlayEmptyParticle(const std::string& file) {
  if (!get() || get()->m_emptyParticle == file) return;
  StopEmptyParticle();
  get()->m_emptyParticle = file;
  get()->m_empty = get()->Play(file, true);
}
void CMainCityBuilding::StopEmptyParticle() {
  if (!get()) return;
  get()->m_emptyParticle.clear();
  get()->m_empty.removeFromParent();
  get()->m_empty = {};
}
std::string CMainCityBuilding::GetEmptyParticle() const { return get() ? get()->m_emptyParticle : ""; }
void CMainCityBuilding::PlayBurnParticle(std::string_view file) {
  if (get() && !IsBurning()) get()->m_burn = get()->Play(file, true);
}
void CMainCityBuilding::StopBurnParticle() {
  if (!get()) return;
  get()->m_burn.removeFromParent();
  get()->m_burn = {};
}
bool CMainCityBuilding::IsBurning() const { return get() && get()->m_burn; }

void CWildMapBuilding::SetWildBuildingDisplay() {
  if (get()) Note("SetWildBuildingDisplay " + std::to_string(get()->m_type));
}
int CWildMapBuilding::GetTilePosX() const { return get() ? get()->m_tileX : 0; }
int CWildMapBuilding::GetTilePosY() const { return get() ? get()->m_tileY : 0; }

CFightUserData CArmy::GetArmyData() const {
  return get() && !get()->m_marches.empty() ? get()->m_marches.front() : CFightUserData();
}
void CArmy::OrderArmyGotoTown() { SetUseState(enUseState_NeedRemove); }
bool CArmy::CheckThisMarchIsCached(int marchID) const {
  if (!get()) return false;
  const auto& marches = get()->m_marches;
  for (size_t i = 1; i < marches.size(); ++i) {
    if (marches[i].GetSubParam().GetInt("ProgID") == marchID) return true;
  }
  return false;
}

CActorManger& CActorManger::GetInstance() {
  static Kept<CActorManger> manager;
  return *manager;
}

void CActorManger::Reset() {
  m_cityBuildings.clear();
  m_wildBuildings.clear();
  m_armies.clear();
}

CMainCityBuilding CActorManger::CreateMainCityBuilding(int buildingID, int type, int posID, int showState) {
  auto state = std::make_shared<CBaseActor::State>();
  state->m_type = enActorType_MainCityBuild;
  state->m_id = buildingID;
  state->m_buildType = type;
  state->m_posID = posID;
  state->m_showState = showState;
  m_cityBuildings.push_back(state);
  return CMainCityBuilding(state);
}

void CActorManger::AddActorInMap(const CBaseActor& actor) { CZGUtils::AddInMap(actor.GetNode(), actor.GetMapLayer()); }

namespace {
template <class Kind, class Actors, class Test>
Kind Find(const Actors& actors, Test test) {
  for (const auto& actor : actors) {
    if (test(*actor)) return Kind(actor);
  }
  return {};
}
}  // namespace

CMainCityBuilding CActorManger::FindMainCityBuildingByType(int type) const {
  return Find<CMainCityBuilding>(m_cityBuildings, [=](const auto& actor) { return actor.m_buildType == type; });
}
CMainCityBuilding CActorManger::FindMainCityBuildingById(int buildingID) const {
  if (buildingID == 0) return {};  // the places to build on have no ID
  return Find<CMainCityBuilding>(m_cityBuildings, [=](const auto& actor) { return actor.m_id == buildingID; });
}
CMainCityBuilding CActorManger::FindMainCityBuildingByPos(int posID) const {
  return Find<CMainCityBuilding>(m_cityBuildings, [=](const auto& actor) { return actor.m_posID == posID; });
}
CMainCityBuilding CActorManger::GetMainCityBuildingByIndex(int index) const {
  return index >= 0 && index < GetMainCityBuildingLen() ? CMainCityBuilding(m_cityBuildings[index]) : CMainCityBuilding();
}

void CActorManger::CreateMainCityTouchArea(const TouchWidgetInfo& area) {
  Layout touch = Layout::create();
  touch.setAnchorPoint(area.anchor);
  touch.setPosition(area.position);
  touch.setContentSize(area.size);
  touch.setTouchEnabled(true);
  touch.addTouchEventListener([posID = area.PosID] { maincity_clickTouchAreaObj(posID); });
  CZGUtils::AddInMap(touch, enMapZorder_LandBuilding);
}

CWildMapBuilding CActorManger::CreateWildMapBuilding(int type, int tileX, int tileY) {
  auto state = std::make_shared<CBaseActor::State>();
  state->m_type = type;
  state->m_tileX = tileX;
  state->m_tileY = tileY;
  m_wildBuildings.push_back(state);
  return CWildMapBuilding(state);
}
CWildMapBuilding CActorManger::FindWildMapBuildingByTilePos(int tileX, int tileY) const {
  return Find<CWildMapBuilding>(m_wildBuildings,
                                [=](const auto& actor) { return actor.m_tileX == tileX && actor.m_tileY == tileY; });
}
CWildMapBuilding CActorManger::GetWildRoyalBuilding() const {
  return Find<CWildMapBuilding>(m_wildBuildings,
                                [](const auto& actor) { return actor.m_type == enActorType_WildRoyalBuilding; });
}
void CActorManger::ClearWildMapActors(bool royalToo) {
  std::erase_if(m_wildBuildings,
                [=](const auto& actor) { return royalToo || actor->m_type != enActorType_WildRoyalBuilding; });
  m_armies.clear();
}

CArmy CActorManger::FindArmyByUniID(int armyID) const {
  return Find<CArmy>(m_armies, [=](const auto& actor) { return actor.m_id == armyID; });
}

void CActorManger::OrderMarch(const CFightUserData& march) {
  const int armyID = march.GetSubParam().GetInt("ArmyID");
  for (const auto& army : m_armies) {
    if (army->m_id != armyID) continue;
    const auto& marches = army->m_marches;
    if (std::find(marches.begin(), marches.end(), march) == marches.end()) army->m_marches.push_back(march);
    return;
  }
  auto state = std::make_shared<CBaseActor::State>();
  state->m_type = enActorType_Army;
  state->m_id = armyID;
  state->m_layer = enMapZorder_Army;
  state->m_marches.push_back(march);
  m_armies.push_back(state);
}

void CActorManger::Update() {
  const int64_t now = ServerTime();
  for (const auto& army : m_armies) {
    auto& marches = army->m_marches;
    while (!marches.empty() && marches.front().GetSubParam().GetInt64("ProgEnd") <= now) marches.pop_front();
  }
  std::erase_if(m_armies, [](const auto& army) { return army->m_needRemove || army->m_marches.empty(); });
  std::erase_if(m_wildBuildings, [](const auto& building) { return building->m_needRemove; });
}

}  // namespace zgame
