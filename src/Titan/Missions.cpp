/*
 * Keeps the server's last status of a titan's awakening and shows it as a page of missions or as a
 * countdown. Messages from the server change the shared state first and then refresh the parts of
 * the page, which do nothing while it is closed. Taps on a mission send a request, whose result
 * comes back through the same handlers. When the score reaches the total, an effect plays, then
 * the captain and the titan speak and the reward is shown. That chain works on its own copy of the
 * titan, because a new status can arrive in the meantime.
 */
#include "Titan/Missions.h"

#include "Cinematic/TextBox.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "Enum/Titan.h"
#include "SceneMap/map/MarchPage.h"
#include "Titan/Looks.h"
#include "Titan/MainPage.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "gamestate/TaskJump.h"
#include "gamestate/WorldMapState.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"
#include "protobuf/titan3.pb.h"

using protocol::TitanAwakenEvent;
using protocol::TitanAwakenEventInfo;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Titan_Tasks", kTimes[] = "UI/Titan_arrivaltime", kCaptain[] = "Chapter_Gorgo.png";

struct State {
  // The last status from the server. Between two of them, just the score is edited, by the answer
  // to a single mission.
  Held<TitanAwakenEventInfo> m_overview;
  std::vector<TitanAwakenEvent> m_missions;  // complete ones, then open ones, then future ones
  // The titan whose awakening is shown now, even if the server has already sent the next one.
  Held<TitanAwakenEventInfo> m_wakingTitan;
  // Set when the effect starts, so that later refreshes of the same complete titan don't start it
  // again. Cleared when the score is incomplete, when another titan comes or when the page is
  // closed during the effect.
  bool m_celebrated = false;
  // Claiming and replacing share this request, and each of the three handlers that can bring the
  // result marks it as answered.
  Wanted m_missionRequest;
} state;

// A total of 0 counts as incomplete. Otherwise an overview with 0 of 0 points would start the
// awakening.
bool IsComplete(const TitanAwakenEventInfo& overview) {
  return overview.totalscore() > 0 && overview.curscore() >= overview.totalscore();
}

// Replaces the whole list. The sort keys are 0 for complete, 1 for open and 2 for future missions:
// 3 of 3 gets 0, 1 of 3 gets 1. The refresh time is tested first, so a future mission gets 2
// whatever its rates are. The stable sort keeps the server's order within each group.
void SetMissions(const google::protobuf::RepeatedPtrField<TitanAwakenEvent>& missions) {
  state.m_missions.assign(missions.begin(), missions.end());
  std::ranges::stable_sort(state.m_missions, {}, [](const TitanAwakenEvent& mission) {
    return mission.refreshtime() > 0 ? 2 : mission.currate() >= mission.totalrate() ? 0 : 1;
  });
}

// The bonus can come from two sources: the end time in the overview, or else the period of the
// separate solo event, with both of its ends included.
bool HasEventBonus() {
  const int64_t now = GetCurrServerTime();
  if (now < state.m_overview->endtime()) return true;
  const EventRecord event = Event_GetSimpleEventInfo(SOLO_EVENT_NEW_TITAN);
  return event && Event_Times(*event).opens <= now && now <= Event_Times(*event).ends;
}

// The operation is TITAN_CHANGE_TASK to replace the mission or TITAN_GET_SCORE to claim its
// points. Nothing changes locally here; the page waits for the server's answer.
void RequestMission(const TitanAwakenEvent& mission, int operation) {
  protocol::TitanSingleEventReq request;
  request.set_taskid(mission.id());
  request.set_typeid_(mission.typeid_());
  request.set_opttype(operation);
  Request(TITAN_AWAKEN_SINGLE_TASK_REQ, request, state.m_missionRequest);
}

// The lambda holds its own copy of the mission, since a message can replace the list while the
// question is open.
void AskToReplace(const TitanAwakenEvent& mission) {
  MessageBox_Ask(GetGameTextChar("LC_COMMON_Titan_Awake_Quest_refresh"), "LC_COMMON_sever_restart_title", "LC_COMMON_Ok",
                 [=] { RequestMission(mission, TITAN_CHANGE_TASK); });
}

// The page closes first so that it doesn't cover the target. A command in "Jump" wins over
// "Jump2"; with neither, the tap just closes the page.
void GoToQuest(const DataRow& quest) {
  UI_ClosePageLayerByName(kPage);
  if (!quest.GetChar("Jump").empty()) return Util_JumpCmdStr(quest.GetChar("Jump"));
  if (quest.GetInt("Jump2") == 1) CommUIFunc_TitanTaskJump(quest);
}

