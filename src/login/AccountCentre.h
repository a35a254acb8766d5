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

// The account center lists the roles of the account. The player can switch to another role or log out of the account. A
// switch logs the player out, and the next login uses the selected role.

// True after a logout or a failed login: logins then wait for a tap until the game is closed.
extern Kept<bool> g_isChannelSelect;
void Login_LogOut();  // logs out; the next login waits for a tap, even after a restart

void Login_ChannelMainSelect();  // opens the page to log in with a social platform of this edition, or as a guest
void Login_AccountCenterOpen();  // opens the account center, or for a guest the offer to link the account
void Login_ShowAccountCenter();
void Login_RefreashAccountList();

struct RoleChange {
  std::optional<std::string> name;
  std::optional<int> iconID;
  std::optional<std::string> Avatar;
};
void Login_RefreshAccountCenterInfo(int64_t userId, const RoleChange& change);
const protocol::SimpleRole* Login_GetRoleInfoByUID(int64_t userId);  // null if the account has no such role

void Login_SwitchTo(int serverId, int64_t userId);  // user ID 0: creates a new role in that kingdom
// Called by a button that stores the server ID, the user ID (0 for a new role), and the server's edition group or kOwnRole
// for an existing role.
inline constexpr char kOwnRole[] = "999";
void Login_EventClickSwitchAccount(const Node& button);

bool Login_RoleListCompare(const protocol::SimpleRole& a, const protocol::SimpleRole& b);
bool Login_ServerListCompare(const protocol::ProServerInfo& a, const protocol::ProServerInfo& b);

void Login_PlatformLoginOut();

// The role that replaces a deleted one
struct RolePlace {
  int64_t userID = 0;
  int serverID = 0;
};
RolePlace Login_Swtich_NewAcount(int64_t deletedUserId);  // returns another role of the account; user ID 0 if there is none
void SwichAccountLoginByDelete();                         // creates a new role in another kingdom
