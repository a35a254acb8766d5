#pragma once

namespace zgame {

// The keys of a game table's rows: numbers in the first one, two or three columns, or a text in the first column.
enum enDateKeyType : int {
  enDateKeyType_oneKey,
  enDateKeyType_twoKey,
  enDateKeyType_threeKey,
  enDataKeyType_text,
};

}  // namespace zgame
