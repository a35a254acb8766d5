#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "UISystem/NodeActions.h"
#include "UISystem/UI.h"
#include "core/Packet.h"
#include "generalbattle/ChapterPage.h"
#include "outside/MainMenuBar.h"
#include "outside/Task.h"
#include "outside/TaskJump.h"
#include "protobuf/quest.pb.h"

// What the campaign's page tells of the rest of the game: heroes that can grow, and the recommended task.

void generalbattle_DungeonPageRefreshGeneralRedPoint(const Page& page, bool shown) {
  if (!page) return;
  const Node point = UI_GetNode(page, "HeroesRed");
  point.setVisible(shown);
  point.setPosition(point.getLayoutPosition());
  CommonUIAction_FadeInMoveRepeatSimple(0.5, 1, 0, 10, point);
}

void generalbattle_DungeonPageTaskPanelRefresh() {
  const Page page = UI_GetPageLayerByName(kChapterPage);
  if (!page) return;
  const int task = MainMenuBar_GetRecommandTaskID();
  const Node panel = UI_GetNode(page, "Tasks");
  Write(panel, "TaskText", MainMenuBar_GetRecommandTaskText());
  Show(panel, "Task", task != 0);
  Say(panel, "Claim", "LC_QUEST_Quest_button1");
  Show(panel, "Claim", Task_NeedShowBillBoardFloat() == kTaskRewards);
  OnTouch(panel, "Task", [] { CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_DUNGEON_UI); });
  OnTouch(panel, "Claim", [task] {
    protocol::QuestGetRewardReqInfo request;
    request.set_id(task);
    Packet_Full(QUEST_GET_REWARD_REQ, request);
  });
  OnTouch(panel, "AllTasks", [] { Task_Detail_OpenSwitchDetailPage(); });
}
