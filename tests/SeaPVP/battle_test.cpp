/*
 * Tests the sea battle from the player's side: the phases in the menu bar, the loss and return of
 * the ship, the settlement, the way home, the bag and the line to the last safe water. The fixture
 * AtSea puts the player into the battle with a home on another server. Server messages then drive
 * the tests, which check the open pages and the requests sent. State of the battle is kept across
 * pages and scenes, so many tests repeat messages, change their order or enter the map again with
 * gamestate_worldmapstate_Enter.
 */
#include "SeaPVP/Battle.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/GameState.h"
#include "Enum/MailKind.h"
#include "Enum/March.h"
#include "Enum/SeaPVP.h"
#include "Enum/Zorder.h"
#include "SeaPVP/Bag.h"
#include "SeaPVP/Mainmenubar.h"
#include "SeaPVP/Settlement.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Session.h"
#include "gamestate/Reconnect.h"
#include "host/calls.h"
#include "outside/Mail.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kRespawn[] = "UI/Event_SeaPVP_Respawn", kResult[] = "UI/Event_SeaPVP_Result", kBag[] = "UI/Event_SeaPVP_bag",
               kDialog[] = "UI/ui_messageBox", kSend[] = "UI/Soldier_SendNew";

struct AtSea : WorldMap {
  // The battle's server has to be set before the map is entered, because entering sets up the
  // battle. Server 12 is the home to which the city returns, and the 900 soldiers in the city are
  // there to be sent to a lost ship.
  AtSea() {
    Util_SetSeaBattleServerID(kServer);
    GetAccountData().SetHomeServerID(12);
    GetAccountData().GetTroopInfo().AddCityTroops(1, 900);
    gamestate_worldmapstate_Enter();
  }
  // Reports the soldiers aboard. A count of 0 leaves the list of troops empty, which means that
  // the ship has lost them all.
  void troops(int64_t count, int64_t all = 100) {
    protocol::SeaTroopNtf troops;
    if (count) troops.add_totaltroops()->set_armycount(count);
    troops.set_totalcnt(all);
    deliver(SEA_TROOP_NTF, troops);
  }
  // Announces a single phase that began a second ago. A negative endsIn gives a phase that is
  // already over: -0.5 ends it half a second ago.
  void phase(int type, double endsIn) {
    protocol::SeaDelayMessageList phases;
    protocol::SeaDelayMessage& phase = *phases.add_list();
    phase.set_type(type);
    phase.set_starttime(zgame::ServerTime() - 1000);
    phase.set_endtime(zgame::ServerTime() + static_cast<int64_t>(endsIn * 1000));
    deliver(SEA_DELAY_MESSAGE_NTF, phases);
  }
  // Offers the return of a lost ship with 50 to 400 soldiers, open for a minute. The offer is
  // returned so that a test can deliver exactly the same one again.
  protocol::SeaPvPUserRevive offerReturn() {
    protocol::SeaPvPUserRevive offer;
    offer.set_revivetime(zgame::ServerTime() + 60'000);
    offer.set_mintroops(50);
    offer.set_maxtroops(400);
    deliver(SEA_PVP_USER_REVIVE_NTF, offer);
    return offer;
  }
  // Looks the control up anew each time, so a result stays valid when the bar is rebuilt. The bar
  // must be open.
  static Node part(std::string_view control) { return UI_GetNode(UI_GetPageLayerByName(kSeaBar), control); }
};
}  // namespace

TEST(SeaBattle, BarShowsRemainingTimeOfThePhase) {
  AtSea game;
  game.phase(SEA_WAIT_USER_JOIN, 10);
  const auto left = [] { return UI_GetTextBMFont(AtSea::part("Status"), "TimeLeft").getRemainTime(); };
  EXPECT_NEAR(left(), 10, 0.1);
  EXPECT_TRUE(Event_SeaPVP_Mainmenubar_CanQuicklyExit());
  // The same phase with a later end must replace the running time.
  game.phase(SEA_WAIT_USER_JOIN, 30);
  EXPECT_NEAR(left(), 30, 0.1) << "the server has extended the phase";
  // One second longer than the phase. Its status disappears, but the end of waiting alone doesn't
  // begin the fight.
  game.run(31);
  Event_SeaPVP_Mainmenubar_Update();
  EXPECT_FALSE(game.part("Status").isVisible());
  EXPECT_FALSE(Event_SeaPVP_Mainmenubar_IsFightBegin());
  // The fight begins when this phase has ended, not when it is announced.
  game.phase(SEA_WAR_START, 1);
  game.run(1.1);
  EXPECT_TRUE(Event_SeaPVP_Mainmenubar_IsFightBegin());
}

