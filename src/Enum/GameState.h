#pragma once

// The states of the program. The player is in the game from enGameState_MainCity on.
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
