#include "Enum/City.h"
#include "UISystem/NodeActions.h"
#include "UISystem/UI.h"
#include "gamestate/CityTasks.h"
#include "gamestate/TaskJump.h"
#include "generalbattle/ChapterPage.h"
#include "outside/MainMenuBar.h"
#include "outside/Task.h"

// Controls next to the map of the campaign: the red dot for heroes that can be improved, and a task.

void generalbattle_DungeonPageRefreshGeneralRedPoint(const Page& page, bool shown) {
  if (!page) return;
  const Node point = UI_GetNode(page, "HeroesRed");
  point.setVisible(shown);
  point.setPosition(point.getLayoutPosition());
  CommonUIAction_FadeInMoveRepeatSimple(0.5, 1, 0, 10, point);
}

// Shows a finished task until its reward is claimed, otherwise the recommended task.
void generalbattle_DungeonPageTaskPanelRefresh() {
  const Page page = UI_GetPageLayerByName(kChapterPage);
  if (!page) return;
  const int finished = CityTask_GetFinished(), task = finished ? finished : MainMenuBar_GetRecommandTaskID();
  const Node panel = UI_GetNode(page, "Tasks");
  Write(panel, "TaskText", CityTask_GetText(task));
  Show(panel, "Task", task != 0);
  Say(panel, "Claim", "LC_QUEST_Quest_button1");
  Show(panel, "Claim", finished != 0);
  OnTouch(panel, "Task", [finished] {
    if (finished) Task_Detail_OpenSwitchDetailPage();
    else CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_DUNGEON_UI);
  });
  OnTouch(panel, "Claim", [finished] { CityTask_Claim(finished); });
  OnTouch(panel, "AllTasks", [] { Task_Detail_OpenSwitchDetailPage(); });
}
