#pragma once
#include <functional>

#include "practice/Session.h"

namespace zgame {
class DataRow;
}

namespace practice {

// Registers what items with this INT_OpType do when the player uses them. Call it in ANSWERS.
void Item_On(int operation, void (*use)(Session&, const zgame::DataRow& item, int count));

// The effect of items that can't always be used. It returns "" if they are used up, or else a message that tells the player
// why he keeps them. `purpose` is a text from the game, such as the queue to shorten.
using UseItem = std::function<std::string(Session&, const zgame::DataRow& item, int count, const std::string& purpose)>;
void Item_For(int operation, UseItem use);

}  // namespace practice
