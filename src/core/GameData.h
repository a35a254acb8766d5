#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/DataManager.h"
#include "host/Geometry.h"

// Reads the game tables: items, heroes, prices, constants and others.

// Returns a row of a game table: GetGameData(DataFileItem, itemId).GetInt("INT_SubType"). A missing row reads as 0 and "".
zgame::DataRow GetGameData(int storage, int key);
zgame::DataRow GetGameData(int storage, int key1, int key2);
zgame::DataRow GetGameData(int storage, int key1, int key2, int key3);
zgame::DataRow GetGameData(int storage, std::string_view key);

// Returns one of the game's named constants. If it doesn't exist, returns `usual` or "".
int GetConstInt(std::string_view name, int usual = 0);
std::string GetConstText(std::string_view name);
// Returns the limit for a key from a constant such as "3#20;4#40". Uses the first entry with this key, or the last one if
// `last` is set. Returns 0 if there is none.
int GetConstLimit(std::string_view name, int key, bool last = false);
int Util_HeroMaxLevel();

// Splits a list from a game table or constant. Entries are separated by ";" and their fields by "#".
std::vector<std::vector<std::string>> GetEntries(std::string_view text);

// Reads a list whose entries are up to three whole numbers, such as a price: "2#4002#1;1#1#1000" (kind, ID and count).
std::vector<std::array<int64_t, 3>> GetNumbers(std::string_view text);

struct ItemCount {
  int id = 0;
  int64_t count = 0;
  bool operator==(const ItemCount&) const = default;
};
std::vector<ItemCount> GetItemList(std::string_view text);  // "id#count;id#count"

std::optional<zgame::Color> ColorStringToRgb(std::string_view text);  // "ff#c8#00"

// Return the price in diamonds for the time left in a queue, and for missing resources (`amountColumn`: "INT_Food" and
// others).
int TimeConvertToDiamond(double seconds, bool titanRepair = false);
int ResConvertToDiamond(std::string_view amountColumn, double missing);
