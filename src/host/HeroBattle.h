#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "host/Actor.h"
#include "host/FightData.h"

// Hero battles: the heroes, the two sides, and the fight.
namespace zgame {

// A hero with his soldiers in a hero battle. Messages contain his object ID, which is GetUniID().
class CHeroTeam : public CBaseActor {
 public:
  struct State;
  CHeroTeam() = default;
  explicit CHeroTeam(const std::shared_ptr<State>& state);

  int GetHeroResID() const;                    // row ID in DataFileHeroBase
  bool IsActived() const;                      // has entered the battlefield
  int64_t GetPVECurProp(int attribute) const;  // only for HERO_HP; 0 for other attributes
  int64_t GetPVEBaseProp(int attribute) const;
  bool IsCurrentActionAt(int action) const;
  void SetCurrentAction(int action);  // enActionState_Find: fights; enActionState_Stand: waits

  void AddBuffByReleaseObjID(int releaser, int buff, int level);
  void RemoveBuff(int buff);
  int GetBuffLevel(int buff) const;  // 0 if he doesn't have it

  // The skill that the player can release.
  bool CheckHasManualSkill() const;
  double GetManualSkillCoolDownTime() const;    // total seconds; 0 without such a skill
  void UseManualSkillInPVEMode(bool byPlayer);  // byPlayer: if it isn't possible, a tip tells why

 private:
  State* get() const;
  friend class CHeroBattle;
};

// The heroes of one side.
class CHeroArmy {
 public:
  struct State;
  CHeroArmy() = default;
  explicit CHeroArmy(const std::shared_ptr<State>& state) : m_state(state) {}
  explicit operator bool() const { return !m_state.expired(); }

  int GetTeamFlag() const;                         // enTeamFlag_...
  void AttackArmyPVEMode(const CHeroArmy& enemy);  // the heroes of this army start to fight
  void RefreshHeroPanelService() const;            // sends each hero's troop type to his portrait
  void SetExtendParams(int, double) {}             // no effect here; enArmyExtendParams_...

  // The items that are dropped when its heroes die.
  void SetDropData(int item, int64_t amount);
  void SetDropItemToTeam();  // distributes them among the heroes

  void ResetAllTeamBuff();
  void SyncAllTeamStateToServer() const;

 private:
  State* get() const { return m_state.lock().get(); }
  std::weak_ptr<State> m_state;
};

// The fight on the map of a hero battle, or its replay. In each second, a fighting hero takes a tenth of his own full life
// from an enemy. Life values from the server replace the computed ones. A replay takes all life values from its recording.
// Outside a hero battle there are no heroes.
class CHeroBattle {
 public:
  static CHeroBattle& GetInstance();
  void Update(double seconds);
  void Clear();

  CHeroArmy CreateArmyByData(const CFightUserData& side, int uniID);
  CHeroTeam GetTeamByObjectID(int objectID) const;
  void SetAllTeamState(int action);

  void SetFightInAutoMode(bool on) { m_auto = on; }  // the player's heroes release their skills automatically
  bool GetFightInAutoMode() const { return m_auto; }
  void SetCurFightID(int fight) { m_fight = fight; }
  void SetIsClientComputeOnly(bool here) { m_computedHere = here; }  // the server doesn't take part in the battle
  bool GetIsClientComputeOnly() const { return m_computedHere; }
  void SetPVEFightPause(bool pause) { m_paused = pause; }
  bool IsPVEFightPause() const { return m_paused; }
  void CreateSkillShowEffects(const Node& panel) { m_skillShow = panel; }  // the layer on which skills are shown

  void SyncTeamHPByServer(int objectID, int64_t hp);
  void SetPVETeamActive(int objectID);

  // Orders: the player taps one of his heroes and then the enemy to attack. If no hero is selected, a tap on an enemy sends
  // all heroes.
  CHeroTeam GetCurrentSelectedTeam() const { return m_selected; }

  // The recording of a replay: events with their time since the start.
  void AddTarget(int ms, int objectID, int targetObjectID);
  void AddSyncHP(int ms, int objectID, int64_t hp);
  void AddAddBuff(int ms, const CHeroTeam& team, int releaser, int buff, int level);
  void AddRemoveBuff(int ms, const CHeroTeam& team, int buff);
  void AddActive(int ms, int objectID);
  void AddSkillAction(int ms, int objectID, int skill);
  void SortAllTeamsKeyFrame();
  void PlayRecord();

 private:
  using Team = CHeroTeam::State;
  friend class CHeroArmy;
  friend class CHeroTeam;
  struct KeyFrame {
    int ms;
    std::function<void()> run;
  };

  Team* Find(int objectID) const;
  Team* EnemyOf(const Team& team) const;  // the enemy to whom the hero was sent, or else the nearest; null if none is left
  void AddKeyFrame(int ms, std::function<void()> run) { m_record.push_back({ms, std::move(run)}); }
  void Appear(Team& team);
  void Fight(double seconds);
  void PlayKeyFrames(double seconds);
  void CoolDown(Team& team, double seconds);
  void Release(Team& team, int skill);
  void SetHP(Team& team, double hp, const Team* by);
  void Die(Team& team, const Team* by);
  void EndIfBeaten();
  void SendTeams(const CHeroArmy::State& army) const;
  void OnTouched(int objectID);
  void OnGroundTouched();
  void Paint(const Team& team) const;

  std::vector<std::shared_ptr<CHeroArmy::State>> m_armies;
  std::vector<std::shared_ptr<Team>> m_teams;
  std::vector<KeyFrame> m_record;
  size_t m_next = 0;  // index of the next event in m_record
  CHeroTeam m_selected;
  Node m_skillShow;
  int m_fight = 0;
  // In seconds: position in the replay, and how long the current skill is still shown.
  double m_played = 0, m_skillShowLeft = 0;
  bool m_auto = true, m_computedHere = false, m_paused = false, m_fighting = false, m_replaying = false;
};

namespace CZGUtils {
bool CheckIsFightState();  // true: the screen shows a hero battle or the replay of one
}

}  // namespace zgame
