#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "host/Actor.h"
#include "host/FightData.h"

namespace zgame {

// A hero with his troop in a hero battle. The messages of the fight name him by his object ID, which is his GetUniID().
class CHeroTeam : public CBaseActor {
 public:
  struct State;
  CHeroTeam() = default;
  explicit CHeroTeam(const std::shared_ptr<State>& state);

  int GetHeroResID() const;                    // which hero it is
  bool IsActived() const;                      // he has entered the battlefield
  int64_t GetPVECurProp(int attribute) const;  // HERO_HP; the others stand in no battle
  int64_t GetPVEBaseProp(int attribute) const;
  bool IsCurrentActionAt(int action) const;
  void SetCurrentAction(int action);  // enActionState_Find: he fights; enActionState_Stand: he waits

  void AddBuffByReleaseObjID(int releaser, int buff, int level);
  void RemoveBuff(int buff);
  int GetBuffLevel(int buff) const;  // 0 without it

  // The skill that the player may release.
  bool CheckHasManualSkill() const;
  double GetManualSkillCoolDownTime() const;    // seconds from one release to the next
  void UseManualSkillInPVEMode(bool byPlayer);  // who is told when that can't be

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
  void AttackArmyPVEMode(const CHeroArmy& enemy);  // its heroes begin to fight
  void RefreshHeroPanelService() const;            // tells of each hero which kind of troop he leads
  void SetExtendParams(int, double) {}             // enArmyExtendParams_...

  // What falls where its heroes die.
  void SetDropData(int item, int64_t amount);
  void SetDropItemToTeam();  // shares it out among them

  void ResetAllTeamBuff();
  void SyncAllTeamStateToServer() const;

 private:
  State* get() const { return m_state.lock().get(); }
  std::weak_ptr<State> m_state;
};

// The fight on the map of a hero battle, or of the replay of one. It goes by one rule: who is active and fights takes a
// tenth of an enemy's life in a second; the server's word on a life overrides that. A replay goes by its record alone.
// Where there is no battle there are no teams, and nothing happens.
class CHeroBattle {
 public:
  static CHeroBattle& GetInstance();
  void Update(double seconds);
  void Clear();

  CHeroArmy CreateArmyByData(const CFightUserData& side, int uniID);
  CHeroTeam GetTeamByObjectID(int objectID) const;
  void SetAllTeamState(int action);

  void SetFightInAutoMode(bool on) { m_auto = on; }  // the player's heroes release their skills by themselves
  bool GetFightInAutoMode() const { return m_auto; }
  void SetCurFightID(int fight) { m_fight = fight; }
  void SetIsClientComputeOnly(bool here) { m_computedHere = here; }  // the server takes no part
  bool GetIsClientComputeOnly() const { return m_computedHere; }
  void SetPVEFightPause(bool pause) { m_paused = pause; }
  bool IsPVEFightPause() const { return m_paused; }
  void CreateSkillShowEffects(const Node& panel) { m_skillShow = panel; }  // where great skills are shown

  void SyncTeamHPByServer(int objectID, int64_t hp);
  void SetPVETeamActive(int objectID);

  // Orders: a touch on one of the player's heroes selects him, the next one on an enemy sends him there. A touch on an
  // enemy while nobody is selected sends all.
  CHeroTeam GetCurrentSelectedTeam() const { return m_selected; }

  // A replay: what happens when, in milliseconds from its start.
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
  Team* EnemyOf(const Team& team) const;  // to whom he was sent, or else the nearest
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
  size_t m_next = 0;  // of the record
  CHeroTeam m_selected;
  Node m_skillShow;
  int m_fight = 0;
  double m_played = 0, m_skillShowLeft = 0;  // seconds: of the record, and until a skill has been shown
  bool m_auto = true, m_computedHere = false, m_paused = false, m_fighting = false, m_replaying = false;
};

namespace CZGUtils {
bool CheckIsFightState();  // a hero battle or a replay of one is to be seen
}

}  // namespace zgame
