/*
 * Ends the scenes of a new player as soon as they begin: Cinematic_Run checks the game state and
 * calls the matching end function, which loads the city. In other states it does nothing, and the
 * clearing functions only write a note.
 */
#include "Cinematic/Scenes.h"

#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "Enum/Zorder.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Input.h"
#include "gamestate/Analytics.h"
#include "gamestate/Load.h"
#include "host/GameLogic.h"
#include "host/Log.h"

using zgame::Note;

// The scenes have no scripts yet: those of a new player end at once, or he would never see his city.
void Cinematic_Run() {
  switch (GetGameLogicManager().GetCurrentStateType()) {
    case enGameState_BeginMap: return End_Begin_Scripts();
    case enGameState_MapTrailer: return End_Trailer_Scripts();
  }
}
void Cinematic_Clear() { Note(__func__); }

void End_Begin_Scripts() {
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  UI_CloseAllPageLayerByZOrder(enZorderMsgBox);
  Util_MissionOnCompleted("firstFight");
  gamestate_Start_load_MainCity(enLoadMainCity_FromGuide);
}

void End_Trailer_Scripts() {
  gamestate_Start_load_MainCity();
  // The city needs touches and multi-touch, so the trailer enables both again when it ends.
  Util_SetTouchEnable();
  Util_SetMultiTouchEnable();
  UI_ClosePageLayerByName("UI/Beginmap_skip");
}

void Clear_Begin_Scripts() { Cinematic_Clear(); }
void Clear_Plot_Scripts() { Cinematic_Clear(); }
void Clear_Trailer_Scripts() { Cinematic_Clear(); }
void Script_Trailer_InitSceneData() { Note(__func__); }
