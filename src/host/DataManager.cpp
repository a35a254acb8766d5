/*
 * Loads CSV tables into numbered storages and finds their rows by key or by position. LoadDataFile
 * picks the file, ReadTables splits it into rows and checks them, and each correct row becomes a
 * shared, constant record in a DataTable. Lookups build the same kind of text from their numbers,
 * such as "12#3", as KeyOf builds from the cells. They then go through Find, which chooses between
 * the normal and the alternative storage. A lookup without a result returns an empty row.
 */
#include "host/DataManager.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Enum/DataFile.h"
#include "host/Files.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/ResourceDownload.h"

namespace zgame {
namespace {
// The getters return references, so their empty result has to be a string that outlives the call.
const std::string kNoText;
constexpr std::string_view kAlternativeColumn = "Pro";

std::string Key(int key) { return std::to_string(key); }
// The separator keeps keys apart that would otherwise be equal: (1, 23) gives "1#23" and (12, 3)
// gives "12#3".
std::string Key(int key1, int key2) { return Key(key1) + "#" + Key(key2); }
std::string Key(int key1, int key2, int key3) { return Key(key1, key2) + "#" + Key(key3); }

// The data that all rows of a file share.
struct File {
  std::string m_path;
  std::map<std::string, size_t, std::less<>> m_columns;
};

struct Line {
  // The line of the file where this row begins, from 1; a row has several lines if a text contains line breaks.
  int m_number = 0;
  std::vector<std::string> m_cells;
  bool m_closed = true;  // false: the file ended inside a quoted text
};

// Reads the cells of the next row. They are separated by commas. Texts with commas, quotes or line breaks are in double
// quotes.
bool ReadLine(std::string_view& rest, int& number, Line& line) {
  // A line break at the end of the file leaves nothing in `rest`, so it adds no row. An empty line
  // in between gives a row with one empty cell.
  if (rest.empty()) return false;
  line = {number, {""}, true};
  bool quoted = false;
  size_t i = 0;
  for (; i < rest.size(); ++i) {
    const char c = rest[i];
    std::string& cell = line.m_cells.back();
    // Breaks inside quoted texts count too, so `number` ends up as the line where the next row
    // begins.
    if (c == '\n') ++number;
    if (quoted) {
      if (c != '"') {
        cell += c;
      } else if (i + 1 < rest.size() && rest[i + 1] == '"') {
        // A doubled quote stands for one: the cell "a ""b"", c" is read as a "b", c.
        cell += rest[++i];
      } else {
        quoted = false;
      }
      continue;
    }
    if (c == '\n') break;
    // A quote opens a text only at the start of a cell; in 5"x it is an ordinary character.
    if (c == '"' && cell.empty()) {
      quoted = true;
    } else if (c == ',') {
      line.m_cells.emplace_back();
    } else if (c != '\r') {
      cell += c;
    }
  }
  line.m_closed = !quoted;
  // After a complete row, `i` is at its line break, which the + 1 removes. At the end of the text,
  // `i` is already the size, hence the limit.
  rest.remove_prefix(std::min(i + 1, rest.size()));
  return true;
}

bool ToNumber(std::string_view text, int& number) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

// Returns the key of a row, such as "12#3" for two numbers. Empty if the cells don't contain a key.
std::string KeyOf(const std::vector<std::string>& cells, int keyType) {
  if (keyType == enDataKeyType_text) return cells[0];
  // Numeric key types are one less than the number of leading cells that form the key.
  const size_t count = keyType + 1;
  std::string key;
  for (size_t i = 0; i < count; ++i) {
    int number = 0;
    if (i >= cells.size() || !ToNumber(cells[i], number)) return "";
    // Printing the parsed number again removes leading zeros: "007" becomes "7", the key that
    // GetGameData builds for 7.
    key += (i ? "#" : "") + std::to_string(number);
  }
  return key;
}
}  // namespace

struct DataRow::Row {
  std::shared_ptr<const File> m_file;
  int m_line = 0;
  std::vector<std::string> m_cells;
};

const std::string& DataRow::GetChar(std::string_view column) const {
  if (!m_row) return kNoText;
  auto found = m_row->m_file->m_columns.find(column);
  // The index is valid in each row, because ReadTables rejects rows whose number of cells differs
  // from the header's.
  if (found != m_row->m_file->m_columns.end()) return m_row->m_cells[found->second];
  Fault(m_row->m_file->m_path + ":" + std::to_string(m_row->m_line) + ": no column " + std::string(column));
  return kNoText;
}

int64_t DataRow::GetInt64(std::string_view column) const {
  const std::string& text = GetChar(column);
  int64_t number = 0;
  // If the text doesn't start with a number, or the number is out of range, from_chars leaves the
  // 0 in place. What follows the number is ignored: "12a" gives 12.
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

double DataRow::GetFloat(std::string_view column) const {
  const std::string& text = GetChar(column);
  double number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

class DataTable {
 public:
  DataRow Get(const std::string& key) const {
    auto found = m_byKey.find(key);
    return found == m_byKey.end() ? DataRow() : m_rows[found->second];
  }
  DataRow At(int index) const { return index >= 0 && index < Size() ? m_rows[index] : DataRow(); }
  int Size() const { return static_cast<int>(m_rows.size()); }

  bool Has(const std::string& key) const { return m_byKey.count(key) != 0; }
  void Put(const std::string& key, std::shared_ptr<const File> file, Line line) {
    auto row = std::make_shared<DataRow::Row>(DataRow::Row{std::move(file), line.m_number, std::move(line.m_cells)});
    // A known key keeps its position and gets the new row; a new key goes to the end. The old row
    // itself isn't changed, so handles and copies of the table that refer to it keep their values.
    auto [place, added] = m_byKey.try_emplace(key, m_rows.size());
    if (added) m_rows.emplace_back();
    m_rows[place->second] = DataRow(std::move(row));
  }

 private:
  std::vector<DataRow> m_rows;
  std::unordered_map<std::string, size_t> m_byKey;
};

namespace {
struct Tables {
  std::shared_ptr<DataTable> m_base = std::make_shared<DataTable>();
  std::shared_ptr<DataTable> m_alternative;  // null if the file has no alternative rows
  std::vector<std::string> m_problems;
  std::filesystem::file_time_type m_written;
};

std::string ProblemOf(const Line& line, size_t width, const std::string& key) {  // "" if the line is correct
  const size_t values = line.m_cells.size();
  if (!line.m_closed) return "a quoted text without an end";
  if (values != width) return std::to_string(values) + " values for " + std::to_string(width) + " columns";
  return key.empty() ? "no key" : "";
}

Tables ReadTables(const std::string& path, const std::string& name, int keyType) {
  std::ostringstream content;
  content << std::ifstream(path, std::ios::binary).rdbuf();
  const std::string text = content.str();
  std::string_view rest = text;
  // The UTF-8 byte order mark would otherwise become part of the first column's name.
  if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);

  Tables tables;
  auto file = std::make_shared<File>();
  file->m_path = name;
  auto complain = [&](int line, const std::string& what) {
    tables.m_problems.push_back(name + ":" + std::to_string(line) + ": " + what);
    Fault(tables.m_problems.back());
  };

  int number = 1;
  Line line;
  if (!ReadLine(rest, number, line)) complain(1, "the file is empty or can't be read");
  const size_t width = line.m_cells.size();
  for (size_t i = 0; i < width; ++i) file->m_columns[line.m_cells[i]] = i;
  auto alternative = file->m_columns.find(kAlternativeColumn);

  // Alternative rows wait here until all base rows are read, because their table starts as a copy
  // of the base table. This way they replace a base row even if it comes later in the file. If
  // several have the same key, the last one wins.
  std::vector<std::pair<std::string, Line>> alternatives;
  while (ReadLine(rest, number, line)) {
    // Without this check, an empty line in a file with several columns would be reported as an
    // error.
    if (line.m_cells.size() == 1 && line.m_cells[0].empty()) continue;
    const std::string key = KeyOf(line.m_cells, keyType), problem = ProblemOf(line, width, key);
    if (!problem.empty()) complain(line.m_number, problem);
    else if (alternative != file->m_columns.end() && line.m_cells[alternative->second] == "1")
      alternatives.emplace_back(key, line);
    else if (tables.m_base->Has(key)) complain(line.m_number, "a second row " + key);
    else tables.m_base->Put(key, file, line);
  }
  if (!alternatives.empty()) {
    tables.m_alternative = std::make_shared<DataTable>(*tables.m_base);
    for (auto& [key, row] : alternatives) tables.m_alternative->Put(key, file, std::move(row));
  }
  return tables;
}

// Reads a file again only if it has changed or contained errors, because tests start many games.
Tables ReadTablesCached(const std::string& path, const std::string& name, int keyType) {
  // The key type belongs to the cache key, because it decides under which keys the rows are
  // stored.
  static std::map<std::pair<std::string, int>, Tables> read;
  std::error_code gone;
  // The time is taken before reading, so a change during the read makes it differ at the next
  // call.
  const auto written = std::filesystem::last_write_time(path, gone);
  Tables& known = read[{path, keyType}];
  if (known.m_problems.empty() && known.m_written == written) return known;
  known = ReadTables(path, name, keyType);
  known.m_written = written;
  return known;
}
}  // namespace

CDataManager& CDataManager::GetInstance() {
  static Kept<CDataManager> manager;
  return *manager;
}

std::vector<std::string> CDataManager::LoadDataFile(int storage, const std::string& file, int keyType, int alternative) {
  const std::string name = std::filesystem::path(file).stem().string() + ".csv";
  std::string shown = kResources + name, path = GetWritableDirectory() + "/" + shown;
  std::error_code error;
  // A downloaded file has priority over the game's own one, unless SetFolder has chosen a folder.
  if (!m_folder.empty() || !std::filesystem::exists(path, error)) {
    shown = "data/" + name;
    path = (m_folder.empty() ? zgame::GameFolder("/data") : m_folder) + "/" + name;
  }
  if (!std::filesystem::exists(path, error)) {
    // A language without a text file uses the English texts.
    if (name.starts_with("text_") && name != "text_en.csv")
      return LoadDataFile(storage, "text_en.bin", keyType, alternative);
    // The old tables are dropped, so lookups return empty rows instead of those of an earlier
    // file.
    m_tables.erase(storage);
    m_tables.erase(alternative);
    if (storage != DataFileText) return {};  // only the texts are required
    Fault(shown + " is missing");
    return {shown + " is missing"};
  }
  Tables tables = (m_folder.empty() ? ReadTablesCached : ReadTables)(path, shown, keyType);
  m_tables[storage] = tables.m_base;
  if (alternative < 0) return tables.m_problems;
  // Without alternative rows both storages share one table, so the redirection in Find still leads
  // to the rows.
  m_tables[alternative] = tables.m_alternative ? tables.m_alternative : tables.m_base;
  m_alternatives[storage] = alternative;
  return tables.m_problems;
}

// Only storages that were loaded with an alternative are redirected; others are read directly even
// while alternatives are in use. Returns null if the storage has no table.
const DataTable* CDataManager::Find(int storage) const {
  if (m_useAlternatives) {
    auto alternative = m_alternatives.find(storage);
    if (alternative != m_alternatives.end()) storage = alternative->second;
  }
  auto found = m_tables.find(storage);
  return found == m_tables.end() ? nullptr : found->second.get();
}

DataRow CDataManager::GetGameData(int storage, int key) const { return GetGameDataStrKey(storage, Key(key)); }
DataRow CDataManager::GetGameData(int storage, int key1, int key2) const {
  return GetGameDataStrKey(storage, Key(key1, key2));
}
DataRow CDataManager::GetGameData(int storage, int key1, int key2, int key3) const {
  return GetGameDataStrKey(storage, Key(key1, key2, key3));
}
DataRow CDataManager::GetGameDataStrKey(int storage, std::string_view key) const {
  const DataTable* table = Find(storage);
  return table ? table->Get(std::string(key)) : DataRow();
}
int CDataManager::GetDataSize(int storage) const {
  const DataTable* table = Find(storage);
  return table ? table->Size() : 0;
}
DataRow CDataManager::GetGameDataByIndex(int storage, int index) const {
  const DataTable* table = Find(storage);
  return table ? table->At(index) : DataRow();
}

void CDataManager::InitItemFuncTypesIDs(int) { Note(__func__); }

const std::string& CDataManager::GetTextChar(std::string_view key) const {
  // The text stays valid after this handle is destroyed, because the table keeps the row.
  DataRow row = GetGameDataStrKey(DataFileText, key);
  return row ? row.GetChar("m_szContent") : kNoText;
}

}  // namespace zgame
