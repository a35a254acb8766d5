#pragma once
#include <string_view>

// The page of a hero that the player owns, at the button that he is to use.
enum HeroFocus {
  HeroFocus_None,
  HeroFocus_RankUp,
  HeroFocus_LevelUp,
  HeroFocus_Advance,
  HeroFocus_Train,
  HeroFocus_Equipment,  // of a slot
};
void Hero_Detail_Open(int heroID, HeroFocus focus = HeroFocus_None, int slot = 0);

std::string_view Hero_Detail_GetQualityPartical(int quality);  // the effect behind a hero; "" for none
