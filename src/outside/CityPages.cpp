#include "outside/CityPages.h"

#include "Enum/AccountKey.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "actor/Bubbles.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "outside/Harvest.h"

using zgame::Note;

int CityWall_Repair_CurMaxWallEndure() { return GetAccountData().GetIntParam(Account::CityEndureMax); }
bool CityWall_IsDamaged() { return GetAccountData().GetIntParam(Account::CityEndure) < CityWall_Repair_CurMaxWallEndure(); }
void CityWall_Repair_RefreshPage() { Note(__func__); }

bool DiamondHole_IsShowBubble() { return false; }
void DiamondHole_RefreshOtherInfo() { Note(__func__); }
void DiamondHole_PerClear() { Note(__func__); }

MODULE(Pages, CityPages) {
  Bubble_On(MainCity_Type_Walls, {.icon = "ui_button_repair.png",
                                  .tap = Harvest_Res_EventOpenWallRepair,
                                  .when = [] { return CityWall_IsDamaged() && !UI_HasPageLayer("UI/CityWall_Repair"); },
                                  .unbuilt = true});
  Bubble_On(
      MainCity_Type_DiamondHole,
      {.icon = "ui_button_Bubble_Diamond.png", .tap = Harvest_Res_EventOpenDiamondCave, .when = DiamondHole_IsShowBubble});
}
