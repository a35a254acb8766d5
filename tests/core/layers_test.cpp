#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "core/Number.h"
#include "core/Text.h"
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

// In the shops other pages stand in the place of those in src/outside. They have the operations that the headers there
// declare, and ask the game for nothing: what only a plain page would call, nobody calls there.
TEST(Layers, WhatPagesFromElsewhereOfferIsCalledByTheGame) {
  constexpr std::string_view kOfPlainPages = "// ---- For plain pages alone";  // theirs don't need what stands below
  const std::set<std::string> kExcused{
      "Task_GetSevenDaysExchangeList",  // its page reads back what it was given
  };
  std::set<std::string> declared, ofPlainPages, called;
  const std::regex operation(R"(^(?:[\w:<>,&*]+ )+[&*]?(\w+)\()"), word(R"(\w+)");
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    const std::string path = file.path().string();
    const bool outside = path.starts_with("src/outside/"), header = path.ends_with(".h");
    if (!file.is_regular_file() || path.starts_with("src/practice/") || path.starts_with("src/terminal/")) continue;
    std::ifstream source(path);
    std::set<std::string>* offered = &declared;
    for (std::string line; std::getline(source, line);) {
      if (line.starts_with("MODULE(")) EXPECT_EQ(line.starts_with("MODULE(Pages,"), outside) << path << " " << line;
      if (line == kOfPlainPages) offered = &ofPlainPages;
      line = line.substr(0, line.find("//"));
      std::smatch found;
      if (outside && header && std::regex_search(line, found, operation)) offered->insert(found[1]);
      for (std::sregex_iterator at(line.begin(), line.end(), word), end; !outside && at != end; ++at)
        called.insert(at->str());
    }
  }
  EXPECT_GT(declared.size(), 300u);
  std::erase_if(declared, [&](const std::string& name) { return called.contains(name) || kExcused.contains(name); });
  EXPECT_EQ(declared, std::set<std::string>());
  std::erase_if(ofPlainPages, [&](const std::string& name) { return !called.contains(name); });
  EXPECT_EQ(ofPlainPages, std::set<std::string>()) << "the game calls them";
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
