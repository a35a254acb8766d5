#include "host/Log.h"

#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "host/Files.h"
#include "support/Game.h"

// A log that is kept for years must not fill the disk, and other users of the device must not read it.
TEST(Log, StaysSmallAndPrivate) {
  Game game;
  const std::string path = zgame::GetWritableDirectory() + "/log.txt";
  std::ofstream(path) << "of an older version\n";
  chmod(path.c_str(), 0644);
  zgame::SetLogFile(path);
  for (int i = 0; i < 3000; ++i) zgame::Log(std::string(1000, 'x'));
  zgame::Log("the last line");
  uintmax_t all = 0;
  for (const auto& file : std::filesystem::directory_iterator(zgame::GetWritableDirectory())) {
    if (!file.path().filename().string().starts_with("log")) continue;
    all += file.file_size();
    EXPECT_EQ(file.status().permissions(), std::filesystem::perms(0600)) << file.path();
  }
  EXPECT_GT(all, 1'000'000u);
  EXPECT_LT(all, 2'500'000u);
  EXPECT_TRUE(zgame::CZGUtils::ReadLocalFile("log.txt").ends_with("the last line\n"));
}
