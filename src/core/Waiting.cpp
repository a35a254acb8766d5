/*
 * Records which responses are pending and decides when the shared waiting page may close. Await
 * stores a Wait under the address of the caller's Wanted; an answer, a refusal or a lost
 * connection removes it. Locks are a second reason to keep the page open. There is one timer and
 * one timeout callback for all waits, and the latest WaitingConnnect_Start sets both.
 */
#include "core/Waiting.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "host/Actions.h"
#include "host/Clock.h"
#include "host/Kept.h"
#include "host/UIManager.h"
#include "host/calls.h"

namespace {
constexpr char kPage[] = "UI/Waiting_connect";
constexpr char kLostConnectionPage[] = "UI/ui_messageBoxHyperlink";

struct Wait {
  std::set<int> commands;
  bool covers = false;  // shows the spinner
};

struct State {
  // The keys are used to call IsAsked, so a Wanted must live at least as long as its entry here.
  std::map<const Wanted*, Wait> m_waits;  // by pending response
  int m_timeOutSchedule = 0;
  std::set<int> m_locks;
  Action m_onTimeOut;
  bool m_offerReconnect = false;
};
Kept<State> state;
Kept<std::map<int, Wanted*>> externalRequests;  // by command, see Await_Outside
}  // namespace

void WaitingConnnect_Start(double seconds, Waiting options) {
  // While the player is being told about the lost connection, no wait begins: neither lock nor
  // timer is set.
  if (GetUIManager().HasPageLayer(kLostConnectionPage)) return;
  if (options.lock) state->m_locks.insert(options.lock);
  state->m_onTimeOut = std::move(options.onTimeOut);
  state->m_offerReconnect = seconds >= 30 && !options.hidden;
  // Without this, the timer of an earlier, shorter wait would end the new one.
  RemoveSchedule(state->m_timeOutSchedule);
  state->m_timeOutSchedule = AddSchedule(WaitingConnnect_TimeOut, seconds, 0);

  zgame::Page page = GetUIManager().GetPageLayerByName(kPage);
  if (!page) {
    page = GetUIManager().CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderWaitingConnect);
    page.find("BGLayout").setTouchEnabled(true);
    zgame::PlayTimeline(page, true);
  }
  page.find("Spinner").setVisible(!options.hidden);
}

void WaitingConnnect_End(int lock) {
  // Start never stores 0, so the default argument releases no lock. With locks 1 and 2 held,
  // End(1) leaves the page open for 2.
  state->m_locks.erase(lock);
  if (!state->m_locks.empty()) return;
  for (auto& [wanted, wait] : state->m_waits) wait.covers = false;  // no request has a spinner now
  GetUIManager().ClosePageLayerByName(kPage);
  RemoveSchedule(state->m_timeOutSchedule);
}

void WaitingConnnect_Clear() { state->m_locks.clear(); }

void WaitingConnnect_TimeOut() {
  // The locks must go first, or WaitingConnnect_End would return early and leave the page open.
  WaitingConnnect_Clear();
  WaitingConnnect_End();
  // Cleared before the callback runs, because it may start another wait.
  const Action onTimeOut = std::exchange(state->m_onTimeOut, {});
  const bool offerReconnect = std::exchange(state->m_offerReconnect, false);
  if (onTimeOut) return onTimeOut();
  if (offerReconnect) Gamelogic_SocketClosed();
}

void Wanted::Ask(int command) {
  // Another request with the same Wanted extends the deadline for all its commands.
  m_until = zgame::DeviceTime() + 30000;
  state->m_waits[this].commands.insert(command);
}
// Both checks are needed: a refusal removes the entry but leaves m_until, and after the deadline
// the entry can still exist.
bool Wanted::IsAsked() const { return zgame::DeviceTime() < m_until && state->m_waits.contains(this); }
bool Wanted::Take() {
  const bool inTime = zgame::DeviceTime() < std::exchange(m_until, 0);
  // The entry is erased before `inTime` is checked, so a late response cleans up, too. A second
  // response finds no entry and gets false.
  return state->m_waits.erase(this) && inTime;
}

void Await(int command, Wanted& wanted, bool covers) {
  wanted.Ask(command);
  // A quiet request leaves `covers` unchanged, so the spinner of an earlier request with this
  // Wanted stays.
  if (!covers) return;
  WaitingConnnect_Start();
  state->m_waits[&wanted].covers = true;
}
void Request(int command, Wanted& wanted, bool covers) {
  // The wait starts before the packet is sent. Requests_Sent then finds it and doesn't mark a
  // quiet request as one with a spinner.
  Await(command, wanted, covers);
  Packet_Cmd(command);
}
void Request(int command, int64_t number, Wanted& wanted, bool covers) {
  Await(command, wanted, covers);
  Packet_Number(command, number);
}

namespace {
// A wait past its deadline no longer holds the spinner, even though its entry remains.
bool ShowsSpinner(const std::pair<const Wanted* const, Wait>& wait) { return wait.second.covers && wait.first->IsAsked(); }
}  // namespace

bool Answered() {
  if (std::ranges::any_of(state->m_waits, ShowsSpinner)) return false;
  // Must be determined before WaitingConnnect_End, which closes the page.
  const bool waited = state->m_locks.empty() && GetUIManager().HasPageLayer(kPage);
  WaitingConnnect_End();
  return waited;
}
bool Answered(Wanted& wanted) {
  const auto wait = state->m_waits.find(&wanted);
  // Must be read before Take, which erases the entry.
  const bool quiet = wait != state->m_waits.end() && !wait->second.covers;
  const bool waited = wanted.Take();
  if (!quiet) Answered();  // a request in the background has no spinner to close
  return waited;
}

void Await_Outside(int command, Wanted& wanted) { (*externalRequests)[command] = &wanted; }
void Requests_Sent(int command) {
  const auto found = externalRequests->find(command);
  const auto isOurs = [=](const auto& wait) { return wait.first->IsAsked() && wait.second.commands.contains(command); };
  // The command isn't registered with Await_Outside, or Await has already started the wait.
  if (found == externalRequests->end() || std::ranges::any_of(state->m_waits, isOurs)) return;
  found->second->Ask(command);
  // Doesn't open the page, but from now on Answered keeps an open one until this response arrives.
  state->m_waits[found->second].covers = true;
}

void Requests_Refused(int command) {
  // Compares before and after the removal, so that refusing a quiet request doesn't close a page
  // that is open for another reason.
  const bool covered = std::ranges::any_of(state->m_waits, ShowsSpinner);
  std::erase_if(state->m_waits, [=](const auto& wait) { return wait.second.commands.contains(command); });
  if (covered && std::ranges::none_of(state->m_waits, ShowsSpinner)) WaitingConnnect_End(command);
}
void Requests_Lost() { state->m_waits.clear(); }

MODULE(Core, Waiting) {
  Requests_Lost();  // the modules that waited are reset, too
  Logout_OnCleanUp(LogoutPlace::WaitingConnnect, WaitingConnnect_Clear);
}
