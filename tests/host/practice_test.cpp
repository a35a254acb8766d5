/*
 * Runs the client's network code against a practice server in the same process. A test asks the
 * portal over HTTP for an account, connects to the gate address in the answer, sends the token as
 * a login and checks the messages that come back. Handlers store the raw bytes by command, and
 * Read parses them later. The waits go through Until, which polls the server before it looks at
 * the condition. Time is set by hand, so a building finishes when the test moves the clock.
 */
#include "practice/Practice.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Net.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "host/Http.h"
#include "protobuf/account2.pb.h"

namespace {
zgame::ClientSink& sink = zgame::ClientSink::GetInstance();

// The practice server, and a client without a game. It stores the last message of each command that the test watches.
class PracticeServer : public Net {
 protected:
  // A fixed start time keeps the tests independent of the machine's clock. The member m_server is
  // already constructed when this body runs.
  PracticeServer() { zgame::Clock_Set(1'700'000'000'000); }

  // Hides Net::Until in order to poll the server before each check. With the base version alone,
  // nothing here would poll the server during a wait.
  bool Until(const std::function<bool()>& condition) {
    return Net::Until([&] {
      m_server.Poll();
      return condition();
    });
  }
  // The callback fills a local vector, so the method must wait for it before it returns. If no
  // answer comes, at(0) throws instead of reading an empty vector.
  zgame::HttpAnswer Ask(const std::string& path, const std::string& body) {
    std::vector<zgame::HttpAnswer> answers;
    zgame::Http_Post(m_server.portalAddress() + path, body, [&](auto& answer) { answers.push_back(answer); });
    EXPECT_TRUE(Until([&] { return !answers.empty(); }));
    return answers.at(0);
  }
  zgame::Cjson Authenticate(const std::string& body) { return zgame::Cjson::Create(Ask("auth", body).body); }
  // Clears the old messages first, so that whatever Got finds afterwards belongs to this login. An
  // until of 0 skips the last wait, for logins that are never completed. A failed ASSERT only
  // leaves this method, and the calling test goes on.
  void LogIn(const zgame::Cjson& account, int until = CLIENT_CONFIG_NTF) {
    m_got.clear();
    sink.Connect(account.GetValueStr("gate_ip"), static_cast<int>(account.GetValueInt("gate_port")));
    ASSERT_TRUE(Until([] { return sink.IsConnected(); }));
    protocol::LoginInfo login;
    login.set_token(account.GetValueStr("token"));
    Packet_Full(LOGIN_REQ, login);
    if (until) ASSERT_TRUE(Until([&] { return Got(until); }));
  }
  bool Got(int command) const { return m_got.count(command); }
  // Check Got before calling this: m_got[command] inserts an empty body for a command that hasn't
  // arrived. That body parses as a message with default values, and Got is true from then on.
  template <class Message>
  Message Read(int command) {
    Message message;
    EXPECT_TRUE(message.ParsePartialFromString(m_got[command]));
    return message;
  }
  // The lambda copies the command, because the loop variable is gone when a message arrives. The
  // assignment copies the body as well, so it can be read after the handler has returned. A second
  // message of the same command replaces the first.
  void Watch(std::initializer_list<int> commands) {
    for (int command : commands)
      zgame::ClientSinkCallbackMgr::GetInstance().RegisterHandler(
          command, "Test", [=, this](std::string_view body) { m_got[command] = body; });
  }

  practice::Practice m_server;
  std::map<int, std::string> m_got;
};
}  // namespace

