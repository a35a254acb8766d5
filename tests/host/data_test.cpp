#include <filesystem>
#include <fstream>
#include <sstream>

#include "Enum/DataFile.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "host/Kept.h"
#include "host/Log.h"

using namespace zgame;

namespace {
std::string Content(const std::filesystem::path& path) {
  std::ostringstream content;
  content << std::ifstream(path).rdbuf();
  return content.str();
}

// The keys of texts that a table's cells or a source's literals name.
std::set<std::string> TextKeys(const std::string& content) {
  constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_";
  std::set<std::string> keys;
  for (size_t at = content.find("LC_"); at != std::string::npos; at = content.find("LC_", at + 1)) {
    if (at == 0 || std::string_view("\n\",;#").find(content[at - 1]) == std::string_view::npos) continue;
    keys.insert(content.substr(at, content.find_first_not_of(kLetters, at) - at));
  }
  return keys;
}
}  // namespace

TEST(GameData, EveryTableLoadsWithoutAComplaint) {
  ResetKeptValues();
  for (const DataFileRow& row : g_loadData) {
    CDataManager::GetInstance().LoadDataFile(row.storage, row.file, row.keyType, row.alternative);
  }
  CDataManager::GetInstance().LoadDataFile(DataFileText, "text_en.bin", enDataKeyType_text, DataFileNull);
  EXPECT_EQ(Faults(), std::vector<std::string>());
}

TEST(GameData, EveryTextThatTablesAndPagesNameIsThere) {
  const std::set<std::string> texts = TextKeys(Content(zgame::GameFolder("/data/text_en.csv")));
  for (const std::string& folder : {zgame::GameFolder("/data"), zgame::GameFolder("/src")}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (!file.is_regular_file() || file.path().filename().string().starts_with("text_")) continue;
      for (const std::string& key : TextKeys(Content(file.path()))) {
        // The game completes some keys itself ("LC_MAP_state_n_" and a number): then texts begin with them.
        const auto text = texts.lower_bound(key);
        EXPECT_TRUE(text != texts.end() && text->starts_with(key))
            << file.path() << " names " << key << ", which data/text_en.csv lacks";
      }
    }
  }
}
