/*
 * Keeps the collection levels that the server reports and combines them with the table rows into
 * bonuses. A reply replaces the stored levels and then raises Treasures_Changed, so that listeners
 * read the new ones. Members and bonuses are parsed from the table again on each call; just the
 * levels are kept here.
 */
#include "Halidom/Collections.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Halidom/Treasures.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "protobuf/titan3.pb.h"

static std::map<int, int> bondLevels;

static void Halidom_HALIDOM_BOND_LIST_ACK(const protocol::HalidomBondList& bonds) {
  // The reply counts as the complete list: a collection that is absent from it falls back to level
  // 0.
  bondLevels.clear();
  for (const protocol::HalidomBondInfo& bond : bonds.info()) bondLevels[bond.id()] = bond.bondlevel();
  Treasures_Changed();
}

void Halidom_BondListReq() { Packet_Cmd(HALIDOM_BOND_LIST_REQ); }
int Halidom_BondLevel(int id) {
  const auto bond = bondLevels.find(id);
  return bond == bondLevels.end() ? 0 : bond->second;
}

std::map<int, zgame::DataRow> Halidom_GetCollectData() {
  std::map<int, zgame::DataRow> rows;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTreasureCollect); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileTreasureCollect, i);
    rows.emplace(row.GetInt("ID"), row);
  }
  return rows;
}
zgame::DataRow Halidom_GetCollecyByID(int id) { return GetGameData(DataFileTreasureCollect, id); }

std::vector<int> Halidom_GroupMembers(const zgame::DataRow& collection) {
  std::vector<int> members;
  for (const std::string& id : Split(collection.GetChar("TreasureID"), '#')) members.push_back(ToInt(id));
  return members;
}
zgame::DataRow Halidom_GetGroupByHalidomID(int treasure) {
  // The map runs by ascending ID, so if several collections have the treasure, the one with the
  // lowest ID wins.
  for (const auto& [id, row] : Halidom_GetCollectData())
    if (TableFind(Halidom_GroupMembers(row), treasure)) return row;
  return {};
}

TreasureGroup Halidom_GetGroupBuff(int id) {
  const zgame::DataRow row = Halidom_GetCollecyByID(id);
  const std::vector<std::string> kinds = Split(row.GetChar("Type"), '#');
  TreasureGroup group{{}, row.GetChar("Name")};
  for (const char* column : {"Param1", "Param2", "Param3"}) {
    const std::string& text = row.GetChar(column);
    // An empty column adds no level, so a filled Param3 after an empty Param2 becomes the second
    // level.
    if (text.empty()) continue;
    TreasureBuffs& level = group.levels.emplace_back();
    // level.size() is the position of the entry about to be added, which pairs it with its kind.
    // With "1#2" in Type, the second entry gets "2", and a third gets an empty kind.
    for (const std::string& entry : Split(text, ';'))
      level.push_back(Treasure_ReadBuff(entry, level.size() < kinds.size() ? kinds[level.size()] : ""));
  }
  return group;
}

TreasureBuffs Halidom_BuffsInForce(int id, int reached) {
  TreasureBuffs inForce;
  const std::vector<TreasureBuffs> levels = Halidom_GetGroupBuff(id).levels;
  // Clamped to the levels in the table: 5 reached with three levels reads three, and 0 reads none.
  for (int i = 0; i < std::min<int>(reached, static_cast<int>(levels.size())); ++i) inForce.push_back(levels[i][0]);
  return inForce;
}

TreasureBuffs Halidom_GroupData() {
  TreasureBuffs all;
  for (const auto& [id, reached] : bondLevels) std::ranges::copy(Halidom_BuffsInForce(id, reached), std::back_inserter(all));
  return all;
}

MODULE(Features, HalidomCollections) {
  bondLevels.clear();
  HANDLE(HALIDOM_BOND_LIST_ACK, Halidom_HALIDOM_BOND_LIST_ACK);
}
