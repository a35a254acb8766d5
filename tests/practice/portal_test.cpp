#include "host/Cjson.h"
#include "host/Files.h"
#include "practice/Practice.h"
#include "support/Game.h"

namespace {
zgame::Cjson LogIn(practice::World& world, const std::string& account) {
  return zgame::Cjson::Create(Portal_Answer(world, "auth", account, {}));
}
std::string Account(const std::string& name, const std::string& password) {
  return R"({"username":")" + name + R"(","pwd":")" + password + "\"}";
}
}  // namespace

// Nobody can log in with a guessed password. The owner still can after a restart of the server.
TEST(Portal, LetsOnlyTheOwnerIntoAnAccount) {
  Game game;
  std::string name, password, token;
  int64_t player = 0;
  {
    practice::World world;
    practice::WorldFile file(world);
    const zgame::Cjson guest = LogIn(world, R"({"open_udid":"phone"})");
    name = guest.GetValueStr("account"), password = guest.GetValueStr("pwd"), token = guest.GetValueStr("token");
    player = guest.GetValueInt("user_id");
    EXPECT_NE(LogIn(world, R"({"open_udid":"another"})").GetValueStr("token"), token);
    EXPECT_GE(token.size(), 32u);
    EXPECT_EQ(token.find(name), token.npos);
    EXPECT_GE(password.size(), 32u);
    file.save();
  }
  EXPECT_EQ(zgame::CZGUtils::ReadLocalFile("Server").find(password), std::string::npos);
  practice::World world;
  practice::WorldFile file(world);
  for (const std::string& guess : {std::string(), name + "-password", std::string("practice-secret")})
    EXPECT_EQ(LogIn(world, Account(name, guess)).GetValueStr("code"), "2") << guess;
  EXPECT_EQ(LogIn(world, Account("facebook:Pat", "practice-secret")).GetValueStr("code"), "2");
  EXPECT_EQ(LogIn(world, Account(name, password)).GetValueInt("user_id"), player);
}

// A player can choose "guest1" as account name. The server must not give the same name to a guest, who would get into that
// player's city.
TEST(Portal, GuestsGetUnusedAccountNames) {
  Game game;
  practice::World world;
  const int64_t stranger = LogIn(world, Account("guest1", "mine")).GetValueInt("user_id");
  const zgame::Cjson guest = LogIn(world, R"({"open_udid":"phone"})");
  EXPECT_NE(guest.GetValueInt("user_id"), stranger);
  EXPECT_NE(guest.GetValueStr("account"), "guest1");
  EXPECT_NE(LogIn(world, "{}").GetValueInt("user_id"), LogIn(world, "{}").GetValueInt("user_id"))
      << "two devices without an ID share a role";
}

// Accounts from old saved games have no password. They accept the first one that is used, and only that one afterwards.
TEST(Portal, AccountsWithoutPasswordKeepTheFirstOneThatIsUsed) {
  Game game;
  practice::World world;
  for (const char* name : {"guest1", "facebook:Pat"}) {
    const int64_t player = world.NewRole(name, practice::World::kServers[0]).user.id();
    EXPECT_EQ(LogIn(world, Account(name, "old")).GetValueInt("user_id"), player);
    EXPECT_EQ(LogIn(world, Account(name, "new")).GetValueStr("code"), "2");
    EXPECT_EQ(LogIn(world, Account(name, "old")).GetValueInt("user_id"), player);
  }
}
