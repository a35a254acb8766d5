#pragma once
#include <map>
#include <vector>

#include "Enum/Progress.h"
#include "host/BaseData.h"
#include "host/FightData.h"

namespace zgame {

// The progress records: every timed queue of the player, and the marches that can be seen on the map. A record is filed
// under its "ProgType" and "ProgID" at the moment it is added, and runs from "ProgStart" to "ProgEnd" (server ms).
class CProgManager {
 public:
  static CProgManager& GetInstance();
  void Clear() { *this = CProgManager(); }  // a logout

  CZGBaseData GetProgData(int type, int id) const;
  void AddProgData(CZGBaseData record);  // replaces the record of the same type and ID
  void RemoveProgDataByTypeID(int type, int id);
  void RemoveProgDataByType(int type);
  int GetProgDataCount(int type) const;                           // scouts march too
  CZGBaseData GetProgDataByTypeIndex(int type, int index) const;  // from 0, in the order of adding

  CZGBaseData GetTroopProgDataByAttackerType(int attackerType) const;

  // Marches of other players live in a list of their own.
  CFightUserData GetOtherMarchProgObj(int marchID) const;
  void AddOtherMarchData(CFightUserData record);
  void ClearOtherMarchProg();
  CFightUserData GetMarch(int marchID) const;  // whoever's

  void RemoveEndedMarches();  // once a frame

  // Puts the armies of the march records on the world map. A march that can't be shown yet is looked at again later.
  void AddMarchArmyInWildMap();
  void AddMarchArmyInWildMap(const CFightUserData& march);

 private:
  struct Entry {
    int m_id = 0;
    CZGBaseData m_record;
  };
  const std::vector<Entry>& RecordsOf(int type) const;
  void UpdateNextEnd(const CZGBaseData& march);

  std::map<int, std::vector<Entry>> m_records;   // by type
  std::map<int, CFightUserData> m_otherMarches;  // by ID
  int64_t m_nextEnd = 0;                         // no march ends before
};

}  // namespace zgame
