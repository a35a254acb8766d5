#pragma once

namespace protocol {
class SyncMisc;
}

namespace practice {

class Session;

// One message tells the game a little of many features. In ANSWERS: what a feature says in it.
void Misc_On(void (*add)(Session& session, protocol::SyncMisc& misc));
void SendMisc(Session& session);  // whenever any of it changes

}  // namespace practice
