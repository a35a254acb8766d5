/*
 * Keeps the widget tree behind the Node handles: ownership, child order, closing, conversion of
 * coordinates, and the part of Node that works for every kind of widget. A parent owns its
 * children through counted pointers, while a child refers to its parent with a plain pointer that
 * has to be cleared whenever the two separate. Getters mostly go through Read, which gives empty
 * handles a default widget. Changes to children or sizes mark a scrolling parent with m_rowsMoved,
 * and its rows are placed when a position is next needed.
 */
#include "host/Widget.h"

#include <cmath>

#include "host/WidgetData.h"

namespace zgame {
namespace {
// Counts the Widget objects in memory. A closed widget still counts until its last handle is gone.
size_t widgets = 0;

// Tests the direct children first, then searches below each child in turn. This isn't strictly
// level by level: with children A and B, a match three levels below A is found before a match
// directly below B.
template <class Test>
Widget* FindBelow(const Widget& widget, const Test& test) {
  for (const WidgetPointer& child : widget.m_children) {
    if (test(*child.raw())) return child.raw();
  }
  for (const WidgetPointer& child : widget.m_children) {
    if (child.raw()->m_children.empty()) continue;
    if (Widget* found = FindBelow(*child.raw(), test)) return found;
  }
  return nullptr;
}

// Updates a widget that no longer has a parent, but still exists.
void Detach(Widget& child) {
  child.m_parent = nullptr;
  child.m_start = kNoPlace;
  StopMoving(child);
}
}  // namespace

size_t WidgetCount() { return widgets; }

const Widget& Read(const Node& node) {
  // Created by the first call, even if that call has a valid handle, and then included in
  // WidgetCount. It is shared by all empty handles, so it must stay unchanged.
  static const Widget none(WidgetKind::Node);
  const Widget* widget = node.widget();
  return widget ? *widget : none;
}
const WidgetExtras& ReadExtras(const Node& node) {
  static const WidgetExtras none;
  const Widget* widget = node.widget();
  // A widget without extras gives the same defaults as an empty handle, so callers don't need to
  // check for either.
  return widget && widget->m_extras ? *widget->m_extras : none;
}

WidgetPointer::WidgetPointer(Widget* widget) : m_widget(widget) {
  if (widget) ++widget->m_handles;
}
// A closed widget can still be in memory because handles refer to it. This hides it from them,
// while raw() still returns it for code that works on the child lists.
Widget* WidgetPointer::get() const { return m_widget && !m_widget->m_closed ? m_widget : nullptr; }
void WidgetPointer::Release() {
  if (--m_widget->m_handles == 0) delete m_widget;
}

Widget::Widget(WidgetKind kind) : m_kind(kind) {
  ++widgets;
  // These kinds keep the anchor that a new widget starts with. The others are positioned by their
  // middle.
  const bool corner = kind == WidgetKind::Node || kind == WidgetKind::Layout || scrolls();
  if (!corner) m_anchor = {0.5, 0.5};
}
// A count above 1 means that a handle outside m_children refers to the child. Such a child lives
// on and stays open, so its m_parent must be cleared before it points to freed memory. The other
// children are deleted together with m_children after this body.
Widget::~Widget() {
  --widgets;
  for (const WidgetPointer& child : m_children) {
    if (child.raw()->m_handles > 1) Detach(*child.raw());
  }
}

static bool HoldsLink(const std::vector<RichTextElement>& elements) {
  return std::any_of(elements.begin(), elements.end(), [](const auto& element) { return !element.link.empty(); });
}

// A setting made with setTouchEnabled wins. Without one, controls take touches by their kind, and
// other widgets only if they have a touch handler, or a link listener together with an element
// that has a link.
bool Widget::takesTouches() const {
  if (m_touchable != Touchable::ByKind) return m_touchable == Touchable::On;
  switch (m_kind) {
    case WidgetKind::Button:
    case WidgetKind::CheckBox:
    case WidgetKind::Slider:
    case WidgetKind::EditBox:
    case WidgetKind::ScrollView:
    case WidgetKind::ListView:
    case WidgetKind::PageView:
    case WidgetKind::ActorTouch: return true;
    default: return m_ended || m_began || (m_extras && m_extras->m_link && HoldsLink(m_extras->m_elements));
  }
}

// Copies the widget and everything below it. The result has no parent and no handle yet, so the
// caller must put it in a WidgetPointer. m_retained isn't copied: retaining the original doesn't
// retain the copy. Handlers are copied with what they captured, so a handler that holds a Node
// still refers to the original widget.
Widget* CopyWidget(const Widget& from) {
  Widget* copy = new Widget(from.m_kind);
  copy->m_touchable = from.m_touchable;
  copy->m_visible = from.m_visible;
  copy->m_swallows = from.m_swallows;
  copy->m_enabled = from.m_enabled;
  copy->m_bright = from.m_bright;
  copy->m_gray = from.m_gray;
  copy->m_selected = from.m_selected;
  copy->m_rowsMoved = from.m_rowsMoved;
  copy->m_tag = from.m_tag;
  copy->m_zOrder = from.m_zOrder;
  copy->m_opacity = from.m_opacity;
  copy->m_fontSize = from.m_fontSize;
  copy->m_maxPercent = from.m_maxPercent;
  copy->m_color = from.m_color;
  copy->m_intData = from.m_intData;
  copy->m_int64Data = from.m_int64Data;
  copy->m_percent = from.m_percent;
  copy->m_position = from.m_position;
  copy->m_layoutPosition = from.m_layoutPosition;
  copy->m_anchor = from.m_anchor;
  copy->m_size = from.m_size;
  copy->m_layoutSize = from.m_layoutSize;
  copy->m_scaleX = from.m_scaleX;
  copy->m_scaleY = from.m_scaleY;
  copy->m_rotation = from.m_rotation;
  copy->m_name = from.m_name;
  copy->m_stringData = from.m_stringData;
  copy->m_text = from.m_text;
  copy->m_image = from.m_image;
  copy->m_began = from.m_began;
  copy->m_ended = from.m_ended;
  copy->m_changed = from.m_changed;
  if (from.m_extras) {
    copy->m_extras = std::make_unique<WidgetExtras>(*from.m_extras);
    // The copy has the values of a countdown or animation, but doesn't run it.
    copy->m_extras->m_counting = copy->m_extras->m_playing = false;
  }
  copy->m_children.reserve(from.m_children.size());
  for (const WidgetPointer& child : from.m_children) {
    // The children are already in drawing order, so they are appended directly, without the search
    // for a place in AddWidget.
    copy->m_children.emplace_back(CopyWidget(*child.raw()));
    copy->m_children.back().raw()->m_parent = copy;
  }
  return copy;
}

// Accepts nullptr, so that callers can pass the parent of a widget that has none.
void RowsMoved(Widget* widget) {
  if (widget && widget->scrolls()) widget->m_rowsMoved = true;
}

// The place counts the children without the child itself, because it is removed first. Moving A to
// 2 in A, B, C gives B, C, A. A place past the end means the end. The z-order isn't checked here,
// and the parent must not be the child or lie below it.
void InsertWidget(Widget& parent, Widget& child, size_t at) {
  const WidgetPointer held(&child);  // keeps the child alive if only its old parent refers to it
  RemoveWidget(child);
  parent.m_children.insert(parent.m_children.begin() + std::min(at, parent.m_children.size()), held);
  child.m_parent = &parent;
  RowsMoved(&parent);
}

// The child must have a parent.
size_t PlaceOf(const Widget& child) {
  const auto& all = child.m_parent->m_children;
  return std::find_if(all.begin(), all.end(), [&](const WidgetPointer& one) { return one.raw() == &child; }) - all.begin();
}

void AddWidget(Widget& parent, Widget& child) {
  for (const Widget* above = &parent; above; above = above->m_parent) {
    if (above == &child) return;  // a widget can't be below itself
  }
  // The child is placed after the children with the same or a lower z-order.
  size_t at = parent.m_children.size() - (child.m_parent == &parent);
  const WidgetPointer held(&child);
  // The child has to leave the list before the search, or it would be compared with itself and
  // `at` wouldn't fit the list. With z-orders 0, 0, 5 and a new child of 0, `at` starts at 3,
  // passes the 5 and stops at 2. InsertWidget then finds no parent to remove the child from.
  RemoveWidget(child);
  while (at > 0 && parent.m_children[at - 1].raw()->m_zOrder > child.m_zOrder) --at;
  InsertWidget(parent, child, at);
}

// Separates the child from its parent, but doesn't close it. Callers that want it closed do that
// afterwards.
void RemoveWidget(Widget& child) {
  if (!child.m_parent) return;
  Widget& parent = *child.m_parent;
  // Erasing the list entry may drop the last other reference, and Detach still needs the child.
  const WidgetPointer held(&child);
  parent.m_children.erase(parent.m_children.begin() + PlaceOf(child));
  RowsMoved(&parent);
  Detach(child);
}

void DropClosed(Widget& parent) {
  if (std::erase_if(parent.m_children, [](const WidgetPointer& child) { return !child.get(); })) RowsMoved(&parent);
}

// Marks the widget as closed, which empties its handles, and then closes what is below it. The
// caller must hold a reference, because clearing the handlers can release others. The parent's
// list isn't changed: remove the widget first, or call DropClosed on the parent afterwards.
void CloseWidget(Widget& widget) {
  widget.m_closed = true;
  widget.m_parent = nullptr;
  // Handlers often refer to widgets of their own page or row. They would keep each other in memory forever.
  widget.m_began = widget.m_ended = widget.m_changed = nullptr;
  widget.m_extras = nullptr;
  // Moved, not copied: CloseWidgets counts handles, and a copy would add one to each child.
  const std::vector<WidgetPointer> children = std::move(widget.m_children);
  widget.m_children.clear();
  StopMoving(widget);  // only this widget; CloseWidgets stops the children
  CloseWidgets(children);
}

void CloseWidgets(const std::vector<WidgetPointer>& widgets) {
  for (const WidgetPointer& widget : widgets) {
    // The given list holds one handle itself, so a count above 1 means that someone else still
    // uses the widget. A retained widget that nobody else refers to is closed like the others.
    if (widget.raw()->m_retained && widget.raw()->m_handles > 1) Detach(*widget.raw());
    else CloseWidget(*widget.raw());
  }
}

// Converts a point measured from the widget's own corner. With size 100 x 40, anchor 0.5, 0.5,
// scale 2, position 200, 100 and no rotation, the point 100, 40 becomes 100, 40 from the anchor
// after scaling, and 300, 140 in the parent. The rows are placed first, because that can change
// m_position.
Point ToParent(const Widget& widget, Point inside) {
  if (widget.m_parent) PlaceRows(*widget.m_parent);
  Point point{(inside.x - widget.m_anchor.x * widget.m_size.width) * widget.m_scaleX,
              (inside.y - widget.m_anchor.y * widget.m_size.height) * widget.m_scaleY};
  if (widget.m_rotation != 0) {
    // The angle is negated: a rotation of 90 turns the point 10, 0 into 0, -10.
    const double angle = -widget.m_rotation * M_PI / 180;
    point = {point.x * std::cos(angle) - point.y * std::sin(angle), point.x * std::sin(angle) + point.y * std::cos(angle)};
  }
  point = point + widget.m_position;
  return widget.m_parent ? point + ScrollOffset(*widget.m_parent) : point;
}

// Undoes the steps of ToParent in reverse order: scrolling, position, rotation, scale, anchor. In
// the example there, 300, 140 gives 100, 40 again.
Point FromParent(const Widget& widget, Point inParent) {
  if (widget.m_parent) inParent = inParent - ScrollOffset(*widget.m_parent);
  Point point = inParent - widget.m_position;
  if (widget.m_rotation != 0) {
    const double angle = widget.m_rotation * M_PI / 180;
    point = {point.x * std::cos(angle) - point.y * std::sin(angle), point.x * std::sin(angle) + point.y * std::cos(angle)};
  }
  // A scale of 0 can't be undone. The tiny value avoids a division by zero and moves points that
  // aren't at the anchor extremely far away.
  const double x = widget.m_scaleX != 0 ? widget.m_scaleX : 1e-9, y = widget.m_scaleY != 0 ? widget.m_scaleY : 1e-9;
  return {point.x / x + widget.m_anchor.x * widget.m_size.width, point.y / y + widget.m_anchor.y * widget.m_size.height};
}

// ---- Node

Node Node::create() { return Node(new Widget(WidgetKind::Node)); }
WidgetKind Node::getKind() const { return Read(*this).m_kind; }

void Node::setTag(int tag) const { Set(*this, &Widget::m_tag, tag); }
int Node::getTag() const { return Read(*this).m_tag; }
void Node::setName(std::string_view name) const { Set(*this, &Widget::m_name, name); }
// The reference points into the widget, so it must not be used after the widget is deleted.
const std::string& Node::getName() const { return Read(*this).m_name; }

void Node::setIntUserData(int value) const { Set(*this, &Widget::m_intData, value); }
int Node::getIntUserData() const { return Read(*this).m_intData; }
void Node::setInt64UserData(int64_t value) const { Set(*this, &Widget::m_int64Data, value); }
int64_t Node::getInt64UserData() const { return Read(*this).m_int64Data; }
void Node::setStringUserData(std::string_view value) const { Set(*this, &Widget::m_stringData, value); }
const std::string& Node::getStringUserData() const { return Read(*this).m_stringData; }

void Node::setVisible(bool visible) const { Set(*this, &Widget::m_visible, visible); }
// Checks the handle itself instead of using Read, so the result for an empty handle doesn't depend
// on how a new widget starts.
bool Node::isVisible() const { return widget() && widget()->m_visible; }
void Node::setOpacity(int opacity) const { Set(*this, &Widget::m_opacity, std::clamp(opacity, 0, 255)); }
int Node::getOpacity() const { return widget() ? widget()->m_opacity : 0; }
void Node::setColor(Color color) const { Set(*this, &Widget::m_color, color); }
Color Node::getColor() const { return Read(*this).m_color; }
void Node::EnableGray() const { Set(*this, &Widget::m_gray, true); }
void Node::DisableGray() const { Set(*this, &Widget::m_gray, false); }
bool Node::IsGray() const { return Read(*this).m_gray; }

void Node::setPosition(Point position) const {
  // Places the rows first. If they were placed later, that would overwrite the new position.
  if (widget() && widget()->m_parent) PlaceRows(*widget()->m_parent);
  Set(*this, &Widget::m_position, position);
}
Point Node::getPosition() const {
  if (widget() && widget()->m_parent) PlaceRows(*widget()->m_parent);
  return Read(*this).m_position;
}
Point Node::getLayoutPosition() const { return Read(*this).m_layoutPosition; }
Point Node::getWorldPosition() const {
  const Widget& widget = Read(*this);
  // Passes the anchor as a point inside the widget. ToParent subtracts it again, so the first step
  // gives the widget's position.
  return convertToWorldSpace({widget.m_anchor.x * widget.m_size.width, widget.m_anchor.y * widget.m_size.height});
}
Point Node::convertToWorldSpace(Point inside) const {
  // Goes up from the widget to the root, one coordinate system at a time. An empty handle returns
  // the point unchanged.
  for (const Widget* at = widget(); at; at = at->m_parent) inside = ToParent(*at, inside);
  return inside;
}
Point Node::convertToNodeSpace(Point onScreen) const {
  const Widget* at = widget();
  if (!at) return onScreen;
  // Converts for the parent first, so the calls reach the root and then work down to this widget.
  return FromParent(*at, at->m_parent ? Node(at->m_parent).convertToNodeSpace(onScreen) : onScreen);
}
void Node::setContentSize(Size size) const {
  Widget* at = widget();
  if (!at || at->m_size == size) return;
  at->m_size = size;
  // The size matters twice: as the area in which this widget places its own rows, and as a row of
  // its parent. m_layoutSize stays as it was.
  RowsMoved(at);
  RowsMoved(at->m_parent);
}
Size Node::getContentSize() const { return Read(*this).m_size; }
Size Node::GetOrigSize() const { return Read(*this).m_layoutSize; }
void Node::setAnchorPoint(Point anchor) const { Set(*this, &Widget::m_anchor, anchor); }
Point Node::getAnchorPoint() const { return Read(*this).m_anchor; }
void Node::setScale(double x, double y) const {
  Widget* at = widget();
  if (!at || (at->m_scaleX == x && at->m_scaleY == y)) return;
  at->m_scaleX = x;
  at->m_scaleY = y;
  RowsMoved(at->m_parent);
}
double Node::getScaleX() const { return Read(*this).m_scaleX; }
double Node::getScaleY() const { return Read(*this).m_scaleY; }
void Node::setRotation(double degrees) const { Set(*this, &Widget::m_rotation, degrees); }
double Node::getRotation() const { return Read(*this).m_rotation; }
void Node::setLocalZOrder(int order) const {
  Widget* at = widget();
  if (!at || at->m_zOrder == order) return;
  at->m_zOrder = order;
  if (!at->m_parent) return;
  auto& all = at->m_parent->m_children;
  // Children with equal z-orders keep their order. If A changes from 0 to 1 in A 0, B 0, C 1, the
  // result is B, A, C, whereas adding A again would put it after C.
  std::stable_sort(all.begin(), all.end(), [](const WidgetPointer& one, const WidgetPointer& other) {
    return one.raw()->m_zOrder < other.raw()->m_zOrder;
  });
  RowsMoved(at->m_parent);
}
int Node::getLocalZOrder() const { return Read(*this).m_zOrder; }

void Node::addChild(const Node& child) const {
  if (widget() && child) AddWidget(*widget(), *child.widget());
}
void Node::addChild(const Node& child, int zOrder) const {
  // Set before adding, because AddWidget uses it to find the place.
  Set(child, &Widget::m_zOrder, zOrder);
  addChild(child);
}
void Node::addChild(const Node& child, int zOrder, int tag) const {
  Set(child, &Widget::m_tag, tag);
  addChild(child, zOrder);
}
Node Node::getParent() const { return Node(Read(*this).m_parent); }
int Node::getChildrenCount() const { return static_cast<int>(Read(*this).m_children.size()); }
std::vector<Node> Node::getChildren() const {
  std::vector<Node> children;
  // The list holds its own handles, so callers can remove children while they go through it.
  for (const WidgetPointer& child : Read(*this).m_children) children.emplace_back(child.raw());
  return children;
}
Node Node::getChildByTag(int tag) const {
  for (const WidgetPointer& child : Read(*this).m_children) {
    if (child.raw()->m_tag == tag) return Node(child.raw());
  }
  return {};
}
Node Node::getChildByName(std::string_view name) const {
  for (const WidgetPointer& child : Read(*this).m_children) {
    if (child.raw()->m_name == name) return Node(child.raw());
  }
  return {};
}
// A name wins over a tag. A Control with neither looks for tag 0.
Node Node::find(Control control) const { return control.name.empty() ? findByTag(control.tag) : findByName(control.name); }
Node Node::findByTag(int tag) const {
  return Node(FindBelow(Read(*this), [&](const Widget& widget) { return widget.m_tag == tag; }));
}
Node Node::findByName(std::string_view name) const {
  return Node(FindBelow(Read(*this), [&](const Widget& widget) { return widget.m_name == name; }));
}
void Node::removeFromParent() const {
  if (!getParent()) return;
  RemoveWidget(*widget());
  // This handle keeps the widget alive after the removal. A widget that had no parent is left
  // open.
  if (!widget()->m_retained) CloseWidget(*widget());
}
void Node::removeChild(const Node& child) const {
  // Without the first check, an empty handle would equal the missing parent of a widget that has
  // none.
  if (widget() && child.getParent() == *this) child.removeFromParent();
}
void Node::removeChildByTag(int tag) const { removeChild(getChildByTag(tag)); }
void Node::removeAllChildren() const {
  Widget* at = widget();
  if (!at) return;
  KeepPlace(*at);
  // The children leave the list before they are closed, so the widget no longer refers to them
  // while their handlers are released.
  const std::vector<WidgetPointer> children = std::move(at->m_children);
  at->m_children.clear();
  CloseWidgets(children);
  RowsMoved(at);
}
Node Node::clone() const { return widget() ? Node(CopyWidget(*widget())) : Node(); }
void Node::retain() const { Set(*this, &Widget::m_retained, true); }

void Node::setTouchEnabled(bool enabled) const {
  // Either value replaces ByKind. After false, adding a handler no longer makes the widget take
  // touches.
  Set(*this, &Widget::m_touchable, enabled ? Touchable::On : Touchable::Off);
}
bool Node::isTouchEnabled() const { return widget() && widget()->takesTouches(); }
void Node::setSwallowTouches(bool swallow) const { Set(*this, &Widget::m_swallows, swallow); }
bool Node::isSwallowTouches() const { return widget() && widget()->m_swallows; }
void Node::setEnabled(bool enabled) const { Set(*this, &Widget::m_enabled, enabled); }
bool Node::isEnabled() const { return widget() && widget()->m_enabled; }
void Node::setBright(bool bright) const { Set(*this, &Widget::m_bright, bright); }
bool Node::isBright() const { return widget() && widget()->m_bright; }
void Node::addTouchEventListener(NodeHandler ended) const { Set(*this, &Widget::m_ended, std::move(ended)); }
void Node::addTouchBeganListener(NodeHandler began) const { Set(*this, &Widget::m_began, std::move(began)); }

}  // namespace zgame
