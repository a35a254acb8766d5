/*
 * Applies a server message with new resource amounts and refreshes what shows them. The handler
 * first saves the old amounts of the resources on the menu bar in g_Harvest_Res_PerNum, then
 * writes the new ones to the account, so that the difference between the two is the gain. The
 * gains decide which numbers are animated and which views are refreshed, so the order save, write,
 * compare must stay.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "SceneMap/tile/RebelPoints.h"
#include "UISystem/Changed.h"
#include "UISystem/MainMenuBarRes.h"
#include "actor/ProgressBars.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "outside/Harvest.h"
#include "outside/Hospital.h"
#include "outside/Library.h"
#include "outside/MainMenuBar.h"
#include "outside/TrainPage.h"
#include "protobuf/account.pb.h"

namespace {
constexpr int kFromItem = 1;  // the resources come from an item

// Animates the number in the main menu bar.
void CountTo(int resource) {
  if (resource == RES_ACTION) MainMenuBar_RefreshActionPointLastUpdateTime();
  if (resource == RES_REBEL_POINT) MainMenuBar_RefreshWarSpearLastUpdateTime();
  MainCityBuilding_RunMainMenuBarResIconAction(resource);
  if (resource == RES_ACTION || resource == RES_REBEL_POINT) MainMenuBar_UpdateActionPointWarSpearStatus();
}
}  // namespace

void CommMsg_OnNewResNtf(const protocol::SyncResourceInfo& changes) {
  constexpr int kOnMenuBar[] = {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN, RES_DIAMOND, RES_ACTION, RES_REBEL_POINT};
  // Must run before the new amounts are written. Saved later, an old amount would equal the new
  // one and the gain would be 0.
  for (const int resource : kOnMenuBar) g_Harvest_Res_PerNum[resource] = CommUIFunc_GetResNumByResType(resource);

  for (const protocol::SimpleRes& resource : changes.list()) AccountData_SetResNumByType(resource.type(), resource.amount());

  const auto gain = [](int resource) { return AccountData_GetResNumByType(resource) - g_Harvest_Res_PerNum[resource]; };
  for (const int resource : kOnMenuBar) {
    // A loss counts too: food going from 800 to 500 gives -300 and is animated.
    if (gain(resource) != 0) CountTo(resource);
  }
  // Here a loss is left out: going from 20 to 25 shows 5 at the building, going from 25 to 20
  // shows nothing.
  if (gain(RES_ACTION) > 0)
    GetActorManager()
        .FindMainCityBuildingByType(MainCity_Type_Dungeon)
        .ShowNumberWithAction(gain(RES_ACTION), "ActionPoint");
  if (changes.reason() == kFromItem) {
    SoldierCamp_Train_ResetPage(false);
    Hospital_Repair_RepairNtfRefreshRes();
    GodBloodAltar_RefreshCreateEquipPage();
  }
  const int rebelPoints = static_cast<int>(gain(RES_REBEL_POINT));
  // A loss takes this branch as well: going from 10 to 7 passes -3.
  if (rebelPoints) worldmap_RebelPointChgRefresh(rebelPoints);  // this calls Resources_Changed, too
  else Resources_Changed();
}

MODULE(Messages, CommMsg_Resources) { HANDLE(SYNC_RES_NTF, CommMsg_OnNewResNtf); }
