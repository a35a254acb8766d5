/*
 * Checks what the game reports to the platform and writes to its log. The reports are JSON
 * commands that pile up in zgame::SentPlatformCommands, where Sent looks them up from the end. The
 * tests set the account or portal data first, because a report is built from the state at the time
 * of the call.
 */
#include "Enum/AccountKey.h"
#include "core/Analytics.h"
#include "core/GameRecord.h"
#include "core/PortalSettings.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "login/Portal.h"
#include "login/Reports.h"
#include "support/Game.h"

namespace {
// fromLast counts from 1, the latest command. If too few were sent, the result is an empty Cjson,
// so the caller's checks fail instead of the index wrapping around below zero.
zgame::Cjson Sent(size_t fromLast = 1) {
  const auto& sent = zgame::SentPlatformCommands();
  return sent.size() < fromLast ? zgame::Cjson() : zgame::Cjson::Create(sent[sent.size() - fromLast]);
}
}  // namespace

TEST(Analytics, StartsOnceWithTheAppIDForThePortal) {
  for (const auto& [address, id] :
       {std::pair{"https://live.example/game/", TA_APP_ID}, {"http://127.0.0.1/", TEST_TA_APP_ID}}) {
    Game game;
    m_GPUrl = "https://live.example/";
    // m_GPUrl stays the same in both cases, so a different ID can come only from this address.
    m_curUseHttpData->httpUrl = address;
    for (int i = 0; i < 3; ++i) Util_InitTA();
    EXPECT_EQ(zgame::SentPlatformCommands().size(), 1u);
    EXPECT_EQ(Sent().GetValueStr("appid"), id);
  }
}

TEST(Analytics, NumbersTheParameters) {
  Game game;
  Util_TrackEventAndParams("buy", {{"event_value", 3}, {"event_attribute", "gold"}});
  EXPECT_EQ(zgame::SentPlatformCommands().back(),
            R"({"cmd":"trackeventandparams","eventName":"buy","eventParamsKey1":"event_value","eventParamsValue1":"3",)"
            R"("eventParamsKey2":"event_attribute","eventParamsValue2":"gold"})");
}

// The city isn't in the player's home kingdom.
TEST(Analytics, NamesTheKingdomWhereTheCityIs) {
  Game game;
  zgame::CAccountData::GetInstance().SetHomeServerID(3);
  zgame::CAccountData::GetInstance().SetIntParam(Account::LocationServerID, 15);
  Util_SendUserInfo();
  // Another command follows sendRoleInfo, so it is the second from the end.
  EXPECT_EQ(Sent(2).GetValueStr("cmd"), "sendRoleInfo");
  EXPECT_EQ(Sent(2).GetValueStr("serverId"), "3");
  EXPECT_EQ(Sent(2).GetValueStr("serverName"), "Kingdom#15");
  EXPECT_EQ(Sent(2).GetValueInt("roleLevel"), -1);
  zgame::CAccountData::GetInstance().SetIntParam(Account::LocationServerID, 9);
  Util_MainLevelUpdate();
  EXPECT_EQ(Sent().GetValueStr("serverId"), "9");
  EXPECT_TRUE(Sent().GetValueStr("serverName").ends_with("-9"));
}

TEST(Analytics, LogsTheDeviceReportWithoutTheGuestsPassword) {
  Game game;
  SetAccountInfo({"anonymous", "", "", "open secret", 77});
  Util_SendInfoToServer(4, 0, "checkversion");
  const std::string line = zgame::LogLines().back();
  // The line has text before the JSON, so parsing starts at the first brace.
  const zgame::Cjson report = zgame::Cjson::Create(line.substr(line.find('{')));
  EXPECT_EQ(report.GetValueInt("user_id"), 77);
  EXPECT_EQ(report.GetValueInt("server_id"), 4);
  // The search is for a part of "open secret", which also finds a value that was logged
  // incompletely.
  EXPECT_EQ(line.find("secret"), line.npos);
}
