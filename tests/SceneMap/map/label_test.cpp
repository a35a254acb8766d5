/*
 * Shows tiles on a WorldMap and checks the labels above them: names, wall damage, temple times,
 * occupation and monster health. The tests build a ProTile, pass it to show or change, and then
 * look up the label by its position. Labels with a time limit are checked again after run has
 * moved the clock forward. Fire and smoke leave no part to look at, so the tests count their notes
 * in the log.
 */
#include "Enum/Monster.h"
#include "Enum/Royal.h"
#include "Olympus/Temples.h"
#include "SceneMap/tile/MapTarget.h"
#include "UISystem/UI.h"
#include "host/Log.h"
#include "support/Map.h"

using protocol::ProTile;

namespace {
// The tiles made for these helpers all lie in row 30, so x alone identifies one.
Node LabelAt(int x) { return WildMap_GetMapActorByPos(x, 30).GetCommShowLayer(); }
// A part counts as shown only if the label around it is visible too. A part that doesn't exist
// counts as hidden.
bool Shows(int x, const char* part) {
  const Node found = LabelAt(x).getChildByName(part);
  return LabelAt(x).isVisible() && found && found.isVisible();
}
// Returns an empty text for a hidden part, so comparing with a real text also proves that the part
// is visible.
std::string TextAt(int x, const char* part, const char* text) {
  return Shows(x, part) ? UI_GetText(LabelAt(x).getChildByName(part), text).getString() : "";
}

// With the default server the owner is from the map's own server, and the name gets no server
// number in front.
ProTile CityOf(int x, int64_t owner, const char* abbr, int alliance, int server = WorldMap::kServer) {
  ProTile tile = WorldMap::tile(TILE_CITY, x, 30, owner);
  tile.mutable_city()->set_ownername("Kora");
  tile.mutable_city()->set_allianceabbr(abbr);
  tile.mutable_common()->set_allianceid(alliance);
  tile.mutable_common()->set_ownerhomeserverid(server);
  return tile;
}
}  // namespace

TEST(MapLabels, CityShowsItsOwnerInTheColorOfTheRelation) {
  WorldMap world;
  GetAccountData().SetIntParam(Account::HomeServerID, WorldMap::kServer);
  GetAccountData().SetPlayerAllianceID(5);
  // The king is in the player's alliance, but the title's color must win over the color for
  // allies.
  ProTile king = CityOf(26, 7, "ABC", 5);
  king.mutable_city()->add_titlelist(GOVERNMENT_TITLE_PRES);
  // A city without an alliance has the same color as one of another alliance and no brackets in
  // its name. Only the owner from server 17 gets the prefix #17.
  const struct {
    ProTile tile;
    const char* name;
    Color color;
  } cases[] = {
      {CityOf(21, WorldMap::kMe, "ABC", 5), "LC_OTHER_Map_Cityname", {0xED, 0xED, 0xD7}},
      {CityOf(22, 7, "ABC", 5), "(ABC)Kora", {0x5F, 0xD4, 0x56}},
      {CityOf(23, 7, "XYZ", 6), "(XYZ)Kora", {0xE2, 0x50, 0x41}},
      {CityOf(24, 7, "", 0), "Kora", {0xE2, 0x50, 0x41}},
      {CityOf(25, 7, "XYZ", 6, 17), "#17(XYZ)Kora", {0xE2, 0x50, 0x41}},
      {king, "(ABC)Kora", {0xF8, 0xDF, 0x25}},
  };
  for (const auto& [tile, name, color] : cases) {
    world.show({tile});
    // Reads the position back from the packed tile, so the table needs no column for it.
    const int x = zgame::UnpackTile(tile.common().misc()).x;
    EXPECT_EQ(TextAt(x, "Name", "Text"), name);
    EXPECT_EQ(UI_GetText(LabelAt(x), "Text").getColor(), color) << name;
  }
}

TEST(MapLabels, DistantCityGetsItsLabelWhenTheCameraArrives) {
  WorldMap world;
  GetAccountData().SetIntParam(Account::HomeServerID, WorldMap::kServer);
  const ProTile city = CityOf(90, 7, "XYZ", 6);
  world.show({city});
  EXPECT_FALSE(LabelAt(90));
  world.map().SetToCamera(90, 30, false);
  // The tile is shown a second time because the first came while it was too far from the camera to
  // get a label.
  world.show({city});
  EXPECT_EQ(TextAt(90, "Name", "Text"), "(XYZ)Kora");
}

TEST(MapLabels, DamagedWallsShowABarAndFireUntilRepaired) {
  WorldMap world;
  ProTile city = CityOf(21, 7, "", 0);
  city.mutable_city()->set_maxcityendure(1000);
  // The order matters, since all rows change the same city. The color changes just below 60% and
  // again below 30%: 600 of 1000 has the first color, 599 the second, 299 the third. Full walls
  // hide the bar.
  const struct {
    int endures;
    bool shows;
    Color color;
  } cases[] = {
      {600, true, {0x2B, 0xC6, 0x36}}, {599, true, {0xFF, 0xD3, 0x39}}, {299, true, {0xF1, 0x2C, 0x2C}}, {1000, false, {}}};
  for (const auto& [endures, shows, color] : cases) {
    city.mutable_city()->set_cityendure(endures);
    world.change(city);
    ASSERT_EQ(Shows(21, "Walls"), shows) << endures;
    const zgame::LoadingBar bar(LabelAt(21).getChildByName("Walls").getChildByName("Bar"));
    if (shows) EXPECT_EQ(bar.getPercent(), endures / 10.0);
    if (shows) EXPECT_EQ(bar.getColor(), color) << endures;
  }
  EXPECT_EQ(LabelAt(21).getChildrenCount(), 2) << "a refresh adds no controls";
  // Three damaged states in a row start the fire once, and the repair ends it once.
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "PlayFireParicle"), 1);
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "EndFireParicle"), 1);
}

