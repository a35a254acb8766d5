/*
 * Lets the player choose a login channel, link a guest account, and view, switch or leave the
 * roles of an account. Login_AccountCenterOpen splits the path: a guest waits for the reward
 * answer that opens the binding page, while a linked account requests its role list. The account
 * page is drawn from g_roleList, and Login_RefreashAccountList rebuilds it after each change.
 * Every switch of role ends in Login_SwitchTo, which stores the chosen server and user before the
 * game restarts its login with them.
 */
#include "login/AccountCentre.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/Waiting.h"
#include "event/quests/WelcomeBackOffer.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "login/Connection.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "login/RoleDeletion.h"
#include "login/RoleList.h"
#include "protobuf/account2.pb.h"
#include "protobuf/login.pb.h"

namespace {
// The page on which the player chooses how to log in
constexpr char kChannels[] = "UI/channelSelectMain";
enum { kGoogle = 1, kFacebook = 2, kApple = 3, kVK = 4, kBackground = 6 };

// The page on which a guest can link the account to a social platform
constexpr char kBinding[] = "UI/bindAcc";

// Tracks the reward request of a guest; Login_FBLogShowRewardAck opens the binding page only if
// Answered accepts it.
Wanted bindingRewardRequest;

constexpr char kCentre[] = "UI/accountCenter";
// Controls of a row in the list of roles
enum { kRoleHere = 5, kRoleHereBack = 6, kRoleOther = 7, kRoleOtherBack = 8 };

// The guest flag makes Login_AccountCenterOpen offer the binding page later. Account info and flag
// are set before the game is sent to the download state.
void LogInAsGuest() {
  UI_ClosePageLayerByName(kChannels);
  SetAccountInfo(GetGuestAccountInfo());
  g_isGuestAcc = true;
  GetGameLogicManager().SetNextState(enGameState_Download);
}

// Shows either the main button or the VK button, never both, depending on Util_IsXsolla. The main
// button stands for Google in the Pesia edition and for Facebook elsewhere. The logins get true
// here to link the account, whereas the channel page passes false for a plain login.
void OpenBindingPage(const protocol::FBLoginShowRewardInfo& reward) {
  const Page page = UI_OpenPage(kBinding);

  Button main = UI_GetButton(page, "Bind");
  main.setVisible(!Util_IsXsolla());
  main.addTouchEventListener([] { Util_IsPesiaVersion() ? Login_GoogleLogin(true) : Login_FBLogin(true); });
  Button vk = UI_GetButton(page, "VK");
  vk.setVisible(Util_IsXsolla());
  Say(vk, "Caption", "LC_OTHER_Acc_button_VK");
  vk.addTouchEventListener([] { Login_VKIDLogin(true); });
  Button apple = UI_GetButton(page, "Apple");
  apple.setVisible(Util_IsAppStore());
  apple.addTouchEventListener([] { Login_AppleLogin(true); });
  const bool others = Util_IsGooglePlay() || Util_IsXsolla();
  Show(page, "Others", others);
  OnTouch(page, "Others", Login_ChannelSelect);
  Show(page, "OthersHint", others);
  Say(page, "OthersHint", "LC_OTHER_Acc_Button16");

  Say(page, "Warning", "LC_OTHER_Account_Warn7");
  Write(page, "Role", GetAccountData().GetStringParam(Account::Name));
  const Layout rowTemplate = UI_GetLayout(page, "Reward");
  ListView list = UI_GetListView(page, "Rewards");
  list.removeAllItems();
  for (const protocol::ProItemInfo& entry : reward.items()) {
    // A reward that the item table doesn't know gets no row, since its icon and name couldn't be
    // shown.
    if (!GetGameData(DataFileItem, entry.id())) continue;
    const Layout row = UI_AddRow(list, rowTemplate);
    UI_ShowItem(row, {entry.id()}, {.icon = "Icon", .name = "Name"});
    Write(row, "Amount", "x" + std::to_string(entry.amount()));
  }
}

// Returns an empty string for an unlisted account type; Login_ShowAccountCenter then keeps the
// picture of the layout.
std::string ChannelIcon(const std::string& accountType) {
  if (accountType == "facebook") return "ui_sign_facebook.png";
  if (accountType == "googleplus") return "ui_sign_google.png";
  if (accountType == "twitter") return "ui_sign_twitter.png";
  if (accountType == "apple") return "ui_sign_Apple.png";
  if (accountType == "vk") return "ui_sign_VK.png";
  return "";
}

// Login_LogOut comes last because it ends in Gamelogic_Logout; the agreement and the platform's
// login must be cleared before that.
void LogOutOfAccount() {
  GameRecord_SetPrivacyAgreementState(false);
  Login_PlatformLoginOut();
  Login_LogOut();
}

// A role that is being deleted can be recovered, but the player can't switch to it.
void ShowRecovery(const Layout& row, const protocol::SimpleRole& role) {
  const double left = GetSecondsLeft(role.deletedeadline());
  // Recovery needs both the IsShowDelete flag and time left. Once the deadline has passed, the row
  // looks like that of an ordinary role.
  const bool deleted = GetAccountData().GetBooleanParam(Account::IsShowDelete) && left > 0;
  Show(row, "Recover", deleted);
  UI_GetButton(row, "Switch").setEnabled(!deleted);
  if (!deleted) return;
  UI_GetTextBMFont(row, "Left").startTimer(left);
  OnTouch(row, "RecoverButton", [role] { OpenAccountRecoverInfo(role); });
}

// Builds one of two kinds of row. The role in play gets its marks and perhaps the Delete button;
// any other role gets the Switch button and, through ShowRecovery, perhaps the countdown to its
// deletion.
Layout MakeRoleRow(const Layout& rowTemplate, const protocol::SimpleRole& role) {
  const Layout row = UI_GetCloneLayout(rowTemplate);
  const bool here = role.userid() == GetAccountData().GetInt64Param(Account::ID);
  Node(row).setInt64UserData(role.userid());
  Write(row, "RoleName", "#" + std::to_string(role.serverid()) + " " + role.name());
  Write(row, "Power", " " + std::to_string(role.power()));
  CommUIFunc_SetPlayerFaceIconWidget(UI_GetImageView(row, "Icon"), role.icon(), role.avatar(), role.userid());
  // The range check protects the lookup in the icon table: 1 to 3 pick an icon, while 0 or 4 hide
  // the picture.
  const bool hasGod = role.godid() >= 1 && role.godid() <= 3;
  Show(row, "God", hasGod);
  if (hasGod) UI_GetImageView(row, "God").loadTexture(g_CommUIFunc_GODIcon[role.godid()]);
  Say(row, "RecoverCaption", "LC_COMMON_Chara_recover");

  for (int mark : {kRoleHere, kRoleHereBack}) Show(row, mark, here);
  for (int mark : {kRoleOther, kRoleOtherBack}) Show(row, mark, !here);
  Button deletion = UI_GetButton(row, "Delete");
  deletion.setVisible(here && GetAccountData().GetBooleanParam(Account::IsShowDelete));
  // The handler holds its own copy of the role, because g_roleList can change while the row is on
  // the screen.
  deletion.addTouchEventListener([role] { OpenAccount_Delect_Info(role); });
  Button change = UI_GetButton(row, "Switch");
  change.setVisible(!here);
  change.setTouchEnabled(!here);
  // The role in play can be neither switched to nor recovered, so the rest of the setup is
  // skipped.
  if (here) {
    Show(row, "Recover", false);
    return row;
  }
  // Login_EventClickSwitchAccount reads these three values from the button. kOwnRole in place of a
  // group number lets the player's own roles pass its group check.
  change.setIntUserData(role.serverid());
  change.setInt64UserData(role.userid());
  change.setStringUserData(kOwnRole);
  change.addTouchEventListener(Login_EventClickSwitchAccount);
  ShowRecovery(row, role);
  return row;
}

// Compares with the server's time, not the device's. A deadline of 1000 counts at 999 but no
// longer at 1000. Unlike ShowRecovery, it ignores the IsShowDelete flag.
bool IsBeingDeleted(const protocol::SimpleRole& role) { return role.deletedeadline() > GetCurrServerTime(); }
}  // namespace

