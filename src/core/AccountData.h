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

// Account data, mostly values that the host's account object (host/AccountData.h) doesn't store.

void AccountData_SetResNumByType(int type, int64_t amount);
int64_t AccountData_GetResNumByType(int type);
void AccountData_ResetRes();

void AccountData_SetVipData(Held<protocol::VIPNtfInfo> vip);
Held<protocol::VIPNtfInfo> AccountData_GetVipData();
int AccountData_GetVipLv();
double AccountData_GetVipValueByFunc(int functionType);

void AccountData_SetResReducePercent(std::vector<protocol::TrainCostBonus> bonuses);
double AccountData_GetResReducePercent(int troopType);  // the factor for the training costs; 1 without a bonus

void AccountData_SetUserArmySimpleStatics(Held<protocol::UserArmySimpleStatics> statistics);
Held<protocol::UserArmySimpleStatics> AccountData_GetUserArmySimpleStatics();
void AccountData_SetUserRankInfo(Held<protocol::ProRankInfo> rank, int rankType);
Held<protocol::ProRankInfo> AccountData_GetUserRankInfo(int rankType);

// The player's titles. A title ID is -1 if there is none.
void AccountData_SetMyTitleTotalInfo(Held<protocol::UserTitleInfo> titles);
int AccountData_GetMyTitleIDByTitleType(int titleType);  // only for TITLE_TYPE_KING; ignores the title of a conqueror
int AccountData_GetTitleIDByAllTitleType(int titleType);
bool AccountData_IsConquerorOfServer(int serverId);
int AccountData_GetMyConqueredServerCnt();

void AccountData_SetMyTopBattleTitleInfo(Held<protocol::SyncTopBattleMineTitleNtf> titles);
Held<protocol::SyncTopBattleMineTitleNtf> AccountData_GetMyTopBattleTitleInfo();
void AccountData_SetMyFinalTopBattleTitleInfo(Held<protocol::SyncTopBattleMineTitleNtf> titles);
Held<protocol::SyncTopBattleMineTitleNtf> AccountData_GetMyFinalTopBattleTitleInfo();
bool AccountData_IsTopBattleCanEmploy();   // true: the player can give titles of the top battle to others
bool AccountData_IsTopBattleCanEmploy2();  // true: the player can give titles of the final top battle to others

// The kingdoms at war with the home kingdom, and those that it can take revenge on.
void AccountData_ClearZVZEnemyServerIDs();
void AccountData_SetZVZEnemyServerIDs(int serverId);  // adds one kingdom
const std::vector<int>& AccountData_GetZVZEnemyServerIDs();
void AccountData_ClearRevengeServerIDs();
void AccountData_SetRevengeServerIDs(int serverId);  // adds one kingdom
const std::vector<int>& AccountData_GetRevengeServerIDs();
void AccountData_ClearCurrentRevengeServerCDTime();
void AccountData_SetRevengeServerCDTime(int serverId, int minutes);
std::optional<int> AccountData_GetRevengeServerCDTime(int serverId);  // empty if the kingdom has no cooldown

// Returns the percentage of the points that an attack on a kingdom with this cooldown earns, such as "80".
std::optional<std::string> Util_GetNeedPercentByRevengeCDTime(int minutes);

void AccountData_SetCurrentHomeServerID(int serverId);
int AccountData_GetCurrentHomeServerID();

void AccountData_SetGuideFlag(const std::vector<int>& guideIds);  // replaces the list of finished guides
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

// The display options that the player has switched off, one bit per option. Stored on this device.
extern Kept<uint32_t> g_notFlags;
void AccountData_SetMapMenuStyleFlag(bool panel);  // `panel`: the tile menu is a page; otherwise a ring menu
bool AccountData_GetMapMenuStyleFlag();

int64_t AccountData_GetTotalSoldiersPower();
int AccountData_GetMaxResRebelPoint();

struct WritablePath {
  std::string absolute, relative;  // `relative` is "" or ends in "/"; `absolute` always ends in "/"
};
WritablePath AccountData_GetWritablePath(bool withUser = false, bool withServer = false);

void AccountData_PerClear();  // clears the data at a logout
