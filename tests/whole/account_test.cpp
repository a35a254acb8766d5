#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "core/City.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "generalbattle/Chapter.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "practice/Saved.h"
#include "protobuf/building.pb.h"
#include "support/Online.h"

namespace {
constexpr char kDialog[] = "UI/ui_messageBox", kPlatformAccount[] = "facebook:Pat";

bool TapInDialog(Online& game, const char* button) {
  const bool asked = game.until([] { return UI_HasPageLayer(kDialog); });
  game.run(1);
  return asked && game.tap(kDialog, button);
}
}  // namespace

// A guest signs in with a platform account that already has a city, and switches to it. The login must wait for the
// platform's token, because the guest's password isn't valid for that account.
TEST(Account, GuestCanSwitchToTheCityOfAPlatformAccount) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  const int64_t other = game.server.world.NewRole(kPlatformAccount, practice::World::kServers[0]).user.id();
  game.server.world.passwords[kPlatformAccount] = practice::Hashed(game.server.world.platformToken);
  Login_FBLogin(true);
  ASSERT_TRUE(TapInDialog(game, "Right"));
  game.silent = true;
  ASSERT_TRUE(TapInDialog(game, "Right"));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
  game.run(10);
  EXPECT_EQ(Online::state(), enGameState_Logo);
  game.silent = false;
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), other);
  EXPECT_EQ(GetAccountInfo().account, kPlatformAccount);

  // At the next start, the platform doesn't respond. The player must still get into the same city.
  game.silent = true;
  game.start();
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), other);
  Login_AccountCenterOpen();
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer("UI/accountCenter"); }, 5));
}

// Saves the practice server's world and loads it again. A construction continues while the game is closed.
TEST(Account, SavedCityFinishesItsConstruction) {
  constexpr int kHour = 3600000;
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::World& world = game.server.world;
  ASSERT_TRUE(game.tap("UI/ui_mainmenubar", "Mails"));
  generalbattle_tryOpenChapterPage();
  protocol::BuildingUpgradeInfo request;
  request.set_id(GetAccountData().GetBuildingInfoByType(MainCity_Type_Library).GetSubParam().GetInt("ID"));
  Packet_Full(BUILDING_UPGRADE_REQ, request);
  game.run(1);
  world.maps.marches[3].fight.emplace().report.set_fighttime(5);
  world.maps.changed[{12, {120, 200}}].set_tiletype(2);
  game.server.CutConnections();
  practice::WorldFile(world).save();

  world = {};
  practice::WorldFile file(world);
  EXPECT_EQ(world.maps.marches.at(3).fight->report.fighttime(), 5);
  std::filesystem::remove(zgame::GetWritableDirectory() + "/Server");
  file.save();
  EXPECT_EQ(zgame::CZGUtils::ReadLocalFile("Server"), "") << "the loaded world differs from the saved one";

  const int64_t left = zgame::DeviceTime();
  game.start();
  zgame::Clock_Set(left + kHour);
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetBuildLevel(MainCity_Type_Library), 4);
}
