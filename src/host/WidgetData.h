#pragma once
#include "host/Action.h"
#include "host/Actions.h"
#include "host/OldSprite.h"
#include "host/Widget.h"

// What stands behind the handles. For the scene's own sources.
namespace zgame {

struct RunningAction;

constexpr double kNoPlace = -1;

enum class Touchable : char { ByKind, On, Off };  // by kind: buttons and the like, and whatever has a handler

// A row that the player had before him: which it was, and how far below the top of its list.
struct ReadRow {
  size_t identity;
  double onScreen;
};

// What only some widgets have; they get it when it is first set.
struct WidgetExtras {
  // List, scroll and page views
  Size m_inner;
  ScrollDirection m_direction = ScrollDirection::Vertical;
  double m_percentX = 0, m_percentY = 0, m_margin = 0;
  std::vector<int> m_contents;  // of a list: which things it holds, where somebody has said so
  std::vector<ReadRow> m_read;  // of a list that is being painted again
  int64_t m_foundAt = 0;        // when it was last found where the player read
  bool m_jumped = false;        // somebody has said where it stands, though its rows wait for their places
  int m_page = 0;
  double m_turnEvery = 0, m_turnIn = 0;  // seconds; 0: the player turns the pages
  std::function<void(ScrollView, int)> m_scrolled;

  // Count-downs
  double m_secondsLeft = 0, m_middleAt = 0;
  bool m_counting = false, m_showHours = true, m_showDays = true;
  NodeHandler m_atEnd, m_atMiddle;

  // Bars that fill by server time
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

// What runs on a widget. A copy of the widget starts without.
struct WidgetMotion {
  std::vector<std::shared_ptr<RunningAction>> m_actions;
  ActionTimeline m_timeline;
};

struct Widget {
  int m_handles = 0;
  WidgetKind m_kind = WidgetKind::Node;
  Touchable m_touchable = Touchable::ByKind;
  bool m_closed = false;    // its page has gone: every handle is empty
  bool m_retained = false;  // outlives its page
  bool m_moving = false;    // the scene steps it
  bool m_visible = true, m_swallows = true, m_enabled = true, m_bright = true, m_gray = false;
  bool m_selected = false;
  bool m_rowsMoved = false;  // its rows or pages wait for their places
  int m_tag = 0, m_zOrder = 0, m_opacity = 255, m_fontSize = 22, m_maxPercent = 100;
  Color m_color;
  int m_intData = 0;
  int64_t m_int64Data = 0;
  double m_percent = 0;
  Point m_position, m_layoutPosition, m_anchor;
  Size m_size, m_layoutSize;
  double m_scaleX = 1, m_scaleY = 1, m_rotation = 0;
  double m_start = kNoPlace;  // of a row: how far from the beginning of its list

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

size_t WidgetCount();  // on pages, on maps, and those that somebody holds

Widget* CopyWidget(const Widget& widget);  // with its children
void AddWidget(Widget& parent, Widget& child);
void RemoveWidget(Widget& child);
void CloseWidget(Widget& widget);  // with everything below that nobody retains
void CloseWidgets(const std::vector<WidgetPointer>& widgets);
void DropClosed(Widget& parent);  // those of its children, in one go

void InsertWidget(Widget& parent, Widget& child, size_t at);
size_t PlaceOf(const Widget& child);  // among its parent's children

// What the handles read and write; an empty one reads the values of a new widget.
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

void RowsMoved(Widget* widget);  // a list places its rows anew before anybody looks
void PlaceRows(Widget& view);    // gives the rows of a list and the pages of a page view their places
void KeepPlace(Widget& list);    // before all its rows go: others may take their places
Point ScrollOffset(Widget& view);
Point ToParent(const Widget& widget, Point inside);
Point FromParent(const Widget& widget, Point inParent);

class Page;
bool IsPageShown(const Page& page);
bool IsMapShown();

// Steps a widget from the next frame on, until nothing on it moves.
void StartMoving(Widget& widget);
void StopMoving(Widget& widget);  // and everything below it
void StopActions(Widget& widget);
std::vector<Node> MovingNodes(WidgetKind kind);
void StepActions(Widget& widget, double seconds);
void StepTimeline(Widget& widget, double seconds);
void StepEffect(Widget& widget, double seconds);

}  // namespace zgame