TEST_F(PracticeServer, KeepsBuildingsAndResourcesForTheNextLogin) {
  Watch({LOGIN_ACK, BUILDING_NTF, SYNC_RES_NTF, BUILD_PROG_NTF, BUILD_COMPLETE_NTF, CLIENT_CONFIG_NTF, SECOND_MSG_FINISH});
  const auto account = Authenticate(R"({"username":"","open_udid":"device"})");
  EXPECT_EQ(account.GetValueStr("code"), "");
  zgame::CAccountData::GetInstance().UpdateProItemData(7, 1);  // left over from another role
  LogIn(account);
  EXPECT_EQ(Read<protocol::UserInfo>(LOGIN_ACK).id(), account.GetValueInt("user_id"));
  const auto senate = Read<protocol::BuildingNtfInfo>(BUILDING_NTF).buildings(0);
  EXPECT_EQ(zgame::CAccountData::GetInstance().GetProItemAmountById(201), 2);
  // The item set by hand before the login must be gone, which shows that the server's list
  // replaces the client's items.
  EXPECT_EQ(zgame::CAccountData::GetInstance().GetProItemAmountById(7), 0);
  Packet_Cmd(ENTER_CITY_PRE_REQ);
  EXPECT_TRUE(Until([&] { return Got(SECOND_MSG_FINISH); }));

  auto& data = zgame::CDataManager::GetInstance();
  data.LoadDataFile(DataFileCityBuildingData, "CityBuildingData.bin", zgame::enDateKeyType_twoKey, DataFileNull);
  const int price = data.GetGameData(DataFileCityBuildingData, senate.type(), senate.level() + 1).GetInt("INT_FoodReq");
  // A row that isn't found reads as 0. Without this check the resource comparison further down
  // could pass with no price at all.
  EXPECT_GT(price, 0);
  protocol::BuildingUpgradeInfo upgrade;
  upgrade.set_id(senate.id());
  // The login may have stored messages of the same commands. Once they are cleared, BUILD_PROG_NTF
  // can only come from the upgrade.
  m_got.clear();
  Packet_Full(BUILDING_UPGRADE_REQ, upgrade);
  ASSERT_TRUE(Until([&] { return Got(BUILD_PROG_NTF); }));
  const auto build = Read<protocol::BuildProgNtfInfo>(BUILD_PROG_NTF).progs(0);
  // Tests both sides of the limit: at progend - 1 the building still has its old level, and at
  // exactly progend it is complete.
  zgame::Clock_Set(build.progend() - 1);
  m_server.Poll();
  EXPECT_EQ(m_server.world.roles.begin()->second.Building(senate.id())->level(), senate.level());
  zgame::Clock_Set(build.progend());
  ASSERT_TRUE(Until([&] { return Got(BUILD_COMPLETE_NTF); }));

  // The password from the portal opens the same account again. Another password is refused.
  const std::string name = account.GetValueStr("account");
  const auto again = Authenticate(R"({"username":")" + name + R"(","pwd":")" + account.GetValueStr("pwd") + "\"}");
  LogIn(again);
  EXPECT_EQ(Read<protocol::BuildingNtfInfo>(BUILDING_NTF).buildings(0).level(), senate.level() + 1);
  // The new login must show the stock after payment, which is 10000 less the price of the one
  // upgrade.
  EXPECT_EQ(Read<protocol::SyncResourceInfo>(SYNC_RES_NTF).list(0).amount(), 10000 - price);
  EXPECT_EQ(Authenticate(R"({"username":")" + name + R"(","pwd":"wrong"})").GetValueStr("code"), "2");
}

TEST_F(PracticeServer, RefusesUnknownRequestsAndTokens) {
  Watch({COMMON_ACK, CLIENT_CONFIG_NTF});
  LogIn(Authenticate("{}"));
  // The server answers a request it doesn't know with COMMON_ACK, which names the request in api
  // and the reason in code.
  Packet_Cmd(CLIENT_REQ);
  ASSERT_TRUE(Until([&] { return Got(COMMON_ACK); }));
  EXPECT_EQ(Read<protocol::CommonAckInfo>(COMMON_ACK).api(), CLIENT_REQ);
  EXPECT_EQ(Read<protocol::CommonAckInfo>(COMMON_ACK).code(), 10001);

  auto stranger = Authenticate("{}");
  // Only the token changes. The gate address stays valid, so the connection succeeds and it is the
  // login that gets refused. The wait is therefore for COMMON_ACK, as the client configuration
  // never comes.
  stranger.SetValueStr("token", "made up");
  LogIn(stranger, COMMON_ACK);
  EXPECT_EQ(Read<protocol::CommonAckInfo>(COMMON_ACK).api(), LOGIN_REQ);
  EXPECT_FALSE(Got(CLIENT_CONFIG_NTF));
}

