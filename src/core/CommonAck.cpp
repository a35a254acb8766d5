/*
 * Keeps three tables that modules fill and the code for common responses consults: handlers by
 * command, refusal displays by error code, and follow-up actions by command. Registering a key
 * again replaces its earlier entry.
 */
#include "core/CommonAck.h"

#include <map>

#include "host/Kept.h"
#include "protobuf/login.pb.h"

static Kept<std::map<int, bool (*)(const protocol::CommonAckInfo&)>> responseHandlers;  // by command
static Kept<std::map<int, RefusalShown>> refusalHandlers;                               // by ErrorCode
static Kept<std::map<int, Action>> refusalFollowUps;                                    // by command

void Ack_On(int command, bool (*take)(const protocol::CommonAckInfo& answer)) { (*responseHandlers)[command] = take; }

// A false result means either that no handler exists or that the handler declined; the caller
// can't tell these apart and shows the error in both cases.
bool Ack_Take(const protocol::CommonAckInfo& answer) {
  const auto take = responseHandlers->find(answer.api());
  return take != responseHandlers->end() && take->second(answer);
}

void Refusal_On(int code, RefusalShown show) { (*refusalHandlers)[code] = show; }
RefusalShown Refusal_Find(int code) {
  const auto show = refusalHandlers->find(code);
  return show == refusalHandlers->end() ? nullptr : show->second;
}
void Refusal_Then(int command, Action read) { (*refusalFollowUps)[command] = std::move(read); }
// Without a registration this returns a default Action, so the caller needs no separate lookup.
Action Refusal_After(int command) {
  const auto action = refusalFollowUps->find(command);
  return action == refusalFollowUps->end() ? Action() : action->second;
}
