#include "UISystem/MainMenuBarRes.h"

#include "Enum/Item.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"

namespace {
constexpr int kResources = 55;
struct Place {
  int type, button, number;  // button 0: right in the panel of the resources
};
constexpr Place kPlaces[] = {
    {RES_FOOD, 1838, 48}, {RES_WOOD, 1839, 49}, {RES_IRON, 1840, 47},   {RES_COIN, 1841, 61},
    {RES_DIAMOND, 0, 41}, {RES_POWER, 0, 42},   {RES_ACTION, 532, 535}, {RES_REBEL_POINT, 532, 620},
};
}  // namespace

int64_t CommUIFunc_GetResNumByResType(int resType) {
  return resType == RES_POWER ? GetAccountData().GetInt64Param(Account::Power) : AccountData_GetResNumByType(resType);
}

TextBMFont CommUIFunc_GetMainMenuBarResNumUI(int resType) {
  Node parent = UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), kResources);
  for (const Place& place : kPlaces) {
    if (place.type != resType) continue;
    if (place.button) parent = UI_Find(parent, place.button);
    return UI_Find<TextBMFont>(parent, place.number);
  }
  return {};
}
