#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/DataManager.h"
#include "host/Geometry.h"

// A row of a game table: GetGameData(DataFileItem, itemId).GetInt("INT_SubType"). One that is missing reads 0 and "".
zgame::DataRow GetGameData(int storage, int key);
zgame::DataRow GetGameData(int storage, int key1, int key2);
zgame::DataRow GetGameData(int storage, int key1, int key2, int key3);
zgame::DataRow GetGameData(int storage, std::string_view key);

// The game's named constants; `usual` and "" for one that doesn't exist.
int GetConstInt(std::string_view name, int usual = 0);
std::string GetConstText(std::string_view name);
// The limit of a key in a constant such as "3#20;4#40", the first or the last that it tells; 0 when it tells none.
int GetConstLimit(std::string_view name, int key, bool last = false);
int Util_HeroMaxLevel();

// Lists as tables and constants write them: entries between ";", their fields between "#".
std::vector<std::vector<std::string>> GetEntries(std::string_view text);

// Entries of up to three whole numbers, such as what something costs: "2#4002#1;1#1#1000", kind, ID and count.
std::vector<std::array<int64_t, 3>> GetNumbers(std::string_view text);

struct ItemCount {
  int id = 0;
  int64_t count = 0;
  bool operator==(const ItemCount&) const = default;
};
std::vector<ItemCount> GetItemList(std::string_view text);  // "id#count;id#count"

std::optional<zgame::Color> ColorStringToRgb(std::string_view text);  // "ff#c8#00"

// What a shortcut costs in diamonds: for the time left, and for the resources that are missing ("INT_Food", ...).
int TimeConvertToDiamond(double seconds, bool titanRepair = false);
int ResConvertToDiamond(std::string_view amountColumn, double missing);
