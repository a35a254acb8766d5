#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Enum/AccountKey.h"
#include "host/BaseData.h"

// What the host stores about the player: items, troops, buildings, alliance, and much more.
namespace zgame {

// An item that the player owns. Empty (ID 0, count 0) if the player has none.
class CProItem {
 public:
  CProItem() = default;
  CProItem(int id, int64_t count) : m_id(id), m_count(count) {}
  explicit operator bool() const { return m_id != 0; }
  int GetItemID() const { return m_id; }
  int64_t GetItemCnt() const { return m_count; }
  bool GetIsNew() const { return m_isNew; }  // received, but not yet seen by the player

 private:
  friend class CAccountData;
  int m_id = 0;
  int64_t m_count = 0;
  bool m_isNew = false;
};

// The player's troops: all of them, and those in the city. Each entry has the fields "ArmyType" and "ArmyCount".
class CTroopInfo {
 public:
  explicit operator bool() const { return m_arrived; }  // false until the server has sent the troops

  void ClearTroopInfoData();
  void AddTotalTroops(int armyType, int64_t count);
  void AddCityTroops(int armyType, int64_t count);
  void SortTotalTroop();  // by army type
  void SortCityTroop();

  int GetTotalTroopsDataLen() const { return static_cast<int>(m_total.size()); }
  CZGBaseData GetTotalTroopByIndex(int index) const;
  int64_t GetTotlalTroopsNumByType(int armyType) const;
  int GetCityTroopsDataLen() const { return static_cast<int>(m_city.size()); }
  CZGBaseData GetCityTroopByIndex(int index) const;
  CZGBaseData GetCityTroopByType(int armyType) const;
  int64_t GetTotalCityTroopsNum() const;

 private:
  bool m_arrived = false;
  std::vector<CZGBaseData> m_total, m_city;
};

// Records of one kind, such as quests or research, with their IDs. The fields of a record ("Level", "Status") are in its
// GetSubParam(), those of the whole list in the list's GetSubParam().
class CRecordList {
 public:
  ZGProperty GetSubParam() const { return m_params; }
  CZGBaseData Get(int id) const;
  CZGBaseData Make(int id);  // creates the record if it doesn't exist
  void Clear() { m_records.clear(); }
  int GetLen() const { return static_cast<int>(m_records.size()); }

 private:
  ZGProperty m_params = ZGProperty::create();
  std::map<int, CZGBaseData> m_records;
};

struct CQuestListInfo : CRecordList {
  CZGBaseData GetQuestByID(int id) const { return Get(id); }
};
struct CResearchInfo : CRecordList {
  CZGBaseData GetstResearchByType(int type) const { return Get(type); }
};
struct CRepairInfo : CRecordList {  // wounded soldiers in the hospital
  int GetRepairLen() const { return GetLen(); }
};

// Tells which types of soldiers the player can train.
class CSoldierGenInfo {
 public:
  bool HasSoldierGenInfo(int armyType) const;
};

class CTalentInfo {  // the stand-in host doesn't store the names of talent pages
 public:
  void ClearTalentPageNames() {}
  void AddTalentPageName(std::string_view) {}
};

class CMailInfo {
 public:
  void ReleaseMailListByType(int type);  // has no effect here, except for a note for tests
};

struct AllianceHelpEntry {
  int64_t UserID = 0;
  int HelpID = 0, ProgType = 0, BStatus = 0, Level = 0, Times = 0, MaxTimes = 0;
};

// The player's account data, as received from the server. The message handlers write it, all features read it. Simple values
// are stored by name. The names are those of the server, with its spelling mistakes.
class CAccountData {
 public:
  static CAccountData& GetInstance();
  void Clear();  // called at logout

