#include <filesystem>
#include <fstream>
#include <regex>

#include "support/Game.h"

// What every feature calls knows none of them: it would be built anew with each, and whoever reads it would have to read them
// all. What differs by feature is registered by the feature (see Ack_On, Jump_On, ItemInfo_On).
TEST(Layers, NoneIncludesWhatLiesAbove) {
  const std::pair<const char*, const char*> kMayInclude[] = {{"Enum", "Enum"},
                                                             {"host", "Enum|host|protobuf"},
                                                             {"core", "Enum|host|protobuf|core"},
                                                             {"UISystem", "Enum|host|protobuf|core|UISystem"}};
  for (const auto& [layer, below] : kMayInclude) {
    const std::regex above("#include \"(?!(" + std::string(below) + ")/)[^\"]+/[^\"]+\"");
    for (const auto& file : std::filesystem::directory_iterator(std::string("src/") + layer)) {
      std::ifstream source(file.path());
      for (std::string line; std::getline(source, line);) EXPECT_FALSE(std::regex_search(line, above)) << file << line;
    }
  }
}
