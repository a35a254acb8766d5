#include "Cinematic/Focus.h"

#include "Cinematic/Guide.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "host/Actions.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/BuildingFunc.h"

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

// ---- The pointing finger, on a page of its own or on the control itself

namespace {
constexpr char kFocusPage[] = "UI/ui_guide_Focus";
constexpr int kOnTop = 9999;
constexpr std::pair<const char*, int> kRings[] = {{"UI_yindaoquan.bin", 999}, {"UI_yindaoquan_2.bin", 9999}};

void ShowFinger(const Page& page, Point onPage, Point onScreen) {
  Node finger = UI_GetNode(page, "Finger");
  finger.setPosition(onPage);
  const bool upperHalf = onScreen.y > zgame::Screen_GetVisibleSize().height / 2;
  Show(finger, "FromBelow", upperHalf);
  Show(finger, "FromAbove", !upperHalf);
  zgame::Particle(finger.getChildByTag(kRings[0].second)).Play();
}

void AddRings(const Page& page) {
  const Node finger = UI_GetNode(page, "Finger");
  for (const auto& [file, tag] : kRings) finger.addChild(GetParticleManager().CreateParticleEffect(file), -1, tag);
  zgame::PlayTimeline(page, true);
}

void PointOnPage(Point center, bool closeWhenTouched) {
  const Page page = Cinematic_Guide_GetTouchCloseFocusPage(enZorderUI);
  page.setVisible(true);
  ShowFinger(page, center, center);
  Button close = UI_GetButton(page, "Close");  // the touch also reaches what the finger points at
  close.setVisible(closeWhenTouched);
  close.setSwallowTouches(false);
  close.addTouchBeganListener(Cinematic_Guide_ClearTouchCloseFocusPage);
}

// Gone with the first touch of the control.
void PointOnControl(Node control, Point center) {
  if (UI_Find(control, kFocusRing)) return;
  const Page focus = UI_CreatePageLayer(kFocusPage, false);
  AddRings(focus);
  Show(focus, "Close", false);
  ShowFinger(focus, {}, center);
  control.addChild(focus, kOnTop, kFocusRing);
  Node(focus).setPosition(control.getContentSize().width / 2, control.getContentSize().height / 2);
}
}  // namespace

bool Cinematic_Guide_FocusControl(const zgame::Node& control, const GuideFocus& options) {
  if (!control) return false;
  zgame::Note("Cinematic_Guide_FocusControl " + std::to_string(control.getTag()));
  const Size size = control.getContentSize();
  const Point center = control.convertToWorldSpace({size.width / 2, size.height / 2});
  if (options.onControl) PointOnControl(control, center);
  else PointOnPage(center, options.closeWhenTouched);
  return true;
}

Page Cinematic_Guide_GetTouchCloseFocusPage(int zOrder) {
  const Page open = UI_GetPageLayerByName(kFocusPage);
  if (open && open.getZorder() == zOrder) return open;
  UI_ClosePageLayerByName(kFocusPage);
  const Page page = UI_CreatePageLayerByFileName(kFocusPage, EUIOpenAction_None, zOrder, true);
  page.setVisible(false);
  AddRings(page);
  return page;
}

void Cinematic_Guide_ClearTouchCloseFocusPage() { UI_GetPageLayerByName(kFocusPage).setVisible(false); }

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

MODULE(Features, Focus) {
  Logout_OnCleanUp(LogoutPlace::Cinematic_Guide_FocusPage, Cinematic_Guide_ClearTouchCloseFocusPage);
}
