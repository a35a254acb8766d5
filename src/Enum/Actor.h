#pragma once

// The types of objects on the world map and in the city.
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
  enActionState_Goback,  // starts its return march
  enActionState_Escape,
  enActionState_Embattle,  // in battle order in front of its target
  enActionState_WaitingNetData,
};

// What an actor in enActionState_WaitingNetData waits for.
constexpr int enWaitingNetStep_WaitingOccupyRes = 1;

// The animations of an actor.
enum : int {
  enActorAnim_Stand = 1,
  enActorAnim_Attack,
};

// Tells the host to remove an actor.
constexpr int enUseState_NeedRemove = 1;

// The missions of an army.
enum : int {
  enMissionType_AttackCity = 1,
  enMissionType_OccupyRes,
  enMissionType_ChangePart,
  enMissionType_Defend,
  enMissionType_DefendReplay,
  enMissionType_FightGoBack,
};

// The steps of an army's mission.
enum : int {
  enArmySubState_None,
  enArmySubState_Move_EnemyDefend,  // the defenders haven't left the city yet
  enArmySubState_Move_ReadyAttack,  // the defenders have left the city, and the army approaches
  enArmySubState_Siege_WaitSiegeEnd,
};

// The formations of an army.
enum : int {
  enArmyFormation_Attack = 1,
  enArmyFormation_Replay,
};

// Keys of an army's extended parameters.
enum : int {
  enArmyExtendParams_DamageCoe = 1,
  enArmyExtendParams_CureCoe,
};

// The side of a team.
enum : int {
  enTeamFlag_Self = 1,
  enTeamFlag_enemy,
};

// The types of soldiers.
enum : int {
  TROOP_INFANTRY = 1,
  TROOP_CAVALRY,
  TROOP_ARCHER,
  TROOP_CATAPULT,
};

// The same types, for armies and training queues.
enum : int {
  enArmService_Infantry = TROOP_INFANTRY,
  enArmService_Cavalry = TROOP_CAVALRY,
  enArmService_Archer = TROOP_ARCHER,
  enArmService_Catapult = TROOP_CATAPULT,
};
