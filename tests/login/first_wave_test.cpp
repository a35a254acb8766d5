#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/Tile.h"
#include "gamestate/Reconnect.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

// The player comes back to the part of the map that he was looking at, be it another server's.
TEST(QuickReconnect, TheMapInViewIsAskedForAnew) {
  const struct {
    int viewed, display, command;
  } cases[] = {{11, enWildMapNormalView, GRID_VIEW_REQ},
               {11, enWildMapSmallView, SIMPLE_GRID_VIEW_REQ},
               {12, enWildMapNormalView, GUEST_GRID_VIEW_REQ},
               {12, enWildMapSmallView, SIMPLE_GUEST_GRID_VIEW_REQ}};
  for (const auto& test : cases) {
    City game;
    GetGameLogicManager().PutInState(enGameState_WildMap);
    GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild).SetMapDisplayType(test.display);
    GetAccountData().SetCurrentViewServerID(test.viewed);
    Gamelogic_SetIsQuickReconnect(true);
    protocol::UserInfo user;
    user.set_locationserverid(11);
    game.deliver(LOGIN_ACK, user);
    game.deliver(CLIENT_CONFIG_NTF);
    for (const int command : {GRID_VIEW_REQ, SIMPLE_GRID_VIEW_REQ, GUEST_GRID_VIEW_REQ, SIMPLE_GUEST_GRID_VIEW_REQ})
      EXPECT_EQ(game.wasSent(command), command == test.command) << command;
    EXPECT_TRUE(game.wasSent(ENTER_CITY_PRE_REQ));
    EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), test.viewed);
  }
}

TEST(UserInfo, OnlyAPictureWithItsAddressReplacesTheShownOne) {
  const std::pair<const char*, const char*> cases[] = {
      {"0", ""}, {"facebook|http://a|5", "http://a|5"}, {"other|http://a|5", ""}, {"facebook|http://a", "old"}, {"", "old"}};
  for (const auto& [avatar, shown] : cases) {
    Game game;
    GetAccountData().SetStringParam(Account::Avatar, "old");
    protocol::UserInfo user;
    user.set_avatar(avatar);
    game.deliver(LOGIN_ACK, user);
    EXPECT_EQ(GetAccountData().GetStringParam(Account::Avatar), shown) << avatar;
  }
}
