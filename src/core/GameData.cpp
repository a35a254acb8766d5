/*
 * Gives access to the rows of the game tables and parses the small lists that they and the
 * constants contain. The GetGameData overloads pass the lookup to the data manager, and the other
 * readers build on them. Text lists are cut at ";" and then at "#", either into strings
 * (GetEntries) or directly into numbers (GetNumbers). Diamond prices come from PriceList, a view
 * of two columns of one table that is created for each query.
 */
#include "core/GameData.h"

#include <charconv>

#include "Enum/DataFile.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Text.h"

namespace {
// A price list. Its rows have the keys 1 to N, each with a measure (a time or an amount) and its price, in ascending order.
struct PriceList {
  int storage;
  std::string_view measure, price;

  int Measure(int row) const { return GetGameData(storage, row).GetInt(measure); }
  int Price(int row) const { return GetGameData(storage, row).GetInt(price); }

  // Returns the price of the first row whose measure is large enough. Beyond the last row, returns the multiple of its price
  // that covers `wanted`.
  int PriceOf(double wanted) const {
    if (wanted <= 0) return 0;
    const int last = GetDataManager().GetGameDataFileCount(storage);
    // Searches from the largest measure down. With rows 60 for 1 diamond and 300 for 4, a wanted
    // 200 passes over 300, stops at 60 and costs 4, the price of the row above.
    for (int row = last; row > 0; --row) {
      const int measured = Measure(row);
      if (measured == wanted) return Price(row);
      if (measured > wanted) continue;
      if (row < last) return Price(row + 1);
      // Only the last row gets here. In the same example, 700 needs ceil(700 / 300) = 3 times the
      // last price, which is 12. A measure of 0 would divide by zero, so the price then counts
      // once.
      const double price = Price(last) * (measured > 0 ? std::ceil(wanted / measured) : 1);
      // Converting a double beyond the range of int is undefined, so the price is capped first.
      return static_cast<int>(std::min(price, double(INT_MAX)));
    }
    // Reached when even row 1 covers more than is wanted, or when the table has no rows; a missing
    // row 1 gives the price 0.
    return Price(1);
  }
};

std::optional<uint8_t> HexByte(std::string_view text) {
  uint8_t value = 0;
  const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  // The whole field must be hexadecimal: "1g" stops before the end, "100" doesn't fit into a byte,
  // and an empty field has no digits. All three give no value.
  if (error != std::errc() || rest != text.data() + text.size()) return {};
  return value;
}
}  // namespace

zgame::DataRow GetGameData(int storage, int key) { return GetDataManager().GetGameData(storage, key); }
zgame::DataRow GetGameData(int storage, int key1, int key2) { return GetDataManager().GetGameData(storage, key1, key2); }
zgame::DataRow GetGameData(int storage, int key1, int key2, int key3) {
  return GetDataManager().GetGameData(storage, key1, key2, key3);
}
zgame::DataRow GetGameData(int storage, std::string_view key) { return GetDataManager().GetGameDataStrKey(storage, key); }

int GetConstInt(std::string_view name, int usual) {
  const zgame::DataRow row = GetGameData(DataFileGdConst, name);
  // `usual` replaces a missing row only; a row that holds 0 returns 0.
  return row ? row.GetInt("INT_value") : usual;
}
std::string GetConstText(std::string_view name) { return GetGameData(DataFileGdConst, name).GetChar("StrValue"); }
int GetConstLimit(std::string_view name, int key, bool last) {
  int limit = 0;
  for (const auto& entry : GetEntries(GetConstText(name))) {
    // Entries without a second field are skipped. For "3#20;3#50" and key 3, the result is 20, or
    // 50 with `last`.
    if (entry.size() < 2 || ToNumber(entry[0]) != key) continue;
    limit = ToInt(entry[1]);
    if (!last) break;
  }
  return limit;
}

int Util_HeroMaxLevel() { return GetConstInt("HeroMaxLv", 21); }

std::vector<std::vector<std::string>> GetEntries(std::string_view text) {
  std::vector<std::vector<std::string>> entries;
  for (const std::string& entry : Split(text, ';')) {
    if (!entry.empty()) entries.push_back(Split(entry, '#'));
  }
  return entries;
}

// Removes the text up to and including the separator, and returns it without the separator.
static std::string_view CutField(std::string_view& text, char separator) {
  // Without a separator, find returns npos, and the minimum turns this into the rest of the text.
  const size_t length = std::min(text.find(separator), text.size());
  const std::string_view taken = text.substr(0, length);
  // Skips the separator too. The limit matters for the last field, where length + 1 would go
  // beyond the end.
  text.remove_prefix(std::min(length + 1, text.size()));
  return taken;
}
std::vector<std::array<int64_t, 3>> GetNumbers(std::string_view text) {
  std::vector<std::array<int64_t, 3>> entries;
  while (!text.empty()) {
    std::string_view entry = CutField(text, ';');
    if (entry.empty()) continue;
    std::array<int64_t, 3>& numbers = entries.emplace_back();
    // Takes exactly three fields. Those after the third are ignored, and for missing ones CutField
    // supplies an empty text.
    for (int64_t& number : numbers) number = GetIntPartOfNumber(ToNumber(CutField(entry, '#')));
  }
  return entries;
}

std::vector<ItemCount> GetItemList(std::string_view text) {
  std::vector<ItemCount> items;
  // The third number is read but dropped, so a longer entry still yields its ID and count.
  for (const auto& [id, count, rest] : GetNumbers(text)) items.push_back({static_cast<int>(id), count});
  return items;
}

std::optional<zgame::Color> ColorStringToRgb(std::string_view text) {
  const auto fields = Split(text, '#');
  if (fields.size() != 3) return {};
  const auto r = HexByte(fields[0]), g = HexByte(fields[1]), b = HexByte(fields[2]);
  if (!r || !g || !b) return {};
  return zgame::Color{*r, *g, *b};
}

int TimeConvertToDiamond(double seconds, bool titanRepair) {
  return PriceList{DataFileSuexchg, "INT_SpeedUp", titanRepair ? "INT_Titan_CostDiamond" : "INT_CostDiamond"}.PriceOf(
      seconds);
}

int ResConvertToDiamond(std::string_view amountColumn, double missing) {
  return PriceList{DataFileResexchg, amountColumn, "INT_CostDiamond"}.PriceOf(missing);
}
