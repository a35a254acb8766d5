#pragma once
#include <cstdint>

// What the god hero wears at a place, 1 to 8, and what he could wear there.
void GearHero_ReplaceOpen(int position);
void GearHero_ReplaceRefresh();

void Gear_Wear(int64_t protoID, int position);  // 0 takes it off
void Gear_RuneInfoREQ(int64_t protoID);         // asks for its runes; the answer opens its page (Gear/Detail.h)
