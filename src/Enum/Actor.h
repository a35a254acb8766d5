#pragma once

// What stands and moves on the map and in the city.
enum : int {
  enActorType_None,
  enActorType_Army,
  enActorType_Team,
  enActorType_Monster,
  enActorType_MainCityBuild,
  enActorType_WildResBuilding,
  enActorType_WildFortBuilding,
  enActorType_WildCityBuilding,
  enActorType_WildAllianceBuilding,
  enActorType_WildTempleBuilding,
  enActorType_WildGroupWarrior,
  enActorType_WildSingleWarrior,
  enActorType_WildLandBuilding,
  enActorType_WildRoyalBuilding,
};

// What an actor does now.
enum : int {
  enActionState_NULL,
  enActionState_Stand,
  enActionState_Move,
  enActionState_PathMove,
  enActionState_Find,
  enActionState_Attack,
  enActionState_Siege,
  enActionState_Scout,
  enActionState_Goback,  // starts for home
  enActionState_Escape,
  enActionState_Embattle,  // stands in battle order before its target
  enActionState_WaitingNetData,
};

// What an actor in enActionState_WaitingNetData waits for.
constexpr int enWaitingNetStep_WaitingOccupyRes = 1;

// How an actor looks.
enum : int {
  enActorAnim_Stand = 1,
  enActorAnim_Attack,
};

// Whether the host still needs an actor.
constexpr int enUseState_NeedRemove = 1;

// What an army is out for.
enum : int {
  enMissionType_AttackCity = 1,
  enMissionType_OccupyRes,
  enMissionType_ChangePart,
  enMissionType_Defend,
  enMissionType_DefendReplay,
  enMissionType_FightGoBack,
};

// Where an army stands within its mission.
enum : int {
  enArmySubState_None,
  enArmySubState_Move_EnemyDefend,  // the defenders have not yet come out
  enArmySubState_Move_ReadyAttack,  // they are out, the army closes in
  enArmySubState_Siege_WaitSiegeEnd,
};

// How an army's teams stand.
enum : int {
  enArmyFormation_Attack = 1,
  enArmyFormation_Replay,
};

// Keys of an army's extended parameters.
enum : int {
  enArmyExtendParams_DamageCoe = 1,
  enArmyExtendParams_CureCoe,
};

// Whose team it is.
enum : int {
  enTeamFlag_Self = 1,
  enTeamFlag_enemy,
};

// Troop kinds.
enum : int {
  TROOP_INFANTRY = 1,
  TROOP_CAVALRY,
  TROOP_ARCHER,
  TROOP_CATAPULT,
};

// The same kinds, as armies and training records name them.
enum : int {
  enArmService_Infantry = TROOP_INFANTRY,
  enArmService_Cavalry = TROOP_CAVALRY,
  enArmService_Archer = TROOP_ARCHER,
  enArmService_Catapult = TROOP_CATAPULT,
};
