/*
 * Keeps the account records in memory and answers lookups on them. Most records are CZGBaseData
 * objects with named fields, and a record that several containers or callers hold is shared, so an
 * update through one holder reaches the others. The lookups by index, key or field return an empty
 * record if nothing matches, and code here reads fields of such a record without a check.
 * Buildings are stored twice, as a list in order of arrival and as a map by ID, and the two must
 * change together. Progress records of buildings belong to CProgManager, and requests for help are
 * plain structs identified by user ID and help ID.
 */
#include "host/AccountData.h"

#include "Enum/DataFile.h"
#include "host/DataManager.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/ProgManager.h"

namespace zgame {
namespace {
// An index outside the list gives an empty record: with 3 records, both -1 and 3 do.
CZGBaseData At(const std::vector<CZGBaseData>& records, int index) {
  return index >= 0 && index < static_cast<int>(records.size()) ? records[index] : CZGBaseData();
}

// Searches from the front and returns the first match, so of several records with the same value
// the earliest in the list wins.
CZGBaseData FindByField(const std::vector<CZGBaseData>& records, const char* field, int value) {
  for (const CZGBaseData& record : records) {
    if (record.GetSubParam().GetInt(field) == value) return record;
  }
  return {};
}

// Uses find because operator[] would add an empty record for each unknown key that somebody asks
// for.
template <class Key>
CZGBaseData At(const std::map<Key, CZGBaseData>& records, Key key) {
  auto found = records.find(key);
  return found == records.end() ? CZGBaseData() : found->second;
}

// Returns the fields of the record with this key, and creates it if necessary. An update changes the existing record, so
// code that holds the record sees the new values.
template <class Key>
ZGProperty EnsureRecord(std::map<Key, CZGBaseData>& records, Key key) {
  // For a new key, operator[] inserts an empty record. The reference is needed so that the record
  // created next ends up in the map and not in a copy.
  CZGBaseData& record = records[key];
  if (!record) record = CZGBaseData::create();
  return record.GetSubParam();
}

CZGBaseData MakeTroop(int armyType, int64_t count) {
  CZGBaseData troop = CZGBaseData::create();
  troop.GetSubParam().SetInt("ArmyType", armyType);
  troop.GetSubParam().SetInt64("ArmyCount", count);
  return troop;
}

// The sort is stable: entries of the same army type keep their order, so a search by type finds
// the same entry before and after sorting.
void SortByArmyType(std::vector<CZGBaseData>& troops) {
  std::stable_sort(troops.begin(), troops.end(), [](const CZGBaseData& a, const CZGBaseData& b) {
    return a.GetSubParam().GetInt("ArmyType") < b.GetSubParam().GetInt("ArmyType");
  });
}
}  // namespace

// This call also marks the troops as arrived. An update therefore has to begin with it, even if
// the player has no troops and nothing is added afterwards.
void CTroopInfo::ClearTroopInfoData() {
  m_arrived = true;
  m_total.clear();
  m_city.clear();
}
// Appends without looking for an existing entry. If a type is added twice, the lookups by type see
// only the first entry, while GetTotalCityTroopsNum adds up both in its list.
void CTroopInfo::AddTotalTroops(int armyType, int64_t count) { m_total.push_back(MakeTroop(armyType, count)); }
void CTroopInfo::AddCityTroops(int armyType, int64_t count) { m_city.push_back(MakeTroop(armyType, count)); }
void CTroopInfo::SortTotalTroop() { SortByArmyType(m_total); }
void CTroopInfo::SortCityTroop() { SortByArmyType(m_city); }
CZGBaseData CTroopInfo::GetTotalTroopByIndex(int index) const { return At(m_total, index); }
CZGBaseData CTroopInfo::GetCityTroopByIndex(int index) const { return At(m_city, index); }
CZGBaseData CTroopInfo::GetCityTroopByType(int armyType) const { return FindByField(m_city, "ArmyType", armyType); }
int64_t CTroopInfo::GetTotlalTroopsNumByType(int armyType) const {
  return FindByField(m_total, "ArmyType", armyType).GetSubParam().GetInt64("ArmyCount");
}
int64_t CTroopInfo::GetTotalCityTroopsNum() const {
  int64_t sum = 0;
  for (const CZGBaseData& troop : m_city) sum += troop.GetSubParam().GetInt64("ArmyCount");
  return sum;
}

CZGBaseData CRecordList::Get(int id) const { return At(m_records, id); }
// An existing record is returned with its fields unchanged. EnsureRecord returns only the fields,
// so the record itself is read from the map afterwards.
CZGBaseData CRecordList::Make(int id) {
  EnsureRecord(m_records, id);
  return m_records[id];
}

void CMailInfo::ReleaseMailListByType(int type) { Note("ReleaseMailListByType " + std::to_string(type)); }

CAccountData& CAccountData::GetInstance() {
  static Kept<CAccountData> account;
  return *account;
}

// Assigning a new object resets all members at once, including the flag that the troops have
// arrived, and covers members that are added later. The account object stays at its address, so
// references from GetInstance remain valid. Progress records in CProgManager aren't touched.
void CAccountData::Clear() { *this = CAccountData(); }

void CAccountData::AddBuildingInfo(int id, int type, int status, int level, int pos, int64_t cdTime, int64_t bonus,
                                   int chest) {
  // Updates the building with this ID or adds it. Two calls for ID 5, first with level 1 and then
  // with level 2, leave one building of level 2, visible through both the list and the map.
  CZGBaseData& building = m_buildingsByID[id];
  if (!building) {
    // The record must be created before it is added to the list. Otherwise the list would hold an
    // empty record that shares nothing with the one in the map.
    building = CZGBaseData::create("stBuildingInfo");
    m_buildings.push_back(building);
  }
  ZGProperty fields = building.GetSubParam();
  fields.SetInt("ID", id);
  fields.SetInt("Type", type);
  fields.SetInt("Status", status);
  fields.SetInt("Level", level);
  fields.SetInt("Pos", pos);
  fields.SetInt64("CDTime", cdTime);
  fields.SetInt64("Bonus", bonus);
  fields.SetInt("Chest", chest);
}

// Removes whatever stands at this position from both containers. If the record stayed in the map,
// AddBuildingInfo would later find its ID there and not add the building to the list again.
void CAccountData::RemoveBuildingInfoByPosId(int pos) {
  const auto there = [=](const CZGBaseData& building) { return building.GetSubParam().GetInt("Pos") == pos; };
  std::erase_if(m_buildings, there);
  std::erase_if(m_buildingsByID, [&](const auto& entry) { return there(entry.second); });
}

CZGBaseData CAccountData::GetBuildingInfoByIndex(int index) const { return At(m_buildings, index); }
CZGBaseData CAccountData::GetBuildingInfoById(int id) const { return At(m_buildingsByID, id); }
CZGBaseData CAccountData::GetBuildingInfoByPosId(int pos) const { return FindByField(m_buildings, "Pos", pos); }

// A soldier type can be trained if the best building of the required type has the required level.
// With buildings of levels 7 and 12 and a required level of 10, the 12 decides and the result is
// true.
bool CSoldierGenInfo::HasSoldierGenInfo(int armyType) const {
  const DataRow soldier = CDataManager::GetInstance().GetGameData(DataFileWarriorData, armyType);
  const CZGBaseData camp = CAccountData::GetInstance().GetBuildingInfoByType(soldier.GetInt("INT_PreBuildType"));
  // The table row and the building are tested before the levels, so an army type without a row or
  // a missing building gives false, whatever the level comparison would say.
  return soldier && camp && camp.GetSubParam().GetInt("Level") >= soldier.GetInt("INT_PreBuildLevel");
}

CZGBaseData CAccountData::GetBuildingInfoByType(int type) const {
  CZGBaseData highest;
  for (const CZGBaseData& building : m_buildings) {
    if (building.GetSubParam().GetInt("Type") != type) continue;
    // The first building of the type is taken whatever its level. Later ones replace it only if
    // their level is higher: of the levels 3, 5 and 5, the first 5 is returned.
    if (highest && building.GetSubParam().GetInt("Level") <= highest.GetSubParam().GetInt("Level")) continue;
    highest = building;
  }
  return highest;
}

// Checking the highest building is enough, because if it is below the level, so are the others.
// Without a building of this type the result is empty for any level.
CZGBaseData CAccountData::GetBuildingInfoByTypeGreaterOrEqualLevel(int type, int level) const {
  CZGBaseData highest = GetBuildingInfoByType(type);
  return highest.GetSubParam().GetInt("Level") >= level ? highest : CZGBaseData();
}

int CAccountData::GetBuildingProgInfoLen() const { return CProgManager::GetInstance().GetProgDataCount(enProgType_Build); }
void CAccountData::ClearBuildingProgInfo() { CProgManager::GetInstance().RemoveProgDataByType(enProgType_Build); }

// Appends a record on each call and doesn't look for an army that is already listed. Before a
// complete new list, ClearMapGroupInfo has to be called, or the armies appear twice.
void CAccountData::AddMapGroupInfo(int tileType, int x, int y, int mapTroopID, int64_t totalCount, int heroID,
                                   int64_t rallyUserID, int titanID, int tileLevel) {
  CZGBaseData group = CZGBaseData::create();
  ZGProperty fields = group.GetSubParam();
  fields.SetInt("TileType", tileType);
  fields.SetInt("TilePosX", x);
  fields.SetInt("TilePosY", y);
  fields.SetInt("MapTroopID", mapTroopID);
  fields.SetInt64("TotalCount", totalCount);
  fields.SetInt("HeroID", heroID);
  fields.SetInt64("RallyUserID", rallyUserID);
  fields.SetInt("TitanID", titanID);
  fields.SetInt("TileLevel", tileLevel);
  m_mapGroups.push_back(group);
}
CZGBaseData CAccountData::GetMapGroupInfoByIndex(int index) const { return At(m_mapGroups, index); }

// Overwrites all fields of a known user. The ID is stored as a field too, because
// GetSimpleUserInfo hands out the record without its key.
void CAccountData::SetSimpleUserInfoCach(int64_t userID, std::string name, std::string abbr, int64_t power, int icon,
                                         std::string avatar, int homeServerID, int headFrameID) {
  ZGProperty user = EnsureRecord(m_users, userID);
  user.SetInt64("UserID", userID);
  user.SetString("Name", std::move(name));
  user.SetString("Abbr", std::move(abbr));
  user.SetInt64("Power", power);
  user.SetInt("Icon", icon);
  user.SetString("Avatar", std::move(avatar));
  user.SetInt("HomeServerID", homeServerID);
  user.SetInt("HeadFrameID", headFrameID);
}
CZGBaseData CAccountData::GetSimpleUserInfo(int64_t userID) const { return At(m_users, userID); }

// Works like SetSimpleUserInfoCach. The names "logo" and "glory" begin with a small letter, unlike
// the other fields, and readers have to use the same spelling.
void CAccountData::SetSimpleAllianceInfoCach(int allianceID, std::string name, std::string abbr, int color, int logo,
                                             int64_t glory, int rank, int title) {
  ZGProperty alliance = EnsureRecord(m_alliances, allianceID);
  alliance.SetInt("AllianceID", allianceID);
  alliance.SetString("Name", std::move(name));
  alliance.SetString("Abbr", std::move(abbr));
  alliance.SetInt("Color", color);
  alliance.SetInt("logo", logo);
  alliance.SetInt64("glory", glory);
  alliance.SetInt("Rank", rank);
  alliance.SetInt("Title", title);
}
CZGBaseData CAccountData::GetSimpleAllianceInfo(int allianceID) const { return At(m_alliances, allianceID); }

// Compares with the player's own ID, so that ID must be set before. While it is still 0, the
// player's own requests are removed as well.
void CAccountData::ClearAllianceHelpInfoExceptSelf() {
  std::erase_if(m_helps, [this](const AllianceHelpEntry& help) { return help.UserID != GetPlayerUserID(); });
}

void CAccountData::AddAllianceHelpInfo(int64_t userID, int helpID, int progType, int status, int level, int times,
                                       int maxTimes) {
  // Removing the old entry first keeps at most one entry for each pair of user ID and help ID. A
  // repeated request thus gets the new values and moves to the end of the list.
  DelAllianceHelpInfo(userID, helpID);
  m_helps.push_back({userID, helpID, progType, status, level, times, maxTimes});
}

// Changes only the number of times. A request that isn't in the list is ignored, not added.
void CAccountData::SetAllianceHelpInfo(int64_t userID, int helpID, int times) {
  for (AllianceHelpEntry& help : m_helps) {
    if (help.UserID == userID && help.HelpID == helpID) help.Times = times;
  }
}

void CAccountData::DelAllianceHelpInfo(int64_t userID, int helpID) {
  std::erase_if(m_helps, [=](const AllianceHelpEntry& help) { return help.UserID == userID && help.HelpID == helpID; });
}

// For example, the help ID 0x20007 matches the progress ID 7, because both end in the bits 0x0007.
// The upper bits are ignored on both sides, so the progress type has to be compared separately.
bool CAccountData::IsHaveAllianceHelpInfoByBuildingTypeId(int64_t userID, int progType, int progID) const {
  return std::any_of(m_helps.begin(), m_helps.end(), [=](const AllianceHelpEntry& help) {
    // The lower 16 bits of a help ID are those of the progress record's ID.
    return help.UserID == userID && help.ProgType == progType && (help.HelpID & 0xFFFF) == (progID & 0xFFFF);
  });
}

// Looks up without inserting, so asking for a troop type doesn't create an entry for it.
int CAccountData::GetAttRate(int troopType) const {
  auto found = m_attackRates.find(troopType);
  return found == m_attackRates.end() ? 0 : found->second;
}
int CAccountData::GetDefRate(int troopType) const {
  auto found = m_defenceRates.find(troopType);
  return found == m_defenceRates.end() ? 0 : found->second;
}

}  // namespace zgame