TEST(MapLabels, HiddenShipShowsNoSmoke) {
  WorldMap world;
  ProTile ship = CityOf(21, 7, "", 0);
  ship.mutable_city()->set_seacityhp(1);
  world.show({ship});
  const zgame::CWildMapBuilding actor = WildMap_GetMapActorByPos(21, 30);
  WoldMapMsg_SetSeaBattleShipCommUI(actor);
  ASSERT_EQ(std::ranges::count(zgame::Notes(), "PlayFireParicle"), 1);
  // The ship's health stays at 1, so only the hiding can end the smoke.
  ship.mutable_city()->set_ishide(true);
  world.change(ship);
  WoldMapMsg_SetSeaBattleShipCommUI(actor);
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "EndFireParicle"), 1);
}

TEST(MapLabels, TempleShowsItsAttackerThenItsProtectionTime) {
  WorldMap world;
  // The temple is far from the other tiles, and the camera must be there before the tile is shown.
  world.map().SetToCamera(411, 511, false);
  ProTile temple;
  temple.set_tiletype(TILE_TEMPLE);
  temple.mutable_common()->set_misc(zgame::PackTile({411, 511}));
  temple.mutable_common()->set_allianceid(5);
  protocol::ProTempleTile& fight = *temple.mutable_temple();
  const int64_t now = zgame::ServerTime();
  fight.set_allianceabbr("OLD");
  fight.set_occupyingallianceid(6);
  fight.set_occupierallianceabbr("NEW");
  // The conversion ends 5 seconds from now and the protection 20 seconds from now, so the label
  // passes through two phases.
  fight.set_chgownbegintime(now - 5000);
  fight.set_chgownendtime(now + 5000);
  fight.set_nextopentime(now + 20'000);
  world.show({temple});
  const Node label = WildMap_GetMapActorByPos(411, 511).GetCommShowLayer();
  // The name carries the attacking alliance, not OLD, which still owns the temple.
  EXPECT_EQ(UI_GetText(label.getChildByName("Name"), "Text").getString(), "(NEW)LC_MAP_Temple_1");
  const Node conversion = label.getChildByName("Conversion");
  EXPECT_EQ(UI_GetText(conversion, "Title").getString(), "LC_MAP_Conversion_Time");
  world.run(6);
  EXPECT_TRUE(conversion.isVisible());
  EXPECT_EQ(UI_GetText(conversion, "Title").getString(), "LC_POPBOX_Protectzone_text3");
  // 6 of the 20 seconds have passed, so 14 remain; the tolerance allows for the steps of the
  // clock.
  EXPECT_NEAR(UI_GetTextBMFont(conversion, "TimeLeft").getRemainTime(), 14, 0.1);
  // After 6 + 15 = 21 seconds the protection is over as well.
  world.run(15);
  EXPECT_FALSE(conversion.isVisible());
}

TEST(MapLabels, TempleListsItsSubordinateTemplesDuringAKingdomWar) {
  WorldMap world;
  const zgame::TempleInfo temple = GetMapManager().GetMapTempleNumericInfoByID(1);  // it commands temples 2 and 3
  const std::string own = "LC_MAP_Temple_1_D", second = "LC_MAP_Temple_2_D", third = "LC_MAP_Temple_3_D";
  // The number in the pair counts the lines of the text. Outside a war it is 1, because only the
  // temple's own description appears.
  EXPECT_EQ(WoldMapMsg_GetWildTempleDescription(temple, 1), std::pair(own, 1));
  GetAccountData().SetCurrViewServerZVZ(true);
  GetAccountData().SetCurrentViewServerID(12);
  // The argument 1 puts one temple on a line, which gives 3 lines. Without it, the next call puts
  // two on a line and needs only 2.
  EXPECT_EQ(WoldMapMsg_GetWildTempleDescription(temple, 1), std::pair(own + "\n" + second + "\n" + third, 3));
  EXPECT_EQ(WoldMapMsg_GetWildTempleDescription(temple), std::pair(own + "    " + second + "\n" + third, 2));
}

TEST(MapLabels, ResourceTileShowsTheOccupationTime) {
  WorldMap world;
  ProTile farm = WorldMap::tile(TILE_FARM, 23, 30);
  farm.mutable_res()->set_landbegintime(zgame::ServerTime());
  farm.mutable_res()->set_landendtime(zgame::ServerTime() + 3000);
  world.show({farm});
  EXPECT_TRUE(Shows(23, "Occupation"));
  // The occupation lasts 3000 milliseconds. No new tile arrives, so the label must hide this part
  // by itself.
  world.run(3.1);
  EXPECT_FALSE(Shows(23, "Occupation"));
}

TEST(MapLabels, MonsterShowsItsRemainingHealth) {
  WorldMap world;
  ProTile tile = WorldMap::tile(TILE_REBEL, 22, 30);
  protocol::ProRebelTile& monster = *tile.mutable_rebel();
  monster.set_curhp(3333);
  monster.set_maxhp(10000);
  world.show({tile});
  EXPECT_EQ(TextAt(22, "Health", "Percent"), "33.33%");
  // The health values stay in the tile, so the state alone must replace the health with the player
  // part.
  monster.set_stat(SEA_PVP_GRAVE);
  monster.set_misc(17);
  world.change(tile);
  EXPECT_FALSE(Shows(22, "Health"));
  EXPECT_TRUE(Shows(22, "Player"));
  // The value 17 is still set, but in this state the player part must disappear again.
  monster.set_stat(SEA_PVP_BOX);
  world.change(tile);
  EXPECT_FALSE(Shows(22, "Player"));
}
