#pragma once
#include "practice/Session.h"

namespace protocol {
class MarchReqInfo;
}

namespace practice {

// Marches that don't cross the land of a kingdom. In ANSWERS:
using Depart = void (*)(Session&, const protocol::MarchReqInfo&);
void March_To(int sendType, Depart depart);  // to a place of their own, by the SEND_TYPE_ of their page
void March_On(int server, Depart depart);    // all those of players who are on that server
bool Departs(Session& session, const protocol::MarchReqInfo& request);  // true: such a march, which is seen to

}  // namespace practice
