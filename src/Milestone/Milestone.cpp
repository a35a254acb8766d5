/*
 * Shows a kingdom's milestones on one page, with a bar to choose from, a description and two tasks
 * with rewards. The server's list is held in state, and the page is painted from it and from
 * m_CurrIndex, so a change of either is followed by Milestone_RefreshPage. Requests are kept as
 * pending, which lets the handlers tell an answer for the player, which may open a page, from an
 * update that only repaints. The same list decides which bubble floats over the building in the
 * city.
 */
#include "Milestone/Milestone.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "Enum/Task.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Waiting.h"
#include "event/Ranks.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/ListContents.h"
#include "host/OldSprite.h"
#include "outside/Harvest.h"
#include "protobuf/quest.pb.h"

namespace {
constexpr char kPage[] = "UI/Milestone";
constexpr Color kGray{150, 150, 150}, kGreen{80, 220, 80}, kRed{255, 80, 80}, kWhite{255, 255, 255};

struct State {
  // Replaced as a whole by HISTORY_QUEST_NTF, while HISTORY_QUEST_TASK_NTF replaces one milestone
  // within it.
  Held<protocol::HistoryQuestNtf> m_MilestoneInfo;
  Wanted m_openRequest, m_rankingRequest, m_claimRequest;
  int m_CurrIndex = 0;  // the visible milestone, starting at 1
} state;

using Milestone = protocol::HistoryQuestInfo;
const auto& Milestones() { return state.m_MilestoneInfo->questlist(); }
// At takes positions from 1, like m_CurrIndex. The index is 0 until ShowMilestone has chosen a
// milestone, so check that the page is open before calling this.
const Milestone& Current() { return At(Milestones(), state.m_CurrIndex); }

// FINISH means that the task is done but its reward hasn't been claimed; after that the status is
// AWARD. One such task out of the two is enough.
bool HasReward(const Milestone& milestone) {
  return milestone.taskinfo().status() == HISTORY_USER_TASK_STATUS_FINISH ||
         milestone.extaskinfo().status() == HISTORY_USER_TASK_STATUS_FINISH;
}
bool IsRunning(const Milestone& milestone) { return milestone.status() == HISTORY_SERVER_TASK_STATUS_RUNNING; }

// For a match in the third place, the distance from the beginning is 2, and the result is 3.
// Callers use the 0 as false.
int FirstOf(bool (*wanted)(const Milestone&)) {  // starts at 1; 0 if there is none
  const auto found = std::ranges::find_if(Milestones(), wanted);
  return found == Milestones().end() ? 0 : static_cast<int>(found - Milestones().begin()) + 1;
}

// ---- The list of all milestones

void ShowInView(const Page& page) {
  const ListView bars = UI_GetListView(page, "Milestones");
  bars.scrollToShow(bars.getItem(state.m_CurrIndex));
}

// The check of the range lets the Previous and Next buttons pass the index minus or plus 1 without
// looking at the ends. The page is refreshed before scrolling, because the refresh may create the
// entry to scroll to.
void ShowMilestone(int index) {
  if (index < 1 || index > Milestones().size()) return;
  state.m_CurrIndex = index;
  Milestone_RefreshPage();
  ShowInView(UI_GetPageLayerByName(kPage));
}

void PaintBar(const Node& bar, int index) {
  const int status = At(Milestones(), index).status();
  // An expired milestone looks the same in the bar as a finished one: checked, with a full line.
  const bool over = status == HISTORY_SERVER_TASK_STATUS_FINISH || status == HISTORY_SERVER_TASK_STATUS_EXPIRE;
  const Button open = UI_GetButton(bar, "Open");
  open.loadTextureNormal(status == HISTORY_SERVER_TASK_STATUS_RUNNING ? "ui_button_5_green.png" : "ui_button_5.png");
  open.setScale(index == state.m_CurrIndex ? 1.46 : 1);
  open.setTitleText(std::to_string(index));
  Show(open, "Lock", status == HISTORY_SERVER_TASK_STATUS_WAITE);
  Show(open, "Cover", status == HISTORY_SERVER_TASK_STATUS_WAITE);
  Show(open, "Check", over);
  UI_GetLoadingBar(bar, "Line").setPercent(over ? 100 : 0);
  // The index is captured by value, but the current one is read at the time of the touch. Unlike
  // ShowMilestone, this doesn't scroll, since the touched entry is already in view.
  open.addTouchEventListener([index] {
    if (index == state.m_CurrIndex) return;
    state.m_CurrIndex = index;
    Milestone_RefreshPage();
  });
}

// Refreshes the entries. Creates them again if a newer list has another number of milestones.
void PaintBars(const Page& page) {
  ListView bars = UI_GetListView(page, "Milestones");
  // The additional entry is the copy of Start at position 0. It makes the position of an entry
  // equal to the number of its milestone: with 26 milestones the list has 27 entries, and
  // getItem(26) is the last milestone. ShowInView relies on this too.
  if (bars.getItemsCount() != Milestones().size() + 1) {
    bars.removeAllItems();
    bars.pushBackCustomItem(UI_GetCloneLayout(UI_GetLayout(page, "Start")));
    for (int i = 0; i < Milestones().size(); ++i)
      bars.pushBackCustomItem(UI_GetCloneLayout(UI_GetLayout(page, "Milestone")));
  }
  for (int index = 1; index <= Milestones().size(); ++index) PaintBar(bars.getItem(index), index);
  Show(page, "Previous", state.m_CurrIndex > 1);
  Show(page, "Next", state.m_CurrIndex < Milestones().size());
}

// ---- The description of a milestone

constexpr int kCave = 2, kTitan = 5, kTemple = 8, kHero = 9;
// The number of the picture for each milestone from 1 to 26.
constexpr Numbered<int, 26> kPictures{
    {1, 3, 4, kCave, 6, 1, kCave, 3, kTitan, 4, 6, 7, 1, kCave, kTitan, kTemple, 4, 6, 1, 7, 4, kCave, 6, kHero, 10, 11}};

// The holder is emptied first because each refresh of the page comes here again, and the sprites
// would pile up.
void PlaySprite(const Node& picture, std::string_view animation) {
  const Node holder = UI_GetNode(picture, "Sprite");
  holder.removeAllChildren();
  zgame::COldSpriteInstance sprite = zgame::COldSpriteInstance::create("wild_tilebuilding.bsprite");
  holder.addChild(sprite);
  sprite.Play(animation, true);
}

// Tries Picture1, Picture2 and so on until a name isn't found, so the numbers on the page must
// have no gaps. Milestone 4, for example, has kCave in the table, which is 2: Picture2 becomes
// visible and plays its sprite, and the other pictures are hidden. The key is the ID of the
// milestone, not its position in the list.
void PaintPicture(const Node& display, int milestoneID) {
  const int shown = kPictures[milestoneID];
  for (int number = 1; const Node picture = UI_Find(display, "Picture" + std::to_string(number)); ++number) {
    picture.setVisible(number == shown);
    if (number != shown) continue;
    if (number == kCave) PlaySprite(picture, "Scorpion_Hole");
    if (number == kTemple) PlaySprite(picture, "Temple_Empty");
    if (number == kTitan) UI_GetImageView(picture, "Titan").loadTexture("Titan_hp_Horse.png");
    if (number == kHero) UI_GetImageView(picture, "Hero").loadTexture("ui_bust_Chapter.png");
  }
}

// An empty timeLabel hides both the label and the time.
struct StateLook {
  std::string_view text, timeLabel;
  Color color;
};
constexpr StateLook LookOf(int status) {
  switch (status) {
    case HISTORY_SERVER_TASK_STATUS_WAITE: return {"LC_EVENT_Golden_age_7", "LC_COMMON_HistoryQuset_StartTime", kGray};
    case HISTORY_SERVER_TASK_STATUS_RUNNING: return {"LC_QUEST_Quest_button3", "LC_EVENT_Time_Activity_End", kGreen};
    case HISTORY_SERVER_TASK_STATUS_FINISH: return {"LC_OTHER_Activity_time", "LC_COMMON_HistoryQuset_DoneTime", kGray};
    // Expired milestones come here: they share the text of finished ones but have no time to show.
    default: return {"LC_OTHER_Activity_time", "", kGray};
  }
}

void PaintState(const Node& display) {
  const int status = Current().status();
  const int64_t moment = Current().timestamp();
  const StateLook look = LookOf(status);
  Say(display, "State", look.text);
  UI_GetText(display, "State").setTextColor(look.color);
  Show(display, "TimeLabel", !look.timeLabel.empty());
  Show(display, "Time", !look.timeLabel.empty());
  Say(display, "TimeLabel", look.timeLabel);
  const TextBMFont time = UI_GetTextBMFont(display, "Time");
  // The same text serves every milestone. Without this, a countdown left from a running milestone
  // would go on and overwrite the date of a finished one.
  time.stopTimer();
  // The moment is the start of a waiting milestone and the end of a running one, so both count
  // down to it. A finished milestone shows it as a date instead, for which it is divided by 1000.
  if (status != HISTORY_SERVER_TASK_STATUS_FINISH) return time.startTimer(GetSecondsLeft(moment));
  time.setString(GetFormatTimeYMDHMString(moment / 1000, "d/m/y", false));
}

void PaintDisplay(const Page& page) {
  const Node display = UI_GetNode(page, "Display");
  const zgame::DataRow data = GetGameData(DataFileHistoryQuestGroup, Current().taskid());
  PaintPicture(display, Current().taskid());
  Say(display, "Description", data.GetChar("Desc"));
  Say(display, "More", data.GetChar("AddTips"));
  Show(display, "More", !data.GetChar("AddTips").empty());
  PaintState(display);
  Show(display, "Ranking", Current().rankingid() != 0);
  Say(display, "Ranking", "LC_EVENT_Alliance_commission_4");
  // The ID is copied when the page is painted, so the touch asks for the ranking of the milestone
  // on display. An ID of 0 means that there is no ranking, and the button is hidden.
  OnTouch(display, "Ranking", [id = Current().rankingid()] { Request(HISTORY_QUEST_RANK_REQ, id, state.m_rankingRequest); });
}

// ---- The tasks of a milestone

void ShowGoal(const Node& row, const protocol::HistoryTask& task) {
  // An expired task shows a red notice in place of its progress.
  const bool expired = task.status() == HISTORY_USER_TASK_STATUS_EXPIRE;
  Write(row, "Goal",
        expired ? GetGameTextChar("LC_EVENT_Daily_recharge_btn_4") : Short(task.score()) + "/" + Short(task.maxscore()));
  UI_GetText(row, "Goal").setTextColor(expired ? kRed : kWhite);
}

void AddTask(const Page& page, std::string_view title, const protocol::HistoryTask& task) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Tasks"), UI_GetNode(page, "Task"));
  const zgame::DataRow data = GetGameData(DataFileHistoryQuest, task.taskid());
  if (!data) return;
  Say(row, "Title", title);
  ShowGoal(row, task);
  // The parameters are separated by #, so 10#3 fills the description with the values 10 and 3.
  const std::vector<std::string> values = Split(data.GetChar("ClientParam"), '#');
  Say(row, "Description", data.GetChar("Desc"), {values.begin(), values.end()});
  UI_ShowFirstItems(UI_GetNode(row, "Items"), task.items(), {});
  // Only a finished task with an unclaimed reward is uncovered, glows and has the Claim button. A
  // claimed one is covered and marked as done; the others are just covered.
  const bool finished = task.status() == HISTORY_USER_TASK_STATUS_FINISH;
  Show(row, "Cover", !finished);
  Show(row, "Done", task.status() == HISTORY_USER_TASK_STATUS_AWARD);
  Show(row, "Claim", finished);
  Say(row, "Claim", "LC_QUEST_Quest_button1");
  OnTouch(row, "Claim", [id = task.taskid()] { Request(HISTORY_QUEST_AWARD_GET_REQ, id, state.m_claimRequest); });
  if (finished) UI_LastingEffect(UI_GetNode(row, "Glow"), "UI_Chronicle_Frame_Glow.bin");
}
}  // namespace

