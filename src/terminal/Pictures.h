#pragma once
#include <string>
#include <string_view>

namespace terminal {

// The words for a picture, from data/PictureWords.csv. Pictures that aren't in the table are ornaments. A "*" in a name
// stands for any characters, mostly a number. The words are a text, or come from a column of a game table: from the row with
// this number or, if there is a key, from the row whose key column contains the picture's file name.
struct PictureWords {
  std::string text;
  // "amount": only beside a number. "icon": only on buttons and in the frame of an item. "": only if the same words aren't
  // beside the picture. "always": even then.
  std::string where;
};
PictureWords WordsOf(std::string_view picture);

}  // namespace terminal
