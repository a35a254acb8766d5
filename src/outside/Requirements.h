#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Enum/AccountKey.h"
#include "UISystem/UIManager.h"
#include "host/DataManager.h"

// ---- Only for stand-in pages

// List what an upgrade requires: the amounts that the player has and needs, and a button to get more if something is
// missing. The page needs the list "Requirements" and the template "Row". Requirements_Add and Requirements_AddResources
// return whether the player has enough.
void Requirements_Clear(const Page& page);
std::string Requirements_Title(std::string_view name, int level);  // names this level and the next
bool Requirements_Add(const Page& page, const std::string& name, int64_t have, int64_t need, const char* moreKey,
                      Action getMore);
// Reads the columns INT_FoodReq, INT_WoodReq, INT_IronReq and INT_CoinReq.
bool Requirements_AddResources(const Page& page, const zgame::DataRow& costs);
// `bonus` shortens the time.
void Requirements_AddTime(const Page& page, const zgame::DataRow& costs, AccountKey<double> bonus);
void Requirements_ShowGain(const Page& page, const zgame::DataRow& next);  // shows the bonuses in the column Buff

// Costs in resources, for pages that show them as one line of text.
struct ResourceCost {
  int resource;
  int64_t need;
};
using Bill = std::vector<std::pair<zgame::DataRow, double>>;  // rows with costs, and how many times each is paid
std::vector<ResourceCost> Requirements_Sum(const Bill& bill);
void Requirements_Write(const Node& parent, Control text, const std::vector<ResourceCost>& costs);
// Returns whether a resource is missing, and then opens the page to get it.
bool Requirements_GetMissing(const std::vector<ResourceCost>& costs);
