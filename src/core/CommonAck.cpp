#include "core/CommonAck.h"

#include <map>

#include "host/Kept.h"
#include "protobuf/login.pb.h"

static Kept<std::map<int, bool (*)(const protocol::CommonAckInfo&)>> takes;

void Ack_On(int command, bool (*take)(const protocol::CommonAckInfo& answer)) { (*takes)[command] = take; }

bool Ack_Take(const protocol::CommonAckInfo& answer) {
  const auto take = takes->find(answer.api());
  return take != takes->end() && take->second(answer);
}
