/*
 * Fetches two alliance rankings with the same request and reply, and shows the own alliance's
 * score on the event page. The reply's type decides where it goes. Opening the event page asks for
 * just one row, since the own score comes along in myinfo, while the ranking pages ask for 100.
 * The count of the latest score request is kept in a global, because the reply handler needs it to
 * decide whether to store the ranking.
 */
#include "event/ranks/Dragon.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Tile.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/Points.h"
#include "event/festival/PackStore.h"
#include "event/ranks/DragonSpeed.h"
#include "event/ranks/PairedRanks.h"
#include "host/AccountData.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account2.pb.h"
#include "protobuf/event.pb.h"

// A count of 1 means that only the own score was wanted, and anything higher that the ranking is
// to be stored as well.
int g_dragonAllianceScoreCount = 1;

namespace {
constexpr int kRanks = 100;

struct State {
  int64_t m_allianceScore = 0;
  // One request object serves both lists, and a reply for either of them settles it.
  Wanted m_ranksRequest;
} state;

void AskForRanks(int list, int count) {
  protocol::CommonOneRankReq request;
  request.set_type(list);
  request.set_start(1);
  request.set_count(count);
  Request(DETAIL_RANKLIST_REQ, request, state.m_ranksRequest);
}

void GoToMap() {
  const int server = Util_GetDragonBattleServerID();
  if (!server) return Tip("LC_ALERT_playgame_not_open");
  // If the player already views the battle's server, switching to the map is enough. Otherwise the
  // jump goes to the royal city there. Server 0 was ruled out above.
  if (GetAccountData().GetCurrentViewServerID() == server) return MainMenuBar_SwitchToWMState();
  CommUIFunc_JumpToWorldMap(kRoyalCity, kRoyalCity, server);
}

void ShowAllianceScore(const Page& page) {
  // The first item is the standing, so Event_PaintPoints has to fill the list before this runs.
  // The score reads 0 until the first reply arrives.
  const Node standing = UI_GetListView(page, "List").getItem(0);
  Write(standing, "Alliance", GetGameTextChar("LC_EVENT_EVENT_title_point_alliance") + Short(state.m_allianceScore));
}

void Paint(const EventPage& page) {
  Event_PaintPoints(page);
  ShowAllianceScore(page);
  Show(page, "Go");
  Say(page, "Go", "LC_EVENT_FreeGoTo");
  OnTouch(page, "Go", GoToMap);
  OnTouch(page, "Ranks", [] { PairedRanks_Ask(SOLO_EVENT_DRAGON); });
  Say(page, "Rewards", "LC_COMMON_AllianceSpeed");
  OnTouch(page, "Rewards", Event_EventDragonSpeedAward_SendGetMsg);
  OnTouch(page, "Packs", [] { Event_GotoPacks(SOLO_EVENT_DRAGON, IAP_SPECIAL_EVENT_J); });
  // The reply refreshes the page and so leads back to Paint. Without the check for the opening,
  // each reply would cause the next request.
  if (page.cause == kPageOpened) Event_EventDragon_SendGetMsg(1);
}

// Converts a list of alliances into an event ranking.
EventRanking RankingOf(const protocol::OneRankList& list, int type) {
  protocol::ProEventRankListInfo ranking;
  ranking.set_eventtype(type);
  ranking.set_rank(list.myinfo().rank());
  // In this list, the score arrives in the power field.
  ranking.set_points(list.myinfo().power());
  ranking.set_serverid(list.myinfo().serverid());
  *ranking.mutable_infos() = list.list();
  // Works on the copied rows, so the received list stays unchanged. A row with an alliance ID uses
  // it as its user ID, and a row with ID 0 keeps the one it has.
  for (protocol::ProRankInfo& rank : *ranking.mutable_infos())
    if (rank.allianceid()) rank.set_userid(rank.allianceid());
  return EventRanking(ranking);
}

void StoreRanking(const protocol::OneRankList& list, int type) {
  Event_Keep(type, DETAIL_RANKLIST_ACK, &EventData::ranks, RankingOf(list, type));
}

void Event_DETAIL_RANKLIST_ACK(const protocol::OneRankList& list) {
  Answered(state.m_ranksRequest);
  if (list.type() == ALLIANCE_ATTACK_DRAGON_DAMAGE_REACH_RANK) return Event_DragonSpeed_SetRank1(list);
  // Other lists can arrive with the same reply and are ignored here, though Answered has already
  // been called for them.
  if (list.type() != ALLIANCE_DRAGON_SCORE) return;
  Event_EventDragon_AllianceScore(list);
  // The own score is updated in any case. A reply to a request for one row is not stored, so it
  // doesn't replace a ranking of 100 rows with a single one.
  if (g_dragonAllianceScoreCount > 1) Event_Dragon_KeepScores(list);
}
}  // namespace

const EventAsk AskDragonScores{DETAIL_RANKLIST_REQ, DETAIL_RANKLIST_ACK, [](int) { Event_EventDragon_SendGetMsg(kRanks); }};
const EventAsk AskDragonRace{DETAIL_RANKLIST_REQ, DETAIL_RANKLIST_ACK,
                             [](int) { Event_EventDragonSpeed_SendGetMsg(kRanks); }};

void Event_EventDragon_SendGetMsg(int count) {
  // Set before sending, so that the value is in place when the reply is handled.
  g_dragonAllianceScoreCount = count;
  AskForRanks(ALLIANCE_DRAGON_SCORE, count);
}
// Leaves the global count alone, because replies of this type are stored whatever their size.
void Event_EventDragonSpeed_SendGetMsg(int count) { AskForRanks(ALLIANCE_ATTACK_DRAGON_DAMAGE_REACH_RANK, count); }
void Event_EventDragonSpeedAward_SendGetMsg() {
  constexpr int kType = ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK;
  // The page opens through the callback, after both the details and the ranking have been
  // requested. Without the event, a tap does nothing.
  if (Event_HasEventByType(kType)) Event_Ask(kType, {AskDetail, AskDragonRace}, Event_EventDragonSpeedRankOpen);
}
void Event_EventDragon_AllianceScore(const protocol::OneRankList& list) {
  state.m_allianceScore = list.myinfo().power();
  EventPage_Refresh(SOLO_EVENT_DRAGON);
}
void Event_Dragon_KeepScores(const protocol::OneRankList& list) {
  StoreRanking(list, ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK);
}
void Event_DragonSpeed_SetRank1(const protocol::OneRankList& list) {
  StoreRanking(list, ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK);
}

MODULE(Events, Dragon) {
  state = {};
  // The count lives outside the state, so resetting the state doesn't cover it.
  g_dragonAllianceScoreCount = 1;
  Event_Is({SOLO_EVENT_DRAGON}, {.tooEarly = "LC_ALERT_playgame_not_open",
                                 .page = "UI/Event_Dragon_Integral",
                                 .paint = Paint,
                                 .showRanks = PairedRanks_Open});
  Event_Is({ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK}, {.asks = {AskDragonScores}, .open = PairedRanks_Open});
  HANDLE(DETAIL_RANKLIST_ACK, Event_DETAIL_RANKLIST_ACK);
}
