#pragma once
#include <filesystem>
#include <string>

// Replaces tables of the game with those of a test, until the next fresh game.
//   Tables tables;
//   tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nWoodOpenLv,5,\n");
class Tables {
 public:
  Tables();
  ~Tables();
  void load(int storage, int keyType, const std::string& lines);
  // Loads items that only have the given columns. The other columns of the game's table are empty.
  void items(const std::string& lines);
  void texts(const std::string& lines);  // "LC_COMMON_Ok,OK\n"

 private:
  std::filesystem::path m_folder;
};
