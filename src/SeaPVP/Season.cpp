/*
 * Keeps the player's season of sea battles in memory and works out what the player can do in each
 * round. Messages from the server replace the stored season or patch single rounds; then the
 * rounds are sorted and the pages are told to redraw. Those pages read the season through the
 * getters and ask WayInto about a round. A full season has to come first, because patches are
 * dropped while nothing is stored. Signing up and queueing share one pending request, which is
 * cleared by its response or by an update addressed to the player.
 */
#include "SeaPVP/Season.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/RoundPage.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Time.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"
#include "outside/MainMenuBar.h"
#include "protobuf/common.pb.h"

using protocol::SeaPvPBattleEventInfo;
using protocol::SeaPvPSceneList;

namespace {
constexpr int64_t kMinute = 60'000, kQueueOpen = 2 * kMinute, kLetInUntil = 3 * kMinute;  // ms after the start of a round
enum { kNotQueued, kQueued, kLetIn };                                                     // values of OpType in a round

struct State {
  Held<SeaPvPBattleEventInfo> m_season;
  protocol::UserSignUpInfo m_queue;
  // Start of the announced round, in ms of server time. 0 keeps the button in the menu bar hidden,
  // as the present is long past 0 + kQueueOpen.
  int64_t m_announced = 0;
  Wanted m_signUpRequest;
} state;

// Sorts before it notifies, so that listeners already read the rounds in their final order.
void RoundsChanged() {
  Event_SeaPVP_CompareRounds();
  Event_Came(SERVER_EVENT_SEA_PVP, SEA_PVP_BATTLE_EVENT_UPDATE_NTF);
  Event_SeaPVP_EnterFightFieldRefresh();
}

// Applies an update for all players, but keeps the player's own values in the round.
void UpdateForAll(const SeaPvPSceneList& news) {
  // Rounds for other ranks must stay out of the stored season: Event_SeaPVP_GetMatchRank reads the
  // first round, so a foreign one could change its answer.
  if (news.rank() != Event_SeaPVP_GetMatchRank()) return;
  SeaPvPSceneList round = news;
  // A message for all players can't know what this player has done, so these three values come
  // from the stored round. An unknown round is returned with sceneid 0, and then the message is
  // stored as it is.
  if (const SeaPvPSceneList& held = Event_SeaPVP_GetRound(news.sceneid()); held.sceneid()) {
    round.set_isjoin(held.isjoin());
    round.set_issignup(held.issignup());
    round.set_optype(held.optype());
  }
  Event_SeaPVP_UpdateRound(round);
  RoundsChanged();
}
}  // namespace

// Decides by opentag first, then by issignup, then by optype. For a round that starts at 12:00,
// players who signed up can enter up to 12:02, others can queue before 12:02, and those let in
// from the queue can enter before 12:03. Afterwards the result is TooLate, with `until` at 0.
RoundWay WayInto(const SeaPvPSceneList& round) {
  const int64_t now = GetCurrServerTime(), begin = round.starttime();
  const auto open = [=](RoundWay::Way way, int64_t until, bool still) {
    return still ? RoundWay{way, until} : RoundWay{RoundWay::TooLate};
  };
  if (round.opentag() == SEA_PVP_BATTLE_STATUS_WAITING)
    return {round.issignup() ? RoundWay::SignedUp : RoundWay::SignUp, begin};
  if (round.opentag() != SEA_PVP_BATTLE_STATUS_FIGHTING) return {};
  // Comes before optype, so a player who signed up has the two minutes whatever optype says.
  if (round.issignup()) return open(RoundWay::Enter, begin + kQueueOpen, now <= begin + kQueueOpen);
  switch (round.optype()) {
    case kNotQueued: return open(RoundWay::Queue, begin + kQueueOpen, now < begin + kQueueOpen);
    // The clock isn't checked here: the player stays Queued even after `until`, up to an update
    // that changes optype or opentag.
    case kQueued: return {RoundWay::Queued, begin + kQueueOpen};
    case kLetIn: return open(RoundWay::Enter, begin + kLetInUntil, now < begin + kLetInUntil);
    default: return {};
  }
}