// Shows the first item of the list and ignores further ones. The early return also protects
// bonus[0] when the quest has no event items.
void ShowBonus(const Node& panel, const DataRow& quest) {
  const auto bonus = GetItemList(quest.GetChar("EventItem"));
  const bool shown = !bonus.empty() && HasEventBonus();
  for (const char* part : {"BonusIcon", "BonusCount"}) Show(panel, part, shown);
  if (!shown) return;
  UI_GetImageView(panel, "BonusIcon").loadTexture(GetGameData(DataFileItem, bonus[0].id).GetChar("STR_PIC"));
  Write(panel, "BonusCount", std::to_string(bonus[0].count));
}

void AddMission(const Page& page, const TitanAwakenEvent& mission) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Missions"), UI_GetNode(page, "Row"));
  const DataRow quest = GetGameData(DataFileTitanAwakeQuest, mission.id());
  if (!quest) return;
  // The same two tests as in SetMissions, so the look of a row agrees with its place in the list.
  const bool later = mission.refreshtime() > 0, done = mission.currate() >= mission.totalrate();
  Show(row, "Later", later);
  Show(row, "Mission", !later);
  // A future mission shows the time until it opens and nothing else, so the buttons below are set
  // up for open and complete missions alone.
  if (later) return void(UI_ShowPeriod(UI_GetNode(row, "Later"), 0, mission.refreshtime(), "LC_EVENT_EVENT_Mobs"));
  const Node panel = UI_GetNode(row, "Mission");
  Say(panel, "TaskName", quest.GetChar("TaskName"), {mission.totalrate()});
  Write(
      panel, "Rate",
      GetGameTextChar("LC_EVENT_schedule") + std::to_string(mission.currate()) + "/" + std::to_string(mission.totalrate()));
  Write(panel, "Score", "+" + std::to_string(mission.score()));
  Show(panel, "Replace", mission.isrefresh());
  // The callbacks copy the mission, because SetMissions can replace the vector that the reference
  // points into while the row is still on screen.
  OnTouch(panel, "Replace", [=] { AskToReplace(mission); });
  // "Claim" and "Go" exclude each other: at 2 of 3 the player sees "Go", at 3 of 3 "Claim".
  Show(panel, "Claim", done);
  Say(panel, "Claim", "LC_QUEST_Quest_button1");
  OnTouch(panel, "Claim", [=] { RequestMission(mission, TITAN_GET_SCORE); });
  Show(panel, "Go", !done);
  Say(panel, "Go", "LC_MAP_coordinate_find_botton");
  OnTouch(panel, "Go", [=] { GoToQuest(quest); });
  ShowBonus(panel, quest);
}

void ShowCaptainSpeech(const char* textKey, Action atEnd = {}) {
  Cinematic_OpenTextBox({.texts = {textKey}, .image = kCaptain, .atEnd = std::move(atEnd)});
}

// Shows the titan's speech, then the items of the reward, if there are any.
void ShowTitanSpeech(const Held<TitanAwakenEventInfo>& overview) {
  // The number of the text is 7 plus the type of the reward. Type 1 gives
  // "LC_TUT_Titan_Awake_Tut8" and ends with the speech; type 2 gives "LC_TUT_Titan_Awake_Tut9" and
  // then shows the items.
  constexpr int kFirstText = 7, kNoItems = 1;
  const DataRow titan = GetGameData(DataFileTitanBase, overview->id());
  const int kind = overview->titanreward().rewardtype();
  Cinematic_OpenTextBox({.texts = {"LC_TUT_Titan_Awake_Tut" + std::to_string(kFirstText + kind)},
                         .image = titan.GetChar("Icon"),
                         .name = titan.GetChar("Name"),
                         .atEnd = [=] {
                           if (kind != kNoItems) RewardShowManager_ShowItemReward(overview->titanreward().items());
                         }});
}

