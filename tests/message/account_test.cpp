/*
 * Checks how messages about the player change the account data and which pages are told to
 * refresh. A test delivers a message to a running game, then reads the account data, the open
 * pages or the requests that were sent in return. Calls to pages outside the tested code show up
 * as notes in the log, and counting them proves that a page was refreshed once rather than not at
 * all or repeatedly. Several tests deliver the same message twice, because a duplicate must not
 * start an action again.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/Login.h"
#include "UISystem/ItemUse.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/topbattle/KickBall.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/Platform.h"
#include "message/CommMsg.h"
#include "protobuf/account.pb.h"
#include "protobuf/account2.pb.h"
#include "protobuf/building.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/march.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/server.pb.h"
#include "support/Game.h"

namespace {
// Counts the notes that equal the text completely. They add up while a game runs, so tests with
// several cases compare the count before and after.
int64_t Notes(std::string_view note) { return std::count(zgame::Notes().begin(), zgame::Notes().end(), note); }
}  // namespace

TEST(Items, RefreshPagesOncePerMessage) {
  Game game;
  const struct {
    std::vector<int> items;
    const char* page;
  } cases[] = {
      {{599}, "Chat_Window_RefreshRedBagCostInfo"},
      {{4131}, "Union_ChangeFaith_Refresh"},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.page);
    const int64_t before = Notes(test.page);
    protocol::UserItems changes;
    for (const int id : test.items) {
      protocol::ProItemInfo& item = *changes.add_items();
      item.set_id(id);
      item.set_amount(3);
    }
    game.deliver(ITEM_UPDATE_NTF, changes);
    // Both cases share one game, so the difference matters and not the total.
    EXPECT_EQ(Notes(test.page), before + 1);
    for (const int id : test.items) EXPECT_EQ(GetAccountData().GetProItemAmountById(id), 3);
  }
}

TEST(Items, SecondQueueStartsTheWaitingBuild) {
  Game game;
  protocol::BuyItemInfo bought;
  // The part before # names what to do after the purchase, and the number after it is the building
  // to upgrade.
  bought.set_param("UseSecBuildingQuene#1234");
  Util_UseAndBuyItem(110, 1, bought.param());
  game.deliver(BUY_ITEM_ACK, bought);
  // operation isn't set yet and reads as 0, so this response reports a purchase without use. It
  // still has to end the waiting.
  EXPECT_FALSE(game.wasSent(BUILDING_UPGRADE_REQ)) << "the build started although the item wasn't used";
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  bought.set_operation(1);
  Util_UseAndBuyItem(110, 1, bought.param());
  // The second response is identical, but the first one has already used up the waiting build.
  for (int time = 0; time < 2; ++time) game.deliver(BUY_ITEM_ACK, bought);
  EXPECT_EQ(game.sent<protocol::BuildingUpgradeInfo>(BUILDING_UPGRADE_REQ).id(), 1234);
  EXPECT_EQ(game.count(BUILDING_UPGRADE_REQ), 1) << "a duplicate response started another upgrade";

  protocol::UseItemInfo used;
  // Another item's parameter also has numbers after #. It must not be taken for a building, so the
  // count stays at 1.
  used.set_param("SpeedUp#1#5");
  game.deliver(USE_ITEM_ACK, used);
  EXPECT_EQ(game.count(BUILDING_UPGRADE_REQ), 1);
  // A response to using an owned item starts the build too, not just one to buying it. Building 7
  // tells this upgrade from the earlier one for 1234.
  used.set_param("UseSecBuildingQuene#7");
  Util_UseItem(110, 1, used.param());
  game.deliver(USE_ITEM_ACK, used);
  EXPECT_EQ(game.sent<protocol::BuildingUpgradeInfo>(BUILDING_UPGRADE_REQ).id(), 7);
}

TEST(Items, ExternalPagesCanBuyItems) {
  Game game;
  protocol::BuyItemInfo bought;
  bought.set_operation(1);
  bought.set_param("UseSecBuildingQuene#1234");
  // Sends the request without Util_UseAndBuyItem, the way a page outside would. The build must
  // start all the same, and once in spite of two responses. The waiting page is opened by hand
  // here, and the response has to close it.
  WaitingConnnect_Start();
  Packet_Full(BUY_ITEM_REQ, bought);
  for (int time = 0; time < 2; ++time) game.deliver(BUY_ITEM_ACK, bought);
  EXPECT_EQ(game.count(BUILDING_UPGRADE_REQ), 1);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(PagesOutside, AreRefreshedAfterChanges) {
  const struct {
    int news;
    const char* page;
  } cases[] = {
      {ITEM_UPDATE_NTF, "Union_ChangeFaith_Refresh"}, {BUY_ITEM_ACK, "ResourceTransport_RefreshPageNtf"},
      {USE_ITEM_ACK, "Material_ShowUseItem_Refresh"}, {SYNC_GOD_INFO, "Temple_GodExp_RefreshPage"},
      {TROOP_NTF, "SoldierCamp_Train_ResetPage"},     {USER_MAP_NTF, "MainMenu_RefreshMarchListButton"},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.page);
    Game game;
    const int64_t before = Notes(test.page);
    // The message is empty. The page has to be told that it arrived, even if it lists no change.
    game.deliver(test.news);
    EXPECT_EQ(Notes(test.page), before + 1);
  }
}

TEST(PagesOutside, DiamondPagesIgnoreOtherResources) {
  Game game;
  for (const int resource : {RES_FOOD, RES_DIAMOND}) {
    const int64_t before = Notes("Vip_RefreshDiamond");
    protocol::SyncResourceInfo changes;
    changes.add_list()->set_type(resource);
    changes.mutable_list(0)->set_amount(12345);
    game.deliver(SYNC_RES_NTF, changes);
    // The comparison gives 1 for diamonds and 0 for food, which is the number of refreshes
    // expected.
    EXPECT_EQ(Notes("Vip_RefreshDiamond") - before, resource == RES_DIAMOND);
  }
}

TEST(Bonuses, KeysSelectTheBonusesToUpdate) {
  Game game;
  zgame::CAccountData& account = GetAccountData();
  protocol::UserBonus bonus;
  bonus.set_buidlingtimepercent(0.25);
  bonus.set_repairresbonus(0.5);
  bonus.set_furyatk(2);
  bonus.set_maxarmycountpercent(3);
  bonus.set_userquestbonus(0.1);
  bonus.add_costbonuslist()->set_armytype(3);
  bonus.mutable_costbonuslist(0)->set_costresbonus(0.9);
  // This message has no keys. Its bonuses are taken over, except for those that need a key, such
  // as the repair bonus, which stays at 0 although the message says 0.5.
  game.deliver(SYNC_USER_BONUS, bonus);
  EXPECT_EQ(account.GetFloatParam(Account::BuidlingTimePercent), 0.25);
  EXPECT_EQ(account.GetFloatParam(Account::BattleFeverAttack), 2);
  EXPECT_EQ(account.GetFloatParam(Account::RepairResBonus), 0) << "updated a bonus that needs its key";
  EXPECT_EQ(account.GetDailyQuestListInfo().GetSubParam().GetFloat("UserQuestBonus"), 0.1);
  EXPECT_EQ(AccountData_GetResReducePercent(3), 0.9);
  EXPECT_EQ(Notes("Soldier_SendNew_RefreshBottom"), 1) << "the new army limit didn't refresh the page";

  // With keys, the message changes just the bonuses they select. Its other fields are unset and
  // read as 0, so if the keys were ignored, the building time would fall from 0.25 to 0.
  protocol::UserBonus keyed;
  for (const int key : {34, 47, 6, 35, 999}) keyed.add_key(key);
  keyed.set_repairresbonus(0.5);
  keyed.set_actionpointbonus(5);
  game.deliver(SYNC_USER_BONUS, keyed);
  EXPECT_EQ(account.GetFloatParam(Account::RepairResBonus), 0.5);
  EXPECT_EQ(account.GetInt64Param(Account::ActionPointBonus), 5);
  EXPECT_EQ(account.GetFloatParam(Account::BuidlingTimePercent), 0.25);
  EXPECT_EQ(AccountData_GetResReducePercent(3), 0.9);
  // The army limit isn't selected by a key here, so the page isn't refreshed a second time.
  EXPECT_EQ(Notes("Soldier_SendNew_RefreshBottom"), 1);
}

TEST(ClientSwitches, AreOpenUnlessTheServerClosedThem) {
  Game game;
  // No list has arrived yet, and a switch without an entry counts as open.
  EXPECT_EQ(GetClientSwitchValueByKey(CLIENT_SWITCH_OPEN_SKIP), CLIENT_SWITCH_VALUE_OPEN);
  protocol::ClientSwitchNtf list;
  list.add_switchinfo()->set_switchkey(CLIENT_SWITCH_OPEN_SKIP);
  list.mutable_switchinfo(0)->set_switchvalue(CLIENT_SWITCH_VALUE_CLOSE);
  game.deliver(SYNC_CLIENT_SWITCH_NTF, list);
  EXPECT_EQ(GetClientSwitchValueByKey(CLIENT_SWITCH_OPEN_SKIP), CLIENT_SWITCH_VALUE_CLOSE);
  // This key isn't in the list that closed the other one, so it keeps the default.
  EXPECT_EQ(GetClientSwitchValueByKey(CLIENT_SWITCH_PLAY_ANIMATION), CLIENT_SWITCH_VALUE_OPEN);
  // A list replaces the one before. The empty list has no entry that closes the switch, so it is
  // open again.
  game.deliver(SYNC_CLIENT_SWITCH_NTF, protocol::ClientSwitchNtf());
  EXPECT_EQ(GetClientSwitchValueByKey(CLIENT_SWITCH_OPEN_SKIP), CLIENT_SWITCH_VALUE_OPEN);
}

TEST(Player, RefreshesOnlyChangedValues) {
  Game game;
  protocol::SyncMisc misc;
  misc.set_cityendure(900);
  misc.set_misc(4);
  misc.set_searchcd(77);
  // The second message has the same values, so the wall page must not be refreshed again.
  for (int i = 0; i < 2; ++i) game.deliver(SYNC_MISC, misc);
  EXPECT_EQ(GetAccountData().GetIntParam(Account::CityEndure), 900);
  EXPECT_EQ(Notes("CityWall_Repair_RefreshPage"), 1);
  EXPECT_EQ(TopBattle_Event_KickBall_GetSearchFootballCD(), 77);

  // The effect belongs to a gain in power. The steps are a rise to 1000, a fall to 900, a rise to
  // 1000 and no change, which makes two effects.
  for (const int power : {1000, 900, 1000, 1000}) {
    protocol::PowerUpdateInfo update;
    update.set_power(power);
    game.deliver(POWER_UPDATE_NTF, update);
  }
  EXPECT_EQ(GetAccountData().GetInt64Param(Account::Power), 1000);
  EXPECT_EQ(Notes("MainMenuBar_PlayPowerUpPartical"), 2);
}

// The map shows these values at the player's city.
TEST(Player, PlayerInfoHasTheNewNameAndPower) {
  Game game;
  protocol::UserInfo user;
  user.set_id(1001);
  user.set_name("Old");
  // Has to come first: it tells the game that 1001 is the player's own ID. The two later messages
  // contain no ID, so their values can reach the card only through the player's own.
  game.deliver(USER_INFO_NTF, user);
  protocol::RenameReqInfo renamed;
  renamed.set_optype(MODIFY_NAME);
  renamed.set_newname("New");
  game.deliver(RENAME_ACK, renamed);
  protocol::PowerUpdateInfo power;
  power.set_power(7000);
  game.deliver(POWER_UPDATE_NTF, power);
  const zgame::ZGProperty card = GetAccountData().GetSimpleUserInfo(1001).GetSubParam();
  EXPECT_EQ(card.GetString("Name"), "New");
  EXPECT_EQ(card.GetInt64("Power"), 7000);
}

TEST(Player, RenamingClosesThePage) {
  Game game;
  GetAccountData().SetStringParam(Account::Name, "Old");
  UI_CreatePageLayerByFileName("UI/Rename");
  protocol::RenameReqInfo renamed;
  // The type decides which of the two names changes. Here the nickname becomes "Nick" while the
  // name is still "Old".
  renamed.set_optype(MODIFY_NICKNAME);
  renamed.set_newname("Nick");
  game.deliver(RENAME_ACK, renamed);
  EXPECT_EQ(GetAccountData().GetStringParam(Account::NickName), "Nick");
  EXPECT_EQ(GetAccountData().GetStringParam(Account::Name), "Old");
  EXPECT_FALSE(UI_HasPageLayer("UI/Rename"));
  // The same text is now sent as the name. The page is already closed, and the response must still
  // be applied.
  renamed.set_optype(MODIFY_NAME);
  game.deliver(RENAME_ACK, renamed);
  EXPECT_EQ(GetAccountData().GetStringParam(Account::Name), "Nick");
}

TEST(Servers, HomeKingdomsWarIsNotThatOfTheKingdomInView) {
  Game game(enGameState_WildMap);
  zgame::CAccountData& account = GetAccountData();
  // The player belongs to kingdom 11 and looks at 12. The message describes the war of 11, so 12
  // is an enemy but doesn't count as a kingdom at war itself.
  account.SetLocationServerID(11);
  account.SetCurrentViewServerID(12);
  protocol::SyncGSZvzInfo war;
  war.set_zvzopen(true);
  war.add_enemyserverids(12);
  game.deliver(SYNC_ZVZ_INFO_NTF, war);
  EXPECT_TRUE(account.IsMineServerInZVZ());
  EXPECT_FALSE(account.IsCurrViewServerInZVZ());
  EXPECT_TRUE(account.IsZVZEnemyServer(12));
  // The kingdom in view has become an enemy, and the map has to be requested anew, once.
  EXPECT_EQ(Notes("CallSendWildMapViewRequest"), 1);

  account.SetCurrentViewServerID(11);
  // The message carries the complete list of enemies, so leaving out 12 must remove it. The war
  // itself goes on, and now that 11 is in view, both questions have the same answer.
  war.clear_enemyserverids();
  game.deliver(SYNC_ZVZ_INFO_NTF, war);
  EXPECT_TRUE(account.IsCurrViewServerInZVZ());
  EXPECT_FALSE(account.IsZVZEnemyServer(12));
  EXPECT_TRUE(AccountData_GetZVZEnemyServerIDs().empty());
}

TEST(Servers, ServerSelectsSpecialShields) {
  Game game;
  protocol::CommonGsConfigNtf config;
  // The two values are different on purpose: the flag becomes the shield's ID, 3, and the index
  // stays 2.
  config.set_shieldindex(2);
  config.set_hallowmasflag(3);
  game.deliver(COMMON_GS_CONFIG_NTF, config);
  EXPECT_EQ(GetMapManager().GetShieldID(), 3);
  EXPECT_EQ(GetMapManager().GetShieldIndex(), 2);
  // Without the flag there is no special shield. The index becomes 0 although the message still
  // says 2.
  config.set_hallowmasflag(0);
  game.deliver(COMMON_GS_CONFIG_NTF, config);
  EXPECT_EQ(GetMapManager().GetShieldIndex(), 0);
}

TEST(Guides, MonsterPositionCanBeMissing) {
  Game game;
  // A single 0 is a valid coordinate, so (0, 7) is kept. (0, 0), which an empty message also
  // contains, and a negative value mean that there is no position, and both coordinates become -1.
  // The cases share one game, so -1 also has to replace the position found before.
  const struct { int x, y, focusX, focusY; } cases[] = {{0, 7, 0, 7}, {0, 0, -1, -1}, {-3, 0, -1, -1}};
  for (const auto& test : cases) {
    protocol::TilePos monster;
    monster.set_xpos(test.x);
    monster.set_ypos(test.y);
    game.deliver(REQUEST_ONE_REBEL_POS_ACK, monster);
    EXPECT_EQ(GetGameLogicManager().GetEnterWildMapFocusTilePosX(), test.focusX);
    EXPECT_EQ(GetGameLogicManager().GetEnterWildMapFocusTilePosY(), test.focusY);
  }

  protocol::PlayerGuide guide;
  guide.set_guideid(5);
  game.deliver(SAVE_PLAYER_GUIDE_ACK, guide);
  EXPECT_TRUE(AccountData_IsGuideFinished(5));
  // Finishing a guide is also reported to the platform, with the guide's number in the event.
  EXPECT_NE(zgame::SentPlatformCommands().back().find("newbieSLG_5"), std::string::npos);
}

TEST(Answers, RankResponseContinuesOnlyTitleChallenges) {
  Game game;
  protocol::SearchRankAck rank;
  rank.set_type(ARES_USER_POWER);
  // A response always has to end the waiting, but without the operation type of a challenge it
  // must not continue one.
  WaitingConnnect_Start();
  game.deliver(USER_SELF_RANK_ACK, rank);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  EXPECT_EQ(Notes("FaithTitle_ReceiveRankData"), 0);
  rank.set_optype(REQUEST_RANK_FOR_FAITH_TITLE_CHALLENGE_PLAYER_FROM_UI);
  game.deliver(USER_SELF_RANK_ACK, rank);
  EXPECT_EQ(Notes("FaithTitle_ReceiveRankData"), 1);

  WaitingConnnect_Start(30, {.lock = 9527});
  // Two requests are waiting under different locks. CLIENT_ACK releases the lock of CLIENT_REQ,
  // and the page has to stay for the other one.
  WaitingConnnect_Start(30, {.lock = CLIENT_REQ});
  game.deliver(CLIENT_ACK);
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect")) << "closed the spinner of another request";
}

TEST(Kick, RepeatedLoginOffersToReconnect) {
  Game game;
  protocol::KickConnection kick;
  // Nothing but the action is set, so this alone must be enough to choose the box.
  kick.set_action(CONNECT_KICK_ACTION_REPEAT_LOGIN);
  game.deliver(CONNECT_KICK_NTF, kick);
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_messageBoxHyperlink"));
}