// ---- The stored season

const Held<SeaPvPBattleEventInfo>& Event_SeaPVP_GetMsg() { return state.m_season; }
void Event_SeaPVP_SetMsg(Held<SeaPvPBattleEventInfo> season) { state.m_season = std::move(season); }

// Returns a reference into the stored season, so copy the round if it's needed after the next
// update. A round that isn't found has sceneid 0, which callers can test.
const SeaPvPSceneList& Event_SeaPVP_GetRound(int roundID) {
  const auto& rounds = state.m_season->scenelist();
  const auto round = std::ranges::find(rounds, roundID, &SeaPvPSceneList::sceneid);
  return round == rounds.end() ? SeaPvPSceneList::default_instance() : *round;
}
// Replaces the round with the same sceneid or appends it. A new round lands at the end whatever
// its start, so call Event_SeaPVP_CompareRounds afterwards.
void Event_SeaPVP_UpdateRound(const SeaPvPSceneList& round) {
  if (!state.m_season) return;
  auto& rounds = *state.m_season.edit().mutable_scenelist();
  const auto held = std::ranges::find(rounds, round.sceneid(), &SeaPvPSceneList::sceneid);
  if (held == rounds.end()) *rounds.Add() = round;
  else *held = round;
}
void Event_SeaPVP_CompareRounds() {
  if (!state.m_season) return;
  // The sceneid decides between rounds with the same start, so their order is the same after each
  // sort.
  std::ranges::sort(*state.m_season.edit().mutable_scenelist(), {},
                    [](const SeaPvPSceneList& round) { return std::pair(round.starttime(), round.sceneid()); });
}

// Prefers the rank of the first round to the season's own rank, so the two can differ;
// Event_SeaPVP_CanReport compares them. Without rounds it falls back to the season's rank, and
// without a season to 1.
int Event_SeaPVP_GetMatchRank() {
  if (!state.m_season) return 1;
  const auto& rounds = state.m_season->scenelist();
  return rounds.empty() ? state.m_season->rank() : rounds[0].rank();
}
const protocol::UserSignUpInfo& SeaQueue() { return state.m_queue; }
void SeaQueue_Ask(int operation, int roundID) {
  protocol::UserSignUpReq request;
  request.set_optype(operation);
  request.set_sceneid(roundID);
  Request(SEA_PVP_BATTLE_USER_SIGN_UP_REQ, request, state.m_signUpRequest);
}
int64_t Event_SeaPVP_GetCurrShowTipsRoundStartTime() { return state.m_announced; }
int64_t Event_SeaPVP_GetQueueTime() { return kQueueOpen; }

// ---- Conditions for the player

SeaEntry Event_SeaPVP_CanEnterFightField() {
  // Without a season the required army is unknown, so all conditions stay false.
  if (!state.m_season) return {};
  zgame::CAccountData& account = GetAccountData();
  SeaEntry entry;
  entry.noTroopsOut = !GetProgManager().GetProgDataCount(enProgType_March) && !account.GetMapGroupInfoLen();
  entry.enoughTroops = account.GetTroopInfo().GetTotalCityTroopsNum() >= state.m_season->mintotalarmy();
  entry.noFever = !MainMenuBarFunc_HasBattleFever();
  entry.all = entry.noTroopsOut && entry.enoughTroops && entry.noFever;
  return entry;
}
SeaSignUp Event_SeaPVP_CanReport() {
  const bool senate = GetSenateBuildLevel() >= kSeaSenate;
  // A season without rounds passes, because Event_SeaPVP_GetMatchRank then returns the season's
  // own rank.
  const bool rank = state.m_season && state.m_season->rank() == Event_SeaPVP_GetMatchRank();
  return {senate && rank, senate, rank};
}
bool Event_SeaPVP_IsSignedOneRound() {
  return std::ranges::any_of(state.m_season->scenelist(), [](const SeaPvPSceneList& round) {
    const RoundWay::Way way = WayInto(round).way;
    // A sign-up counts only before the start and while the player can still enter. The test of
    // issignup is needed too, as players let in from the queue also get Enter.
    return round.issignup() && (way == RoundWay::SignedUp || way == RoundWay::Enter);
  });
}