  // Values by name, such as Account::Power. The default is 0, false or "".
  int GetIntParam(AccountKey<int> key) const { return m_params.GetInt(key.name); }
  int64_t GetInt64Param(AccountKey<int64_t> key) const { return m_params.GetInt64(key.name); }
  double GetFloatParam(AccountKey<double> key) const { return m_params.GetFloat(key.name); }
  bool GetBooleanParam(AccountKey<bool> key) const { return m_params.GetBoolean(key.name); }
  const std::string& GetStringParam(AccountKey<std::string> key) const { return m_params.GetString(key.name); }
  void SetIntParam(AccountKey<int> key, int value) { m_params.SetInt(key.name, value); }
  void SetInt64Param(AccountKey<int64_t> key, int64_t value) { m_params.SetInt64(key.name, value); }
  void SetFloatParam(AccountKey<double> key, double value) { m_params.SetFloat(key.name, value); }
  void SetBooleanParam(AccountKey<bool> key, bool value) { m_params.SetBoolean(key.name, value); }
  void SetStringParam(AccountKey<std::string> key, std::string text) { m_params.SetString(key.name, std::move(text)); }

  // The player's ID, alliance and position. The home server is the player's home kingdom. The location server is the city's
  // kingdom, which can be the map of a battle. The view server is the kingdom in view.
  int64_t GetPlayerUserID() const { return GetInt64Param(Account::ID); }
  void SetPlayerUserID(int64_t id) { SetInt64Param(Account::ID, id); }
  int GetPlayerAllianceID() const { return m_allianceID; }
  void SetPlayerAllianceID(int id) { m_allianceID = id; }
  int GetMyAllianceServerID() const { return m_allianceServerID; }
  void SetMyAllianceServerID(int id) { m_allianceServerID = id; }
  int GetLocationServerID() const { return GetIntParam(Account::LocationServerID); }
  void SetLocationServerID(int id) { SetIntParam(Account::LocationServerID, id); }
  int GetHomeServerID() const { return GetIntParam(Account::HomeServerID); }
  void SetHomeServerID(int id) { SetIntParam(Account::HomeServerID, id); }
  int GetCurrentViewServerID() const { return m_viewServerID; }
  void SetCurrentViewServerID(int id) { m_viewServerID = id; }
  int GetPlayerTilePosX() const { return m_tileX; }
  int GetPlayerTilePosY() const { return m_tileY; }
  // How far the player can see in the sea battle, in tiles.
  void SetSeaBattleVisibleSize(int tiles) { m_seaView = tiles; }
  bool CheckInSeaBattleVisibleRange(int x, int y) const {
    return std::abs(x - m_tileX) <= m_seaView && std::abs(y - m_tileY) <= m_seaView;
  }
  void SetPlayerTilePos(int x, int y) { m_tileX = x, m_tileY = y; }
  double GetMarchSpeed() const { return m_marchSpeed; }
  void SetMarchSpeed(double value) { m_marchSpeed = value; }
  double GetRebelMarchSpeed() const { return m_rebelMarchSpeed; }
  void SetRebelMarchSpeed(double value) { m_rebelMarchSpeed = value; }

  // Kingdom wars
  bool IsMineServerInZVZ() const { return m_mineInZVZ; }
  void SetMineServerInZVZ(bool open) { m_mineInZVZ = open; }
  bool IsCurrViewServerInZVZ() const { return m_viewInZVZ; }
  void SetCurrViewServerZVZ(bool open) { m_viewInZVZ = open; }
  bool IsMineServerInRevenge() const { return m_mineInRevenge; }
  void SetMineServerInRevenge(bool open) { m_mineInRevenge = open; }
  bool IsCurrViewServerInRevenge() const { return m_viewInRevenge; }
  void SetCurrViewServerRevenge(bool open) { m_viewInRevenge = open; }
  int GetMineServerZVZStatus() const { return m_zvzStatus; }
  void SetMineServerZVZStatus(int status) { m_zvzStatus = status; }
  void ClearEnemyServer() { m_enemyServers.clear(); }
  void AddEnemyServer(int id) { m_enemyServers.insert(id); }
  bool IsZVZEnemyServer(int id) const { return m_enemyServers.count(id) != 0; }
  void ClearRevegeServer() { m_revengeServers.clear(); }
  void AddRevengeSever(int id) { m_revengeServers.insert(id); }
  bool IsRevengeServer(int id) const { return m_revengeServers.count(id) != 0; }

