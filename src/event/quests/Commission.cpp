/*
 * Holds the data of the alliance commission and the functions that its pages share. One message
 * brings the full information and is stored sorted; smaller messages then change only the player's
 * own mission in it. Each change refreshes the button in the main menu and is passed to the event
 * system under kCommission, so the pages hear of it there. Operations on missions send a request
 * and leave the data alone until the server's messages arrive.
 */
#include "event/quests/Commission.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/Task.h"
#include "UISystem/Description.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/Rewards.h"
#include "event/quests/CommissionRecord.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kName[] = "LC_EVENT_Alliance_commission_Name";
constexpr int kNotification = 1;  // AllianceMissionInfo::type if the message is a notification

struct State {
  Held<protocol::AllianceMissionInfo> m_info;
  int m_refreshSchedule = 0;  // the scheduled request for new data; 0 for none
  // Shared by all operations on missions, including giving one up. Each handler of their responses
  // ends this wait.
  Wanted m_operateRequest;
} state;

// The parameter is there for the list of requests in EventUnion_Req and isn't used.
void RequestInfo(int) { Packet_Full(ALLIANCE_MISSION_REQ, protocol::AllianceMissionReq()); }

void InfoChanged(int command) {
  MainMenuBar_RefreshZVZButton();
  Event_News(kCommission, command);
}
}  // namespace

const protocol::AllianceMissionInfo& Commission_Info() { return *state.m_info; }
// Changing the data through this tells nobody. The handlers below call InfoChanged afterwards.
protocol::AllianceMissionInfo& Commission_Edit() { return state.m_info.edit(); }
Held<protocol::AllianceMissionInfo> EventUnion_GetAllianceMission() { return state.m_info; }

// ---- Missions

double Mission_Target(const Mission& mission) {
  // The displayed condition serves as the unit: a condition of 5000 with a unit of 1000 gives a
  // target of 5. A unit of 0 counts as 1, which avoids dividing by zero.
  const double unit = ToNumber(mission.conditiondisplay());
  return mission.condition() / (unit ? unit : 1);
}
// An id of 0 means no mission. Without that test, an empty mission with 0 points and a target of 0
// would count as finished.
bool Mission_IsFinished(const Mission& mission) { return mission.id() && mission.curpoint() >= Mission_Target(mission); }

void Mission_Operate(int operation, int place) {
  protocol::AllianceMissionOperate request;
  request.set_optype(operation);
  request.set_pos(place);
  Request(OPERATE_ALLIANCE_MISSION_REQ, request, state.m_operateRequest);
}
void Mission_GiveUp() { Request(DELETE_OWN_ALLIANCE_MISSION_REQ, state.m_operateRequest); }

bool EventUion_IsMissionFinish() { return Mission_IsFinished(Commission_Info().receive()); }

// Returns whether the missions have ended and the player hasn't claimed the chests yet. Players who can't take part have no
// chests.
bool EventUnion_HasRedPoint() {
  const protocol::AllianceMissionInfo& info = Commission_Info();
  // The first test keeps the red point off until the information has arrived.
  return state.m_info && !info.reason() && info.cheststatus() != AWARD_RECEIVED && Commission_IsOver();
}

// ---- Functions that the pages share

void Commission_ShowHelp(const Page& page) {
  Say(page, "Title", kName);
  UI_HelpOnTouch(page, "Help", kName, "LC_EVENT_Alliance_commission__intro");
}

std::string Commission_LevelName(int level) {
  return GetGameTextChar("LC_EVENT_Alliance_commission_level_" + std::to_string(level));
}
void Commission_ShowLevel(const Node& badge, int level) {
  constexpr Color kLevels[] = {{224, 209, 190}, {119, 199, 108}, {74, 134, 245},
                               {197, 97, 239},  {247, 229, 105}, {228, 89, 89}};
  // Levels start at 1 and the array at 0. The clamp keeps others in range: level 0 gets the first
  // color and level 9 the sixth.
  badge.setColor(kLevels[std::clamp<int>(level, 1, std::size(kLevels)) - 1]);
}

