/*
 * Tests the pages for monsters, bosses, invaders, rebel buildings and chests on the map, and the
 * points that attacks cost. Many of these pages open in two steps: a request notes what is wanted,
 * and the server's answer then opens the page. The fixture Hunt plays both sides for ordinary
 * monsters, while the tests for other enemies build their tiles with Enemy and call the openers
 * themselves. The current target or the requested position ties a page to its tile, and the
 * player's points decide which buttons it offers.
 */
#include "Enum/Monster.h"
#include "Enum/AccountKey.h"
#include "Enum/Item.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/RebelPoints.h"
#include "SceneMap/tile/TileQuestion.h"
#include "UISystem/UI.h"
#include "protobuf/march3.pb.h"
#include "protobuf/sea3.pb.h"
#include "support/Heroes.h"
#include "support/Map.h"
#include "support/Tables.h"

namespace {
constexpr char kPage[] = "UI/ui_attack_newmonster", kHeroes[] = "UI/Hero_Formation";

// Wolves of level 2 at (22, 30), and bandits beside them. An attack on the wolves costs 5 points.
struct Hunt : WorldMap {
  // The alliance and the hunter level meet the requirements for both monsters. Without them the
  // page would offer "Go" instead of an attack, which a later test checks by taking them away.
  Hunt() {
    GetAccountData().SetPlayerAllianceID(5);
    GetAccountData().SetIntParam(Account::HunterLevel, 3);
    for (const auto& [x, monster] : {std::pair{22, 102}, {23, 103}}) {
      protocol::ProTile tile = WorldMap::tile(TILE_REBEL, x, 30);
      tile.mutable_rebel()->set_cfgid(monster);
      // The level follows from the id: 102 gives 2 and 103 gives 3. The method answer relies on
      // the same numbers.
      tile.mutable_rebel()->set_level(monster - 100);
      // 1005 of 2000 is 50.25%, so the page has to show decimals.
      tile.mutable_rebel()->set_curhp(1005);
      tile.mutable_rebel()->set_maxhp(2000);
      tile.mutable_rebel()->set_ismonster(true);
      // The tiles are kept so that a test can change one and show it again.
      m_tiles.push_back(tile);
    }
    show({m_tiles[0], m_tiles[1]});
  }
  // Plays the server's answer about the monster at (x, 30). The id and level are derived from x:
  // 22 gives 80 + 22 = 102 and 22 - 20 = 2, as in the constructor, so only 22 and 23 match a
  // monster on the map. The stay is in seconds, and 0 means that the monster leaves at this
  // moment.
  void answer(int x, int stat = 0, double staysFor = 600) {
    protocol::TileDetailInfo details;
    details.mutable_pos()->set_xpos(x);
    details.mutable_pos()->set_ypos(30);
    details.set_tiletype(TILE_REBEL);
    protocol::RebelTileDetail& rebel = *details.mutable_rebel();
    rebel.set_rebeltype(REBEL_NEW_MONSTER);
    rebel.set_stat(stat);
    rebel.set_cfgid(80 + x);
    rebel.set_level(x - 20);
    rebel.set_canattack(REBEL_CAN_BE_ATTACK);
    rebel.set_costms(20'000);
    rebel.set_disappeartime(zgame::ServerTime() + static_cast<int64_t>(staysFor * 1000));
    deliver(TILE_INFO_ACK, details);
  }
  // Opens the page of the wolves. The request has to come first, because an answer that nobody
  // asked for opens nothing.
  void open(int stat = 0, double staysFor = 600) {
    WorldmapBuilding_OpenWildRebelMenu(0, 22, 30);
    answer(22, stat, staysFor);
  }
  // Works for buttons and labels alike: a button title that isn't empty wins, otherwise the
  // control is read as a text. The page must be open.
  static std::string text(zgame::Control control) {
    const Node node = UI_Find(UI_GetPageLayerByName(kPage), control);
    return Button(node).getTitleText().empty() ? Text(node).getString() : Button(node).getTitleText();
  }
  static bool shown(zgame::Control control) { return UI_Find(UI_GetPageLayerByName(kPage), control).isVisible(); }

  std::vector<protocol::ProTile> m_tiles;
};
}  // namespace

TEST(RebelPoints, BonusReducesTheCostOfMostMonsters) {
  City game;
  Tables tables;
  // Monsters 1 and 3 take part in the bonus (CostEffect 0), while monster 2 has a fixed cost.
  tables.load(DataFileTypePVEEnemy, zgame::enDateKeyType_oneKey, "ID,CostReBelPoint,CostEffect\n1,10,0\n2,10,1\n3,7,0\n");
  // With 0.85 a cost of 10 becomes 8.5, rounded to 9, and with 0.5 a cost of 7 becomes 3.5,
  // rounded to 4. Factors of 0 and -1 are ignored, and 1.1 raises the cost to 11. Monster 99 isn't
  // in the table and gets 99999, which keeps it out of reach.
  const struct {
    double factor;
    int monster, cost;
  } cases[] = {{0.85, 1, 9}, {0.85, 2, 10}, {0, 1, 10}, {-1, 1, 10}, {0.5, 3, 4}, {1.1, 1, 11}, {1, 99, 99999}};
  for (const auto& [factor, monster, cost] : cases) {
    GetAccountData().SetFloatParam(Account::RebelCostDecrease, factor);
    EXPECT_EQ(WorldMap_XerxesRPValue(monster), cost) << factor;
  }
}

TEST(Monster, HasFullHealthUntilItsFirstBattle) {
  Hunt hunt;
  // Without either value the share would be 0 of 0. The page must show full health then, not an
  // empty bar.
  hunt.m_tiles[0].mutable_rebel()->clear_curhp();
  hunt.m_tiles[0].mutable_rebel()->clear_maxhp();
  hunt.show({hunt.m_tiles[0]});
  hunt.open();
  EXPECT_EQ(Hunt::text("LifeLeft"), "100%");
}

TEST(Monster, CanBeAttackedAsOftenAsThePointsAllow) {
  Hunt hunt;
  // 12 points pay for two attacks at 5 points each, which cost 10 together; the 2 left over don't
  // count. With 17 points it becomes three.
  hunt.own(RES_REBEL_POINT, 12);
  hunt.open();
  EXPECT_EQ(Hunt::text("LifeLeft"), "50.25%");
  EXPECT_EQ(Hunt::text("Points"), "12/100");
  EXPECT_EQ(Hunt::text("Repeat"), "LC_COMMON_ATK_Formation x2");
  EXPECT_EQ(Hunt::text("RepeatCost"), "10");
  hunt.own(RES_REBEL_POINT, 17);
  // The page is already open, so it has to be told that the points have changed.
  worldmap_RebelPointChgRefresh(5);
  EXPECT_EQ(Hunt::text("Repeat"), "LC_COMMON_ATK_Formation x3");

  // The page for choosing heroes needs one to choose, and the march below must carry its id.
  Deliver(hunt, {MakeHero(1)});
  hunt.frames();
  ASSERT_TRUE(hunt.tap(kPage, "Repeat"));
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  // The target changes after the attack was chosen but before the march is sent. The march must
  // still go to the wolves at (22, 30), with 3 repeats and hero 1.
  WildMap_SetTarget(WildMap_TargetAt({40, 40}));
  hunt.run(1);
  ASSERT_TRUE(zgame::Screen_Tap(
      UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kHeroes), "Heroes").getItem(0).getChildByTag(1), "Choose")));
  ASSERT_TRUE(hunt.tap(kHeroes, "Send"));
  const auto march = hunt.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(std::tuple(march.dstx(), march.dsty(), march.param(), march.heroid()), std::tuple(22, 30, 3, 1));
}

