#pragma once
#include <filesystem>
#include <string>

// Tables of a test's own in place of the game's, until its end.
//   Tables tables;
//   tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nWoodOpenLv,5,\n");
class Tables {
 public:
  Tables();
  ~Tables();
  void load(int storage, int keyType, const std::string& lines);
  // Items with the columns that the test is about; the game's other ones are empty.
  void items(const std::string& lines);
  void texts(const std::string& lines);  // "LC_COMMON_Ok,OK\n"

 private:
  std::filesystem::path m_folder;
};
