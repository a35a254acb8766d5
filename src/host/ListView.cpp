// Lists and other views that scroll. A list that is filled again keeps the row that the player was reading in its place,
// even if rows were added above or below. With other contents, it scrolls to its start. SetContents tells whether the
// contents are the same; without it, the rows are compared. jumpToBottom and scrollToShow set another position.
#include <unordered_map>

#include "host/Clock.h"
#include "host/ListContents.h"
#include "host/WidgetData.h"

namespace zgame {
namespace {
double WidthOf(const Widget& row) { return row.m_size.width * std::abs(row.m_scaleX); }
double HeightOf(const Widget& row) { return row.m_size.height * std::abs(row.m_scaleY); }
void Place(Widget& row, double left, double bottom) {
  row.m_position = {left + row.m_anchor.x * WidthOf(row), bottom + row.m_anchor.y * HeightOf(row)};
}

// The scroll position of a list, in distance from the top or from the left.
class Scroll {
 public:
  explicit Scroll(Widget& list)
      : m_extras(list.extras()), m_sideways(m_extras.m_direction == ScrollDirection::Horizontal), m_own(list.m_size) {}
  double get() const { return std::max(0.0, hidden()) * percent() / 100; }
  void set(double passed) { percent() = hidden() > 0 ? std::clamp(passed / hidden() * 100, 0.0, 100.0) : 0; }

 private:
  double hidden() const {
    return m_sideways ? m_extras.m_inner.width - m_own.width : m_extras.m_inner.height - m_own.height;
  }
  double& percent() const { return m_sideways ? m_extras.m_percentX : m_extras.m_percentY; }

  WidgetExtras& m_extras;
  const bool m_sideways;
  const Size m_own;
};

// Returns whether a text contains two letters in a row: "Ajax" does, but not "20.0K/3000" or "1d 02:03".
bool IsName(std::string_view text) {
  const auto isLetter = [](unsigned char letter) { return std::isalpha(letter) || letter >= 0x80; };
  return std::ranges::adjacent_find(text, [&](char one, char next) { return isLetter(one) && isLetter(next); }) !=
         text.end();
}

// Identifies a row after the list was filled again: by the IDs stored in the row and its controls, and by the first name in
// its texts.
struct Identity {
  size_t ids = 0;
  std::string_view name{};

  explicit Identity(const Widget& row) { Read(row); }
  size_t hash() const { return ids * 31 + std::hash<std::string_view>()(name); }

