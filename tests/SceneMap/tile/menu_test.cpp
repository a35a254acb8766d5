/*
 * Tests the menu that a tap on a map tile opens, in its two styles, and the pages that open for a
 * tile. A test builds a WorldMap, shows it tiles, taps one or calls an opener, may deliver server
 * messages, and then reads the controls. AccountData_SetMapMenuStyleFlag(false) selects the ring,
 * which is found as the current control panel; without that call, the page kMenu opens. Both
 * styles offer commands that belong to the tapped tile, and much of the code checks that they stay
 * tied to it when the target, the tile's owner or the kingdom changes. A few tests cover
 * neighbouring map code, such as shared places and the view range.
 */
#include "Enum/AccountKey.h"
#include "Olympus/Temples.h"
#include "SceneMap/map/MarchPage.h"
#include "SceneMap/map/SharePlace.h"
#include "SceneMap/moves/Teleport.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/TileFunctions.h"
#include "SceneMap/tile/TileInfo.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Portrait.h"
#include "core/Session.h"
#include "gamestate/ViewServer.h"
#include "host/ZGUtils.h"
#include "protobuf/sea3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kMenu[] = "UI/ui_wildPopPanelMenuCity";
// Receives the target that a command's handler was given. It outlives a single test, so a test
// that expects no call has to reset it first.
MapTarget commandTarget;

// Returns the commands of the menu in their order.
std::vector<int> Offered() {
  std::vector<int> all;
  // The rows are joined into one list, so a comparison covers the order of the commands but not
  // where a row ends.
  for (const auto& row : TileMenu_Rows(WildMap_GetTarget())) all.insert(all.end(), row.begin(), row.end());
  return all;
}
}  // namespace

TEST(TileMenu, TapOffersTheCommandsOfTheTile) {
  WorldMap world;
  // The player and the city at x = 22 share alliance 5. That city is therefore expected to offer
  // reinforcement, while the city of player 7 at x = 21 offers rally, scout and attack.
  GetAccountData().SetPlayerAllianceID(5);
  protocol::ProTile ally = WorldMap::tile(TILE_CITY, 22, 30, 8), gathered = WorldMap::tile(TILE_FARM, 24, 30, 7);
  ally.mutable_common()->set_allianceid(5);
  // The owner in the resource part marks the farm at x = 24 as occupied. The free farm at x = 23
  // offers only gathering; this one offers its player's info, a scout and an attack instead.
  gathered.mutable_res()->set_owner(7);
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7), ally, WorldMap::tile(TILE_FARM, 23, 30), gathered});
  const struct {
    int x;
    std::vector<int> functions;
  } cases[] = {
      {21, {MENUFUNC_PlayerInfo, MENUFUNC_Rally, MENUFUNC_Scout, MENUFUNC_Attack}},
      {22, {MENUFUNC_PlayerInfo, MENUFUNC_ReinForce}},
      {23, {MENUFUNC_Gather}},
      {24, {MENUFUNC_PlayerInfo, MENUFUNC_Scout, MENUFUNC_Attack}},
      {25, {MENUFUNC_Teleport}},
  };
  // No tile is shown at x = 25, so that case covers empty ground, which offers only a teleport.
  for (const auto& [x, functions] : cases) {
    // Closes the menu of the previous case and lets the map run, so that the menu checked below
    // comes from this tap.
    StartClosePanel();
    world.frames();
    world.touch(x, 30);
    EXPECT_EQ(Offered(), functions) << x;
    EXPECT_TRUE(UI_GetPageLayerByName(kMenu)) << x;
  }
}

