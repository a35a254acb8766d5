#pragma once

namespace zgame {

// How the rows of a storage are looked up. Their first column is the key, of two keys the first two.
enum enDateKeyType : int {
  enDateKeyType_oneKey,
  enDateKeyType_twoKey,
  enDateKeyType_threeKey,
  enDataKeyType_text,
};

}  // namespace zgame
