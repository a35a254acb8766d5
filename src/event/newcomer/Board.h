#pragma once

namespace protocol {
class ProItemInfo;
}

// An event with a board of 25 boxes per round. Most boxes cost items, which the player earns with quests. When all other
// boxes of a row or column are open, the last one is free. When all of those are open, so is the one in the corner.
void Event_SuperHighMonumentCanyon_OpenExgPop(const protocol::ProItemInfo& cost, int box);  // asks the player to pay
