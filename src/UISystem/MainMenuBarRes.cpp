#include "UISystem/MainMenuBarRes.h"

#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"

using namespace MenuBar;

namespace {
Page Bar() { return UI_GetPageLayerByName("UI/ui_mainmenubar"); }

struct Place {
  int type, icon, number;  // 0: none
};
constexpr Place kPlaces[] = {
    {RES_FOOD, kFoodIcon, kFoodNumber},
    {RES_WOOD, kWoodIcon, kWoodNumber},
    {RES_IRON, kIronIcon, kIronNumber},
    {RES_COIN, kCoinIcon, kCoinNumber},
    {RES_DIAMOND, kDiamondIcon, kDiamondNumber},
    {RES_DOMINO, kDominoIcon, 0},
    {RES_EXP, kActionIcon, 0},
    {RES_POWER, kPowerIcon, kPowerNumber},
    {RES_ACTION, kActionIcon, kActionNumber},
    {RES_REBEL_POINT, 0, kRebelPointNumber},
};

Node Find(int resType, int Place::*part) {
  for (const Place& place : kPlaces) {
    if (place.type != resType || !(place.*part)) continue;
    return UI_Find(Bar(), place.*part);
  }
  return {};
}
}  // namespace

int64_t CommUIFunc_GetResNumByResType(int resType) {
  return resType == RES_POWER ? GetAccountData().GetInt64Param(Account::Power) : AccountData_GetResNumByType(resType);
}

Node CommUIFunc_GetMainMenuBarResIconUI(int resType) { return Find(resType, &Place::icon); }
TextBMFont CommUIFunc_GetMainMenuBarResNumUI(int resType) { return TextBMFont(Find(resType, &Place::number)); }
Point CommUIFunc_GetMainMenuResScreenPositionByResType(int resType) {
  return CommUIFunc_GetMainMenuBarResIconUI(resType).getWorldPosition();
}

void MenuButton_Show(int button, bool show) { UI_Find(Bar(), button).setVisible(show); }
void MenuButton_Mark(int button, bool red) { UI_Find(UI_Find(Bar(), button), "Red").setVisible(red); }
