/*
 * Runs a battle between sides of heroes, or replays a recorded one. CreateArmyByData builds the
 * sides and puts their heroes on the map; AttackArmyPVEMode or PlayRecord then sets the battle
 * going, and Update moves it on by the time passed. A battle computes its damage in Fight, while a
 * replay runs stored key frames. Both change life through SetHP, which calls Die when a hero
 * falls. Orders by touch are kept in m_sentTo, which EnemyOf prefers to the nearest enemy.
 */
#include "host/HeroBattle.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Network.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "protobuf/herofight.pb.h"

namespace zgame {
namespace {
// Damage per second and of a skill, as a part of the attacker's own full life.
constexpr double kDamagePerSecond = 0.1, kSkillDamage = 0.3;
constexpr double kCoolDown = 5, kSkillShow = 0.8;  // seconds
// In auto mode, seconds before a ready skill is released, so that the player can do it first.
constexpr double kAutoSkillDelay = 2;
constexpr double kDefaultLife = 2000;  // for heroes without a value from the server

// The positions of the heroes. The two sides face each other in up to six rows.
constexpr Size kTeamSize{280, 84}, kGround{4000, 4000};
constexpr double kFromMiddle = 150, kRowHeight = 100;
constexpr int kRows = 6;
constexpr Color kRed{255, 110, 110};

struct Drop {
  int item = 0;
  int64_t amount = 0;
};

std::string TextOf(std::string_view key) { return CDataManager::GetInstance().GetTextChar(key); }
std::string NameOf(int hero) {
  return TextOf(CDataManager::GetInstance().GetGameData(DataFileHeroBase, hero).GetChar("Name"));
}
}  // namespace

// What the handles to one hero share: his values, his orders and his node on the map. m_baseHP
// must be declared before m_hp, because full() reads it while m_hp is initialized.
struct CHeroTeam::State : CBaseActor::State {
  State(const CHeroData& hero, int army, int place)
      : CBaseActor::State(enActorType_Team, hero.GetBaseParam().GetInt("ObjectID"), enMapZorder_Army),
        m_hero(hero.GetBaseParam().GetInt("HeroID")),
        m_army(army),
        m_baseHP(hero.GetBaseParam().GetArrayValue(HERO_HP - 1).getInt64()),
        m_skill(hero.GetSkills().empty() ? 0 : hero.GetSkills().front().GetInt("SkillID")),
        m_active(hero.GetBaseParam().GetBoolean("Active")),
        m_hp(full()) {
    const Layout area = Layout::create();
    area.setAnchorPoint(0.5, 0.5);
    area.setContentSize(kTeamSize);
    // Side 0 stands on the left, side 1 on the right, and each six heroes form a column, the next
    // one farther out. On the right, place 7 gives x = 150 * (1 + 1 * 2) = 450 and y = (3 - 1) *
    // 100 = 200.
    area.setPosition((army ? 1 : -1) * kFromMiddle * (1 + place / kRows * 2), (kRows / 2 - place % kRows) * kRowHeight);
    area.setVisible(m_active);
    for (const Node& part : {Node(m_caption), Node(m_life), Node(m_status)}) area.addChild(part);
    m_caption.setString(NameOf(m_hero));
    m_life.setPercent(100);
    m_node = area;
  }

  double full() const { return m_baseHP > 0 ? static_cast<double>(m_baseHP) : kDefaultLife; }
  // An enemy who hasn't entered yet can't be attacked, and a fallen one can't act.
  bool isThere() const { return m_active && m_hp > 0; }
  bool isReady() const { return m_skill > 0 && m_coolDown <= 0; }

