// Shows the temporary bonuses of the city. For the shield the server sends the end, for the protection against scouts only
// whether it is active.
#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "UISystem/MapLookups.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "outside/MainMenuBar.h"

namespace {
constexpr char kPage[] = "UI/City_Boosts";
constexpr int kShield = 1, kVeil = 2, kBlinkSeconds = 600;

zgame::DataRow RowOf(int boost) { return GetGameData(DataFileBuffShow, boost, 0); }

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  ListView list = UI_GetListView(page, "Boosts");
  list.removeAllItems();
  for (const BuffInfo& boost : MainMenuBar_GetBuffListInfo()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Boost"));
    UI_GetImageView(row, "Icon").loadTexture(boost.icon);
    UI_ShowPeriod(row, 0, boost.endTime, RowOf(boost.BuffType).GetChar("STR_Title"), Paint);
    Show(row, "TimeLeft", boost.endTime > 0);
  }
  Show(page, "None", list.getItemsCount() == 0);
}
}  // namespace

std::vector<BuffInfo> MainMenuBar_GetBuffListInfo() {
  std::vector<BuffInfo> boosts;
  const int64_t end = GetAccountData().GetInt64Param(Account::ShieldEnd);
  if (end > GetCurrServerTime())
    boosts.push_back(
        {.BuffType = kShield, .icon = RowOf(kShield).GetChar("STR_Icon"), .endTime = end, .blinkSeconds = kBlinkSeconds});
  if (CommUIFunc_IsCityStatusOpened(CITY_STATUS_ANTISCOUT))
    boosts.push_back({.BuffType = kVeil, .icon = RowOf(kVeil).GetChar("STR_Icon")});
  return boosts;
}
std::vector<BuffInfo> MainMenuBar_GetGoldenAgeBuffList() { return {}; }
bool MainMenuBarFunc_HasBattleFever() { return false; }

// The game calls these functions before the player uses an item, because a new bonus replaces an active one of the same
// type.
bool MainMenuBar_CheckBuffIsActivatedByItemID(int) { return false; }
bool MainMenuBar_CheckBuffIsConflictedByItemID(int itemID) {
  const int kind = GetGameData(DataFileItem, itemID).GetInt("INT_BuffType");
  return std::ranges::any_of(MainMenuBar_GetBuffListInfo(), [=](const BuffInfo& boost) { return boost.BuffType == kind; });
}

void MainMenuBar_OpenBuildingBuffList() {
  const Page page = UI_OpenAnew(kPage, "LC_BUILD_Menu_Buffs");
  Say(page, "None", "LC_BUFF_None");
  Paint();
}
