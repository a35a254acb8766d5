/*
 * Holds the player's titans and the table of all titans, and answers the other pages' questions
 * about them. Messages from the server store titans, update the repair timer in the city and then
 * raise Titans_Changed, so listeners find the new data. Queries combine a stored titan with its
 * table row, or make up a first-level one for a titan that the player lacks. The first list from
 * the server fills the catalogue; the split into titans that can be composed and others needs
 * Titan_InitNotOwnData as well.
 */
#include "Titan/Roster.h"

#include <map>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "Enum/Titan.h"
#include "ProgManager/Queues.h"
#include "Titan/Detail.h"
#include "Titan/NewCard.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/SoldierCamp.h"
#include "gamestate/Ways.h"
#include "outside/MainMenuBar.h"
#include "outside/SpeedUp.h"
#include "outside/TrainPage.h"
#include "protobuf/titan3.pb.h"

using protocol::BaseTitanInfo;
using zgame::DataRow;

// Raised after titans have been stored. Titan_SortOwnList doesn't raise it, so whoever sorts must
// refresh the display.
Changed Titans_Changed;

namespace {
struct State {
  std::map<int, DataRow> m_catalogue;
  // In the order of the last sort; titans that are new since then stand at the end.
  std::vector<Held<BaseTitanInfo>> m_own;
  std::set<int> m_ready;  // titans that could be composed when the lists were built
  // The first flag opens the titan system to the player. The second tells that m_ready has been
  // computed, as an empty set could also mean that no titan can be composed.
  bool m_listReceived = false, m_listsBuilt = false;
} state;

auto FindOwn(int id) {
  return std::ranges::find(state.m_own, id, [](const Held<BaseTitanInfo>& titan) { return titan->id(); });
}

// The quality is the "Type" of the titan's row in DataFileTitanBase.
DataRow LevelRow(int level, int quality) { return GetGameData(DataFileTitanLevelEXP, level, quality); }

// The price of a titan is the price of its first star.
bool HasPiecesFor(const DataRow& titan) {
  const auto cost = At(GetEntries(titan.GetChar("EnhanceCost")), 1);
  return Util_GetItemCount(titan.GetInt("PiecesID")) >= ToInt(At(cost, 2));
}

Titan MakeNotOwned(const DataRow& row) {
  Held<BaseTitanInfo> info = Titan_GenerateFakeData(row);
  BaseTitanInfo& titan = info.edit();
  titan.set_id(row.GetInt("ID"));
  titan.set_level(1);
  titan.set_starlv(1);
  // The power counts the skills that Titan_GenerateFakeData has put in; the full list from the row
  // replaces them afterwards, each skill at level 1.
  titan.set_power(Titan_CalculatePower(titan));
  titan.clear_skill();
  for (const std::string& skill : Split(row.GetChar("Titan_Skill"), '#')) {
    protocol::TitanSkillInfo& entry = *titan.add_skill();
    entry.set_skillid(ToInt(skill));
    entry.set_skilllv(1);
  }
  return {info, row};
}

// If the catalogue doesn't know the ID, the row is empty though the titan is owned. Callers that
// draw a titan therefore check the row.
Titan MakeOwn(const Held<BaseTitanInfo>& titan) { return {titan, Titan_GetStTitanData(titan->id()), true}; }

TitanList NotOwnedTitans(bool ready) {
  std::set<int> own;
  for (const auto& titan : state.m_own) own.insert(titan->id());
  TitanList list;
  // Before the lists are built, m_ready is empty and each missing titan would look as if it
  // couldn't be composed, so the result stays empty.
  if (!state.m_listsBuilt) return list;
  for (const auto& [id, row] : state.m_catalogue)
    if (!own.contains(id) && state.m_ready.contains(id) == ready) list.push_back(MakeNotOwned(row));
  return list;
}

// Replaces the titan with the same ID in its place or appends a new one. IDs thus stay unique and
// the sorted order is kept.
void Store(const BaseTitanInfo& titan) {
  const auto own = FindOwn(titan.id());
  if (own == state.m_own.end()) return state.m_own.push_back(Held(titan));
  *own = Held(titan);
}

// Updates the time of the repair above the building and on the page of speed-ups.
void ShowRepairInCity() {
  // Takes the first titan with a start time. If there is none, the old timer is removed, so that a
  // finished or cancelled repair doesn't keep running on the screen.
  const auto repaired = std::ranges::find_if(state.m_own, [](const auto& titan) { return titan->prog().progstart() > 0; });
  if (repaired == state.m_own.end()) {
    RemoveProgByType(enProgType_TitanRepair);
  } else {
    AddProgByType((*repaired)->prog().progstart(), (*repaired)->prog().progend(), enProgType_TitanRepair);
  }
  // Both displays follow the change of the timer, so that they are refreshed with its new times.
  SpeedUp_UpdateData();
  MainMenu_RefreshBuildProgressBar(MainCity_Type_TitanHospital);
}

// The server also sends the list after a lost connection. Each titan then replaces the stored one.
void Titan_TITAN_LIST_NTF(const protocol::ProTitanList& list) {
  // The catalogue is filled before the first titan is stored and announced, because listeners look
  // up the rows. Later lists keep it, and owned titans that such a list lacks stay stored too.
  if (!state.m_listReceived) Titan_InitTitanData();
  state.m_listReceived = true;
  for (const BaseTitanInfo& titan : list.list()) Store(titan);
  ShowRepairInCity();
  Titans_Changed();
}

void Titan_TITAN_INFO_NTF(const BaseTitanInfo& titan) {
  // The question must come before Store; afterwards the titan would count as owned and its card
  // would never appear.
  if (!Titan_GetOwnTitanData(titan.id())) Titan_ShowTitanCard(titan.id());
  Store(titan);
  ShowRepairInCity();
  MainMenuBar_RefreshTitanBtnState();
  Titans_Changed();
}
}  // namespace

