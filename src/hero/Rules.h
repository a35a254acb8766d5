#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "hero/HeroList.h"

// Rules for heroes that need only the hero's record and the game tables. The practice server uses them, too.

// Whether a hero can be improved and, if not, the reason. Pages check it before they offer the upgrade.
struct Growth {
  bool can = false;
  int code = 0;                   // the reason: Refusal_..., or 0 for most reasons
  std::string_view textKey = {};  // the reason as a text for the player
  int value = 0;                  // replaces [p1] in that text
  std::string why() const;        // "" if there is no text
};
enum : int {
  Refusal_SkillAtHeroLevel = 1,
  Refusal_SkillPoints,  // the player can pay diamonds instead
  Refusal_SlotClosed,
  Refusal_BathHouse = 1,  // for military ranks, whose codes are separate
};

Growth Hero_Hall_CheckHeroCanLvup(const HeroRecord& hero);
Growth Hero_Hall_CheckHeroSkillCanLvup(const HeroRecord& hero, const protocol::SimpleSkill& skill);
Growth Hero_Hall_CheckHeroSkillCanLvup(const HeroRecord& hero, int skillID);

int Hero_Hall_GetMaxHeroQuality();
int Hero_Hall_GetMaxSLGLevel();
int Hero_Hall_GetMaxAwakenLevel();
int Hero_Hall_GetSkillLvupCostPoint();
int Hero_Hall_GetNeedPiecesNum(int heroID, int quality);  // the fragments for this quality; 0 if it costs none

// The attributes that improve the attack and defense of this kind of soldiers.
struct Arms {
  int attack = 0, defence = 0;
};
Arms Hero_ArmsOf(int troopKind);
int64_t Hero_PowerAt(const HeroRecord& hero, double attackRate, double defenceRate);  // the rates are in percent
