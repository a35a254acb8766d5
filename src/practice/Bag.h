#pragma once
#include <functional>

#include "practice/Session.h"

namespace zgame {
class DataRow;
}

namespace practice {

// In ANSWERS: what items of an INT_OpType do when they are used.
void Item_On(int operation, void (*use)(Session&, const zgame::DataRow& item, int count));

// For items that may have nothing to do: then the player keeps them, and is told why; "" when it was done. The purpose says for
// which work or building they are, where there are several.
using UseItem = std::function<std::string(Session&, const zgame::DataRow& item, int count, const std::string& purpose)>;
void Item_For(int operation, UseItem use);

// Nothing else takes the item, so the shop sells it only while that event runs.
void Item_During(int item, int event);

}  // namespace practice