  // Buildings, with the fields "ID", "Type", "Status", "Level", "Pos", "CDTime", "Bonus" and "Chest"
  void ClearBuildingInfo() { m_buildings.clear(), m_buildingsByID.clear(); }
  void AddBuildingInfo(int id, int type, int status, int level, int pos, int64_t cdTime, int64_t bonus, int chest);
  void RemoveBuildingInfoByPosId(int pos);
  int GetBuildingInfoLen() const { return static_cast<int>(m_buildings.size()); }
  CZGBaseData GetBuildingInfoByIndex(int index) const;
  CZGBaseData GetBuildingInfoById(int id) const;
  CZGBaseData GetBuildingInfoByPosId(int pos) const;
  CZGBaseData GetBuildingInfoByType(int type) const;  // the one with the highest level
  CZGBaseData GetBuildingInfoByTypeGreaterOrEqualLevel(int type, int level) const;
  // The builds in progress. They are stored as progress records in CProgManager.
  int GetBuildingProgInfoLen() const;
  void ClearBuildingProgInfo();

  // Items
  void ReplaceProItemData(std::map<int, int64_t> amounts);  // replaces all items
  void UpdateProItemData(int id, int64_t amount);           // amount 0: the player doesn't own the item any more
  CProItem GetProItemById(int id) const;
  int64_t GetProItemAmountById(int id) const { return GetProItemById(id).GetItemCnt(); }
  const std::map<int, int64_t>& GetProItems() const { return m_items; }
  void SetProItemSeen(int id) { m_newItems.erase(id); }

  // The lists of the bag page, each sorted by item ID. The lists from 1 to the number of tabs contain the player's items by
  // tab (INT_Type of the item table). The following lists contain what the shop sells, also by tab.
  void ShopBag_ItemInit(int tabs);  // reads from the tables which items the shop sells
  std::vector<int> ShopBag_GetItemIDs(int list);
  bool ShopBag_HasNewItem(int tab) const;

  // Troops, research, quests and other records
  CTroopInfo& GetTroopInfo() { return m_troops; }
  CSoldierGenInfo& GetSoldierGenInfo() { return m_soldierGen; }
  CResearchInfo& GetResearchInfo() { return m_research; }
  CQuestListInfo& GetQuestListInfo() { return m_quests; }
  CQuestListInfo& GetDailyQuestListInfo() { return m_dailyQuests; }
  CRepairInfo& GetRepairInfo() { return m_repair; }
  CTalentInfo& GetTalentInfo() { return m_talents; }
  CMailInfo& GetMailInfo() { return m_mails; }
  CZGBaseData GetMyGodInfo() const { return m_god; }  // with the fields "ID", "Level" and "Exp"

  // The player's stationed armies, with the fields "TileType", "TilePosX", "TilePosY", "MapTroopID", "TotalCount", "HeroID",
  // "RallyUserID", "TitanID" and "TileLevel"
  void ClearMapGroupInfo() { m_mapGroups.clear(); }
  void AddMapGroupInfo(int tileType, int x, int y, int mapTroopID, int64_t totalCount, int heroID, int64_t rallyUserID,
                       int titanID, int tileLevel);
  int GetMapGroupInfoLen() const { return static_cast<int>(m_mapGroups.size()); }
  CZGBaseData GetMapGroupInfoByIndex(int index) const;

  // Short data of players and alliances, by ID
  void SetSimpleUserInfoCach(int64_t userID, std::string name, std::string abbr, int64_t power, int icon, std::string avatar,
                             int homeServerID, int headFrameID);
  CZGBaseData GetSimpleUserInfo(int64_t userID) const;
  void SetSimpleAllianceInfoCach(int allianceID, std::string name, std::string abbr, int color, int logo, int64_t glory,
                                 int rank, int title);
  CZGBaseData GetSimpleAllianceInfo(int allianceID) const;

