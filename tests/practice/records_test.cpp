#include <filesystem>

#include "host/Files.h"
#include "practice/World.h"
#include "protobuf/event.pb.h"
#include "support/Game.h"

namespace {
struct SignIns {
  int signedDays = 0;
  int64_t signedOn = 0;
};
void Keep(practice::Saved& saved, SignIns& signIns) { KEEP_ALL(saved, signIns, signedDays, signedOn); }

std::string Fields(std::initializer_list<std::string_view> namesAndValues) {
  practice::Saved saved;
  for (const std::string_view part : namesAndValues) saved.add(part);
  return saved.text();
}
void Save(const std::string& role) {
  const std::string roles = Fields({Fields({"first", "1001", "second", role})});
  zgame::CZGUtils::WriteLocalFileTwice(Fields({"roles", roles, "ofALaterWorld", "kept"}), "Server");
}
}  // namespace

// What a feature has stored is kept while no feature reads it, also across versions of the game.
TEST(Records, AreKeptWhileNoFeatureReadsThem) {
  Game game;
  const std::string draws = Fields({Fields({"first", "343", "second", "4"})}),
                    signIns = Fields({"signedOn", "77", "signedDays", "3", "ofAnOlderVersion", "1"});
  Save(Fields({"account", "pat", "SignIns", signIns, "ThisRound", Fields({"draws", draws}), "bosses", "2", "ofALaterVersion",
               "all of it"}));
  for (int run = 0; run < 3; ++run) {
    SCOPED_TRACE(run);
    practice::World world;
    practice::WorldFile file(world);
    practice::Role& role = world.roles.at(1001);
    EXPECT_EQ(role.account, "pat");
    if (run != 1) {  // no feature reads its records in the second run
      EXPECT_EQ(role.records.Of<SignIns>("SignIns").signedDays, 3 + run);
      EXPECT_EQ(role.records.Of<SignIns>("SignIns").signedOn, 77);
      EXPECT_EQ(role.records.Of<int>("bosses"), 2);
      EXPECT_EQ((role.records.Of<practice::Records>("ThisRound").Of<std::map<int, int>>("draws")[343]), 4);
    }
    if (run == 0) {
      role.records.Of<SignIns>("SignIns").signedDays = 5;
      role.records.Of<protocol::EventReadList>("Marks").add_list();
    }
    if (run == 2) {
      EXPECT_EQ(role.records.Of<protocol::EventReadList>("Marks").list_size(), 1);
      EXPECT_EQ(role.records.Of<std::string>("ofALaterVersion"), "all of it");
      EXPECT_EQ(world.records.Of<std::string>("ofALaterWorld"), "kept");
    }
    file.save();
  }
}

// If one copy of the file is damaged, the server loads the other one. If both are, it sets them aside, starts with a new
// world and reports this once, so that the player can be informed.
TEST(Records, DamagedFilesAreSetAsideAndReportedOnce) {
  constexpr char kFile[] = "Server";
  const auto load = [] {
    practice::World world;
    const practice::WorldFile file(world);
    return std::pair(file.isLost(), world.roles.size());
  };
  Game game;
  EXPECT_EQ(load(), std::pair(false, size_t{0}));
  for (const std::string& damaged : {std::string(900, '\0'), std::string("12:garbage"), std::string("5:roles900:cut")}) {
    SCOPED_TRACE(damaged);
    Save(Fields({"account", "pat"}));
    zgame::CZGUtils::WriteLocalFile(damaged, kFile);
    EXPECT_EQ(load(), std::pair(false, size_t{1})) << "the undamaged copy must be loaded";
    zgame::CZGUtils::WriteLocalFileTwice(damaged, kFile);
    EXPECT_EQ(load(), std::pair(true, size_t{0}));
    EXPECT_EQ(zgame::CZGUtils::ReadLocalFile(kFile), "");
    EXPECT_EQ(load(), std::pair(false, size_t{0})) << "reported a second time";
  }
}

// If saving fails, the last saved world is kept, and the next save writes the missing changes.
TEST(Records, FailedSavesAreReportedAndRetried) {
  Game game;
  practice::World world;
  practice::WorldFile file(world);
  world.lastMail = 1;
  ASSERT_TRUE(file.save());
  for (const char* blockedFile : {"Server.new", "Server.copy.new"}) {
    SCOPED_TRACE(blockedFile);
    const std::string before = zgame::CZGUtils::ReadLocalFile("Server"),
                      blocked = zgame::GetWritableDirectory() + "/" + blockedFile;
    ++world.lastMail;
    std::filesystem::create_directory(blocked);
    EXPECT_FALSE(file.save());
    EXPECT_FALSE(file.save()) << "reported as saved without a new attempt";
    EXPECT_EQ(zgame::CZGUtils::ReadLocalFile("Server"), before);
    std::filesystem::remove(blocked);
    EXPECT_TRUE(file.save());
    practice::World next;
    practice::WorldFile kept(next);
    EXPECT_EQ(next.lastMail, world.lastMail);
  }
}

TEST(Records, ThrowIfTwoFeaturesUseTheSameName) {
  practice::Records records;
  records.Of<int>("Knife");
  EXPECT_THROW(records.Of<SignIns>("Knife"), std::logic_error);
}
