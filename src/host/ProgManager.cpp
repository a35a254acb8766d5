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

Kept<bool> sails;  // the player's city, a ship in the sea battle: then it isn't where it was
void ShowCity() {
  const CProgManager& all = CProgManager::GetInstance();
  bool now = false;
  for (int i = 0; i < all.GetProgDataCount(enProgType_March); ++i)
    now |= all.GetProgDataByTypeIndex(enProgType_March, i).GetSubParam().GetInt("SubType") == SEA_PVP_MOVE;
  if (std::exchange(*sails, now) != now) AccountData_MyCityHideChgCallback(now);
}
}  // namespace

CProgManager& CProgManager::GetInstance() {
  static Kept<CProgManager> manager;
  return *manager;
}

CZGBaseData CProgManager::GetProgData(int type, int id) const {
  for (const Entry& entry : m_records) {
    if (entry.m_type == type && entry.m_id == id) return entry.m_record;
  }
  return {};
}

void CProgManager::AddProgData(CZGBaseData record) {
  if (!record) return;
  const int type = record.GetSubParam().GetInt("ProgType"), id = record.GetSubParam().GetInt("ProgID");
  if (type == enProgType_March) Await(record);
  const auto known =
      std::ranges::find_if(m_records, [=](const Entry& entry) { return entry.m_type == type && entry.m_id == id; });
  if (known == m_records.end()) m_records.push_back({type, id, std::move(record)});
  else known->m_record = std::move(record);
  if (type == enProgType_March) ShowCity();
}

void CProgManager::RemoveProgDataByTypeID(int type, int id) {
  std::erase_if(m_records, [=](const Entry& entry) { return entry.m_type == type && entry.m_id == id; });
}

void CProgManager::RemoveProgDataByType(int type) {
  std::erase_if(m_records, [=](const Entry& entry) { return entry.m_type == type; });
}

int CProgManager::GetProgDataCount(int type) const {
  return static_cast<int>(std::ranges::count_if(m_records, [=](const Entry& entry) {
    return entry.m_type == type ||
           (type == enProgType_ScoutMarch && entry.m_type == enProgType_March && IsScout(entry.m_record));
  }));
}

CZGBaseData CProgManager::GetProgDataByTypeIndex(int type, int index) const {
  for (const Entry& entry : m_records) {
    if (entry.m_type == type && index-- == 0) return entry.m_record;
  }
  return {};
}

CZGBaseData CProgManager::GetTroopProgDataByAttackerType(int attackerType) const {
  for (const Entry& entry : m_records) {
    if (entry.m_type != enProgType_Troops) continue;
    if (entry.m_record.GetSubParam().GetInt("AttackerType") == attackerType) return entry.m_record;
  }
  return {};
}

CFightUserData CProgManager::GetOtherMarchProgObj(int marchID) const {
  const auto found = m_otherMarches.find(marchID);
  return found == m_otherMarches.end() ? CFightUserData() : found->second;
}

CFightUserData CProgManager::GetMarch(int marchID) const {
  const CFightUserData own(GetProgData(enProgType_March, marchID));
  return own ? own : GetOtherMarchProgObj(marchID);
}

void CProgManager::AddOtherMarchData(CFightUserData record) {
  if (!record) return;
  Await(record);
  m_otherMarches[record.GetSubParam().GetInt("ProgID")] = std::move(record);
}

void CProgManager::Await(const CZGBaseData& march) {
  m_nextEnd = std::min(m_nextEnd, march.GetSubParam().GetInt64("ProgEnd"));
}

void CProgManager::RemoveEndedMarches() {
  const int64_t now = ServerTime();
  if (now < m_nextEnd) return;
  m_nextEnd = INT64_MAX;
  const auto ended = [&](const CZGBaseData& march) {
    if (march.GetSubParam().GetInt64("ProgEnd") <= now) return true;
    Await(march);
    return false;
  };
  std::erase_if(m_records, [&](const Entry& entry) { return entry.m_type == enProgType_March && ended(entry.m_record); });
  std::erase_if(m_otherMarches, [&](const auto& entry) { return ended(entry.second); });
  ShowCity();
}

void CProgManager::ClearOtherMarchProg() { m_otherMarches.clear(); }

void CProgManager::AddMarchArmyInWildMap(const CFightUserData& march) {
  if (CGameLogic::GetInstance().GetCurGameMapLevel().GetMapLevelType() != GameMapLevelType_Wild) return;
  const ZGProperty fields = march.GetSubParam();
  const int server = fields.GetInt("LocationServerID");  // 0: that of the player
  const CAccountData& account = CAccountData::GetInstance();
  if ((server ? server : account.GetLocationServerID()) != account.GetCurrentViewServerID()) return;
  if (fields.GetInt64("ProgEnd") <= ServerTime()) return;
  if (CheckProgCanShow(march)) return CActorManger::GetInstance().OrderMarch(march);
  ProgManager_AddUnshowMarch(fields.GetInt("ProgID"));
}

void CProgManager::AddMarchArmyInWildMap() {
  for (const Entry& entry : m_records) {
    if (entry.m_type == enProgType_March) AddMarchArmyInWildMap(CFightUserData(entry.m_record));
  }
  for (const auto& [id, march] : m_otherMarches) AddMarchArmyInWildMap(march);
}

}  // namespace zgame