 private:
  void Read(const Widget& widget) {
    const auto add = [&](size_t id) {
      if (id) ids = ids * 1000003 + id;
    };
    add(widget.m_intData);
    add(widget.m_int64Data);
    if (!widget.m_stringData.empty()) add(std::hash<std::string>()(widget.m_stringData));
    if (name.empty() && widget.m_kind == WidgetKind::Text && IsName(widget.m_text)) name = widget.m_text;
    for (const WidgetPointer& child : widget.m_children) Read(*child.raw());
  }
};

// Called after a list was filled again. Scrolls to the row that the player was reading, or to the nearest one that still
// exists. Without SetContents, the list scrolls to its start if less than two thirds of the rows still exist on the same
// side of that row.
void RestorePlace(Widget& list) {
  const std::vector<ReadRow>& before = list.extras().m_read;
  std::unordered_map<size_t, std::vector<const Widget*>> rows;  // by identity; the last row first
  for (auto row = list.m_children.rbegin(); row != list.m_children.rend(); ++row)
    rows[Identity(*row->raw()).hash()].push_back(row->raw());
  std::vector<const Widget*> found;
  const ReadRow* read = nullptr;
  const Widget* now = nullptr;
  for (const ReadRow& row : before) {
    std::vector<const Widget*>& alike = rows[row.identity];
    found.push_back(alike.empty() ? nullptr : alike.back());
    if (alike.empty()) continue;
    alike.pop_back();
    if (read && std::abs(row.onScreen) >= std::abs(read->onScreen)) continue;
    read = &row;
    now = found.back();
  }
  const bool hasContents = !list.extras().m_contents.empty();
  if (!read) return Scroll(list).set(hasContents ? -before.front().onScreen : 0);
  size_t same = 0;
  for (size_t i = 0; i < before.size(); ++i)
    same += found[i] && (before[i].onScreen < read->onScreen) == (found[i]->m_start < now->m_start);
  Scroll(list).set(hasContents || same * 3 >= before.size() * 2 ? now->m_start - read->onScreen : 0);
}

void Jump(Widget* view, double WidgetExtras::*percent, double to) {
  if (!view) return;
  WidgetExtras& extras = view->extras();
  extras.*percent = std::clamp(to, 0.0, 100.0);
  extras.m_read.clear();
  extras.m_jumped = view->m_rowsMoved;
}
}  // namespace

// Called before all rows of a list are removed. Stores where the player is reading, unless the list is at its start.
void KeepPlace(Widget& list) {
  if (list.m_kind != WidgetKind::ListView || !list.m_extras || list.m_children.empty()) return;
  WidgetExtras& extras = *list.m_extras;
  if (extras.m_percentX <= 0 && extras.m_percentY <= 0 && extras.m_read.empty()) return;
  PlaceRows(list);
  if (!extras.m_read.empty() && extras.m_foundAt == DeviceTime()) return;  // filled twice in the same frame
  extras.m_read.clear();
  extras.m_foundAt = 0;
  const double passed = Scroll(list).get();
  if (passed <= 0) return;
  for (const WidgetPointer& row : list.m_children)
    extras.m_read.push_back({Identity(*row.raw()).hash(), row.raw()->m_start - passed});
}

static void PlaceList(Widget& list) {
  WidgetExtras& extras = list.extras();
  const bool sideways = extras.m_direction == ScrollDirection::Horizontal, jumped = std::exchange(extras.m_jumped, false);
  const double passed = Scroll(list).get();
  const Widget* read = nullptr;  // the first row in view
  double into = 0;
  for (const WidgetPointer& row : list.m_children) {
    if (row.raw()->m_start == kNoPlace || (read && row.raw()->m_start > passed)) continue;
    read = row.raw();
    into = passed - read->m_start;
  }

  double length = list.m_children.empty() ? 0 : extras.m_margin * (list.m_children.size() - 1.0);
  for (const WidgetPointer& row : list.m_children) length += sideways ? WidthOf(*row.raw()) : HeightOf(*row.raw());
  extras.m_inner = sideways ? Size{std::max(length, list.m_size.width), list.m_size.height}
                            : Size{list.m_size.width, std::max(length, list.m_size.height)};
  double start = 0;
  for (const WidgetPointer& row : list.m_children) {
    Widget& placed = *row.raw();
    placed.m_start = start;
    if (sideways) Place(placed, start, 0);
    else Place(placed, 0, extras.m_inner.height - start - HeightOf(placed));
    start += (sideways ? WidthOf(placed) : HeightOf(placed)) + extras.m_margin;
  }

  if (jumped || list.m_children.empty()) return;
  if (!extras.m_read.empty() && !extras.m_foundAt) extras.m_foundAt = DeviceTime();
  if (!extras.m_read.empty() && extras.m_foundAt == DeviceTime())
    return RestorePlace(list);  // also while rows are still being added
  extras.m_read.clear();
  if (read) Scroll(list).set(read->m_start + into);
}

void PlaceRows(Widget& view) {
  if (!view.m_rowsMoved) return;
  view.m_rowsMoved = false;
  if (view.m_kind == WidgetKind::ListView) return PlaceList(view);
  if (view.m_kind != WidgetKind::PageView) return;
  double left = 0;
  for (const WidgetPointer& page : view.m_children) {
    Place(*page.raw(), left, 0);
    left += view.m_size.width;
  }
  view.extras().m_inner = {left, view.m_size.height};
}

Point ScrollOffset(Widget& view) {
  if (!view.scrolls()) return {};
  PlaceRows(view);
  if (!view.m_extras) return {};
  const WidgetExtras& extras = *view.m_extras;
  if (view.m_kind == WidgetKind::PageView) return {-extras.m_page * view.m_size.width, 0};
  const double wider = std::max(0.0, extras.m_inner.width - view.m_size.width);
  const double higher = std::max(0.0, extras.m_inner.height - view.m_size.height);
  return {-wider * extras.m_percentX / 100, -higher * (1 - extras.m_percentY / 100)};
}

void ScrollView::setInnerContainerSize(Size size) const { Set(*this, &WidgetExtras::m_inner, size); }
Size ScrollView::getInnerContainerSize() const {
  if (!widget()) return {};
  PlaceRows(*widget());
  const Size inner = ReadExtras(*this).m_inner, own = getContentSize();
  return {std::max(inner.width, own.width), std::max(inner.height, own.height)};
}
void ScrollView::setDirection(ScrollDirection direction) const {
  Set(*this, &WidgetExtras::m_direction, direction);
  RowsMoved(widget());
}
ScrollDirection ScrollView::getDirection() const { return ReadExtras(*this).m_direction; }
void ScrollView::jumpToPercentVertical(double percent) const { Jump(widget(), &WidgetExtras::m_percentY, percent); }
void ScrollView::jumpToPercentHorizontal(double percent) const { Jump(widget(), &WidgetExtras::m_percentX, percent); }
double ScrollView::getPercentVertical() const {
  if (widget() && !ReadExtras(*this).m_jumped) PlaceRows(*widget());
  return ReadExtras(*this).m_percentY;
}
void ScrollView::scrollToShow(const Node& inside) const {
  if (!widget() || !inside.widget()) return;
  const Size own = getContentSize(), inner = getInnerContainerSize(), size = inside.getContentSize();
  const Point middle =
      convertToNodeSpace(inside.convertToWorldSpace({size.width / 2, size.height / 2})) - ScrollOffset(*widget());
  if (inner.width > own.width) {
    jumpToPercentHorizontal((middle.x - own.width / 2) / (inner.width - own.width) * 100);
  }
  if (inner.height > own.height) {
    jumpToPercentVertical(100 - (middle.y - own.height / 2) / (inner.height - own.height) * 100);
  }
}
void ScrollView::addEventListener(std::function<void(ScrollView, int)> scrolled) const {
  Set(*this, &WidgetExtras::m_scrolled, std::move(scrolled));
}

void ListView::pushBackCustomItem(const Node& row) const {
  if (widget() && row) InsertWidget(*widget(), *row.widget(), widget()->m_children.size());
}
void ListView::insertCustomItem(const Node& row, int index) const {
  if (widget() && row) InsertWidget(*widget(), *row.widget(), std::max(0, index));
}
Node ListView::getItem(int index) const {
  const auto& rows = Read(*this).m_children;
  return index >= 0 && index < static_cast<int>(rows.size()) ? Node(rows[index].raw()) : Node();
}
int ListView::getIndex(const Node& row) const {
  return widget() && row.getParent() == *this ? static_cast<int>(PlaceOf(*row.widget())) : -1;
}
void ListView::removeItem(int index) const { getItem(index).removeFromParent(); }
void ListView::removeAllItems() const { removeAllChildren(); }
void SetContents(const ListView& list, const std::vector<int>& which) {
  if (!list.widget() || std::exchange(list.widget()->extras().m_contents, which) == which) return;
  list.jumpToPercentVertical(0);
  list.jumpToPercentHorizontal(0);
}
void ListView::refreshView() const {
  if (widget()) PlaceRows(*widget());
}

void PageView::addPage(const Node& page) const { ListView(*this).pushBackCustomItem(page); }
void PageView::setCurPageIndex(int index) const {
  Set(*this, &WidgetExtras::m_page, std::clamp(index, 0, std::max(0, getPagesCount() - 1)));
}
void PageView::scrollToPage(int index) const {
  const int before = getCurPageIndex();
  setCurPageIndex(index);
  if (getCurPageIndex() == before) return;
  const NodeHandler turned = Read(*this).m_changed;
  turned(*this);
}
int PageView::getCurPageIndex() const { return ReadExtras(*this).m_page; }
void PageView::startAutoScroll(double seconds) const {
  if (!widget() || seconds <= 0) return;
  WidgetExtras& extras = widget()->extras();
  extras.m_turnEvery = extras.m_turnIn = seconds;
  StartMoving(*widget());
}
void PageView::addEventListener(NodeHandler turned) const { Set(*this, &Widget::m_changed, std::move(turned)); }

}  // namespace zgame
