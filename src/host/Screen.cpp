#include "host/Screen.h"

#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/UIManager.h"
#include "host/WidgetData.h"
#include "host/calls.h"

namespace zgame {
namespace {
constexpr Size kVisible{640, 1136};
constexpr Point kCentre{kVisible.width / 2, kVisible.height / 2};

struct ScreenState {
  bool m_touches = true, m_single = true, m_multi = true, m_mapMoves = true;
  std::vector<Node> m_touched;  // touched widgets while the finger is down
  Point m_down, m_up;
  Node m_map = Node::create();
};
ScreenState& State() {
  static Kept<ScreenState> state;
  return *state;
}

bool Contains(const Widget& widget, Point point) {
  return point.x >= 0 && point.y >= 0 && point.x <= widget.m_size.width && point.y <= widget.m_size.height;
}

// Adds the widgets that a touch at this point reaches to `hit`, topmost first. Returns whether one swallows the touch.
bool HitTest(const Widget& widget, Point inParent, std::vector<Node>& hit) {
  if (!widget.m_visible) return false;
  const Point point = FromParent(widget, inParent);
  const bool inside = Contains(widget, point);
  if (widget.scrolls() && !inside) return false;  // rows outside their list are invisible
  for (auto child = widget.m_children.rbegin(); child != widget.m_children.rend(); ++child) {
    if (HitTest(*child->raw(), point, hit)) return true;
  }
  if (!inside || !widget.takesTouches()) return false;
  hit.emplace_back(const_cast<Widget*>(&widget));
  return widget.m_swallows;
}

std::vector<Node> MapWidgetsAt(Point point) {
  std::vector<Node> hit;
  if (IsMapShown()) HitTest(*State().m_map.widget(), point, hit);
  return hit;
}
std::vector<Node> WidgetsAt(Point point) {
  std::vector<Node> hit;
  if (point.x < 0 || point.y < 0 || point.x > kVisible.width || point.y > kVisible.height) return hit;
  const std::vector<Page> pages = CUIManger::GetInstance().GetPages();
  for (auto page = pages.rbegin(); page != pages.rend(); ++page) {
    if (IsPageShown(*page) && HitTest(*page->widget(), point, hit)) return hit;
  }
  if (IsMapShown()) HitTest(*State().m_map.widget(), point, hit);
  return hit;
}
// Returns the topmost page above `page` that takes touches in the middle of the screen, such as a dialog, the spinner or a
// guide. Empty if there is none.
Page FindCoveringPage(const Page& page) {
  const std::vector<Page> pages = CUIManger::GetInstance().GetPages();
  std::vector<Node> hit;
  for (auto above = pages.rbegin(); above != pages.rend() && *above != page; ++above) {
    if (IsPageShown(*above) && HitTest(*above->widget(), kCentre, hit)) return *above;
  }
  return {};
}
bool Includes(const std::vector<Node>& hit, const Node& node) {
  return std::find(hit.begin(), hit.end(), node) != hit.end();
}

// Returns the widget that reacts when the player taps a node. For a text or image that takes no touches, that is the nearest
// parent that does.
Node TouchTarget(const Node& node) {
  const WidgetKind kind = node.getKind();
  const bool isPassive = kind == WidgetKind::Text || kind == WidgetKind::TextBMFont || kind == WidgetKind::TextAtlas ||
                         kind == WidgetKind::ImageView || kind == WidgetKind::Sprite || kind == WidgetKind::RichText;
  Node at = node;
  while (isPassive && at && !at.isTouchEnabled()) at = at.getParent();
  return at;
}

Point MiddleOf(const Node& node) {
  const Size size = node.getContentSize();
  return node.convertToWorldSpace({size.width / 2, size.height / 2});
}

// Scrolls the lists and page views around a widget until it is visible. `covered`: also if it is visible but covered.
void BringIntoView(const Node& node, bool covered = false) {
  Node inside = node;
  for (Node view = node.getParent(); view; inside = view, view = view.getParent()) {
    if (!view.widget()->scrolls() || !view.isTouchEnabled()) continue;
    if (view.getKind() == WidgetKind::PageView) {
      PageView(view).scrollToPage(ListView(view).getIndex(inside));
    } else if (ScrollView(view).getDirection() != ScrollDirection::None &&
               (covered || !Contains(*view.widget(), view.convertToNodeSpace(MiddleOf(node))))) {
      ScrollView(view).scrollToShow(node);
    }
  }
}

bool IsInside(const Node& node, const Node& whole) { return node == whole || (node && IsInside(node.getParent(), whole)); }
bool IsOnMap(const Node& node) { return IsInside(node, State().m_map); }

// Returns a point of the node where a touch reaches `target`, if possible the middle. On the map, tries points near the
// middle first, because the corners belong to neighbors. Returns the middle if no point is found.
Point FindTouchPoint(const Node& node, const Node& target, std::vector<Node> (*widgetsAt)(Point) = WidgetsAt) {
  const Point middle = MiddleOf(node);
  if (Includes(widgetsAt(middle), target)) return middle;
  const Size size = node.getContentSize();
  if (IsOnMap(node)) {
    for (const double x : {0.4, 0.6, 0.25, 0.75}) {
      const Point point = node.convertToWorldSpace({size.width * x, size.height / 2});
      if (Includes(widgetsAt(point), target)) return point;
    }
  }
  for (const double y : {0.02, 0.25, 0.75, 0.98}) {
    for (const double x : {0.02, 0.25, 0.5, 0.75, 0.98}) {
      const Point point = node.convertToWorldSpace({size.width * x, size.height * y});
      if (Includes(widgetsAt(point), target)) return point;
    }
  }
  return middle;
}

void TouchDown(Point point) {
  State().m_touched.clear();
  State().m_down = State().m_up = point;
  if (!State().m_touches || !State().m_single) return;
  State().m_touched = WidgetsAt(point);
  for (const Node& node : std::vector<Node>(State().m_touched)) {
    if (!node.isEnabled()) continue;
    const NodeHandler began = node.widget()->m_began;  // a copy: the handler may close its page
    began(node);
  }
}

void TouchUp() {
  for (const Node& node : std::exchange(State().m_touched, {})) {
    if (!node.isEnabled()) continue;
    Cinematic_Guide_TouchendCall(node.getTag(), TouchEnded, node);
    if (!node) continue;
    if (node.getKind() == WidgetKind::CheckBox) {
      CheckBox(node).setSelected(!CheckBox(node).isSelected());
      const NodeHandler changed = node.widget()->m_changed;
      changed(node);
    }
    if (!node) continue;
    const NodeHandler ended = node.widget()->m_ended;
    ended(node);
  }
}

Node RootOf(const Node& node) {
  const Node parent = node.getParent();
  return parent ? RootOf(parent) : node;
}

// Returns the middle of a widget on the screen. The map is larger than the screen, so it returns the middle of the screen.
Point MiddleInView(const Node& area) { return area == State().m_map ? kCentre : MiddleOf(area); }

// Scrolls to the widget and returns the point where the player would touch it.
Point ScrollToTouchPoint(const Node& widget, const Node& target) {
  BringIntoView(widget);
  if (IsOnMap(widget) && State().m_mapMoves && !Includes(WidgetsAt(MiddleOf(widget)), target))
    CGameLogic::GetInstance().GetCurGameMapLevel().LookAt(MiddleOf(widget));  // as if the player had dragged the map
  const Point point = FindTouchPoint(widget, target);
  if (Includes(WidgetsAt(point), target) || FindCoveringPage(Page(RootOf(widget)))) return point;
  BringIntoView(widget, true);
  return FindTouchPoint(widget, target);
}

// Scrolls to the widget and puts the finger on it. Returns whether the widget is enabled and the touch reaches it.
bool TouchDownOn(const Node& widget) {
  if (!widget) return false;
  const Node target = TouchTarget(widget);
  const Point point = ScrollToTouchPoint(widget, target);
  State().m_touched.clear();
  if (!Includes(WidgetsAt(point), target)) return false;  // hidden or covered: a player wouldn't try it
  TouchDown(point);
  return target.isEnabled() && Includes(State().m_touched, target);
}
}  // namespace

Size Screen_GetVisibleSize() { return kVisible; }
Node Screen_GetMapNode() { return State().m_map; }

bool Screen_TouchBegin(const Node& widget) { return TouchDownOn(widget); }
void Screen_TouchEnd() { TouchUp(); }
bool Screen_Tap(const Node& widget) {
  const bool reached = TouchDownOn(widget);
  TouchUp();
  return reached;
}
bool Screen_Swipe(const Node& widget, Point by) {
  const bool reached = TouchDownOn(widget);
  State().m_up = State().m_down + by;
  TouchUp();
  return reached;
}
bool Screen_Pinch() {
  if (!State().m_touches || !State().m_multi) return false;
  if (CGameLogic::GetInstance().GetCurrentStateType() == enGameState_MapTrailer) TriggerMultiTouchInTrailerState();
  return true;
}
bool Screen_TapAt(Point point) {
  TouchDown(point);
  const bool reached = !State().m_touched.empty();
  TouchUp();
  return reached;
}
bool Screen_IsAtHand(const Node& area) {
  const std::vector<Node> hit = WidgetsAt(MiddleInView(area));
  const auto above = std::ranges::find_if(hit, &Node::isSwallowTouches);
  return State().m_touches && State().m_single && area.isShown() && (above == hit.end() || IsInside(*above, area));
}
bool Screen_CanTap(const Node& widget) {
  const Node target = TouchTarget(widget);
  if (!State().m_touches || !State().m_single || !target.isEnabled() || !target.isShown()) return false;
  if (IsOnMap(target) && Includes(WidgetsAt(FindTouchPoint(target, target)), target)) return true;
  if (IsOnMap(target))
    return Screen_IsAtHand(State().m_map) && Includes(MapWidgetsAt(FindTouchPoint(target, target, MapWidgetsAt)), target);
  // A row outside the visible part of its list can be tapped if the list can.
  Node seen = target;
  for (Node view = target.getParent(); view; view = view.getParent()) {
    if (view.widget()->scrolls() && !Contains(*view.widget(), view.convertToNodeSpace(MiddleOf(seen)))) seen = view;
  }
  const std::vector<Node> hit = WidgetsAt(MiddleOf(seen));
  if (Includes(hit, target)) return true;
  // The lowest widget that the touch reaches must be on the same page.
  if (hit.empty() || RootOf(hit.back()) != RootOf(target)) return false;
  if (seen == target) return Includes(WidgetsAt(FindTouchPoint(target, target)), target);
  return std::ranges::any_of(hit, [&](const Node& node) { return IsInside(node, seen); });
}
bool Screen_Answers(const Node& widget) { return Read(widget).m_began || Read(widget).m_ended; }
bool Screen_TapMap(Point onMap) {
  if (!Screen_IsAtHand(State().m_map) || !State().m_mapMoves) return false;
  CGameLogic::GetInstance().GetCurGameMapLevel().SetToCamera(onMap, false);
  return Screen_TapAt(kCentre);
}
Node Screen_Hit(const Node& widget) {
  const std::vector<Node> hit = WidgetsAt(FindTouchPoint(widget, TouchTarget(widget)));
  return hit.empty() ? Node() : hit[0];
}

bool Screen_Type(const Node& node, std::string_view text) {
  EditBox box(node);
  if (!Screen_Tap(box)) return false;
  const WidgetExtras& extras = ReadExtras(box);
  std::string typed;
  int characters = 0;
  for (const char letter : text) {
    if (extras.m_numeric && !std::isdigit(static_cast<unsigned char>(letter))) continue;
    characters += (letter & 0xC0) != 0x80;  // counts only the first byte of each character
    if (extras.m_maxLength && characters > extras.m_maxLength) break;
    typed += letter;
  }
  box.setString(typed);
  const NodeHandler returned = extras.m_returned;
  returned(box);
  return true;
}

bool Screen_Slide(const Node& node, int percent) {
  Slider slider(node);
  if (!TouchDownOn(slider)) {
    TouchUp();
    return false;
  }
  slider.setPercent(percent);
  const NodeHandler changed = Read(slider).m_changed;
  changed(slider);
  TouchUp();
  return true;
}

bool Screen_TapLink(const Node& node, std::string_view shown) {
  const RichText text(node);
  if (!Screen_Tap(text) || !text) return false;
  for (const RichTextElement& element : text.getElements()) {
    if (element.link.empty() || element.text != shown) continue;
    const std::string link = element.link;
    const auto touched = ReadExtras(text).m_link;
    if (touched) touched(link);
    return touched != nullptr;
  }
  return false;
}

bool Screen_Scroll(const Node& node, double percent) {
  ScrollView view(node);
  if (!State().m_touches || !State().m_single || !view.isShown() || !view.isEnabled() || !view.isTouchEnabled()) {
    return false;
  }
  const ScrollDirection direction = view.getDirection();
  if (direction == ScrollDirection::None) return false;
  const bool sideways = direction == ScrollDirection::Horizontal;
  PlaceRows(*view.widget());
  if (sideways) {
    view.jumpToPercentHorizontal(percent);
  } else {
    view.jumpToPercentVertical(percent);
  }
  const auto scrolled = ReadExtras(view).m_scrolled;
  const auto notify = [&](int event) {
    if (view && scrolled) scrolled(view, event);
  };
  notify(UISCROLLVIEW_SCROLLING);
  if (percent <= 0) {
    notify(sideways ? UISCROLLVIEW_SCROLL_TO_LEFT : UISCROLLVIEW_SCROLL_TO_TOP);
    notify(sideways ? UISCROLLVIEW_BOUNCE_LEFT : UISCROLLVIEW_BOUNCE_TOP);
  }
  if (percent >= 100) {
    notify(sideways ? UISCROLLVIEW_SCROLL_TO_RIGHT : UISCROLLVIEW_SCROLL_TO_BOTTOM);
    notify(sideways ? UISCROLLVIEW_BOUNCE_RIGHT : UISCROLLVIEW_BOUNCE_BOTTOM);
  }
  notify(UISCROLLVIEW_SCROLL_END);
  return true;
}

bool Node::isShown() const {
  if (!isVisible()) return false;
  if (const Node parent = getParent()) return parent.isShown();
  if (*this == State().m_map) return IsMapShown();
  return IsPageShown(Page(*this));
}

// Returns the topmost page that the player can touch, on the layer enZorderUI or above. Pages above that layer count only if
// they take touches in the middle of the screen, such as a dialog, an item's description or the spinner.
Page Screen_GetTopPage() {
  const auto touches = [](const auto& self, const Widget& widget) -> bool {
    return widget.m_visible &&
           (widget.takesTouches() ||
            std::ranges::any_of(widget.m_children, [&](const WidgetPointer& child) { return self(self, *child.raw()); }));
  };
  const std::vector<Page> pages = CUIManger::GetInstance().GetPages();
  for (auto page = pages.rbegin(); page != pages.rend() && page->getZorder() >= enZorderUI; ++page) {
    std::vector<Node> hit;
    if (!IsPageShown(*page)) continue;
    if (page->getZorder() == enZorderUI && touches(touches, *page->widget())) return *page;
    if (page->getZorder() > enZorderUI && (HitTest(*page->widget(), kCentre, hit) || !hit.empty())) return *page;
  }
  return {};
}

void Screen_ReleaseKey(int key) {
  if (!State().m_touches) return;
  const int scene = CGameLogic::GetInstance().GetCurrentStateType();
  constexpr int kStatesWithPages[] = {enGameState_Logo,          enGameState_MainCity, enGameState_WildMap,
                                      enGameState_GeneralBattle, enGameState_Recorder, enGameState_TaskBoss,
                                      enGameState_SLGBattle};
  const bool canClosePages = std::ranges::find(kStatesWithPages, scene) != std::end(kStatesWithPages);
  const Page page = Screen_GetTopPage();
  const bool stays = page.hasSubFlag(EUIWidgetFlag_NotCloseAnyWay) || page.hasSubFlag(EUIWidgetFlag_KeepOnBack);
  if (key == Key_Back && page.getZorder() > enZorderMsgBox) return;  // only the game closes pages above the dialogs
  if (key != Key_Back || !canClosePages || !page || stays || page.getZorder() == enZorderMsgBox)
    return Gamelogic_keyKeyBoardReleaseCallBack(key);
  const std::string name = page.getName();
  if (ReadExtras(page).m_except) page.setVisible(false);  // hidden, so that it can be shown again
  else CUIManger::GetInstance().ClosePageLayerByName(name, page.getZorder() == enZorderUI ? kShrinkAway : kAtOnce);
  Gamelogic_closePageByBackKey(name);
}

Point Node::getTouchBeganPosition() const { return State().m_down; }
Point Node::getTouchEndPosition() const { return State().m_up; }

void Screen_SetTouchEnabled(bool enabled) { State().m_touches = enabled; }
bool Screen_IsTouchEnabled() { return State().m_touches; }
void Screen_SetSingleTouchEnabled(bool enabled) { State().m_single = enabled; }
void Screen_SetMultiTouchEnabled(bool enabled) { State().m_multi = enabled; }
void Screen_SetMapMovable(bool movable) { State().m_mapMoves = movable; }

}  // namespace zgame
