/*
 * Keeps the account's roles and the servers in two lists, and shows the pages for starting on
 * another server and for linking a guest's account. Each list is filled in two steps: a request
 * goes out, then the handler of the response replaces the whole list, sorts it and decides what
 * opens. That decision depends on whether the response was asked for and, for servers, on
 * moveAfterDeletion. The page of servers reads both lists, so it can leave out servers with a role
 * only once the roles have arrived.
 */
#include "login/RoleList.h"

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "UISystem/AppStore.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UI.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/quests/WelcomeBackOffer.h"
#include "gamestate/Download.h"
#include "host/AccountData.h"
#include "login/AccountCentre.h"
#include "login/Connection.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "protobuf/account2.pb.h"
#include "protobuf/login.pb.h"

namespace {
constexpr char kServers[] = "UI/chooseServer";
constexpr int kIconBacks[] = {331, 409};  // background and frame of a role's portrait

constexpr char kChannels[] = "UI/channelSelect";
enum { kGoogle = 858, kVK = 420, kTwitter = 54, kFacebook = 479, kCaption = 859, kFacebookCaption = 480 };

constexpr int kOpenForNewRoles = 1;  // the `stat` of a server

// Set between Login_MoveAfterDeletion and the response to its request. It tells Login_OnServerList
// to move the player instead of opening the page.
bool moveAfterDeletion = false;
Wanted roleListRequest, serverListRequest;

// Fills a clone, so the template in the page stays unchanged for the next server. The parts that
// describe an existing role are hidden, because only servers without one get a row.
Layout MakeServerRow(const Layout& rowTemplate, const protocol::ProServerInfo& server) {
  const Layout row = UI_GetCloneLayout(rowTemplate);
  Write(row, "ServerName", Util_GetClientDisplayServerName(server.id()));
  Show(row, "Player", false);
  Show(row, "Icon", false);
  for (int back : kIconBacks) Show(row, back, false);
  Show(row, "Here", false);
  Show(row, "Elsewhere", true);
  Button button = UI_GetButton(row, "Switch");
  button.setIntUserData(server.id());
  button.setStringUserData(std::to_string(server.guidtype()));
  // A server that needs a newer client gets another listener. With client version 119, a minimum
  // of 120 leads there, while 119 still allows the switch.
  if (server.miniversion() > gamestate_getVersionCode()) {
    button.addTouchEventListener(Util_NewVersionCommonOn);
  } else {
    button.addTouchEventListener(Login_EventClickSwitchAccount);
  }
  return row;
}
}  // namespace

std::vector<protocol::SimpleRole> g_roleList;
std::vector<protocol::ProServerInfo> g_serverList;

void Login_GetRoleList() {
  protocol::GetRoleListReqInfo request;
  request.set_token(s_GameServerPath.m_token);
  Request(GET_ROLE_LIST_REQ, request, roleListRequest, kQuietly);
}

void Login_GetServerList() {
  protocol::ServerListRequest request;
  request.set_account(GetAccountInfo().account);
  request.set_userid(GetAccountData().GetPlayerUserID());
  request.set_guidtype(Util_IsPesiaVersion() ? 1 : 0);
  request.set_clientvsersion(gamestate_getVersionCode());
  Request(GET_SERVER_LIST_REQ, request, serverListRequest);
}

void Login_MoveAfterDeletion() {
  moveAfterDeletion = true;
  Login_GetServerList();
}

void Login_OnRoleList(const protocol::RoleList& roles) {
  Util_DebugShowCurProtocolName(__func__);
  g_roleList.assign(roles.list().begin(), roles.list().end());
  std::stable_sort(g_roleList.begin(), g_roleList.end(), Login_RoleListCompare);
  // A list that nobody requested only refreshes what is shown, so it doesn't open the account
  // center over another page.
  if (Answered(roleListRequest)) Login_ShowAccountCenter();
  else Login_RefreashAccountList();
}

