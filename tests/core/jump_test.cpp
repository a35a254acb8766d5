/*
 * Checks that jump commands, which are texts with fields separated by #, become search requests
 * with the right fields, either at once or after the world map has opened.
 */
#include "core/Jump.h"
#include "Enum/GameState.h"

#include "Enum/Cmd.h"
#include "gamestate/WorldMapState.h"
#include "protobuf/march3.pb.h"
#include "support/Game.h"

TEST(Jump, SearchCommandsSendRequests) {
  Game game(enGameState_WildMap);
  Util_JumpCmdStr("SearchRebel#4#7");
  EXPECT_EQ(game.sent<protocol::SearchRebelPosReq>(SEARCH_REBEL_POS_REQ).type(), 4);
  EXPECT_EQ(game.sent<protocol::SearchRebelPosReq>(SEARCH_REBEL_POS_REQ).typeparam(), 7);

  Util_JumpCmdStr("searchcommonmonsterandhole#2");  // one field is missing
  EXPECT_FALSE(game.wasSent(BATCH_SEARCH_TILE_REQ));
  Util_JumpCmdStr("searchcommonmonsterandhole#2#15");
  // The second number is the level, while the first one goes into param.
  EXPECT_EQ(game.sent<protocol::BatchSearchTile>(BATCH_SEARCH_TILE_REQ).level(), 15);
  EXPECT_EQ(game.sent<protocol::BatchSearchTile>(BATCH_SEARCH_TILE_REQ).param(), 2);
}

TEST(Jump, SearchFromTheCityWaitsForTheWorldMap) {
  Game game(enGameState_MainCity);
  Util_JumpCmdStr("searchcommonmonsterandhole#1#3");
  game.frames(3);
  EXPECT_FALSE(game.wasSent(BATCH_SEARCH_TILE_REQ));
  // The request waits for this call. The second call finds nothing left to do, so the request is
  // sent once.
  EXPECT_TRUE(gamestate_worldmapstate_MistOpenEndEnterFuncExecute());
  EXPECT_FALSE(gamestate_worldmapstate_MistOpenEndEnterFuncExecute());
  EXPECT_EQ(game.count(BATCH_SEARCH_TILE_REQ), 1);
}
