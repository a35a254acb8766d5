#pragma once
#include "Cinematic/Script.h"
#include "host/Action.h"
#include "host/UIManager.h"

// The player may leave each of the three scenes at any step: the scene's flag ends it in the next frame.
bool Cinematic_func_Begin_IsSkipCinematic();
void Cinematic_func_Begin_SetIsSkipCinematic(bool skip = false);
bool Cinematic_func_Plot_IsSkipCinematic();
void Cinematic_func_Plot_SetIsSkipCinematic(bool skip = false);
bool Cinematic_Trailer_IsSkipCinematic();
void Cinematic_Trailer_SetIsSkipCinematic(bool skip = false);

// The page "UI/Beginmap_skip" with its button, or without one where nobody may skip. Empty when it is open already.
zgame::Page Cinematic_OpenSkipPage(Action skip, int zorder = enZorderMsgBox);
void Cinematic_CloseSkipPage();

namespace cinematic {

struct ShowSkipButton {  // of the opening
  static constexpr int cmd = Cinematic_CMD_ShowSkipButton;
  bool Run() const;
};
struct ShowPlotSkipButton {
  static constexpr int cmd = Cinematic_CMD_ShowPlotSkipButton;
  bool Run() const;
};

}  // namespace cinematic
