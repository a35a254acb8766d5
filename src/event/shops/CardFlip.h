#pragma once
#include <set>
#include <vector>

namespace protocol {
class FlipBrandBigRewardInfo;
}

// Cards to turn. In each round the player wishes for one big prize and looks for it among thirty cards; once it is found, the
// next round begins.
void Event_SummerPartyRewardOpen();        // for what he wishes (CardWish.cpp)
void Event_SummerPartyResidueAwardOpen();  // what the cards still hold, as the server told it last

// ---- What its pages share
using BigPrize = protocol::FlipBrandBigRewardInfo;
std::set<int> CardFlip_Rounds();
bool CardFlip_IsUnlocked(int round);
std::vector<BigPrize> CardFlip_PrizesOf(int round);  // the first four
const BigPrize& CardFlip_Wish();                     // an empty one while he has none
void CardFlip_AskForRest();                          // and shows it
void CardFlip_WishFor(const BigPrize& prize);
