#pragma once
#include "Cinematic/GodSelection.h"
#include "Cinematic/Naming.h"
#include "Cinematic/Script.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "host/GameLogic.h"
#include "support/Game.h"

// A new player can only leave a scene at its end, so it must end in any case. The test skips the scene at each step, without
// playing the steps before it. Then it plays the whole scene without taps. Only a name and a god are chosen, each after ten
// minutes.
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
  constexpr double kLongest = 50 * 60, kFrame = 0.1, kThinks = 10 * 60;
  double thinks = 0;
  for (double seconds = 0; !isLeft() && seconds < kLongest; seconds += kFrame) {
    game.frames(1, kFrame);
    const bool name = UI_HasPageLayer("UI/Rename"), god = UI_HasPageLayer("UI/UserOption_Faith");
    thinks = name || god ? thinks + kFrame : 0;
    if (thinks < kThinks) continue;
    if (name) Cinematic_func_Begin_SetInputNameSuc("Kora"), UI_ClosePageLayerByName("UI/Rename");
    if (god) Cinematic_SelectGod_Recv();
  }
  EXPECT_TRUE(isLeft()) << "the scene never ends by itself";
}
