#pragma once
#include "practice/Session.h"

namespace protocol {
class MarchReqInfo;
}

namespace practice {

// Features register here the marches that don't use the map of a kingdom. Call March_To and March_On in ANSWERS.
using Depart = void (*)(Session&, const protocol::MarchReqInfo&);
void March_To(int sendType, Depart depart);  // by the SEND_TYPE_... of the page that sends the march
void March_On(int server, Depart depart);    // all marches from cities on the map with this server ID
// Lets a registered feature handle the march. Returns false if there is none for it.
bool Departs(Session& session, const protocol::MarchReqInfo& request);

}  // namespace practice
