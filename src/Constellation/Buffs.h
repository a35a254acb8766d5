#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "host/DataManager.h"

namespace protocol {
class StarEquip;
}

// What constellations give: amounts as players read them, by their row of DataFileCityAttributes.
using StarBuffs = std::map<int, double>;
StarBuffs Constellation_GetConsPropsMap(const protocol::StarEquip& star, int moreLevels = 0, int moreStars = 0);
StarBuffs Constellation_WornBuffs();  // of all that the hero wears whom the player looks at

struct BuffChange {
  bool isUp = false;
  double changeValue = 0;  // never below 0
};
std::map<int, BuffChange> Constellation_CompConsBuff(const StarBuffs& worn, const StarBuffs& other);

double Star_Constant(std::string_view name, int place);  // one that has a number for each level or star; 0 beyond them

// Sets of which he wears two or more.
struct ActiveSet {
  int cnt = 0, setID = 0;
  zgame::DataRow setData;  // of DataFileStarsSet
};
std::vector<ActiveSet> Constellation_GetActiveSetList();
// Both are worked out when they are asked for: these paint the pages anew.
void Constellation_InitConsSetTab();
void Constellation_InitAllPropsBuff();
