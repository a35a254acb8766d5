#pragma once
#include <set>
#include <unordered_map>
#include <vector>

#include "host/DataManager.h"
#include "host/Held.h"
#include "host/Property.h"
#include "protobuf/gear2.pb.h"

namespace zgame {

// A piece of gear for the god hero. An empty one returns 0.
class CGear {
 public:
  CGear() = default;
  explicit CGear(Held<protocol::ProEquipment> record) : m_record(std::move(record)) {}
  explicit operator bool() const { return bool(m_record); }
  bool operator==(const CGear& other) const { return GetProtoID() == other.GetProtoID(); }

  int64_t GetProtoID() const { return m_record->id(); }  // unique; several pieces can have the same GetGearID
  int GetGearID() const { return m_record->equipid() * 100 + m_record->quality(); }  // row ID in DataFileEquipment
  DataRow GetGearData() const;
  int GetPos() const { return m_record->pos(); }  // position where it is equipped, 1 to 8; 0: not equipped
  int GetStatus() const { return m_record->status(); }
  const auto& GetBuffs() const { return m_record->buffs(); }
  const auto& GetRunes() const { return m_record->runelist(); }
  int GetRunesCount() const { return m_record->runelist_size(); }
  int GetRunemHoleNum() const { return m_record->holenum(); }
  int GetRuneSuitNum() const { return m_record->runeexbuffs_size(); }  // number of active rune sets

 private:
  Held<protocol::ProEquipment> m_record;
};

// The player's gear. The server sends each change before its response to the request that caused the change.
class CGearSystem {
 public:
  static CGearSystem& GetInstance();
  void Clear() { *this = CGearSystem(); }  // at logout

  // "GodHero" is the hero who uses the gear, "CellNum" the capacity of the storeroom, and "ForgeGearID" the row ID of the
  // gear in the forge, or -1.
  ZGProperty GetProperty() const { return m_property; }

  // Equipped pieces come first. They and the others are sorted by quality, the highest first. A position takes the gear type
  // with the same number; positions 7 and 8 take jewelry, like 6. GetGearListByPos starts with the piece that is equipped
  // there.
  const std::vector<CGear>& GetGearList() const { return m_gear; }
  std::vector<CGear> GetGearListByPos(int position) const;
  int GetGearCountByPos(int position) const { return static_cast<int>(GetGearListByPos(position).size()); }
  int GetGearCanWearCountByPos(int position) const;  // not equipped, and not above the god's level
  CGear GetGearByPoS(int position) const;            // equipped there
  CGear GetGearByProtoID(int64_t id) const;
  CGear GetGearByGearID(int gearID) const;  // if there are several, prefers an equipped one
  int GetGearCount(int gearID) const;

  // The list of the forge: rows with the chosen quality and one of the chosen types. If buffs are chosen, a row must have at
  // least one of them, and rows with more of them come first.
  void SetFilterType(int type) { m_types.insert(type); }
  void ClearFilterType() { m_types.clear(); }
  std::vector<int> GetFilterType() const { return {m_types.begin(), m_types.end()}; }
  void SetFilterQuality(int quality) { m_quality = quality; }
  int GetFilterQulity() const { return m_quality; }
  void SetFilterBuff(int buffID);
  void RemoveFilterBuff(int buffID) { std::erase(m_buffs, buffID); }
  void ClearFilterBuff() { m_buffs.clear(); }
  int GetFilterBuffSize() const { return static_cast<int>(m_buffs.size()); }
  const std::vector<int>& GetFilterBuff() const { return m_buffs; }
  std::vector<int> GetSortedGears() const;

  // The forge's list of a suit: rows with the chosen suit and quality.
  void SetSuitFilterType(int suitID) { m_suit = suitID; }
  void SetSuitFilterQuality(int quality) { m_suitQuality = quality; }
  int GetSuitFilterQulity() const { return m_suitQuality; }
  std::vector<int> GetSuitSortedGears() const;

  void TakeList(const protocol::EquipmentList& list);
  void TakeUpdate(const protocol::EquipmentUpdate& update);

 private:
  void Sort();

  ZGProperty m_property = FirstProperty();
  static ZGProperty FirstProperty();
  std::vector<CGear> m_gear;
  std::unordered_map<int, int> m_counts;  // by gear ID, because lists need the number for each row
  std::set<int> m_types;
  std::vector<int> m_buffs;
  int m_quality = 1, m_suit = 1, m_suitQuality = 1;
};

}  // namespace zgame
