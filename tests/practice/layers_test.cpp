#include <filesystem>
#include <fstream>
#include <regex>

#include "support/Game.h"

// The practice server decides by its own world and the game's tables. The state of the game client, which runs in the same
// process, can be wrong, outdated or another player's.
TEST(Practice, ReadsNoStateOfTheGameClient) {
  const std::regex clientState(
      R"re(GetAccountData\(|"(core/(AccountData|City|Session|GameRecord)|event/Event(Page)?|message/.*)\.h")re");
  for (const auto& file : std::filesystem::recursive_directory_iterator("src/practice")) {
    std::ifstream source(file.path());
    for (std::string line; std::getline(source, line);) EXPECT_FALSE(std::regex_search(line, clientState)) << file << line;
  }
}