// The player can tap the map beside these pages. An old page would then show or bookmark the wrong tile.
TEST(TilePages, CloseWithTheNextTapOrAnotherKingdom) {
  // The city is the target for which the pages open. The temple serves one of the pages, and the
  // tile beside it serves as the place of the next tap.
  constexpr zgame::Tile kCity{21, 30}, kTemple{411, 511};
  const struct {
    const char* page;  // null for the ring menu
    // A plain function pointer, so the lambdas can't capture anything. They get the map as a
    // parameter instead.
    void (*open)(WorldMap&);
  } cases[] = {
      {kMenu, [](WorldMap&) { WildMap_ClickEmptyMap(25, 30, 0, 0, 0); }},
      {nullptr,
       [](WorldMap&) {
         // The flag must be cleared before the click, because the click opens the menu in the
         // style that is set at that moment.
         AccountData_SetMapMenuStyleFlag(false);
         WildMap_ClickEmptyMap(25, 30, 0, 0, 0);
       }},
      {"UI/wildmainbuilding_info", [](WorldMap&) { WorldmapBuilding_EventOpenCityInfo(); }},
      {"UI/wildempty_info", [](WorldMap&) { WorldmapBuilding_EventOpenEmptyInfo(); }},
      {"UI/Ui_attack_newboss", [](WorldMap&) { Event_BossOpen(101); }},
      {"UI/ui_teleport", [](WorldMap&) { WorldmapBuilding_OpenTeleportPositionPage(25, 30); }},
      {"UI/rally_choosetime", [](WorldMap&) { WorldmapBuilding_ConfirmMassAttack(WildMap_GetTarget()); }},
      {"UI/Olympus_PopMenu", [](WorldMap&) { WorldMap_OpenTemplePopMenu(WildMap_GetMapActorByPos(411, 511)); }},
      {"UI/WildMapTroopInfo",
       [](WorldMap& world) {
         world.deliver(MARCH_NTF, WorldMap::march(5, 28, 30));
         world.run(0.1);
         GameLevel_OpenMapArmyDetail(105);
       }},
  };
  for (const auto& [name, open] : cases) {
    // A page can lose its tile in two ways: by a click on another tile (false) or by a switch to
    // another kingdom (true). Each way gets a fresh WorldMap, so the 9 openers make 18 runs.
    for (const bool mapGoes : {false, true}) {
      WorldMap world;
      world.show({WorldMap::tile(TILE_CITY, kCity.x, kCity.y, 7), WorldMap::tile(TILE_TEMPLE, kTemple.x, kTemple.y)});
      // Some openers, such as WorldmapBuilding_EventOpenCityInfo, take no tile. The target has to
      // be set before they are called.
      WildMap_SetTarget(WildMap_TargetAt(kCity));
      // The ring has no page name to look up. A null name therefore asks for the current control
      // panel.
      const auto isOpen = [name] { return name ? UI_HasPageLayer(name) : bool(zgame::CZGUtils::GetCurrentControlPanel()); };
      open(world);
      // Without this assertion, a page that never opened would pass the check for having closed.
      ASSERT_TRUE(isOpen()) << (name ? name : "ring");
      protocol::SwitchResult other;
      other.set_desserverid(WorldMap::kServer + 1);
      if (mapGoes) {
        // The switch takes a request and the server's answer, and both name the same kingdom. The
        // page is checked only after the answer.
        Call_SwitchServerByID(other.desserverid());
        world.deliver(GUEST_SWITCH_SERVER_VIEW_ACK, other);
      } else WildMap_ClickEmptyMap(kTemple.x + 1, kTemple.y, enPlusMapGIDTempleTile, 0, 0);  // a tile without a menu
      EXPECT_FALSE(isOpen()) << (name ? name : "ring") << mapGoes;
    }
  }
}

TEST(TileMenu, CommandGoesToTheTileOfTheMenu) {
  WorldMap world;
  // The handler only records its target, which shows the tile for which the command was run.
  TileMenu_OnTouch(MENUFUNC_Gather, [](const MapTarget& target, const TileChoice&) { commandTarget = target; });
  world.show({WorldMap::tile(TILE_FARM, 23, 30)});
  world.touch(23, 30);
  // The current target moves to (40, 40) while the menu of (23, 30) is still open. A command that
  // read the target only when its button is tapped would go to the wrong tile.
  WildMap_SetTarget(WildMap_TargetAt({40, 40}));
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kMenu), "List");
  // The button is looked up in item 0, so the list must have a row before the tap.
  ASSERT_EQ(list.getItemsCount(), 1);
  zgame::Screen_Tap(UI_Find(list.getItem(0), "Function1"));
  EXPECT_EQ(commandTarget.tile, (zgame::Tile{23, 30}));
}

