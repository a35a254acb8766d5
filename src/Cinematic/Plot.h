#pragma once
#include <string>

#include "Cinematic/Script.h"

// The story that can follow the opening battle. Its page stops at each line until the player taps.
extern Script g_script_Plot_first;
void initScript_Plot_First();  // creates the script, unless it exists

void End_Plot_Scripts();                                       // loads the player's city
void Clear_Plot_Scripts();                                     // called when the player has left the opening or the story
void Cinematic_func_Plot_EndArmyFight();                       // stops all armies of the battle
void Cinematic_func_Plot_Callbacks(const std::string& event);  // handles events of the page's timeline, such as "dialogue_3"

namespace cinematic {

struct IsPlotEnded {
  static constexpr int cmd = Cinematic_CMD_IsPlotEnded;
  static constexpr int patience = 600;  // seconds, enough for slow readers
  bool Run() const;
};
struct FinishPlotAndLoading {
  static constexpr int cmd = Cinematic_CMD_FinishPlotAndLoading;
  bool Run() const;
};

}  // namespace cinematic
