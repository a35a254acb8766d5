/*
 * Finds the controls of the main menu bar by their tags and reads the player's amounts of
 * resources. FindControl takes the tag from a table of resource types and searches the bar anew at
 * each call, so no control is stored here while the bar closes and opens.
 */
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

struct ResourceControls {
  int type, icon, number;  // the controls' tags; 0 for none
};
// Two types can share a control: RES_EXP uses the icon of RES_ACTION but has no number.
constexpr ResourceControls kResourceControls[] = {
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

// The member pointer selects the icon or the number, so both share one search. A tag of 0 counts
// as no match: RES_DOMINO has an icon, but a search for its number returns an empty node.
Node FindControl(int resType, int ResourceControls::*part) {
  for (const ResourceControls& controls : kResourceControls) {
    if (controls.type != resType || !(controls.*part)) continue;
    return UI_Find(Bar(), controls.*part);
  }
  return {};
}
}  // namespace

int64_t CommUIFunc_GetResNumByResType(int resType) {
  // Power is a parameter of the account, so it is read separately from the other resources.
  return resType == RES_POWER ? GetAccountData().GetInt64Param(Account::Power) : AccountData_GetResNumByType(resType);
}

Node CommUIFunc_GetMainMenuBarResIconUI(int resType) { return FindControl(resType, &ResourceControls::icon); }
TextBMFont CommUIFunc_GetMainMenuBarResNumUI(int resType) {
  return TextBMFont(FindControl(resType, &ResourceControls::number));
}
Point CommUIFunc_GetMainMenuResScreenPositionByResType(int resType) {
  return CommUIFunc_GetMainMenuBarResIconUI(resType).getWorldPosition();
}

void MenuButton_Show(int button, bool show) { UI_Find(Bar(), button).setVisible(show); }
void MenuButton_Mark(int button, bool red) { UI_Find(UI_Find(Bar(), button), "Red").setVisible(red); }