// The old overview is needed until the move below: the comparisons of ID and status must come
// before it, or they would compare the new overview with itself. The refresh comes last, since it
// reads the new overview and missions and can start the effect.
void TitanTask_TITAN_AWAKEN_EVENT_ACK(Held<TitanAwakenEventInfo> overview) {
  Answered(state.m_missionRequest);  // after the last mission, this can be the only response
  if (!IsComplete(*overview) || overview->id() != state.m_overview->id()) state.m_celebrated = false;
  // After a change of status, open pages are out of date. But while the effect of an awakening plays, kPage stays open:
  // TitanTask_TriggerFinishTaskGuide closes it.
  if (overview->status() != state.m_overview->status()) UI_ClosePageLayerByName(kTimes);
  if (overview->status() != TITAN_AWAKEN && !state.m_wakingTitan) UI_ClosePageLayerByName(kPage);
  state.m_overview = std::move(overview);
  Titan_SetCurrAwakenTitanID(*state.m_overview);
  SetMissions(state.m_overview->titanevent());
  TitanTask_RefreshAwakenPage();
}
// Takes over the new score without touching the missions, which arrive in messages of their own.
// If these points complete the total, the last call starts the awakening.
void TitanTask_TITAN_AWAKEN_SINGLE_TASK_ACK(const protocol::TitanSingleEventAck& answer) {
  Answered(state.m_missionRequest);
  if (!state.m_overview) return;
  state.m_overview.edit().set_curscore(answer.curscore());
  TitanTask_RefreshProgressBar();
  TitanTask_RefreshTitanTaskState();
}
// Brings a complete new list of missions but no score, so the bar of points stays as it is.
void TitanTask_TITAN_AKAKEN_SINGLE_TASK_NTF(const protocol::TitanSingleEventNtf& missions) {
  Answered(state.m_missionRequest);
  SetMissions(missions.titaneventtask());
  TitanTask_RefreshTaskList();
}
void TitanTask_TITAN_MARCH_COMPLETE_NTF() { ShowCaptainSpeech("LC_TUT_Titan_Awake_Tut6"); }
}  // namespace

// Counts open and complete missions alike, since neither has a refresh time. The bubble over the
// library uses this as its condition; if all missions lie in the future, or there are none, it
// returns false.
bool TitanTask_HasAvailableTask() {
  return std::ranges::any_of(state.m_missions, [](const TitanAwakenEvent& mission) { return mission.refreshtime() <= 0; });
}

// The status decides which page opens: a countdown for a marching or sleeping titan, the missions
// for an awakening. With any other status, nothing opens.
void TitanTask_OpenAwakenPage() {
  const TitanAwakenEventInfo& overview = *state.m_overview;
  if (overview.status() == TITAN_MARCH) return TitanTask_ShowTitanMarchTimePage(kTitanMarches);
  if (overview.status() == TITAN_REFRESH) return TitanTask_ShowTitanMarchTimePage(kTitanSleeps);
  if (overview.status() != TITAN_AWAKEN) return;
  const Page page = UI_OpenAnew(kPage);
  // TitanTask_TriggerFinishTaskGuide empties m_wakingTitan before it closes the page, so after a
  // finished effect this listener finds nothing and m_celebrated stays set.
  UI_SetCloseListener(page, [] {  // closed during the effect: it must play again next time
    if (std::exchange(state.m_wakingTitan, {})) state.m_celebrated = false;
  });
  UI_CloseOnTouch(page, "Return");
  Say(page, "PageTitle", "LC_IAP_advertising_titan_text3");
  UI_HelpOnTouch(page, "Help", "LC_IAP_advertising_titan_text3", "LC_COMMON_Titan_Awake_Help");
  // Reads the overview at the time of the tap, so the box shows the current reward even if a new
  // status came after the page was opened.
  OnTouch(page, "Rewards", [] {
    Event_OpenAwardBoxByID(state.m_overview->titanreward().items(), GetGameTextChar("LC_COMMON_Titan_Awake_Rewards_Preview"),
                           "", 3);
  });
  // Must follow the close listener: with a complete score, this call already starts the effect,
  // and closing the page from then on has to reset the state.
  TitanTask_RefreshAwakenPage();
}

// The handler calls this after each new status, whether the page is open or not, hence the check
// for the page. The list and the bar are filled before the last call, which may start the effect.
void TitanTask_RefreshAwakenPage() {
  constexpr Color kShort{255, 88, 81}, kWhite{255, 255, 255};
  const Page page = UI_GetPageLayerByName(kPage);
  const TitanAwakenEventInfo& overview = *state.m_overview;
  const DataRow titan = GetGameData(DataFileTitanBase, overview.id());
  if (!page || !titan) return;
  Titan_PlayEffects(page, titan);
  UI_GetImageView(page, "Portrait").loadTexture(titan.GetChar("Icon"));
  Say(page, "TitanName", titan.GetChar("Name"));
  const bool limited = overview.dailylimit();
  Say(page, "RewardLine", limited ? "LC_COMMON_Titanpoints_MAX" : "LC_COMMON_Titan_Awake_Des1");
  UI_GetText(page, "RewardLine").setTextColor(limited ? kShort : kWhite);
  // The line is visible at the daily limit, in red, or for a reward of type 1, which has no items
  // to show.
  Show(page, "RewardLine", limited || overview.titanreward().rewardtype() == 1);
  TitanTask_RefreshProgressBar();
  TitanTask_RefreshTaskList();
  TitanTask_RefreshTitanTaskState();
}

