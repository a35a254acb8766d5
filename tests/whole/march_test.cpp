/*
 * Plays marches, fights and shields on the world map and compares what the client shows with the
 * state of the practice server. Traveller logs in, opens the map and offers helpers that take
 * positions as offsets from the player's city. Its soldiers, army and marchEnd read the client's
 * data, while role, wounded and killed read the server's. A typical test notes the starting
 * values, sends an army, lets time run until a condition holds or a limit expires, and then checks
 * troops, resources and map objects. Tests that change the server's world directly often visit the
 * city and return, so that the client loads the map again.
 */
#include "Enum/March.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "Enum/Tile.h"
#include "SceneMap/map/MarchPage.h"
#include "SceneMap/tile/MarchCommands.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "hero/HeroOrder.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "practice/Fights.h"
#include "practice/Hospital.h"
#include "practice/Moves.h"
#include "practice/Purse.h"
#include "practice/Sanctuary.h"
#include "practice/Shield.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rally2.pb.h"
#include "protobuf/task3.pb.h"
#include "support/Online.h"

namespace {
struct Traveller : Online {
  // The results aren't checked here. If the login or the switch fails, the first assertion of the
  // test reports it.
  Traveller() {
    enterCity();
    switchTo(enGameState_WildMap);
  }
  // The same button leads from the city to the map and back, so the scene passed must be the other
  // one. Otherwise the tap leaves it and the wait runs out.
  void switchTo(int scene) {
    tap("UI/ui_mainmenubar", MenuBar::kSwitch);
    until([=] { return state() == scene; });
    run(3);
  }
  int x(int offset) { return GetHome().x + offset; }
  int y(int offset) { return GetHome().y + offset; }
  // Looks the object up anew on each call, because the map can replace it at a server message. On
  // a tile without a building, the type of the result is 0.
  zgame::CWildMapBuilding at(int dx, int dy) { return GetActorManager().FindWildMapBuildingByTilePos(x(dx), y(dy)); }

  // Returns whether the page could be operated, not whether the server accepted the march. The
  // shield test gets true here and then reads the refusal.
  bool send(int dx, int dy) {
    Soldier_Send_OpenSendPage({.srcX = x(0), .srcY = y(0), .dstX = x(dx), .dstY = y(dy), .marchType = MARCH_OCCUPY});
    run(1);
    return tap("UI/Soldier_SendNew", "QuickTroops") && tap("UI/Soldier_SendNew", "Send");
  }
  // Counts the soldiers who are in the city according to the client. Those on a march are missing
  // until they return, so the tests recognise a return by the old total.
  int64_t soldiers() {
    int64_t total = 0;
    const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
    for (int i = 0; i < troops.GetCityTroopsDataLen(); ++i)
      total += troops.GetCityTroopByIndex(i).GetSubParam().GetInt64("ArmyCount");
    return total;
  }
  bool useHourglass() {
    const ListView items = UI_GetListView(UI_GetPageLayerByName("UI/ui_SpeedUpList"), "Items");
    return zgame::Screen_Tap(UI_GetButton(items.getItem(0), "Use"));
  }
  // The end of the first march in milliseconds, or 0 if there is no such record, which lets
  // callers use it as a condition.
  static int64_t marchEnd() {
    return zgame::CProgManager::GetInstance().GetProgData(enProgType_March, 1).GetSubParam().GetInt64("ProgEnd");
  }
  // Returns the text of the server's refusal, or an empty string if no dialog has appeared. It
  // closes the dialog so that the next call can't read the same refusal again.
  std::string refusalText() {
    run(1);
    const Page box = UI_GetPageLayerByName("UI/ui_messageBox");
    std::string text;
    for (const Node& part : box ? UI_GetNode(box, "Text").getChildren() : std::vector<Node>())
      text += RichText(part).getString();
    UI_ClosePageLayerByName("UI/ui_messageBox");
    return text;
  }
  // The player's role is the first entry. The tests that add another role rely on this too.
  practice::Role& role() { return server.world.roles.begin()->second; }
  template <class Troops>
  static int64_t sum(const Troops& troops) {
    int64_t total = 0;
    for (const protocol::ProArmyInfo& troop : troops) total += troop.armycount();
    return total;
  }
  // Wounded soldiers wait in the hospital and killed ones go to the sanctuary. Both totals come
  // from the server, so they don't depend on what the client has been told.
  int64_t wounded() { return sum(practice::HospitalOf(role()).pendinglist()); }
  int64_t killed() { return sum(practice::FallenOf(role())->troops()); }

