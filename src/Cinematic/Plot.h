#pragma once
#include <string>

#include "Cinematic/Script.h"

// The story that may follow the opening battle: one picture that stops at each line until the player has read it.
extern Script g_script_Plot_first;
void initScript_Plot_First();  // once

void End_Plot_Scripts();                                       // into the player's city
void Clear_Plot_Scripts();                                     // he has left it
void Cinematic_func_Plot_EndArmyFight();                       // the battle before it is over
void Cinematic_func_Plot_Callbacks(const std::string& event);  // of its picture's timeline: "dialogue_3"

namespace cinematic {

struct IsPlotEnded {
  static constexpr int cmd = Cinematic_CMD_IsPlotEnded;
  static constexpr int patience = 600;  // whoever reads slowly
  bool Run() const;
};
struct FinishPlotAndLoading {
  static constexpr int cmd = Cinematic_CMD_FinishPlotAndLoading;
  bool Run() const;
};

}  // namespace cinematic
