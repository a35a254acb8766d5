/*
 * Stores what the server and the game report about the player's account and answers questions
 * about it. Setters put whole messages or single values into one state object, and getters search
 * them on each call, so a result follows the latest data without a cache to refresh. Some getters
 * combine the stored data with game tables, and a few functions only pass through to the host's
 * account object. Logging out replaces the whole state object at once; the display flags lie
 * outside it and are not touched by that.
 */
#include "core/AccountData.h"

#include <set>

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Royal.h"
#include "core/City.h"
#include "core/Flags.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Number.h"
#include "host/AccountData.h"
#include "host/Files.h"
#include "host/Kept.h"
#include "host/calls.h"
#include "protobuf/account.pb.h"
#include "protobuf/temple3.pb.h"
#include "protobuf/topbattle3.pb.h"

namespace {
// A logout resets this struct with a single assignment, so a new field is cleared without further
// code. Values that must outlast a logout don't belong here.
struct State {
  std::map<int, int64_t> m_resources;
  Held<protocol::VIPNtfInfo> m_vip;
  std::vector<protocol::TrainCostBonus> m_trainCosts;
  Held<protocol::UserArmySimpleStatics> m_armyStatistics;
  std::map<int, Held<protocol::ProRankInfo>> m_ranks;
  Held<protocol::UserTitleInfo> m_titles;
  Held<protocol::SyncTopBattleMineTitleNtf> m_topBattleTitles, m_finalTopBattleTitles;
  std::vector<int> m_enemyServers, m_revengeServers;
  std::map<int, int> m_revengeCooldowns;
  std::set<int> m_finishedGuides;
  Held<protocol::EventDungeonList> m_dungeons;
  bool m_gamePopTip = false, m_battleFailedAward = false;
  bool m_testGuide = false, m_testTitanWarning = false;
};
Kept<State> state;

constexpr int kMapMenuStyle = 5;  // a position in g_notFlags

// A conqueror's title shares its type with other king titles, so only type and ID together
// identify it.
bool IsConquerorTitle(const protocol::ShowTitleInfo& title) {
  return title.titletype() == TITLE_TYPE_KING && title.titleid() == TITLE_CONQUEROR_ID;
}
}  // namespace

Kept<uint32_t> g_notFlags;

void AccountData_SetResNumByType(int type, int64_t amount) { state->m_resources[type] = amount; }

int64_t AccountData_GetResNumByType(int type) {
  // Uses find() because [] would add an entry for each type asked for. An unknown type and a
  // stored 0 both give 0.
  const auto found = state->m_resources.find(type);
  return found == state->m_resources.end() ? 0 : found->second;
}

void AccountData_ResetRes() { state->m_resources.clear(); }
void AccountData_PerClear() { *state = {}; }

void AccountData_SetVipData(Held<protocol::VIPNtfInfo> vip) { state->m_vip = vip; }
Held<protocol::VIPNtfInfo> AccountData_GetVipData() { return state->m_vip; }
// The higher level counts: with a current level of 3 and a free level of 5, the player is treated
// as level 5.
int AccountData_GetVipLv() { return std::max(state->m_vip->curlevel(), state->m_vip->freevip().level()); }

// Each entry of "Func" holds a function type and its value. With the entries (7, 10) and (8, 20),
// type 8 gives 20 and type 9 gives 0. Entries with fewer than two fields are skipped, and the
// first match wins.
double AccountData_GetVipValueByFunc(int functionType) {
  const zgame::DataRow row = GetGameData(DataFileVIP, AccountData_GetVipLv());
  for (const auto& function : GetEntries(row.GetChar("Func"))) {
    if (function.size() > 1 && ToNumber(function[0]) == functionType) return ToNumber(function[1]);
  }
  return 0;
}

void AccountData_SetResReducePercent(std::vector<protocol::TrainCostBonus> bonuses) {
  state->m_trainCosts = std::move(bonuses);
}

double AccountData_GetResReducePercent(int troopType) {
  for (const protocol::TrainCostBonus& bonus : state->m_trainCosts) {
    if (bonus.armytype() == troopType) return bonus.costresbonus();
  }
  // 1 is the neutral factor, so a caller can multiply without checking for a bonus.
  return 1;
}

void AccountData_SetUserArmySimpleStatics(Held<protocol::UserArmySimpleStatics> statistics) {
  state->m_armyStatistics = statistics;
}
Held<protocol::UserArmySimpleStatics> AccountData_GetUserArmySimpleStatics() { return state->m_armyStatistics; }

