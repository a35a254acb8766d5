#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>

// The guides by what starts them, such as a task or a building's level. They come from the guide table. The values are guide
// IDs.
using GuideOf = std::map<int, int>;
using GuideOfBuilding = std::map<std::pair<int, int>, int>;  // by building type and level

extern GuideOfBuilding g_Guide_Filter_tableBuilding, g_Guide_Filter_tableBuildingLvReached;
extern GuideOf g_Guide_Filter_tableTask;             // by recommended task
extern GuideOf g_Guide_Filter_tableNext;             // by the guide that must be finished first
extern GuideOf g_Guide_Filter_tableSenate;           // by senate level
extern std::vector<int> g_Guide_Filter_tableNewbie;  // for new players, in the order of the table
extern GuideOf g_Guide_Filter_PVEBattle, g_Guide_Filter_FinishDungeon, g_Guide_Filter_DungeonResult;  // by stage
extern std::map<int, std::vector<int>> g_Guide_Filter_MainCityBuildOK;  // by building type, in the order of the table
extern GuideOf g_Guide_Filter_HeroLvUpOK;                               // by hero level
extern GuideOf g_Guide_Filter_ServerTrigger;                            // by guide ID
extern std::map<std::string, int, std::less<>> g_Guide_Filter_OpenPage;
extern GuideOf g_Guide_Filter_TaskBossFailed;     // by chapter or by enemy
extern GuideOf g_Guide_Filter_AttackTaskEnemy;    // by enemy
extern GuideOf g_Guide_Filter_FinishTaskChapter;  // by chapter
extern GuideOf g_Guide_Filter_Custom;             // by g_Guide_Custom_Enum

void Guide_Filter_FilterGuide();  // fills the maps after the game tables are loaded

// Returns whether the menu bar shows the task with a red frame.
bool Guide_IsRedTask(int questID);
