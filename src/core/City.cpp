/*
 * Answers questions about the player's city, marches and items. Apart from the home tile, kept in
 * two globals, it holds no state: the functions read the host's account data, its progs or the
 * game tables at each call. Building levels and existence both come from GetBuildingInfoByType,
 * and the number of free marches is the account's maximum minus the marches counted here.
 */
#include "core/City.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"

int g_MainMenuBar_HomePosX = -1, g_MainMenuBar_HomePosY = -1;

zgame::Tile GetHome() { return {g_MainMenuBar_HomePosX, g_MainMenuBar_HomePosY}; }
// The globals, the account parameters and the account's tile position must agree, so a move has to
// go through here; writing only the globals would leave the other two behind.
void SetHome(zgame::Tile tile) {
  zgame::CAccountData& account = GetAccountData();
  g_MainMenuBar_HomePosX = tile.x, g_MainMenuBar_HomePosY = tile.y;
  account.SetIntParam(Account::XPos, tile.x);
  account.SetIntParam(Account::YPos, tile.y);
  account.SetPlayerTilePos(tile.x, tile.y);
}

int GetSenateBuildLevel() { return GetBuildLevel(MainCity_Type_Senate); }
int Util_GetMainLevel() { return CheckMainCityBuildOK(MainCity_Type_Senate) ? GetSenateBuildLevel() : -1; }

int GetBuildLevel(int buildingType) {
  return GetAccountData().GetBuildingInfoByType(buildingType).GetSubParam().GetInt("Level");
}
int Util_getMainCityBuildingLvByType(int buildingType) { return GetBuildLevel(buildingType); }
bool CheckMainCityBuildOK(int buildingType) { return bool(GetAccountData().GetBuildingInfoByType(buildingType)); }

// A constant of 7 shows the resource from level 7 on. If the constant doesn't exist, the resource
// stays hidden at all levels.
bool GetSingleResourceShowFlag(std::string_view constant, int level) {
  const zgame::DataRow row = GetGameData(DataFileGdConst, constant);
  return row && row.GetInt("INT_value") <= level;
}
std::array<bool, 4> GetResourceShowFlag(int level) {
  return {true, GetSingleResourceShowFlag("WoodOpenLv", level), GetSingleResourceShowFlag("IronOpenLv", level),
          GetSingleResourceShowFlag("CoinOpenLv", level)};
}

bool HasTroopProgsBySoldierAttackType(int attackType) {
  return bool(GetProgManager().GetTroopProgDataByAttackerType(attackType));
}
bool IsWarriorBlocked(int armyType) { return !GetAccountData().GetSoldierGenInfo().HasSoldierGenInfo(armyType); }
int Util_GetMaxMarchProgCnt() { return GetAccountData().GetIntParam(Account::MaxMapTroopCount); }
int Util_GetCurrentScoutCnt() { return GetProgManager().GetProgDataCount(enProgType_ScoutMarch); }
int Hero_GetMarchedCount() {
  // With 5 marches, of which 1 is a scout and 1 is special, and 2 map groups, the result is 5 - 1
  // - 1 + 2 = 5.
  const auto count = [](int progType) { return GetProgManager().GetProgDataCount(progType); };
  return count(enProgType_March) - count(enProgType_ScoutMarch) - count(enProgType_SpecialMarch) +
         GetAccountData().GetMapGroupInfoLen();
}
int Hero_GetCanMarchCount() { return Util_GetMaxMarchProgCnt() - Hero_GetMarchedCount(); }
int64_t Util_GetItemCount(int itemId) { return GetAccountData().GetProItemAmountById(itemId); }
ItemList GetBag(int number) {
  ItemList bag;
  for (const auto& [item, count] : GetAccountData().GetProItems()) {
    // An item without a table row reads as subtype 0, so it can turn up only in GetBag(0). The bag
    // keeps the order of GetProItems.
    if (count > 0 && GetGameData(DataFileItem, item).GetInt("INT_SubType") == number) bag.push_back({item, count});
  }
  return bag;
}
