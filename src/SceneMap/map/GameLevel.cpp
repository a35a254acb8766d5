/*
 * Runs the cinematic scripts once per frame in the city, on the world map and in two battle
 * states. On the world map it then moves the camera to the followed army, whose ID is the only
 * state kept here.
 */
#include "SceneMap/map/GameLevel.h"

#include "Cinematic/Script.h"
#include "Enum/GameState.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/calls.h"

namespace {
int followedArmy = 0;
}

void GameLevel_SetWildLevelCameraFollowArmyID(int armyID) { followedArmy = armyID; }

void GameLevel_RunScript(int level) {
  Cinematic_Run();
  if (level != zgame::GameMapLevelType_Wild || followedArmy <= 0) return;
  const zgame::CArmy army = GetActorManager().FindArmyByUniID(followedArmy);
  // If the army isn't found, the camera stays where it is but the ID is kept, so following resumes
  // when the army can be found again.
  if (army) GetGameLogicManager().GetCurGameMapLevel().SetToCamera(army.GetPosition(), false);
}

void GameLevel_ResetMainMenuBarDownAction() {
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap)
    GetGameLogicManager().GetCurGameMapLevel().StopToShowMainMenuBar();
}

MODULE(Maps, GameLevel) {
  followedArmy = 0;
  const auto run = [](int level) { return [level] { GameLevel_RunScript(level); }; };
  Frame_InStates({enGameState_MainCity}, FramePlace::Scripts, run(zgame::GameMapLevelType_City));
  Frame_InStates({enGameState_WildMap}, FramePlace::Scripts, run(zgame::GameMapLevelType_Wild));
  Frame_InStates({enGameState_GeneralBattle, enGameState_TaskBoss}, FramePlace::Scripts,
                 run(zgame::GameMapLevelType_GeneralFight));
}
