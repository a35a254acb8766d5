#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>

// Which guide starts when: the rows of the guide table, sorted by what starts them.
using GuideOf = std::map<int, int>;
using GuideOfBuilding = std::map<std::pair<int, int>, int>;  // by its type and level

extern GuideOfBuilding g_Guide_Filter_tableBuilding, g_Guide_Filter_tableBuildingLvReached;
extern GuideOf g_Guide_Filter_tableTask;             // a recommended task
extern GuideOf g_Guide_Filter_tableNext;             // the guide before it
extern GuideOf g_Guide_Filter_tableSenate;           // a level of the senate
extern std::vector<int> g_Guide_Filter_tableNewbie;  // of a new player, in their order
extern GuideOf g_Guide_Filter_PVEBattle, g_Guide_Filter_FinishDungeon, g_Guide_Filter_DungeonResult;  // a stage
extern std::map<int, std::vector<int>> g_Guide_Filter_MainCityBuildOK;  // a type of building, in their order
extern GuideOf g_Guide_Filter_HeroLvUpOK;                               // a hero's level
extern GuideOf g_Guide_Filter_ServerTrigger;                            // the guide itself
extern std::map<std::string, int, std::less<>> g_Guide_Filter_OpenPage;
extern GuideOf g_Guide_Filter_TaskBossFailed;     // a chapter, or an enemy of one
extern GuideOf g_Guide_Filter_AttackTaskEnemy;    // the enemy
extern GuideOf g_Guide_Filter_FinishTaskChapter;  // the chapter
extern GuideOf g_Guide_Filter_Custom;             // g_Guide_Custom_Enum

void Guide_Filter_FilterGuide();  // after the tables were loaded

// Tasks that the menu bar frames in red
bool Guide_IsRedTask(int questID);
