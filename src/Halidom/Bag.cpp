#include "Halidom/Bag.h"

#include "host/Log.h"

using zgame::Note;

void Halidom_BagOpenMaxInfo(int itemId) { Note("Halidom_BagOpenMaxInfo " + std::to_string(itemId)); }
void Halidom_BagOpenDetail(int itemId) { Note("Halidom_BagOpenDetail " + std::to_string(itemId)); }
