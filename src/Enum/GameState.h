#pragma once

// The states of the program. Those from enGameState_MainCity on are the scenes of the game.
enum : int {
  enGameState_NULL = -1,
  enGameState_Logo,
  enGameState_Login,
  enGameState_Download,
  enGameState_Loading,
  enGameState_MainCity,
  enGameState_WildMap,
  enGameState_BeginMap,
  enGameState_GeneralBattle,
  enGameState_MapTrailer,
  enGameState_Recorder,
  enGameState_TaskBoss,
  enGameState_SLGBattle,
  enGameStateCount,
};