  // The armies are numbered from 1, so the default is the first one sent.
  static zgame::CArmy army(int id = 1) { return GetActorManager().FindArmyByUniID(id); }
  // Static, like isReturning, so that a test can pass it to until as a plain function.
  static bool isFighting() {
    return army().IsCurrentActionAt(enActionState_Attack) || army().IsCurrentActionAt(enActionState_Siege);
  }
  static bool isReturning() { return army().GetMission() == enMissionType_FightGoBack; }
};
}  // namespace

TEST(March, GatherersBringResourcesToTheCity) {
  Traveller game;
  const int64_t food = AccountData_GetResNumByType(RES_FOOD), soldiers = game.soldiers();
  ASSERT_EQ(game.at(2, 1).GetType(), enActorType_WildResBuilding);
  ASSERT_TRUE(game.send(2, 1));
  // The client shows the player as the owner of the field once the army has arrived and started to
  // gather.
  EXPECT_TRUE(game.until([&] { return game.at(2, 1).GetOwnderUserId() == GetAccountData().GetPlayerUserID(); }, 20));
  EXPECT_LT(game.soldiers(), soldiers);
  EXPECT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 60));
  // The soldiers' return and the new resources may reach the client in separate messages.
  game.run(1);
  EXPECT_GT(AccountData_GetResNumByType(RES_FOOD), food);
}

TEST(March, GatherersDontOccupyAnEmptyField) {
  Traveller game;
  const int64_t soldiers = game.soldiers();
  ASSERT_TRUE(game.send(2, 1));
  // The army is on its way when the field is emptied, so it finds nothing to gather on arrival.
  game.run(1);
  const int server = game.role().user.locationserverid();
  const zgame::Tile field{game.x(2), game.y(1)};
  practice::ChangeTile(game.server, server, field, practice::Emptied(practice::TileAt(game.server.world, server, field)));
  ASSERT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 60));
  EXPECT_FALSE(practice::TileAt(game.server.world, server, field).common().owner());
}

TEST(March, RecalledGatherersBringWhatTheyHaveGathered) {
  Traveller game;
  const int64_t food = AccountData_GetResNumByType(RES_FOOD), soldiers = game.soldiers();
  ASSERT_TRUE(game.send(2, 1));
  ASSERT_TRUE(game.until([&] { return game.at(2, 1).GetOwnderUserId() == GetAccountData().GetPlayerUserID(); }, 20));
  // Gathering for a short time leaves part of the food in the field, which the last check needs.
  game.run(5);
  Soldier_Send_OccupyBack(game.x(2), game.y(1), 0, 0);
  ASSERT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 10));
  game.run(1);
  const int64_t found = AccountData_GetResNumByType(RES_FOOD) - food;
  EXPECT_GT(found, 0);
  // Food may neither vanish nor be doubled. The field held 1000, so if the army brings 40, it must
  // show 960.
  EXPECT_EQ(game.at(2, 1).GetTile()->res().cnt(), 1000 - found);
}

TEST(March, RecalledArmyTurnsAroundOnItsWay) {
  Traveller game;
  const int64_t soldiers = game.soldiers();
  ASSERT_TRUE(game.send(4, -3));
  // The target is 5 tiles away, because 4 and 3 are the legs of a right triangle. At about half a
  // tile per second the army needs 10 seconds, so after 4 it is still under way.
  game.run(4);
  Soldier_Send_OccupyBack(game.x(4), game.y(-3), 0, 0);
  game.run(1);
  EXPECT_LT(game.soldiers(), soldiers);
  // The way back from here takes about as long as the way so far. An army that went on to the
  // target first would miss this limit.
  EXPECT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 8));
}