TEST(Monster, OffersMorePointsIfThereAreTooFew) {
  Hunt hunt;
  // One point less than an attack costs.
  hunt.own(RES_REBEL_POINT, 4);
  hunt.open();
  hunt.frames();
  EXPECT_EQ(Hunt::text("Repeat"), "LC_CHAT_Send_envelope");
  ASSERT_TRUE(hunt.tap(kPage, "Attack"));
  EXPECT_FALSE(UI_HasPageLayer("UI/Material_List")) << "a message explains it first";
  hunt.run(0.5);
  ASSERT_TRUE(hunt.tap("UI/ui_messageBox", "Middle"));
  EXPECT_TRUE(UI_HasPageLayer("UI/Material_List"));

  // The second half checks the boundary: with exactly 5 points the attack leads to the heroes and
  // not to the list of items.
  UI_ClosePageLayerByName("UI/Material_List");
  Deliver(hunt, {MakeHero(1)});
  hunt.own(RES_REBEL_POINT, 5);
  hunt.open();
  hunt.frames();
  ASSERT_TRUE(hunt.tap(kPage, "Attack"));
  EXPECT_TRUE(hunt.until([] { return UI_HasPageLayer(kHeroes); }, 1)) << "the points are exactly enough";
}

TEST(Monster, PageOpensOnlyForTheLastTappedMonster) {
  Hunt hunt;
  // Only one opening request is remembered, and the one for x = 23 replaces the one for x = 22.
  // The late answer for the first monster must then be ignored.
  WorldmapBuilding_OpenWildRebelMenu(0, 22, 30);
  WorldmapBuilding_OpenWildRebelMenu(0, 23, 30);
  WorldMapMsg_ReqTileDetailInfo(23, 30);  // a second request without a reason keeps the reason of the first one
  hunt.answer(22);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "another monster was tapped since";
  hunt.answer(23);
  EXPECT_EQ(Hunt::text("Title"), "LC_COMMON_Level_abb3  LC_TROOP_Name_1002");
  // The first answer has used up the request. The same answer again must not reopen a page that
  // the player has closed.
  UI_ClosePageLayerByName(kPage);
  hunt.answer(23);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "no new request";
  hunt.open(0, 0);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the monster has left";
}