// The battle begins while the dialog is open.
TEST(SeaBattle, LeavingAfterTheStartRequestsSettlement) {
  for (const bool begins : {false, true}) {
    AtSea game;
    game.phase(SEA_WAIT_USER_JOIN, 10);
    EXPECT_TRUE(game.tap(kSeaBar, "Leave"));
    game.run(0.5);
    // The phase changes after the dialog has opened. What "Right" does must be decided at the tap:
    // a battle that has begun needs a settlement, while before it the city can simply move home.
    if (begins) game.phase(SEA_WAR_END, 100);
    EXPECT_TRUE(game.tap(kDialog, "Right"));
    EXPECT_EQ(game.wasSent(SEA_SETTLEMENT_REQ), begins);
    EXPECT_EQ(game.wasSent(AWESOME_RELOCATE_CITY_REQ), !begins);
  }
}

TEST(SeaBattle, ClearsItsDataWhenTheCityReturns) {
  AtSea game;
  protocol::GetMailListAckInfo reports;
  reports.add_list()->mutable_baseinfo()->set_mailid(3);
  reports.mutable_list(0)->mutable_baseinfo()->set_mailtype(REPORT_EVENT_BATTLE);
  // An empty ship makes the bar show that it is sinking, which is checked below.
  game.troops(0);
  game.phase(SEA_WAR_START, -0.5);
  game.deliver(GET_MAIL_LIST_ACK, reports);
  gamestate_worldmapstate_Enter();  // the player returns from another scene
  EXPECT_EQ(Mail_Main_List_GetShareCacheTotalUnreadCount(), 1);
  EXPECT_TRUE(game.part("Sinking").isVisible());

  // The city is home again. Entering the map now must drop the reports and the phases of the
  // battle.
  GetAccountData().SetLocationServerID(12);
  gamestate_worldmapstate_Enter();
  EXPECT_EQ(Mail_Main_List_GetShareCacheTotalUnreadCount(), 0);
  EXPECT_FALSE(Event_SeaPVP_Mainmenubar_IsFightBegin());
  reports.mutable_list(0)->mutable_baseinfo()->set_mailid(4);  // a report from the dungeon
  game.deliver(GET_MAIL_LIST_ACK, reports);
  gamestate_worldmapstate_Enter();
  EXPECT_EQ(Mail_Main_List_GetShareCacheTotalUnreadCount(), 1);

  // A new battle starts here. The sinking of the old ship and the report collected at home must
  // both be gone.
  GetAccountData().SetLocationServerID(WorldMap::kServer);
  gamestate_worldmapstate_Enter();
  EXPECT_FALSE(game.part("Sinking").isVisible());
  EXPECT_EQ(Mail_Main_List_GetShareCacheTotalUnreadCount(), 0);
}

TEST(SeaBattle, LostShipCanReturnUntilItHasNewSoldiers) {
  AtSea game;
  // The order matters: the offer arrives while the last report still says 30 soldiers.
  game.troops(30);
  game.offerReturn();
  // An unrelated message makes the battle update, and the offer has to survive it.
  game.deliver(SEA_BOX_NTF, protocol::SeaBoxList());
  EXPECT_TRUE(UI_HasPageLayer(kRespawn)) << "the server hasn't reported the soldiers as lost yet";
  EXPECT_TRUE(game.tap(kRespawn, "Return"));
  EXPECT_TRUE(game.tap(kSend, "Close"));
  game.troops(3);
  EXPECT_TRUE(UI_HasPageLayer(kRespawn)) << "the last soldiers of the lost ship don't end the offer";
  // The loss is confirmed only now. From here on, soldiers aboard are new ones.
  game.troops(0);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  game.run(0.5);
  EXPECT_TRUE(game.tap(kDialog, "Left")) << "the player stays";
  EXPECT_TRUE(game.tap(kRespawn, "Return"));
  EXPECT_TRUE(game.tap(kSend, "Close"));
  EXPECT_TRUE(game.tap(kRespawn, "Return")) << "the player has sent no soldiers yet";
  // Fills in as many soldiers as the offer allows: 400 of the 900 in the city.
  EXPECT_TRUE(game.tap(kSend, "QuickTroops"));
  EXPECT_TRUE(game.tap(kSend, "Send"));
  // Requests carry the kind of march as an offset from kSendTypes.
  EXPECT_EQ(game.sent<protocol::MarchReqInfo>(MARCH_REQ).sendtype(), kSendTypes + SEND_TYPE_SEAPVP_RESPAWN);
  EXPECT_EQ(game.sent<protocol::MarchReqInfo>(MARCH_REQ).troops(0).armycount(), 400);
  EXPECT_TRUE(UI_HasPageLayer(kRespawn)) << "the server may refuse the request";
  game.troops(400);
  EXPECT_FALSE(UI_HasPageLayer(kRespawn));
}

