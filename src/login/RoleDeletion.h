#pragma once

namespace protocol {
class SimpleRole;
}

// Deletes the current role, after the player has typed its user ID. Recovers another role of the account as long as the
// server keeps it.

void OpenAccount_Delect_Info(const protocol::SimpleRole& role);
void OpenAccountRecoverInfo(const protocol::SimpleRole& role);
