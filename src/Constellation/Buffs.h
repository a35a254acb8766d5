#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "host/DataManager.h"

namespace protocol {
class StarEquip;
}

// The bonuses of constellations: amounts as the player sees them, by row of DataFileCityAttributes.
using StarBuffs = std::map<int, double>;
StarBuffs Constellation_GetConsPropsMap(const protocol::StarEquip& star, int moreLevels = 0, int moreStars = 0);
StarBuffs Constellation_WornBuffs();  // the sum for all constellations of the current hero

struct BuffChange {
  bool isUp = false;
  double changeValue = 0;  // the difference without its sign
};
std::map<int, BuffChange> Constellation_CompConsBuff(const StarBuffs& worn, const StarBuffs& other);

// Returns the number for a level or a number of stars from a constant such as "Star_upgrade_need_exp". The first one is for
// level 1. Returns 0 if there is none.
double Star_Constant(std::string_view name, int place);

// A set of which the current hero has at least two constellations equipped.
struct ActiveSet {
  int cnt = 0, setID = 0;
  zgame::DataRow setData;  // row of DataFileStarsSet
};
std::vector<ActiveSet> Constellation_GetActiveSetList();
// Sets and bonuses are calculated when they are read. So these two only refresh the pages.
void Constellation_InitConsSetTab();
void Constellation_InitAllPropsBuff();
