#pragma once
#include <functional>

namespace zgame {
class DataRow;
}

// Lead the player from a task to the place where he can do it: a building's menu, a page, the world map.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID = 0);  // RECOMMONTASK_FROM_...; 0: the one recommended now
void CommUIFunc_ChapterTaskJump(int missionID);
void CommUIFunc_TitanTaskJump(const zgame::DataRow& task);  // a task that awakens a titan

// The feature where a task can be done says in its module how the player gets there, by the number that the tasks' tables
// have for it:
//   Task_On(TaskBy::MissionClass, 801, Hero_Hall_OpenCanTrainHero);
enum class TaskBy { QuestParameter, QuestClass, MissionClass, TitanType };
enum class Campaign { Stays, Closes };  // its pages, on the way
struct TaskGoal {
  int param1 = 0, param2 = 0, param3 = 0;
};
void Task_On(TaskBy by, int number, std::function<void()> go, Campaign campaign = Campaign::Stays);
void Task_On(TaskBy by, int number, std::function<void(const TaskGoal&)> go, Campaign campaign = Campaign::Stays);
