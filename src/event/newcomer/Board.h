#pragma once

namespace protocol {
class ProItemInfo;
}

// A board of 25 boxes a round. Each inner one is opened for items; a full row or column frees the box at its end, and those
// free the one in the corner. Quests earn the items.
void Event_SuperHighMonumentCanyon_OpenExgPop(const protocol::ProItemInfo& cost, int box);  // asks whether he pays that
