#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "core/Number.h"
#include "core/Text.h"
#include "support/Game.h"

// The lower layers must not depend on features. Instead, features register what the lower layers need from them (see Ack_On,
// Jump_On, ItemInfo_On).
TEST(Layers, LowerLayersDontIncludeHigherOnes) {
  const std::pair<const char*, const char*> kMayInclude[] = {{"Enum", "Enum"},
                                                             {"host", "Enum|host|protobuf"},
                                                             {"core", "Enum|host|protobuf|core"},
                                                             {"UISystem", "Enum|host|protobuf|core|UISystem"}};
  for (const auto& [layer, allowed] : kMayInclude) {
    const std::regex forbidden("#include \"(?!(" + std::string(allowed) + ")/)[^\"]+/[^\"]+\"");
    for (const auto& file : std::filesystem::directory_iterator(std::string("src/") + layer)) {
      std::ifstream source(file.path());
      for (std::string line; std::getline(source, line);) EXPECT_FALSE(std::regex_search(line, forbidden)) << file << line;
    }
  }
}

// In the released game, external pages replace the stand-in pages in src/outside. The headers there declare the functions of
// the external pages that our code calls, so it must call each of them. Functions below the line kStandInsOnly exist only
// here, so our code must not call them.
TEST(Layers, GameCallsEachFunctionOfTheExternalPages) {
  // External pages don't have the functions below this line.
  constexpr std::string_view kStandInsOnly = "// ---- Only for stand-in pages";
  const std::set<std::string> kNotCalled{
      "Task_GetSevenDaysExchangeList",  // only the page itself calls it
  };
  std::set<std::string> declared, ofStandInsOnly, called;
  const std::regex declaration(R"(^(?:[\w:<>,&*]+ )+[&*]?(\w+)\()"), word(R"(\w+)");
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    const std::string path = file.path().string();
    const bool isStandIn = path.starts_with("src/outside/"), isHeader = path.ends_with(".h");
    if (!file.is_regular_file() || path.starts_with("src/practice/") || path.starts_with("src/terminal/")) continue;
    std::ifstream source(path);
    std::set<std::string>* names = &declared;
    for (std::string line; std::getline(source, line);) {
      if (line.starts_with("MODULE(")) EXPECT_EQ(line.starts_with("MODULE(Pages,"), isStandIn) << path << " " << line;
      if (line == kStandInsOnly) names = &ofStandInsOnly;
      line = line.substr(0, line.find("//"));
      std::smatch found;
      if (isStandIn && isHeader && std::regex_search(line, found, declaration)) names->insert(found[1]);
      for (std::sregex_iterator at(line.begin(), line.end(), word), end; !isStandIn && at != end; ++at)
        called.insert(at->str());
    }
  }
  EXPECT_GT(declared.size(), 300u);
  std::erase_if(declared, [&](const std::string& name) { return called.contains(name) || kNotCalled.contains(name); });
  EXPECT_EQ(declared, std::set<std::string>());
  std::erase_if(ofStandInsOnly, [&](const std::string& name) { return !called.contains(name); });
  EXPECT_EQ(ofStandInsOnly, std::set<std::string>()) << "The game calls these functions, but external pages don't have them";
}

// If our code reads a field that no table contains and nothing writes, its name is probably misspelled.
TEST(Layers, EachRecordFieldThatIsReadIsWritten) {
  const std::regex name(R"re((\bGet(?:Int|Int64|Float|Boolean|String)\()?"(\w+)")re");
  std::set<std::string> read, written{"ReplaceString"};  // external pages write this field
  for (const char* folder : {"src", "data"}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (!file.is_regular_file() || file.path().string().starts_with("src/practice")) continue;
      std::ifstream source(file.path());
      const bool isTable = file.path().extension() == ".csv";
      for (std::string line; std::getline(source, line);) {
        if (isTable) {  // the first line has the names of the columns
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
