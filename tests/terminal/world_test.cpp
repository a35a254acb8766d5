/*
 * Checks the world map in the terminal: what it paints and which taps the typed lines cause.
 * WorldMap delivers tiles, marches and the poison circle as messages, Picture paints the result,
 * and Player turns names or coordinates into taps. The tests let time pass by running the world,
 * so a tap that first needs the map to move is tried again after that.
 */
#include "Cinematic/Focus.h"
#include "Cinematic/GuideCommands.h"
#include "SceneMap/tile/MapTarget.h"
#include "SeaPVP/Mainmenubar.h"
#include "core/Session.h"
#include "gamestate/DataFiles.h"
#include "protobuf/sea3.pb.h"
#include "support/Map.h"
#include "terminal/Player.h"

namespace {
std::string Picture(terminal::Screen& screen) {
  screen.Update();
  const terminal::Canvas picture = screen.Paint(80, 23);
  std::string text;
  for (int y = 0; y < picture.height(); ++y) text += picture.line(y) + "\n";
  return text;
}
}  // namespace

TEST(TerminalMap, ShowsPoisonAndArrowsToSafeWater) {
  WorldMap world;
  terminal::Screen screen;
  // Without a circle there must be no %, so the ones below can come just from the delivered
  // poison.
  EXPECT_EQ(Picture(screen).find('%'), std::string::npos);
  Util_SetSeaBattleServerID(WorldMap::kServer);
  protocol::SeaMapCircle circle;
  circle.mutable_curpos()->set_xpos(25);
  circle.mutable_curpos()->set_ypos(30);
  circle.set_curlen(3);
  circle.mutable_endpos()->set_xpos(26);
  circle.mutable_endpos()->set_ypos(30);
  world.deliver(SEA_MAP_CIRCLE_NTF, circle);
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(true);
  const std::string text = Picture(screen);
  EXPECT_NE(text.find("%%% →  →  →  →  →  X"), text.npos) << text;
  EXPECT_NE(text.find("% poison"), text.npos) << text;
}

TEST(TerminalMap, PlayerWhoJoinsTheAllianceIsMarkedAsAlly) {
  WorldMap world;
  GetAccountData().SetStringParam(Account::AllianceAbbr, "ABC");
  protocol::ProTile city = WorldMap::tile(TILE_CITY, 22, 31, 7);
  city.mutable_city()->set_ownername("Hector");
  world.show({city});
  terminal::Screen screen;
  // The player's own alliance is ABC, so the same lord is first marked as 1! and then as 1+. The
  // tile isn't sent again; the mark has to follow the changed account data.
  for (const auto& [alliance, mark] : {std::pair("XYZ", '!'), {"ABC", '+'}}) {
    GetAccountData().SetSimpleUserInfoCach(7, "Hector", alliance, 1, 2, "", WorldMap::kServer, 0);
    const std::string text = Picture(screen);
    EXPECT_NE(text.find(std::string("1") + mark), text.npos) << alliance << text;
  }
}

TEST(TerminalMap, ShowsAndTapsBuildingsAndArmies) {
  WorldMap world;
  LoadText("en");
  protocol::ProTile city = WorldMap::tile(TILE_CITY, 22, 31, 7);
  city.mutable_city()->set_ownername("Hector");
  protocol::ProTile mine = WorldMap::tile(TILE_LOGGINGCAMP, 21, 32);
  mine.mutable_res()->set_owner(WorldMap::kMe);
  mine.mutable_res()->set_level(4);
  world.show({city, WorldMap::tile(TILE_FARM, 19, 30), mine});
  // The march has 70 seconds and the world runs 5 of them, which leaves the 01:05 expected below.
  protocol::MarchNtfInfo march = WorldMap::march(1, 22, 31, 70, 8);
  march.set_name("Paris");
  world.deliver(MARCH_NTF, march);
  world.run(5);

  terminal::Screen screen;
  terminal::Player player(screen, 0, [] {});
  const std::string text = Picture(screen);
  const terminal::Canvas picture = screen.Paint(80, 23);
  for (const char* there : {"Hector  22,31", "Fields  19,30", "Forest  Lv.4  yours  21,32", "Paris > Hector  01:05"})
    EXPECT_NE(text.find(there), text.npos) << there << text;

  // A guide points at one of them.
  cinematic::FocusMapBuilding{19, 30}.Run();
  screen.Update();
  for (const terminal::Target& target : screen.Targets())
    EXPECT_EQ(target.isMeant, target.label == "Fields") << target.label;
  Cinematic_Guide_ClearTouchCloseFocusPage();
  screen.Update();

  // A click on the number of an object means this object. A click beside it means the tile.
  const auto hector = std::ranges::find(screen.Targets(), std::string("Hector"), &terminal::Target::label);
  ASSERT_NE(hector, screen.Targets().end());
  bool found = false;
  // Tiles are three columns wide here, so the step is 3. Hector stands on 22,31, and the next tile
  // to the right must give the coordinates 23,31.
  for (int y = 1; y < 20; ++y)
    for (int x = 0; x + 3 < 42; x += 3) {
      if (screen.At(picture, x, y) != std::to_string(hector->number)) continue;
      found = true;
      EXPECT_EQ(screen.At(picture, x + 3, y), "23,31");
    }
  EXPECT_TRUE(found);
  // No targets are passed: coordinates don't need one, and an unknown word must be refused.
  EXPECT_NE(player.Do("pinch", {}, 1).complaint, "");
  EXPECT_EQ(player.Do("23,31", {}, 1).complaint, "");
  EXPECT_EQ(WildMap_GetCurrentClickPosition(), (zgame::Tile{23, 31}));

  // If an army is far away, the map moves there first. Then the army is tapped, not the ground below it.
  world.run(1);
  terminal::MoveWorld(60, 60);
  world.run(1);
  screen.Update();
  // This call just moves the map, so done is false. The same name has to be given again, with
  // fresh targets.
  EXPECT_FALSE(player.Do("Paris", screen.Targets(), 0).done);
  world.run(1);
  screen.Update();
  EXPECT_EQ(player.Do("Paris", screen.Targets(), 1).complaint, "");
  world.run(1);
  EXPECT_TRUE(terminal::IsPageOpen("UI/WildMapTroopInfo"));
}
