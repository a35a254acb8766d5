#pragma once
#include <vector>

#include "hero/HeroList.h"

using Heroes = std::vector<Held<protocol::BaseHero>>;

// The player's heroes in an order: g_Hero_OrderType_Power, or one troop kind first and the others behind. By power also
// only some of them.
Heroes Hero_GetHeroListByOrderType(int order);
Heroes Hero_GetHeroListByOrderType(int order, const std::vector<int>& heroIDs);
Heroes Hero_SortByRank(Heroes heroes);
std::vector<int> Hero_GetIDs(const Heroes& heroes);

// Where they are: HERO_IN_CITY or HERO_MARCH.
int Hero_GetCountByStatusType(int status);
Heroes Hero_GetListByStatusType(int status);                   // the strongest first
std::vector<int> Hero_GetHeroIDsByStatusType(int status = 0);  // 0: wherever

int Hero_GetJoinRallyHeroID();  // who leads the most troops; of several the weakest. 0 when all are away

// Whether a stands before b.
bool Hero_CompsPower(const HeroRecord& a, const HeroRecord& b);
bool Hero_CompsType(const HeroRecord& a, const HeroRecord& b);
bool Hero_CompsRankLevel(const HeroRecord& a, const HeroRecord& b);
bool Hero_CompsForJoinRally(const HeroRecord& a, const HeroRecord& b);
