/*
 * Keeps handlers for special marches and passes each march to one of them. A handler for the send
 * type goes before one for the server.
 */
#include "practice/Expeditions.h"

#include "Enum/March.h"
#include "protobuf/march3.pb.h"

namespace practice {
namespace {
std::map<int, Depart> bySendType, byServer;
}

// The key includes kSendTypes, as request.sendtype() has to.
void March_To(int sendType, Depart depart) { bySendType[kSendTypes + sendType] = depart; }
void March_On(int server, Depart depart) { byServer[server] = depart; }

bool Departs(Session& session, const protocol::MarchReqInfo& request) {
  const auto to = bySendType.find(request.sendtype());
  const auto on = byServer.find(ServerOf(session));
  const Depart depart = to != bySendType.end() ? to->second : on != byServer.end() ? on->second : nullptr;
  if (depart) depart(session, request);
  return depart != nullptr;
}

}  // namespace practice
