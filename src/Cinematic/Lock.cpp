/*
 * Covers the screen with touch panels while a guide leads, so that a tap beside the highlighted
 * control lands on a panel instead of on the game. Cinematic_Guide_PointAt stores the control,
 * Cinematic_Guide_LockRect then opens a page with four panels around it, and UpdateLock places
 * them again from a schedule. A tap on a panel goes to OnTouchElsewhere, which counts down until
 * the guide gives up. The control, the lock and the schedule share one `state`, so the control has
 * to be set before a lock that leaves a hole for it.
 */
#include "Cinematic/Lock.h"

#include "Cinematic/Focus.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/Script.h"
#include "Enum/Page.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "host/Screen.h"

namespace {
constexpr char kFocusLock[] = "UI/ui_guide_FocusLock", kScreenLock[] = "UI/ui_guide_ScreenLock";
// The first four count up from kLeft and must exist in both pages. kRing is the tag of the ring
// that Cinematic_Guide_LockRect adds.
enum : int { kLeft = 1941781, kRight, kAbove, kBelow, kRing = 999 };

struct State {
  Node m_control;  // that the guide points at
  bool m_wasTouched = false;
  bool m_locked = false, m_wholeScreen = false;
  GuideLock m_lock;
  int m_updateSchedule = 0;
} state;

Page LockPage() { return UI_GetPageLayerByName(state.m_wholeScreen ? kScreenLock : kFocusLock); }

void EnableMapGestures(bool on) {
  zgame::Screen_SetMapMovable(on);
  Util_SetMultiTouchEnable(on);
}

void OnTouchElsewhere() {
  const ScreenRect hole = state.m_wholeScreen ? ScreenRect() : Cinematic_Guide_GetRealScreenRect(state.m_control);
  const zgame::Particle ring(UI_Find(LockPage(), kRing));
  Node(ring).setPosition(hole.corner.x + hole.size.width / 2, hole.corner.y + hole.size.height / 2);
  Node(ring).setVisible(true);
  zgame::Particle(ring).Play();
  // With the default of 9 taps, the ninth brings the counter to 0 and ends the guide. Without
  // canUnlock the counter stops at 0 and the lock stays.
  if (state.m_lock.taps > 0) --state.m_lock.taps;
  if (state.m_lock.canUnlock && state.m_lock.taps <= 0) Cinematic_Guide_GiveUp();
}

void PlacePanel(const Page& page, int panel, double x, double y, double width, double height) {
  const Node node = UI_GetNode(page, panel);
  node.setPosition(x, y);
  // A control that reaches past the edge gives a negative size: on a screen 1000 wide, a right
  // edge at 1040 leaves -40, which becomes 0.
  node.setContentSize(std::max(width, 0.0), std::max(height, 0.0));
}

// Places the four panels around the control, which may have moved with its list or with the map.
void PlacePanels(const Page& page, const ScreenRect& hole) {
  // The side panels take the full height, and the others only the width of the hole, so they don't
  // overlap. A hole at (300, 200) of 100 by 50 puts kRight at x = 400 and kAbove at y = 250. A
  // rectangle of zeros stretches kRight over the whole screen.
  const auto [width, height] = zgame::Screen_GetVisibleSize();
  const auto [x, y] = hole.corner;
  const double right = x + hole.size.width, top = y + hole.size.height;
  PlacePanel(page, kLeft, 0, 0, x, height);
  PlacePanel(page, kRight, right, 0, width - right, height);
  PlacePanel(page, kAbove, x, top, hole.size.width, height - top);
  PlacePanel(page, kBelow, x, 0, hole.size.width, y);
}

// Returns whether the player can tap the control. It may be below another page or scrolled out of view.
bool IsAtHand(const Node& control) {
  const auto [corner, size] = Cinematic_Guide_GetRealScreenRect(control);
  const auto [width, height] = zgame::Screen_GetVisibleSize();
  // The centre decides, so a control that is partly scrolled out still counts while its middle is
  // visible.
  const double x = corner.x + size.width / 2, y = corner.y + size.height / 2;
  return x >= 0 && y >= 0 && x <= width && y <= height && zgame::Screen_CanTap(control);
}

void CloseLock() {
  // Clearing the flag first makes a second call do nothing, so callers needn't know whether a lock
  // exists.
  if (!std::exchange(state.m_locked, false)) return;
  RemoveSchedule(state.m_updateSchedule);
  UI_ClosePageLayerByName(kFocusLock);
  UI_ClosePageLayerByName(kScreenLock);
  EnableMapGestures(true);
}

void UpdateLock() {
  const Page page = LockPage();
  // If the guide has stopped or the page was closed elsewhere, nothing may stay blocked.
  if (!IsCinematicRuning() || !page) return Cinematic_Guide_FreeScreen();
  if (!state.m_wholeScreen) PlacePanels(page, Cinematic_Guide_GetRealScreenRect(state.m_control));
}
}  // namespace