TEST(March, HourglassSpeedsUpMarchAndReturnMarch) {
  constexpr int kMinute = 301;
  for (const bool rally : {false, true}) {
    SCOPED_TRACE(rally ? "a rally" : "a march");
    Traveller game;
    const int server = game.role().user.locationserverid();
    // The march must be long enough to lose a minute. At about half a tile per second, 45 tiles
    // take some 90 seconds.
    const zgame::Tile far{game.x(45), game.y(0)};
    // A copy of a nearby camp provides a target at the distant tile. Its misc value holds the
    // packed position and must be changed too, or it would still name the old tile.
    protocol::ProTile camp = practice::TileAt(game.server.world, server, {game.x(4), game.y(2)});
    camp.mutable_common()->set_misc(zgame::PackTile(far, 0));
    game.server.world.maps.changed[{server, far}] = camp;
    protocol::RallyReqInfo request;
    request.mutable_targetpos()->set_xpos(far.x);
    request.mutable_targetpos()->set_ypos(far.y);
    request.add_armylist()->set_armytype(1);
    request.mutable_armylist(0)->set_armycount(300);
    if (rally) Packet_Full(RALLY_REQ, request);
    else ASSERT_TRUE(game.send(45, 0));

    // Counted down at each use below, which proves that one hourglass is spent on the way out and
    // one on the way back.
    int left = game.role().ItemAmount(kMinute);
    for (const bool home : {false, true}) {
      // Waits until the army, its progress record and the wanted direction are all present. A
      // rally doesn't set out at once, and the return march gets a new end time.
      ASSERT_TRUE(game.until([&] { return game.army() && game.marchEnd() && game.isReturning() == home; }, 60));
      game.run(2);
      const int64_t end = game.marchEnd();
      GameLevel_OpenMapArmyDetail(1);
      // The page has separate buttons for the two directions.
      ASSERT_TRUE(game.tap("UI/WildMapTroopInfo", home ? "SpeedUp" : "SpeedUpRight"));
      ASSERT_TRUE(game.useHourglass());
      game.run(0.5);
      EXPECT_EQ(game.marchEnd(), end - 60'000) << "the hourglass must change the progress record";
      const double before = game.army().GetPosition().x;
      game.run(10);
      // One tile is 134 units wide, so the army must cover more than 1340. The absolute value
      // makes the check fit the way back, where x changes in the opposite direction.
      EXPECT_GT(std::abs(game.army().GetPosition().x - before), 10 * 134)
          << "the army on the map must move ten tiles, not five";
      EXPECT_EQ(game.role().ItemAmount(kMinute), --left);
      UI_ClosePageLayerByName("UI/ui_SpeedUpList");
      UI_ClosePageLayerByName("UI/WildMapTroopInfo");
    }
    EXPECT_TRUE(game.until([&] { return game.server.world.maps.marches.empty(); }, 20));
  }
}

TEST(March, HourglassIsKeptIfThereIsNothingToSpeedUp) {
  Traveller game;
  ASSERT_TRUE(game.send(2, 1));
  // Once the army stands in the field, its march is over and there is nothing left to shorten.
  ASSERT_TRUE(game.until([&] { return game.at(2, 1).GetOwnderUserId() == GetAccountData().GetPlayerUserID(); }, 20));
  protocol::UseItemInfo hourglass;
  hourglass.set_itemid(301);
  hourglass.set_itemcnt(1);
  for (const char* use : {"SpeedUp#15#1", "SpeedUp#15#7", "SpeedUp#2#1", "SpeedUp#3#1", "SpeedUp#4#1", "SpeedUp#1#999"}) {
    SCOPED_TRACE(use);
    hourglass.set_param(use);
    // The request is sent directly, without the pages, so the server itself has to refuse it.
    Packet_Full(USE_ITEM_REQ, hourglass);
    EXPECT_NE(game.refusalText(), "");
    // The refusal must come before the payment. The amount stays at 5 through all passes.
    EXPECT_EQ(GetAccountData().GetProItems().at(301), 5);
  }
}

TEST(March, ReinforcementsCanBeRecalledFromTheAllysCity) {
  Traveller game;
  const int64_t soldiers = game.soldiers();
  const int left = Hero_GetCanMarchCount(), heroes = Hero_GetCountByStatusType(HERO_IN_CITY);
  Soldier_Send_OpenSendPage(
      {.dstX = game.x(-4), .dstY = game.y(2), .marchType = MARCH_REINFORCE, .sendType = SEND_TYPE_REINFORCE});
  // QuickHeroes is looked up inside the "Heroes" node. The heroes must go along, because the test
  // later checks that they are away and that they come back.
  ASSERT_TRUE(
      zgame::Screen_Tap(UI_GetButton(UI_GetNode(UI_GetPageLayerByName("UI/Soldier_SendNew"), "Heroes"), "QuickHeroes")));
  ASSERT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops") && game.tap("UI/Soldier_SendNew", "Send"));
  const auto helps = [&] { return game.at(-4, 2).GetTile()->city().mygrouplist_size() > 0; };
  ASSERT_TRUE(game.until(helps, 20));
  // The army is now in the ally's city. After the reconnect, the client must still know that its
  // soldiers and heroes are away and that one march is in use.
  game.server.CutConnections();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); }));
  EXPECT_TRUE(game.tap("UI/ui_messageBoxHyperlink", "Right"));
  game.run(3);
  EXPECT_LT(game.soldiers(), soldiers);
  EXPECT_EQ(Hero_GetCanMarchCount(), left - 1);
  EXPECT_EQ(Hero_GetCountByStatusType(HERO_IN_CITY), 0);

  const MapTarget ally{.kind = enActorType_WildCityBuilding, .object = game.at(-4, 2), .tile = {game.x(-4), game.y(2)}};
  // Recalls the army in the same way as the menu of the ally's city.
  WorldmapBuilding_EventLeaveAll(ally, {});
  EXPECT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 20));
  game.run(1);
  EXPECT_FALSE(helps());
  EXPECT_EQ(Hero_GetCanMarchCount(), left);
  EXPECT_EQ(Hero_GetCountByStatusType(HERO_IN_CITY), heroes);
}

