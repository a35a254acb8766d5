#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "host/Held.h"
#include "host/Kept.h"

namespace protocol {
class EventDungeonList;
class ProRankInfo;
class SyncTopBattleMineTitleNtf;
class TrainCostBonus;
class UserArmySimpleStatics;
class UserTitleInfo;
class VIPNtfInfo;
}  // namespace protocol

// What the server told about the player's account and the host's account object doesn't keep.

void AccountData_SetResNumByType(int type, int64_t amount);
int64_t AccountData_GetResNumByType(int type);
void AccountData_ResetRes();

void AccountData_SetVipData(Held<protocol::VIPNtfInfo> vip);
Held<protocol::VIPNtfInfo> AccountData_GetVipData();
int AccountData_GetVipLv();
double AccountData_GetVipValueByFunc(int functionType);

void AccountData_SetResReducePercent(std::vector<protocol::TrainCostBonus> bonuses);
double AccountData_GetResReducePercent(int troopType);  // the factor on its training costs

void AccountData_SetUserArmySimpleStatics(Held<protocol::UserArmySimpleStatics> statistics);
Held<protocol::UserArmySimpleStatics> AccountData_GetUserArmySimpleStatics();
void AccountData_SetUserRankInfo(Held<protocol::ProRankInfo> rank, int rankType);
Held<protocol::ProRankInfo> AccountData_GetUserRankInfo(int rankType);

// Titles; -1 for none.
void AccountData_SetMyTitleTotalInfo(Held<protocol::UserTitleInfo> titles);
int AccountData_GetMyTitleIDByTitleType(int titleType);  // a king's title; being a conqueror is told apart
int AccountData_GetTitleIDByAllTitleType(int titleType);
bool AccountData_IsConquerorOfServer(int serverId);
int AccountData_GetMyConqueredServerCnt();

void AccountData_SetMyTopBattleTitleInfo(Held<protocol::SyncTopBattleMineTitleNtf> titles);
Held<protocol::SyncTopBattleMineTitleNtf> AccountData_GetMyTopBattleTitleInfo();
void AccountData_SetMyFinalTopBattleTitleInfo(Held<protocol::SyncTopBattleMineTitleNtf> titles);
Held<protocol::SyncTopBattleMineTitleNtf> AccountData_GetMyFinalTopBattleTitleInfo();
bool AccountData_IsTopBattleCanEmploy();   // may appoint others to titles
bool AccountData_IsTopBattleCanEmploy2();  // the same in the final

// Servers at war with the player's, and those that his may take revenge on.
void AccountData_ClearZVZEnemyServerIDs();
void AccountData_SetZVZEnemyServerIDs(int serverId);  // adds one
const std::vector<int>& AccountData_GetZVZEnemyServerIDs();
void AccountData_ClearRevengeServerIDs();
void AccountData_SetRevengeServerIDs(int serverId);  // adds one
const std::vector<int>& AccountData_GetRevengeServerIDs();
void AccountData_ClearCurrentRevengeServerCDTime();
void AccountData_SetRevengeServerCDTime(int serverId, int minutes);
std::optional<int> AccountData_GetRevengeServerCDTime(int serverId);  // none: that server has no cooldown

// The percent that belongs to such a cooldown, as the table writes it.
std::optional<std::string> Util_GetNeedPercentByRevengeCDTime(int minutes);

void AccountData_SetCurrentHomeServerID(int serverId);
int AccountData_GetCurrentHomeServerID();

void AccountData_SetGuideFlag(const std::vector<int>& guideIds);  // in place of all earlier ones
void AccountData_FinishGuide(int guideId);
bool AccountData_IsGuideFinished(int guideId);

void AccountData_SetEventDungeonInfo(Held<protocol::EventDungeonList> dungeons);
Held<protocol::EventDungeonList> AccountData_GetEventDungeonInfo();

void AccountData_SetShowGamePopTip(bool show);
bool AccountData_IsShowGamePopTip();
void AccountData_SetShowBattleFailedAward(bool show);
bool AccountData_IsShowBattleFailedAward();
void AccountData_SetCanRunABTestGuide(bool canRun);
bool AccountData_GetCanRunABTestGuide();
void AccountData_SetCanRunABTestTitanWarning(bool canRun);
bool AccountData_GetCanRunABTestTitanWarning();

// Display options that the player switched off, a bit each; kept on this device.
extern Kept<uint32_t> g_notFlags;
void AccountData_SetMapMenuStyleFlag(bool panel);  // the menu of a map tile: a panel, or a ring around it
bool AccountData_GetMapMenuStyleFlag();

int64_t AccountData_GetTotalSoldiersPower();
int AccountData_GetMaxResRebelPoint();

struct WritablePath {
  std::string absolute, relative;  // both end in a slash when they name a folder of the player's
};
WritablePath AccountData_GetWritablePath(bool withUser = false, bool withServer = false);

void AccountData_PerClear();  // what a logout takes away