TEST(Monster, OffersTheMissingRequirementBeforeTheAttack) {
  Hunt hunt;
  // Level 0 is too low for wolves of level 2, so the page leads to the research.
  GetAccountData().SetIntParam(Account::HunterLevel, 0);
  hunt.open();
  EXPECT_EQ(Hunt::text("Go"), "LC_COMMON_Research");
  EXPECT_FALSE(Hunt::shown("Fight"));
  // Both requirements are missing now, and the alliance comes first.
  GetAccountData().SetPlayerAllianceID(0);
  hunt.open();
  EXPECT_EQ(Hunt::text("Go"), "LC_ALLIANCE_alliance_world_button2");
  hunt.open(XUEXISI_REBEL);
  EXPECT_EQ(Hunt::text("Go"), "LC_ALLIANCE_alliance_world_button2");
}

TEST(Monster, XerxesOffersOnlyARally) {
  Hunt hunt;
  // One point short, so the only offer is to get more points. With the fifth point and a refresh,
  // the rally takes its place.
  hunt.own(RES_REBEL_POINT, 4);
  hunt.open(XUEXISI_REBEL);
  EXPECT_TRUE(Hunt::shown("GetPoints") && !Hunt::shown("Rally") && !Hunt::shown("Attack") && !Hunt::shown("Repeat"));
  hunt.own(RES_REBEL_POINT, 5);
  worldmap_RebelPointChgRefresh(1);
  EXPECT_TRUE(Hunt::shown("Rally") && !Hunt::shown("GetPoints"));
}

TEST(Monster, EachHuntingResearchAllowsHigherLevels) {
  City game;
  Tables tables;
  // The constant lists the researches in order, separated by "#".
  tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nHunterSkill_IDs,0,4#5#6\n");
  // The levels add up: research 4 allows up to 5, research 5 up to 5 + 5 = 10, and research 6 up
  // to 10 + 10 = 20. Level 10 therefore still needs only 5, and level 11 needs 6. Level 30 is
  // beyond them all and gets the last one.
  tables.load(DataFileResearch, zgame::enDateKeyType_twoKey, "ID,Level,INT_Param2\n4,1,5\n5,1,5\n6,1,10\n");
  for (const auto& [level, research] : {std::pair{3, 4}, {5, 4}, {10, 5}, {11, 6}, {30, 6}})
    EXPECT_EQ(WorldMapMsg_GetHunterSkillLvFromEnmeyLv(level), research) << level;
}