void Commission_ShowRankButtons(const Page& page) {
  Say(page, "Alliances", "LC_EVENT_Alliance_commission_4");
  OnTouch(page, "Alliances", [] { EventUnion_ReqRank(ALLIANCE_RANK); });
  Say(page, "Rewards", "LC_EVENT_Alliance_commission_5");
  OnTouch(page, "Rewards", [] {
    // Reads the rewards when tapped, so they are those of the latest information.
    Event_AwardOpen(Commission_Info().rankrewards(), 0, GetGameTextChar("LC_EVENT_Alliance_Commission_Reward_prompt_3"));
  });
  Say(page, "Members", "LC_ALLIANCE_Member_Rank_title");
  OnTouch(page, "Members", [] { EventUnion_ReqRank(PERSON_RANK); });
  for (const char* button : {"Alliances", "Rewards", "Members"})
    UI_GetButton(page, button).setEnabled(!Commission_Info().reason());
}

// ---- Requests

void EventUnion_Req(const EventRecord& event) {
  // Too early, the player gets a notice and no request is sent. A missing event or a start time of
  // 0 skips this check.
  if (event && event->begintime() && GetCurrServerTime() < Event_Times(*event).opens)
    return Util_ShowDescription(GetGameTextChar("LC_POPBOX_Titile_Notice"),
                                GetGameTextChar("LC_EVENT_Alliance_commission_Not_Open"));
  Event_Ask(kCommission, {{ALLIANCE_MISSION_REQ, ALLIANCE_MISSION_ACK, RequestInfo}}, EventUnion_Open);
}

void Commission_AskSoon() {
  // Several calls during the delay lead to a single request.
  if (state.m_refreshSchedule) return;
  state.m_refreshSchedule = AddSchedule(
      [] {
        // Must be cleared when the request goes out, or the check above would block all later
        // ones.
        state.m_refreshSchedule = 0;
        RequestInfo(0);
      },
      1, 0);
}

// ---- Responses

void EventUnion_ALLIANCE_MISSION_ACK(Held<protocol::AllianceMissionInfo> info) {
  // Sorted by position before it is stored, so readers of the board needn't rely on the order in
  // the message.
  auto& board = *info.edit().mutable_list();
  std::sort(board.begin(), board.end(), [](const Mission& one, const Mission& other) { return one.pos() < other.pos(); });
  state.m_info = info;
  MainMenuBar_RefreshZVZButton();
  (info->type() == kNotification ? Event_News : Event_Came)(kCommission, ALLIANCE_MISSION_ACK);
}

void EventUnion_ALLIANCE_MISSION_UPDATE_NTF(const Mission& own) {
  // Comes before the check for data, so the wait ends even if there is nothing to update.
  Answered(state.m_operateRequest);
  if (!state.m_info) return;
  // Must be read before the mission is replaced. The tip appears only on the step to finished:
  // going from 4 to 5 of 5 shows it, and a later update of the finished mission doesn't.
  const bool wasFinished = EventUion_IsMissionFinish();
  *Commission_Edit().mutable_receive() = own;
  if (!wasFinished && EventUion_IsMissionFinish()) Tip("LC_EVENT_Alliance_commission_Reward_Interface_8");
  InfoChanged(ALLIANCE_MISSION_UPDATE_NTF);
}

void EventUnion_OPERATE_ALLIANCE_MISSION_ACK() { Answered(state.m_operateRequest); }

void EventUnion_DELETE_OWN_ALLIANCE_MISSION_ACK() {
  Answered(state.m_operateRequest);
  if (!state.m_info) return;
  // The cleared mission has the id 0, so it no longer counts as finished.
  Commission_Edit().clear_receive();
  InfoChanged(DELETE_OWN_ALLIANCE_MISSION_ACK);
}

MODULE(Events, Commission) {
  // Must come before the reset, which would lose the id and leave the scheduled request running.
  RemoveSchedule(state.m_refreshSchedule);
  state = {};
  // No requests are listed here, because EventUnion_Req checks the start time and then sends its
  // own.
  Event_Is({ALLIANCE_EVENT_MISSION, ALLIANCE_EVENT_MISSION_SHOW},
           {.asks = {},
            .open = [](int type) { EventUnion_Req(Event_GetSimpleEventInfo(type)); },
            .hasReward = [](int) { return EventUnion_HasRedPoint(); }});
  HANDLE(ALLIANCE_MISSION_ACK, EventUnion_ALLIANCE_MISSION_ACK);
  HANDLE(ALLIANCE_MISSION_UPDATE_NTF, EventUnion_ALLIANCE_MISSION_UPDATE_NTF);
  HANDLE(OPERATE_ALLIANCE_MISSION_ACK, EventUnion_OPERATE_ALLIANCE_MISSION_ACK);
  HANDLE(DELETE_OWN_ALLIANCE_MISSION_ACK, EventUnion_DELETE_OWN_ALLIANCE_MISSION_ACK);
}
