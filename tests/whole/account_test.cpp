#include "Enum/GameState.h"
#include "core/GameRecord.h"
#include "host/AccountData.h"
#include "core/Host.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "support/Online.h"

namespace {
constexpr char kBox[] = "UI/ui_messageBox", kPlatformAccount[] = "facebook:Pat";

bool Tap(Online& game, const char* button) {
  const bool asked = game.until([] { return UI_HasPageLayer(kBox); });
  game.run(1);
  return asked && game.tap(kBox, button);
}
}  // namespace

// The platform account that a guest wants to bind has a city already. He moves there with the word of the platform,
// however long that takes: his own password opens no account of others.
TEST(Account, AGuestMovesToTheCityOfHisPlatformAccount) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  const int64_t other = game.server.world.NewRole(kPlatformAccount, practice::World::kServers[0]).user.id();
  game.server.world.passwords[kPlatformAccount] = practice::kPlatformToken;
  Login_FBLogin(true);
  ASSERT_TRUE(Tap(game, "Right"));
  game.silent = true;
  ASSERT_TRUE(Tap(game, "Right"));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
  game.run(10);
  EXPECT_EQ(Online::state(), enGameState_Logo);
  game.silent = false;
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), other);
  EXPECT_EQ(GetAccountInfo().account, kPlatformAccount);

  // At the next start the platform says nothing. He plays all the same, and as himself.
  game.silent = true;
  game.start();
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), other);
  Login_AccountCenterOpen();
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer("UI/accountCenter"); }, 5));
}