TEST(TileMenu, RefusesMarchesToAnotherKingdom) {
  WorldMap world;
  // The view must change before the target is made, so that the target belongs to kingdom 12.
  GetAccountData().SetCurrentViewServerID(12);
  const MapTarget elsewhere = WildMap_TargetAt({23, 30});
  // All four commands would send troops, and each must carry the same refusal in its menu entry,
  // before anything is sent.
  for (const int function : {MENUFUNC_Scout, MENUFUNC_Attack, MENUFUNC_Rally, MENUFUNC_Gather})
    EXPECT_EQ(TileMenu_Entry(function, elsewhere).choice.refusal, 99) << function;
}

TEST(TileMenu, RingOffersTheSameCommandsAsThePage) {
  WorldMap world;
  AccountData_SetMapMenuStyleFlag(false);
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7)});
  world.touch(21, 30);
  const Node ring = zgame::CZGUtils::GetCurrentControlPanel();
  ASSERT_TRUE(ring);
  // The styles exclude each other: with the ring open, the page must not exist.
  EXPECT_FALSE(UI_GetPageLayerByName(kMenu));
  EXPECT_EQ(UI_GetButton(ring, 310).getTitleText(), "LC_COMMON_Scout");
  EXPECT_EQ(UI_GetButton(ring, 311).getTitleText(), "LC_COMMON_ATK_Formation");
  // Other tests rely on this call to remove the ring before they tap the next tile.
  StartClosePanel();
  EXPECT_FALSE(zgame::CZGUtils::GetCurrentControlPanel());
}

TEST(TileMenu, RingOpensFromItsCenterAndFitsOnTheScreen) {
  WorldMap world;
  AccountData_SetMapMenuStyleFlag(false);
  protocol::ProTile fields = WorldMap::tile(TILE_FARM, 21, 32);
  // 819 of 1000 is 81.9%, and the ring is expected to show "81%". The share is cut off, because
  // rounding would give 82%.
  fields.mutable_res()->set_cnt(819);
  fields.mutable_res()->set_maxcnt(1000);
  world.show({fields});
  ASSERT_TRUE(zgame::Screen_TapMap(zgame::GetMapPosByTilePos(21, 32)));
  const Node ring = zgame::CZGUtils::GetCurrentControlPanel(), gather = UI_GetNode(ring, 309);
  const Point middle = UI_GetNode(ring, "Circle").getPosition();
  // These two checks must run before the map does. The button starts in the middle of the ring
  // with scale 0, and one second later it must have its full size and the place that the layout
  // gives it.
  EXPECT_EQ(gather.getPositionX(), middle.x);
  EXPECT_EQ(gather.getScale(), 0);
  world.run(1);
  EXPECT_EQ(gather.getPositionY(), gather.getLayoutPosition().y);
  EXPECT_EQ(gather.getScale(), 1);
  EXPECT_EQ(UI_GetText(ring, "RestShare").getString(), "81%");
  // The hidden row "Time" leaves no gap.
  EXPECT_EQ(UI_GetNode(ring, "Rest").getPositionY(), UI_GetNode(ring, "Time").getLayoutPosition().y);
  // A button that looks right could still be covered or out of reach, so the test also asks
  // whether a tap would hit it.
  EXPECT_TRUE(zgame::Screen_CanTap(gather));
  // This corner plus the content size gives the opposite corner, so the four comparisons cover the
  // whole ring. The sum holds only while the ring itself isn't scaled, because the content size is
  // in the ring's own units.
  const Point corner = ring.convertToWorldSpace({0, 0});
  const Size size = ring.getContentSize(), screen = zgame::Screen_GetVisibleSize();
  EXPECT_GE(corner.x, 0);
  EXPECT_GE(corner.y, 0);
  EXPECT_LE(corner.x + size.width, screen.width);
  EXPECT_LE(corner.y + size.height, screen.height);
}

