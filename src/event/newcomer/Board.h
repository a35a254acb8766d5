#pragma once

namespace protocol {
class ProItemInfo;
}

// An event with a board of 25 boxes per round. Some boxes cost items, which the player earns with quests or buys. When all
// other boxes of a row or column are open, the last one is free. When all of these last boxes are open, the one in the
// corner is free.
void Event_SuperHighMonumentCanyon_OpenExgPop(const protocol::ProItemInfo& cost, int box);  // asks whether to pay for a box
