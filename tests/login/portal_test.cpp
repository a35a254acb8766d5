/*
 * Checks how the game picks a portal address and a gateway, and how it behaves once connected. The
 * portal tests prepare the stored state, let Login_SelectHttpByLocal choose an address, and read
 * the outcome from the shared m_curUseHttpData or s_GameServerPath. Where a portal response is
 * needed, it is registered with answer before Login_CreateHttpConnect asks for it, and frames must
 * run before the result can be read. The connection tests skip the portal and deliver server
 * messages straight to the game.
 */
#include "login/Portal.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/GameRecord.h"
#include "host/Platform.h"
#include "host/ZGUtils.h"
#include "login/Connection.h"
#include "outside/ChooseNetWork.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "support/Portal.h"

// Each region has its own addresses of the portal. The game starts with the last one that worked.
TEST(Portal, RetriesWithTheNextAddressOfTheRegion) {
  // hosts holds the first address and then the one after each retry. From index 0, "en" alternates
  // between proxy1 and portal, and "zh" from index 3 goes through three addresses before proxy3
  // returns. On channels 105 and 111 a retry stays at the same address.
  struct {
    const char* language;
    int channel, lastGood;
    std::vector<std::string> hosts;
  } const cases[] = {
      {"en", 100, 0, {"proxy1", "portal", "proxy1", "portal"}},
      {"en", 100, 7, {"proxy1", "portal"}},
      {"zh", 100, 3, {"proxy3", "portal", "proxy2", "proxy3"}},
      {"zh", 105, 3, {"proxyfa", "proxyfa"}},
      {"en", 111, 4, {"proxy1", "proxy1"}},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.language + std::to_string(test.channel) + " " + test.hosts[0]);
    Game game(enGameState_Logo);
    zgame::Device().channel = test.channel;
    zgame::Device().language = test.language;
    SaveLastSucIndex(test.lastGood);
    Login_InitConnectParam();
    Login_SelectHttpByLocal();
    for (const std::string& host : test.hosts) {
      // Position 0 makes this a prefix check. The dot ends the host's first label, so a longer
      // label that begins with the same letters doesn't match.
      EXPECT_EQ(m_curUseHttpData->httpUrl.find("https://" + host + "."), 0u) << m_curUseHttpData->httpUrl;
      Login_SelectHttpByLocal(G_SELECET_STATE_RETRY);
    }
    // The loop also retries after the last host, so four expected hosts mean four retries.
    EXPECT_EQ(Login_GetRetryTime(), static_cast<int>(test.hosts.size()));
  }
}

// The game connects to the gateway through the proxy for the portal address in use, or else directly.
TEST(Portal, UsesTheGatewayProxyOfThePortalAddress) {
  const std::string named = R"("token":"t","gate_ip":"127.0.0.9","gate_port":"99")";
  // row is the stored index of the portal address. For row 1 the entry with proxy1 is expected
  // although proxy2 comes first in the list. An empty proxy port or a list without a suitable host
  // leads back to gate_ip and gate_port. Port 0 stands for no path.
  struct {
    int row;
    std::string reply, ip;
    int port;
  } const cases[] = {
      {1,
       named + R"(,"net_proxy_list":[{"proxy_ip":"proxy2.example","proxy_port":"5"},)"
               R"({"proxy_ip":"proxy1.example","proxy_port":"7"}])",
       "proxy1.example", 7},
      {1, named + R"(,"net_proxy_list":[{"proxy_ip":"proxy1.example","proxy_port":""}])", "127.0.0.9", 99},
      {4, named + R"(,"net_proxy_list":[{"proxy_ip":"portal.example","proxy_port":"5"}])", "127.0.0.9", 99},
      {1, named, "127.0.0.9", 99},
      {1, R"("token":"t","net_proxy_list":[{"proxy_ip":"proxy2.example","proxy_port":"5"}])", "", 0},
      {1, R"("gate_ip":"127.0.0.9","gate_port":"99")", "", 0},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.reply);
    PortalGame game;
    SaveLastSucIndex(test.row);
    Login_InitConnectParam();
    Login_SelectHttpByLocal();
    game.answer("auth", "{" + test.reply + "}");
    Login_CreateHttpConnect();
    ASSERT_TRUE(game.wasAsked("auth"));
    // Some cases never get a path, so there is no condition to wait for, and a fixed number of
    // frames is run instead.
    game.frames(20);
    EXPECT_EQ(s_GameServerPath.m_ip, test.ip);
    EXPECT_EQ(s_GameServerPath.m_port, test.port);
    EXPECT_EQ(Login_CheckHasServerPath(), test.port != 0);
  }
}

