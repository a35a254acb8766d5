#pragma once
#include "Cinematic/Script.h"
#include "core/Host.h"
#include "host/GameLogic.h"
#include "support/Game.h"

// A new player has no other way out of a scene than its end. So it must end whatever happens: each of its steps is
// skipped once, also when nothing before it has taken place, and once the player only looks on.
//   Init_Begin_Scripts();
//   ExpectSceneEnds(enGameState_BeginMap, g_script_begin_firstFight, Cinematic_func_Begin_SetIsSkipCinematic);
inline void ExpectSceneEnds(int state, Script script, void (*skip)(bool)) {
  const auto isLeft = [state] { return GetGameLogicManager().GetCurrentStateType() != state; };
  ASSERT_TRUE(script);
  for (size_t step = 0; step < script->size(); ++step) {
    Game game(state);
    Cinematic_StartScript(MakeScript({script->begin() + step, script->end()}));
    game.frames(2);
    if (!isLeft()) skip(true);
    game.frames(2);
    EXPECT_TRUE(isLeft()) << "skipped at step " << step << ", " << Cinematic_Function_List[(*script)[step].cmd()].name;
  }

  Game game(state);
  Cinematic_StartScript(script);
  constexpr double kLongest = 30 * 60, kFrame = 0.1;
  for (double seconds = 0; !isLeft() && seconds < kLongest; seconds += kFrame) game.frames(1, kFrame);
  EXPECT_TRUE(isLeft()) << "it never ends by itself";
}
