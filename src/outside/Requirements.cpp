#include "outside/Requirements.h"

#include "Enum/Item.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "outside/Material.h"

namespace {
enum { kNeeded = 4, kRequirements = 109, kRow = 1001, kName = 12, kAmount = 13, kMore = 14 };

constexpr std::pair<const char*, int> kCosts[] = {
    {"INT_FoodReq", RES_FOOD}, {"INT_WoodReq", RES_WOOD}, {"INT_IronReq", RES_IRON}, {"INT_CoinReq", RES_COIN}};
}  // namespace

void Requirements_Clear(const Page& page) {
  Say(page, kNeeded, "LC_COMMON_Requirements");
  UI_GetListView(page, kRequirements).removeAllItems();
}

bool Requirements_Add(const Page& page, const std::string& name, int64_t have, int64_t need, const char* moreKey,
                      Action getMore) {
  if (need <= 0) return true;
  const Layout row = UI_GetCloneLayout(UI_GetLayout(page, kRow));
  Write(row, kName, name);
  Write(row, kAmount, std::to_string(have) + "/" + std::to_string(need));
  Show(row, kMore, have < need);
  Say(row, kMore, moreKey);
  OnTouch(row, kMore, std::move(getMore));
  UI_GetListView(page, kRequirements).pushBackCustomItem(row);
  return have >= need;
}

bool Requirements_AddResources(const Page& page, const zgame::DataRow& costs) {
  bool enough = true;
  for (const auto& [column, resource] : kCosts) {
    const int64_t have = AccountData_GetResNumByType(resource), need = costs.GetInt64(column);
    enough &= Requirements_Add(page, GetGameTextChar(CommUIFunc_GetNameByResType(resource)), have, need, "LC_COMMON_Get",
                               [=, resource = resource] { Material_List_OpenPage(resource, double(need - have)); });
  }
  return enough;
}
