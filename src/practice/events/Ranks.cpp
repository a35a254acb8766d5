#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Leaders.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/task3.pb.h"

// Who is best in an event, and who was in past ones.
namespace practice {
namespace {
using Ranks = google::protobuf::RepeatedPtrField<protocol::ProRankInfo>;

// Without a name it is the player himself.
void AddRank(Ranks& ranks, const Role& role, std::string_view name, int points) {
  protocol::ProRankInfo& rank = *ranks.Add();
  rank.set_rank(ranks.size());
  rank.set_name(name.empty() ? role.user.name() : std::string(name));
  rank.set_alliance(name.empty() ? "" : "OAK");
  rank.set_serverid(role.user.homeserverid());
  rank.set_userid(name.empty() ? role.user.id() : LordNamed(name)->id);
  rank.set_power(points);
}
void SendRanks(Session& session, const protocol::EventRankListReqInfo& request) {
  protocol::ProEventRankListInfo ranks;
  ranks.set_eventtype(request.eventtype());
  ranks.set_eventid(request.eventid());
  ranks.set_serverid(request.reqseverid());
  ranks.set_points(PointsIn(*session.role, request.eventtype()));
  ranks.set_rank(RankIn(*session.role, request.eventtype()));
  *ranks.mutable_infos() = RanksIn(*session.role, request.eventtype());
  if (const auto complete = EventOf(request.eventtype()).ranks) complete(session, ranks);
  session.Send(EVENT_RANKLIST_ACK, ranks);
}

void SendServerScores(Session& session, const protocol::KvkTrainServerScoreReq& request) {
  protocol::KvkTrainServerList scores;
  for (const int server : World::kServers) {
    protocol::KvkTrainServerScore& score = *scores.add_serverscore();
    score.set_serverid(server);
    score.set_totalscore(1200 + server * 100);
    if (server == session.role->user.homeserverid())
      score.set_totalscore(score.totalscore() + PointsIn(*session.role, request.type()));
  }
  session.Send(KVK_TRANING_SERVER_SCORE_ACK, scores);
}

// The week that still runs comes with those of the past, and is read first.
void SendWeek(Session& session) {
  constexpr std::string_view kLords[] = {"Kora",   "Milo",  "Thais", "Leon",   "Phoebe", "Damon", "Iris",
                                         "Nikias", "Kleio", "Solon", "Rhea",   "Lykos",  "Dora",  "Theron",
                                         "Zoe",    "",      "Kreon", "Anthea", "Drakon", "Lydia"};
  protocol::ProWeekEventRank week;
  int points = 9000;
  for (const std::string_view lord : kLords) {
    AddRank(*week.mutable_infos(), *session.role, lord, points -= 250);
    if (lord.empty()) *week.mutable_myinfo() = *week.infos().rbegin();
  }
  AddRankRewards(*week.mutable_rankrewards());
  session.Send(EVENT_WEEK_EVENT_RANK_ACK, week);
}

constexpr int kPlayers = 1;  // or alliances
void SendPast(Session& session, const protocol::LastEventListReq& request) {
  protocol::LastEventListInfo past;
  for (int type : {SOLO_EVENT_BUILDING, SOLO_EVENT_RESEARCH}) {
    protocol::ProLastEventInfo& event = *past.add_events();
    event.set_eventtype(request.eventtype());
    event.set_eventtypeid(type);
    event.set_begintime(zgame::DeviceTime() - 14 * 24 * kHour);
    event.set_lasttime(48 * kHour);
    *event.mutable_ranks() = RanksIn(*session.role, type);
    event.mutable_ranks()->erase(std::ranges::find(event.ranks(), session.role->user.id(), &protocol::ProRankInfo::userid));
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
