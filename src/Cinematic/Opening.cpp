#include "Cinematic/Opening.h"

#include "Cinematic/Armies.h"
#include "Cinematic/Script.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "gamestate/Analytics.h"
#include "gamestate/Load.h"

void Opening_EnterCity() {
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  UI_CloseAllPageLayerByZOrder(enZorderMsgBox);
  gamestate_Start_load_MainCity(enLoadMainCity_FromGuide);
  Util_MissionOnBegin("FirstLoadToCity");
}

void End_Begin_Scripts() {
  Util_MissionOnCompleted("firstFight");
  Opening_EnterCity();
}

void Clear_Begin_Scripts() {
  Cinematic_Clear();
  Cinematic_Func_PauseFight(false);
}
