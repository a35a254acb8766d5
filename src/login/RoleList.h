#pragma once
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class ProServerInfo;
class SimpleRole;
}  // namespace protocol

// The account's roles in all kingdoms, and the kingdoms where the player can create another one.

extern std::vector<protocol::SimpleRole> g_roleList;       // the home kingdom's roles first, then by power
extern std::vector<protocol::ProServerInfo> g_serverList;  // the highest ID first

void Login_GetRoleList();        // the response opens the account center
void Login_GetServerList();      // the response opens the list of servers
void Login_MoveAfterDeletion();  // creates a role in another kingdom, because the account has none left

const protocol::SimpleRole* Login_GetRoleByServerId(int serverId);  // null if the account has no role there

void Login_OpenServerListPage();
void Login_ClickToNewGame(const Node& button);  // called by a button that stores the server ID for the new role
void Login_ChannelSelect();                     // opens the choice of social platforms for linking a guest's account