TEST(TileMenu, RingShowsThatThePlayerIsCapturingTheFort) {
  WorldMap world;
  AccountData_SetMapMenuStyleFlag(false);
  // The title for capturing needs both conditions: the garrison is the player's own and the end
  // time is still ahead. The second case fails only the time and the third only the holder, so
  // both get the ordinary garrison title.
  for (const auto& [holder, seconds, title] : {std::tuple{WorldMap::kMe, 60, "LC_MAP_Occupying1"},
                                               {WorldMap::kMe, 0, "LC_COMMON_Info_Garrison_name"},
                                               {int64_t{8}, 60, "LC_COMMON_Info_Garrison_name"}}) {
    protocol::ProTile fort = WorldMap::tile(TILE_FORT, 23, 30, 7);
    fort.mutable_fort()->set_garrisonuserid(holder);
    // Server time is in milliseconds. 60 seconds add 60,000, while 0 gives an end time that has
    // been reached by the time of the tap.
    fort.mutable_fort()->set_endtime(zgame::ServerTime() + seconds * 1000);
    world.show({fort});
    world.touch(23, 30);
    EXPECT_EQ(UI_GetText(zgame::CZGUtils::GetCurrentControlPanel(), "Title").getString(), title) << holder << seconds;
    StartClosePanel();
  }
}

TEST(TileMenu, RingHidesTheLabelOfItsCity) {
  WorldMap world;
  AccountData_SetMapMenuStyleFlag(false);
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7)});
  const Node label = WildMap_GetMapActorByPos(21, 30).GetCommShowLayer();
  // If the label were hidden from the start, the check after the tap would prove nothing.
  ASSERT_TRUE(label.isVisible());
  world.touch(21, 30);
  WoldMapMsg_SetCityCommUI(WildMap_GetMapActorByPos(21, 30));  // a refresh, because the ring has moved the view
  EXPECT_FALSE(label.isVisible());
  StartClosePanel();
  EXPECT_TRUE(label.isVisible());
}

TEST(TileMenu, ShowsWhenTheShipCanMoveAgain) {
  WorldMap world;
  // The battle has to be set up before the tap, because the menu describes the ship's movement
  // only there.
  Util_SetSeaBattleServerID(WorldMap::kServer);
  GetMapManager().SetCurrentInSeaBattle(true);
  protocol::SeaMiscInfo news;
  // The ship may move again in 5 seconds. The tap falls within that time and gives the first text.
  // After 6 more seconds the open page must have changed to the second text by itself, without
  // another tap or message.
  news.set_movecd(zgame::ServerTime() + 5000);
  news.set_viewgrid(20);
  world.deliver(SEA_MISC_INFO_NTF, news);
  world.touch(22, 30);
  const Page page = UI_GetPageLayerByName(kMenu);
  EXPECT_EQ(UI_GetText(page, "Description").getString(), "LC_EVENT_Sea_surface_text1");
  world.run(6);
  EXPECT_EQ(UI_GetText(page, "Description").getString(), "LC_EVENT_Sea_surface_text2");
  EXPECT_FALSE(UI_GetNode(page, "Time").isVisible());
}

TEST(SeaBattle, LargerViewRangeRequestsTheMapAgain) {
  WorldMap world;
  // Setting up the map may already have sent requests, so only the difference counts.
  const int before = world.count(GRID_VIEW_REQ);
  // The first 20 and the 30 each change the range and cause a request. The repeated 20 changes
  // nothing, which makes 2 requests from 3 messages.
  for (const int sight : {20, 20, 30}) {
    protocol::SeaMiscInfo news;
    news.set_viewgrid(sight);
    world.deliver(SEA_MISC_INFO_NTF, news);
  }
  EXPECT_EQ(world.count(GRID_VIEW_REQ) - before, 2);
  EXPECT_EQ(world.sent<protocol::GridViewReq>(GRID_VIEW_REQ).pos().xpos(), 20);
}

