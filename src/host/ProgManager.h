#pragma once
#include <map>
#include <vector>

#include "Enum/Progress.h"
#include "host/BaseData.h"
#include "host/FightData.h"

namespace zgame {

// The progress records: the player's queues (timed jobs such as construction) and all known marches. A record is stored by
// the "ProgType" and "ProgID" that it has when added. It runs from "ProgStart" to "ProgEnd" (server time in ms).
class CProgManager {
 public:
  static CProgManager& GetInstance();
  void Clear() { *this = CProgManager(); }  // at logout

  CZGBaseData GetProgData(int type, int id) const;
  void AddProgData(CZGBaseData record);  // replaces the record of the same type and ID
  void RemoveProgDataByTypeID(int type, int id);
  void RemoveProgDataByType(int type);
  int GetProgDataCount(int type) const;  // for enProgType_ScoutMarch, also counts scouts among the normal marches
  CZGBaseData GetProgDataByTypeIndex(int type, int index) const;  // index starts at 0, in the order of adding

  CZGBaseData GetTroopProgDataByAttackerType(int attackerType) const;

  // Marches of other players are stored in a separate list.
  CFightUserData GetOtherMarchProgObj(int marchID) const;
  void AddOtherMarchData(CFightUserData record);
  void ClearOtherMarchProg();
  CFightUserData GetMarch(int marchID) const;  // a march of the player or of another player

  void RemoveEndedMarches();  // called once per frame

  // Shows the armies of the march records on the world map. The game tries again later if a march can't be shown yet.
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
  int64_t m_nextEnd = 0;                         // server time in ms; no march ends earlier
};

}  // namespace zgame
