#pragma once

namespace zgame {

// The keys of a game table's rows. They are in the first column, or in the first two or three.
enum enDateKeyType : int {
  enDateKeyType_oneKey,
  enDateKeyType_twoKey,
  enDateKeyType_threeKey,
  enDataKeyType_text,
};

}  // namespace zgame
