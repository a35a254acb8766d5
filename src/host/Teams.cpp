// The teams of an army, and how they are shown on the map.
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/March.h"
#include "Enum/Team.h"
#include "host/AccountData.h"
#include "host/ArmyState.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/calls.h"

namespace zgame {
namespace {
constexpr int kMarchSpeed = 1;  // tiles per second without bonuses, the same for all troops

DataRow TroopRow(int troop) { return CDataManager::GetInstance().GetGameData(DataFileWarriorData, troop); }

// Builds a team and describes it to CreateAnimByWarriorData with values from both the troop's row
// and the army's march. The caller stores the team afterwards, so during that call the army
// doesn't hold it yet.
std::shared_ptr<CTeam::State> CreateTeam(const CArmy& army, int troop) {
  const auto team = std::make_shared<CTeam::State>(army, troop);
  const DataRow row = TroopRow(troop);
  const ZGProperty march = army.GetArmyData().GetSubParam();
  ZGProperty warrior = ZGProperty::create();
  warrior.SetInt("ID", troop);
  warrior.SetInt("INT_BuildQueue", row.GetInt("INT_BuildQueue"));
  // A troop without a row gets the scale 100.
  warrior.SetInt("Scale", row ? row.GetInt("Scale") : 100);
  warrior.SetInt("HomeServerID", march.GetInt("HomeServerID"));
  warrior.SetInt("MarchSubType", march.GetInt("SubType"));
  CreateAnimByWarriorData(CTeam(team), warrior);
  return team;
}

// Chooses the function that computes how many teams and figures are shown. The sea battle and the
// top battle come first, because their functions get the army itself instead of a number of
// troops.
void ComputeDisplay(const CArmy& army, int troop) {
  const ZGProperty fields = army.GetArmyData().GetSubParam();
  const CMapManager& map = CMapManager::GetInstance();
  const int type = fields.GetInt("MarchType");
  const bool rally = type == MARCH_RALLY || type == MARCH_RALLY_REINFORCE;
  if (map.IsCurrentInSeaBattle()) return FightFunction_ComputeTeamDisplayNumInSeaPVP(army, rally);
  if (map.IsCurrentInTopBattleWild()) return FightFunction_ComputeTeamDisplayNumInTopBattle(army, rally);
  constexpr int kFewest = 1, kMost = 5;  // figures for an army without troops, by the level of its hero
  int64_t troops = 0;
  // Adds up the groups: 300 and 200 soldiers count as 500 troops.
  for (const ZGProperty& group : army.GetArmyData().GetProArmyList()) troops += group.GetInt64("WarriorNum");
  const std::vector<CHeroData> heroes = army.GetArmyData().GetHeroList();
  // An army with neither troops nor heroes isn't handled here. It goes on to the last call with 0
  // troops.
  if (!troops && !heroes.empty())
    return FightFunction_ComputeHeroDisplayNum(army, heroes.front().GetBaseParam().GetInt("Level"), kFewest, kMost);
  FightFunction_ComputeTeamDisplayNum(army, troops, TroopRow(troop).GetInt("Type"));
}
}  // namespace

// Rebuilds the teams from the army's march data. The normal team and its display numbers always
// come first; a special team may then be added or take its place. For example, a defeated army on
// its way home first gets its normal team, then the wounded team, and finally loses the normal
// one.
void GatherTeams(const std::shared_ptr<CArmy::State>& state) {
  CArmy army(state);
  const CFightUserData data = army.GetArmyData();
  const ZGProperty fields = data.GetSubParam();
  // Must be reset before the steps below: the last one removes the normal team if there is a
  // special team, and one from an earlier call would count too.
  state->m_special = nullptr;
  const auto& troops = data.GetProArmyList();
  // The first group decides how the whole army looks. Without troops, the ID is 0.
  const int troop = troops.empty() ? 0 : troops.front().GetInt("WarriorResID");
  state->m_team = CreateTeam(army, troop);
  ComputeDisplay(army, troop);

  const int type = fields.GetInt("MarchType"), flag = fields.GetInt("MarchFlag");
  if (type == MARCH_SCOUT || type == MARCH_SCOUT_BACK) state->m_special = CreateTeam(army, kScoutTeam);
  // Other armies keep their normal team, so scouts on their way out have both teams.
  if (!IsHomeward(data) || army.IsTitanArmy()) return;
  if (flag == MARCH_FLAG_DEFEAT) army.CreateWoundedTeam(army.GetTeamFlag());
  if (flag == MARCH_FLAG_RES) army.CreateResCarTeam(army.GetTeamFlag());
  if (army.GetSpecialTeam()) army.ClearNormalTeams();
}

bool CArmy::IsArmyDead() const { return get() && get()->m_dead; }
bool CArmy::CheckIsScoutArmy() const { return GetSpecialTeamResID() == kScoutTeam; }
bool CArmy::IsTitanArmy() const { return GetArmyData().GetSubParam().GetInt("SubType") == ATK_TITAN_MARCH_SUBTYPE; }
// The speed is the constant, whatever the march data contains. Other names are looked up in that
// data.
int CArmy::GetIntParam(std::string_view name) const {
  return name == "MarchSpeed" ? kMarchSpeed : GetArmyData().GetSubParam().GetInt(name);
}
// Decides whether the army is shown as the player's side or the enemy's. In a shared report, the
// side stored there wins over the owner, since the viewer may be neither of the two. Otherwise a
// friend's army counts as the own side too.
int CArmy::GetTeamFlag() const {
  const ZGProperty fields = GetArmyData().GetSubParam();
  if (const int shared = fields.GetInt("ReportShareSide"))
    return shared == REPORT_SHARE_SIDE_ATTACK ? enTeamFlag_Self : enTeamFlag_enemy;
  const int64_t user = fields.GetInt64("UserID");
  // An army without a user has the ID 0 and must not match a player whose ID is 0 as well.
  const bool own = fields.GetBoolean("isFriend") || (user && user == CAccountData::GetInstance().GetPlayerUserID());
  return own ? enTeamFlag_Self : enTeamFlag_enemy;
}
int64_t CArmy::GetHomeUID() const { return GetArmyData().GetSubParam().GetInt64("UserID"); }
void CArmy::SetKingValue(bool king) {
  if (get() && king) Note(__func__);
}

void CArmy::ClearNormalTeams() {
  if (get()) get()->m_team = nullptr;
}
CTeam CArmy::GetSpecialTeam() const { return get() ? CTeam(get()->m_special) : CTeam(); }
int CArmy::GetSpecialTeamResID() const { return GetSpecialTeam().GetUniID(); }
// The flag isn't used. An army has room for one special team, so this replaces a scout team or any
// other.
void CArmy::CreateWoundedTeam(int) {
  if (get()) get()->m_special = CreateTeam(*this, kWoundedTeam);
}
void CArmy::CreateResCarTeam(int) {
  if (get()) get()->m_special = CreateTeam(*this, kResCarTeam);
}
// Stores the numbers that GetTeamDisplayNum and GetFigureDisplayNum return.
void CArmy::SetTeamDisplayData(int teams, double figures) {
  if (!get()) return;
  get()->m_teams = teams;
  get()->m_figures = figures;
}
int CArmy::GetTeamDisplayNum() const { return get() ? get()->m_teams : 0; }
double CArmy::GetFigureDisplayNum() const { return get() ? get()->m_figures : 0; }

// The first hero in the list stands for the army; 0 if it has none.
int CArmy::GetHeroResID() const {
  const std::vector<CHeroData> heroes = GetArmyData().GetHeroList();
  return heroes.empty() ? 0 : heroes.front().GetBaseParam().GetInt("HeroID");
}
// Takes the former page off the map before storing the new one, because afterwards nothing here
// would refer to it.
void CArmy::SetWinTipsPage(const Node& page) {
  if (!get()) return;
  get()->m_winTip.removeFromParent();
  get()->m_winTip = page;
  get()->m_node.addChild(page);
}

CTeam::CTeam(const std::shared_ptr<State>& state) : CBaseActor(state) {}
// The cast relies on the constructor above, which passes a CTeam::State to the base class.
CTeam::State* CTeam::get() const { return static_cast<State*>(CBaseActor::get()); }

// Unlike the army's method of the same name, this reads the troop's row in the game data, not the
// march.
int CTeam::GetIntParam(std::string_view name) const {
  if (!get()) return 0;
  return name == "MarchSpeed" ? kMarchSpeed : TroopRow(get()->m_id).GetInt(name);
}
bool CTeam::CheckIsSelfTeam() const { return get() && get()->m_army.GetTeamFlag() == enTeamFlag_Self; }
CArmy CTeam::GetParentArmy() const { return get() ? get()->m_army : CArmy(); }
void CTeam::RemoveAttackUpState() { Note(__func__); }
void CTeam::SetSpeedUpValue(double) { Note(__func__); }
// A team has no position of its own here: tile and direction are those of its army.
Tile CTeam::GetTilePos() const { return get() ? GetTilePosFromMapPos(get()->m_army.GetPosition()) : Tile(); }
double CTeam::GetDirectionAngle() const { return get() ? get()->m_army.GetDirectionAngle() : 0; }
void CTeam::SetCurTarget(const CBaseActor& target) {
  if (get()) get()->m_target = target;
}
void CTeam::SetVisible(bool visible) { GetNode().setVisible(visible); }
// Moves the whole army, not just this team, and puts it into the attack formation.
void CTeam::InitFormation(Point position, double angle, bool) {
  if (get()) CArmy(get()->m_army).SetPosition(position, angle, enArmyFormation_Attack);
}

// Removes the former sprite first, so that loading again doesn't leave two on the node.
bool CTeam::LoadAnimation(std::string_view file, bool) {
  if (!get()) return false;
  get()->m_ship.removeFromParent();
  get()->m_ship = Sprite::create(file);
  get()->m_node.addChild(get()->m_ship);
  return true;
}
void CTeam::PlayAnim(int, double, bool) {}  // this host draws nothing
void CTeam::SetAnimVisible(bool visible) {
  if (get()) get()->m_ship.setVisible(visible);
}
// Also true while the sprite is hidden, because SetAnimVisible keeps it.
bool CTeam::IsHasTeamAnim() const { return get() && get()->m_ship; }
void CTeam::SetIsShowTeamAnim(bool show) { SetAnimVisible(show); }
// A node that already has a parent stays there, so further calls change nothing.
void CTeam::AddSelfInMap() {
  if (get() && !get()->m_node.getParent()) get()->m_army.GetNode().addChild(get()->m_node);
}
void CTeam::SetScale(double scale) { GetNode().setScale(scale); }

}  // namespace zgame