TEST(TileMenu, ShowsTheAltarsEffectOnGathering) {
  WorldMap world;
  GetAccountData().SetIntParam(Account::GodID, 2);
  world.show({WorldMap::tile(TILE_FARM, 23, 30)});
  world.touch(23, 30);
  // The amount and the bonus arrive only after the menu has opened. The position and the type
  // match the tapped tile, so the answer belongs to the open menu.
  protocol::TileDetailInfo details;
  details.mutable_pos()->set_xpos(23);
  details.mutable_pos()->set_ypos(30);
  details.set_tiletype(TILE_FARM);
  details.mutable_res()->set_cnt(1234);
  // The value counts hundredths of a percent: -2550 / 100 = -25.5, shown without a trailing zero.
  details.mutable_res()->set_alartadd(-2550);
  world.deliver(TILE_INFO_ACK, details);
  const Page page = UI_GetPageLayerByName(kMenu);
  EXPECT_EQ(UI_GetText(page, "Amount").getString(), "1,234");
  EXPECT_EQ(UI_GetText(page, "BonusValue").getString(), "-25.5%");
}

TEST(TileMenu, ClosesWhenItsCityLeaves) {
  WorldMap world;
  // An earlier test may have left a target here, and the last check would then fail without a
  // call.
  commandTarget = {};
  TileMenu_OnTouch(MENUFUNC_Attack, [](const MapTarget& target, const TileChoice&) { commandTarget = target; });
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7)});
  world.touch(21, 30);
  // Keeps the target of the old city, because the change below closes the menu.
  const MapTarget left = WildMap_GetTarget();
  // A city with another owner on the same tile is a different city, so the menu closes. A farm
  // that gets an owner is still the same farm, and its menu is updated instead, as the next test
  // shows.
  world.change(WorldMap::tile(TILE_CITY, 21, 30, 8));
  EXPECT_FALSE(UI_GetPageLayerByName(kMenu));
  TileMenu_Run(MENUFUNC_Attack, left, {});  // such as from a dialog that was still open
  // The kind is still that of the reset target, so the handler wasn't called for the city that has
  // left.
  EXPECT_EQ(commandTarget.kind, enActorType_None);
}

// With the old commands, the player would send gatherers into a battle.
TEST(TileMenu, UpdatesItsCommandsWhenTheTileGetsAnOwner) {
  for (const bool ring : {false, true}) {
    WorldMap world;
    // The flag selects the page when it is true, hence the negation.
    AccountData_SetMapMenuStyleFlag(!ring);
    protocol::ProTile fields = WorldMap::tile(TILE_FARM, 23, 30);
    world.show({fields});
    world.touch(23, 30);
    fields.mutable_res()->set_owner(7);
    world.change(fields);
    // The menu is looked up after the change, so an update may rebuild its controls.
    const Node menu =
        ring ? zgame::CZGUtils::GetCurrentControlPanel() : UI_GetListView(UI_GetPageLayerByName(kMenu), "List").getItem(0);
    // The occupied farm offers player info, scout and attack. Attack is therefore the third button
    // of the page's row, while the ring has it as the second of two.
    EXPECT_EQ(UI_GetButton(menu, ring ? "SecondOfTwo" : "Function3").getTitleText(), "LC_COMMON_ATK_Formation") << ring;
  }
}

TEST(TileMenu, ShowsTheRankOfAShipsOwner) {
  WorldMap world;
  Util_SetSeaBattleServerID(WorldMap::kServer);
  GetMapManager().SetCurrentInSeaBattle(true);
  protocol::ProTile ship = WorldMap::tile(TILE_CITY, 21, 30, 7);
  // The number in the expected image name is not this id: 99 leads to the image that ends in 0.
  ship.mutable_city()->set_rankid(99);
  world.show({ship});
  WildMap_ClickBaseActor(WildMap_GetMapActorByPos(21, 30));
  const Page page = UI_GetPageLayerByName(kMenu);
  EXPECT_EQ(UI_GetText(page, "Owner").getString(), "LC_EVENT_Location_match");
  EXPECT_EQ(UI_GetImageView(page, "Rank").getTexture(), "icon_Awar_rank_0.png");
}