void Login_OnServerList(const protocol::ServerListInfo& servers) {
  Util_DebugShowCurProtocolName(__func__);
  g_serverList.assign(servers.list().begin(), servers.list().end());
  std::stable_sort(g_serverList.begin(), g_serverList.end(), Login_ServerListCompare);
  if (!Answered(serverListRequest)) return;
  // The flag is cleared as it is read, so the next requested list opens the page again. A list
  // that wasn't requested returns above and leaves the flag set for the real answer.
  if (std::exchange(moveAfterDeletion, false)) return SwichAccountLoginByDelete();
  Login_OpenServerListPage();
}

// The pointer leads into g_roleList and becomes invalid when the next role list arrives. Use it at
// once and don't store it.
const protocol::SimpleRole* Login_GetRoleByServerId(int serverId) {
  for (const protocol::SimpleRole& role : g_roleList)
    if (role.serverid() == serverId) return &role;
  return nullptr;
}

void Login_OpenServerListPage() {
  const Page page = UI_OpenFullPage(kServers, "LC_HERO_Button_6");
  OnTouch(UI_GetNode(page, "Header"), "Back", [] { UI_ClosePageLayerByName(kServers); });

  const int recommended = Event_WelcomeBackRecomandServer();
  const Layout rowTemplate = UI_GetLayout(page, "Server");
  ListView list = UI_GetListView(page, "Servers");
  list.removeAllItems();
  for (const protocol::ProServerInfo& server : g_serverList) {
    if (server.stat() != kOpenForNewRoles || Login_GetRoleByServerId(server.id())) continue;
    // A positive recommendation leaves at most that one server in the list. Zero or less means no
    // restriction.
    if (recommended > 0 && server.id() != recommended) continue;
    list.pushBackCustomItem(MakeServerRow(rowTemplate, server));
  }
}

void Login_ClickToNewGame(const Node& button) {
  // The ID is copied now, because the player answers later, when the button may be gone.
  MessageBox_Ask(GetGameTextChar("LC_OTHER_Account_button7"), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 [server = button.getIntUserData()] { Login_SwitchTo(server, 0); });
}

void Login_ChannelSelect() {
  const Page page = UI_CreatePageLayerByFileName(kChannels);
  UI_CloseOnTouch(page, "Back");

  const bool xsolla = Util_IsXsolla();
  struct Channel {
    int button;
    int caption;
    const char* captionKey;
    bool shown;
    void (*signIn)(bool link);
  };
  const Channel channels[] = {
      {kGoogle, kCaption, "LC_OTHER_Acc_button9", !xsolla, Login_GoogleLogin},
      {kVK, kCaption, "LC_OTHER_Acc_button_VK", xsolla, Login_VKIDLogin},
      {kTwitter, kCaption, "LC_OTHER_Acc_twitter", false, Login_TwitterLogin},
      {kFacebook, kFacebookCaption, "LC_OTHER_Acc_button3", xsolla, Login_FBLogin},
  };
  // The visible buttons take the first positions of the layout, without gaps.
  size_t place = 0;
  // With Xsolla, VK takes Google's place and Facebook takes VK's. VK has already moved by then, so
  // the position comes from the layout. Without Xsolla, Google alone is shown and keeps its own
  // place.
  for (const Channel& channel : channels) {
    Button button = UI_GetButton(page, channel.button);
    button.setVisible(channel.shown);
    if (!channel.shown) continue;
    Say(button, channel.caption, channel.captionKey);
    button.setPosition(UI_GetButton(page, channels[place++].button).getLayoutPosition());
    // Copies the function pointer, because the table of channels is gone when the player touches
    // the button.
    button.addTouchEventListener([signIn = channel.signIn] {
      WaitingConnnect_Start(15);
      signIn(true);
    });
  }
}

// Also drops a pending move, so that the next requested list of servers opens the page.
MODULE(Account, RoleList) {
  moveAfterDeletion = false;
  g_roleList.clear();
  g_serverList.clear();
  HANDLE(GET_ROLE_LIST_ACK, Login_OnRoleList);
  HANDLE(GET_SERVER_LIST_ACK, Login_OnServerList);
}
