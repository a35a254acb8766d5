/*
 * Sorts the rows of the guide data file into lookup tables, so that an event in the game can be
 * matched to a guide by its key. Guide_Filter_FilterGuide empties the tables and passes each row
 * to Add, which chooses the table by the row's type. Tables with one plain number as key are
 * described in kByNumber, which serves both filling and clearing; the others have their own case.
 * The tables are also emptied for a fresh game.
 */
#include "Cinematic/GuideTable.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "core/GameData.h"
#include "host/DataManager.h"
#include "host/Kept.h"

GuideOfBuilding g_Guide_Filter_tableBuilding, g_Guide_Filter_tableBuildingLvReached;
GuideOf g_Guide_Filter_tableTask, g_Guide_Filter_tableNext, g_Guide_Filter_tableSenate;
std::vector<int> g_Guide_Filter_tableNewbie;
GuideOf g_Guide_Filter_PVEBattle, g_Guide_Filter_FinishDungeon, g_Guide_Filter_DungeonResult;
std::map<int, std::vector<int>> g_Guide_Filter_MainCityBuildOK;
GuideOf g_Guide_Filter_HeroLvUpOK, g_Guide_Filter_ServerTrigger;
// std::less<> allows a lookup by a C string or a string view without building a std::string.
std::map<std::string, int, std::less<>> g_Guide_Filter_OpenPage;
GuideOf g_Guide_Filter_TaskBossFailed, g_Guide_Filter_AttackTaskEnemy, g_Guide_Filter_FinishTaskChapter,
    g_Guide_Filter_Custom;

namespace {
// Rows above this ID aren't read, so raise it when the data file grows.
constexpr int kLastRow = 64;

// A new type with a number as key needs only its table and a line here. Add and Clear both go
// through this list.
constexpr struct {
  int type;
  const char* column;
  GuideOf* guides;
} kByNumber[] = {
    {g_Guide_Filter_TypeTask, "INT_TaskID", &g_Guide_Filter_tableTask},
    {g_Guide_Filter_TypeNext, "INT_NextID", &g_Guide_Filter_tableNext},
    {g_Guide_Filter_TypeSenate, "INT_CityLv", &g_Guide_Filter_tableSenate},
    {g_Guide_Filter_TypePVEBattle, "INT_DungeonID", &g_Guide_Filter_PVEBattle},
    {g_Guide_Filter_TypeFinishDungeon, "INT_DungeonID", &g_Guide_Filter_FinishDungeon},
    {g_Guide_Filter_TypeDungeonResult, "INT_DungeonID", &g_Guide_Filter_DungeonResult},
    {g_Guide_Filter_TypeHeroUpLevel, "INT_HeroLv", &g_Guide_Filter_HeroLvUpOK},
    {g_Guide_Filter_TypeServerTrigger, "INT_ScriptID", &g_Guide_Filter_ServerTrigger},
    {g_Guide_Filter_TypeTaskBossFailed, "INT_DungeonID", &g_Guide_Filter_TaskBossFailed},
    {g_Guide_Filter_TypeAttackTaskEnemy, "INT_DungeonID", &g_Guide_Filter_AttackTaskEnemy},
    {g_Guide_Filter_TypeFinishTaskChapter, "INT_DungeonID", &g_Guide_Filter_FinishTaskChapter},
    {g_Guide_Filter_TypeCustom, "INT_BulidingType", &g_Guide_Filter_Custom},
};

void Add(const zgame::DataRow& row) {
  const int guide = row.GetInt("INT_ScriptID"), building = row.GetInt("INT_BulidingType");
  // A building type of 5 and a level of 3 give the key {5, 3}, so each level can have its own
  // guide.
  const std::pair reached{building, row.GetInt("INT_BulidingLv")};
  switch (const int type = row.GetInt("INT_Type")) {
    case g_Guide_Filter_TypeBuilding: g_Guide_Filter_tableBuilding[reached] = guide; break;
    case g_Guide_Filter_TypeBuildingLvReached: g_Guide_Filter_tableBuildingLvReached[reached] = guide; break;
    // This list and the one for finished buildings keep every guide in the order of the rows. In
    // the other tables, a later row with the same key replaces the earlier one.
    case g_Guide_Filter_TypeNewbie: g_Guide_Filter_tableNewbie.push_back(guide); break;
    case g_Guide_Filter_TypeMainCityBuildOK: g_Guide_Filter_MainCityBuildOK[building].push_back(guide); break;
    case g_Guide_Filter_TypeOpenPage: g_Guide_Filter_OpenPage[row.GetChar("STR_PageName")] = guide; break;
    // A task row with INT_TaskID 22 and INT_ScriptID 7 sets g_Guide_Filter_tableTask[22] to 7. A
    // type that isn't in the list is dropped without a message.
    default:
      for (const auto& table : kByNumber)
        if (table.type == type) (*table.guides)[row.GetInt(table.column)] = guide;
  }
}
}  // namespace

static void Clear() {
  g_Guide_Filter_tableBuilding.clear();
  g_Guide_Filter_tableBuildingLvReached.clear();
  g_Guide_Filter_tableNewbie.clear();
  g_Guide_Filter_MainCityBuildOK.clear();
  g_Guide_Filter_OpenPage.clear();
  for (const auto& table : kByNumber) table.guides->clear();
}
// Registers Clear during static initialization. The comma expression only supplies a value for the
// variable. It stands below the tables, so they exist by then.
static const bool clearsWithGame = (zgame::OnFreshGame(Clear), true);

void Guide_Filter_FilterGuide() {
  // Without this, a second call would add the same guides to the lists again.
  Clear();
  for (int id = 1; id <= kLastRow; ++id)
    if (const zgame::DataRow row = GetGameData(DataFileGuide, id)) Add(row);
}

bool Guide_IsRedTask(int questID) {
  // Must stay in ascending order, or the binary search misses entries.
  static constexpr int g_Guide_RedTaskIDs_RedTaskIDs[] = {
      1,   3,   22,  23,  24,  43,  64,  127, 130, 131, 148, 149, 169, 170, 171, 172, 173, 189, 192,  193,
      231, 232, 252, 273, 378, 400, 401, 402, 403, 445, 446, 447, 448, 449, 450, 451, 595, 788, 1036, 1041};
  return std::ranges::binary_search(g_Guide_RedTaskIDs_RedTaskIDs, questID);
}
