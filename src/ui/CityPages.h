#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Smaller pages of single buildings and features.

// The hospital, where wounded troops are treated.
void Hospital_Repair_OpenRepairPage();
void Hospital_Repair_RepairNtfRefreshRes();
void Hospital_Repair_Close();
void Hospital_Repair_PerClear();

// The walls. Their endurance falls while the city burns.
int CityWall_Repair_CurMaxWallEndure();
void CityWall_Repair_RefreshPage();

// The trading post, which farmers work for.
void Trade_New_Hall_OpenPage();
bool Trade_New_Hall_HasFarmerToEmploy();
void Trade_New_Hall_PerClear();

// The diamond cave.
bool DiamondHole_IsShowBubble();
void DiamondHole_RefreshOtherInfo();
void DiamondHole_PerClear();

// VIP levels.
void Vip_OpenPage(int level);
int Vip_GetMaxVipLv();
void Vip_RefreshDiamond();
void Vip_PerClear();

// Resources sent to an ally, or to a building of an event.
void ResourceTransportOpenPage(int64_t userID, const std::string& name, int x, int y, int icon);
void ResourceTransportOpenPageForEventTransport(int configID, const std::string& name, const std::string& icon,
                                                const std::vector<int>& hiddenTypes, int x, int y);
void ResourceTransport_RefreshPageNtf();

// Moves to another server.
int Immigrant_GetLastImmigrantType();  // the event in force: SOLO_EVENT_IMMIGRATION_A or _B; 0 for none
int64_t Immigrant_GetCurServerLimitPower(int serverID);
void Immigrant_CloseImmigrantRequestPage();

// A box whose contents come day by day.
struct SignBoxReward {
  int Id = 0, ItemId = 0;
  int64_t ItemCnt = 0;
  bool Status = false;
};
void SigninBox_OpenPreviewPage(const std::vector<SignBoxReward>& rewards, int itemID);
void SigninBox_SetBoxItemID(int itemID);

void MapSearchPage_OpenPage();
void ChooseNetWork_TryToGetTcpConnectStatus();  // tests the connections; the player chooses one
void UI_Touch_OpenPage();  // shows where the player touches

void CityPages_Load();
