#pragma once
#include <vector>

#include "hero/HeroList.h"

using Heroes = std::vector<Held<protocol::BaseHero>>;

// Sorts the player's heroes: by power (g_Hero_OrderType_Power), or with one kind of troops first. With `heroIDs`, the order
// by power contains only these heroes.
Heroes Hero_GetHeroListByOrderType(int order);
Heroes Hero_GetHeroListByOrderType(int order, const std::vector<int>& heroIDs);
Heroes Hero_SortByRank(Heroes heroes);
std::vector<int> Hero_GetIDs(const Heroes& heroes);

// The status of a hero is HERO_IN_CITY or HERO_MARCH.
int Hero_GetCountByStatusType(int status);
Heroes Hero_GetListByStatusType(int status);                   // the strongest first
std::vector<int> Hero_GetHeroIDsByStatusType(int status = 0);  // 0 for all heroes

int Hero_GetJoinRallyHeroID();  // the hero in the city who leads the most troops, the weakest of several; 0 for none

// Return whether `a` comes before `b`. False if one of them is empty.
bool Hero_CompsPower(const HeroRecord& a, const HeroRecord& b);
bool Hero_CompsType(const HeroRecord& a, const HeroRecord& b);
bool Hero_CompsRankLevel(const HeroRecord& a, const HeroRecord& b);
bool Hero_CompsForJoinRally(const HeroRecord& a, const HeroRecord& b);
