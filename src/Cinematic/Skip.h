#pragma once
#include "Cinematic/Script.h"
#include "host/Action.h"
#include "host/UIManager.h"

// Flags that end a scene in the next frame: the opening (Begin), the story after it (Plot) and the trailer.
bool Cinematic_func_Begin_IsSkipCinematic();
void Cinematic_func_Begin_SetIsSkipCinematic(bool skip = false);
bool Cinematic_func_Plot_IsSkipCinematic();
void Cinematic_func_Plot_SetIsSkipCinematic(bool skip = false);
bool Cinematic_Trailer_IsSkipCinematic();
void Cinematic_Trailer_SetIsSkipCinematic(bool skip = false);

// Opens the page "UI/Beginmap_skip". Without `skip`, it has no button. Returns an empty page if it is already open.
zgame::Page Cinematic_OpenSkipPage(Action skip, int zorder = enZorderMsgBox);
void Cinematic_CloseSkipPage();

namespace cinematic {

struct ShowSkipButton {  // for the opening
  static constexpr int cmd = Cinematic_CMD_ShowSkipButton;
  bool Run() const;
};
struct ShowPlotSkipButton {
  static constexpr int cmd = Cinematic_CMD_ShowPlotSkipButton;
  bool Run() const;
};

}  // namespace cinematic
