#pragma once
#include <set>
#include <vector>

namespace protocol {
class FlipBrandBigRewardInfo;
}

// An event with a card game. In each round, the player wishes for a big prize and looks for it among thirty cards. The next
// round starts when the prize is found.
void Event_SummerPartyRewardOpen();        // opens the page where the player chooses the wish (CardWish.cpp)
void Event_SummerPartyResidueAwardOpen();  // shows the prizes that are left under the cards, from the last response

// ---- Functions that the pages share
using BigPrize = protocol::FlipBrandBigRewardInfo;
std::set<int> CardFlip_Rounds();
bool CardFlip_IsUnlocked(int round);
std::vector<BigPrize> CardFlip_PrizesOf(int round);  // returns four prizes at most
const BigPrize& CardFlip_Wish();                     // returns an empty prize if the player has no wish
void CardFlip_AskForRest();                          // requests the prizes that are left; the response opens their page
void CardFlip_WishFor(const BigPrize& prize);
