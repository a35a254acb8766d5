/*
 * Draws the commission's main page: the board of missions, the pane of the chosen mission and the
 * progress towards the next chest. EventUnion_Open leads to the results once the event is over;
 * otherwise Paint builds the page from Commission_Info. Touches either change `state` and refresh
 * the page or send an operation to the server. The mission data can change while the page or a
 * dialog is open, so callbacks keep a place and a mission id and look the mission up again instead
 * of holding a pointer.
 */
#include <algorithm>

#include "Enum/Cmd.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/KeptRows.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "core/GameData.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "event/quests/CommissionRecord.h"
#include "outside/Union.h"
#include "protobuf/event.pb.h"

using protocol::AllianceMissionInfo;

namespace {
constexpr char kPage[] = "UI/Event_union_task", kRandomPicture[] = "ui_icon_random.png";
constexpr int kOwn = -1;     // stands for the player's own mission; other values are positions on the board
constexpr int kOfficer = 4;  // the lowest alliance rank that can delete missions from the board
// Rows of the board that ShowCells takes out of the list and puts back on each repaint.
// EventUnion_Clear drops them at logout.
KeptRows rows(kPage, "Row");

struct State {
  // Either kOwn or the `pos` of a mission on the board, which isn't its index in the list.
  int m_chosen = kOwn;
  // Turns off the highlight on the chest button after its first use, until the module resets
  // `state`.
  bool m_hasSeenChests = false;
} state;

// For kOwn the result is never null, but its id is 0 if the player has no mission. A place that is
// no longer on the board gives nullptr. The pointer leads into the shared mission data, so use it
// at once and don't store it.
const Mission* Find(int place) {
  const AllianceMissionInfo& info = Commission_Info();
  if (place == kOwn) return &info.receive();
  const auto mission = std::ranges::find(info.list(), place, &Mission::pos);
  return mission == info.list().end() ? nullptr : &*mission;
}

bool MayBuy() { return Commission_Info().buyedcnt() <= GetConstInt("EventAlliance_QuantityNum", 99'999); }

// Calls `then` if the place still has this mission. The board may have changed while the dialog was open.
void RunIfUnchanged(int place, int id, const std::function<void(int pos)>& then) {
  // The place alone proves nothing, since another mission may have moved into it; hence the id is
  // compared as well. A place that is waiting for its refill is refused too.
  const Mission* mission = Find(place);
  // Passes on the mission's `pos` and not `place`, because `place` is -1 for the player's own
  // mission.
  if (mission && mission->id() == id && !mission->resettime()) then(mission->pos());
  else EventPage_Refresh(kCommission);
}
void Confirm(std::string_view question, const std::vector<TextValue>& values, Action yes) {
  MessageBox_Ask(GameTextStringReplaceTab(GetGameTextChar(question), values), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
                 std::move(yes));
}

void Choose(int place) {
  // Stores the new place and compares the old one in a single step, so touching the chosen cell
  // again causes no repaint.
  if (std::exchange(state.m_chosen, place) != place) EventPage_Refresh(kCommission);
}

// ---- The board

void ShowPictures(const Node& face, const Mission& mission, bool hidden) {
  UI_GetImageView(face, "Picture").loadTexture(hidden ? kRandomPicture : mission.pic());
  for (const auto& [control, picture] : {std::pair{"Small", mission.icon_small()}, {"Bottom", mission.icon_bottom()}}) {
    const ImageView image = UI_GetImageView(face, control);
    image.setVisible(!hidden && !picture.empty());
    image.loadTexture(picture);
  }
  Write(face, "Score", std::to_string(mission.score()));
}

void ShowCell(const Node& cell, int place, const Mission& mission) {
  // A cell shows one of three things: the countdown to a refill, the text for a player without a
  // mission, or the mission's face. Only the player's own cell can be empty in this way.
  const bool own = place == kOwn, refills = mission.resettime() > 0, empty = own && !mission.id();
  const Node face = UI_GetNode(cell, "Face"), refill = UI_GetNode(cell, "Refill");
  cell.setVisible(true);
  Show(cell, "Label", own);
  Say(cell, "Label", "LC_EVENT_Alliance_commission_1");
  Show(cell, "Empty", empty);
  Say(cell, "Empty", "LC_EVENT_Alliance_commission_8");
  Show(cell, "Chosen", place == state.m_chosen);
  OnTouch(cell, "Choose", [place] { Choose(place); });
  face.setVisible(!refills && !empty);
  refill.setVisible(refills);
  if (refills) {
    const bool isCounting = UI_ShowPeriod(refill, 0, mission.resettime(), "", Commission_AskSoon);
    // A refill time that has already passed starts no countdown, so the new missions are requested
    // here. Several such cells still cause one request, because Commission_AskSoon ignores further
    // calls during its second.
    if (!isCounting) Commission_AskSoon();
  }
  if (!face.isVisible()) return;
  // A random mission stays covered while it is on the board. Once it is the player's own, its real
  // pictures are shown.
  ShowPictures(face, mission, mission.random() == 1 && !own);
  Show(face, "Delete", !own && Union_GetRankAndTitle().rank >= kOfficer);
  OnTouch(face, "Delete", [place, id = mission.id()] {
    Confirm("LC_EVENT_Alliance_Commission_prompt", {},
            [=] { RunIfUnchanged(place, id, [](int pos) { Mission_Operate(AM_DELETE, pos); }); });
  });
}

void ShowCells(const ListView& list) {
  constexpr int kCells = 3;
  const auto& board = Commission_Info().list();
  list.removeAllItems();
  Layout row;
  // Index 0 is the player's own mission and index i is board[i - 1], hence the `<=`. With 7
  // missions on the board there are 8 cells; the last, i = 7, goes into row 7 / 3 + 1 = 3, at the
  // child with tag 7 % 3 + 1 = 2.
  for (int i = 0; i <= board.size(); ++i) {
    if (i % kCells == 0) list.pushBackCustomItem(row = rows.At(i / kCells + 1));
    const Node cell = row.getChildByTag(i % kCells + 1);
    i ? ShowCell(cell, board[i - 1].pos(), board[i - 1]) : ShowCell(cell, kOwn, Commission_Info().receive());
  }
}

// ---- The chosen mission

void SubmitOrAccept(int place, int id) {
  // One button serves two purposes, so the mission's current state decides. A finished mission is
  // handed in. Any other is accepted, at once if the player has attempts left; otherwise a dialog
  // first asks about the cost in diamonds, provided that MayBuy agrees. The acceptance goes
  // through RunIfUnchanged because of that dialog.
  const Mission* mission = Find(place);
  const AllianceMissionInfo& info = Commission_Info();
  if (!mission || mission->id() != id) return EventPage_Refresh(kCommission);
  if (Mission_IsFinished(*mission)) return Mission_Operate(AM_COMMIT, mission->pos());
  const auto receive = [=] { RunIfUnchanged(place, id, [](int pos) { Mission_Operate(AM_RECEIVE, pos); }); };
  if (info.leftcnt()) return receive();
  if (!MayBuy()) return Tip("LC_ALERT_ERROR_AM_MAX_BUY_CNT");
  Confirm("LC_EVENT_Alliance_commission_12", {info.costdiamond(), info.buyedcnt()}, receive);
}

// Shows the time left for a running mission. For a mission on the board, shows how much time the player would have.
void ShowTime(const Node& pane, const Mission& mission) {
  // Only an accepted mission has a deadline, so a deadline of 0 means that the full duration is
  // shown instead of a countdown.
  const bool finished = Mission_IsFinished(mission), runs = !finished && mission.deadline() > 0;
  const bool expired = runs && mission.deadline() <= GetCurrServerTime();
  const EventRecord event = Event_GetSimpleEventInfo(kCommission);
  const TextBMFont left = UI_GetTextBMFont(pane, "TimeLeft");
  Show(pane, "Expired", expired);
  Say(pane, "Expired", "LC_EVENT_Alliance_commission_9");
  left.setVisible(!finished && !expired);
  if (runs) {
    const int64_t deadline = mission.deadline();
    // The countdown stops at whichever comes first: with the event ending at 1000 and the deadline
    // at 1200, it runs to 1000. If the event is no longer in the list, the deadline alone counts.
    UI_ShowPeriod(pane, 0, event ? std::min(Event_Times(*event).ends, deadline) : deadline, "", Commission_AskSoon);
    return;
  }
  // The pane is reused for each chosen mission, so a countdown left from a running one has to stop
  // before the fixed text is written.
  left.stopTimer();
  left.setString(GetFormatTimeString(mission.lasttime() / 1000.0));
}

void ShowMission(const Node& pane, int place, const Mission& mission) {
  const double target = Mission_Target(mission);
  const bool finished = Mission_IsFinished(mission), runs = mission.deadline() > 0;
  // Covers the description and progress as well as the pictures, so that the pane doesn't give
  // away a random mission before it is accepted.
  const bool hidden = mission.random() == 1 && place != kOwn;
  ShowPictures(pane, mission, hidden);
  if (hidden) Say(pane, "Text", "LC_EVENT_Alliance_commission_random");
  else Say(pane, "Text", mission.desc(), {ToText(target)});
  // Points above the target are cut off in the text: 120 points for a target of 100 read 100/100.
  Write(pane, "Progress", ToText(std::min<double>(target, mission.curpoint())) + "/" + ToText(target));
  UI_GetLoadingBar(pane, "Done").setPercent(Percent(mission.curpoint(), target));
  for (const char* control : {"Progress", "Done"}) Show(pane, control, !hidden);
  Show(pane, "Unfinished", !finished);
  ShowTime(pane, mission);
  Show(pane, "GiveUp", runs && !finished);
  Say(pane, "GiveUp", "LC_COMMON_Delete");
  OnTouch(pane, "GiveUp", [] {
    Confirm("LC_EVENT_Alliance_Commission_personal", {}, [] {
      if (!EventUion_IsMissionFinish()) Mission_GiveUp();  // the mission may have been finished while the dialog was open
    });
  });
  // The exact opposite of the condition for GiveUp, so one of the two buttons is visible at any
  // time.
  Show(pane, "Act", finished || !runs);
  Say(pane, "Act", finished ? "LC_COMMON_Done" : "LC_ALLIANCE_alliance_applicationAndinvite5");
  // A player can hold one mission at a time, so missions on the board can't be accepted until the
  // own place is free.
  UI_GetButton(pane, "Act").setEnabled(place == kOwn || !Commission_Info().receive().id());
  OnTouch(pane, "Act", [place, id = mission.id()] { SubmitOrAccept(place, id); });
}

void ShowChosen(const Page& page) {
  const Mission* mission = Find(state.m_chosen);
  const bool none = !mission || !mission->id(), refills = mission && mission->resettime() > 0;
  const Node pane = UI_GetNode(page, "Mission");
  pane.setVisible(!none && !refills);
  Show(page, "NoMission", !pane.isVisible());
  // Used when there is no mission to show. A pending refill takes precedence; otherwise the text
  // depends on whether the player may still buy attempts.
  Say(page, "NoMission",
      refills    ? "LC_EVENT_Alliance_commission_Countdown"
      : MayBuy() ? "LC_EVENT_Alliance_commission_My_Task"
                 : "LC_EVENT_Alliance_commission_frequency");
  // A visible pane implies that `mission` isn't null, since a null mission sets `none` above.
  if (pane.isVisible()) ShowMission(pane, state.m_chosen, *mission);
}

// ---- The page

void ShowHead(const EventPage& page) {
  const AllianceMissionInfo& info = Commission_Info();
  Commission_ShowHelp(page);
  // Closes the page when the event ends. The next call of EventUnion_Open then leads to the
  // results.
  UI_ShowPeriod(UI_GetNode(page, "Ends"), 0, info.awardtime(), "LC_EVENT_Time_Activity_End",
                [] { UI_ClosePageLayerByName(kPage); });
  Say(page, "ChestsTitle", "LC_EVENT_Alliance_commission_2");
  const std::string level = Commission_LevelName(info.level());
  Write(page, "Level", level);
  Commission_ShowLevel(UI_GetNode(page, "Badge"), info.level());
  OnTouch(page, "LevelHelp",
          [level] { Util_ShowDescription(level, GetGameTextChar("LC_EVENT_Alliance_commission_intro_1")); });
  Write(page, "Joined", GetGameTextChar("LC_EVENT_Alliance_commission_3") + ":" + std::to_string(info.curjoin()));
  Write(page, "ChestCount", std::to_string(info.chestlv()));
  const bool full = info.curchestpoint() > info.chestpoint();
  Write(page, "ChestPoints",
        full ? GetGameTextChar("LC_ALLIANCE_Alliance_Tournament_Registration_12")
             : std::to_string(info.curchestpoint()) + "/" + std::to_string(info.chestpoint()));
  UI_GetLoadingBar(page, "ChestBar").setPercent(Percent(info.curchestpoint(), info.chestpoint()));
  const Node focus = UI_GetNode(page, "Focus");
  focus.setVisible(!state.m_hasSeenChests);
  if (focus.isVisible()) UI_LastingEffect(focus, "UI_Dungeon_Focus.bin");
  OnTouch(page, "Chests", [] {
    if (Commission_Info().reason()) return Tip("LC_EVENT_Alliance_commission_task_76");
    // Set before the refresh, so that the repaint already hides the highlight.
    state.m_hasSeenChests = true;
    EventPage_Refresh(kCommission);
    EventUnion_RequestRewardPage();
  });
  Commission_ShowRankButtons(page);
}

void Paint(const EventPage& page) {
  const AllianceMissionInfo& info = Commission_Info();
  // New missions can make the old choice meaningless, so it returns to the player's own mission.
  // Other causes, such as the refresh in Choose, must keep the choice, or no cell could ever be
  // selected.
  if (page.cause == kPageOpened || page.cause == ALLIANCE_MISSION_ACK) state.m_chosen = kOwn;
  ShowHead(page);
  // False if the player can't take part, or if the event is no longer in the list.
  const bool plays = !info.reason() && Event_HasEventByType(kCommission);
  Show(page, "Missions", plays);
  Show(page, "Notice", info.reason() != 0);
  Say(page, "Notice",
      info.reason() == AM_LIMIT_ALLIANCE ? "LC_EVENT_Unable_to_participate_in_activities"
                                         : "LC_EVENT_Alliance_commission_Insufficient_level");
  if (!plays) return;
  Write(page, "Left", GetGameTextChar("LC_EVENT_Alliance_commission_14") + std::to_string(info.leftcnt()));
  UI_GetButton(page, "Buy").setEnabled(MayBuy());
  UI_SetGray(UI_GetNode(page, "Buy"), !MayBuy());
  OnTouch(page, "Buy", [] {
    Confirm("LC_EVENT_Alliance_Commission_16", {Commission_Info().buycost(), Commission_Info().leftcnt()},
            [] { Mission_Operate(AM_BUY); });
  });
  ShowCells(UI_GetListView(page, "List"));
  ShowChosen(page);
}
}  // namespace

void EventUnion_Open() {
  // Tested first because Commission_IsOver compares the time with `awardtime` from the mission
  // data.
  if (!EventUnion_GetAllianceMission()) return;
  if (Commission_IsOver()) return EventUnion_RewardOpen();
  EventPage_Open(kPage, kCommission, Paint);
}
void EventUnion_Clear() { rows.Clear(); }

MODULE(Events, CommissionPage) {
  state = {};
  Logout_OnCleanUp(LogoutPlace::EventUnion, EventUnion_Clear);
}