// An owned titan and a made-up one have their info; a Titan without it falls back on its table
// row.
int Titan::id() const { return info ? info->id() : row.GetInt("ID"); }

bool Titan_IsSystemAvailable() { return state.m_listReceived; }

DataRow Titan_GetStTitanData(int titanId) {
  const auto found = state.m_catalogue.find(titanId);
  return found == state.m_catalogue.end() ? DataRow() : found->second;
}

Held<BaseTitanInfo> Titan_GetOwnTitanData(int titanId) {
  const auto own = FindOwn(titanId);
  return own == state.m_own.end() ? Held<BaseTitanInfo>() : *own;
}

// The player's own titan has priority. For one that is just in the catalogue, the result is made
// up with "own" false, and an unknown ID gives an empty Titan.
Titan Titan_Get(int titanId) {
  const DataRow row = Titan_GetStTitanData(titanId);
  if (const Held<BaseTitanInfo> own = Titan_GetOwnTitanData(titanId)) return MakeOwn(own);
  return row ? MakeNotOwned(row) : Titan();
}

TitanList Titan_GetOwnList() {
  TitanList list;
  std::ranges::transform(state.m_own, std::back_inserter(list), MakeOwn);
  return list;
}
TitanList Titan_GetReadyToComposeList() { return NotOwnedTitans(true); }
TitanList Titan_GetNotOwnList() {
  TitanList list = NotOwnedTitans(false);
  // Highest type first. The sort is stable, so titans of the same type keep the catalogue's order,
  // which goes by rising ID.
  std::ranges::stable_sort(list, std::greater(), [](const Titan& titan) { return titan.row.GetInt("Type"); });
  return list;
}
TitanList Titan_ListOf(int kind) {
  switch (kind) {
    case ENUM_TITAN_OWN: return Titan_GetOwnList();
    case ENUM_TITAN_NOTOWN: return Titan_GetNotOwnList();
    case ENUM_TITAN_READYTOCOMPOSE: return Titan_GetReadyToComposeList();
    default: return {};
  }
}
int Titan_GetOwnTitanCnt() { return static_cast<int>(state.m_own.size()); }
int Titan_GetReadyToComposeTitanCnt() { return static_cast<int>(Titan_GetReadyToComposeList().size()); }
int Titan_GetNotOwnTitanCnt() { return static_cast<int>(Titan_GetNotOwnList().size()); }

// Sorts the stored list itself, so later queries see the new order too. An unknown order gives
// each titan the value 0 and thus sorts by ID.
void Titan_SortOwnList(TitanOrder order) {
  const auto value = [=](const BaseTitanInfo& titan) -> int64_t {
    switch (order) {
      case TitanOrder::ByPower: return titan.power();
      case TitanOrder::ByQuality: return Titan_GetStTitanData(titan.id()).GetInt("Type");
      case TitanOrder::ByLevel: return titan.level();
      case TitanOrder::ByStars: return titan.starlv();
      default: return 0;
    }
  };
  // Negated values put the highest first while IDs still rise. Powers of 500 for ID 7, 900 for ID
  // 3 and 500 for ID 2 give the order 3, 2, 7. The entries hold the titans themselves, so m_own
  // can be overwritten in the loop below.
  std::vector<std::tuple<int64_t, int, Held<BaseTitanInfo>>> keyed;
  for (const auto& titan : state.m_own) keyed.emplace_back(-value(*titan), titan->id(), titan);
  std::ranges::sort(keyed, {}, [](const auto& entry) { return std::pair(std::get<0>(entry), std::get<1>(entry)); });
  for (size_t i = 0; i < keyed.size(); ++i) state.m_own[i] = std::get<2>(keyed[i]);
}

// The limit depends on level and quality and comes from the table, so a higher level can make a
// titan count as damaged without any loss of stamina.
int Titan_MostStamina(const Titan& titan) {
  return LevelRow(titan.info->level(), titan.row.GetInt("Type")).GetInt("Maxstamina");
}
static bool IsDamaged(const Titan& titan) { return titan.info->curstamina() < Titan_MostStamina(titan); }
TitanList Titan_GetRepairList() {
  TitanList list = Titan_GetOwnList();
  std::erase_if(list, std::not_fn(IsDamaged));
  return list;
}
bool Titan_HasRepairTitan() {
  return std::ranges::any_of(state.m_own, [](const auto& titan) { return IsDamaged(MakeOwn(titan)); });
}
bool Titan_HasRepairProg() {
  return std::ranges::any_of(state.m_own, [](const auto& titan) { return titan->prog().progstart() > 0; });
}

