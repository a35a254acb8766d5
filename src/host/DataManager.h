#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Enum/DataKey.h"

namespace zgame {

// A row of a game table. A handle: an empty one answers 0 and "". An unknown column is a fault.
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

// The rows of one storage in the order of their file.
class DataTable;

// The game's tables and texts: data/<name>.csv, a header line and a row a line. To add a row, add a line.
// Rows stay valid for whoever keeps them, also when their storage is loaded again.
class CDataManager {
 public:
  static CDataManager& GetInstance();

  // "SenateData.bin" names data/SenateData.csv. A line whose column "Pro" is 1 belongs to the alternative storage only
  // and stands there in place of the line with its keys.
  // Answers what is wrong with the file, a line each ("data/ItemsData.csv:12: no key"); what is sound is loaded all the same.
  std::vector<std::string> LoadDataFile(int storage, const std::string& file, int keyType, int alternative);
  // Whether reads of a storage are answered from its alternative storage.
  void SetUseProGameData(bool use) { m_useAlternatives = use; }

  DataRow GetGameData(int storage, int key) const;
  DataRow GetGameData(int storage, int key1, int key2) const;
  DataRow GetGameData(int storage, int key1, int key2, int key3) const;
  DataRow GetGameDataStrKey(int storage, std::string_view key) const;
  int GetGameDataFileCount(int storage) const { return GetDataSize(storage); }
  int GetDataSize(int storage) const;
  DataRow GetGameDataByIndex(int storage, int index) const;  // from 0

  void InitItemFuncTypesIDs(int functionType);  // the host gathers the items of that function

  const std::string& GetTextChar(std::string_view key) const;  // "" when there is no such text

  void SetFolder(std::string folder) { m_folder = std::move(folder); }

 private:
  const DataTable* Find(int storage) const;

  std::string m_folder;  // empty: the game's own data/
  bool m_useAlternatives = false;
  std::map<int, std::shared_ptr<const DataTable>> m_tables;
  std::map<int, int> m_alternatives;
};

}  // namespace zgame
