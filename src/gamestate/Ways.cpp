/*
 * Leads the player from any scene to a building's menu, to the page for building it, or to the
 * alliance. Building requests pass through GoIntoCity, which acts at once or leaves the action for
 * the arrival in the city. Util_FocusMCBuildMenu and GoToBuild call each other, stepping from a
 * building that can't be built yet to the one required first.
 */
#include "gamestate/Ways.h"

#include "Cinematic/Focus.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "actor/BuildLink.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/MainCityState.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "login/UserInfo.h"
#include "outside/BuildingFunc.h"
#include "outside/BuildingLvup.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"
#include "protobuf/login.pb.h"

void GoIntoCity(Action action) {
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) return action();
  MainMenuBar_SwitchToMCState();
  gamestate_maincitystate_SetEnterFunc(std::move(action));
}

void FindAlliance() {
  WaitingConnnect_Start();  // the handler of the response closes the spinner
  Packet_Cmd(ALLIANCE_LIST_REQ);
}

void GoToAlliance() {
  if (g_SimpleAllianceInfo->allianceid() <= 0) return FindAlliance();
  WaitingConnnect_Start();
  Union_MemberReq();
}

void Util_FocusMCBuildMenu(int buildingType, int highlightedButton) {
  // Captures by value, because the action may run after this function has returned.
  GoIntoCity([=] {
    // The city shows neither the building nor a free site for it.
    if (!GetActorManager().FindMainCityBuildingByType(buildingType)) {
      // GoToBuild repeats this check with the same result, so it moves on to the required building
      // and doesn't call back with this one.
      const bool isNext = MainCityBuilding_CanBuildOrLvup(buildingType).can;
      return isNext ? BuildingLvup_OpenLvupPage(buildingType) : GoToBuild(buildingType, highlightedButton);
    }
    UI_CloseAllPageLayerByZOrder();  // the pages would cover the city
    BuildingFunc_Menu_SetNeedFocusMenuType(highlightedButton);
    Cinematic_FocusCityBuilding(buildingType);
  });
}

void GoToBuild(int buildingType, int highlightedButton) {
  const CanBuild check = MainCityBuilding_CanBuildOrLvup(buildingType);
  if (check.can) return Util_FocusMCBuildMenu(buildingType, highlightedButton);
  // Type 0 names no building to do first, so nothing happens.
  if (check.next.type == 0) return;
  TipsManager_ShowTips(GameTextStringReplaceTab(GetGameTextChar("LC_ALERT_prev_building_check_err_name"),
                                                {CommUIFunc_GetCityBuildingNameByType(buildingType),
                                                 CommUIFunc_GetCityBuildingNameByType(check.next.type)}),
                       2);
  // The requested button was meant for the other building. This one has to be built or upgraded
  // first.
  Util_FocusMCBuildMenu(check.next.type, kUpgradeButton);
}
