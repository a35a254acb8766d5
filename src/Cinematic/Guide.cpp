/*
 * Holds what tutorial scripts need to ask about: guides that await confirmation, events that have
 * finished, and the last tap. Features write these records and scripts poll them; nothing here
 * calls a script back. An event stays finished until it is reset, while a tap is used up by the
 * first query that matches it. The server's answer that no monster is near is also handled here.
 */
#include "Cinematic/Guide.h"

#include "Cinematic/Lock.h"
#include "Cinematic/Script.h"
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "UISystem/Attention.h"
#include "UISystem/UIManager.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "gamestate/Gamelogic.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Widget.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "protobuf/login.pb.h"

using zgame::Node;
using zgame::WidgetKind;

namespace {
struct State {
  std::set<int> m_unFinishGuides;
  std::set<int> m_finishedEvents;
  bool m_hasNewTouch = false;
  int m_currTouchedTag = 0;
  std::string m_touchedPage;
} state;
}  // namespace

// ---- Guides that the server hasn't confirmed

const std::set<int>& Cinematic_Guide_GetUnFinishGuides() { return state.m_unFinishGuides; }
// The set is sorted, so this is the smallest ID: with 7 and 3 stored, it returns 3.
int Cinematic_Guide_GetUnFinishGuideID() { return state.m_unFinishGuides.empty() ? 0 : *state.m_unFinishGuides.begin(); }
void Cinematic_Guide_SetUnFinishGuideID(int guideID) {
  if (guideID) state.m_unFinishGuides.insert(guideID);
  else state.m_unFinishGuides.clear();
}
void Cinematic_Guide_Confirm(int guideID) { state.m_unFinishGuides.erase(guideID); }

// ---- Events and taps that scripts wait for

bool Cinematic_Guide_IsWaitingEvent(int event) {
  // Relies on the order of the enum. An event outside these two ends can't be finished or reset.
  if (event >= Cinematic_WaitingEvent_AutoZoomOver && event <= Cinematic_WaitingEvent_WorldHomeBtnClickSucc) return true;
  zgame::Log("Unknown waiting event: " + std::to_string(event));
  return false;
}

void Cinematic_Guide_RegisterWaitingEvents() { state.m_finishedEvents.clear(); }

bool Cinematic_Guide_FinishWaitingEvent(int event) {
  if (!Cinematic_Guide_IsWaitingEvent(event)) return false;
  state.m_finishedEvents.insert(event);
  return true;
}

bool Cinematic_Guide_ResetWaitingEvent(int event) {
  if (!Cinematic_Guide_IsWaitingEvent(event)) return false;
  state.m_finishedEvents.erase(event);
  return true;
}

bool Cinematic_Guide_CheckCinematicEventFinished(int event) {
  // An unknown event counts as finished, because it can never be recorded and a script would wait
  // for it forever.
  return !Cinematic_Guide_IsWaitingEvent(event) || state.m_finishedEvents.contains(event);
}

// Ignores sliders and the touch areas of actors.
void Cinematic_Guide_TouchendCall(int tag, int touchEvent, const Node& sender) {
  if (!sender || sender.getKind() == WidgetKind::Slider || sender.getKind() == WidgetKind::ActorTouch) return;
  // Tag and page are stored here because Cinematic_Guide_RemoveTouchFocus only sets the flag for a
  // new tap.
  state.m_currTouchedTag = tag;
  state.m_touchedPage = UI_PageOf(sender).getName();
  Cinematic_Guide_RemoveTouchFocus(sender);
}

void Cinematic_Guide_RemoveTouchFocus(const Node& sender) {
  Gamelogic_MainCityNoTouchTime(0);
  state.m_hasNewTouch = true;
  Cinematic_Guide_NoticeTouch(sender);
  sender.removeChildByTag(kFocusRing);
}

// A tap that doesn't match stays recorded, so a query for another control can still take it. After
// a match, the same query returns false until the next tap.
bool Cinematic_Guide_TakeTouchEnd(int tag, std::string_view page) {
  if (!state.m_hasNewTouch || state.m_currTouchedTag != tag) return false;
  if (!page.empty() && state.m_touchedPage != page) return false;
  Cinematic_Guide_ResetTouchEnd();
  return true;
}

// The page name stays, but has no effect: Cinematic_Guide_TakeTouchEnd checks the flag first.
void Cinematic_Guide_ResetTouchEnd() {
  state.m_hasNewTouch = false;
  state.m_currTouchedTag = 0;
}

namespace {
// If the server finds no monster near the city for a guide, the world map opens, where the player can look for one.
bool OnNoRebel(const protocol::CommonAckInfo& answer) {
  if (answer.code() != ErrorCode::ERROR_NEAR_NO_MATCH_REBEL) return false;
  UI_CloseAllPageLayerByZOrder();
  // Outside of the city, only the pages are closed and the state stays as it is.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) MainMenuBar_SwitchToWMState();
  Answered();
  return true;
}
}  // namespace

MODULE(Features, Guide) {
  state = {};
  Gamelogic_SetRunningGuide(false);
  Ack_On(GET_GUIDEMISSION_REBELPOS_REQ, OnNoRebel);
}
