/*
 * Compares costs with what the player owns and shows them, either as a list with one row per
 * requirement or as a single line of text. Resource costs pass through Requirements_Sum, which
 * turns table columns into ResourceCost entries; the other functions display these or look for a
 * shortage. A page that uses the list calls Requirements_Clear first and then adds its rows.
 * Nothing is stored here between calls.
 */
#include "outside/Requirements.h"

#include <cmath>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Attribute.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/WorkTime.h"
#include "host/AccountData.h"
#include "outside/Material.h"

namespace {
constexpr Color kMissing{241, 44, 44}, kEnough{255, 255, 255};

// The order here is the order in which costs are listed, and it decides which shortage
// Requirements_GetMissing finds first.
constexpr std::pair<const char*, int> kCosts[] = {
    {"INT_FoodReq", RES_FOOD}, {"INT_WoodReq", RES_WOOD}, {"INT_IronReq", RES_IRON}, {"INT_CoinReq", RES_COIN}};

Layout AddRow(const Page& page, const std::string& name, const std::string& amount) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Requirements"), UI_GetNode(page, "Row"));
  Write(row, "Name", name);
  Write(row, "Amount", amount);
  return row;
}

// Owning exactly the needed amount is enough.
bool IsLacking(const ResourceCost& cost) { return AccountData_GetResNumByType(cost.resource) < cost.need; }
}  // namespace

// Call this before adding rows again, or the new rows follow the old ones.
void Requirements_Clear(const Page& page) {
  Say(page, "Needed", "LC_COMMON_Requirements");
  UI_GetListView(page, "Requirements").removeAllItems();
}

std::string Requirements_Title(std::string_view name, int level) {
  return GameTextStringReplaceTab(GetGameTextChar("LC_BUILD_To_Level"), {name, level, level + 1});
}

bool Requirements_Add(const Page& page, const std::string& name, int64_t have, int64_t need, const char* moreKey,
                      Action getMore) {
  // A requirement of zero counts as met and gets no row. With 300 of 500, the row shows "300/500"
  // in the missing colour with its button, and the result is false.
  if (need <= 0) return true;
  const Layout row = AddRow(page, name, Whole(have) + "/" + Whole(need));
  if (have < need) UI_GetText(row, "Amount").setTextColor(kMissing);
  Show(row, "More", have < need);
  Say(row, "More", moreKey);
  OnTouch(row, "More", std::move(getMore));
  return have >= need;
}

bool Requirements_AddResources(const Page& page, const zgame::DataRow& costs) {
  bool enough = true;
  for (const auto& [resource, need] : Requirements_Sum({{costs, 1}})) {
    const int64_t have = AccountData_GetResNumByType(resource);
    // Uses &= rather than &&, so that the remaining rows are still added after the first shortage.
    // The button passes on the shortage as it was when the row was made.
    enough &=
        Requirements_Add(page, GetGameTextChar(CommUIFunc_GetNameByResType(resource)), have, need, "LC_COMMON_Get",
                         [resource = resource, lack = double(need - have)] { Material_List_OpenPage(resource, lack); });
  }
  return enough;
}

void Requirements_AddTime(const Page& page, const zgame::DataRow& costs, AccountKey<double> bonus) {
  // A work time of zero adds no row. The row has no button, as time can't be obtained on another
  // page.
  if (const int64_t seconds = WorkTime(costs, GetAccountData().GetFloatParam(bonus)))
    Show(AddRow(page, GetGameTextChar("LC_COMMON_Time"), GetFormatTimeString(seconds)), "More", false);
}

void Requirements_ShowGain(const Page& page, const zgame::DataRow& next) {
  std::string list;
  for (const ItemCount& gain : GetItemList(next.GetChar("Buff"))) {
    // Percentages are stored in hundredths: a count of 250 becomes 2.5 if ValueType is 0, and
    // stays 250 otherwise.
    const bool isPercent = GetGameData(DataFileCityAttributes, gain.id).GetInt("ValueType") == 0;
    const AttributeText text = AttributeOf(gain.id, static_cast<double>(gain.count) / (isPercent ? 100 : 1));
    list += (list.empty() ? "" : ", ") + text.name + " " + text.value;
  }
  Write(page, "Gain", list);
}

std::vector<ResourceCost> Requirements_Sum(const Bill& bill) {
  std::vector<ResourceCost> sum;
  for (const auto& [column, resource] : kCosts) {
    double need = 0;
    // The number of times can be a fraction, so the sum is rounded once at the end. A cost of 100
    // paid 3 times plus 25 paid 0.5 times is 312.5, which becomes 313.
    for (const auto& [costs, times] : bill) need += static_cast<double>(costs.GetInt64(column)) * times;
    if (need > 0) sum.push_back({resource, std::llround(need)});
  }
  return sum;
}

void Requirements_Write(const Node& parent, Control text, const std::vector<ResourceCost>& costs) {
  std::string list;
  for (const auto& [resource, need] : costs)
    list +=
        (list.empty() ? "" : ", ") + std::string(GetGameTextChar(CommUIFunc_GetNameByResType(resource))) + " " + Whole(need);
  Write(parent, text, list);
  // One lacking resource colours the whole line. An empty list of costs gives an empty text in the
  // normal colour.
  UI_GetText(parent, text).setTextColor(std::ranges::any_of(costs, IsLacking) ? kMissing : kEnough);
}

bool Requirements_GetMissing(const std::vector<ResourceCost>& costs) {
  // Opens the page for the first shortage only. If several resources are lacking, the next call
  // finds the next one once this one is covered.
  const auto lack = std::ranges::find_if(costs, IsLacking);
  if (lack == costs.end()) return false;
  Material_List_OpenPage(lack->resource, static_cast<double>(lack->need - AccountData_GetResNumByType(lack->resource)));
  return true;
}
