/*
 * Stores progress records by type and ID, with other players' marches in a separate map, and puts
 * marches on the world map. A type's records keep the order in which their IDs first arrived,
 * because an update replaces its record in place. m_nextEnd is never later than the earliest end
 * of a stored march, which lets RemoveEndedMarches return early in most calls. Code that adds a
 * march must therefore pass it to UpdateNextEnd.
 */
#include "host/ProgManager.h"

#include <algorithm>

#include "Enum/March.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/calls.h"

namespace zgame {

namespace {
bool IsScout(const CZGBaseData& march) {
  const int type = march.GetSubParam().GetInt("MarchType");
  return type == MARCH_SCOUT || type == MARCH_SCOUT_BACK;
}

Kept<bool> isShipMoving;  // whether the player's city moves as a ship in the sea battle
// Checks all of the player's marches again, since the end of one doesn't tell whether another
// still moves the city. The callback runs only when the result changes.
void UpdateShipMoving() {
  const CProgManager& all = CProgManager::GetInstance();
  bool now = false;
  for (int i = 0; i < all.GetProgDataCount(enProgType_March); ++i)
    now |= all.GetProgDataByTypeIndex(enProgType_March, i).GetSubParam().GetInt("SubType") == SEA_PVP_MOVE;
  if (std::exchange(*isShipMoving, now) != now) AccountData_MyCityHideChgCallback(now);
}
}  // namespace

CProgManager& CProgManager::GetInstance() {
  static Kept<CProgManager> manager;
  return *manager;
}

const std::vector<CProgManager::Entry>& CProgManager::RecordsOf(int type) const {
  // Shared by all unknown types, so that a lookup can return a reference without adding a list to
  // m_records.
  static const std::vector<Entry> none;
  const auto records = m_records.find(type);
  return records == m_records.end() ? none : records->second;
}

CZGBaseData CProgManager::GetProgData(int type, int id) const {
  const auto found = std::ranges::find(RecordsOf(type), id, &Entry::m_id);
  return found == RecordsOf(type).end() ? CZGBaseData() : found->m_record;
}

void CProgManager::AddProgData(CZGBaseData record) {
  // An empty record has no type or ID to store it under.
  if (!record) return;
  const int type = record.GetSubParam().GetInt("ProgType"), id = record.GetSubParam().GetInt("ProgID");
  // Has to come before the record is moved into the list below.
  if (type == enProgType_March) UpdateNextEnd(record);
  std::vector<Entry>& records = m_records[type];
  const auto known = std::ranges::find(records, id, &Entry::m_id);
  if (known == records.end()) records.push_back({id, std::move(record)});
  else known->m_record = std::move(record);
  if (type == enProgType_March) UpdateShipMoving();
}

void CProgManager::RemoveProgDataByTypeID(int type, int id) {
  std::erase_if(m_records[type], [=](const Entry& entry) { return entry.m_id == id; });
}

void CProgManager::RemoveProgDataByType(int type) { m_records.erase(type); }

int CProgManager::GetProgDataCount(int type) const {
  const auto count = std::ssize(RecordsOf(type));
  if (type != enProgType_ScoutMarch) return static_cast<int>(count);
  // Scouts are stored among the marches, too: 2 records of the scout type and 3 scouting marches,
  // out or back, give 5.
  return static_cast<int>(count + std::ranges::count_if(RecordsOf(enProgType_March), IsScout, &Entry::m_record));
}

CZGBaseData CProgManager::GetProgDataByTypeIndex(int type, int index) const {
  return index >= 0 && index < std::ssize(RecordsOf(type)) ? RecordsOf(type)[index].m_record : CZGBaseData();
}

CZGBaseData CProgManager::GetTroopProgDataByAttackerType(int attackerType) const {
  const auto found = std::ranges::find_if(RecordsOf(enProgType_Troops), [=](const Entry& entry) {
    return entry.m_record.GetSubParam().GetInt("AttackerType") == attackerType;
  });
  return found == RecordsOf(enProgType_Troops).end() ? CZGBaseData() : found->m_record;
}

CFightUserData CProgManager::GetOtherMarchProgObj(int marchID) const {
  const auto found = m_otherMarches.find(marchID);
  return found == m_otherMarches.end() ? CFightUserData() : found->second;
}

CFightUserData CProgManager::GetMarch(int marchID) const {
  // The player's own march takes precedence over another one with the same ID. If neither exists,
  // the result is empty.
  const CFightUserData own(GetProgData(enProgType_March, marchID));
  return own ? own : GetOtherMarchProgObj(marchID);
}

void CProgManager::AddOtherMarchData(CFightUserData record) {
  if (!record) return;
  UpdateNextEnd(record);
  m_otherMarches[record.GetSubParam().GetInt("ProgID")] = std::move(record);
}

void CProgManager::UpdateNextEnd(const CZGBaseData& march) {
  m_nextEnd = std::min(m_nextEnd, march.GetSubParam().GetInt64("ProgEnd"));
}

void CProgManager::RemoveEndedMarches() {
  const int64_t now = ServerTime();
  if (now < m_nextEnd) return;
  // Starts again from the maximum, and each march that stays lowers it. With ends at 50, 80 and
  // 120 and the time at 80, the first two are removed and m_nextEnd becomes 120. If no march is
  // left, it stays at the maximum until one is added.
  m_nextEnd = INT64_MAX;
  // This condition also updates m_nextEnd, so it must see every march of both containers.
  const auto ended = [&](const CZGBaseData& march) {
    if (march.GetSubParam().GetInt64("ProgEnd") <= now) return true;
    UpdateNextEnd(march);
    return false;
  };
  std::erase_if(m_records[enProgType_March], [&](const Entry& entry) { return ended(entry.m_record); });
  std::erase_if(m_otherMarches, [&](const auto& entry) { return ended(entry.second); });
  // Runs after the removal, so that an ended ship movement no longer counts.
  UpdateShipMoving();
}

// m_nextEnd may now be too early, which costs one needless pass at most.
void CProgManager::ClearOtherMarchProg() { m_otherMarches.clear(); }

void CProgManager::AddMarchArmyInWildMap(const CFightUserData& march) {
  if (CGameLogic::GetInstance().GetCurGameMapLevel().GetMapLevelType() != GameMapLevelType_Wild) return;
  const ZGProperty fields = march.GetSubParam();
  const int server = fields.GetInt("LocationServerID");  // 0: the kingdom where the player's city is
  const CAccountData& account = CAccountData::GetInstance();
  // Only marches of the kingdom in view are shown. With server 0 and the city in kingdom 7, the
  // march appears only while kingdom 7 is viewed.
  if ((server ? server : account.GetLocationServerID()) != account.GetCurrentViewServerID()) return;
  if (fields.GetInt64("ProgEnd") <= ServerTime()) return;
  // A march that can't be shown now is reported by its ID instead of being ordered.
  if (CheckProgCanShow(march)) return CActorManger::GetInstance().OrderMarch(march);
  ProgManager_AddUnshowMarch(fields.GetInt("ProgID"));
}

void CProgManager::AddMarchArmyInWildMap() {
  // The loops run over the stored containers themselves, so nothing called from here may add or
  // remove marches.
  for (const Entry& entry : RecordsOf(enProgType_March)) AddMarchArmyInWildMap(CFightUserData(entry.m_record));
  for (const auto& [id, march] : m_otherMarches) AddMarchArmyInWildMap(march);
}

}  // namespace zgame
