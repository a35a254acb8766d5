#include "core/CommonAck.h"

#include <map>

#include "host/Kept.h"
#include "protobuf/login.pb.h"

static Kept<std::map<int, bool (*)(const protocol::CommonAckInfo&)>> takes;  // by the command
static Kept<std::map<int, RefusalShown>> refusals;                           // by their code
static Kept<std::map<int, Action>> afterwards;                               // by the command

void Ack_On(int command, bool (*take)(const protocol::CommonAckInfo& answer)) { (*takes)[command] = take; }

bool Ack_Take(const protocol::CommonAckInfo& answer) {
  const auto take = takes->find(answer.api());
  return take != takes->end() && take->second(answer);
}

void Refusal_On(int code, RefusalShown show) { (*refusals)[code] = show; }
RefusalShown Refusal_Find(int code) {
  const auto show = refusals->find(code);
  return show == refusals->end() ? nullptr : show->second;
}
void Refusal_Then(int command, Action read) { (*afterwards)[command] = std::move(read); }
Action Refusal_After(int command) {
  const auto action = afterwards->find(command);
  return action == afterwards->end() ? Action() : action->second;
}