TEST(SeaBattle, ShipCanReturnWithFewerSoldiers) {
  // The new 50 soldiers are fewer than the 90 before or just as many as the 50, so a comparison
  // with the old number can't show the return. They do reach the minimum of the offer, unlike the
  // 3 leftover soldiers in the test above.
  for (const int before : {-1, 90, 50}) {  // -1: the player logs in after the ship was lost
    AtSea game;
    if (before > 0) game.troops(before);
    const protocol::SeaPvPUserRevive offer = game.offerReturn();
    EXPECT_TRUE(game.tap(kRespawn, "Return"));
    game.deliver(SEA_PVP_USER_REVIVE_NTF, offer);
    EXPECT_TRUE(UI_HasPageLayer(kSend)) << "the player is already choosing soldiers";
    game.troops(50);
    EXPECT_FALSE(UI_HasPageLayer(kRespawn)) << before;
    game.deliver(SEA_PVP_USER_REVIVE_NTF, offer);
    EXPECT_FALSE(UI_HasPageLayer(kRespawn)) << "duplicate offer";
    // A new loss makes the same offer valid again. Before it, the repeated offer had to be
    // ignored.
    game.troops(0);
    game.deliver(SEA_PVP_USER_REVIVE_NTF, offer);
    EXPECT_TRUE(UI_HasPageLayer(kRespawn)) << "the ship was lost again before the offer expired";
  }
}

// Pages close when a replay begins. A result that arrives during the replay opens on the map.
TEST(SeaBattle, ResultOpensAfterAReplay) {
  AtSea game;
  game.offerReturn();
  // The state must change before the result arrives, because it decides whether the result opens
  // at once or waits for the map.
  GetGameLogicManager().PutInState(enGameState_SLGBattle);
  UI_CloseAllPageLayerByZOrder();
  protocol::SeaSettlementInfo result;
  result.set_rank(2);
  game.deliver(SEA_SETTLEMENT_NTF, result);
  EXPECT_FALSE(UI_HasPageLayer(kResult));
  GetGameLogicManager().PutInState(enGameState_WildMap);
  gamestate_worldmapstate_Enter();
  // The battle is settled, so the earlier offer to return must not come back with the map.
  EXPECT_FALSE(UI_HasPageLayer(kRespawn));
  // The Back key acts like "Ok" here: it asks to move the city home to server 12 and leaves the
  // result open.
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(UI_HasPageLayer(kResult)) << "the result stays open until the relocation";
  EXPECT_EQ(game.sent<protocol::AwesomeReloacteCity>(AWESOME_RELOCATE_CITY_REQ).targetpos().serverid(), 12);
}