// ---- Pages

int Milestone_GetFloatingBubbleStatus() {
  if (FirstOf(HasReward)) return kMilestoneFinished;
  return FirstOf(IsRunning) ? kMilestoneRunning : kNoMilestone;
}

void Milestone_RequestInfo() {
  // While the player is on a server other than the home server, nothing is requested, and a tip
  // appears instead.
  if (GetAccountData().GetLocationServerID() != GetAccountData().GetHomeServerID())
    return Tip("LC_COMMON_HistoryQuset_Tip_1");
  Request(HISTORY_QUEST_OPEN_REQ, state.m_openRequest);
}

void Milestone_OpenMainPage() {
  // With an empty list there is no index that ShowMilestone would accept.
  if (Milestones().empty()) return;
  const Page page = UI_OpenFullPage(kPage, "LC_COMMON_HistoryQusetName");
  page.getTimeline().gotoFrameAndPlay(0, true);
  // Sent without m_openRequest, so the answer refreshes the page instead of opening it again.
  Outdated.on(page, [] { Packet_Cmd(HISTORY_QUEST_OPEN_REQ); });
  UI_HelpOnTouch(page, "Rules", "LC_EVENT_LuckyCard_Info_Title", "LC_COMMON_HistoryQuset_Tip");
  OnTouch(page, "Previous", [] { ShowMilestone(state.m_CurrIndex - 1); });
  OnTouch(page, "Next", [] { ShowMilestone(state.m_CurrIndex + 1); });
  const int reward = FirstOf(HasReward), running = FirstOf(IsRunning);
  // Prefers a milestone with a reward, then the running one. If neither exists, both are 0 and the
  // maximum gives 1, the first milestone.
  ShowMilestone(reward ? reward : std::max(running, 1));
}