TEST(March, ReinforcementsReturnWhenTheAllyRelocates) {
  Traveller game;
  const int64_t soldiers = game.soldiers();
  // Kept as a reference, so that the change of position below moves the city in the server's
  // world.
  protocol::UserInfo& ally = game.server.world.NewRole("ally", 11).user;
  Soldier_Send_OpenSendPage(
      {.dstX = ally.xpos(), .dstY = ally.ypos(), .marchType = MARCH_REINFORCE, .sendType = SEND_TYPE_REINFORCE});
  ASSERT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops") && game.tap("UI/Soldier_SendNew", "Send"));
  game.run(10);
  EXPECT_LT(game.soldiers(), soldiers);
  // The city moves while the army is marching. Nobody recalls the army, so the server must send it
  // back by itself.
  ally.set_xpos(ally.xpos() + 20);
  EXPECT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 20));
}

TEST(March, ArmyOccupiesAFreeTileNextToTheCity) {
  Traveller game;
  // Type 0 means that no building stands on the tile, so the army can occupy it.
  ASSERT_EQ(game.at(1, 1).GetType(), 0);
  ASSERT_TRUE(game.send(1, 1));
  // Occupied land is a different kind of map object from a building and has its own lookup, so
  // at() can't be used here.
  const auto land = [&] { return GetActorManager().FindWildMapLandingByTilePos(game.x(1), game.y(1)); };
  EXPECT_TRUE(game.until([&] { return land().GetOwnderUserId() == GetAccountData().GetPlayerUserID(); }, 10));
  EXPECT_TRUE(game.until([&] { return game.server.world.maps.marches.empty(); }, 10)) << "the army must return to the city";
}

TEST(March, FortIsHeldOnlyWhileAnArmyIsStationedThere) {
  Traveller game;
  const auto holder = [&] { return game.at(-2, -4).GetTile()->fort().garrisonuserid(); };
  const int64_t lord = holder();
  // The fort needs another holder at the start, because the test expects exactly this one to get
  // it back.
  ASSERT_GT(lord, 0);
  ASSERT_TRUE(game.send(-2, -4));
  ASSERT_TRUE(game.until([&] { return holder() == GetAccountData().GetPlayerUserID(); }, 30));
  game.run(3);
  Soldier_Send_OccupyBack(game.x(-2), game.y(-4), 0, 0);
  // One second after the recall the army is still on its way home, but the fort must already have
  // its former holder again.
  game.run(1);
  EXPECT_EQ(holder(), lord) << "the tile menu would offer to recall an army that has left";
  EXPECT_TRUE(game.until([&] { return game.server.world.maps.marches.empty(); }, 20));
}