// The menu bar and the result close together with the map, even if the kingdom to which the city returns is already in view.
TEST(SeaBattle, LeavingOpensThePlayersCity) {
  for (const int viewed : {WorldMap::kServer, 12}) {
    AtSea game;
    GetAccountData().SetCurrentViewServerID(viewed);
    game.deliver(SEA_SETTLEMENT_NTF, protocol::SeaSettlementInfo());
    ASSERT_TRUE(game.tap(kResult, "Ok"));
    protocol::RelocateNtfInfo news;  // can arrive before the response
    news.mutable_srcpos()->set_serverid(WorldMap::kServer);
    news.mutable_srcpos()->mutable_pos()->set_xpos(GetHome().x);
    news.mutable_srcpos()->mutable_pos()->set_ypos(GetHome().y);
    news.mutable_dstpos()->set_serverid(12);
    protocol::AwesomeRelocateInfo home;
    home.mutable_dst()->set_serverid(12);
    // Forgets the request of the first tap, so that only a second one would be found below.
    game.forgetSent();
    for (const bool hasArrived : {false, true}) {
      // The notice comes first and the response second. After each of them, neither "Ok" nor the
      // Back key may send another request.
      hasArrived ? game.deliver(AWESOME_RELOCATE_ACK, home) : game.deliver(RELOCATE_CITY_NTF, news);
      EXPECT_FALSE(game.tap(kResult, "Ok"));
      zgame::Screen_ReleaseKey(zgame::Key_Back);
      EXPECT_FALSE(game.wasSent(AWESOME_RELOCATE_CITY_REQ)) << "a second tap must not move the city again";
    }
    EXPECT_TRUE(game.until([] { return GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity; }, 10));
    EXPECT_FALSE(UI_HasPageLayer(kSeaBar) || UI_HasPageLayer(kResult)) << "kingdom in view: " << viewed;
    game.deliver(SEA_SETTLEMENT_NTF, protocol::SeaSettlementInfo());
    EXPECT_FALSE(SeaPVPMinorFuncs_IsSettled()) << "a late result must not end the next battle";
  }
}

// The connection was lost after the city had returned, but before the response arrived.
TEST(SeaBattle, ReconnectingOpensACityThatHasReturned) {
  for (const int viewed : {WorldMap::kServer, 12}) {
    SCOPED_TRACE(viewed);
    AtSea game;
    GetAccountData().SetCurrentViewServerID(viewed);
    game.deliver(SEA_SETTLEMENT_NTF, protocol::SeaSettlementInfo());
    // The flag has to be set before the login answer, which is then handled as a reconnection.
    Gamelogic_SetIsQuickReconnect(true);
    protocol::UserInfo user;
    // The location equals the home server, which tells the game that the city has already
    // returned. No response to a relocation will follow.
    user.set_locationserverid(12);
    user.set_homeserverid(12);
    game.deliver(LOGIN_ACK, user);
    EXPECT_FALSE(game.tap(kResult, "Ok")) << "this would move the city again";
    EXPECT_TRUE(game.until([] { return GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity; }, 10));
    EXPECT_FALSE(UI_HasPageLayer(kResult));
  }
}

TEST(SeaBattle, BagSendsTheIndexOfTheSelectedItem) {
  AtSea game;
  // The list below answers this request and opens the bag.
  SeaPVPBag_RequestPlayerBag();
  protocol::SeaPvPUserItems bag;
  // Id 0 is an empty place. It keeps its position, so the bag counts one item, the item is in
  // "Slot2", and a tap on "Slot1" shows no info.
  for (const int id : {0, 2}) {
    protocol::SeaPvPEquipment& thing = *bag.add_useritems();
    thing.set_type(SEA_PVP_PACKAGE_TYPE_EQUIPMENT);
    thing.set_equipid(id);
  }
  protocol::SeaPvPEquipment& worn = *bag.add_userequip();
  // The assignment copies the whole message, so the position must be set after it.
  worn = bag.useritems(1);
  worn.set_pos(SEA_PVP_EQUIPMENT_POS_VIEW);
  game.deliver(SEA_PVP_USER_ITEM_LIST_ACK, bag);
  EXPECT_EQ(SeaPVPBag_GetBagItemCnt(), 1);
  EXPECT_FALSE(game.tap(kBag, "Slot1") && UI_GetNode(UI_GetPageLayerByName(kBag), "Info").isVisible());
  // Gear that is worn is selected first. "Use" must then refer to the item in the bag, which was
  // selected last.
  EXPECT_TRUE(game.tap(kBag, "Gear4"));
  EXPECT_TRUE(game.tap(kBag, "Slot2"));
  EXPECT_TRUE(game.tap(kBag, "Use"));
  EXPECT_EQ(game.sent<protocol::PairValue>(SEA_PVP_USER_PACKAGE_REQ).key(), SEA_PVP_PACKAGE_USE_ITEM);
  EXPECT_EQ(game.sent<protocol::PairValue>(SEA_PVP_USER_PACKAGE_REQ).value(), 2);
  protocol::CommonAckInfo refused;
  // The refusal names the request that it answers. "Use" must work again after it, so a second
  // request is expected.
  refused.set_api(SEA_PVP_USER_PACKAGE_REQ);
  refused.set_code(ErrorCode::ERROR_SEA_PVP_USE_ITEM_IN_CD);
  game.deliver(COMMON_ACK, refused);
  EXPECT_TRUE(game.tap(kBag, "Use"));
  EXPECT_EQ(game.count(SEA_PVP_USER_PACKAGE_REQ), 2) << "the player can try again";
  // The item is used up while it is selected, so its info must disappear.
  bag.mutable_useritems(1)->set_equipid(0);
  game.deliver(SEA_PVP_USER_UPDATE_ITEM_ACK, bag);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kBag), "Info").isVisible());

  EXPECT_TRUE(game.tap(kBag, "Gear4"));
  bag.clear_userequip();
  game.deliver(SEA_PVP_USER_UPDATE_ITEM_ACK, bag);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kBag), "Info").isVisible()) << "the selected gear no longer exists";
}

