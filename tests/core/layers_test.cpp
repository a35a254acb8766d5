#include <filesystem>
#include <fstream>
#include <regex>

#include "support/Game.h"

// What every feature calls knows none of them: it would be built anew with each, and whoever reads it would have to read them
// all. What differs by feature is registered by the feature (see Ack_On, Jump_On, ItemInfo_On).
TEST(Layers, TheLowerOnesIncludeNoFeature) {
  const std::regex feature(R"re(#include "(?!(host|Enum|protobuf|core|UISystem)/|outside/MainMenuBarPage.h)[^"]+/[^"]+")re");
  for (const char* folder : {"src/host", "src/core", "src/UISystem"}) {
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
      std::ifstream source(file.path());
      for (std::string line; std::getline(source, line);) EXPECT_FALSE(std::regex_search(line, feature)) << file << line;
    }
  }
}
