/*
 * Directs the player's attention by moving the city camera to a place or building and by pointing
 * a finger at a control. The finger is either on one shared page above the others, which is reused
 * and hidden between uses, or on a copy of that page attached to the control, which moves along
 * with it. Camera functions take an action for the end of the move, which opens a building's menu
 * or places the finger. They return false, without running that action, if the city or the
 * building isn't available.
 */
#include "Cinematic/Focus.h"

#include "Cinematic/Guide.h"
#include "Cinematic/Lock.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/Page.h"
#include "UISystem/Attention.h"
#include "UISystem/MapLookups.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Input.h"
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
constexpr double kNear = 5;  // if the position is closer to the middle of the screen, the camera doesn't move

bool InCity() { return GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity; }

void MoveCamera(Point onMap, double seconds, Action atEnd) {
  zgame::CZGUtils::FocusDestinationToScreenCenter(onMap, kZoom, seconds, std::move(atEnd));
}

// Needs a building whose place is known, which FindBuilding has checked.
Point PositionOf(const CMainCityBuilding& building) {
  return GetMapManager().GetBuildingPosInfoByPosId(building.GetBuildPosId()).GetPosition();
}

// Returns an empty handle outside of the city, and if the player doesn't have the building.
CMainCityBuilding FindBuilding(int buildingType) {
  const CMainCityBuilding building = GetActorManager().FindMainCityBuildingByType(buildingType);
  const bool hasPlace = bool(GetMapManager().GetBuildingPosInfoByPosId(building.GetBuildPosId()));
  return InCity() && hasPlace ? building : CMainCityBuilding();
}
}  // namespace

// The action runs in both successful cases: after the move, or at once if no move is needed. In
// the second case the zoom stays unchanged too.
bool Cinematic_FocusCityPos(Point onMap, Action atEnd) {
  const zgame::CGameMapLevel city = GetGameLogicManager().GetCurGameMapLevel();
  if (!InCity() || !city) return false;
  const Point center = zgame::CZGUtils::GetScreenCenterPos(), shown = city.GetRootNode().convertToWorldSpace(onMap);
  // One axis is enough to start a move: an offset of (3, 4) counts as centered, (3, 8) doesn't.
  if (std::abs(shown.x - center.x) > kNear || std::abs(shown.y - center.y) > kNear) {
    MoveCamera(onMap, CommUIFunc_GetCameraMoveTime(center, shown, enGameState_MainCity, kSeconds), std::move(atEnd));
    return true;
  }
  atEnd();
  return true;
}

// ---- The finger, on a page of its own or attached to the control

namespace {
constexpr char kFocusPage[] = "UI/ui_guide_Focus";
constexpr int kOnTop = 9999;
constexpr int kRing = 999;

// Takes the target twice: onPage places the finger, and onScreen decides from which side it
// points. A target at y = 500 on a screen 640 high is in the upper half, so the hand comes from
// below, where there is room. AddRing must have run before, because the ring is looked up and
// started here.
void ShowFinger(const Page& page, Point onPage, Point onScreen) {
  Node finger = UI_GetNode(page, "Finger");
  finger.setPosition(onPage);
  const bool upperHalf = onScreen.y > zgame::Screen_GetVisibleSize().height / 2;
  Show(finger, "FromBelow", upperHalf);
  Show(finger, "FromAbove", !upperHalf);
  zgame::Particle(finger.getChildByTag(kRing)).Play();
}

void AddRing(const Page& page, const char* file) {
  // The z-order of -1 draws the ring behind the hand, and the tag lets ShowFinger find it.
  UI_GetNode(page, "Finger").addChild(GetParticleManager().CreateParticleEffect(file, true), -1, kRing);
}

// Moves the finger from the left end of a slider to the right end, again and again.
void SlideAcross(const Node& finger, double width) {
  // The finger's page sits in the middle of the control, so a slider 200 wide gives a path from
  // -100 to 100. Place then jumps back without a visible return.
  const Point left{-width / 2, 0}, right{width / 2, 0};
  finger.setPosition(left);
  finger.runAction(
      zgame::RepeatForever(zgame::Sequence({zgame::MoveTo(0.8, right), zgame::DelayTime(0.1), zgame::Place(left)})));
}

// The first tap on the control removes the finger, unless the control is a slider.
void PointOnControl(Node control, Point center, int focusType) {
  // A control has at most one finger. While one is attached, a call with another focus type
  // changes nothing.
  if (UI_Find(control, kFocusRing)) return;
  const Page focus = UI_CreatePageLayer(kFocusPage, false);
  AddRing(focus, focusType == kPointWithFingerAndRing ? "UI_yindaoquan.bin" : "UI_yindaoquan_2.bin");
  Show(focus, "Close", false);
  // The position is the page's own origin, because the page itself is moved to the middle of the
  // control below. The center on the screen only selects the hand.
  ShowFinger(focus, {}, center);
  const Size size = control.getContentSize();
  const Node finger = UI_GetNode(focus, "Finger");
  // Must come after ShowFinger, which has just made one of the hands visible.
  if (focusType == kPointWithRing)
    for (Control hand : {"FromBelow", "FromAbove"}) Show(finger, hand, false);
  control.addChild(focus, kOnTop, kFocusRing);
  Node(focus).setPosition(size.width / 2, size.height / 2);
  // The sliding finger has its own movement instead of the page's timeline. The plain ring gets
  // neither.
  if (focusType == kPointWithSlidingFinger) SlideAcross(finger, size.width);
  else if (focusType != kPointWithRing) zgame::PlayTimeline(focus, true);
}
}  // namespace

