#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "UISystem/Widgets.h"
#include "host/Kept.h"

namespace protocol {
class ProServerInfo;
class SimpleRole;
}  // namespace protocol

// The account centre: the player's roles, the switch between them, and the way in and out of his account. A switch never
// reconnects in place: it is stored for the next login, and the player is logged out.

extern Kept<bool> g_isChannelSelect;  // the player logged out or gave up: the next login waits for him
void Login_LogOut();                  // as he wishes: it waits also after a restart

void Login_ChannelMainSelect();  // how to sign in: a platform of this edition, or as a guest
void Login_AccountCenterOpen();  // a guest is offered to bind his account first
void Login_ShowAccountCenter();
void Login_RefreashAccountList();

struct RoleChange {
  std::optional<std::string> name;
  std::optional<int> iconID;
  std::optional<std::string> Avatar;
};
void Login_RefreshAccountCenterInfo(int64_t userId, const RoleChange& change);
const protocol::SimpleRole* Login_GetRoleInfoByUID(int64_t userId);  // null for none

void Login_SwitchTo(int serverId, int64_t userId);  // 0 for a new role there
// Touched: a button that carries the server, the role and the server's group (kOwnRole for a role of the account).
inline constexpr char kOwnRole[] = "999";
void Login_EventClickSwitchAccount(const Node& button);

bool Login_RoleListCompare(const protocol::SimpleRole& a, const protocol::SimpleRole& b);
bool Login_ServerListCompare(const protocol::ProServerInfo& a, const protocol::ProServerInfo& b);

void Login_PlatformLoginOut();

// After a role was deleted
struct RolePlace {
  int64_t userID = 0;
  int serverID = 0;
};
RolePlace Login_Swtich_NewAcount(int64_t deletedUserId);  // another role of the account; 0 for none
void SwichAccountLoginByDelete();                         // begins a new role on another server
