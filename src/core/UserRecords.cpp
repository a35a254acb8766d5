/*
 * Keeps two JSON files of settings per player, and counts commands in memory. The setters for
 * formations and warnings change only the loaded content; the matching SaveData function writes it
 * to the file. Both go through UserRecord::Open, which notices a change of player. The command
 * counts start once the server time is known and reach a file only at the last save.
 */
#include "core/UserRecords.h"

#include <map>

#include "Enum/DataFile.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/RecordFile.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "host/Log.h"

using namespace zgame;

namespace {
// A JSON file of the current player. Each player has their own folder, so Open reads the file again after a change of
// player.
class UserRecord {
 public:
  explicit UserRecord(std::string file) : m_file(std::move(file)) {}

  // Reads only if the path has changed or there is no content yet, so a failed read is tried again
  // at the next call. After a change of player, the new content replaces the old, and changes that
  // weren't saved are lost.
  Cjson& Open() {
    const std::string path = AccountData_GetWritablePath(true).relative + m_file;
    if (path != m_path || !m_content) {
      m_content = ReadRecordFile(path);
      m_path = path;
    }
    return m_content;
  }
  // Writes to the path of the last Open, not to that of the current player. So the content returns
  // to the folder it came from, even if the player has changed since. Without content, nothing is
  // written.
  bool Save() const { return m_content && CZGUtils::WriteLocalFileTwice(m_content.toString(), m_path); }

 private:
  std::string m_file, m_path;
  Cjson m_content;
};

constexpr int kTimesPerMinute = 20;

struct State {
  UserRecord m_formations{"GameFormationRecordNew"};
  UserRecord m_warnings{"GameTowerRecord"};

  bool m_timeKnown = false;
  int64_t m_countingSince = 0;  // server time in ms; 0 before the count starts
  std::map<int, int> m_commandCounts;
} state;

// Returns the key of the record, such as 107 for formation 7, or 0 if the monster has no
// formation. The callers treat 0 as "no record".
int FormationKey(int monsterId) {
  const int formation = GetGameData(DataFileTypePVEEnemy, monsterId).GetInt("Formation");
  return formation > 0 ? 100 + formation : 0;
}

// `part` selects the member to list: heroes 12 and 15 give "12#15".
std::string Join(const SavedFormation& formation, int PlacedHero::*part) {
  std::string text;
  for (const PlacedHero& entry : formation) text += (text.empty() ? "" : "#") + std::to_string(entry.*part);
  return text;
}
std::vector<int> Numbers(std::string_view text) {
  std::vector<int> numbers;
  for (const std::string& part : Split(text, '#')) {
    // Skips empty parts, so that the text of an empty formation gives an empty list.
    if (!part.empty()) numbers.push_back(ToInt(part));
  }
  return numbers;
}
}  // namespace

bool GameFormationRecord_LoadData() { return static_cast<bool>(state.m_formations.Open()); }
std::string GameFormationRecord_GetConfByFormationID(int formationKey) {
  return state.m_formations.Open().GetValueStr(std::to_string(formationKey));
}
bool GameFormationRecord_SetConf(int formationKey, std::string_view value) {
  // Key 0 is refused, because it would mix all monsters without a formation in one record.
  if (!formationKey || !GameFormationRecord_LoadData()) return false;
  state.m_formations.Open().SetValueStr(std::to_string(formationKey), value);
  return true;
}
bool GameFormationRecord_SaveData() { return state.m_formations.Save(); }

SavedFormation GameFormationRecord_GetFormation(int monsterId) {
  const int key = FormationKey(monsterId);
  if (!key) return {};
  std::vector<std::string> parts = Split(GameFormationRecord_GetConfByFormationID(key), '_');
  // A record that isn't set has no second part. The resize adds it as an empty text, so that
  // parts[1] exists. "12#15_0#2" gives heroes 12 and 15 in slots 0 and 2.
  parts.resize(2);
  const std::vector<int> heroes = Numbers(parts[0]), slots = Numbers(parts[1]);
  SavedFormation formation;
  // If the lists differ in length, the surplus numbers have no partner and are dropped.
  for (size_t i = 0; i < std::min(heroes.size(), slots.size()); ++i) formation.push_back({heroes[i], slots[i]});
  return formation;
}
bool GameFormationRecord_SetFormation(int monsterId, const SavedFormation& formation) {
  const int key = FormationKey(monsterId);
  // An empty formation is stored as "_", which is read back as an empty one.
  return key &&
         GameFormationRecord_SetConf(key, Join(formation, &PlacedHero::hero) + "_" + Join(formation, &PlacedHero::slot));
}

bool GameTowerRecord_LoadData() { return static_cast<bool>(state.m_warnings.Open()); }
bool GameTowerRecord_IsWarningOpen(int warningType) {
  // While the file can't be read, even the titan's warning counts as on. Its different default
  // applies only to a readable file without an entry.
  if (!GameTowerRecord_LoadData()) return true;
  const Cjson& warnings = state.m_warnings.Open();
  const std::string key = std::to_string(warningType);
  if (!warnings.FindValue(key)) return warningType != g_Tower_Enemy_TitanAwark;
  return warnings.GetValueInt(key) != 0;
}
bool GameTowerRecord_SetWarningFlag(int warningType, bool open) {
  if (!GameTowerRecord_LoadData()) return false;
  state.m_warnings.Open().SetValueInt(std::to_string(warningType), open);
  return true;
}
bool GameTowerRecord_SaveData() {
  Log("GameTowerRecord_SaveData");
  return state.m_warnings.Save();
}

void GameCmdRecord_SetTimeSetted(bool known) { state.m_timeKnown = known; }

bool GameCmdRecord_LoadData() {
  // Later calls keep the first start time, so the average covers the whole count.
  if (!state.m_countingSince) state.m_countingSince = ServerTime();
  return true;
}
bool GameCmdRecord_AddCmdCnt(int command) {
  // The order matters: LoadData stores the start time, which must not happen before the server
  // time is known.
  if (!state.m_timeKnown || !GameCmdRecord_LoadData()) return false;
  ++state.m_commandCounts[command];
  return true;
}

// Must stay a strict comparison: sorting requires false for equal counts.
bool GameCmdRecord_CompsCnt(int count, int other) { return count > other; }

bool GameCmdRecord_SaveData(bool last) {
  if (!last || !state.m_countingSince) return false;
  const int64_t minutes = (ServerTime() - state.m_countingSince) / 60000;
  // Only whole minutes count: after 150 s the limit is 2 * 20 = 40, and a command with 39 is
  // dropped. In the first minute the limit is 0, and all commands are dropped.
  const int64_t limit = minutes * kTimesPerMinute;
  std::erase_if(state.m_commandCounts, [=](const auto& entry) { return limit <= 0 || entry.second < limit; });
  std::vector<std::pair<int, int>> kept(state.m_commandCounts.begin(), state.m_commandCounts.end());
  // Commands with equal counts stay in ascending order, as the map delivers them.
  std::ranges::stable_sort(kept, GameCmdRecord_CompsCnt, &std::pair<int, int>::second);

  Cjson counts = Cjson::Create();
  for (const auto& [command, count] : kept) counts.SetValueInt(std::to_string(command), count);
  counts.SetValueStr("NOTE",
                     "Over " + std::to_string(kTimesPerMinute) + " times Per 1 Min. Totle min = " + std::to_string(minutes));
  return CZGUtils::WriteLocalFile(counts.toString(), "GameCmdRecord");
}

// A new State also forgets the loaded files, so the next Open reads them again.
MODULE(Core, UserRecords) { state = {}; }