void AccountData_SetUserRankInfo(Held<protocol::ProRankInfo> rank, int rankType) { state->m_ranks[rankType] = rank; }
Held<protocol::ProRankInfo> AccountData_GetUserRankInfo(int rankType) {
  const auto found = state->m_ranks.find(rankType);
  return found == state->m_ranks.end() ? Held<protocol::ProRankInfo>() : found->second;
}

void AccountData_SetMyTitleTotalInfo(Held<protocol::UserTitleInfo> titles) { state->m_titles = titles; }

int AccountData_GetMyTitleIDByTitleType(int titleType) {
  for (const protocol::ShowTitleInfo& title : state->m_titles->titlelist()) {
    // Conqueror titles have the king type too, so they are skipped to reach the player's other
    // king title. If the list holds a conqueror title and then king title 5, this returns 5, while
    // AccountData_GetTitleIDByAllTitleType returns the conqueror ID. Any other type gives -1.
    if (titleType == TITLE_TYPE_KING && title.titletype() == titleType && !IsConquerorTitle(title)) return title.titleid();
  }
  return -1;
}

int AccountData_GetTitleIDByAllTitleType(int titleType) {
  for (const protocol::ShowTitleInfo& title : state->m_titles->titlelist()) {
    if (title.titletype() == titleType) return title.titleid();
  }
  return -1;
}

bool AccountData_IsConquerorOfServer(int serverId) {
  const auto& titles = state->m_titles->titlelist();
  return std::any_of(titles.begin(), titles.end(),
                     [=](const auto& title) { return IsConquerorTitle(title) && title.param() == serverId; });
}

int AccountData_GetMyConqueredServerCnt() {
  const auto& titles = state->m_titles->titlelist();
  return static_cast<int>(std::count_if(titles.begin(), titles.end(), IsConquerorTitle));
}

void AccountData_SetMyTopBattleTitleInfo(Held<protocol::SyncTopBattleMineTitleNtf> titles) {
  state->m_topBattleTitles = titles;
}
Held<protocol::SyncTopBattleMineTitleNtf> AccountData_GetMyTopBattleTitleInfo() { return state->m_topBattleTitles; }
void AccountData_SetMyFinalTopBattleTitleInfo(Held<protocol::SyncTopBattleMineTitleNtf> titles) {
  state->m_finalTopBattleTitles = titles;
}
Held<protocol::SyncTopBattleMineTitleNtf> AccountData_GetMyFinalTopBattleTitleInfo() {
  return state->m_finalTopBattleTitles;
}

bool AccountData_IsTopBattleCanEmploy() {
  const auto& titles = state->m_topBattleTitles->titleid();
  // Either of the two titles is enough.
  return TableFind(titles, OVERLOARD_TITLE_ID) || TableFind(titles, OVERLOARD_TITLE_AGENT);
}
bool AccountData_IsTopBattleCanEmploy2() {
  return TableFind(state->m_finalTopBattleTitles->titleid(), OVERLOARD_FINAL_TITLE_ID);
}

void AccountData_ClearZVZEnemyServerIDs() { state->m_enemyServers.clear(); }
// Appends without checking for duplicates, so clear the list before filling it with a new set of
// kingdoms.
void AccountData_SetZVZEnemyServerIDs(int serverId) { state->m_enemyServers.push_back(serverId); }
const std::vector<int>& AccountData_GetZVZEnemyServerIDs() { return state->m_enemyServers; }
void AccountData_ClearRevengeServerIDs() { state->m_revengeServers.clear(); }
void AccountData_SetRevengeServerIDs(int serverId) { state->m_revengeServers.push_back(serverId); }
const std::vector<int>& AccountData_GetRevengeServerIDs() { return state->m_revengeServers; }

void AccountData_ClearCurrentRevengeServerCDTime() { state->m_revengeCooldowns.clear(); }
void AccountData_SetRevengeServerCDTime(int serverId, int minutes) { state->m_revengeCooldowns[serverId] = minutes; }
std::optional<int> AccountData_GetRevengeServerCDTime(int serverId) {
  const auto found = state->m_revengeCooldowns.find(serverId);
  // An empty result differs from a stored cooldown of 0 minutes.
  return found == state->m_revengeCooldowns.end() ? std::nullopt : std::optional(found->second);
}

