#include "Cinematic/GuideCommands.h"

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "SceneMap/tile/MapTarget.h"
#include "UISystem/Attention.h"
#include "UISystem/UIManager.h"
#include "actor/FloatLayer.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/SoldierCamp.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/TrainPage.h"

namespace {
zgame::CMainCityBuilding Building(int type) { return GetActorManager().FindMainCityBuildingByType(type); }

constexpr int64_t kIdleMilliseconds = 3000;
constexpr int kMaxCameraMoves = 5;           // per building, until the player leaves the city
constexpr int kMenuRing = 64, kBuild = 309;  // control tags in a building's menu

struct State {
  int64_t m_lastActive = 0;          // device time when the player last did something in the city or was elsewhere
  std::map<int, int> m_cameraMoves;  // by building type
} state;

// Returns whether the work that belongs to the button still exists: the construction, or the training until its soldiers are
// collected.
bool IsAtWork(const zgame::CMainCityBuilding& building, int floatType) {
  if (floatType == enMainCityTopFloatFinish)
    return bool(GetProgManager().GetProgData(enProgType_Build, building.GetUniID()));
  const int soldiers = SoldierCamp_Train_GetAttackTypeByBuildingType(building.GetBuildType());
  return bool(GetProgManager().GetTroopProgDataByAttackerType(soldiers));
}

// Returns whether the camera may move to the building now, and counts the move. The player must have been idle in the city
// for 3 s. After five moves to the same building, the guide doesn't try again until the player comes back to the city.
bool AllowCameraMoveTo(int buildingType) {
  const int64_t now = GetGameLogicManager().GetTimeInMilliseconds();
  const bool isInCity = GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity;
  if (!isInCity) state.m_cameraMoves.clear();
  if (!isInCity || !zgame::Screen_IsAtHand(zgame::Screen_GetMapNode()) ||
      zgame::CZGUtils::GetCurrentControlPanel().isVisible() || GetGameLogicManager().GetCurGameMapLevel().IsCameraMoving())
    state.m_lastActive = now;
  if (now - state.m_lastActive < kIdleMilliseconds || !Building(buildingType) ||
      state.m_cameraMoves[buildingType] == kMaxCameraMoves)
    return false;
  state.m_lastActive = now;
  ++state.m_cameraMoves[buildingType];
  return true;
}
bool IsMenuOf(int buildingType) {
  const Node menu = zgame::CZGUtils::GetCurrentControlPanel();
  return menu.isVisible() && UI_Find(menu, "Back").getIntUserData() == buildingType;
}

// Points at a button in the open menu. Replaces the highlight of another hint.
bool PointAtMenu(const GuideControl& control) {
  const Node button = Cinematic_Guide_Find(control);
  button.removeChildByTag(kFocusRing);
  return Cinematic_Guide_PointAt(button, kPointWithFinger);
}

Point MiddleOf(const ScreenRect& area) {
  return {area.corner.x + area.size.width / 2, area.corner.y + area.size.height / 2};
}
bool IsInView(const ScreenRect& area) {
  const Size screen = zgame::Screen_GetVisibleSize();
  return area.corner.x >= 0 && area.corner.y >= 0 && area.corner.x + area.size.width <= screen.width &&
         area.corner.y + area.size.height <= screen.height;
}

Node FloatButton(const Node& layer, int floatType) {
  switch (floatType) {
    case enMainCityTopFloatFinish: return UI_Find(layer, kFinishPanel);
    case enMainCityTopFloatAllianceHelp: return UI_Find(layer, kHelpPanel);
    case enMainCityTopFloatFunction: return UI_Find(UI_Find(layer, kFunctionPanel), kBubbleButton);
    default: return layer;
  }
}
}  // namespace

