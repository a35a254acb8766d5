#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "Titan/Equipment.h"
#include "UISystem/UIManager.h"

// The equipment of the titan on the open page. Two pieces of the same series give a bonus, and four pieces another one.
void TitanDetail_RefreshEquipPage(Page page = {});  // without `page`, refreshes the open one

// Returns the pieces that the titan can wear at this position: free ones, and the one that it wears now.
std::vector<protocol::TitanEquip> TitanEquip_WearableBy(int titanId, int position);
std::vector<protocol::TitanEquip> TitanDetail_GetNotWearEquipListByPos(int position);
protocol::TitanEquip TitanDetail_GetWearEquipByPos(int position);  // empty if there is none

struct WornSeries {
  int first = 0, second = 0;  // series with at least two equipped pieces; 0 for none
  bool full = false;          // all four pieces of `first` are equipped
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

// The city attributes that titan equipment improves.
inline constexpr std::array EquipEffectShowID{185, 186, 187, 188, 189, 190};
std::map<int, int64_t> GetEquipBuffIdByBuffStr(std::string_view bonuses);
struct EquipEffect {
  int64_t value = 0;
  std::string name;  // a text key
};
EquipEffect GetTitanEquipEffectById(int titanId, int attribute);

bool Titan_IsRefreshEquip(int titanId);  // returns whether the titan page shows this titan