void Titan_UpdateTitanData(const BaseTitanInfo& titan) {
  Store(titan);
  Titans_Changed();
}

// Adds the power of level, star and skills and scales it by the share of stamina left. With 1000 +
// 300 + 200 = 1500 and 333 of 1000 stamina, 499.5 is rounded up to 500. Without stamina, a star
// row or a limit above 0, the power is 0, which also keeps the division valid.
int64_t Titan_CalculatePower(const BaseTitanInfo& titan) {
  const DataRow level = LevelRow(titan.level(), GetGameData(DataFileTitanBase, titan.id()).GetInt("Type"));
  const DataRow star = GetGameData(DataFileTitanStarBuff, titan.id(), titan.starlv());
  const int most = level.GetInt("Maxstamina");
  if (titan.curstamina() <= 0 || !star || most <= 0) return 0;
  int64_t sum = level.GetInt("Power") + star.GetInt("Power");
  for (const protocol::TitanSkillInfo& skill : titan.skill())
    sum += GetGameData(DataFileTitanskillAdvance, skill.skillid(), skill.skilllv()).GetInt("Power");
  return static_cast<int64_t>(std::ceil(static_cast<double>(titan.curstamina()) / most * static_cast<double>(sum)));
}

// Makes a titan at level 1 with one star and full stamina, or an empty result if a table row is
// missing.
Held<BaseTitanInfo> Titan_GenerateFakeData(const DataRow& row) {
  const DataRow level = LevelRow(1, row.GetInt("Type"));
  if (!row || !level) return {};
  BaseTitanInfo titan;
  titan.set_id(row.GetInt("ID"));
  titan.set_level(1);
  titan.set_starlv(1);
  titan.set_curstamina(level.GetInt("Maxstamina"));
  const std::vector<std::string> skills = Split(row.GetChar("Titan_Skill"), '#');
  // Always adds two skills. "101#102#103" gives 101 and 102 at level 1; fewer than two in the row
  // give two entries with ID and level 0, so skills[i] stays within the vector.
  for (size_t i = 0; i < 2; ++i) {
    protocol::TitanSkillInfo& skill = *titan.add_skill();
    skill.set_skillid(skills.size() > 1 ? ToInt(skills[i]) : 0);
    skill.set_skilllv(skills.size() > 1 ? 1 : 0);
  }
  return Held(titan);
}

void Titan_InitTitanData() {
  state.m_catalogue.clear();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTitanBase); ++i) {
    const DataRow row = GetDataManager().GetGameDataByIndex(DataFileTitanBase, i);
    state.m_catalogue[row.GetInt("ID")] = row;
  }
}
// Tests owned titans too; NotOwnedTitans leaves them out later. The set is a snapshot, so after a
// change in the number of pieces it needs another call.
void Titan_InitNotOwnData() {
  state.m_ready.clear();
  for (const auto& [id, row] : state.m_catalogue)
    if (HasPiecesFor(row)) state.m_ready.insert(id);
  state.m_listsBuilt = true;
}
void Titan_InitTitanDataAfterSecWaveMsg() {
  // Builds the lists the first time and leaves them alone on further calls, which just refresh the
  // button.
  if (!state.m_listsBuilt) Titan_InitNotOwnData();
  MainMenuBar_RefreshTitanBtnState();
}

void Titan_OpenDetailPageByID(int titanId) {
  if (Titan_Get(titanId).row) TitanDetail_OpenTitan(titanId);
}

// Closes the titan pages, which would cover the city, and then turns to the building. On the sea
// battle server, it gives a tip and leaves the pages open.
void Titan_LeaveFor(int buildingType) {
  if (Util_IsOnSeaBattleServer()) return Tip("LC_EVENT_Sea_Titan_tips");
  for (const char* page :
       {"UI/Titan_RepairImm", "UI/Titan_Repair", "UI/Titan_main", "UI/Titan_Detail", "UI/Hero_ItemSource"})
    UI_ClosePageLayerByName(page);
  Util_FocusMCBuildMenu(buildingType);
}

// Finds the camp that trains this type of soldier. If the camp isn't available, the player is led
// to its building instead of the page for training.
void Titan_Train(int soldierType) {
  const DataRow soldier = GetGameData(DataFileWarriorData, soldierType);
  if (!soldier) return;
  const int camp = SoldierCamp_Train_GetBuildingTypeByAttackType(soldier.GetInt("INT_AtkType"));
  if (!CheckMainCityBuildOK(camp)) return Titan_LeaveFor(camp);
  SoldierCamp_Train_OpenTrainPage(camp, soldier.GetInt("INT_Level"));
}

MODULE(Features, TitanRoster) {
  // Drops the titans and both flags, so the next list counts as the first one and fills the
  // catalogue again.
  state = {};
  HANDLE(TITAN_LIST_NTF, Titan_TITAN_LIST_NTF);
  HANDLE(TITAN_INFO_NTF, Titan_TITAN_INFO_NTF);
}