void Milestone_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  // The order matters: Current needs a chosen index, which an open page provides. If the game data
  // has no row for the milestone, the page stays as it was.
  if (!page || !GetGameData(DataFileHistoryQuestGroup, Current().taskid())) return;
  PaintBars(page);
  PaintDisplay(page);
  const ListView tasks = UI_GetListView(page, "Tasks");
  SetContents(tasks, {state.m_CurrIndex});
  tasks.removeAllItems();
  AddTask(page, "LC_COMMON_HistoryQuset_1", Current().taskinfo());
  AddTask(page, "LC_COMMON_HistoryQuset_2", Current().extaskinfo());
}

void Milestone_OpenRankPage(const protocol::HistoryRankAck& ranking) {
  const bool power = ranking.rankingtype() == ENUM_RANKING_TYPE_POWER;
  Ranks_Open({GetGameTextChar(power ? "LC_COMMON_Alliance_rank_name_1" : "LC_COMMON_Alliance_rank_name_2"), ranking.infos(),
              true, power ? "LC_COMMON_Power" : "LC_COMMON_Alliance_rank_point"});
}

void Milestone_HISTORY_QUEST_NTF(Held<protocol::HistoryQuestNtf> milestones) {
  state.m_MilestoneInfo = milestones;
  // An update that the player didn't ask for must not open the page. With the page closed, the
  // refresh returns at once.
  Answered(state.m_openRequest) ? Milestone_OpenMainPage() : Milestone_RefreshPage();
}