// Without closeWhenTouched, the finger stays until other code calls
// Cinematic_Guide_ClearTouchCloseFocusPage.
bool Cinematic_Guide_ShowFocus(Point onScreen, bool closeWhenTouched, int zOrder) {
  const Page page = Cinematic_Guide_GetTouchCloseFocusPage(zOrder);
  if (!page) return false;
  GetUIManager().SetOnTop(kFocusPage);
  page.setVisible(true);
  ShowFinger(page, onScreen, onScreen);
  Button close = UI_GetButton(page, "Close");  // doesn't swallow the touch, which must reach the control below the finger
  close.setVisible(closeWhenTouched);
  close.setSwallowTouches(false);
  close.addTouchBeganListener(Cinematic_Guide_EventCloseShowFocus);
  return true;
}
void Cinematic_Guide_EventCloseShowFocus() { Cinematic_Guide_ClearTouchCloseFocusPage(); }

bool Cinematic_Guide_FocusControl(const zgame::Node& control, const GuideFocus& options) {
  // Comes before the check, so touch is enabled even if the control turns out to be missing.
  Util_SetTouchEnable();  // the player must be able to tap the control
  if (!control) {
    zgame::Log("Can't point at a control that doesn't exist");
    return false;
  }
  zgame::Note("Cinematic_Guide_FocusControl " + std::to_string(control.getTag()));
  const Size size = control.getContentSize();
  const Point center = control.convertToWorldSpace({size.width / 2, size.height / 2});
  // The focus type matters only for a finger on the control; the shared page always shows a hand
  // with a ring.
  if (options.onControl) PointOnControl(control, center, options.focusType);
  else Cinematic_Guide_ShowFocus(center, options.closeWhenTouched, options.zOrder);
  return true;
}

// Returns the shared page, reusing an open one only at the same z-order; otherwise it is closed
// and built again. Ring and timeline are added only on creation, so reuse doesn't pile up rings. A
// new page is hidden until Cinematic_Guide_ShowFocus has placed the finger.
Page Cinematic_Guide_GetTouchCloseFocusPage(int zOrder) {
  const Page open = UI_GetPageLayerByName(kFocusPage);
  if (open && open.getZorder() == zOrder) return open;
  UI_ClosePageLayerByName(kFocusPage);
  const Page page = UI_CreatePageLayerByFileName(kFocusPage, EUIOpenAction_None, zOrder, true);
  page.setVisible(false);
  AddRing(page, "UI_yindaoquan.bin");
  zgame::PlayTimeline(page, true);
  return page;
}

// Hides the page instead of closing it, so the next finger can use it again.
void Cinematic_Guide_ClearTouchCloseFocusPage() { UI_GetPageLayerByName(kFocusPage).setVisible(false); }

// The finger's own page doesn't count, or pointing at something would make the city seem covered.
// Pages at other z-orders are ignored as well.
bool Cinematic_Guide_IsCityBare() {
  return InCity() && std::ranges::none_of(GetUIManager().GetPages(), [](const Page& page) {
           return page.getZorder() == enZorderUI && page.isShown() && page.getName() != kFocusPage;
         });
}

// Opens the building's menu when the camera has arrived, or immediately if the building is already
// in the middle.
bool Cinematic_FocusCityBuilding(int buildingType) {
  const CMainCityBuilding building = FindBuilding(buildingType);
  return building && Cinematic_FocusCityPos(PositionOf(building),
                                            [place = building.GetBuildPosId()] { Event_ScaleEndOpenBuildMenu(place); });
}

bool Cinematic_FocusCityBuildingOnly(int buildingType) {
  const CMainCityBuilding building = FindBuilding(buildingType);
  if (!building) return false;
  // Calls MoveCamera directly, without the check for a short distance, so the move takes place
  // even if the building is already centered.
  MoveCamera(PositionOf(building), kSeconds, [building] {
    // Runs when the camera has arrived: scripts waiting for this event can go on, and the finger
    // is attached to the building itself.
    Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_FocusBuildingFinish);
    Cinematic_Guide_FocusControl(building.GetTouchWidget(), {.onControl = true});
  });
  return true;
}

// Hides the shared finger at logout, so it doesn't stay on the screen for the next login.
MODULE(Features, Focus) {
  Logout_OnCleanUp(LogoutPlace::Cinematic_Guide_FocusPage, Cinematic_Guide_ClearTouchCloseFocusPage);
}
