/*
 * Computes what attacks on monsters cost in spear points, checks whether the player can pay, and
 * updates the display when the points change. Both cost functions go through Cost, which applies
 * the account's discount and rounds up. The amounts are read from the account data at each call,
 * so nothing is cached here. RebelPoints_Suffice only checks and offers a way to get more; it
 * deducts nothing.
 */
#include "SceneMap/tile/RebelPoints.h"

#include <cmath>

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Changed.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "outside/Material.h"

namespace {
// The factor multiplies the cost, so 0.8 turns 25 into 20. A factor of 0 or less means no
// discount; otherwise attacks would be free.
int Cost(const zgame::DataRow& monster, bool bonusCounts) {
  const double factor = ZGRounding(GetAccountData().GetFloatParam(Account::RebelCostDecrease), 6);
  const double cost = monster.GetInt("CostReBelPoint") * (bonusCounts && factor > 0 ? factor : 1);
  return static_cast<int>(std::ceil(ZGRounding(cost, 6)));  // without rounding, 25 * 0.28 would become 8
}
}  // namespace

// Monsters whose CostEffect is 1 keep their full cost. An unknown monster gets a cost meant to be
// beyond what a player has.
int WorldMap_XerxesRPValue(int monsterId) {
  constexpr int kBeyondReach = 99999;
  const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, monsterId);
  return monster ? Cost(monster, monster.GetInt("CostEffect") != 1) : kBeyondReach;
}
// Applies the discount whatever CostEffect says, unlike WorldMap_XerxesRPValue.
int RebelPoints_CostOfHunt(int monsterId) { return Cost(GetGameData(DataFileTypePVEEnemy, monsterId), true); }

double WorldMap_XerxesMaxRPValue() {
  return GetConstInt("REBEL_POINT_RECOVER_MAX") + GetAccountData().GetFloatParam(Account::RebelPointMaxPlus);
}
std::string RebelPoints_Text() {
  return std::to_string(AccountData_GetResNumByType(RES_REBEL_POINT)) + "/" +
         std::to_string(AccountData_GetMaxResRebelPoint());
}

// Having exactly the cost is enough.
bool RebelPoints_Suffice(int cost) {
  if (AccountData_GetResNumByType(RES_REBEL_POINT) >= cost) return true;
  MessageBox_CreateOne(GetGameTextChar("LC_ALERT_Rebel_Point_limit"), GetGameTextChar("LC_COMMON_Warning"),
                       GetGameTextChar("LC_COMMON_Ok"), worldmap_openRebelActionPointBuyPage);
  return false;
}
void worldmap_openRebelActionPointBuyPage() { Material_SingleMain_ResItem(RES_REBEL_POINT); }

// Refreshes the spear points on the older pages of monsters and bosses, which are external pages.
static void RefreshExternalPages() {
  const Node monster = UI_Find(UI_GetPageLayerByName("UI/ui_attack_monster"), 49);
  UI_Find<Text>(monster, 1444).setString(RebelPoints_Text());
  UI_Find<Text>(UI_GetPageLayerByName("UI/Ui_attack_boss"), 239).setString(RebelPoints_Text());
}

// A gain refreshes the displays without a tip. A negative number brings its own sign, so spending
// 25 shows "-25" after the name.
void worldmap_RebelPointChgRefresh(int change) {
  if (!change) return;
  Resources_Changed();
  RefreshExternalPages();
  if (change < 0) TipsManager_ShowTips(GetGameTextChar("LC_STORE_ITM_RSS_REBEL_POINT") + std::to_string(change));
}