void Milestone_HISTORY_QUEST_TASK_NTF(const Milestone& changed) {
  // Called only to settle the claim. Its result doesn't matter, as the change is stored whatever
  // caused it.
  Answered(state.m_claimRequest);
  auto& milestones = *state.m_MilestoneInfo.edit().mutable_questlist();
  // Looks for the ID, as the message has no position. A milestone that isn't in the list is
  // ignored, so the number of entries and m_CurrIndex stay valid.
  const auto held = std::ranges::find(milestones, changed.taskid(), &Milestone::taskid);
  if (held != milestones.end()) *held = changed;
  Milestone_RefreshPage();
}

void Milestone_HISTORY_QUEST_RANK_ACK(const protocol::HistoryRankAck& ranking) {
  // A ranking that nobody is waiting for is dropped.
  if (Answered(state.m_rankingRequest)) Milestone_OpenRankPage(ranking);
}

MODULE(Features, Milestone) {
  state = {};
  Bubble_On(MainCity_Type_Billboard, {.icon = "ui_button_Bubble_GetRewards.png",
                                      .tap = Harvest_Res_EventOpenMilestone,
                                      .when = [] { return Milestone_GetFloatingBubbleStatus() == kMilestoneFinished; },
                                      .place = 2});
  Bubble_On(MainCity_Type_Billboard, {.icon = "ui_button_Bubble_Chronicle.png",
                                      .tap = Harvest_Res_EventOpenMilestone,
                                      .when = [] { return Milestone_GetFloatingBubbleStatus() == kMilestoneRunning; },
                                      .place = 4});
  HANDLE(HISTORY_QUEST_NTF, Milestone_HISTORY_QUEST_NTF);
  HANDLE(HISTORY_QUEST_TASK_NTF, Milestone_HISTORY_QUEST_TASK_NTF);
  HANDLE(HISTORY_QUEST_RANK_ACK, Milestone_HISTORY_QUEST_RANK_ACK);
}