namespace cinematic {

bool Ask::Run() const {
  if (answered.Run()) {
    Cinematic_Guide_Unlock(false);
    return true;
  }
  const bool isRunning = Gamelogic_IsGuideRunning();
  // The game may need a moment to react to the tap.
  if (Cinematic_Guide_AsksForTouch() || (isRunning && Cinematic_Guide_IsFollowed())) return false;
  Cinematic_Guide_Unlock(false);
  const bool isPointing = points.Run() && Cinematic_Guide_AsksForTouch();
  // If the control isn't visible, the screen stays unlocked.
  if (isPointing && isRunning && taps > 0) Cinematic_Guide_LockRect(false, {.taps = taps});
  return false;
}

bool FocusPageControl::Run() const {
  const bool known =
      (focusType >= kPointWithRing && focusType <= kPointWithFingerAndRing) || focusType == kPointWithSlidingFinger;
  return Cinematic_Guide_PointAt(Cinematic_Guide_Find(control), known ? focusType : kPointWithRing);
}

bool FocusListControl::Run() const {
  const Node found = Cinematic_Guide_Find(control);
  if (!found) return false;
  GuideControl list = control;
  list.row = -1;
  ListView(Cinematic_Guide_Find(list)).scrollToShow(found);
  return Cinematic_Guide_PointAt(
      found, focusType == kPointWithFinger || focusType == kPointWithSlidingFinger ? focusType : kPointWithRing);
}

bool FocusCityBuildingPageControl::Run() const {
  if (IsMenuOf(buildingType)) return PointAtMenu(control);
  Util_SetTouchEnable();  // the player can use the city until the menu is open
  if (AllowCameraMoveTo(buildingType)) Cinematic_FocusCityBuilding(buildingType);
  return false;
}
bool FocusMapBuildingPageControl::Run() const { return WildMap_GetCurrSelectedMapActor() && PointAtMenu(control); }

bool FocusBuildFloatButton::Run() const {
  const zgame::CMainCityBuilding building = Building(buildingType);
  if (!IsAtWork(building, floatType)) return true;  // the player was faster than the guide
  if (!building.GetTopFloatState(floatType)) return false;
  const Node layer = building.GetTopFloatLayerNode();
  const ScreenRect area = Cinematic_Guide_GetRealScreenRect(layer);
  if (IsInView(area)) return Cinematic_Guide_PointAt(FloatButton(layer, floatType), kPointWithFingerAndRing);
  if (AllowCameraMoveTo(buildingType)) GetGameLogicManager().GetCurGameMapLevel().LookAt(MiddleOf(area));
  return false;
}

bool FocusMapBuilding::Run() const {
  constexpr Point kMiddle{0, 20};  // the middle of an object, relative to its tile
  const Node map = GetGameLogicManager().GetCurGameMapLevel().GetRootNode();
  Cinematic_Guide_ShowFocus(map.convertToWorldSpace(zgame::GetMapPosByTilePos(x, y) + kMiddle));
  return true;
}

bool UnFocusPageControl::Run() const {
  Cinematic_Guide_ClearTouchCloseFocusPage();
  return true;
}

bool FocusCityBuilding::Run() const {
  if (!Cinematic_FocusCityBuilding(buildingType)) return false;
  for (const char* page : {"UI/Titan_Tasks", "UI/Event_TitanTurntable"}) UI_ClosePageLayerByName(page);
  return true;
}
bool FocusCityBuildingOnly::Run() const { return Cinematic_FocusCityBuildingOnly(buildingType); }
bool FocusCityPos::Run() const {
  return Cinematic_FocusCityPos(position, [] { Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_CameraMoveEnd); });
}

bool LockFocusControl::Run() const { return Cinematic_Guide_LockRect(false, lock); }
bool UnLockFocusControl::Run() const {
  Cinematic_Guide_Unlock(false);
  return true;
}
bool LockScreen::Run() const { return Cinematic_Guide_LockRect(true, lock); }
bool UnLockScreen::Run() const {
  Cinematic_Guide_Unlock(true);
  return true;
}

bool WaitingForBuildFloatButtonShow::Run() const {
  const zgame::CMainCityBuilding building = Building(buildingType);
  return !IsAtWork(building, floatType) || building.GetTopFloatState(floatType);
}
bool WaitingForBuildWorkEnd::Run() const { return !IsAtWork(Building(buildingType), floatType); }

// If the player hasn't started to build it yet, points at the button for that.
bool WaitingForMCBuildingCreateOK::Run() const {
  if (Building(buildingType) && GetBuildLevel(buildingType) > 0) return true;
  Util_SetTouchEnable();
  if (!GetAccountData().GetBuildingInfoByType(buildingType) && !Cinematic_Guide_AsksForTouch())
    FocusCityBuildingPageControl{buildingType, {.path = {kMenuRing, kBuild}}}.Run();
  return false;
}

bool SignPageAsGuide::Run() const {
  if (page == "UI/SoldierCamp_Train") SoldierCamp_SetOpenForGuide(true);
  return true;
}

bool LockPageListSlide::Run() const {
  const ScrollView view(Cinematic_Guide_Find(list));
  view.setDirection(zgame::ScrollDirection::None);
  return bool(view);
}

bool SetWidgetTouchEnable::Run() const {
  const Node found = Cinematic_Guide_Find(control);
  found.setTouchEnabled(touchEnable);
  return bool(found);
}

}  // namespace cinematic

MODULE(Features, GuideCommands) {
  using namespace cinematic;
  state = {};
  SCRIPT_COMMAND(FocusPageControl);
  SCRIPT_COMMAND(FocusListControl);
  SCRIPT_COMMAND(FocusCityBuildingPageControl);
  SCRIPT_COMMAND(FocusMapBuildingPageControl);
  SCRIPT_COMMAND(FocusBuildFloatButton);
  SCRIPT_COMMAND(FocusMapBuilding);
  SCRIPT_COMMAND(UnFocusPageControl);
  SCRIPT_COMMAND(FocusCityBuilding);
  SCRIPT_COMMAND(FocusCityBuildingOnly);
  SCRIPT_COMMAND(FocusCityPos);
  SCRIPT_COMMAND(LockFocusControl);
  SCRIPT_COMMAND(UnLockFocusControl);
  SCRIPT_COMMAND(LockScreen);
  SCRIPT_COMMAND(UnLockScreen);
  SCRIPT_COMMAND(WaitingForBuildFloatButtonShow);
  SCRIPT_COMMAND(WaitingForBuildWorkEnd);
  SCRIPT_COMMAND(WaitingForMCBuildingCreateOK);
  SCRIPT_COMMAND(SignPageAsGuide);
  SCRIPT_COMMAND(LockPageListSlide);
  SCRIPT_COMMAND(SetWidgetTouchEnable);
}