Kept<bool> g_isChannelSelect(false);

// The flag and the saved record must be in place before Gamelogic_Logout, which starts leaving the
// game.
void Login_LogOut() {
  g_isChannelSelect = true;
  SetGameRecordConf(RecordKey::loggedOut, "1");
  SaveGameRecord();
  Gamelogic_Logout();
}

// Sets up the channel buttons from a table, so a new channel needs only a row there and a button
// in the layout. In the Pesia edition, for example, Google is shown and Facebook hidden. Guest
// login is added separately because it contacts no platform.
void Login_ChannelMainSelect() {
  const Page page = UI_CreatePageLayerByFileName(kChannels);
  struct Channel {
    int button;
    const char* captionKey;  // null: keeps the caption of the layout
    bool shown;
    // A plain function pointer, so the lambdas in the table must not capture anything.
    void (*signIn)();
  };
  const Channel channels[] = {
      {kGoogle, "LC_OTHER_Acc_button9", Util_IsGooglePlay() || Util_IsPesiaVersion(), [] { Login_GoogleLogin(false); }},
      {kFacebook, "LC_OTHER_Acc_button1", !Util_IsPesiaVersion(), [] { Login_FBLogin(false); }},
      {kApple, nullptr, Util_IsAppStore(), [] { Login_AppleLogin(false); }},
      {kVK, "LC_OTHER_Acc_button_VK", Util_IsXsolla(), [] { Login_VKIDLogin(false); }},
  };
  for (const Channel& channel : channels) {
    Button button = UI_GetButton(page, channel.button);
    button.setVisible(channel.shown);
    if (channel.captionKey) Say(button, "Caption", channel.captionKey);
    // Copies the pointer out of the table, which no longer exists when the player touches the
    // button.
    button.addTouchEventListener([signIn = channel.signIn] {
      WaitingConnnect_Start(15);
      UI_ClosePageLayerByName(kChannels);
      signIn();
    });
  }
  UI_SetButton(page, "Guest", "Caption", "LC_OTHER_Login_local", LogInAsGuest);
  UI_CloseOnTouch(page, kBackground);
}

