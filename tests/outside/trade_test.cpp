/*
 * Checks how the trading post page shares farmers between the farm and the mine camp, by dragging
 * its sliders and delivering server answers by hand. Each test opens the page first, because an
 * answer without that request opens nothing. The sliders are looked up anew for each use, so none
 * is kept across a refresh of the page.
 */
#include "outside/Trade.h"

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/Guide.h"
#include "Enum/Tile.h"
#include "UISystem/UI.h"
#include "host/Screen.h"
#include "protobuf/city2.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Trade_New_Hall";

protocol::TradingPostInfo Post(int farmers, int inFields) {
  protocol::TradingPostInfo post;
  protocol::TradingPostEmployee& employed = *post.mutable_employeeinfo();
  employed.set_totalfarmernum(farmers);
  // The rows of the page follow this order, so row 0 is the farm and row 1 the mine camp. Each
  // queue could hold all farmers; only their total limits it.
  for (const auto& [tile, busy] : {std::pair{TILE_FARM, inFields}, {TILE_MINECAMP, 0}}) {
    protocol::EmployeeQueue& work = *employed.add_queues();
    work.set_tiletype(tile);
    work.set_curnum(busy);
    work.set_maxnum(farmers);
  }
  return post;
}
Slider Amount(int row) { return UI_GetSlider(UI_GetListView(UI_GetPageLayerByName(kPage), "Works").getItem(row), "Amount"); }
}  // namespace

TEST(Trade, AssignsOnlyIdleFarmers) {
  City game;
  Trade_New_Hall_OpenPage();
  game.deliver(TRADING_POST_ACK, Post(10, 7));
  // 7 of 10 farmers work on the farm, so a drag to 9 has to stop at the 3 idle ones.
  ASSERT_TRUE(zgame::Screen_Slide(Amount(1), 9));
  EXPECT_EQ(Amount(1).getPercent(), 3);
  ASSERT_TRUE(game.tap(kPage, "Save"));
  const auto saved = game.sent<protocol::SetTradingPostEmployeeReq>(SET_TRADING_POST_EMPLOYEE_REQ);
  EXPECT_EQ(saved.queues(0).curnum(), 7);
  EXPECT_EQ(saved.queues(1).curnum(), 3);
}

// Also, a guide that waits for the player to save continues only after the response.
TEST(Trade, DuplicateResponseKeepsUnsavedChanges) {
  City game;
  Trade_New_Hall_OpenPage();
  game.deliver(TRADING_POST_ACK, Post(10, 7));
  ASSERT_TRUE(zgame::Screen_Slide(Amount(0), 2));
  // Still says 7, and must not replace the unsaved 2.
  game.deliver(TRADING_POST_ACK, Post(10, 7));
  EXPECT_EQ(Amount(0).getPercent(), 2) << "a duplicate response reset the amount";
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_NewTradeModifySave);
  ASSERT_TRUE(game.tap(kPage, "Save"));
  EXPECT_FALSE(Cinematic_Guide_CheckCinematicEventFinished(Cinematic_WaitingEvent_NewTradeModifySave));
  protocol::SetTradingPostEmployeeAck saved;
  *saved.mutable_employeeinfo() = Post(10, 2).employeeinfo();
  game.deliver(SET_TRADING_POST_EMPLOYEE_ACK, saved);
  EXPECT_TRUE(Cinematic_Guide_CheckCinematicEventFinished(Cinematic_WaitingEvent_NewTradeModifySave));
  UI_ClosePageLayerByName(kPage);
  game.deliver(TRADING_POST_ACK, Post(10, 2));
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "a response without a request opened the page";
}