  // Requests for help in the alliance, also the player's own
  void ClearAllianceHelpInfo() { m_helps.clear(); }
  void ClearAllianceHelpInfoExceptSelf();
  void AddAllianceHelpInfo(int64_t userID, int helpID, int progType, int status, int level, int times, int maxTimes);
  void SetAllianceHelpInfo(int64_t userID, int helpID, int times);
  void DelAllianceHelpInfo(int64_t userID, int helpID);
  bool IsHaveAllianceHelpInfoByBuildingTypeId(int64_t userID, int progType, int progID) const;
  const std::vector<AllianceHelpEntry>& GetAllianceHelps() const { return m_helps; }

  // Settings sent by the server. The attack and defense rates are percentages by troop type, which starts at 1.
  void ClearClientConfigDetail() { m_clientConfig.clear(); }
  void AddClientConfigDetailData(const std::string& key, int value) { m_clientConfig[key] = value; }
  const std::map<std::string, int>& GetClientConfigDetail() const { return m_clientConfig; }
  void SetAttRate(int troopType, int rate) { m_attackRates[troopType] = rate; }
  void SetDefRate(int troopType, int rate) { m_defenceRates[troopType] = rate; }
  int GetAttRate(int troopType) const;  // 0 until the server has sent it
  int GetDefRate(int troopType) const;

  // Data that only the native host reads. The stand-in host ignores it.
  void SetTopBattleServerID(int) {}
  void SetTopBattleTempleID(int) {}
  void SetDragonBattleServerID(int) {}
  void SetSimpleHeroInfo(int /*id*/, int /*advLevel*/, int /*quality*/, int /*level*/) {}
  void AddSimpleMapUser(int64_t /*userID*/, std::string_view /*name*/, int /*x*/, int /*y*/) {}
  void ClearMapTitle() {}
  void AddMapTitle(int /*serverID*/, int /*titleID*/, int /*rank*/) {}
  void SetGuideFlag(int64_t) {}  // a bit for each finished guide
  void FinishGuide(int) {}
  void SetServerConf(int /*key*/, int64_t /*value*/) {}

 private:
  ZGProperty m_params = ZGProperty::create();
  int m_allianceID = 0, m_allianceServerID = 0;
  int m_viewServerID = 0;
  int m_tileX = 0, m_tileY = 0;
  int m_seaView = 0;
  double m_marchSpeed = 0, m_rebelMarchSpeed = 0;
  bool m_mineInZVZ = false, m_viewInZVZ = false, m_mineInRevenge = false, m_viewInRevenge = false;
  int m_zvzStatus = 0;
  std::set<int> m_enemyServers, m_revengeServers;
  std::vector<CZGBaseData> m_buildings, m_mapGroups;
  std::map<int, CZGBaseData> m_buildingsByID;  // the same records as in m_buildings
  std::map<int, int64_t> m_items;
  std::set<int> m_newItems;
  std::vector<std::vector<int>> m_goods;  // IDs of the items that the shop sells, by tab; empty until ShopBag_ItemInit
  CTroopInfo m_troops;
  CSoldierGenInfo m_soldierGen;
  CResearchInfo m_research;
  CQuestListInfo m_quests, m_dailyQuests;
  CRepairInfo m_repair;
  CTalentInfo m_talents;
  CMailInfo m_mails;
  CZGBaseData m_god = CZGBaseData::create();
  std::map<int, CZGBaseData> m_alliances;
  std::map<int64_t, CZGBaseData> m_users;
  std::vector<AllianceHelpEntry> m_helps;
  std::map<std::string, int> m_clientConfig;
  std::map<int, int> m_attackRates, m_defenceRates;
};

}  // namespace zgame