// For a guest nothing opens yet: the page appears when the server has answered with the rewards to
// show on it.
void Login_AccountCenterOpen() {
  if (!g_isGuestAcc) return Login_GetRoleList();
  Request(FB_LOGIN_SHOW_REWARD_REQ, bindingRewardRequest, kQuietly);
}

void Login_FBLogShowRewardAck(const protocol::FBLoginShowRewardInfo& reward) {
  Util_DebugShowCurProtocolName(__func__);
  if (Answered(bindingRewardRequest)) OpenBindingPage(reward);
}
void Login_FBLoginRewardNtf() { Util_DebugShowCurProtocolName(__func__); }

// The page must be open before the refresh at the end, which finds it by name and otherwise does
// nothing. Logging out first asks for confirmation.
void Login_ShowAccountCenter() {
  const Page page = UI_OpenFullPage(kCentre);
  const std::string icon = ChannelIcon(GetAccountInfo().type);
  if (!icon.empty()) UI_GetImageView(page, "Channel").loadTexture(icon);
  Write(page, "ThirdName", Login_GetThirdName());
  UI_SetButton(page, "Logout", "LogoutCaption", "LC_OTHER_Acc_button5", [] {
    MessageBox_Ask(GetGameTextChar("LC_POPBOX_Acc_Details1"), "LC_COMMON_Tips_icon", "LC_COMMON_Ok", LogOutOfAccount);
  });
  Login_RefreashAccountList();
}

// May be called at any time, since it returns if the page is closed. With an empty role list it
// updates only the name and ID and leaves the list alone. Otherwise it rebuilds all rows in the
// order of g_roleList and puts the row for a new game last.
void Login_RefreashAccountList() {
  const Page page = UI_GetPageLayerByName(kCentre);
  if (!page) return;
  Write(page, "Name", GetAccountData().GetStringParam(Account::Name));
  Write(page, "ID", "ID: " + std::to_string(GetAccountData().GetInt64Param(Account::ID)));
  if (g_roleList.empty()) return;

  // Both templates are fetched before the list is emptied.
  const Layout rowTemplate = UI_GetLayout(page, "Role"), newGameTemplate = UI_GetLayout(page, "NewGame");
  ListView list = UI_GetListView(page, "Roles");
  list.removeAllItems();
  for (const protocol::SimpleRole& role : g_roleList) list.pushBackCustomItem(MakeRoleRow(rowTemplate, role));
  const Layout newGame = UI_AddRow(list, newGameTemplate);
  Say(newGame, "NewGameCaption", "LC_MAP_new");
  OnTouch(newGame, "NewGame", Login_GetServerList);
}

// Changes the local copy of a role and redraws, which saves a new request for the list. Fields
// that are empty in the change keep their values. If the page is closed or the user isn't in the
// list, nothing happens.
void Login_RefreshAccountCenterInfo(int64_t userId, const RoleChange& change) {
  if (!UI_HasPageLayer(kCentre)) return;
  for (protocol::SimpleRole& role : g_roleList) {
    if (role.userid() != userId) continue;
    if (change.name) role.set_name(*change.name);
    if (change.iconID) role.set_icon(*change.iconID);
    if (change.Avatar) role.set_avatar(*change.Avatar);
    return Login_RefreashAccountList();
  }
}

