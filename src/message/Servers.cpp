/*
 * Takes in three kinds of server settings: client switches, the state of the war between servers,
 * and flags of running events. The switch list is kept whole and searched on demand, while the
 * other two messages are copied into the account, the map manager and global variables. A war
 * message replaces the earlier lists of enemy and revenge servers, then refreshes the menu button
 * and, on the world map, the view.
 */
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/festival/Reinforce.h"
#include "event/gifts/Knife.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/OverallMap.h"
#include "host/ZGUtils.h"
#include "login/Connection.h"
#include "message/CommMsg.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account2.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/server.pb.h"

int64_t g_ZVZReturnTime = 0;
int g_InvaderBackType = 0;
int g_ZVZPreviewTime = 0;

namespace {
Kept<Held<protocol::ClientSwitchNtf>> switches;  // kept until the next login sends new ones
}

void CommMsg_OnSYNC_CLIENT_SWITCH_NTF(Held<protocol::ClientSwitchNtf> list) {
  Util_DebugShowCurProtocolName(__func__);
  switches = list;
}

// Searches the list from the start, so the first entry with the key wins.
int GetClientSwitchValueByKey(int key) {
  for (const protocol::ClientSwitchInfo& entry : (*switches)->switchinfo()) {
    if (entry.switchkey() == key) return entry.switchvalue();
  }
  // A key that the server didn't list counts as open. If the list holds only key 5 with value 0,
  // key 5 gives 0 and key 6 gives CLIENT_SWITCH_VALUE_OPEN.
  return CLIENT_SWITCH_VALUE_OPEN;
}

void CommMsg_OnSYNC_ZVZ_INFO_NTF(const protocol::SyncGSZvzInfo& war) {
  zgame::CAccountData& account = GetAccountData();
  account.SetMineServerInZVZ(war.zvzopen());
  account.SetMineServerInRevenge(war.revengeopen());
  account.SetMineServerZVZStatus(war.zvzstatus());
  // The flags of the viewed server change only while the two IDs match. If the player views server
  // 12 and the location is server 7, they keep their values, because the message describes the
  // player's own server.
  if (account.GetCurrentViewServerID() == account.GetLocationServerID()) {
    account.SetCurrViewServerZVZ(war.zvzopen());
    account.SetCurrViewServerRevenge(war.revengeopen());
  }

  // The enemy IDs are held in two places, which must be cleared and filled together. Without the
  // clearing, servers from an earlier message could remain.
  account.ClearEnemyServer();
  AccountData_ClearZVZEnemyServerIDs();
  for (const int server : war.enemyserverids()) {
    account.AddEnemyServer(server);
    AccountData_SetZVZEnemyServerIDs(server);
  }
  g_ZVZReturnTime = war.invasionfinishmses();
  g_InvaderBackType = war.invaderbacktype();
  g_ZVZPreviewTime = war.zvzpreviewdays();
  // The two revenge stores are filled from different fields: the account object from the ID list,
  // the AccountData functions from the ID group.
  account.ClearRevegeServer();
  for (const int server : war.revengeserveridlist()) account.AddRevengeSever(server);
  AccountData_ClearRevengeServerIDs();
  for (const int server : war.revengeserveridgroup()) AccountData_SetRevengeServerIDs(server);
  AccountData_ClearCurrentRevengeServerCDTime();
  for (const protocol::RevengeAttackCD& rest : war.revengecd())
    AccountData_SetRevengeServerCDTime(rest.targetserverid(), rest.attackcdminute());

  MainMenuBar_RefreshZVZButton();
  // The button above is refreshed in any game state, but the map calls below are made only on the
  // world map.
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap) return;
  zgame::CZGUtils::CallSendWildMapViewRequest();
  zgame::CZGUtils::GetOverallMapView().RefreshOverallViewLandPage();
}

void CommMsg_OnCOMMON_GS_CONFIG_NTF(const protocol::CommonGsConfigNtf& config) {
  // A flag of 0 or less turns the special display off and drops the shield index: flag 2 with
  // index 3 passes 2 and 3, flag 0 with index 3 passes 0 and 0.
  const bool special = config.hallowmasflag() > 0;
  GetMapManager().SetUseSpecialSheildDisplayInfo(special ? config.hallowmasflag() : 0, special ? config.shieldindex() : 0);
  g_EventKnifeOpen = config.eventknifeopen();
  g_EventReinforceOpen = config.eventreinforceopen();
}

MODULE(Messages, CommMsg_Servers) {
  g_ZVZReturnTime = 0;
  g_InvaderBackType = 0;
  g_ZVZPreviewTime = 0;
  HANDLE(SYNC_CLIENT_SWITCH_NTF, CommMsg_OnSYNC_CLIENT_SWITCH_NTF);
  HANDLE(SYNC_ZVZ_INFO_NTF, CommMsg_OnSYNC_ZVZ_INFO_NTF);
  HANDLE(COMMON_GS_CONFIG_NTF, CommMsg_OnCOMMON_GS_CONFIG_NTF);
}
