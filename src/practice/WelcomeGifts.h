#pragma once

namespace protocol {
class SyncMisc;
}

namespace practice {
class Session;

void AddOnlineChest(Session& session, protocol::SyncMisc& misc);  // when the cave has its next gift
}  // namespace practice