std::optional<std::string> Util_GetNeedPercentByRevengeCDTime(int minutes) {
  for (const auto& entry : GetEntries(GetConstText("REVENGE_ATTACK_CD"))) {
    // The third field is the cooldown and the second the percentage, which is returned as text.
    // For an entry ("x", "80", "30"), 30 minutes gives "80". Entries with an empty third field are
    // never compared.
    if (entry.size() == 3 && !entry[2].empty() && ToNumber(entry[2]) == minutes) return entry[1];
  }
  return {};
}

void AccountData_SetCurrentHomeServerID(int serverId) { GetAccountData().SetHomeServerID(serverId); }
int AccountData_GetCurrentHomeServerID() { return GetAccountData().GetHomeServerID(); }

void AccountData_SetGuideFlag(const std::vector<int>& guideIds) {
  // The pair of iterators builds a new set, so duplicate IDs collapse and guides missing from the
  // list count as unfinished again.
  state->m_finishedGuides = {guideIds.begin(), guideIds.end()};
}
void AccountData_FinishGuide(int guideId) { state->m_finishedGuides.insert(guideId); }
bool AccountData_IsGuideFinished(int guideId) { return state->m_finishedGuides.count(guideId) != 0; }

void AccountData_SetEventDungeonInfo(Held<protocol::EventDungeonList> dungeons) { state->m_dungeons = dungeons; }
Held<protocol::EventDungeonList> AccountData_GetEventDungeonInfo() { return state->m_dungeons; }

void AccountData_SetShowGamePopTip(bool show) { state->m_gamePopTip = show; }
// The flag is stored at any building level but takes effect from level 6. If it is set at level 5,
// this returns false until the level rises.
bool AccountData_IsShowGamePopTip() { return GetSenateBuildLevel() >= 6 && state->m_gamePopTip; }
void AccountData_SetShowBattleFailedAward(bool show) { state->m_battleFailedAward = show; }
bool AccountData_IsShowBattleFailedAward() { return state->m_battleFailedAward; }
void AccountData_SetCanRunABTestGuide(bool canRun) { state->m_testGuide = canRun; }
bool AccountData_GetCanRunABTestGuide() { return state->m_testGuide; }
void AccountData_SetCanRunABTestTitanWarning(bool canRun) { state->m_testTitanWarning = canRun; }
bool AccountData_GetCanRunABTestTitanWarning() { return state->m_testTitanWarning; }

// Inverted sense compared with an ordinary option: the bit stands for the page style, and a
// cleared bit means the ring menu.
void AccountData_SetMapMenuStyleFlag(bool panel) { Util_SetNotFlag(kMapMenuStyle, panel); }
bool AccountData_GetMapMenuStyleFlag() { return Util_GetNotFlag(kMapMenuStyle); }

int64_t AccountData_GetTotalSoldiersPower() {
  const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
  int64_t power = 0;
  for (int i = 0; i < troops.GetTotalTroopsDataLen(); ++i) {
    const zgame::ZGProperty troop = troops.GetTotalTroopByIndex(i).GetSubParam();
    const zgame::DataRow kind = GetGameData(DataFileWarriorData, troop.GetInt("ArmyType"));
    // The 64-bit count makes the product 64-bit as well, so large armies don't overflow an int.
    // 1000 troops of power 3 and 200 of power 10 add up to 5000.
    power += troop.GetInt64("ArmyCount") * kind.GetInt("INT_Power");
  }
  return power;
}

int AccountData_GetMaxResRebelPoint() {
  const double plus = GetAccountData().GetFloatParam(Account::RebelPointMaxPlus);
  // The bonus can have a fraction, and the sum is rounded down: 100 + 2.5 gives 102.
  return static_cast<int>(std::floor(GetConstInt("REBEL_POINT_RECOVER_MAX") + plus));
}

// The user's folder comes before the server's: user 12 on server 3 gives "12/3/", and with both
// flags off `relative` stays empty. The server is the one where the player is located, not the
// home server. This only builds the text and creates no folder.
WritablePath AccountData_GetWritablePath(bool withUser, bool withServer) {
  std::string relative;
  if (withUser) relative += std::to_string(GetAccountData().GetPlayerUserID()) + "/";
  if (withServer) relative += std::to_string(GetAccountData().GetLocationServerID()) + "/";
  return {zgame::GetWritableDirectory() + "/" + relative, relative};
}

// Registers the reset so that the logout cleanup runs it.
MODULE(Core, AccountData) { Logout_OnCleanUp(LogoutPlace::AccountData, AccountData_PerClear); }