TEST(March, AttackInTheDragonBattleCostsTheItemsThatTheMenuShows) {
  constexpr int kBlood = 18702, kHeart = 18703;
  Traveller game;
  practice::Session& session = *game.server.sessions().front();
  practice::GiveItems(session, {{kBlood, 15'000}, {kHeart, 3}});
  // The prices of this test apply on the dragon battle's server, so the player's city is moved
  // there first.
  practice::MoveCity(session, practice::kDragonServer, {kRoyalCity + 12, kRoyalCity});
  const zgame::Tile at{game.role().user.xpos() + 4, game.role().user.ypos() - 3};
  protocol::ProTile city = practice::TileAt(game.server.world, practice::kDragonServer, at);
  city.mutable_city()->set_power(1000);  // so weak that the attack also costs a heart
  practice::ChangeTile(game.server, practice::kDragonServer, at, city);
  // The client still shows the tiles of the old server. Leaving the map and returning loads the
  // new surroundings.
  game.switchTo(enGameState_MainCity);
  game.switchTo(enGameState_WildMap);

  ASSERT_TRUE(zgame::Screen_TapMap(zgame::GetMapPosByTilePos(at.x, at.y)));
  const Node attack = UI_GetListView(UI_GetPageLayerByName("UI/ui_wildPopPanelMenuCity"), "List").getItem(1);
  // The menu shows the amount held and the price. The attack must take exactly this price: 15,000
  // less 10,010 leaves 4,990.
  EXPECT_EQ(UI_GetText(attack, "Count").getString(), "15000/10010");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(attack, "Function1")));
  game.run(1);
  // The attack waits for a confirmation before the troop page opens.
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops") && game.tap("UI/Soldier_SendNew", "Send"));
  game.run(1);
  EXPECT_EQ(game.server.world.maps.marches.size(), 1u);
  EXPECT_EQ(Util_GetItemCount(kBlood), 15'000 - 10'010);
  EXPECT_EQ(Util_GetItemCount(kHeart), 2);
}

TEST(Shield, BlocksAttacksAndEndsWhenItsOwnerAttacks) {
  Traveller game;
  practice::Role& other = game.server.world.NewRole("other", game.role().user.locationserverid());
  other.user.mutable_alliance()->set_allianceid(7);
  // Only the column differs: send(dx, 0) relies on the new city standing in the player's row.
  const int dx = other.user.xpos() - game.x(0);
  // Three protections are tested in turn: the shield against attacks, the veil against scouts, and
  // the protection of new players. The refusal's text tells which one has stopped the march.
  practice::ShieldOf(other).set_shieldend(zgame::ServerTime() + 600'000);
  practice::VeilOf(other) = zgame::ServerTime() + 600'000;
  game.switchTo(enGameState_MainCity);
  game.switchTo(enGameState_WildMap);

  ASSERT_TRUE(game.send(dx, 0));
  EXPECT_NE(game.refusalText().find("shield"), std::string::npos);
  protocol::MarchReqInfo scout;
  scout.set_marchtype(MARCH_SCOUT);
  scout.set_dstx(other.user.xpos());
  scout.set_dsty(other.user.ypos());
  Packet_Full(MARCH_REQ, scout);
  EXPECT_NE(game.refusalText().find("veil"), std::string::npos);
  // The shield goes before the next protection is set, so that it can't cause the refusal. The
  // veil stays until the end and must not hinder an attack.
  practice::ShieldOf(other).Clear();
  other.user.set_protecttime(zgame::ServerTime() + 600'000);
  ASSERT_TRUE(game.send(dx, 0));
  EXPECT_NE(game.refusalText().find("new"), std::string::npos);
  other.user.clear_protecttime();
  EXPECT_TRUE(game.server.world.maps.marches.empty());

  // The attack would end the player's own shield, so a dialog asks first.
  practice::ShieldOf(game.role()).set_shieldend(zgame::ServerTime() + 600'000);
  // Left declines and must come first, because Right confirms the attack and thereby ends the
  // shield.
  for (const char* answer : {"Left", "Right"}) {
    ASSERT_TRUE(game.send(dx, 0));
    game.run(1);
    // Until the dialog is answered, the shield must stand and no army may leave.
    EXPECT_TRUE(practice::HasShield(game.role()));
    EXPECT_TRUE(game.server.world.maps.marches.empty());
    ASSERT_TRUE(game.tap("UI/ui_messageBox", answer));
    game.run(1);
  }
  EXPECT_FALSE(practice::HasShield(game.role()));
  EXPECT_EQ(game.server.world.maps.marches.size(), 1u);

  // Attacks on monsters don't end the shield.
  practice::ShieldOf(game.role()).set_shieldend(zgame::ServerTime() + 600'000);
  // The first army is still away and can lose soldiers, so new ones are added for the second
  // march.
  game.role().AddTroops(1, 100);
  game.run(1);
  // The first march must be over, or the count of 1 below wouldn't prove that the second one has
  // started.
  ASSERT_TRUE(game.until([&] { return game.server.world.maps.marches.empty(); }, 60));
  ASSERT_TRUE(game.send(4, 2));
  game.run(1);
  EXPECT_TRUE(practice::HasShield(game.role()));
  EXPECT_EQ(game.server.world.maps.marches.size(), 1u);
}

TEST(Fight, IsShownOnTheMapAndCostsSoldiers) {
  struct Case {
    const char* target;
    int dx, dy;
    // won is the expected result, stays means that the army then occupies the tile, and empties
    // means that the target is gone when the army heads home.
    bool won, stays, empties;
  };
  // A defeated city remains on the map, while wolves and camps disappear. Held fields are occupied
  // first and are empty afterwards. Xerxes wins and stays where he is.
  for (const Case& c : {Case{"a city", 3, 5, true, false, false}, Case{"wolves", 2, 3, true, false, true},
                        Case{"a camp", 4, 2, true, false, true}, Case{"held fields", -1, -3, true, true, true},
                        Case{"Xerxes", -5, 3, false, false, false}}) {
    SCOPED_TRACE(c.target);
    Traveller game;
    const int64_t soldiers = game.soldiers(), hurt = game.wounded(), killed = game.killed();
    const int type = game.at(c.dx, c.dy).GetType();
    ASSERT_TRUE(game.send(c.dx, c.dy));
    ASSERT_TRUE(game.until(game.isFighting, 30));
    // The client gives 1 for a tile with a fight and -1 for a tile without one, so the mark must
    // be gone after the fight.
    EXPECT_EQ(GetActorManager().GetTileInFightingData(game.x(c.dx), game.y(c.dy)), 1);
    game.run(7);
    EXPECT_EQ(GetActorManager().GetTileInFightingData(game.x(c.dx), game.y(c.dy)), -1);
    // This must stop the test on failure, because front() is undefined for an empty list.
    ASSERT_EQ(practice::FightsOf(game.role()).size(), 1u);
    const practice::MapFight& fight = practice::FightsOf(game.role()).front();
    EXPECT_EQ(fight.won(), c.won);
    const protocol::FightStatic& losses = fight.report.attacker().stat();
    EXPECT_GT(losses.trooplostcnt(), 0);

    if (c.stays) EXPECT_EQ(game.at(c.dx, c.dy).GetOwnderUserId(), GetAccountData().GetPlayerUserID());
    ASSERT_TRUE(game.until(game.isReturning, 40));
    EXPECT_EQ(game.at(c.dx, c.dy).GetType(), c.empties ? 0 : type);
    EXPECT_TRUE(game.until([&] { return !game.army(); }, 60));
    game.run(1);
    EXPECT_TRUE(game.server.world.maps.marches.empty()) << "the army disappears from the map before its soldiers arrive";
    // Lost soldiers are dead and those to repair are wounded. If 100 march and the report names 10
    // and 20, the city gets 70 back, the hospital 20 and the sanctuary 10.
    EXPECT_EQ(game.soldiers(), soldiers - losses.trooplostcnt() - losses.trooprepaircnt());
    EXPECT_EQ(game.wounded(), hurt + losses.trooprepaircnt());
    EXPECT_EQ(game.killed(), killed + losses.trooplostcnt()) << "the sanctuary must receive all killed soldiers";
  }
}

TEST(Fight, ContinuesAfterAReconnectOrAVisitToTheCity) {
  struct Case {
    const char* what;
    double after;  // seconds after the start of the march
    bool inCity;
  };
  // The fight for this city starts between 8 and 15 seconds after the departure, so the times fall
  // before it and into it.
  for (const Case& c : {Case{"disconnected before the fight", 8, false}, Case{"disconnected during the fight", 15, false},
                        Case{"visits the city", 8, true}}) {
    SCOPED_TRACE(c.what);
    Traveller game;
    ASSERT_TRUE(game.send(3, 5));
    game.run(c.after);
    if (c.inCity) {
      game.switchTo(enGameState_MainCity);
      game.switchTo(enGameState_WildMap);
    } else {
      game.server.CutConnections();
      ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); }));
      EXPECT_TRUE(game.tap("UI/ui_messageBoxHyperlink", "Right"));
    }
    // A fight that was already running must be shown again as well, although the client has missed
    // its start.
    EXPECT_TRUE(game.until(game.isFighting, 5));
    EXPECT_TRUE(game.until(game.isReturning, 12));
    EXPECT_TRUE(game.until([&] { return !game.army(); }, 30));
  }
}

TEST(Fight, SecondArmyWaitsAndFindsNoEnemyLeft) {
  Traveller game;
  // The request is built by hand to fix the number at 60 soldiers, so that the same request can be
  // sent twice.
  protocol::MarchReqInfo march;
  march.set_marchtype(MARCH_OCCUPY);
  march.set_dstx(game.x(2));
  march.set_dsty(game.y(3));
  march.add_troops()->set_armytype(1);
  march.mutable_troops(0)->set_armycount(60);
  Packet_Full(MARCH_REQ, march);
  // The second army follows one second behind, so it arrives while the first one is still
  // fighting.
  game.run(1);
  Packet_Full(MARCH_REQ, march);
  // isReturning refers to the first army. The second must still be visible at this moment.
  ASSERT_TRUE(game.until(game.isReturning, 30));
  EXPECT_TRUE(game.army(2)) << "the army must stay on the map while it waits";
  EXPECT_TRUE(game.until([&] { return !game.army(2); }, 30));
  // The wolves are beaten by the first army, so the second turns back without a fight of its own.
  EXPECT_EQ(practice::FightsOf(game.role()).size(), 1u);
  EXPECT_EQ(game.at(2, 3).GetType(), 0);
}

TEST(Fight, BossKeepsItsDamageUntilTheNextAttack) {
  Traveller game;
  const int server = game.role().user.locationserverid();
  protocol::ProTile boss = practice::TileAt(game.server.world, server, {game.x(2), game.y(3)});
  int64_t life = 100;
  boss.mutable_rebel()->set_curhp(life);
  boss.mutable_rebel()->set_maxhp(life);
  // This writes to the server's world without a message to the client, so the map is loaded again
  // below.
  game.server.world.maps.changed[{server, {game.x(2), game.y(3)}}] = boss;
  game.switchTo(enGameState_MainCity);
  game.switchTo(enGameState_WildMap);
  for (int hit = 1; hit <= 2; ++hit) {
    ASSERT_TRUE(game.send(2, 3));
    // The march must have begun before the wait, or the list would still be empty and the wait
    // would end at once.
    game.run(1);
    ASSERT_TRUE(game.until([&] { return game.server.world.maps.marches.empty(); }, 40));
    // The damage must add up. If the first attack leaves 70 of 100, the second must leave less
    // than 70 but more than 0. A boss that recovered in between would fail the second pass.
    EXPECT_LT(game.at(2, 3).GetTile()->rebel().curhp(), life) << hit;
    life = game.at(2, 3).GetTile()->rebel().curhp();
    EXPECT_GT(life, 0) << hit;
    EXPECT_FALSE(game.at(2, 3).IsArmyAllDie());
    game.run(1);
  }
}
