/*
 * Collects values for one SYNC_MISC message by calling the registered functions in turn; the set
 * holds a function once, even if it is registered twice.
 */
#include "practice/Misc.h"

#include <set>

#include "Enum/Cmd.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"

namespace practice {
namespace {
using Add = void (*)(Session&, protocol::SyncMisc&);
std::set<Add>& Features() {
  static std::set<Add> features;
  return features;
}
}  // namespace

void Misc_On(Add add) { Features().insert(add); }

void SendMisc(Session& session) {
  protocol::SyncMisc misc;
  for (const Add add : Features()) add(session, misc);
  session.Send(SYNC_MISC, misc);
}

}  // namespace practice
