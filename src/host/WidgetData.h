#pragma once
#include "host/Action.h"
#include "host/Actions.h"
#include "host/OldSprite.h"
#include "host/Widget.h"

// The data behind the widget handles, for the host's own source files.
namespace zgame {

struct RunningAction;

constexpr double kNoPlace = -1;

enum class Touchable : char { ByKind, On, Off };  // ByKind: on for controls such as buttons and widgets with a handler

// A row of a list before the refresh: a hash that identifies it, and its distance from the start of the visible part.
struct ReadRow {
  size_t identity;
  double onScreen;
};

// Values that only some widgets need. They are created when the first one is set.
struct WidgetExtras {
  // List, scroll and page views
  Size m_inner;
  ScrollDirection m_direction = ScrollDirection::Vertical;
  double m_percentX = 0, m_percentY = 0, m_margin = 0;
  std::vector<int> m_contents;  // of a list: set by SetContents
  std::vector<ReadRow> m_read;  // of a list that is being refreshed
  int64_t m_foundAt = 0;        // device time in ms when the scroll position was restored; 0: not yet
  bool m_jumped = false;        // the scroll position was set before the rows were placed
  int m_page = 0;
  double m_turnEvery = 0, m_turnIn = 0;  // seconds; 0: the pages don't turn by themselves
  std::function<void(ScrollView, int)> m_scrolled;

  // Countdowns
  double m_secondsLeft = 0, m_middleAt = 0;
  bool m_counting = false, m_showHours = true, m_showDays = true;
  NodeHandler m_atEnd, m_atMiddle;

  // Bars that fill by themselves (server time in ms)
  int64_t m_fillStart = 0, m_fillEnd = 0;

  // Rich texts and edit boxes
  std::vector<RichTextElement> m_elements;
  bool m_adapts = false;
  std::function<void(const std::string&)> m_link;
  std::string m_placeHolder;
  int m_maxLength = 0;
  bool m_numeric = false;
  NodeHandler m_returned;

  // Effects, animated sprites, figures
  std::string m_animation;
  bool m_playing = false, m_loops = false;
  double m_played = 0;
  NodeHandler m_playEnded, m_playHit;
  std::function<void(Armature, MovementEvent, const std::string&)> m_moved;
  std::function<void(Armature, const std::string&)> m_frameReached;
  int64_t m_targetTile = 0;

  // Pages
  std::string m_layout;
  int m_pageFlags = 0, m_pageZorder = -1;
  bool m_except = false, m_closing = false;
  Action m_whenClosed;
};

// Running animations of a widget. They aren't copied with the widget.
struct WidgetMotion {
  std::vector<std::shared_ptr<RunningAction>> m_actions;
  ActionTimeline m_timeline;
};

struct Widget {
  int m_handles = 0;
  WidgetKind m_kind = WidgetKind::Node;
  Touchable m_touchable = Touchable::ByKind;
  bool m_closed = false;    // all handles to it are empty
  bool m_retained = false;  // not closed when it is removed or its parent closes
  bool m_moving = false;    // Scene_Update advances it
  bool m_visible = true, m_swallows = true, m_enabled = true, m_bright = true, m_gray = false;
  bool m_selected = false;
  bool m_rowsMoved = false;  // its rows or pages must be placed again
  int m_tag = 0, m_zOrder = 0, m_opacity = 255, m_fontSize = 22, m_maxPercent = 100;
  Color m_color;
  int m_intData = 0;
  int64_t m_int64Data = 0;
  double m_percent = 0;
  Point m_position, m_layoutPosition, m_anchor;
  Size m_size, m_layoutSize;
  double m_scaleX = 1, m_scaleY = 1, m_rotation = 0;
  double m_start = kNoPlace;  // of a row: its distance from the start of the list

  Widget* m_parent = nullptr;
  std::vector<WidgetPointer> m_children;  // in drawing order
  std::string m_name, m_stringData, m_text, m_image;
  NodeHandler m_began, m_ended, m_changed;
  std::unique_ptr<WidgetExtras> m_extras;
  std::unique_ptr<WidgetMotion> m_motion;

  explicit Widget(WidgetKind kind);
  ~Widget();
  WidgetExtras& extras() {
    if (!m_extras) m_extras = std::make_unique<WidgetExtras>();
    return *m_extras;
  }
  WidgetMotion& motion() {
    if (!m_motion) m_motion = std::make_unique<WidgetMotion>();
    return *m_motion;
  }
  bool takesTouches() const;
  bool scrolls() const {
    return m_kind == WidgetKind::ListView || m_kind == WidgetKind::ScrollView || m_kind == WidgetKind::PageView;
  }
};

size_t WidgetCount();  // all existing widgets; tests find leaks with it

Widget* CopyWidget(const Widget& widget);  // with its children
void AddWidget(Widget& parent, Widget& child);
void RemoveWidget(Widget& child);
void CloseWidget(Widget& widget);  // also closes the widgets below it, except retained ones
void CloseWidgets(const std::vector<WidgetPointer>& widgets);
void DropClosed(Widget& parent);  // removes all closed children at once

void InsertWidget(Widget& parent, Widget& child, size_t at);
size_t PlaceOf(const Widget& child);  // the index among its parent's children

// Access to the data of a handle. An empty handle reads the values of a new widget and ignores changes.
const Widget& Read(const Node& node);
const WidgetExtras& ReadExtras(const Node& node);
template <class Value, class Given>
void Set(const Node& node, Value Widget::*member, Given&& value) {
  if (Widget* widget = node.widget()) widget->*member = std::forward<Given>(value);
}
template <class Value, class Given>
void Set(const Node& node, Value WidgetExtras::*member, Given&& value) {
  if (Widget* widget = node.widget()) widget->extras().*member = std::forward<Given>(value);
}

void RowsMoved(Widget* widget);  // the rows of this list must be placed again before their positions are read
void PlaceRows(Widget& view);    // places the rows of a list or the pages of a page view, if needed
void KeepPlace(Widget& list);    // stores the scroll position before all rows are removed and the list is refilled
Point ScrollOffset(Widget& view);
Point ToParent(const Widget& widget, Point inside);
Point FromParent(const Widget& widget, Point inParent);

class Page;
bool IsPageShown(const Page& page);
bool IsMapShown();

// Animates a widget from the next Scene_Update on, until all its animations have ended.
void StartMoving(Widget& widget);
void StopMoving(Widget& widget);  // and everything below it
void StopActions(Widget& widget);
std::vector<Node> MovingNodes(WidgetKind kind);
void StepActions(Widget& widget, double seconds);
void StepTimeline(Widget& widget, double seconds);
void StepEffect(Widget& widget, double seconds);

}  // namespace zgame
