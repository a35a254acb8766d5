#pragma once

namespace protocol {
class SimpleRole;
}

// Deletes the role that is being played, after the player has typed its number, and takes back the deletion of another
// one while the server still keeps it.

void OpenAccount_Delect_Info(const protocol::SimpleRole& role);
void OpenAccountRecoverInfo(const protocol::SimpleRole& role);
