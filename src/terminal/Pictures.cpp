/*
 * Turns a picture's file name into words. The first call reads the name patterns and keeps them
 * for later calls. A lookup drops the extension and takes the first pattern that fits, so the
 * order of the rows matters. The words come from a game table or from the pattern's own text.
 */
#include "terminal/Pictures.h"

#include <optional>
#include <vector>

#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/DataManager.h"

namespace terminal {
namespace {
struct Picture {
  std::string start, end;  // the parts of the name before and after the "*"
  bool isOne = true;
  std::string where, text;
  int table = DataFileNull;
  std::string column, key;
};

// A name that g_loadData doesn't list gives DataFileNull, and WordsOf then uses the Text column.
int StorageOf(const std::string& table) {
  for (const DataFileRow& row : g_loadData)
    if (row.file == table + ".bin") return row.storage;
  return DataFileNull;
}

std::vector<Picture> ReadPictures() {
  zgame::CDataManager data;
  data.LoadDataFile(0, "PictureWords.bin", zgame::enDataKeyType_text, DataFileNull);
  std::vector<Picture> pictures;
  for (int i = 0; i < data.GetDataSize(0); ++i) {
    const zgame::DataRow row = data.GetGameDataByIndex(0, i);
    const std::string& name = row.GetChar("Picture");
    const size_t star = name.find('*');
    pictures.push_back({name.substr(0, star), star == name.npos ? "" : name.substr(star + 1), star == name.npos,
                        row.GetChar("Where"), row.GetChar("Text"), StorageOf(row.GetChar("Table")), row.GetChar("Column"),
                        row.GetChar("Key")});
  }
  return pictures;
}

// Without a key, the characters at the "*" are the row number: with "hero_*", "hero_12.png" reads
// row 12. With a key, the whole file name is compared, including its extension.
zgame::DataRow RowOf(const Picture& known, std::string_view any, std::string_view picture) {
  if (known.key.empty()) return GetGameData(known.table, ToInt(any));
  const zgame::CDataManager& data = zgame::CDataManager::GetInstance();
  for (int i = 0; i < data.GetDataSize(known.table); ++i)
    if (const zgame::DataRow row = data.GetGameDataByIndex(known.table, i); row.GetChar(known.key) == picture) return row;
  return {};
}
}  // namespace

PictureWords WordsOf(std::string_view picture) {
  static const std::vector<Picture> pictures = ReadPictures();
  const std::string_view name = picture.substr(0, picture.rfind('.'));
  for (const Picture& known : pictures) {
    // The end is sought only behind the start, so "a_*_b" doesn't fit "a_b". An overlap would make
    // the length of "any" below wrap around.
    if (known.isOne ? name != known.start
                    : !name.starts_with(known.start) || !name.substr(known.start.size()).ends_with(known.end))
      continue;
    const std::string_view any = name.substr(known.start.size(), name.size() - known.start.size() - known.end.size());
    if (known.table != DataFileNull) return {GetGameTextChar(RowOf(known, any, picture).GetChar(known.column)), known.where};
    std::string text = known.text;
    if (const size_t star = text.find('*'); star != text.npos) text.replace(star, 1, any);
    return {GetGameTextChar(text), known.where};
  }
  return {};
}

}  // namespace terminal
