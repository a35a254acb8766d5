#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "core/Number.h"
#include "core/Text.h"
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

// A field that our code reads from the host's records, and that nobody writes, is a slip of the pen.
TEST(Layers, WhatIsReadOfARecordIsWrittenSomewhere) {
  const std::regex name(R"re((\bGet(?:Int|Int64|Float|Boolean|String)\()?"(\w+)")re");
  std::set<std::string> read, written{"ReplaceString"};  // that record is filled by pages outside
  for (const char* folder : {"src", "data"}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (!file.is_regular_file() || file.path().string().starts_with("src/practice")) continue;
      std::ifstream source(file.path());
      const bool isTable = file.path().extension() == ".csv";
      for (std::string line; std::getline(source, line);) {
        if (isTable) {  // its first line names the columns
          for (const std::string& column : Split(line, ',')) written.insert(column);
          break;
        }
        for (std::sregex_iterator found(line.begin(), line.end(), name), end; found != end; ++found)
          ((*found)[1].matched ? read : written).insert((*found)[2]);
      }
    }
  }
  EXPECT_GT(read.size(), 100u);
  std::erase_if(read, [&](const std::string& field) { return written.contains(field); });
  EXPECT_EQ(read, std::set<std::string>());
}
