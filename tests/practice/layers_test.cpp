#include <filesystem>
#include <fstream>
#include <regex>

#include "support/Game.h"

// The game beside it may be wrong, old or another player's: the server asks its own world, tables, and rules that need nothing else.
TEST(Practice, ReadsNoStateOfTheGameClient) {
  const std::regex clientState(
      R"re(GetAccountData\(|"(core/(AccountData|City|Session|GameRecord)|event/Event(Page)?|message/.*)\.h")re");
  for (const auto& file : std::filesystem::recursive_directory_iterator("src/practice")) {
    std::ifstream source(file.path());
    for (std::string line; std::getline(source, line);) EXPECT_FALSE(std::regex_search(line, clientState)) << file << line;
  }
}
