/*
 * Registers the event of gods against humans and paints its main page, with the points of both
 * sides above one tab for each side. The answer with both sides is kept in the state, and the
 * painters here and the gods' code read that one copy. It must therefore have arrived before
 * anything is painted or GodsVSHumans_Sides is called. The humans' tab is built here, while the
 * gods' tab is left to Event_GodsVSHumansRefresh2.
 */
#include "event/quests/GodsVSHumans.h"

#include <algorithm>
#include <cmath>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"

using protocol::ManAndGodAck;
using protocol::ManAndGodTask;

namespace {
constexpr int kType = SOLO_EVENT_MAN_AND_GOD;

struct State {
  Held<ManAndGodAck> m_sides;
} state;

// The target comes from the game data, while the progress comes from the server's task.
double TargetOf(const ManAndGodTask& task) {
  return ToNumber(GetGameData(DataFileManAndGodTaskData, task.taskid()).GetChar("Score"));
}

// Returns a short number without decimals, because there is little room: "1K" instead of "1.5K".
std::string Brief(double number) {
  std::string text = Short(number);
  const size_t point = text.find('.');
  // Cuts from the point to the first character that is not a digit, so a suffix survives: "1.9K"
  // becomes "1K", without rounding up. With no suffix, the count is larger than the rest of the
  // text, and erase stops at its end: "2.5" becomes "2".
  if (point != text.npos) text.erase(point, text.find_first_not_of("0123456789", point + 1) - point);
  return text;
}

// ---- The page

void ShowPoints(const Node& panel, const char* name, std::string_view title, int64_t points) {
  constexpr Color kFull{255, 255, 21}, kAhead{255, 106, 106};
  const int most = GetConstInt("Man_And_God_Highest");
  const std::string control = name;
  Say(panel, control + "Title", title);
  const Text text = UI_GetText(panel, control);
  text.setString(std::to_string(points));
  text.setTextColor(points >= most ? kFull : kAhead);
  // Rounding down keeps the bar from looking full too early: 99.9 percent is shown as 99.
  UI_GetLoadingBar(panel, control + "Bar").setPercent(std::floor(Percent(points, most)));
}

void PaintHumans(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Humans");
  Say(panel, "InfoTitle", "LC_EVENT_LuckyCard_Info_Title");
  Say(panel, "Info", "LC_EVENT_ManAndGod_Man_1");
  Say(panel, "GrandTitle", "LC_EVENT_ManAndGod_Man_2");
  UI_ShowFirstItems(panel, state.m_sides->bigrewards(), "");
  const SideTasks& tasks = state.m_sides->dailytasklist();
  // An empty task list also counts as done, because all_of is true when there is nothing to test.
  const bool done = std::ranges::all_of(tasks, [](const ManAndGodTask& task) { return task.curval() >= TargetOf(task); });
  Say(panel, "TasksTitle", "LC_EVENT_Bacchus_Festival_XXX");
  Say(panel, "TasksState", done ? "LC_EVENT_Golden_age_10" : "LC_EVENT_Bacchus_Festival_XXS");
  // Indexes start at 0, but the controls are named from Task1. Rows without a task are hidden by
  // GodsVSHumans_ShowTask.
  for (int place = 0; place < 3; ++place)
    GodsVSHumans_ShowTask(UI_GetNode(panel, "Task" + std::to_string(place + 1)), tasks, place);
  OnTouch(page, "Awards", Event_GodsVSHumansAwardOpenReq);
  GodsVSHumansRefreshPartice(page);
}

void PaintGods(const EventPage& page) {
  Event_GodsVSHumansRefresh2(page);
  OnTouch(page, "Awards", Event_GodsVSHumansTeamRewardsOpen);
  // The button and its glow are shared by both tabs. The glow stands for the humans' track, so it
  // is hidden here, and PaintHumans sets it again.
  Show(page, "Glow", false);
}

void Paint(const EventPage& page) {
  ShowPoints(page, "Man", "LC_EVENT_ManAndGod_1", state.m_sides->manpoint());
  ShowPoints(page, "God", "LC_EVENT_ManAndGod_2", state.m_sides->godpoint());
  EventTabs_Show(page, {{"LC_EVENT_ManAndGod_1", "Humans", PaintHumans}, {"LC_EVENT_ManAndGod_2", "Gods", PaintGods}});
}

const EventAsk kAskSides = AskFor(MAN_AND_GOD_REQ, MAN_AND_GOD_ACK);
}  // namespace

const ManAndGodAck& GodsVSHumans_Sides() { return *state.m_sides; }
void GodsVSHumans_Ask() {
  Event_Ask(kType, {kAskSides}, [] {});
}
void GodsVSHumans_ShowTask(const Node& row, const SideTasks& tasks, int place) {
  row.setVisible(place < tasks.size());
  if (place >= tasks.size()) return;
  const std::string target = Brief(TargetOf(tasks[place]));
  const zgame::DataRow data = GetGameData(DataFileManAndGodTaskData, tasks[place].taskid());
  Write(row, "Text", GameTextStringReplaceTab(GetGameTextChar(data.GetChar("Desc")), {target}));
  Write(row, "Progress", Brief(tasks[place].curval()) + "/" + target);
}

void Event_GodsVSHumansOpenAck(Held<ManAndGodAck> sides) {
  // Stored before the arrival is reported, so whatever that report sets off reads the new sides.
  state.m_sides = sides;
  Event_Came(kType, MAN_AND_GOD_ACK);
}

MODULE(Events, GodsVSHumans) {
  state = {};
  // The track's request is a global in another source file, and C++ does not fix the order in
  // which globals of different files are initialized, hence Later. kAskSides is defined above and
  // can be used directly. The reward check ignores the type and covers only the humans' track.
  Event_Is({kType}, {.asks = {Later(GodsVSHumans_AskTrack), kAskSides, Later(AskQuests)},
                     .page = "UI/Event_GodsVSHumans_Main",
                     .paint = Paint,
                     .hasReward = [](int) { return Event_GodsVSHumansHasReward(); }});
  HANDLE(MAN_AND_GOD_ACK, Event_GodsVSHumansOpenAck);
}
