#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "Titan/Equipment.h"
#include "UISystem/UIManager.h"

// What the titan on his page wears, on its second tab. Two pieces of a series give a bonus, four another one.
void TitanDetail_RefreshEquipPage(Page page = {});  // without a page the open one

std::vector<protocol::TitanEquip> TitanEquip_WearableBy(int titanId, int position);  // free ones, and what he wears there
std::vector<protocol::TitanEquip> TitanDetail_GetNotWearEquipListByPos(int position);
protocol::TitanEquip TitanDetail_GetWearEquipByPos(int position);  // an empty one for nothing

struct WornSeries {
  int first = 0, second = 0;  // series of which he wears two at least
  bool full = false;          // all four of the first
};
WornSeries TitanDetail_GetCurWearSuits();

struct SeriesBonus {
  int buffID = 0;
  int64_t buffValue = 0;
};
std::pair<SeriesBonus, SeriesBonus> TitanDetail_GetBuffTowAndFour(int equipId);
enum { kTwoInForce = 1, kAllInForce };
void TitanDetail_SetSeriesPanel(const Node& panel, std::string_view picture, std::string_view name, std::string_view two,
                                std::string_view four, int kind);

// City attributes, which titans' equipment raises.
inline constexpr std::array EquipEffectShowID{185, 186, 187, 188, 189, 190};
std::map<int, int64_t> GetEquipBuffIdByBuffStr(std::string_view bonuses);
struct EquipEffect {
  int64_t value = 0;
  std::string name;  // a text key
};
EquipEffect GetTitanEquipEffectById(int titanId, int attribute);

bool Titan_IsRefreshEquip(int titanId);  // he is on his page
