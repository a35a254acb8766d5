#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Enum/AccountKey.h"
#include "UISystem/UIManager.h"
#include "host/DataManager.h"

// ---- Only for stand-in pages

// What an upgrade needs, on a page that has a list for it and the template of its rows: a row tells what there is of each
// thing and leads to more where something lacks. They answer whether there is enough.
void Requirements_Clear(const Page& page);
std::string Requirements_Title(std::string_view name, int level);  // of the step from that level to the next
bool Requirements_Add(const Page& page, const std::string& name, int64_t have, int64_t need, const char* moreKey,
                      Action getMore);
bool Requirements_AddResources(const Page& page, const zgame::DataRow& costs);  // its columns INT_FoodReq and the like
void Requirements_AddTime(const Page& page, const zgame::DataRow& costs, AccountKey<double> bonus);  // that saves time
void Requirements_ShowGain(const Page& page, const zgame::DataRow& next);  // what that step brings, by its column Buff

// The same resources in one line, for pages whose work is asked for at once.
struct ResourceCost {
  int resource;
  int64_t need;
};
using Bill = std::vector<std::pair<zgame::DataRow, double>>;  // the rows, and how many times each is paid
std::vector<ResourceCost> Requirements_Sum(const Bill& bill);
void Requirements_Write(const Node& parent, Control text, const std::vector<ResourceCost>& costs);
bool Requirements_GetMissing(const std::vector<ResourceCost>& costs);  // leads to what lacks; false: nothing does
