#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "hero/Rules.h"

Growth Hero_Hall_CheckEquipCanLvup(const HeroRecord& hero, const protocol::EquipData& equip);
Growth Hero_Hall_CheckEquipCanLvup(const HeroRecord& hero, int equipID);
Growth Hero_Hall_CheckHeroCanAdvance(const HeroRecord& hero);     // to the next quality
Growth Hero_Hall_CheckHeroSLGCanLvup(const HeroRecord& hero);     // to the next military rank
Growth Hero_Hall_CheckHeroAwakenCanLvup(const HeroRecord& hero);  // beyond the highest quality
bool Hero_Hall_CheckHeroAwakenMeet(int heroID);                   // he is one of those who can awaken, in a city that may
bool Hero_CheckAllHeroCanUpGrade();                               // any hero to the next level

// Heroes not owned, composed of their pieces
bool Hero_Hall_CheckHeroCanCompose();        // any
std::vector<int> Hero_Hall_GetHeroPieces();  // those of whom the player has a piece
int64_t Hero_PiecesHeld(int heroID);

// What the levels of his awakening give: of one level, or of all up to it.
struct AwakenBuff {
  int buffId = 0, buff = 0;  // in hundredths of a percent
  bool operator==(const AwakenBuff&) const = default;
};
std::vector<AwakenBuff> Hero_Hall_GetAwakenBuff(int heroID, int quality, bool total);

// The rank of his training, by his best trained attribute; 1 at least.
void Hero_Hall_InitHeroTrainRank();  // reads what they take, once
int Hero_Hall_GetHeroTrainRank(const HeroRecord& hero);
int Hero_Hall_GetNextHeroTrainRankPoint(int rank);  // what the next rank takes; -1 when there is none

bool Hero_Hall_GetNewSkill(int heroID);  // his exclusive skills work where the player is now
