#include "support/City.h"
#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "Enum/Royal.h"
#include "Olympus/Garrison.h"
#include "Olympus/ImmigrantLimit.h"
#include "Olympus/Menu.h"
#include "Olympus/OlympusMsg.h"
#include "UISystem/UIManager.h"
#include "core/Time.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server3.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr int64_t kPlayer = 1, kAlly = 2;

struct RoyalCity : City {
  RoyalCity() : City({{MainCity_Type_Senate, 6}}) {
    zgame::CAccountData& account = GetAccountData();
    account.SetPlayerUserID(kPlayer);
    for (const auto set : {&zgame::CAccountData::SetHomeServerID, &zgame::CAccountData::SetLocationServerID,
                           &zgame::CAccountData::SetMyAllianceServerID, &zgame::CAccountData::SetCurrentViewServerID})
      (account.*set)(11);
  }
  void tell(int server, int64_t president, int status = MONUMENT_STAT_CLOSE) {
    protocol::MonumentDetailInfo city;
    city.set_serverid(server);
    city.mutable_status()->set_status(status);
    city.mutable_simple()->set_presidentid(president);
    city.mutable_simple()->set_allianceserverid(server);
    deliver(MONUMENT_ACK, city);
  }
};
bool IsEnabled(zgame::Control button) {
  return UI_GetButton(UI_GetPageLayerByName("UI/Olympus_MenuNew"), button).isEnabled();
}
}  // namespace

TEST(RoyalCity, BelongsToTheServerInView) {
  RoyalCity game;
  game.tell(11, kPlayer);
  EXPECT_TRUE(Olympus_Msg_CheckCanUsePresidentSkill(kPlayer));
  GetAccountData().SetCurrentViewServerID(12);
  EXPECT_FALSE(Olympus_Msg_CheckIsPresident(kPlayer)) << "that city is another one";
  game.tell(11, kPlayer);  // late
  EXPECT_FALSE(Olympus_Msg_GetOlympusDetail());
  game.tell(12, 0);
  EXPECT_FALSE(Olympus_Msg_CheckIsPresident(0)) << "nobody is king of it";
}

TEST(RoyalCity, MenuFollowsTheWar) {
  RoyalCity game;
  game.tell(11, kPlayer);
  Olympus_OpenMenuPage();
  EXPECT_TRUE(IsEnabled("Skills"));
  EXPECT_TRUE(IsEnabled("Announcement"));
  game.tell(11, kPlayer, MONUMENT_STAT_OPEN);
  EXPECT_FALSE(IsEnabled("Skills"));
  EXPECT_FALSE(IsEnabled("Announcement"));
}

TEST(RoyalCity, CaptainSendsAnAllyHome) {
  RoyalCity game;
  protocol::SimpleTempleMonument garrison;
  garrison.set_captainuid(kPlayer);
  for (const auto& [group, user] : {std::pair{1, kAlly}, std::pair{2, kPlayer}}) {
    protocol::UserSimpleMarchGroup& entry = *garrison.add_list();
    entry.set_groupid(group);
    entry.set_userid(user);
  }
  garrison.mutable_list(0)->set_marchid(70);
  garrison.mutable_list(0)->set_endtime(GetCurrServerTime() + 60000);
  Olympus_Garrison_OpenPage(511, 511);
  game.deliver(MONUMENT_REINFORCE_SIMPLE_ACK, garrison);
  const ListView groups = UI_GetListView(UI_GetPageLayerByName("UI/Olympus_NewCommGarrison"), "Groups");
  ASSERT_EQ(groups.getItemsCount(), 2);
  EXPECT_EQ(groups.getItem(0).getIntUserData(), 2) << "the captain stands first";
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(groups.getItem(1), "Home")));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(MONUMENT_REINFORCE_KICK_GROUP_REQ).id(), 70);

  garrison.mutable_list()->DeleteSubrange(1, 1);
  garrison.mutable_list(0)->set_optype(DELETE_SIMPLE_MARCH_GROUP);
  game.deliver(MONUMENT_REINFORCE_SYNC_NTF, garrison);
  EXPECT_EQ(groups.getItemsCount(), 1);
}

TEST(RoyalCity, TroopsLeaveATempleAsTheyLeaveTheCity) {
  for (const zgame::Tile place : {zgame::Tile{511, 511}, zgame::Tile{400, 300}}) {
    RoyalCity game;
    protocol::SimpleTempleMonument garrison;
    garrison.set_captainuid(kAlly);
    garrison.add_list()->set_groupid(7);
    garrison.mutable_list(0)->set_userid(kPlayer);
    Olympus_Garrison_OpenPage(place.x, place.y);
    game.deliver(MONUMENT_REINFORCE_SIMPLE_ACK, garrison);
    EXPECT_TRUE(game.tap("UI/Olympus_NewCommGarrison", "Bottom"));
    const auto order = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
    EXPECT_EQ(order.subtype(), OCCUPY_MONUMENT_MARCH);
    EXPECT_EQ(order.param(), 7);
  }
}

TEST(RoyalCity, LimitsImmigrationOnlyByAChoice) {
  RoyalCity game;
  protocol::ServerImmigrationPowerList limits;
  limits.set_isopen(true);
  for (const int key : {5, 6}) {
    limits.add_limitpowerlist()->set_key(key);
    limits.mutable_limitpowerlist()->rbegin()->set_value(1000 * key);
  }
  limits.set_curlimitpower(6000);
  Olympus_ImmigrantLimitOpenWithRequest();
  game.deliver(SERVER_IMMIGRATION_POWER_LIST_NTF, limits);
  constexpr char kPage[] = "UI/Olympus_ImmigrantLimit";
  EXPECT_FALSE(game.tap(kPage, "Confirm"));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(2), "Choose")));
  EXPECT_TRUE(game.tap(kPage, "Confirm"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(SERVER_IMMIGRATION_SET_POWER_REQ).id(), 5);
}