void TitanTask_RefreshProgressBar() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const int64_t now = state.m_overview->curscore(), total = state.m_overview->totalscore();
  Write(page, "Points", std::to_string(now) + "/" + std::to_string(total));
  UI_GetLoadingBar(page, "PointsBar").setPercent(Percent(now, total));
}

// Builds the rows anew in the order that SetMissions left, rather than updating them one by one.
void TitanTask_RefreshTaskList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  UI_GetListView(page, "Missions").removeAllItems();
  for (const TitanAwakenEvent& mission : state.m_missions) AddMission(page, mission);
}

// Can be called after any change of the score: the flag makes sure that the effect starts once for
// a complete titan.
void TitanTask_RefreshTitanTaskState() {
  if (IsComplete(*state.m_overview) && !state.m_celebrated) TitanTask_ShowFinishParticle();
}

// Without the page, it returns before m_celebrated is set, so the effect is still due when the
// player opens the page.
void TitanTask_ShowFinishParticle() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  state.m_celebrated = true;
  // A copy, because the next status can overwrite the overview before the effect ends.
  state.m_wakingTitan = Held(*state.m_overview);
  UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_GoldenAge_flash.bin")
      .AddParticleEndEvent(NAME(TitanTask_TriggerFinishTaskGuide));
}

// Runs at the end of the effect. It takes the titan out of the state first and then closes the
// page, so that the close listener doesn't see an interrupted effect. The speeches follow one
// another through callbacks, which hold the titan themselves.
void TitanTask_TriggerFinishTaskGuide() {
  const Held<TitanAwakenEventInfo> woken = std::exchange(state.m_wakingTitan, {});
  UI_ClosePageLayerByName(kPage);
  if (GetGameData(DataFileTitanBase, woken->id()))
    ShowCaptainSpeech("LC_TUT_Titan_Awake_Tut7", [=] { ShowTitanSpeech(woken); });
}

// Takes kTitanMarches or kTitanSleeps. The first counts down to marchtime and its button leads to
// the titan on the map; the second counts down to waittime and its button closes the page.
void TitanTask_ShowTitanMarchTimePage(int what) {
  const bool marches = what == kTitanMarches;
  const TitanAwakenEventInfo& overview = *state.m_overview;
  const Page page = UI_OpenAnew(kTimes);
  Say(page, "PageTitle", marches ? "LC_COMMON_Rally_March" : "LC_COMMON_Titan_Awake_Countdown_CD_Title");
  Say(page, "Text", marches ? "LC_COMMON_Titan_Awake_Countdown_Des" : "LC_COMMON_Titan_Awake_Countdown_CD_Des");
  UI_ShowPeriod(page, 0, marches ? overview.marchtime() : overview.waittime());
  Say(page, "Confirm", marches ? "LC_COMMON_Position" : "LC_COMMON_Ok");
  OnTouch(page, "Confirm", [=] { marches ? TitanTask_FocusMarchTitan() : UI_ClosePageLayerByName(kTimes); });
}

void TitanTask_FocusMarchTitan() {
  const int army = state.m_overview->mapgroupid();
  if (!state.m_overview) return;
  // On the world map, the army's details open at once. From elsewhere, the game switches to the
  // map and opens them in its enter function, which keeps the army's ID by value.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) return GameLevel_OpenMapArmyDetail(army);
  MainMenuBar_SwitchToWMState();
  gamestate_worldmapstate_SetEnterFunc([=] { GameLevel_OpenMapArmyDetail(army); });
}

// Starts from an empty state, then connects the bubble over the library and the four messages of
// the server to the functions above.
MODULE(Features, TitanMissions) {
  state = {};
  Task_On(TaskBy::TitanType, 15, [] { UI_ClosePageLayerByName("UI/Titan_Tasks"); });
  Bubble_On(MainCity_Type_Library, {.icon = "ui_button_Bubble_Titan.png",
                                    .tap = TitanTask_OpenAwakenPage,
                                    .when = TitanTask_HasAvailableTask,
                                    .unbuilt = true});
  HANDLE(TITAN_AWAKEN_EVENT_ACK, TitanTask_TITAN_AWAKEN_EVENT_ACK);
  HANDLE(TITAN_AWAKEN_SINGLE_TASK_ACK, TitanTask_TITAN_AWAKEN_SINGLE_TASK_ACK);
  HANDLE(TITAN_AKAKEN_SINGLE_TASK_NTF, TitanTask_TITAN_AKAKEN_SINGLE_TASK_NTF);
  HANDLE(TITAN_MARCH_COMPLETE_NTF, TitanTask_TITAN_MARCH_COMPLETE_NTF);
}