// Returns null for an unknown user. The pointer leads into g_roleList, so don't keep it beyond a
// change of that list.
const protocol::SimpleRole* Login_GetRoleInfoByUID(int64_t userId) {
  for (const protocol::SimpleRole& role : g_roleList)
    if (role.userid() == userId) return &role;
  return nullptr;
}

// Both selections must be stored before Gamelogic_SwitchAccount runs. A userId of 0 names no role,
// only a server.
void Login_SwitchTo(int serverId, int64_t userId) {
  SetSelectServerID(serverId);
  SetSelectUserID(userId);
  Gamelogic_SwitchAccount();
}

void Login_EventClickSwitchAccount(const Node& button) {
  // The recommendation is saved before any question is asked, so it stays recorded even if the
  // player declines or the switch is refused.
  if (const int recommended = Event_WelcomeBackRecomandServer(); recommended > 0) {
    SetGameRecordConf(RecordKey::recomandServer, recommended);
    SaveGameRecord();
  }
  constexpr char kTitle[] = "LC_POPBOX_Switch_Role_Title";
  const std::string& group = button.getStringUserData();
  // A button that isn't for an own role carries a group number, which must be 1 in the Pesia
  // edition and 0 elsewhere. Group 1 outside the Pesia edition, for example, gets the refusal,
  // whose OK button does nothing.
  if (group != kOwnRole && ToNumber(group) != (Util_IsPesiaVersion() ? 1 : 0))
    return MessageBox_Ask(GetGameTextChar("LC_ALERT_ERROR_TARGET_SERVER_IMMIGRATION_LIMIT_SERVER"), kTitle, "LC_COMMON_Ok",
                          {});
  // Server and user are copied now, as the button may be gone when the player confirms.
  MessageBox_Ask(GetGameTextChar("LC_POPBOX_APPEAL_Link_2"), kTitle, "LC_COMMON_Ok",
                 [server = button.getIntUserData(), user = button.getInt64UserData()] { Login_SwitchTo(server, user); });
}

// Puts roles on the home server first and sorts by falling power within each part. With home 5, a
// role there with power 10 precedes one on server 7 with power 900. Equal roles give false both
// ways, as std::sort requires.
bool Login_RoleListCompare(const protocol::SimpleRole& a, const protocol::SimpleRole& b) {
  const int home = AccountData_GetCurrentHomeServerID();
  const bool aHome = a.serverid() == home, bHome = b.serverid() == home;
  return aHome != bHome ? aHome : a.power() > b.power();
}
// Higher IDs come first: server 12 before server 3.
bool Login_ServerListCompare(const protocol::ProServerInfo& a, const protocol::ProServerInfo& b) { return a.id() > b.id(); }

// Leaves only the platform's account and resets the saved server to 0; LogOutOfAccount calls
// Login_LogOut as well to leave the game.
void Login_PlatformLoginOut() {
  SendPlatformCommand("logout");
  SaveServerID(0);
}

// Picks the first role in list order that is neither the deleted one nor waiting for its own
// deletion. Returns an empty RolePlace if none remains.
RolePlace Login_Swtich_NewAcount(int64_t deletedUserId) {
  for (const protocol::SimpleRole& role : g_roleList)
    if (role.userid() != deletedUserId && !IsBeingDeleted(role)) return {role.userid(), role.serverid()};
  return {};
}

// Moves to the first listed server other than the current one, without naming a role. With servers
// 9 and 8 and the player on 9, it picks 8. If there is no other server, it passes 0.
void SwichAccountLoginByDelete() {
  int next = 0;
  for (const protocol::ProServerInfo& server : g_serverList) {
    if (server.id() == GetAccountData().GetLocationServerID()) continue;
    next = server.id();
    break;
  }
  Login_SwitchTo(next, 0);
}

// Connects the server's two reward messages to their handlers; the second one only writes its name
// to the debug output.
MODULE(Account, AccountCentre) {
  HANDLE(FB_LOGIN_SHOW_REWARD_ACK, Login_FBLogShowRewardAck);
  HANDLE(FB_LOGIN_REWARD_NTF, Login_FBLoginRewardNtf);
}
