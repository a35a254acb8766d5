/*
 * Sends notices to a simulated Game and reads back the band in which they scroll. The tests cover
 * the order and number of waiting notices, the way each style moves, and the removal of notices at
 * logout. They poll with game.until, because a notice appears and closes some time after it was
 * added.
 */
#include "UISystem/Marquee.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "protobuf/login.pb.h"
#include "support/Game.h"

namespace {
constexpr char kBand[] = "UI/RunHorseLight";

// The result converts to false while the place holds no text, which is what the polling conditions
// test.
RichText Shown(Control place) {
  const std::vector<Node> texts = UI_Find(UI_GetPageLayerByName(kBand), place).getChildren();
  return texts.empty() ? RichText() : RichText(texts[0]);
}
}  // namespace

TEST(Marquee, NoticesWaitForTheCityAndRunInTurn) {
  Game game(enGameState_GeneralBattle);
  protocol::ShutDownMessage shutDown;
  shutDown.set_message("notice 0");
  game.deliver(SHUT_DOWN_NTF, shutDown);
  // Together with notice 0 from the server message, 21 notices are offered. Numbers 0 to 19 are
  // kept and notice 20 is dropped.
  for (int i = 1; i <= 20; ++i) RunHorseLigth_Add("notice " + std::to_string(i));
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer(kBand));

  GetGameLogicManager().PutInState(enGameState_MainCity);
  for (int i = 0; i < 20; ++i) {
    game.until([] { return bool(Shown("BandText")); });
    EXPECT_EQ(Shown("BandText").getString(), "notice " + std::to_string(i));
    // Wait for the band to close, or the next round would read the same notice again.
    game.until([] { return !UI_HasPageLayer(kBand); });
  }
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer(kBand)) << "only 20 notices can wait";
}

TEST(Marquee, TextMovesOffTheScreenAndFlowersStandStill) {
  struct {
    bool arabic;
    int style;
    Control place;
    // The whole way of 1160 units takes about 9.67 seconds, so 9.6 seconds end just before it,
    // after 9.6 * 120 = 1152 units.
    double seconds, way;
    // The text moves by its width of 520 units and 640 more, at 120 units per second.
  } const cases[] = {{false, 0, "BandText", 9.6, -1152},
                     {true, LED_STYLE_FLOWER, "BandText", 9.6, 1152},
                     {false, LED_STYLE_FLOWER, "FlowerText", 9.9, 0}};
  for (const auto& [arabic, style, place, seconds, way] : cases) {
    Game game;
    zgame::Device().arabic = arabic;
    RunHorseLigth_Add(std::string(40, 'x'), style);
    game.until([place = place] { return bool(Shown(place)); });
    const double from = Shown(place).getPositionX();
    game.run(seconds);
    EXPECT_NEAR(Shown(place).getPositionX() - from, way, 3);
    game.run(1);  // the closing animation takes half a second
    EXPECT_FALSE(UI_HasPageLayer(kBand));
  }
}

TEST(Marquee, LogoutRemovesAllNotices) {
  Game game;
  for (const char* notice : {"one", "two"}) RunHorseLigth_Add(notice);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kBand); }));
  reload_script_files();  // a logout
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer(kBand));
}