TEST(TileMenu, FaithTitleFollowsTheOtherTitlesIfThereIsRoom) {
  WorldMap world;
  // The page has five places. With 0 titles the faith title takes the first place, and with 4 it
  // takes the fifth. With 5 titles no place is left, and the limit of titles + 1 = 6 simply covers
  // all five.
  for (const int titles : {0, 4, 5}) {
    protocol::ProTile city = WorldMap::tile(TILE_CITY, 21, 30, 7);
    city.mutable_city()->set_faithtitleid(71);
    for (int i = 0; i < titles; ++i) city.mutable_city()->add_titlelist(i + 1);
    world.change(city);
    world.touch(21, 30);
    const Page page = UI_GetPageLayerByName(kMenu);
    for (int place = 1; place <= 5; ++place)
      EXPECT_EQ(UI_GetNode(page, "Honour" + std::to_string(place)).isVisible(), place <= titles + 1) << titles;
    StartClosePanel();
  }
}

TEST(TileMenu, PortraitAppearsOnceTheServerHasSentIt) {
  WorldMap world;
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7)});
  world.touch(21, 30);
  // The picture is looked up before the answer arrives and is used again afterwards, so the
  // portrait and its frame must be added to this same control.
  const ImageView picture = UI_GetImageView(UI_GetPageLayerByName(kMenu), "Picture");
  EXPECT_EQ(picture.getTexture(), "");
  protocol::SimpleUserList told;
  // The id matches the owner of the city. The menu can only find its portrait by it.
  told.add_list()->set_userid(7);
  told.mutable_list(0)->set_icon(3);
  told.mutable_list(0)->set_usericonframe(2);
  world.deliver(REQUEST_SIMPLEUSER_LIST_ACK, told);
  EXPECT_EQ(UI_GetImageView(picture, "Portrait").getTexture(), Util_GetIconImageFile(3));
  EXPECT_EQ(UI_GetImageView(picture, "Frame").getTexture(), "ui_frame_2.png");
}

TEST(TileMenu, PlayersCityShowsTheCurrentNameAndPower) {
  WorldMap world;
  GetAccountData().SetStringParam(Account::Name, "Leonidas");
  GetAccountData().SetInt64Param(Account::Power, 7777);
  // The tile carries the name "Ajax" and the power 12 both times. For player 7 these are shown.
  // For the player's own city they may be outdated, so the values of the account replace them.
  for (const auto& [owner, name, power] : {std::tuple{int64_t{7}, "Ajax", "12"}, {WorldMap::kMe, "Leonidas", "7,777"}}) {
    protocol::ProTile city = WorldMap::tile(TILE_CITY, 21, 30, owner);
    city.mutable_city()->set_ownername("Ajax");
    city.mutable_city()->set_power(12);
    world.change(city);
    world.touch(21, 30);
    const Page page = UI_GetPageLayerByName(kMenu);
    EXPECT_EQ(UI_GetText(page, "Title").getString(), name);
    EXPECT_EQ(UI_GetText(page, "Power").getString(), power);
    // A shared place must use the same name as the menu.
    EXPECT_EQ(WorldmapBuilding_CreateShareInfoData(WildMap_GetMapActorByPos(21, 30)).CityOwner, name);
    StartClosePanel();
  }
}

