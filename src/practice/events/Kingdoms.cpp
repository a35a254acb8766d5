/*
 * Answers the requests about whole kingdoms. Votes are the one thing stored here: Vote adds to a
 * count in the records of the world, which all its players share, and SendVotes builds the ranking
 * from it. The lucky number, the winners and the list of kingdoms are put together anew for each
 * request. The events for moving get their quest from OfferImmigration and are announced at login.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "practice/Kingdom.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/server2.pb.h"

// Events for whole kingdoms: the vote for the best one, the draw of lucky numbers, and the move to another kingdom.
namespace practice {
namespace {
using Votes = std::map<int, int64_t>;  // by server ID

void SendVotes(Session& session) {
  // The key and the type must be the same as in Vote, which writes these counts.
  const Votes& votes = session.practice.world.records.Of<Votes>("votes");
  protocol::LivableInfo info;
  for (const int server : World::kServers) {
    protocol::ProRankInfo& entry = *info.add_ranklist();
    entry.set_serverid(server);
    const bool isOwn = server == session.role->user.homeserverid();
    // The player stands for the home kingdom, and kKing for all others.
    const protocol::SimpleUserInfo face = UserOf(session.practice.world, isOwn ? session.role->user.id() : kKing.id);
    entry.set_userid(face.userid());
    entry.set_icon(face.icon());
    // A kingdom starts at 100, so 3 votes make 103. One without votes has no entry in the map and
    // is still listed.
    entry.set_power(100 + (votes.contains(server) ? votes.at(server) : 0));
  }
  // Kingdoms with equal votes keep the order of kServers. Ranks are given afterwards, since they
  // follow from the sorted places.
  std::ranges::stable_sort(*info.mutable_ranklist(), std::greater(), &protocol::ProRankInfo::power);
  for (int i = 0; i < info.ranklist_size(); ++i) info.mutable_ranklist(i)->set_rank(i + 1);
  session.Send(LIVEBLE_INFO_ACK, info);
}

void Vote(Session& session, const protocol::LivableReq& vote) {
  constexpr int kBallot = 4185;
  if (!RunsNow(session, SOLO_EVENT_LIVABLE_SERVER))
    return session.Refuse(LIVABLE_VOTE_REQ, "There is no vote at the moment.");
  // Stops unknown IDs, which would otherwise get an entry in the shared counts.
  if (std::ranges::find(World::kServers, vote.serverid()) == std::end(World::kServers))
    return session.Refuse(LIVABLE_VOTE_REQ, "There is no such kingdom.");
  // Payment is the last check, so a refused vote doesn't cost a ballot.
  if (!PayItems(session, LIVABLE_VOTE_REQ, {{kBallot, 1}})) return;
  // The first vote for a kingdom creates its entry at 0 before adding one.
  ++session.practice.world.records.Of<Votes>("votes")[vote.serverid()];
  session.Send(LIVABLE_VOTE_ACK);
}

void SendLuckyNumber(Session& session) {
  protocol::RedBagMsgResponse info;
  // Derived from the ID, so a player gets the same number each time: ID 42 gives 100042.
  info.set_lucknumber(std::to_string(100'000 + session.role->user.id()));
  info.set_lastluckn("204871");
  for (int level = 0; level < 4; ++level) {
    protocol::AwardsConfig& prizes = *info.add_configinfo();
    prizes.set_level(level);
    // The shift halves the amount at each level: 40, 20, 10 and 5.
    for (int i = 0; i < 3; ++i) AddItems(*prizes.mutable_awardslist(), {{EventItem(i), 40 >> level}});
  }
  session.Send(EVENT_RED_BAG_ACK, info);
}

void SendWinners(Session& session) {
  protocol::ResponseUserInfo winners;
  // The first entry spells out the tuple type, which lets the others be written as plain braces.
  for (const auto& [name, alliance, level] : {std::tuple{"Damon", "", 2}, {"Kora", "OAK", 0}, {"Lykos", "ATH", 3}}) {
    protocol::AwardTerm& winner = *winners.add_awardslist();
    winner.set_playername(name);
    winner.set_legshortname(alliance);
    winner.set_awardlevel(level);
    winner.set_usericon(level + 1);
    // Even levels take the first kingdom and odd ones the second.
    winner.set_serverid(World::kServers[level % 2]);
  }
  session.Send(EVENT_LAST_INFO_RED_BAG_ACK, winners);
}

void SendKingdoms(Session& session, const protocol::ServerMapReq& request) {
  protocol::ServerMapAck answer;
  answer.set_optype(request.optype());
  for (const int server : World::kServers) {
    // Leaves out the kingdom that ServerOf returns for this session, so the list has only the
    // others.
    if (server == ServerOf(session)) continue;
    protocol::GSServerInfo& entry = *answer.add_sererlist();
    entry.set_serverid(server);
    const Kingdom& kingdom = KingdomOf(session, server);
    // The king is the first entry of the government, which therefore must not be empty.
    entry.set_king(kingdom.government.list(0).name());
    entry.set_relocatelimitpower(kingdom.immigration.curlimitpower());
  }
  session.Send(SERVER_MAP_ACK, answer);
}

// Replaces the quests with a single one. It is done from the start and gives the passport for a move to another kingdom.
void OfferImmigration(Session&, protocol::TurntableQuestList& list) {
  constexpr int kTickets[] = {909, 910};
  // A copy, because the list is cleared before the quest is added again. The list must hold at
  // least one quest.
  protocol::TurntableQuest quest = list.quests(0);
  quest.set_status(QSTATUS_FINISH);
  quest.clear_items();
  // The distance from the first event type picks the ticket: A gives 909 and B gives 910. This
  // needs B to follow A directly in the enum.
  AddItems(*quest.mutable_items(), {{kTickets[list.eventtype() - SOLO_EVENT_IMMIGRATION_A], 1}});
  list.clear_quests();
  *list.add_quests() = quest;
}
void SendImmigration(Session& session) {
  // Events that aren't listed for the player are skipped, so no quests are sent for them.
  for (const int type : {SOLO_EVENT_IMMIGRATION_A, SOLO_EVENT_IMMIGRATION_B})
    if (IsListed(session, type)) TellQuests(session, type);
}
}  // namespace

ANSWERS(Kingdoms) {
  for (const int type : {SOLO_EVENT_IMMIGRATION_A, SOLO_EVENT_IMMIGRATION_B, SOLO_EVENT_LIVABLE_SERVER}) {
    EventOf(type).runsFromStart = true;
    // The vote shares the start rule with the two moves but keeps its own quests.
    if (type != SOLO_EVENT_LIVABLE_SERVER) EventOf(type).quests = &OfferImmigration;
  }
  answers.atLogin.push_back(&SendImmigration);
  answers.Add(LIVABLE_INFO_REQ, &SendVotes);
  answers.Add(LIVABLE_VOTE_REQ, &Vote);
  answers.Add(EVENT_REQUEST_RED_BAG_REQ, &SendLuckyNumber);
  answers.Add(EVENT_REQUEST_LAST_INFO_RED_BAG_REQ, &SendWinners);
  answers.Add(SERVER_MAP_REQ, &SendKingdoms);
}

}  // namespace practice
