#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Enum/AccountKey.h"
#include "UISystem/UIManager.h"
#include "host/DataManager.h"

// What an upgrade needs, on a page that has a list for it and the template of its rows: a row tells what there is of each
// thing and leads to more where something lacks. They answer whether there is enough.
void Requirements_Clear(const Page& page);
std::string Requirements_Title(std::string_view name, int level);  // of the step from that level to the next
bool Requirements_Add(const Page& page, const std::string& name, int64_t have, int64_t need, const char* moreKey,
                      Action getMore);
inline constexpr Color g_MissingColor{241, 44, 44};  // of an amount that lacks
struct ResourceCost {
  int resource;
  int64_t have, need;
};
std::vector<ResourceCost> Requirements_Resources(const zgame::DataRow& costs, double times = 1);  // of INT_FoodReq and the like
bool Requirements_AddResources(const Page& page, const zgame::DataRow& costs);
void Requirements_AddTime(const Page& page, const zgame::DataRow& costs, AccountKey<double> bonus);  // that saves time
