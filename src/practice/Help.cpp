// Allies help each other to build, to research and to heal.
#include "practice/Help.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Session.h"
#include "protobuf/alliance2.pb.h"

namespace practice {
namespace {
constexpr int64_t kHelpTime = 20000;  // by which one help shortens a queue, in ms
constexpr int64_t kHelpDelay = 2000;

struct Helps {
  // By kind and ID of a queue: the time when the ally, a computer player, helps; 0: he has helped.
  std::map<std::pair<int, int>, int64_t> asked;
  std::map<std::pair<int, int>, std::set<int64_t>> helpers;  // by queue: the players who have helped
  bool hasHelped = false;                                    // whether the player has helped the ally
  int64_t day = 0;                                           // of the player's last help
  int today = 0;                                             // how often the player has helped on that day
};
void Keep(Saved& saved, Helps& helps) { KEEP_ALL(saved, helps, asked, helpers, hasHelped, day, today); }
Helps& HelpsOf(Role& role) { return role.records.Of<Helps>("Help"); }

// Returns the sessions of the other players in the alliance, also of offline ones.
std::vector<std::shared_ptr<Session>> AlliedPlayers(const Session& session) {
  std::vector<std::shared_ptr<Session>> players;
  const int alliance = session.role->user.alliance().allianceid();
  for (const auto& [id, role] : session.practice.world.roles)
    if (alliance && &role != session.role && role.user.alliance().allianceid() == alliance && !role.deleteDeadline)
      players.push_back(session.practice.SessionOf(id));
  return players;
}

// Returns the help request for a queue of the player.
protocol::AllianceHelpInfo HelpFor(const Session& session, int progType, int id) {
  const Helps& helps = HelpsOf(*session.role);
  protocol::AllianceHelpInfo help;
  help.set_userid(session.role->user.id());
  help.set_helpid(progType << 16 | id);
  help.set_progtype(progType);
  const auto asked = helps.asked.find({progType, id});
  const auto helpers = helps.helpers.find({progType, id});
  help.set_times(asked != helps.asked.end() && asked->second == 0);
  if (helpers != helps.helpers.end()) help.set_times(help.times() + static_cast<int>(helpers->second.size()));
  help.set_maxtimes(1 + static_cast<int>(AlliedPlayers(session).size()));
  return help;
}

// Returns the queues for which the session's player has requested help, and which `player` hasn't helped yet.
std::vector<std::pair<int, int>> QueuesToHelp(const Session& session, int64_t player) {
  Helps& helps = HelpsOf(*session.role);
  std::vector<std::pair<int, int>> queues;
  for (const auto& [queue, time] : helps.asked)
    if (!helps.helpers[queue].contains(player)) queues.push_back(queue);
  return queues;
}
}  // namespace

// Sends all open help requests of the alliance. The ally also has one, until the player has helped him once.
void SendHelps(Session& session) {
  protocol::AllianceListHelpInfo list;
  const int64_t id = session.role->user.id();
  for (const auto& [type, queue] : QueuesToHelp(session, id)) *list.add_helps() = HelpFor(session, type, queue);
  for (const auto& player : AlliedPlayers(session))
    for (const auto& [type, queue] : QueuesToHelp(*player, id)) *list.add_helps() = HelpFor(*player, type, queue);
  if (!HelpsOf(*session.role).hasHelped && session.role->user.alliance().allianceid()) {
    protocol::AllianceHelpInfo& ally = *list.add_helps();
    ally = HelpFor(session, PROG_BUILDING, 1);
    ally.set_userid(kAlly.id);
  }
  session.Send(ALLIANCE_LIST_HELP_ACK, list);
}

void CloseHelp(Session& session, int progType, int id) {
  HelpsOf(*session.role).asked.erase({progType, id});
  HelpsOf(*session.role).helpers.erase({progType, id});
  const protocol::AllianceHelpInfo asked = HelpFor(session, progType, id);
  protocol::AllianceDelHelpNtf closed;
  closed.set_userid(asked.userid());
  closed.set_helpid(asked.helpid());
  session.Send(ALLIANCE_DEL_HELP_NTF, closed);
  for (const auto& player : AlliedPlayers(session)) player->Send(ALLIANCE_DEL_HELP_NTF, closed);
}

namespace {
// Requests help from the alliance. The ally helps after two seconds, other players when they want to.
void AskForHelp(Session& session, const protocol::AllianceHelpReq& request) {
  HelpsOf(*session.role).asked.try_emplace({request.progtype(), request.progid()}, zgame::DeviceTime() + kHelpDelay);
  const protocol::AllianceHelpInfo help = HelpFor(session, request.progtype(), request.progid());
  session.Send(ALLIANCE_HELP_NTF, help);
  for (const auto& player : AlliedPlayers(session)) player->Send(ALLIANCE_HELP_NTF, help);
}

void ApplyHelp(Session& session, int type, int id, const std::string& helper) {
  const protocol::AllianceHelpInfo helped = HelpFor(session, type, id);
  protocol::AllianceUpdateHelpNtf update;
  update.set_userid(helped.userid());
  update.set_helpid(helped.helpid());
  update.set_times(helped.times());
  update.set_maxtimes(helped.maxtimes());
  session.Send(ALLIANCE_UPDATE_HELP_NTF, update);
  protocol::AllianceOfferHelpNtf ally;
  ally.set_username(helper);
  session.Send(ALLIANCE_OFFER_HELP_NTF, ally);
  ShortenQueue(session, type, id, kHelpTime);
}

void SendAllyHelp(Session& session) {
  auto& asked = HelpsOf(*session.role).asked;
  const auto due = std::ranges::find_if(
      asked, [](const auto& queue) { return queue.second != 0 && queue.second <= zgame::DeviceTime(); });
  if (due == asked.end()) return;
  const auto [type, id] = due->first;
  due->second = 0;
  ApplyHelp(session, type, id, kAlly.name);
}

// Helps all allies who have requested it. Only the first ten times a day bring a reward.
void HelpAll(Session& session) {
  constexpr int kReward = 10, kRewarded = 10;
  constexpr int64_t kDay = 86'400'000;
  const protocol::UserInfo& user = session.role->user;
  Helps& helps = HelpsOf(*session.role);
  bool helped = false;
  if (user.alliance().allianceid()) helped = !std::exchange(helps.hasHelped, true);
  for (const auto& player : AlliedPlayers(session)) {
    for (const auto& [type, id] : QueuesToHelp(*player, user.id())) {
      HelpsOf(*player->role).helpers[{type, id}].insert(user.id());
      ApplyHelp(*player, type, id, user.name());
      helped = true;
    }
  }
  const int64_t today = zgame::DeviceTime() / kDay;
  if (std::exchange(helps.day, today) != today) helps.today = 0;
  helps.today += helped;
  protocol::OfferHelpAllAck thanks;
  thanks.set_todaycnt(helps.today);
  if (helped && helps.today <= kRewarded) {
    GiveResource(session, RES_DOMINO, kReward);
    thanks.set_dominocnt(kReward);
  }
  session.Send(ALLIANCE_OFFER_HELPALL_ACK, thanks);
}
}  // namespace

ANSWERS(Help) {
  answers.everyFrame.push_back(&SendAllyHelp);
  answers.Add(ALLIANCE_HELP_REQ, &AskForHelp);
  answers.Add(ALLIANCE_LIST_HELP_REQ, &SendHelps);
  answers.Add(ALLIANCE_OFFER_HELPALL_REQ, &HelpAll);
}

}  // namespace practice
