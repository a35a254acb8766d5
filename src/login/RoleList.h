#pragma once
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class ProServerInfo;
class SimpleRole;
}  // namespace protocol

// The roles of the account on all servers, and the servers on which it could begin another.

extern std::vector<protocol::SimpleRole> g_roleList;       // those of the home server first, then by power
extern std::vector<protocol::ProServerInfo> g_serverList;  // the newest first

void Login_GetRoleList();        // the answer opens the account centre
void Login_GetServerList();      // the answer opens the list of servers
void Login_MoveAfterDeletion();  // the same, but the answer begins a new role: the account has none left

const protocol::SimpleRole* Login_GetRoleByServerId(int serverId);  // null for none

void Login_OpenServerListPage();
void Login_ClickToNewGame(const Node& button);  // touched: a button that carries the server of the new role
void Login_ChannelSelect();                     // the platforms that a guest can bind his account to
