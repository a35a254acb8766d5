/*
 * Checks the game's data files: all listed tables must load without a recorded fault, and the text
 * keys found in them must exist in the English texts.
 */
#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "Enum/DataFile.h"
#include "host/DataManager.h"
#include "host/Kept.h"
#include "host/Log.h"

using namespace zgame;

namespace {
// A file that can't be opened gives an empty string.
std::string Content(const std::filesystem::path& path) {
  std::ostringstream content;
  content << std::ifstream(path).rdbuf();
  return content.str();
}

// A key that the game completes itself ("LC_MAP_state_n_" and a number) has texts that begin with it.
bool HasText(const std::string& key, const std::string& texts) { return texts.find("\n" + key) != std::string::npos; }
}  // namespace

TEST(GameData, EveryTableLoadsWithoutAComplaint) {
  ResetKeptValues();
  for (const DataFileRow& row : g_loadData) {
    CDataManager::GetInstance().LoadDataFile(row.storage, row.file, row.keyType, row.alternative);
  }
  // The texts aren't loaded by the loop, so they are loaded here, before the faults of all files
  // are compared at once.
  CDataManager::GetInstance().LoadDataFile(DataFileText, "text_en.bin", enDataKeyType_text, DataFileNull);
  EXPECT_EQ(Faults(), std::vector<std::string>());
}

TEST(GameData, EveryTextThatATableNamesIsThere) {
  const std::filesystem::path folder = GAME_ROOT "/data";
  const std::string texts = Content(folder / "text_en.csv");
  // A key counts if a comma, a semicolon or # stands before it, so one at the start of a line
  // isn't found. The group leaves the separator out.
  const std::regex key("[,;#](LC_[A-Za-z0-9_]+)");
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    // The text files define the keys themselves.
    if (file.path().filename().string().starts_with("text_")) continue;
    const std::string content = Content(file.path());
    for (std::sregex_iterator found(content.begin(), content.end(), key), end; found != end; ++found) {
      EXPECT_TRUE(HasText(found->str(1), texts)) << file.path().filename() << " names " << found->str(1);
    }
  }
}
