#include "gamestate/WorldMapState.h"

#include <utility>

#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "Olympus/PresidentSkills.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/ObjCache.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Sound.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "gamestate/SceneMenu.h"
#include "generalbattle/Replay.h"
#include "host/calls.h"
#include "outside/BindMail.h"
#include "outside/MainMenuBar.h"

namespace {
Action atEntry;

// While the player's city is in a sea battle, another menu bar is shown, whichever map is in view.
void OpenMenuBar() {
  if (Util_IsOnSeaBattleServer()) {
    UI_ClosePageLayerByName("UI/ui_mainmenubar");
    return Event_SeaPVP_Mainmenubar_Open();
  }
  UI_ClosePageLayerByName("UI/Event_SeaPVP_mainmenubar");
  SceneMenu_Open(enGameState_WildMap);
  Event_SeaPVP_Mainmenubar_PerClear();
}
}  // namespace

void gamestate_worldmapstate_Enter() {
  Util_PlayMusic("BGM_world.mp3", true);
  MainMenuBar_RefreshGodPenaltySkill();
  OpenMenuBar();
  worldmap_setViewOtherServerNotice();
  Olympus_SkillExcuteAllSkill();
  MainMenu_RefreshMarchProgressBar();
  FlyObjCacheSystem_ReleaseAllCache();
  gamestate_recordplaystate_ResetSourcePage();
  if (BindMail_IsNeedValidate()) BindMail_OpenPage(NEW_DEVICE_VERIF);
}

void gamestate_worldmapstate_Leave() { Olympus_SkillClearPresidentSkillEffect(); }

void gamestate_worldmapstate_SetEnterFunc(Action action) { atEntry = std::move(action); }

bool gamestate_worldmapstate_MistOpenEndEnterFuncExecute() {
  WaitingConnnect_End(kCityLoadLock);  // if the city is in a sea battle, its load ends on the world map
  const Action action = std::exchange(atEntry, {});
  if (action) action();
  return action != nullptr;
}

MODULE(States, WorldMapState) { atEntry = {}; }