ScreenRect Cinematic_Guide_GetRealScreenRect(const Node& control) {
  if (!control) return {{}, zgame::Screen_GetVisibleSize()};
  for (Node at = control; at; at = at.getParent()) at.getPosition();  // lists place their rows only when a position is read
  const Size size = control.getContentSize();
  // Converting both corners includes the scale of the parents: a width of 100 inside a parent
  // scaled by 0.5 gives 50.
  const Point from = control.convertToWorldSpace({}), to = control.convertToWorldSpace({size.width, size.height});
  return {from, {to.x - from.x, to.y - from.y}};
}

bool Cinematic_Guide_PointAt(const Node& control, int focusType) {
  if (!control) return false;
  Util_SetTouchEnable();
  if (!IsAtHand(control)) return false;
  // Stored only after both checks, so a failed attempt keeps the previous control.
  state.m_control = control;
  return Cinematic_Guide_FocusControl(control, {.onControl = true, .focusType = focusType});
}

bool Cinematic_Guide_AsksForTouch() { return UI_Find(state.m_control, kFocusRing) && IsAtHand(state.m_control); }

void Cinematic_Guide_NoticeTouch(const Node& control) { state.m_wasTouched = bool(control.getChildByTag(kFocusRing)); }
bool Cinematic_Guide_IsFollowed() { return state.m_wasTouched; }

bool Cinematic_Guide_LockRect(bool allScreen, const GuideLock& lock) {
  // This must come before the new page opens, because it closes pages of both names.
  CloseLock();
  state.m_wholeScreen = allScreen;
  const char* const name = allScreen ? kScreenLock : kFocusLock;
  const Page page = UI_CreatePageLayerByFileName(name, EUIOpenAction_None, lock.zOrder, true);
  if (!page) {
    zgame::Log("A guide can't open the page that locks the screen");
    return false;
  }
  page.addSubFlag(EUIWidgetFlag_KeepOnBack);
  for (const int panel : {kLeft, kRight, kAbove, kBelow}) OnTouch(page, panel, OnTouchElsewhere);
  // If the guide points at a control on a page, the back key counts as a tap elsewhere, instead of closing the page.
  // Otherwise, it works as usual.
  if (UI_PageOf(state.m_control).getZorder() >= enZorderUI) UI_LeaveOnTouch(page, kLeft, OnTouchElsewhere);
  const zgame::Particle ring = GetParticleManager().CreateParticleEffect("UI_yindaoquan_3.bin");
  page.addChild(ring, kRing, kRing);
  ring.setVisible(false);
  state.m_locked = true;
  state.m_lock = lock;
  EnableMapGestures(false);
  PlacePanels(page, allScreen ? ScreenRect() : Cinematic_Guide_GetRealScreenRect(state.m_control));
  state.m_updateSchedule = AddSchedule(UpdateLock, 0);
  return true;
}

void Cinematic_Guide_Unlock(bool allScreen) {
  if (!allScreen) {
    // A tap removes the finger from all other controls.
    if (state.m_control.getKind() == zgame::WidgetKind::Slider) state.m_control.removeChildByTag(kFocusRing);
    state.m_control = {};
    state.m_wasTouched = false;
  }
  // A lock of the other kind stays: Cinematic_Guide_Unlock(false) under a whole-screen lock only
  // forgets the control.
  if (state.m_locked && state.m_wholeScreen != allScreen) return;
  CloseLock();
}

void Cinematic_Guide_FreeScreen() {
  state.m_control.removeChildByTag(kFocusRing);
  state.m_control = {};
  state.m_wasTouched = false;
  CloseLock();
  Util_SetTouchEnable();
  Util_SetMultiTouchEnable();
}

MODULE(Features, Lock) {
  // The ID is needed here, before the reset of `state` loses it.
  RemoveSchedule(state.m_updateSchedule);
  zgame::Screen_SetMapMovable(true);  // the previous player may have left a lock
  state = {};
}
