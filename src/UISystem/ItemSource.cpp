/*
 * Finds the ways to get an item and lists them on a page. ItemSource_Ways turns the entries of the
 * item's GetPath column into ItemWays, asking the caller's function first and then the one
 * registered for the kind. ItemSource_Open draws a row for each way it is given. Features must
 * register before ItemSource_Ways runs, because a kind that nobody handles is dropped silently.
 */
#include "UISystem/ItemSource.h"

#include <map>

#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "host/Kept.h"

namespace {
constexpr char kPage[] = "UI/Hero_ItemSource";

Kept<std::map<int, std::function<ItemWay(int itemId, int value)>>> waysOfFeatures;
}  // namespace

void ItemSource_On(int kind, std::function<ItemWay(int itemId, int value)> way) { (*waysOfFeatures)[kind] = std::move(way); }

std::vector<ItemWay> ItemSource_Ways(int itemId, const std::function<ItemWay(int kind, int value)>& own) {
  std::vector<ItemWay> ways;
  for (const auto& [kind, value, none] : GetNumbers(GetGameData(DataFileItem, itemId).GetChar("GetPath"))) {
    ItemWay way = own ? own(static_cast<int>(kind), static_cast<int>(value)) : ItemWay();
    const auto known = waysOfFeatures->find(static_cast<int>(kind));
    // A registered way replaces the result of `own` completely, including its text and picture, if
    // that result has no `go`.
    if (!way.go && known != waysOfFeatures->end()) way = known->second(itemId, static_cast<int>(value));
    if (way.go) ways.push_back(std::move(way));
  }
  return ways;
}

Page ItemSource_Open(int itemId, const std::vector<ItemWay>& ways) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  if (!item) return {};
  const Page page = UI_OpenAnew(kPage, "LC_MAP_Quick_Target");
  Say(page, "Name", item.GetChar("STR_LC_T"));
  UI_GetNode(page, "Name").setIntUserData(itemId);
  Util_SetIcon(UI_GetNode(page, "Icon"), item);
  for (const ItemWay& way : ways) {
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, way.picture.empty() ? "Shop" : "Stage"));
    Write(row, "Text", way.text);
    if (!way.picture.empty()) UI_GetImageView(row, "Picture").loadTexture(way.picture);
    UI_GetNode(row, "Go").setIntUserData(way.id);
    OnTouch(row, "Go", way.go);
  }
  Show(page, "List", !ways.empty());
  // Without any way, this text takes the place of the list.
  Show(page, "Special", ways.empty());
  Say(page, "Special", "LC_HERO_Hero_NewSystem");
  return page;
}
