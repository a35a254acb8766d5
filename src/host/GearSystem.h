#pragma once
#include <set>
#include <unordered_map>
#include <vector>

#include "host/DataManager.h"
#include "host/Held.h"
#include "host/Property.h"
#include "protobuf/gear2.pb.h"

namespace zgame {

// A piece of the god hero's gear. An empty one reads 0.
class CGear {
 public:
  CGear() = default;
  explicit CGear(Held<protocol::ProEquipment> record) : m_record(std::move(record)) {}
  explicit operator bool() const { return bool(m_record); }
  bool operator==(const CGear& other) const { return GetProtoID() == other.GetProtoID(); }

  int64_t GetProtoID() const { return m_record->id(); }                              // this very piece
  int GetGearID() const { return m_record->equipid() * 100 + m_record->quality(); }  // its row in DataFileEquipment
  DataRow GetGearData() const;
  int GetPos() const { return m_record->pos(); }  // where it is worn, 1 to 8; 0: it isn't
  int GetStatus() const { return m_record->status(); }
  const auto& GetBuffs() const { return m_record->buffs(); }
  const auto& GetRunes() const { return m_record->runelist(); }
  int GetRunesCount() const { return m_record->runelist_size(); }
  int GetRunemHoleNum() const { return m_record->holenum(); }
  int GetRuneSuitNum() const { return m_record->runeexbuffs_size(); }  // active sets of runes

 private:
  Held<protocol::ProEquipment> m_record;
};

// The player's gear as the host keeps it. The server tells of each change before it answers the request behind it.
class CGearSystem {
 public:
  static CGearSystem& GetInstance();
  void Clear() { *this = CGearSystem(); }  // a logout

  // "GodHero" is the hero who wears it, "CellNum" how many pieces the storeroom holds, "ForgeGearID" what is being forged,
  // -1 for nothing.
  ZGProperty GetProperty() const { return m_property; }

  // What is worn comes first, then the best. A position takes the type of its number, and 7 and 8 jewellery like 6; its
  // list begins with what is worn there.
  const std::vector<CGear>& GetGearList() const { return m_gear; }
  std::vector<CGear> GetGearListByPos(int position) const;
  int GetGearCountByPos(int position) const { return static_cast<int>(GetGearListByPos(position).size()); }
  int GetGearCanWearCountByPos(int position) const;  // not worn yet, nor above the god's level
  CGear GetGearByPoS(int position) const;            // worn there
  CGear GetGearByProtoID(int64_t id) const;
  CGear GetGearByGearID(int gearID) const;  // of several the worn one
  int GetGearCount(int gearID) const;

  // What the forge lists: rows of the chosen types and the one quality, with any of the chosen buffs. Those with more of
  // them come first.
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

  // The same for the pieces of a suit.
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
  std::unordered_map<int, int> m_counts;  // by gear ID: lists ask for each of their rows
  std::set<int> m_types;
  std::vector<int> m_buffs;
  int m_quality = 1, m_suit = 1, m_suitQuality = 1;
};

}  // namespace zgame
