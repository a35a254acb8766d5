#include "core/Waiting.h"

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

struct State {
  int m_timeOutSchedule = 0;
  std::set<int> m_locks;
  Action m_onTimeOut;
  bool m_offerReconnect = false;
};
Kept<State> state;
}  // namespace

void WaitingConnnect_Start(double seconds, Waiting options) {
  if (GetUIManager().HasPageLayer(kLostConnectionPage)) return;
  if (options.lock) state->m_locks.insert(options.lock);
  state->m_onTimeOut = std::move(options.onTimeOut);
  state->m_offerReconnect = seconds >= 30 && !options.hidden;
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
  state->m_locks.erase(lock);
  if (!state->m_locks.empty()) return;
  GetUIManager().ClosePageLayerByName(kPage);
  RemoveSchedule(state->m_timeOutSchedule);
}

void WaitingConnnect_Clear() { state->m_locks.clear(); }

void WaitingConnnect_TimeOut() {
  GetUIManager().ClosePageLayerByName(kPage);
  RemoveSchedule(state->m_timeOutSchedule);
  state->m_locks.clear();
  // Forgotten first: the operation may try again and wait anew.
  const Action onTimeOut = std::exchange(state->m_onTimeOut, {});
  const bool offerReconnect = std::exchange(state->m_offerReconnect, false);
  if (onTimeOut) return onTimeOut();
  if (offerReconnect) Gamelogic_SocketClosed();
}

void Wanted::Ask() { m_until = zgame::DeviceTime() + 30000; }
bool Wanted::Take() { return zgame::DeviceTime() < std::exchange(m_until, 0); }

MODULE(Core, Waiting) { Logout_OnCleanUp(LogoutPlace::WaitingConnnect, WaitingConnnect_Clear); }
