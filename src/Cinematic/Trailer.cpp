#include "Cinematic/Trailer.h"

#include "Cinematic/Armies.h"
#include "Cinematic/Script.h"
#include "Enum/Login.h"
#include "UISystem/UIManager.h"
#include "core/Input.h"
#include "gamestate/Load.h"
#include "host/Log.h"
#include "message/CommMsg.h"

bool Trailer_IsInUse() {
  return GetClientSwitchValueByKey(CLIENT_SWITCH_USE_SLG_TRAILER_BEGIN) == CLIENT_SWITCH_VALUE_OPEN;
}

void Script_Trailer_InitSceneData() { zgame::Note(__func__); }

void End_Trailer_Scripts() {
  gamestate_Start_load_MainCity();
  Util_SetTouchEnable();
  Util_SetMultiTouchEnable();
  UI_ClosePageLayerByName("UI/Beginmap_skip");
}

void Clear_Trailer_Scripts() {
  Cinematic_Clear();
  Cinematic_Func_PauseFight(false);
}
