/*
 * Jumps to tiles of the world map are tested here, along with the sprites that stand for buildings
 * on land and water. A jump made on the map moves the camera and highlights the tile at once. A
 * jump from elsewhere stores the tile, passes through the loading state and highlights it
 * afterwards. The tests set the game state by hand before they jump, because that state decides
 * which way is taken.
 */
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Tile.h"
#include "SceneMap/map/RebelSearch.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/MapSprites.h"
#include "UISystem/UIManager.h"
#include "host/Log.h"
#include "outside/Loading.h"
#include "protobuf/march3.pb.h"
#include "support/City.h"

namespace {
// The highlight is recognized by its exact text among the host's notes, for example
// "PlayMapClickFocusAnim 20 30". It proves that the animation was started, not that it is still
// running.
bool Focused(int x, int y) {
  const std::string note = "PlayMapClickFocusAnim " + std::to_string(x) + " " + std::to_string(y);
  return std::ranges::find(zgame::Notes(), note) != zgame::Notes().end();
}
}  // namespace

TEST(MapJump, MovesTheCameraOnTheWorldMap) {
  City game;
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  GetGameLogicManager().PutInState(enGameState_WildMap);
  UI_CreatePageLayerByFileName("UI/simple_info");
  CommUIFunc_JumpToWorldMap(20, 30);
  game.run(2);
  EXPECT_FALSE(UI_HasPageLayer("UI/simple_info"));
  EXPECT_EQ(GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos(), (zgame::Tile{20, 30}));
  EXPECT_TRUE(Focused(20, 30));
  EXPECT_EQ(GetGameLogicManager().GetCurrentStateType(), enGameState_WildMap);
}

// The player's city is in kingdom 5, and kingdom 7 is in view. A jump within kingdom 7 highlights the tile at once.
TEST(MapJump, ServerIdZeroMeansTheKingdomOfThePlayersCity) {
  // Server 0 resolves to kingdom 5, which is not in view, so no highlight may appear yet.
  for (const int server : {0, 7}) {
    City game;
    GetAccountData().SetLocationServerID(5);
    GetAccountData().SetCurrentViewServerID(7);
    GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
    GetGameLogicManager().PutInState(enGameState_WildMap);
    CommUIFunc_JumpToWorldMap(20, 30, server);
    EXPECT_EQ(Focused(20, 30), server == 7) << server;
  }
}

TEST(MapJump, MonsterSearchIgnoresASecondResponse) {
  City game;
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  GetGameLogicManager().PutInState(enGameState_WildMap);
  MapSearch_FindRebel(4, 9);
  const auto request = game.sent<protocol::SearchRebelPosReq>(SEARCH_REBEL_POS_REQ);
  EXPECT_EQ(std::pair(request.type(), request.typeparam()), std::pair(4, 9));
  // The two responses differ only in x. The first uses up the pending request, so the second must
  // not move the highlight to 50.
  for (const int x : {20, 50}) {
    protocol::SearchRebelPosAck found;
    found.mutable_pos()->set_xpos(x);
    found.mutable_pos()->set_ypos(30);
    game.deliver(SEARCH_REBEL_POS_ACK, found);
  }
  EXPECT_TRUE(Focused(20, 30));
  EXPECT_FALSE(Focused(50, 30)) << "no request is pending for the second response";
}

TEST(MapJump, HighlightsTheTileAfterTheMapHasLoaded) {
  City game;
  CommUIFunc_JumpToWorldMap(20, 30);
  // The tile has to survive the change of state, so it is stored until the map is ready.
  EXPECT_EQ(GetGameLogicManager().GetEnterWildMapFocusTilePosX(), 20);
  EXPECT_TRUE(game.until([] { return GetGameLogicManager().GetCurrentStateType() == enGameState_Loading; }, 2));
  EXPECT_FALSE(Focused(20, 30));
  // The test takes over the end of loading: it sets the map state and opens the mist, and only
  // then is the stored tile highlighted.
  GetGameLogicManager().PutInState(enGameState_WildMap);
  Loading_MistOpen(0.1, 0.1);
  game.run(1);
  EXPECT_TRUE(Focused(20, 30));
}

// The second argument selects the water sprite for the farm. Barracks and altar get the sprite
// checked here even when it is true.
TEST(MapSprites, FarmHasAnotherSpriteOnWater) {
  Game game;
  EXPECT_EQ(CommUIFunc_CreateSpritInstanceByResType(TILE_FARM, false).GetAnimation(), "Farm");
  EXPECT_EQ(CommUIFunc_CreateSpritInstanceByResType(TILE_FARM, true).GetAnimation(), "Farm_water");
  EXPECT_EQ(CommUIFunc_CreateSpritInstanceByResType(TILE_BARRACKS, true).GetAnimation(), "Damaged_Barrack");
  EXPECT_EQ(CommUIFunc_CreateSpritInstanceByResType(TILE_ALTAR, true).GetAnimation(), "Ancient_Altar");
}
