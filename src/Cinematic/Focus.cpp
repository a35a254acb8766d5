#include "Cinematic/Focus.h"

#include "Cinematic/Guide.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "gamestate/LogoutCleanup.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "ui/BuildingFunc.h"

using zgame::CMainCityBuilding;

namespace {
constexpr double kZoom = 0.89, kSeconds = 0.6;

bool Focus(int buildingType, void (*atEnd)(const CMainCityBuilding&)) {
  const CMainCityBuilding building = GetActorManager().FindMainCityBuildingByType(buildingType);
  const zgame::BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByPosId(building.GetBuildPosId());
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_MainCity || !building || !place) return false;
  zgame::CZGUtils::FocusDestinationToScreenCenter(place.GetPosition(), kZoom, kSeconds,
                                                  [building, atEnd] { atEnd(building); });
  return true;
}
}  // namespace

// What draws the focus belongs to the tutorial, which isn't there yet.
bool Cinematic_Guide_FocusControl(const zgame::Node& control, const GuideFocus&) {
  if (control) zgame::Note("Cinematic_Guide_FocusControl " + std::to_string(control.getTag()));
  return static_cast<bool>(control);
}

void Cinematic_Guide_ClearTouchCloseFocusPage() { UI_GetPageLayerByName("UI/ui_guide_Focus").setVisible(false); }

bool Cinematic_FocusCityBuilding(int buildingType) {
  return Focus(buildingType,
               [](const CMainCityBuilding& building) { Event_ScaleEndOpenBuildMenu(building.GetBuildPosId()); });
}

bool Cinematic_FocusCityBuildingOnly(int buildingType) {
  return Focus(buildingType, [](const CMainCityBuilding& building) {
    Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_FocusBuildingFinish);
    Cinematic_Guide_FocusControl(building.GetTouchWidget(), {.onControl = true});
  });
}

void Focus_Load() { Logout_OnCleanUp(LogoutPlace::Cinematic_Guide_FocusPage, Cinematic_Guide_ClearTouchCloseFocusPage); }
