#pragma once
#include <cstdint>

// The page that compares and changes the gear at a position of the god hero, 1 to 8.
void GearHero_ReplaceOpen(int position);
void GearHero_ReplaceRefresh();

void Gear_Wear(int64_t protoID, int position);  // position 0 takes the piece off
void Gear_RuneInfoREQ(int64_t protoID);         // requests the runes of a piece; the response opens its page (Gear/Detail.h)
