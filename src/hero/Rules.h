#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "hero/HeroList.h"

// What a hero's record and the tables decide alone. The server asks the same.

// Whether a hero may grow, and if not, what he lacks. The pages ask before they offer it; the server decides.
struct Growth {
  bool can = false;
  int code = 0;                   // a Refusal_
  std::string_view textKey = {};  // why not, for the player
  int value = 0;                  // for that text
  std::string why() const;        // "" when there is nothing to say
};
enum : int {
  Refusal_SkillAtHeroLevel = 1,
  Refusal_SkillPoints,  // diamonds do instead
  Refusal_SlotClosed,
  Refusal_BathHouse = 1,  // of a rank
};

Growth Hero_Hall_CheckHeroCanLvup(const HeroRecord& hero);
Growth Hero_Hall_CheckHeroSkillCanLvup(const HeroRecord& hero, const protocol::SimpleSkill& skill);
Growth Hero_Hall_CheckHeroSkillCanLvup(const HeroRecord& hero, int skillID);

int Hero_Hall_GetMaxHeroQuality();
int Hero_Hall_GetMaxSLGLevel();
int Hero_Hall_GetMaxAwakenLevel();
int Hero_Hall_GetSkillLvupCostPoint();
int Hero_Hall_GetNeedPiecesNum(int heroID, int quality);  // for that quality; 0 for one that costs none

// The attributes that soldiers of a kind fight with.
struct Arms {
  int attack = 0, defence = 0;
};
Arms Hero_ArmsOf(int troopKind);
int64_t Hero_PowerAt(const HeroRecord& hero, double attackRate, double defenceRate);  // of the army, in percent
