/*
 * Keeps the player's gear as the server last reported it, and answers questions about it. The
 * handlers for the list and for single updates fill m_gear and then call Sort, which restores the
 * order and recounts m_counts. The lookups rely on that order, because they return the first
 * match. The forge's lists are built from the equipment table instead, with the filters that are
 * stored at the time of the call.
 */
#include "host/GearSystem.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "host/Network.h"

namespace zgame {
namespace {
DataRow RowOf(int gearID) { return CDataManager::GetInstance().GetGameData(DataFileEquipment, gearID); }

int TypeOfPosition(int position) { return std::min<int>(position, EQUIP_TYPE_JEWELRY); }

// Returns the IDs of the table rows with a rank above 0, the highest rank first.
template <class Rank>
std::vector<int> Filter(Rank rankOf) {
  std::vector<std::pair<int, int>> found;
  const CDataManager& data = CDataManager::GetInstance();
  for (int i = 0; i < data.GetDataSize(DataFileEquipment); ++i) {
    const DataRow row = data.GetGameDataByIndex(DataFileEquipment, i);
    // The rank is stored negative, so that an ascending sort puts the highest first. Rows of equal
    // rank are sorted by ID, the lowest first.
    if (const int rank = rankOf(row)) found.emplace_back(-rank, row.GetInt("ID"));
  }
  std::ranges::sort(found);
  std::vector<int> ids;
  for (const auto& [rank, id] : found) ids.push_back(id);
  return ids;
}

// Returns whether a row has a buff. "Buff" is a list of IDs and values, such as "101#500;106#150". "AllybuffID" is a list of
// IDs, such as "901#902".
bool HasBuff(const DataRow& row, int id) {
  // The separators are part of the search, so that an ID can't match a part of a longer one:
  // ";101#" isn't found in ";1101#500". A value isn't mistaken for an ID either, because "#" comes
  // before it, not ";".
  const std::string wanted = std::to_string(id);
  return (";" + row.GetChar("Buff")).find(";" + wanted + "#") != std::string::npos ||
         ("#" + row.GetChar("AllybuffID") + "#").find("#" + wanted + "#") != std::string::npos;
}

template <class Message>
void Register(int command, void (CGearSystem::*take)(const Message&)) {
  ClientSinkCallbackMgr::GetInstance().RegisterHostHandler(command, [=](std::string_view body) {
    Message message;
    if (message.ParsePartialFromArray(body.data(), static_cast<int>(body.size())))
      (CGearSystem::GetInstance().*take)(message);
  });
}
// The initializer of this constant registers both handlers at program start. Its value isn't used.
const bool registered =
    (Register(EQUIPMENT_LIST_NTF, &CGearSystem::TakeList), Register(EQUIPMENT_UPDATE_NTF, &CGearSystem::TakeUpdate), true);
}  // namespace

DataRow CGear::GetGearData() const { return RowOf(GetGearID()); }

CGearSystem& CGearSystem::GetInstance() {
  static Kept<CGearSystem> gear;
  return *gear;
}

ZGProperty CGearSystem::FirstProperty() {
  ZGProperty property = ZGProperty::create();
  // Clear assigns a new object, so this value also applies again after logout.
  property.SetInt("ForgeGearID", -1);
  return property;
}

void CGearSystem::Sort() {
  std::ranges::sort(m_gear, {}, [](const CGear& gear) {
    // False sorts before true, so equipped pieces lead. The minus applies before the remainder:
    // 1105 gives -5 and 1203 gives -3, so quality 5 comes before quality 3. The unique ID at the
    // end makes the order definite.
    return std::tuple(gear.GetPos() == 0, -gear.GetGearID() % 100, gear.GetGearID(), gear.GetProtoID());
  });
  m_counts.clear();
  for (const CGear& gear : m_gear) ++m_counts[gear.GetGearID()];
}

void CGearSystem::TakeList(const protocol::EquipmentList& list) {
  m_gear.clear();
  for (const protocol::ProEquipment& gear : list.equiplist()) m_gear.emplace_back(Held(gear));
  Sort();
  // A list without these fields leaves the earlier values as they are.
  if (list.has_godhero()) m_property.SetInt("GodHero", list.godhero());
  if (list.has_cellnum()) m_property.SetInt("CellNum", list.cellnum());
}

void CGearSystem::TakeUpdate(const protocol::EquipmentUpdate& update) {
  // Removing the old record first lets one path handle new, changed and lost pieces.
  std::erase_if(m_gear, [&](const CGear& gear) { return gear.GetProtoID() == update.equip().id(); });
  if (update.type() != EQUIPMENT_GONE) m_gear.emplace_back(Held(update.equip()));
  Sort();
}

std::vector<CGear> CGearSystem::GetGearListByPos(int position) const {
  std::vector<CGear> fitting;
  for (const CGear& gear : m_gear)
    if (gear.GetGearData().GetInt("Type") == TypeOfPosition(position)) fitting.push_back(gear);
  std::ranges::stable_partition(fitting, [=](const CGear& gear) { return gear.GetPos() == position; });
  return fitting;
}

int CGearSystem::GetGearCanWearCountByPos(int position) const {
  const int level = CAccountData::GetInstance().GetMyGodInfo().GetSubParam().GetInt("Level");
  return static_cast<int>(std::ranges::count_if(GetGearListByPos(position), [=](const CGear& gear) {
    return gear.GetPos() == 0 && gear.GetGearData().GetInt("LevelLimit") <= level;
  }));
}

static CGear FindFirst(const std::vector<CGear>& list, auto value, auto(CGear::*of)() const) {
  const auto gear = std::ranges::find(list, value, of);
  return gear == list.end() ? CGear() : *gear;
}
CGear CGearSystem::GetGearByPoS(int position) const {
  // Position 0 means "not equipped" and would match a piece that is in no position at all.
  return position > 0 ? FindFirst(m_gear, position, &CGear::GetPos) : CGear();
}
CGear CGearSystem::GetGearByProtoID(int64_t id) const { return FindFirst(m_gear, id, &CGear::GetProtoID); }
CGear CGearSystem::GetGearByGearID(int gearID) const { return FindFirst(m_gear, gearID, &CGear::GetGearID); }
int CGearSystem::GetGearCount(int gearID) const {
  const auto count = m_counts.find(gearID);
  return count == m_counts.end() ? 0 : count->second;
}

void CGearSystem::SetFilterBuff(int buffID) {
  // A buff stored twice would count twice in the rank of GetSortedGears.
  if (std::ranges::find(m_buffs, buffID) == m_buffs.end()) m_buffs.push_back(buffID);
}

std::vector<int> CGearSystem::GetSortedGears() const {
  return Filter([this](const DataRow& row) -> int {
    // Rank 0 leaves a row out, so without a chosen type the list is empty.
    if (row.GetInt("Quality") != m_quality || !m_types.contains(row.GetInt("Type"))) return 0;
    return m_buffs.empty() ? 1
                           : static_cast<int>(std::ranges::count_if(m_buffs, [&](int buff) { return HasBuff(row, buff); }));
  });
}

std::vector<int> CGearSystem::GetSuitSortedGears() const {
  return Filter(
      [this](const DataRow& row) { return row.GetInt("Quality") == m_suitQuality && row.GetInt("Suit") == m_suit; });
}

}  // namespace zgame