// Data of the battle arrives between touching and releasing the chest.
TEST(SeaBattle, ChestCanBeTappedDuringAnUpdate) {
  AtSea game;
  SeaPVPBag_RequestPlayerBag();
  game.deliver(SEA_PVP_USER_ITEM_LIST_ACK, protocol::SeaPvPUserItems());
  protocol::SeaBoxList chests;
  protocol::SeaPvPEquipment& thing = *chests.add_list()->add_boxinfo();
  thing.set_type(SEA_PVP_PACKAGE_TYPE_EQUIPMENT);
  thing.set_equipid(2);
  game.deliver(SEA_BOX_NTF, chests);
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kBag), "Chests");
  ASSERT_TRUE(zgame::Screen_TouchBegin(UI_GetNode(list.getItem(0), "Item1")));
  // If this message rebuilt the list, the touched control would be gone and releasing it would no
  // longer count as a tap.
  game.troops(30);
  zgame::Screen_TouchEnd();
  EXPECT_TRUE(game.wasSent(SEA_PVP_USE_ITEM_TYPE_BOX_REQ));
}

TEST(SeaBattle, LineConnectsTheShipWithTheLastSafeWater) {
  AtSea game;
  // The distance to the first circle's center is 34 - 30 = 4, exactly its size, so the ship is
  // still in safe water. When the size shrinks to 3, the ship is outside and the poison appears.
  SetHome({20, 30});
  EXPECT_FALSE(Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(true));
  protocol::SeaMapCircle circle;
  circle.mutable_curpos()->set_xpos(20);
  circle.mutable_curpos()->set_ypos(34);
  circle.set_curlen(4);
  // A position of -1 means that the last safe water hasn't been decided, so there is nothing to
  // which a line could lead.
  circle.mutable_endpos()->set_xpos(-1);
  circle.mutable_endpos()->set_ypos(-1);
  game.deliver(SEA_MAP_CIRCLE_NTF, circle);
  EXPECT_FALSE(Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(true)) << "the last safe water isn't known yet";
  circle.mutable_endpos()->set_xpos(25);
  circle.mutable_endpos()->set_ypos(36);
  game.deliver(SEA_MAP_CIRCLE_NTF, circle);
  EXPECT_FALSE(game.part("PoisonEffect").isVisible());
  EXPECT_FALSE(g_seaBattle.line) << "the line wasn't switched on while it couldn't be shown";
  EXPECT_TRUE(Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(true));
  // Reads the children anew at each call, because an update may replace the line.
  const auto lines = [&] {
    return GetGameLogicManager().GetCurGameMapLevel().GetRootNode().getChildren()[enMapZorder_MarchLine].getChildren();
  };
  // The checks below take the first line, which must exist.
  ASSERT_EQ(lines().size(), 1u);
  EXPECT_TRUE(lines()[0].isVisible());
  AccountData_MyCityHideChgCallback(true);
  EXPECT_FALSE(lines()[0].isVisible()) << "the ship is sailing";
  AccountData_MyCityHideChgCallback(false);
  EXPECT_TRUE(lines()[0].isVisible());
  AccountData_MyCityHideChgCallback(true);
  EXPECT_TRUE(game.tap(kSeaBar, "Poison"));
  // The new circle updates the line. It must not hide it again because of the sailing.
  circle.set_curlen(3);
  game.deliver(SEA_MAP_CIRCLE_NTF, circle);
  EXPECT_TRUE(lines()[0].isVisible()) << "the player asked for the line while the ship was sailing";
  EXPECT_TRUE(game.part("PoisonEffect").isVisible());
}
