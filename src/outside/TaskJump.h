#pragma once

namespace zgame {
class DataRow;
}

// Lead the player from a task to the place where he can do it: a building's menu, a page, the world map.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID = 0);  // RECOMMONTASK_FROM_...; 0: the one recommended now
void CommUIFunc_ChapterTaskJump(int missionID);
void CommUIFunc_TitanTaskJump(const zgame::DataRow& task);  // a task that awakens a titan
