// Stands in for operations that others are writing right now; each gives way to the real one when it is there.
#include <string>

#include "SceneMap/GameLevel.h"
#include "UISystem/Icon.h"
#include "UISystem/WorldMapJump.h"
#include "core/StorePacks.h"
#include "core/UserRecords.h"
#include "gamestate/Load.h"
#include "gamestate/Reconnect.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/calls.h"

#define LATER __attribute__((weak))

namespace {
Kept<bool> quick;
}
LATER bool Gamelogic_GetIsQuickReconnect() { return quick; }
LATER void Gamelogic_SetIsQuickReconnect(bool on) { quick = on; }
LATER void Gamelogic_SetMsgReceiveComplete(bool) { zgame::Note(__func__); }
LATER void Gamelogic_Logout() { zgame::Note(__func__); }
LATER void Gamelogic_SwitchAccount() { Gamelogic_Logout(); }
LATER void Gamelogic_QuickReconnect(bool) { zgame::Note(__func__); }
LATER void Gamelogic_LoginFailedNotfity(const std::string& text) { zgame::Note("Gamelogic_LoginFailedNotfity " + text); }
LATER void gamestate_Start_load_MainCity(int) { zgame::Note(__func__); }
LATER void gamestate_Start_load_beginMap() { zgame::Note(__func__); }
LATER void gamestate_Start_load_MapTrailer() { zgame::Note(__func__); }

LATER void GameLogic_Network_Flow(int command, int) { GameCmdRecord_AddCmdCnt(command); }
LATER void PopReceipt() { zgame::Note(__func__); }
LATER void CommUIFunc_JumpToWorldMap(int x, int y, int server) {
  zgame::Note("CommUIFunc_JumpToWorldMap " + std::to_string(x) + " " + std::to_string(y) + " " + std::to_string(server));
}
LATER void GameLevel_SetWildLevelCameraFollowArmyID(int) { zgame::Note(__func__); }
LATER void Util_SetIcon(const Node& target, const zgame::DataRow& item, int64_t, bool) {
  ImageView(target).loadTexture(item.GetChar("STR_PIC"));
}
LATER Node Util_SetIconInWidget(const Node& target, std::string_view picture, int, int64_t, bool, IconMarks) {
  ImageView(target).loadTexture(picture);
  return target;
}
LATER void Util_SetConstellationIcon(const Node&, const protocol::StarEquip&, Size, int64_t) {}
