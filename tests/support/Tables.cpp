/*
 * Writes a test's tables as CSV files into a temporary folder and has the data manager load them
 * from there. The folder's name contains the process id, so test processes that run side by side
 * don't overwrite each other's files.
 */
#include "support/Tables.h"

#include <unistd.h>

#include <fstream>

#include "Enum/DataFile.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/DataManager.h"
#include "host/Files.h"

Tables::Tables() : m_folder(std::filesystem::temp_directory_path() / ("game_tables_" + std::to_string(getpid()))) {
  // Clears what an earlier process with the same id may have left.
  std::filesystem::remove_all(m_folder);
  std::filesystem::create_directories(m_folder);
}

Tables::~Tables() { std::filesystem::remove_all(m_folder); }

void Tables::load(int storage, int keyType, const std::string& lines) {
  const std::string name = "table" + std::to_string(storage);
  // The temporary stream closes at the end of this statement, so the text is complete before it is
  // loaded.
  std::ofstream(m_folder / (name + ".csv")) << lines;
  auto& data = zgame::CDataManager::GetInstance();
  data.SetFolder(m_folder);
  data.LoadDataFile(storage, name + ".bin", keyType, -1);
  data.SetFolder("");
}

void Tables::items(const std::string& lines) {
  std::ifstream game(zgame::GameFolder("/data/ItemsData.csv"));
  std::istringstream given(lines);
  std::string all, line;
  std::getline(game, all);
  std::getline(given, line);
  const std::vector<std::string> columns = Split(line, ',');
  std::string others, none;
  // Collects the missing columns: if the game has ID,Name,Type,Price and the test gives ID,Name,
  // the header gains ",Type,Price" and the row "5,Axe" becomes "5,Axe,,".
  for (const std::string& column : Split(all, ',')) {
    if (TableFind(columns, column)) continue;
    others += "," + column;
    none += ",";
  }
  std::string table = line + others + "\n";
  while (std::getline(given, line)) table += line + none + "\n";
  load(DataFileItem, zgame::enDateKeyType_oneKey, table);
}

void Tables::texts(const std::string& lines) { load(0, zgame::enDataKeyType_text, "Key,m_szContent\n" + lines); }
