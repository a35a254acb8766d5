/*
 * Shows and hides the function bubble above a city building, and holds the actions that such
 * bubbles can run. Harvest_Res_OpenPage sets the picture and the action, then switches on the
 * building's function float; Harvest_CloseTopFLoatLayer switches it off. Most actions just pass
 * the tap on to the page or request of their feature.
 */
#include "outside/Harvest.h"

#include "Enum/MainCity.h"
#include "Milestone/Milestone.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/Tips.h"
#include "UISystem/Widgets.h"
#include "actor/BuildingFloat.h"
#include "actor/FloatLayer.h"
#include "event/gifts/Knife.h"
#include "event/gifts/OnLinePacket.h"
#include "event/quests/Barbarian.h"
#include "generalbattle/Chapter.h"
#include "outside/Hospital.h"
#include "outside/MainMenuBar.h"
#include "outside/Task.h"
#include "outside/Temple.h"
#include "outside/Trade.h"
#include "outside/TrainPage.h"
#include "shopbag/Shop.h"

using zgame::CMainCityBuilding;

std::map<int, int64_t> g_Harvest_Res_PerNum;

void Harvest_Res_OpenPage(CMainCityBuilding building, const std::string& icon, Action tap, bool) {
  const Node layer = FloatLayer_Get(building).node;
  // A building without a floating layer gets no bubble, and its state stays unchanged.
  if (!layer) return;
  Button bubble = UI_GetButton(UI_GetNode(layer, kFunctionPanel), kBubbleButton);
  bubble.loadTextureNormal(icon);
  bubble.addTouchEventListener([tap = std::move(tap)] { tap(); });
  // The state is set before the refresh, so that the refresh works with the new one.
  building.SetTopFloatState(enMainCityTopFloatFunction, true);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
}

void Harvest_CloseTopFLoatLayer(CMainCityBuilding building) {
  // If the bubble is already off, there is nothing to refresh.
  if (!building.GetTopFloatState(enMainCityTopFloatFunction)) return;
  building.SetTopFloatState(enMainCityTopFloatFunction, false);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
}

void Harvest_Res_EventOpenGetTroop() { SoldierCamp_Train_Collect(); }
void Harvest_Res_EventOpenTrade() { Trade_New_Hall_OpenPage(); }
void Harvest_Res_EventOpenHospital() { Hospital_Repair_OpenRepairPage(); }
void Harvest_Res_EventOpenBarbarian() { Barbarian_Open(); }
void Harvest_Res_EventOpenGodBlood() { NotAvailable(__func__); }
void Harvest_Res_EventOpenBillBoard() {
  // Without a recommended task and without chapter details there is nothing to show, so the player
  // gets a tip instead of the page.
  if (!MainMenuBar_GetRecommandTaskID() && !Task_Detail_GetChapterDetail()) return Tip("LC_BUILD_Menu_Nothing");
  Task_Detail_OpenSwitchDetailPage();
}
void Harvest_Res_EventOpenMilestone() { Milestone_RequestInfo(); }
void Harvest_Res_EventOpenHole() { OnLinePacket_SendMsg(); }
void Harvest_Res_EventOpenDungeon() { generalbattle_tryOpenChapterPage(); }
void Harvest_Res_EventOpenDockShop() { Shop_Open(); }
void Harvest_Res_EventOpenKnife() { Knife_OpenCheck(); }
void Harvest_Res_EventOpenTemple() { Temple_Believe_OpenTalentPage(); }
void Harvest_Res_EventOpenWallRepair() { NotAvailable(__func__); }
void Harvest_Res_EventOpenDiamondCave() { NotAvailable(__func__); }