// ---- Other enemies

namespace {
constexpr char kOther[] = "UI/Ui_attack_newboss";

// Builds an enemy in the given state. Only MONSTER_REBEL counts as a monster. Its health of 375
// out of 10,000 is 3.75%.
protocol::ProTile Enemy(int x, int state) {
  protocol::ProTile tile = WorldMap::tile(TILE_REBEL, x, 30);
  tile.mutable_rebel()->set_cfgid(101);  // an attack costs 5 points
  tile.mutable_rebel()->set_level(1);
  tile.mutable_rebel()->set_curhp(375);
  tile.mutable_rebel()->set_maxhp(10'000);
  tile.mutable_rebel()->set_ismonster(state == MONSTER_REBEL);
  tile.mutable_rebel()->set_stat(state);
  return tile;
}
protocol::PersianInvasionStatusNtf Invasion(int status) {
  protocol::PersianInvasionStatusNtf invasion;
  invasion.set_status(status);
  invasion.set_curvalue(5);
  invasion.set_maxvalue(6);
  return invasion;
}
bool Shown(zgame::Control control) { return UI_Find(UI_GetPageLayerByName(kOther), control).isVisible(); }
}  // namespace

TEST(OtherEnemy, InvasionPageOpensWithItsStatusAndUpdates) {
  WorldMap world;
  world.show({Enemy(22, INVASION_REBEL)});
  // Only asks for the status. The page can't open before it is known, because the status decides
  // whether joining is offered.
  WorldmapBuilding_OpenInvationRebelPage(0, 22, 30);
  EXPECT_FALSE(UI_HasPageLayer(kOther));
  world.deliver(PERSIAN_INVASION_STATUS_NTF, Invasion(PERSIAN_INVASION_UNJOIN));
  ASSERT_TRUE(UI_HasPageLayer(kOther));
  EXPECT_TRUE(Shown("Join") && !Shown("Fight") && !Shown("Bookmark"));
  // A second status must update the page that is already open.
  world.deliver(PERSIAN_INVASION_STATUS_NTF, Invasion(PERSIAN_INVASION_FINISH));
  EXPECT_FALSE(Shown("Join"));
  // The key of the text ends in 7 and is followed directly by the count "5/6" from Invasion, which
  // gives "75/6".
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kOther), "Waves").getString(), "LC_EVENT_EVENT_Monster_siege_75/6");
}

TEST(OtherEnemy, InvasionStatusDoesNotChangeTheBossPage) {
  WorldMap world;
  // An attack costs 5 points, so the tap on "Attack" at the end must leave the page open.
  world.own(RES_REBEL_POINT, 4);
  world.show({Enemy(22, MONSTER_REBEL)});
  WildMap_SetTarget(WildMap_TargetAt({22, 30}));
  Event_BossOpen(101);
  // Bosses and invaders share this page. A status that arrives while a boss is shown must not turn
  // its fight into an invitation to join.
  world.deliver(PERSIAN_INVASION_STATUS_NTF, Invasion(PERSIAN_INVASION_UNJOIN));
  EXPECT_TRUE(Shown("Fight") && !Shown("Join"));
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kOther), "LifeLeft").getString(), "3.75%");
  world.frames();
  ASSERT_TRUE(world.tap(kOther, "Attack"));
  EXPECT_TRUE(UI_HasPageLayer(kOther)) << "there are too few points";
}

