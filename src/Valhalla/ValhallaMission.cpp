/*
 * Shows the tasks that earn points and lets the player claim their rewards. The hospital bubble
 * sends a request, and the answer reaches ValhallaMissionNtf, which stores and sorts the tasks and
 * then opens the page or repaints it. The page is painted from the stored message alone, so a tap
 * on Claim only sends a packet and leaves the row as it is until the next message.
 */
#include "Valhalla/ValhallaMission.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "Enum/Task.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "Valhalla/Valhalla.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/task3.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/Hospital_Valhalla_Task";

struct State {
  Held<protocol::SuperHostpitalTaskInfo> mTaskInfo;
  // Separates the answer to the player's tap from messages that come unasked: only the former may
  // open the page.
  Wanted m_openRequest;
} state;

void Go(const std::string& jump) {
  Util_JumpCmdStr(jump);
  UI_ClosePageLayerByName(kPage);
}

// The texts, the picture and the jump come from the data table, the numbers and the status from
// the server's message.
void AddTask(const Page& page, const protocol::SuperHostpitalTask& task) {
  const zgame::DataRow data = GetGameData(DataFileSuperHospitalTask, task.taskid());
  const Layout row = UI_AddRow(UI_GetListView(page, "Tasks"), UI_GetNode(page, "Row"));
  UI_GetImageView(row, "Icon").loadTexture(data.GetChar("Pic"));
  Write(row, "Points", std::to_string(task.point()));
  Write(row, "Progress", std::to_string(task.curval()) + "/" + std::to_string(task.maxval()));
  UI_GetLoadingBar(row, "Bar").setPercent(Percent(task.curval(), task.maxval()));
  Say(row, "Description", data.GetChar("Desc"), {data.GetChar("ClientParam")});
  const int status = task.status();
  Show(row, "Go", status == TASK_STATUS_RUNNING);
  Show(row, "Claim", status == TASK_STATUS_AVAILABLE);
  // AWARD means done here, just like FINISH; the status with a reward to claim is AVAILABLE.
  Show(row, "Done", status == TASK_STATUS_AWARD || status == TASK_STATUS_FINISH);
  Say(row, "Go", "LC_COMMON_Position");
  Say(row, "Claim", "LC_QUEST_Quest_button1");
  // Both handlers keep copies, because `data` ends with this function and the next message
  // replaces `task`.
  OnTouch(row, "Go", [jump = data.GetChar("Jump")] { Go(jump); });
  OnTouch(row, "Claim", [id = task.taskid()] { Packet_Number(SUPER_HOSPITAL_TASK_AWARD_REQ, id); });
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  // Messages also arrive while the page is closed. They stay in the state, and ValhallaMissionOpen
  // paints them later.
  if (!page) return;
  const protocol::SuperHostpitalTaskInfo& info = *state.mTaskInfo;
  UI_ShowPeriod(UI_GetNode(page, "Reset"), 0, info.refreshtime(), "LC_QUEST_Quest_reset");
  const Node top = UI_GetNode(page, "Top");
  Write(top, "Points", std::to_string(info.point()) + "/" + std::to_string(info.maxpoint()));
  UI_GetLoadingBar(top, "Bar").setPercent(Percent(info.point(), info.maxpoint()));
  // The rows are built anew on each call, so the old ones must go first or the tasks would appear
  // twice.
  UI_GetListView(page, "Tasks").removeAllItems();
  for (const protocol::SuperHostpitalTask& task : info.tasks()) AddTask(page, task);
}
}  // namespace

void ValhallaMissionOpenReq() { Request(SUPER_HOSPITAL_TASK_REQ, state.m_openRequest); }

bool ValhallaMissionHasRedPoint() {
  return std::ranges::any_of(state.mTaskInfo->tasks(),
                             [](const auto& task) { return task.status() == TASK_STATUS_AVAILABLE; });
}

void ValhallaMissionOpen() {
  const Page page = UI_OpenFullPage(kPage, "LC_COMMON_Super_Hospital_Title_7");
  UI_GetImageView(page, "Background").loadTexture("BG_sanctuary.png");
  UI_LastingEffect(UI_GetNode(page, "Effect"), "UI_gift.bin");
  OnTouch(page, "Shop", MainMenuBar_OpenDiamondShop);
  // Sent without m_openRequest, so that the answer only repaints the page and doesn't open it
  // again.
  Outdated.on(page, [] { Packet_Cmd(SUPER_HOSPITAL_TASK_REQ); });
  Paint();
}

void ValhallaMissionNtf(Held<protocol::SuperHostpitalTaskInfo> info) {
  state.mTaskInfo = info;
  auto& tasks = *state.mTaskInfo.edit().mutable_tasks();
  // Sorted by ID, so that the rows keep their order whatever order the server sends.
  std::sort(tasks.begin(), tasks.end(), [](const auto& one, const auto& other) { return one.taskid() < other.taskid(); });
  Valhalla_RefreshTopPanel();
  const bool opens = Answered(state.m_openRequest);
  if (opens && !UI_HasPageLayer(kPage)) return ValhallaMissionOpen();
  Paint();
}

MODULE(Features, ValhallaMission) {
  state = {};
  Bubble_On(MainCity_Type_Hospital,
            {.icon = "ui_button_Bubble_Godpower.png", .tap = ValhallaMissionOpenReq, .when = ValhallaMissionHasRedPoint});
  HANDLE(SUPER_HOSPITAL_TASK_NTF, ValhallaMissionNtf);
}
