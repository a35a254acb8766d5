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
constexpr int64_t kHelp = 20000;  // what an ally takes off
constexpr int64_t kHelpDelay = 2000;

struct Helps {
  std::map<std::pair<int, int>, int64_t> asked;  // queues, by kind and ID, and when the ally helps; 0: he has
  bool hasHelped = false;                        // the ally
};
void Keep(Saved& saved, Helps& helps) { KEEP_ALL(saved, helps, asked, hasHelped); }
Helps& HelpsOf(Role& role) { return role.records.Of<Helps>("Help"); }

// The queue is a build or a research.
protocol::AllianceHelpInfo HelpFor(Role& role, int progType, int id) {
  protocol::AllianceHelpInfo help;
  help.set_userid(role.user.id());
  help.set_helpid(progType << 16 | id);
  help.set_progtype(progType);
  const auto asked = HelpsOf(role).asked.find({progType, id});
  help.set_times(asked != HelpsOf(role).asked.end() && asked->second == 0);
  help.set_maxtimes(1);
  return help;
}
}  // namespace

// The only ally builds too, and needs help once.
void SendHelps(Session& session) {
  protocol::AllianceListHelpInfo list;
  for (const auto& [queue, time] : HelpsOf(*session.role).asked)
    *list.add_helps() = HelpFor(*session.role, queue.first, queue.second);
  if (!HelpsOf(*session.role).hasHelped && session.role->user.alliance().allianceid()) {
    protocol::AllianceHelpInfo& ally = *list.add_helps();
    ally = HelpFor(*session.role, PROG_BUILDING, 1);
    ally.set_userid(kAlly.id);
  }
  session.Send(ALLIANCE_LIST_HELP_ACK, list);
}

void CloseHelp(Session& session, int progType, int id) {
  HelpsOf(*session.role).asked.erase({progType, id});
  const protocol::AllianceHelpInfo asked = HelpFor(*session.role, progType, id);
  protocol::AllianceDelHelpNtf closed;
  closed.set_userid(asked.userid());
  closed.set_helpid(asked.helpid());
  session.Send(ALLIANCE_DEL_HELP_NTF, closed);
}

namespace {
// The only ally helps after a moment.
void AskForHelp(Session& session, const protocol::AllianceHelpReq& request) {
  HelpsOf(*session.role).asked.try_emplace({request.progtype(), request.progid()}, zgame::DeviceTime() + kHelpDelay);
  session.Send(ALLIANCE_HELP_NTF, HelpFor(*session.role, request.progtype(), request.progid()));
}

void Help(Session& session) {
  Role& role = *session.role;
  const auto due = std::ranges::find_if(
      HelpsOf(role).asked, [](const auto& queue) { return queue.second != 0 && queue.second <= zgame::DeviceTime(); });
  if (due == HelpsOf(role).asked.end()) return;
  const auto [type, id] = due->first;
  due->second = 0;
  const protocol::AllianceHelpInfo helped = HelpFor(role, type, id);
  protocol::AllianceUpdateHelpNtf update;
  update.set_userid(helped.userid());
  update.set_helpid(helped.helpid());
  update.set_times(helped.times());
  update.set_maxtimes(helped.maxtimes());
  session.Send(ALLIANCE_UPDATE_HELP_NTF, update);
  protocol::AllianceOfferHelpNtf ally;
  ally.set_username(kAlly.name);
  session.Send(ALLIANCE_OFFER_HELP_NTF, ally);
  ShortenQueue(session, type, id, kHelp);
}

void HelpAlly(Session& session) {
  constexpr int kReward = 10;
  Role& role = *session.role;
  protocol::OfferHelpAllAck thanks;
  if (role.user.alliance().allianceid() && !std::exchange(HelpsOf(role).hasHelped, true)) {
    GiveResource(session, RES_DOMINO, kReward);
    thanks.set_dominocnt(kReward);
  }
  thanks.set_todaycnt(1);
  session.Send(ALLIANCE_OFFER_HELPALL_ACK, thanks);
}
}  // namespace

ANSWERS(Help) {
  answers.everyFrame.push_back(&Help);
  answers.Add(ALLIANCE_HELP_REQ, &AskForHelp);
  answers.Add(ALLIANCE_LIST_HELP_REQ, &SendHelps);
  answers.Add(ALLIANCE_OFFER_HELPALL_REQ, &HelpAlly);
}

}  // namespace practice
