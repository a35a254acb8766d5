/*
 * Answers requests for the ranking of one event, the scores of the servers, and past events. Each
 * answer is built anew: PointsIn, RankIn and RanksIn give the players' results, and fixed scores
 * for servers, named lords and alliances are added. For past events, SendPast either takes
 * AllianceRanks or removes the player from the players' ranks, and then has SendWeek add up the
 * week's points of the players in the same kingdom.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Leaders.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/task3.pb.h"

// The rankings of current and past events.
namespace practice {
namespace {
void SendRanks(Session& session, const protocol::EventRankListReqInfo& request) {
  protocol::ProEventRankListInfo ranks;
  ranks.set_eventtype(request.eventtype());
  ranks.set_eventid(request.eventid());
  ranks.set_serverid(request.reqseverid());
  ranks.set_points(PointsIn(*session.role, request.eventtype()));
  ranks.set_rank(RankIn(session, request.eventtype()));
  *ranks.mutable_infos() = RanksIn(session, request.eventtype());
  // This comes after the common fields are filled, so that an event's own function can use or
  // replace them.
  if (const auto complete = EventOf(request.eventtype()).ranks) complete(session, ranks);
  session.Send(EVENT_RANKLIST_ACK, ranks);
}

void SendServerScores(Session& session, const protocol::KvkTrainServerScoreReq& request) {
  protocol::KvkTrainServerList scores;
  for (const int server : World::kServers) {
    protocol::KvkTrainServerScore& score = *scores.add_serverscore();
    score.set_serverid(server);
    // The base gives even a server without players a score. One with id 2 would start at 1400, and
    // a player there with 50 points makes it 1450.
    score.set_totalscore(1200 + server * 100);
    for (const auto& [id, role] : session.practice.world.roles)
      if (role.user.homeserverid() == server) score.set_totalscore(score.totalscore() + PointsIn(role, request.type()));
  }
  session.Send(KVK_TRANING_SERVER_SCORE_ACK, scores);
}

int64_t PointsOfWeek(Session& session) {
  int64_t points = 0;
  const protocol::EventListInfo events = ListedEvents(session);
  for (const protocol::SimpleEventInfo& event : events.events())
    if (event.bigtype() != ALLIANCE_EVENT) points += PointsIn(*session.role, event.type());
  return points;
}

// Sends the ranking of the current week. The client opens it above the page of past events.
void SendWeek(Session& session) {
  constexpr std::string_view kNames[] = {"Kora",   "Milo",  "Thais",  "Leon",   "Phoebe", "Damon", "Iris",
                                         "Nikias", "Kleio", "Solon",  "Rhea",   "Lykos",  "Dora",  "Theron",
                                         "Zoe",    "Kreon", "Anthea", "Drakon", "Lydia"};
  const protocol::UserInfo& user = session.role->user;
  protocol::ProWeekEventRank week;
  // The rank stays unset here, because it is known only after sorting. The field for power carries
  // the points.
  const auto add = [&](int64_t id, std::string_view name, const std::string& alliance, int64_t points) {
    protocol::ProRankInfo& rank = *week.add_infos();
    rank.set_userid(id);
    rank.set_name(std::string(name));
    rank.set_alliance(alliance);
    rank.set_serverid(user.homeserverid());
    rank.set_power(points);
  };
  int64_t points = 3000;
  // The subtraction takes effect before the call, so the first name gets 2850 points and the
  // nineteenth gets 150. LordNamed must know each name, because the id and the alliance come from
  // it.
  for (const std::string_view name : kNames) add(LordNamed(name)->id, name, LordNamed(name)->abbreviation, points -= 150);
  for (const auto& [id, role] : session.practice.world.roles) {
    if (role.user.homeserverid() != user.homeserverid()) continue;
    // Players without points get no row. If the player who asks has none, myinfo stays unset.
    if (const int64_t own = PointsOfWeek(*session.practice.SessionOf(id)); own > 0)
      add(id, role.user.name(), role.user.alliance().abbr(), own);
  }
  // Equal points keep the order in which rows were added, so a player with 2850 points stands
  // below the first name.
  std::ranges::stable_sort(*week.mutable_infos(), std::greater(), &protocol::ProRankInfo::power);
  for (int i = 0; i < week.infos_size(); ++i) {
    // The rank must be set before the row is copied to myinfo, or the copy would lack it.
    week.mutable_infos(i)->set_rank(i + 1);
    if (week.infos(i).userid() == user.id()) *week.mutable_myinfo() = week.infos(i);
  }
  AddRankRewards(*week.mutable_rankrewards());
  session.Send(EVENT_WEEK_EVENT_RANK_ACK, week);
}

google::protobuf::RepeatedPtrField<protocol::ProRankInfo> AllianceRanks(const Session& session) {
  google::protobuf::RepeatedPtrField<protocol::ProRankInfo> ranks;
  constexpr int kAlliances = 4, kStep = 4200;
  for (int id = 1; id <= kAlliances; ++id) {
    const protocol::SimpleAlliance alliance = AllianceOf(id);
    protocol::ProRankInfo& rank = *ranks.Add();
    rank.set_userid(id);
    rank.set_name(alliance.name());
    rank.set_alliance(alliance.abbr());
    rank.set_serverid(session.role->user.homeserverid());
    rank.set_rank(id);
    // The points fall from 16800 for id 1 to 4200 for id 4, so the id serves as the rank without
    // sorting.
    rank.set_power(kStep * (kAlliances + 1 - id));
  }
  return ranks;
}

constexpr int kPlayers = 1;  // requests the events that rank players; any other type requests those for alliances
void SendPast(Session& session, const protocol::LastEventListReq& request) {
  protocol::LastEventListInfo past;
  for (int type : {SOLO_EVENT_BUILDING, SOLO_EVENT_RESEARCH}) {
    protocol::ProLastEventInfo& event = *past.add_events();
    event.set_eventtype(request.eventtype());
    event.set_eventtypeid(type);
    event.set_begintime(zgame::DeviceTime() - 14 * 24 * kHour);
    event.set_lasttime(48 * kHour);
    if (request.eventtype() != kPlayers) {
      *event.mutable_ranks() = AllianceRanks(session);
      continue;
    }
    *event.mutable_ranks() = RanksIn(session, type);
    // RankIn counts from 1, and 0 means no rank. For rank 3, the row at index 2 goes, and the loop
    // below turns the old rank 4 into 3. This relies on rows in order of rank.
    if (const int own = RankIn(session, type)) event.mutable_ranks()->DeleteSubrange(own - 1, 1);
    for (int i = 0; i < event.ranks_size(); ++i) event.mutable_ranks(i)->set_rank(i + 1);
  }
  session.Send(LAST_EVENT_LIST_ACK, past);
  if (request.eventtype() == kPlayers) SendWeek(session);
}
}  // namespace

ANSWERS(Ranks) {
  answers.Add(EVENT_RANKLIST_REQ, &SendRanks);
  answers.Add(LAST_EVENT_LIST_REQ, &SendPast);
  answers.Add(KVK_TRANING_SERVER_SCORE_REQ, &SendServerScores);
}

}  // namespace practice
