/*
 * Answers the calls that other code makes to the pages of single buildings and features. Most
 * openers pass their own name to NotAvailable, refreshes and clears pass theirs to Note, and
 * several questions have a fixed answer of false or 0. Real data comes from the account for the
 * wall's endurance and from the VIP table for the highest level. The preview of a box goes out
 * through the award box, and CityPages_Load ties the clears to logout.
 */
#include "ui/CityPages.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "UISystem/AwardBox.h"
#include "core/Host.h"
#include "core/Text.h"
#include "gamestate/DeviceEvents.h"
#include "gamestate/LogoutCleanup.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "ui/NotAvailable.h"

using zgame::Note;

void Hospital_Repair_OpenRepairPage() { NotAvailable(__func__); }
void Hospital_Repair_RepairNtfRefreshRes() { Note(__func__); }
void Hospital_Repair_Close() { Note(__func__); }
void Hospital_Repair_PerClear() { Note(__func__); }

int CityWall_Repair_CurMaxWallEndure() { return GetAccountData().GetIntParam(Account::CityEndureMax); }
void CityWall_Repair_RefreshPage() { Note(__func__); }

void Trade_New_Hall_OpenPage() { NotAvailable(__func__); }
bool Trade_New_Hall_HasFarmerToEmploy() { return false; }
void Trade_New_Hall_PerClear() { Note(__func__); }

bool DiamondHole_IsShowBubble() { return false; }
void DiamondHole_RefreshOtherInfo() { Note(__func__); }
void DiamondHole_PerClear() { Note(__func__); }

void Vip_OpenPage(int) { NotAvailable(__func__); }
// Takes the level from the last row, so the table must have at least one row and list its levels
// upwards: with 16 rows it reads the row at index 15.
int Vip_GetMaxVipLv() {
  const zgame::CDataManager& data = GetDataManager();
  return data.GetGameDataByIndex(DataFileVIP, data.GetDataSize(DataFileVIP) - 1).GetInt("Level");
}
void Vip_RefreshDiamond() { Note(__func__); }
void Vip_PerClear() { Note(__func__); }

void ResourceTransportOpenPage(int64_t, const std::string&, int, int, int) { NotAvailable(__func__); }
void ResourceTransportOpenPageForEventTransport(int, const std::string&, const std::string&, const std::vector<int>&,
                                                int, int) {
  NotAvailable(__func__);
}
void ResourceTransport_RefreshPageNtf() { Note(__func__); }

int Immigrant_GetLastImmigrantType() { return 0; }
int64_t Immigrant_GetCurServerLimitPower(int) { return 0; }
void Immigrant_CloseImmigrantRequestPage() { Note(__func__); }

// Each reward becomes an item of ID and count in the same order; Id and Status play no part. The
// title is the text that the row of itemID names under STR_LC_T.
void SigninBox_OpenPreviewPage(const std::vector<SignBoxReward>& rewards, int itemID) {
  ItemList items;
  for (const SignBoxReward& reward : rewards) items.push_back({reward.ItemId, reward.ItemCnt});
  Event_OpenAwardBoxByID(items, GetGameTextChar(GetGameData(DataFileItem, itemID).GetChar("STR_LC_T")), "");
}
void SigninBox_SetBoxItemID(int) { Note(__func__); }

void MapSearchPage_OpenPage() { NotAvailable(__func__); }
// The game server has one address, so that the way to it is tried anew.
void ChooseNetWork_TryToGetTcpConnectStatus() { Gamelogic_QuickReconnect(); }
void UI_Touch_OpenPage() { Note(__func__); }

void CityPages_Load() {
  // Each clear has a LogoutPlace of its own, so a further page that must forget something at
  // logout needs its own line here.
  Logout_OnCleanUp(LogoutPlace::Hospital_Repair, Hospital_Repair_PerClear);
  Logout_OnCleanUp(LogoutPlace::Trade_New_Hall, Trade_New_Hall_PerClear);
  Logout_OnCleanUp(LogoutPlace::DiamondHole, DiamondHole_PerClear);
  Logout_OnCleanUp(LogoutPlace::Vip, Vip_PerClear);
  OnClosedByBackKey("UI/Hospital_Repair", Hospital_Repair_Close);
}
