#pragma once
#include <functional>

namespace zgame {
class DataRow;
}

// Jumps from a task to the place where the player can do it: a building's menu, a page or the world map. `origin` is
// RECOMMONTASK_FROM_..., and quest 0 is the recommended task.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID = 0);
void CommUIFunc_ChapterTaskJump(int missionID);
void CommUIFunc_TitanTaskJump(const zgame::DataRow& task);  // a task for awakening a titan

// Registers where the player can do a task. `number` identifies the task in the game tables. Call it in the MODULE of the
// feature:
//   Task_On(TaskBy::MissionClass, 801, Hero_Hall_OpenCanTrainHero);
enum class TaskBy { QuestParameter, QuestClass, MissionClass, TitanType };
enum class Campaign { Stays, Closes };  // whether the jump closes the pages of the campaign
struct TaskGoal {
  int param1 = 0, param2 = 0, param3 = 0;
};
void Task_On(TaskBy by, int number, std::function<void()> go, Campaign campaign = Campaign::Stays);
void Task_On(TaskBy by, int number, std::function<void(const TaskGoal&)> go, Campaign campaign = Campaign::Stays);