TEST(TileMenu, TappedTitleShowsItsBonus) {
  WorldMap world;
  protocol::ProTile city = WorldMap::tile(TILE_CITY, 21, 30, 7);
  // Title 2 gives a bonus of 5%, while 150 stands for a title without one, which must get a text
  // of its own.
  for (const int title : {2, 150}) city.mutable_city()->add_titlelist(title);
  world.show({city});
  world.touch(21, 30);
  const std::pair<const char*, const char*> titles[] = {{"Honour1", "5%"}, {"Honour2", "LC_TITLE_NoBonus"}};
  for (const auto& [honour, text] : titles) {
    Game::tap(kMenu, honour);
    const Node told = UI_GetListView(UI_GetPageLayerByName("UI/simple_info"), "Text").getItem(0);
    // Taking the front of an empty list is undefined behaviour, so an empty text has to stop the
    // test here.
    ASSERT_FALSE(told.getChildren().empty()) << honour;
    EXPECT_NE(RichText(told.getChildren().front()).getString().find(text), std::string::npos) << honour;
    // The info page is closed so that the next title opens a new one.
    Game::tap("UI/simple_info", "Close");
  }
}

TEST(TileMenu, DragonBattleAttackShowsItsCost) {
  WorldMap world;
  Util_SetDragonBattleServerID(WorldMap::kServer);
  GetAccountData().SetInt64Param(Account::Power, 8'000'000);
  protocol::ProTile city = WorldMap::tile(TILE_CITY, 21, 30, 7);
  city.mutable_city()->set_power(5'000'000);
  world.show({city});
  world.touch(21, 30);
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kMenu), "List");
  // The attack, with its cost, is in the second row, so item 1 must exist.
  ASSERT_EQ(list.getItemsCount(), 2);
  EXPECT_EQ(UI_GetText(list.getItem(1), "Count").getString(), "0/10030");
  // The style applies when a menu opens. The page is closed and the city tapped again to compare
  // the cost in the ring.
  StartClosePanel();
  AccountData_SetMapMenuStyleFlag(false);
  world.touch(21, 30);
  const Node attack = UI_GetNode(zgame::CZGUtils::GetCurrentControlPanel(), "SecondOfTwo");
  EXPECT_EQ(UI_GetText(attack, "Count").getString(), "0/10030");
}

// Watch posts are places to capture, not monsters to hunt.
TEST(TileMenu, WatchPostOfTheDragonBattleOffersAnAttack) {
  WorldMap world;
  Util_SetDragonBattleServerID(WorldMap::kServer);
  protocol::ProTile post = WorldMap::tile(TILE_FARM, 23, 30);
  // The map has the post as a farm with a rebel part, but its details below arrive as TILE_REBEL.
  // Neither may lead to the page for monsters.
  post.mutable_res()->set_level(8);
  post.mutable_rebel()->set_cfgid(101);
  world.show({post});
  world.touch(23, 30);
  protocol::TileDetailInfo details;
  details.mutable_pos()->set_xpos(23);
  details.mutable_pos()->set_ypos(30);
  details.set_tiletype(TILE_REBEL);
  details.mutable_rebel()->set_cfgid(101);
  details.mutable_rebel()->set_level(8);
  world.deliver(TILE_INFO_ACK, details);
  // This is checked after the details have arrived, because they must not replace the menu.
  ASSERT_TRUE(UI_HasPageLayer(kMenu));
  const Node attack = UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kMenu), "List").getItem(0), "Function1");
  EXPECT_EQ(Button(attack).getTitleText(), "LC_COMMON_ATK_Formation");
}

TEST(SharePlace, FestivalCollectionPointIsSharedWithItsOwnType) {
  WorldMap world;
  // Pairs of a festival and the shared type. Without a festival (0) the type of the tile itself is
  // used, 2 has its own type, and 5 gives 0 and not the farm type that the tile carries.
  const std::pair<int, int> kinds[] = {{0, TILE_FARM}, {2, TILE_EVENT_CHRISTMAS_RES}, {5, 0}};
  for (const auto& [festival, kind] : kinds) {
    protocol::ProTile tile = WorldMap::tile(TILE_FARM, 23, 30);
    tile.mutable_res()->set_restype(TILE_FARM);
    tile.mutable_res()->set_appear(festival);
    world.change(tile);
    EXPECT_EQ(WorldmapBuilding_CreateShareInfoData(WildMap_GetMapActorByPos(23, 30)).ResType, kind) << festival;
  }
}
