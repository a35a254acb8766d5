#include "host/ProgManager.h"

#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/calls.h"

namespace zgame {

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
  for (Entry& entry : m_records) {
    if (entry.m_type != type || entry.m_id != id) continue;
    entry.m_record = std::move(record);
    return;
  }
  m_records.push_back({type, id, std::move(record)});
}

void CProgManager::RemoveProgDataByTypeID(int type, int id) {
  std::erase_if(m_records, [=](const Entry& entry) { return entry.m_type == type && entry.m_id == id; });
}

void CProgManager::RemoveProgDataByType(int type) {
  std::erase_if(m_records, [=](const Entry& entry) { return entry.m_type == type; });
}

int CProgManager::GetProgDataCount(int type) const {
  return static_cast<int>(
      std::count_if(m_records.begin(), m_records.end(), [=](const Entry& entry) { return entry.m_type == type; }));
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
  for (const CFightUserData& march : m_otherMarches) {
    if (march.GetSubParam().GetInt("ProgID") == marchID) return march;
  }
  return {};
}

void CProgManager::AddOtherMarchData(CFightUserData record) {
  if (!record) return;
  RemoveOtherMarchData(record.GetSubParam().GetInt("ProgID"));
  m_otherMarches.push_back(std::move(record));
}

void CProgManager::RemoveOtherMarchData(int marchID) {
  std::erase_if(m_otherMarches,
                [=](const CFightUserData& march) { return march.GetSubParam().GetInt("ProgID") == marchID; });
}

void CProgManager::RemoveEndedMarches() {
  const auto ended = [now = ServerTime()](const CZGBaseData& march) {
    return march.GetSubParam().GetInt64("ProgEnd") <= now;
  };
  std::erase_if(m_records, [&](const Entry& entry) { return entry.m_type == enProgType_March && ended(entry.m_record); });
  std::erase_if(m_otherMarches, ended);
}

void CProgManager::ClearOtherMarchProg() { m_otherMarches.clear(); }

// Marches are those of the player and of whoever else is in view. One that can't be shown yet is looked at again later.
void CProgManager::AddMarchArmyInWildMap() {
  if (CGameLogic::GetInstance().GetCurGameMapLevel().GetMapLevelType() != GameMapLevelType_Wild) return;
  const auto show = [](const CFightUserData& march) {
    if (march.GetSubParam().GetInt64("ProgEnd") <= ServerTime()) return;
    if (CheckProgCanShow(march)) {
      CActorManger::GetInstance().OrderMarch(march);
    } else {
      ProgManager_AddUnshowMarch(march.GetSubParam().GetInt("ProgID"));
    }
  };
  for (int i = 0; i < GetProgDataCount(enProgType_March); ++i) {
    show(CFightUserData(GetProgDataByTypeIndex(enProgType_March, i)));
  }
  for (const CFightUserData& march : m_otherMarches) show(march);
}

}  // namespace zgame
