#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Enum/DataKey.h"

namespace zgame {

// A row of a game table. This is a handle: an empty one returns 0 and "". Reading an unknown column is a fault.
class DataRow {
 public:
  DataRow() = default;
  explicit operator bool() const { return m_row != nullptr; }
  friend bool operator==(const DataRow&, const DataRow&) = default;

  int GetInt(std::string_view column) const { return static_cast<int>(GetInt64(column)); }
  int64_t GetInt64(std::string_view column) const;
  double GetFloat(std::string_view column) const;
  const std::string& GetChar(std::string_view column) const;

 private:
  friend class DataTable;
  struct Row;
  explicit DataRow(std::shared_ptr<const Row> row) : m_row(std::move(row)) {}
  std::shared_ptr<const Row> m_row;
};

// The rows of a storage, in the order of the file. Alternative rows with new keys come last.
class DataTable;

// The game's tables and texts. They are in data/<name>.csv: a header line, and then the rows. A row stays valid as long as a
// handle refers to it, even if its storage is loaded again.
class CDataManager {
 public:
  static CDataManager& GetInstance();

  // Loads a table into a storage: "SenateData.bin" means data/SenateData.csv, or a downloaded file of that name. A row with
  // 1 in the column "Pro" is only in the alternative storage, where it replaces the row with the same key, if there is one.
  // Returns the errors in the file, such as "data/ItemsData.csv:12: no key"; all correct rows are loaded.
  std::vector<std::string> LoadDataFile(int storage, const std::string& file, int keyType, int alternative);
  // Whether rows are read from the alternative storages.
  void SetUseProGameData(bool use) { m_useAlternatives = use; }

  DataRow GetGameData(int storage, int key) const;
  DataRow GetGameData(int storage, int key1, int key2) const;
  DataRow GetGameData(int storage, int key1, int key2, int key3) const;
  DataRow GetGameDataStrKey(int storage, std::string_view key) const;
  int GetGameDataFileCount(int storage) const { return GetDataSize(storage); }
  int GetDataSize(int storage) const;
  DataRow GetGameDataByIndex(int storage, int index) const;  // starts at 0

  // For the native host's list of items by function; here it only leaves a note.
  void InitItemFuncTypesIDs(int functionType);

  const std::string& GetTextChar(std::string_view key) const;  // "" if the text doesn't exist

  void SetFolder(std::string folder) { m_folder = std::move(folder); }

 private:
  const DataTable* Find(int storage) const;

  std::string m_folder;  // "": the game's own data folder
  bool m_useAlternatives = false;
  std::map<int, std::shared_ptr<const DataTable>> m_tables;
  std::map<int, int> m_alternatives;
};

}  // namespace zgame
