#pragma once
#include <string>
#include <string_view>

namespace terminal {

// What pictures say in words: data/PictureWords.csv tells, and what it lacks is an ornament. A "*" there stands for any
// letters, mostly a number. The words are a text, or stand in a column of a game table: in the row with that number, or
// where another column, the key, holds the picture.
struct PictureWords {
  std::string text;
  // "amount": beside one only. "icon": on buttons and in an item's frame only. "always": also when it is said beside it.
  std::string where;
};
PictureWords WordsOf(std::string_view picture);

}  // namespace terminal
