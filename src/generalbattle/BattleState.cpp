#include "generalbattle/BattleState.h"

#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/Scene.h"
#include "core/Sound.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "host/Log.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "login/CommonAck.h"
#include "protobuf/login.pb.h"

namespace {
void LeaveBattle() {
  MainMenu_ShowMainMenuBar();
  UI_ClosePageLayerByName("UI/GeneralFightMenuBar");
  ClearAllParticles();
}
}  // namespace

void gamestate_generalbattlestate_Enter() { Util_PlayMusic("BGM_Battle.mp3", true); }
void gamestate_generalbattlestate_Leave() { LeaveBattle(); }
void gamestate_recordplaystate_Enter() { Util_PlayMusic("BGM_Battle.mp3", true); }
void gamestate_recordplaystate_Leave() { LeaveBattle(); }

void gamestate_generalbattlestate_pause(bool) { zgame::Note(__func__); }
void gamestate_generalbattleState_resume(bool) { zgame::Note(__func__); }
void gamestate_generalbattlestate_AskFightDetail() { zgame::Note(__func__); }
void gamestate_generalbattlestate_SyncTeamStateToServer() { zgame::Note(__func__); }
void gamestate_generalbattlestate_setCurrentBattleDungeonId(int) { zgame::Note(__func__); }
void gamestate_generalbattlestate_setIslientFightBattle(bool) { zgame::Note(__func__); }
void gamestate_generalbattle_FightError(const std::string&) { zgame::Note(__func__); }
void gamestate_generalbattleExecuteFightExit() {
  UI_ClosePageLayerByName("UI/GeneralFight_Result");
  gamestate_Start_load_MainCity();
}

void gamestate_recordplaystate_ResetSourcePage() { zgame::Note(__func__); }

MODULE(Features, BattleState) {
  Ack_On(RPG_FIGHT_ERROR_NTF, [](const protocol::CommonAckInfo& answer) {
    if (answer.code() > 0) return gamestate_generalbattle_FightError(answer.msg()), true;
    WaitingConnnect_End();
    UI_ClosePageLayerByName("UI/GeneralFight_Pause");
    return true;
  });
}