TEST_F(PracticeServer, CanCutTheConnectionInsideAMessage) {
  Watch({SYNC_RES_NTF, BUILDING_NTF, CLIENT_CONFIG_NTF});
  const auto account = Authenticate("{}");
  // The messages before this one arrive whole. The client has received only a part of BUILDING_NTF
  // when the connection ends and must not deliver it.
  m_server.cutInside = BUILDING_NTF;
  LogIn(account, 0);
  EXPECT_TRUE(Until([] { return calls.closed; }));
  EXPECT_TRUE(Got(SYNC_RES_NTF));
  EXPECT_FALSE(Got(BUILDING_NTF));
  // The cut happens once: the same account logs in completely now, although the test doesn't reset
  // cutInside.
  LogIn(account);
  EXPECT_TRUE(Got(BUILDING_NTF));
  EXPECT_EQ(calls.closed, 1);

  m_server.portalReplies["auth"] = {502, "oops"};
  EXPECT_EQ(Ask("auth", "{}").status, 502);
}

TEST_F(PracticeServer, RestoresADeletedRoleAndBindsAGuestAccount) {
  Watch({COMMON_ACK, CLIENT_CONFIG_NTF, DELETE_GS_ROLE_ACK, CANCEL_DELETE_GS_ROLE_ACK, GET_ROLE_LIST_ACK});
  const auto first = Authenticate(R"({"open_udid":"device"})");
  LogIn(first);
  protocol::SingleInt64 role;
  // This id isn't the role that is logged in, so the server must answer with COMMON_ACK instead of
  // deleting anything.
  role.set_id(first.GetValueInt("user_id") + 1);
  Packet_Full(DELETE_GS_ROLE_REQ, role);
  ASSERT_TRUE(Until([&] { return Got(COMMON_ACK); }));
  role.set_id(first.GetValueInt("user_id"));
  Packet_Full(DELETE_GS_ROLE_REQ, role);
  ASSERT_TRUE(Until([&] { return Got(DELETE_GS_ROLE_ACK); }));

  // The device's role is deleted, so the same device gets a new one with another id. From this
  // second login the first role can still be restored, and the list then contains both.
  const auto second = Authenticate(R"({"open_udid":"device"})");
  EXPECT_NE(second.GetValueInt("user_id"), role.id());
  LogIn(second);
  Packet_Full(CANCEL_DELETE_GS_ROLE_REQ, role);
  ASSERT_TRUE(Until([&] { return Got(CANCEL_DELETE_GS_ROLE_ACK); }));
  Packet_Cmd(GET_ROLE_LIST_REQ);
  ASSERT_TRUE(Until([&] { return Got(GET_ROLE_LIST_ACK); }));
  EXPECT_EQ(Read<protocol::RoleList>(GET_ROLE_LIST_ACK).list_size(), 2);

  const auto bind = [&](const std::string& password) {
    const std::string request =
        R"({"token":")" + second.GetValueStr("token") + R"(","username":"googleplus:1","pwd":")" + password + R"("})";
    return zgame::Cjson::Create(Ask("bind", request).body).GetValueStr("code");
  };
  EXPECT_EQ(bind("p"), "8") << "the platform doesn't know this password";
  EXPECT_EQ(bind(m_server.world.platformToken), "0");
  // The request that just returned "0" is refused when it is repeated, because the binding already
  // exists.
  EXPECT_EQ(bind(m_server.world.platformToken), "8");
  const auto logIn = [&](const std::string& password) {
    return Authenticate(R"({"username":"googleplus:1","pwd":")" + password + R"("})").GetValueInt("user_id");
  };
  // The bound name opens the restored first role, although the token in the request came from the
  // second login. It takes the platform's password; the first account's portal password yields no
  // user id, which reads as 0.
  EXPECT_EQ(logIn(m_server.world.platformToken), role.id());
  EXPECT_EQ(logIn(first.GetValueStr("pwd")), 0);
}
