#include "Cinematic/Plot.h"

#include "Cinematic/Opening.h"
#include "Cinematic/Armies.h"
#include "Cinematic/Script.h"
#include "gamestate/Analytics.h"

void End_Plot_Scripts() {
  Util_MissionOnCompleted("NewCinemaTrailer");
  Opening_EnterCity();
}

void Clear_Plot_Scripts() {
  Cinematic_Clear();
  Cinematic_Func_PauseFight(false);
}

void Cinematic_func_Plot_Callbacks(const std::string&) {}
