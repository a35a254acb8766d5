#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "hero/Rules.h"

// Check whether the player can improve a hero or its equipment now. Growth contains the reason if not.
Growth Hero_Hall_CheckEquipCanLvup(const HeroRecord& hero, const protocol::EquipData& equip);
Growth Hero_Hall_CheckEquipCanLvup(const HeroRecord& hero, int equipID);
Growth Hero_Hall_CheckHeroCanAdvance(const HeroRecord& hero);     // to the next quality
Growth Hero_Hall_CheckHeroSLGCanLvup(const HeroRecord& hero);     // to the next military rank
Growth Hero_Hall_CheckHeroAwakenCanLvup(const HeroRecord& hero);  // to the next awakening level
bool Hero_Hall_CheckHeroAwakenMeet(int heroID);                   // true: an owned hero can awaken at this senate level
bool Hero_CheckAllHeroCanUpGrade();                               // returns whether any hero can level up

// Composing heroes from fragments.
bool Hero_Hall_CheckHeroCanCompose();        // returns whether the fragments suffice for a hero that the player doesn't own
std::vector<int> Hero_Hall_GetHeroPieces();  // IDs of the heroes that the player doesn't own, but has fragments of
int64_t Hero_PiecesHeld(int heroID);

// A bonus from awakening. Hero_Hall_GetAwakenBuff returns the bonuses of one level or, with `total`, their sums up to this
// level.
struct AwakenBuff {
  int buffId = 0, buff = 0;  // `buff` is in hundredths of a percent
  bool operator==(const AwakenBuff&) const = default;
};
std::vector<AwakenBuff> Hero_Hall_GetAwakenBuff(int heroID, int quality, bool total);

// A hero's training rank depends on the best trained attribute. The lowest rank is 1.
void Hero_Hall_InitHeroTrainRank();  // reads the points of all ranks once
int Hero_Hall_GetHeroTrainRank(const HeroRecord& hero);
int Hero_Hall_GetNextHeroTrainRankPoint(int rank);  // the points for the next rank, or -1 if there is none

// Returns whether the hero has extra skills that work now. They only work while the player's city is in the dragon battle.
bool Hero_Hall_GetNewSkill(int heroID);
