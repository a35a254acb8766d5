/*
 * Checks how the game handles the first messages after a login or a quick reconnect: user data,
 * configuration, buildings and notices. The tests put the game into the state before the message,
 * deliver it as the server would, and compare what is requested, stored or shown. For a reconnect,
 * the flag must be set before the messages arrive, because it makes the game keep its current
 * scene and refresh it.
 */
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/Tile.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "gamestate/Reconnect.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

// After a quick reconnect, the same part of the map is in view, even in another kingdom.
TEST(QuickReconnect, RequestsTheMapInViewAgain) {
  // The city is in kingdom 11. Viewing 11 needs the normal requests and viewing 12 the guest ones,
  // and the small view uses the simple form of each.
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
    // Exactly one of the four requests may be sent. A second one would ask for a map that isn't in
    // view.
    for (const int command : {GRID_VIEW_REQ, SIMPLE_GRID_VIEW_REQ, GUEST_GRID_VIEW_REQ, SIMPLE_GUEST_GRID_VIEW_REQ})
      EXPECT_EQ(game.wasSent(command), command == test.command) << command;
    EXPECT_TRUE(game.wasSent(ENTER_CITY_PRE_REQ));
    EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), test.viewed);
  }
}

// If the player was viewing the kingdom of the city, the view follows the city to another kingdom.
TEST(QuickReconnect, ShowsTheKingdomThatTheCityHasMovedTo) {
  City game;
  // The city and the view start in the same kingdom. That makes the view follow the city to 12,
  // whereas a player who looks at a foreign kingdom stays there.
  GetAccountData().SetLocationServerID(11);
  GetAccountData().SetCurrentViewServerID(11);
  Gamelogic_SetIsQuickReconnect(true);
  protocol::UserInfo user;
  user.set_locationserverid(12);
  game.deliver(LOGIN_ACK, user);
  EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), 12);
}

// The notice arrives while the city is loading. That load closes all other dialogs.
TEST(FirstWave, KeepsANoticeOpenUntilTheCityHasLoaded) {
  Game game(enGameState_Loading);
  protocol::RichTextMsgInfo notice;
  notice.set_content("LC_NOTICE");
  game.deliver(RICH_TEXT_COMMON_MSG_BOX, notice);
  game.run(0.1);
  // These three steps stand for the end of loading: the pending message boxes are dropped, all
  // pages are closed and the city begins. The notice must be there again afterwards, although its
  // page was closed.
  MessageBox_ClearMessageBoxData();
  UI_CloseAllPageLayerNoExcept();
  GetGameLogicManager().PutInState(enGameState_MainCity);
  game.run(1);
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_messageBox"));
}

TEST(FirstWave, StoresTheConfigurationOfTheServer) {
  Game game;
  protocol::ClientConfigInfo config;
  // The first two keys control the two test switches checked below, by 1 and 0. A key without a
  // switch of its own must still be stored under its name.
  for (const auto& [key, value] : {std::pair{"ABTest_PersiaAttack", 1}, {"ABTest_TitanWarning", 0}, {"Other", 5}}) {
    protocol::ClientConfigDetail& detail = *config.add_list();
    detail.set_key(key);
    detail.set_value(value);
  }
  game.deliver(CLIENT_CONFIG_NTF, config);
  EXPECT_EQ(GetAccountData().GetClientConfigDetail().at("Other"), 5);
  EXPECT_TRUE(AccountData_GetCanRunABTestGuide());
  EXPECT_FALSE(AccountData_GetCanRunABTestTitanWarning());
}

// The player has built on another device while this one was offline.
TEST(QuickReconnect, ShowsWhatWasBuiltOnAnotherDevice) {
  City city({{MainCity_Type_Senate, 5}});
  // Enough food and wood rule out a lack of resources as the reason why something can't be built.
  for (const int resource : {RES_FOOD, RES_WOOD}) city.own(resource, 1'000'000);
  city.enter();
  ASSERT_EQ(city.at(MainCity_Type_Agora).GetBuildShowState(), enMainCityBuildingCanBuild);
  ASSERT_FALSE(city.at(MainCity_Type_Arena)) << "the senate's level is too low for the arena";

  Gamelogic_SetIsQuickReconnect(true);
  // The new levels arrive before the configuration message, and the city is checked after it. The
  // agora was an empty place and the arena didn't exist, so both must change without loading the
  // city again.
  city.put({MainCity_Type_Senate, 6});
  city.put({MainCity_Type_Agora, 2});
  city.put({MainCity_Type_Arena, 1});
  city.deliver(CLIENT_CONFIG_NTF);
  for (const auto& [type, level] : {std::pair{MainCity_Type_Agora, 2}, {MainCity_Type_Arena, 1}}) {
    EXPECT_EQ(city.at(type).GetBuildShowState(), enMainCityBuildingNormal);
    EXPECT_EQ(city.at(type).GetBuildLevel(), level);
  }
  // No data came for this building. Its place must appear just because the senate has reached
  // level 6.
  EXPECT_EQ(city.at(MainCity_Type_Trade).GetBuildShowState(), enMainCityBuildingCanBuild)
      << "the trading post can be built now";
}

TEST(UserInfo, ReplacesThePictureOnlyWithACompleteOne) {
  // A complete picture has three parts, and the first one, the provider, isn't stored. "0" and an
  // unknown provider remove the picture, while an incomplete or empty value leaves the old one.
  const std::pair<const char*, const char*> cases[] = {
      {"0", ""}, {"facebook|http://a|5", "http://a|5"}, {"other|http://a|5", ""}, {"facebook|http://a", "old"}, {"", "old"}};
  for (const auto& [avatar, shown] : cases) {
    Game game;
    // The old value makes it possible to tell a removed picture from one that was left alone.
    GetAccountData().SetStringParam(Account::Avatar, "old");
    protocol::UserInfo user;
    user.set_avatar(avatar);
    game.deliver(LOGIN_ACK, user);
    EXPECT_EQ(GetAccountData().GetStringParam(Account::Avatar), shown) << avatar;
  }
}
