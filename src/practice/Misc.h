#pragma once

namespace protocol {
class SyncMisc;
}

namespace practice {

class Session;

// SYNC_MISC tells the game some values of many features. A feature registers in ANSWERS what it adds to the message.
void Misc_On(void (*add)(Session& session, protocol::SyncMisc& misc));
void SendMisc(Session& session);  // call it whenever one of the values changes

}  // namespace practice