TEST(DragonBoss, ItsFirstAttacksAreFree) {
  // The fifth attack is the last free one: after 2 the next is still free, after 5 it has its
  // price. Exactly one of the two buttons is visible in either case.
  for (const int used : {2, 5}) {
    WorldMap world;
    protocol::ProTile dragon = Enemy(22, MONSTER_DRAGON);
    dragon.mutable_rebel()->set_attackdragoncnt(used);
    world.show({dragon});
    WildMap_SetTarget(WildMap_TargetAt({22, 30}));
    Event_DragonBossOpen({});
    const Page page = UI_GetPageLayerByName("UI/Ui_attack_dragonboss");
    EXPECT_EQ(UI_Find(page, "AttackFree").isVisible(), used < 5);
    EXPECT_EQ(UI_Find(page, "Attack").isVisible(), used >= 5);
  }
}

TEST(RebelBuilding, ShowsTheNextRewardUntilItIsFull) {
  WorldMap world;
  world.show({Enemy(22, BUILDING_REBEL)});
  WildMap_SetTarget(WildMap_TargetAt({22, 30}));
  protocol::RebelTileDetail details;
  details.set_disappeartime(zgame::ServerTime() + 60'000);
  // Refers into details, so the later change to the points is included when the page is opened
  // again.
  protocol::RebelBuildInfo& building = *details.mutable_buildinfo();
  building.add_needresource()->set_type(RES_WOOD);
  building.add_mineresource()->set_amount(2500);
  // 1 of 3 is 33.333...%, and the expected 33.34% shows that the share is rounded up.
  building.set_curpoint(1);
  building.set_maxpoint(3);
  // The amount of 2500 has passed the step of 1000 but not that of 3000, so the next reward is the
  // one at 3000. Only this step has item 201, which makes it recognizable.
  for (const int step : {1000, 3000, 6000}) {
    protocol::RebelBuildReward& reward = *building.add_reward();
    reward.set_point(step);
    reward.add_items()->set_id(step == 3000 ? 201 : 202);
  }
  const auto text = [](zgame::Control control) {
    return Text(UI_Find(UI_GetPageLayerByName("UI/Event_resbuilding"), control)).getString();
  };
  WorldMapMsg_OpenRebelBuildingPage(details, TILE_REBEL, 22, 30);
  EXPECT_EQ(text("FilledText"), "33.34%");
  EXPECT_EQ(UI_Find(UI_GetPageLayerByName("UI/Event_resbuilding"), "Item1").getIntUserData(), 201);
  // The building is full at 3 of 3. No next reward may be shown then, although the amount is still
  // below 3000.
  building.set_curpoint(3);
  WorldMapMsg_OpenRebelBuildingPage(details, TILE_REBEL, 22, 30);
  EXPECT_FALSE(UI_Find(UI_GetPageLayerByName("UI/Event_resbuilding"), "Next").isVisible());
}

TEST(SeaChest, SearchSendsASoldierToTheTappedChest) {
  WorldMap world;
  world.show({Enemy(22, SEA_PVP_BOX)});
  WildMap_SetTarget(WildMap_TargetAt({22, 30}));
  protocol::RebelTileDetail wreck;
  wreck.set_optype(SEA_PVP_GRAVE);
  wreck.set_boxid(12);
  // Without soldiers aboard, the search closes the page but sends no march. With one type aboard
  // it sends a march. Both runs share the world, so the total count is 0 and then 1.
  for (const int soldiers : {0, 1}) {
    protocol::SeaTroopNtf aboard;
    if (soldiers) aboard.add_cityarmy()->set_armytype(5);
    world.deliver(SEA_TROOP_NTF, aboard);
    WorldMapMsg_OpenSeaPVPBoxPage(wreck);
    world.run(2);
    ASSERT_TRUE(world.tap("UI/Event_SeaPVP_SearchChest", "Search"));
    EXPECT_FALSE(UI_HasPageLayer("UI/Event_SeaPVP_SearchChest"));
    EXPECT_EQ(world.count(MARCH_REQ), soldiers);
  }
  // The march takes a single soldier of the type aboard and goes to the tapped chest.
  const auto march = world.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(std::tuple(march.dstx(), march.dsty(), march.troops(0).armytype(), march.troops(0).armycount()),
            std::tuple(22, 30, 5, 1));
}