TEST(Portal, SwitchesToTheNextGatewayOnRequest) {
  PortalGame game;
  Login_SelectHttpByLocal();
  game.answer("auth", R"({"token":"t","gate_ip":"127.0.0.9","gate_port":"99","net_proxy_list":[
    {"proxy_ip":"127.0.0.8","proxy_port":"5"},{"proxy_ip":"127.0.0.7","proxy_port":"7"}]})");
  Login_CreateHttpConnect();
  ASSERT_TRUE(game.until([] { return s_GameServerPath.m_ip == "127.0.0.9"; }));
  // The requests go through both proxies in the order of the response and then return to the
  // direct gateway.
  for (const char* ip : {"127.0.0.8", "127.0.0.7", "127.0.0.9"}) {
    ChooseNetWork_TryToGetTcpConnectStatus();
    EXPECT_EQ(s_GameServerPath.m_ip, ip);
  }
}

// An empty value must not replace the stored account or its password.
TEST(Portal, KeepsTheAccountIfTheResponseHasNone) {
  for (const char* nothing : {"null", R"("")", "{}", "[]"}) {
    SCOPED_TRACE(nothing);
    PortalGame game;
    const AccountInfo account{"anonymous", "guest1", "secret", "device1", 7};
    SetAccountInfo(account);
    // Begins with the colon, so that it completes both keys below, as in "account":null.
    const std::string field = std::string(":") + nothing;
    game.answer("auth",
                R"({"token":"t","gate_ip":"127.0.0.9","gate_port":"99","account")" + field + R"(,"pwd")" + field + "}");
    Login_InitConnectParam();
    Login_SelectHttpByLocal();
    Login_CreateHttpConnect();
    ASSERT_TRUE(game.until([] { return Login_CheckHasServerPath(); }));
    EXPECT_TRUE(GetAccountInfo() == account);
  }
}

// The login may take long, as long as messages arrive. A message about the city's position doesn't count, because it can
// arrive at any time.
TEST(Connection, RestartsTheTimeoutWithEachLoginMessage) {
  Game game(enGameState_Login);
  Login_Login();
  for (int i = 0; i < 3; ++i) {
    game.run(25);
    EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox"));
    game.deliver(TEMPLE_INFO_NTF);
  }
  // 25 + 6 = 31 pass after the last message that counts. If the position message restarted the
  // time, it would have run for 6, and no box would be open.
  game.run(25);
  game.deliver(RENOTIFY_USER_POS, protocol::TilePos());
  game.run(6);
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_messageBox"));
}

TEST(Connection, SendsThePushTokenOrCancelsPushes) {
  for (const char* token : {"", "<12ab 34cd>"}) {
    Game game;
    zgame::Device().platform = zgame::Platform_IOS;
    zgame::Platform_SetFact("pushToken", token);
    game.deliver(LOGIN_ACK, protocol::UserInfo());
    // !*token is true for the empty token, so this also checks that a real token sends no
    // cancellation.
    EXPECT_EQ(game.wasSent(CANCEL_PUSH_REQ), !*token);
    if (*token) EXPECT_EQ(game.sent<protocol::UpdatePushInfo>(UPDATE_PUSH_INFO_REQ).token(), "12ab34cd");
  }
}