  const int m_hero, m_army;
  const int64_t m_baseHP;
  const int m_skill;
  bool m_active;
  double m_hp;
  // Seconds until the skill is ready. It runs on below 0, down to about -kAutoSkillDelay, to
  // measure how long a ready skill has waited.
  double m_coolDown = kCoolDown;
  bool m_usable = false;  // the skill is ready, and there is an enemy
  int m_action = enActionState_Stand;
  int m_sentTo = 0;            // object ID of the enemy to attack; 0: the nearest
  std::map<int, int> m_buffs;  // level by buff ID
  std::vector<Drop> m_drops;
  const Text m_caption = Text::create(), m_status = Text::create();
  const LoadingBar m_life = LoadingBar::create();
};

struct CHeroArmy::State {
  int m_id = 0;
  int m_flag = enTeamFlag_enemy;
  std::vector<std::shared_ptr<CHeroTeam::State>> m_teams;
  std::vector<Drop> m_drops;
};

namespace {
// Shows the dropped items on the map.
std::vector<Node> ShowDrops(const std::vector<Drop>& drops) {
  std::vector<Node> nodes;
  for (const Drop& drop : drops) {
    const ImageView image = ImageView::create();
    image.loadTexture(CDataManager::GetInstance().GetGameData(DataFileItem, drop.item).GetChar("STR_PIC"));
    // The node carries the item ID along; the amount isn't passed on.
    image.setIntUserData(drop.item);
    CZGUtils::AddInMap(image, enMapZorder_NormalUI);
    nodes.push_back(image);
  }
  return nodes;
}
}  // namespace

bool CZGUtils::CheckIsFightState() {
  const int state = CGameLogic::GetInstance().GetCurrentStateType();
  return state == enGameState_GeneralBattle || state == enGameState_Recorder;
}

// ---- A hero

CHeroTeam::CHeroTeam(const std::shared_ptr<State>& state) : CBaseActor(state) {}
// The cast relies on the constructor, which accepts no other kind of state. An empty handle gives
// null, so the methods test get() first.
CHeroTeam::State* CHeroTeam::get() const { return static_cast<State*>(CBaseActor::get()); }

int CHeroTeam::GetHeroResID() const { return get() ? get()->m_hero : 0; }
bool CHeroTeam::IsActived() const { return get() && get()->m_active; }
int64_t CHeroTeam::GetPVECurProp(int attribute) const {
  // Rounded up, so that a living hero with 0.3 life left shows 1 and 0 means that he has fallen.
  return get() && attribute == HERO_HP ? static_cast<int64_t>(std::ceil(get()->m_hp)) : 0;
}
int64_t CHeroTeam::GetPVEBaseProp(int attribute) const { return get() && attribute == HERO_HP ? get()->m_baseHP : 0; }
bool CHeroTeam::IsCurrentActionAt(int action) const { return get() && get()->m_action == action; }
void CHeroTeam::SetCurrentAction(int action) {
  if (get()) get()->m_action = action;
}

void CHeroTeam::AddBuffByReleaseObjID(int, int buff, int level) {
  // A second buff with the same ID replaces the level of the first. The damage computed in Fight
  // and Release doesn't depend on buffs.
  if (get()) get()->m_buffs[buff] = level;
}
void CHeroTeam::RemoveBuff(int buff) {
  if (get()) get()->m_buffs.erase(buff);
}
// The test with contains comes first because the index operator would add a missing buff with
// level 0.
int CHeroTeam::GetBuffLevel(int buff) const { return get() && get()->m_buffs.contains(buff) ? get()->m_buffs[buff] : 0; }

bool CHeroTeam::CheckHasManualSkill() const { return get() && get()->m_skill > 0; }
double CHeroTeam::GetManualSkillCoolDownTime() const { return CheckHasManualSkill() ? kCoolDown : 0; }
void CHeroTeam::UseManualSkillInPVEMode(bool byPlayer) {
  CHeroBattle& battle = CHeroBattle::GetInstance();
  // During a replay m_fighting isn't set by PlayRecord, so the skill button has no effect there.
  if (!CheckHasManualSkill() || !battle.m_fighting || !get()->isThere()) return;
  if (get()->isReady() && battle.EnemyOf(*get())) return battle.Release(*get(), get()->m_skill);
  // A hero who is ready gets here when no enemy is on the field, hence the two different tips.
  if (byPlayer)
    gamestate_generalbattlestate_ShowCantReleaseTips(get()->isReady() ? ReleaseSkillResult_NoTarget
                                                                      : ReleaseSkillResult_InCD);
}

// ---- A side

int CHeroArmy::GetTeamFlag() const { return get() ? get()->m_flag : 0; }
void CHeroArmy::AttackArmyPVEMode(const CHeroArmy& enemy) {
  if (!get() || !enemy) return;
  CHeroBattle& battle = CHeroBattle::GetInstance();
  battle.m_fighting = true;
  // This sends the active heroes of this side into battle. The other side is just checked for
  // existence, and its heroes attack when their own action becomes enActionState_Find.
  for (const auto& team : get()->m_teams)
    if (team->m_active) battle.Appear(*team);
}
void CHeroArmy::RefreshHeroPanelService() const {
  if (!get()) return;
  for (const auto& team : get()->m_teams)
    gamestate_SetHeroPanelService(team->m_id,
                                  CDataManager::GetInstance().GetGameData(DataFileHeroBase, team->m_hero).GetInt("Type"));
}

void CHeroArmy::SetDropData(int item, int64_t amount) {
  if (get()) get()->m_drops.push_back({item, amount});
}
void CHeroArmy::SetDropItemToTeam() {
  if (!get() || get()->m_teams.empty()) return;
  const auto& teams = get()->m_teams;
  // Deals the drops out in turn: with 5 drops and 2 heroes, the first hero gets drops 0, 2 and 4,
  // the second 1 and 3. Without heroes the drops stay with the side.
  for (size_t i = 0; i < get()->m_drops.size(); ++i) teams[i % teams.size()]->m_drops.push_back(get()->m_drops[i]);
  get()->m_drops.clear();
}

void CHeroArmy::ResetAllTeamBuff() {
  if (!get()) return;
  for (const auto& team : get()->m_teams) team->m_buffs.clear();
}
void CHeroArmy::SyncAllTeamStateToServer() const {
  if (get()) CHeroBattle::GetInstance().SendTeams(*get());
}

// ---- The fight

CHeroBattle& CHeroBattle::GetInstance() {
  static Kept<CHeroBattle> battle;
  return *battle;
}

void CHeroBattle::Clear() { *this = {}; }

CHeroArmy CHeroBattle::CreateArmyByData(const CFightUserData& side, int uniID) {
  if (!side) return {};
  const bool takesOrders = CGameLogic::GetInstance().GetCurrentStateType() != enGameState_Recorder;
  // The first side also creates the ground, which lies at the bottom and receives the touches that
  // miss the heroes. A replay takes no orders and needs none.
  if (m_armies.empty() && takesOrders) {
    const Layout ground = Layout::create();
    ground.setAnchorPoint(0.5, 0.5);
    ground.setContentSize(kGround);
    ground.setTouchEnabled(true);
    ground.addTouchEventListener([] { GetInstance().OnGroundTouched(); });
    CZGUtils::AddInMap(ground, enMapZorder_Bottom);
  }
  const auto army = std::make_shared<CHeroArmy::State>();
  const bool own = side.GetSubParam().GetBoolean("isFriend");
  army->m_id = uniID;
  if (own) army->m_flag = enTeamFlag_Self;
  for (const CHeroData& hero : side.GetHeroList()) {
    // The side is added to m_armies after its heroes, so the size at this point is the index it
    // will have. Other methods use m_army to look up the side.
    const auto team =
        std::make_shared<Team>(hero, static_cast<int>(m_armies.size()), static_cast<int>(army->m_teams.size()));
    if (!own) team->m_node.setColor(kRed);
    team->m_node.setTouchEnabled(takesOrders);
    // The listener keeps the ID instead of a pointer, so a touch for a hero who is no longer in
    // m_teams finds nothing.
    if (takesOrders) team->m_node.addTouchEventListener([id = team->m_id] { GetInstance().OnTouched(id); });
    CZGUtils::AddInMap(team->m_node, enMapZorder_Army);
    army->m_teams.push_back(team);
    m_teams.push_back(team);
  }
  m_armies.push_back(army);
  return CHeroArmy(army);
}

// The temporary handle ends here, but m_teams still owns the hero, so the pointer stays valid
// until that list lets go of him.
CHeroBattle::Team* CHeroBattle::Find(int objectID) const { return GetTeamByObjectID(objectID).get(); }
CHeroTeam CHeroBattle::GetTeamByObjectID(int objectID) const {
  const auto found = std::ranges::find(m_teams, objectID, [](const auto& team) { return team->m_id; });
  return found == m_teams.end() ? CHeroTeam() : CHeroTeam(*found);
}
void CHeroBattle::SetAllTeamState(int action) {
  // Fight skips heroes whose action isn't enActionState_Find, so another action keeps them from
  // attacking.
  for (const auto& team : m_teams) team->m_action = action;
}

CHeroBattle::Team* CHeroBattle::EnemyOf(const Team& team) const {
  Team* nearest = nullptr;
  double least = INFINITY;
  const Point at = team.m_node.getPosition();
  for (const auto& other : m_teams) {
    if (other->m_army == team.m_army || !other->isThere()) continue;
    // The enemy he was sent to wins at any distance. Once that enemy has fallen, the test above
    // skips him and the nearest one counts again, without a change to m_sentTo.
    if (other->m_id == team.m_sentTo) return other.get();
    const Point there = other->m_node.getPosition();
    const double distance = std::hypot(there.x - at.x, there.y - at.y);
    // At equal distance the hero who comes first in m_teams is kept.
    if (distance >= least) continue;
    least = distance;
    nearest = other.get();
  }
  return nearest;
}

void CHeroBattle::Update(double seconds) {
  if (m_paused || (!m_fighting && !m_replaying)) return;
  if (m_skillShowLeft > 0) {  // the battle pauses while a skill is shown
    m_skillShowLeft -= seconds;
    if (m_skillShowLeft <= 0) gamestate_generalbattlestate_RestartTime();
    // Cooldowns, damage and the time of a replay all stand still meanwhile.
    return;
  }
  // Comes before Fight, which reads the m_usable that is set here. Paint comes last, so that it
  // shows the life after this step.
  for (const auto& team : m_teams) CoolDown(*team, seconds);
  if (m_replaying) PlayKeyFrames(seconds);
  else Fight(seconds);
  for (const auto& team : m_teams) Paint(*team);
}

void CHeroBattle::Fight(double seconds) {
  for (const auto& team : m_teams) {
    // Heroes act in the order of m_teams, so one who fell earlier in this step no longer strikes
    // back.
    if (!team->isThere() || team->m_action != enActionState_Find) continue;
    Team* enemy = EnemyOf(*team);
    if (!enemy) continue;
    const bool own = m_armies[team->m_army]->m_flag == enTeamFlag_Self;
    // Releasing sets m_skillShowLeft, so at most one automatic skill starts in a step; the other
    // heroes go on with normal damage. With 5 seconds of cooldown and 2 of delay, a skill comes
    // about 7 seconds after the last one.
    if (own && m_auto && team->m_usable && team->m_coolDown <= -kAutoSkillDelay && m_skillShowLeft <= 0)
      Release(*team, team->m_skill);
    else SetHP(*enemy, enemy->m_hp - team->full() * kDamagePerSecond * seconds, team.get());
  }
  EndIfBeaten();
}

// Heroes who haven't entered the battle yet still count, because the server may send them in.
void CHeroBattle::EndIfBeaten() {
  // The loop ends with the first beaten side, so the end is reported once. A side without heroes
  // counts as beaten.
  for (size_t army = 0; m_fighting && army < m_armies.size(); ++army) {
    if (std::ranges::any_of(m_armies[army]->m_teams, [](const auto& team) { return team->m_hp > 0; })) continue;
    m_fighting = false;
    if (!m_computedHere)
      for (const auto& side : m_armies) SendTeams(*side);
    // Reports the side that has lost.
    gamestate_generalbattlestate_FightFinished(m_armies[army]->m_id);
  }
}

void CHeroBattle::Appear(Team& team) {
  team.m_active = true;
  team.m_action = enActionState_Find;
  // The server can set a hero's life to 0 before he enters, and then he stays hidden.
  team.m_node.setVisible(team.m_hp > 0);
  if (m_armies[team.m_army]->m_flag == enTeamFlag_enemy)
    gamestate_generalbattlestate_AppearNewMonster(team.m_hero, GetTeamByObjectID(team.m_id));
}

// Updates the hero's portrait at each percent, and when his skill becomes usable or can't be used any more.
void CHeroBattle::CoolDown(Team& team, double seconds) {
  if (!team.m_skill || !team.isThere()) return;
  // Cooldown 5 gives 0, 2.5 gives 50, and 0 or less gives 100.
  const auto percent = [&] { return std::floor(100 * (1 - std::max(team.m_coolDown, 0.0) / kCoolDown)); };
  const double before = percent();
  if (team.m_coolDown > -kAutoSkillDelay) team.m_coolDown -= seconds;
  if (percent() != before) gamestate_setGeneralCDProgressBarPercentageByObjectId(team.m_id, percent());
  const bool usable = team.isReady() && EnemyOf(team) != nullptr;
  // Stores the new value and goes on only if it differs from the old one, so the particle is
  // switched at changes and not at each step.
  if (std::exchange(team.m_usable, usable) == usable) return;
  if (usable) gamestate_ShowSkillCoolDownParticle(team.m_id);
  else gamestate_HideSkillCoolDownParticle(team.m_id);
}

// Shows a skill and applies its damage. In a replay, the recording contains the damage.
void CHeroBattle::Release(Team& team, int skill) {
  team.m_coolDown = kCoolDown;
  team.m_usable = false;
  gamestate_GeneralMenuBarRefreshCoolDownTime(team.m_id, kCoolDown);
  m_skillShowLeft = kSkillShow;
  gamestate_generalbattlestate_SetSkillShowAvatar(skill, m_skillShow);
  // With a full life of 2000 the skill takes 600 from the enemy, as much as 3 seconds of normal
  // attack.
  Team* enemy = m_replaying ? nullptr : EnemyOf(team);
  if (enemy) SetHP(*enemy, enemy->m_hp - team.full() * kSkillDamage, &team);
}

void CHeroBattle::SetHP(Team& team, double hp, const Team* by) {
  const bool lived = team.m_hp > 0;
  // A value above the full life, also one from the server, is cut to it.
  team.m_hp = std::clamp(hp, 0.0, team.full());
  gamestate_refreshGeneralHPDisplayInbattlemenubarByID(team.m_id);
  // Checking that he lived before keeps a repeated 0 from reporting the same death again.
  if (lived && team.m_hp <= 0) Die(team, by);
}

void CHeroBattle::Die(Team& team, const Team* by) {
  // Otherwise the next touch on an enemy would give an order to the fallen hero.
  if (m_selected.get() == &team) m_selected = {};
  team.m_node.setVisible(false);
  gamestate_SetHeroPanelInDeadStateByObjectID(team.m_id);
  if (m_armies[team.m_army]->m_flag != enTeamFlag_enemy) return;
  // The enemy whom the fallen hero would have attacked is named instead.
  if (!by) by = EnemyOf(team);  // the server doesn't send who killed the hero
  if (by) gamestate_generalbattlestate_KillConfirm(by->m_hero, team.m_hero);
  // Takes the drops away from the hero, so that they can't be shown twice.
  const std::vector<Drop> drops = std::exchange(team.m_drops, {});
  const Point at = team.m_node.getPosition();
  if (!drops.empty()) gamestate_generalbattlestate_DisplayDropItem(ShowDrops(drops), at.x, at.y);
}

void CHeroBattle::SyncTeamHPByServer(int objectID, int64_t hp) {
  if (Team* team = Find(objectID)) SetHP(*team, static_cast<double>(hp), nullptr);
}
void CHeroBattle::SetPVETeamActive(int objectID) {
  // A hero who is already active is left alone, so his current action isn't reset.
  if (Team* team = Find(objectID); team && !team->m_active) Appear(*team);
}

void CHeroBattle::SendTeams(const CHeroArmy::State& army) const {
  protocol::SyncFightCellAction news;
  news.set_fightid(m_fight);
  news.set_userid(CAccountData::GetInstance().GetPlayerUserID());
  protocol::DirectDamageAction& lives = *news.add_list();
  for (const auto& team : army.m_teams) {
    protocol::DamageHero& entry = *lives.add_targetlist();
    entry.set_objectid(team->m_id);
    // Rounded up as in GetPVECurProp, so that a hero who still lives isn't reported with 0.
    entry.set_curhp(static_cast<int64_t>(std::ceil(team->m_hp)));
  }
  ClientSink::GetInstance().sendStringPacket(RPG_SYNC_TEAMS_REQ, news.SerializeAsString());
}

// ---- Orders

void CHeroBattle::OnTouched(int objectID) {
  Team* team = Find(objectID);
  if (!m_fighting || !team) return;
  const CHeroTeam touched = GetTeamByObjectID(objectID);
  // Touching one of the player's own heroes selects him, and the next enemy touched becomes his
  // target. If an enemy is touched while nobody is selected, all heroes of the other side are sent
  // to him.
  if (m_armies[team->m_army]->m_flag == enTeamFlag_Self) {
    m_selected = touched;
    return;
  }
  if (Team* sent = m_selected.get()) {
    sent->m_sentTo = objectID;
    sent->m_action = enActionState_Find;
    gamestate_generalbattlestate_touchEndEvent(touched);
    m_selected = {};
    return;
  }
  for (const auto& own : m_teams) {
    if (own->m_army == team->m_army) continue;
    own->m_sentTo = objectID;
    own->m_action = enActionState_Find;
  }
  gamestate_generalbattlestate_touchEndEventConverge(touched);
}
void CHeroBattle::OnGroundTouched() {
  if (!m_fighting || !m_selected) return;
  gamestate_generalbattlestate_touchEndEventNoTarget();
  // Touching the ground drops the selection; the hero keeps the target he had.
  m_selected = {};
}

void CHeroBattle::Paint(const Team& team) const {
  team.m_life.setPercent(100 * team.m_hp / team.full());
  const Team* enemy = EnemyOf(team);
  std::string status = enemy && team.m_action == enActionState_Find ? "> " + NameOf(enemy->m_hero) : "";
  if (team.m_usable && m_armies[team.m_army]->m_flag == enTeamFlag_Self) status += " " + TextOf("LC_MAP_Battle_SkillReady");
  // The question whom to attack replaces the target and the skill notice while the hero is
  // selected.
  if (m_selected.get() == &team) status = TextOf("LC_MAP_Battle_Whom");
  team.m_status.setString(status);
}

// ---- A replay

void CHeroBattle::AddTarget(int ms, int objectID, int targetObjectID) {
  AddKeyFrame(ms, [=, this] {
    // The hero is looked up when the key frame runs, so he may be created after it was added. An
    // unknown ID is skipped.
    Team* team = Find(objectID);
    if (!team) return;
    team->m_sentTo = targetObjectID;
    team->m_action = enActionState_Find;
  });
}
void CHeroBattle::AddSyncHP(int ms, int objectID, int64_t hp) {
  AddKeyFrame(ms, [=, this] { SyncTeamHPByServer(objectID, hp); });
}
void CHeroBattle::AddAddBuff(int ms, const CHeroTeam& team, int releaser, int buff, int level) {
  // The captured handle is constant inside the function, so a copy of it makes the change, which
  // reaches the same hero.
  AddKeyFrame(ms, [=] { CHeroTeam(team).AddBuffByReleaseObjID(releaser, buff, level); });
}
void CHeroBattle::AddRemoveBuff(int ms, const CHeroTeam& team, int buff) {
  AddKeyFrame(ms, [=] { CHeroTeam(team).RemoveBuff(buff); });
}
void CHeroBattle::AddActive(int ms, int objectID) {
  AddKeyFrame(ms, [=, this] { SetPVETeamActive(objectID); });
}
void CHeroBattle::AddSkillAction(int ms, int objectID, int skill) {
  AddKeyFrame(ms, [=, this] {
    if (Team* team = Find(objectID)) Release(*team, skill);
  });
}
// PlayKeyFrames stops at the first key frame that isn't due, so they must be in order of time. The
// stable sort keeps those with the same time in the order in which they were added.
void CHeroBattle::SortAllTeamsKeyFrame() { std::ranges::stable_sort(m_record, {}, &KeyFrame::ms); }
void CHeroBattle::PlayRecord() { m_replaying = true; }

void CHeroBattle::PlayKeyFrames(double seconds) {
  // m_played is in seconds and key frames are in milliseconds: after 1.25 seconds, those up to
  // 1250 have run. A long step runs several at once.
  m_played += seconds;
  while (m_next < m_record.size() && m_record[m_next].ms <= m_played * 1000) m_record[m_next++].run();
  // The replay ends in the step that runs the last key frame, or at the first step if there are
  // none.
  if (m_next < m_record.size()) return;
  m_replaying = false;
  gamestate_recordplaystate_FightFinished();
}

}  // namespace zgame
