/*
 * Works out which kind of move between kingdoms fits the kingdom in view and sends the request for
 * it. The page for a random tile reads type and kingdom when it opens, and its confirmation passes
 * both to Relocate. Relocate ties the request to CityMove, which the handlers in Relocated.cpp
 * release once the city has moved.
 */
#include "SceneMap/moves/Relocate.h"

#include "Enum/Cmd.h"
#include "Enum/Relocate.h"
#include "SceneMap/moves/Relocated.h"
#include "SceneMap/moves/TeleportPage.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Text.h"
#include "core/Time.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "message/CommMsg.h"
#include "protobuf/map2.pb.h"

// The city's current kingdom, the home kingdom and the top battle are no immigration targets. If
// the kingdom in view is in a kingdom war, it counts only after the return time and if it isn't an
// enemy.
bool WorldBuilding_CheckIsImmigrantTeleportType() {
  const zgame::CAccountData& account = GetAccountData();
  const int viewed = account.GetCurrentViewServerID();
  for (const int known : {account.GetLocationServerID(), account.GetHomeServerID(), Util_GetTopBattleServerID()})
    if (viewed == known) return false;
  if (!account.IsCurrViewServerInZVZ()) return true;
  return GetCurrServerTime() >= g_ZVZReturnTime && !account.IsZVZEnemyServer(viewed);
}

bool WorldBuilding_CheckIsCurrentViewRevengeServer() {
  const zgame::CAccountData& account = GetAccountData();
  const int viewed = account.GetCurrentViewServerID();
  if (viewed == account.GetLocationServerID() || viewed == Util_GetTopBattleServerID()) return false;
  return account.IsCurrViewServerInRevenge() && account.IsRevengeServer(viewed);
}

// If several types apply, the last one counts.
int worldmap_GetAwsomeRelocateType() {
  const zgame::CAccountData& account = GetAccountData();
  const int viewed = account.GetCurrentViewServerID(), location = account.GetLocationServerID();
  const bool toHome = viewed == account.GetHomeServerID();
  // The test for 0 keeps a missing battle from matching. With battle 900, viewing 900 from home
  // and viewing home from 900 both count as crossing.
  const auto crosses = [=](int battle) { return battle && (viewed == battle || location == battle); };
  int type = -1;
  if (account.IsCurrViewServerInZVZ() && (toHome || account.IsZVZEnemyServer(viewed))) type = KRELOCATE_TYPE_WAR_LICENSE;
  if (WorldBuilding_CheckIsCurrentViewRevengeServer() || (toHome && account.IsRevengeServer(location)))
    type = KRELOCATE_TYPE_ZVZ_REVENGE;
  if (crosses(Util_GetTopBattleServerID())) type = KRELOCATE_TYPE_TOP_BATTLE;
  if (crosses(Util_GetDragonBattleServerID())) type = KRELOCATE_TYPE_DRAGON;
  return type == -1 && g_ZVZReturnTime > 0 ? g_InvaderBackType : type;
}

void Relocate(int type, int server, zgame::Tile tile, int opType) {
  protocol::AwesomeReloacteCity request;
  request.set_type(type);
  request.set_targetregion(0);
  request.mutable_targetpos()->set_serverid(server);
  request.mutable_targetpos()->mutable_pos()->set_xpos(tile.x);
  request.mutable_targetpos()->mutable_pos()->set_ypos(tile.y);
  // An operation type of 0 leaves the field unset.
  if (opType) request.set_optype(opType);
  Request(AWESOME_RELOCATE_CITY_REQ, request, CityMove);
}

std::string RevengeWarning(int server) {
  if (!GetAccountData().IsRevengeServer(server)) return "";
  // A kingdom without a stored time counts as 0 minutes and gives no warning. With 30 minutes and
  // a percentage of "50", the text receives "50%" and 30.
  const int minutes = AccountData_GetRevengeServerCDTime(server).value_or(0);
  const auto percent = minutes > 0 ? Util_GetNeedPercentByRevengeCDTime(minutes) : std::nullopt;
  if (!percent) return "";
  return GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_Intruder_Icon_Description_2"), {*percent + "%", minutes});
}

namespace {
void worldmap_ExcuteRandomAwesomeRelocate(int type, int server) {
  Relocate(type, server);
  UI_ClosePageLayerByName("UI/ui_messageBoxitem");
}

void worldmap_ClickOpenRandomAwesomeTeleportPage() {
  // Both values are fixed when the page opens, so a later change of the view doesn't redirect the
  // move.
  const int server = GetAccountData().GetCurrentViewServerID(), type = worldmap_GetAwsomeRelocateType();
  TeleportPage_Open({.server = server,
                     .cost = [] { return TeleportCost{TELEPORT_ITEM_RANDOM}; },
                     .move = [=] { worldmap_ExcuteRandomAwesomeRelocate(type, server); }});
}
}  // namespace

void worldmap_EventClickToRandomTeleportToEnemeyServer() { worldmap_ClickOpenRandomAwesomeTeleportPage(); }