// ---- Messages from the server

// Receives the whole season. With isupdate, the message contains only the rounds that have changed.
void Event_SeaPVP_OnSEA_PVP_BATTLE_EVENT_ACK(Held<SeaPvPBattleEventInfo> season) {
  if (season->userid() != Util_GetAccountID()) return;
  if (season->isupdate()) {
    // Without a stored season, the few changed rounds would pass for the complete list.
    if (!state.m_season) return;
    for (const SeaPvPSceneList& round : season->scenelist()) Event_SeaPVP_UpdateRound(round);
    Event_SeaPVP_CompareRounds();
    // The merged list moves into the message, which then replaces the stored season. So the other
    // fields come from the message and unchanged rounds survive: five stored rounds and a message
    // with one of them still give five.
    season.edit().mutable_scenelist()->Swap(state.m_season.edit().mutable_scenelist());
  }
  Event_SeaPVP_SetMsg(std::move(season));
  Event_Came(SERVER_EVENT_SEA_PVP, SEA_PVP_BATTLE_EVENT_ACK);
  Event_SeaPVP_EnterFightFieldRefresh();
}

void Event_SeaPVP_OnMsgUpdateNtf(const protocol::SeaPvPBattleSceneInfo& news) {
  // A userid of 0 or less means news for all players. News for one account includes that player's
  // own values, so it's stored unchanged and also answers the pending request.
  if (news.userid() <= 0) return UpdateForAll(news.sceneinfo());
  if (news.userid() != Util_GetAccountID()) return;
  Answered(state.m_signUpRequest);
  Event_SeaPVP_UpdateRound(news.sceneinfo());
  RoundsChanged();
}

// If only the place in the queue has changed, a pending request is still waiting for its response.
void Event_SeaPVP_OnReportAndQueueNtfACK(const protocol::UserSignUpInfo& answer) {
  // Responses to signing up arrive here too. They must not overwrite the player's place in the
  // queue.
  const bool isQueue = answer.optype() == SEA_PVP_QUEUE || answer.optype() == SEA_PVP_LEAVE_QUEUE;
  if (isQueue) state.m_queue = answer;
  if (!isQueue || !answer.isupdate()) Answered(state.m_signUpRequest);
  Event_SeaPVP_EnterFightFieldRefresh();
}

void Event_SeaPVP_On_SEA_PVP_SCENE_PRE_NTF(const protocol::SingleInt64& start) {
  // Stored before the menu bar is refreshed, because the condition for showing its button reads
  // this value.
  state.m_announced = start.id();
  MainMenuBar_ResetSeaPVPShow();
  MainMenuBar_RefreshSeaPVPShortCut();
}

MODULE(Events, SeaPVP_Season) {
  state = {};
  MainMenuBar_OnTouch(MenuBar::kSeaRound, [] { Event_GotoByType(SERVER_EVENT_SEA_PVP); });
  // For an announced start at 12:00, the button is shown until 12:02, when nobody can queue any
  // more.
  MainMenuBar_ShowWhen(MenuBar::kSeaRound, [] { return GetCurrServerTime() < state.m_announced + kQueueOpen; });
  HANDLE(SEA_PVP_BATTLE_EVENT_ACK, Event_SeaPVP_OnSEA_PVP_BATTLE_EVENT_ACK);
  HANDLE(SEA_PVP_BATTLE_EVENT_UPDATE_NTF, Event_SeaPVP_OnMsgUpdateNtf);
  HANDLE(SEA_PVP_BATTLE_USER_SIGN_UP_ACK, Event_SeaPVP_OnReportAndQueueNtfACK);
  HANDLE(SEA_PVP_SCENE_PRE_NTF, Event_SeaPVP_On_SEA_PVP_SCENE_PRE_NTF);
}
