/*
 * Finds the first quest in table order that the account lists as available, words its goal, and
 * asks the server for its reward. The ID column links the static quest table to the account's own
 * quest list, and that same id is what the other two functions take.
 */
#include "gamestate/CityTasks.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Task.h"
#include "UISystem/BuildingLook.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "protobuf/quest.pb.h"

int CityTask_GetFinished() {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileQuest); ++i) {
    const int id = GetDataManager().GetGameDataByIndex(DataFileQuest, i).GetInt("ID");
    const zgame::CZGBaseData quest = GetAccountData().GetQuestListInfo().GetQuestByID(id);
    if (quest.GetSubParam().GetInt("Status") == TASK_STATUS_AVAILABLE) return id;
  }
  return 0;
}

std::string CityTask_GetText(int task) {
  const zgame::DataRow quest = GetGameData(DataFileQuest, task);
  if (!quest) return "";
  // For this kind of task, INT_Param1 is the building type and INT_Param2 the level to reach. With
  // a goal of 5, level 4 still gives the "To_Level" text, and level 5 gives "Has_Level".
  const int building = quest.GetInt("INT_Param1"), level = quest.GetInt("INT_Param2");
  return GameTextStringReplaceTab(
      GetGameTextChar(GetBuildLevel(building) < level ? "LC_QUEST_To_Level" : "LC_QUEST_Has_Level"),
      {CommUIFunc_GetCityBuildingNameByType(building), level});
}

void CityTask_Claim(int task) {
  protocol::QuestGetRewardReqInfo request;
  request.set_id(task);
  Packet_Full(QUEST_GET_REWARD_REQ, request);
}
