#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "host/Geometry.h"

// The widgets of pages and maps. Node and its subclasses are small handles that can be copied freely. An empty handle
// returns default values such as 0, "" or false, and ignores changes. When a page closes, the handles to its widgets become
// empty. A widget without a parent exists as long as a handle refers to it. A widget that is removed from its parent closes,
// unless it was retained.
namespace zgame {

class Node;
class NodeAction;      // host/Actions.h
class ActionTimeline;  // host/Actions.h
struct Widget;

enum class WidgetKind {
  Node,
  Layout,
  Button,
  Text,
  TextBMFont,
  TextAtlas,
  ImageView,
  CheckBox,
  Slider,
  LoadingBar,
  EditBox,
  ScrollView,
  ListView,
  PageView,
  RichText,
  Sprite,
  ProgressTimer,
  TMXTileMap,
  Particle,
  OldSprite,
  Armature,
  ActorTouch,
};

enum TouchEvent : int { TouchBegan, TouchEnded };

// A callback of a widget. It takes no argument, or the widget as a Node or any of its subclasses.
class NodeHandler {
  struct Sender;

 public:
  NodeHandler() = default;
  NodeHandler(std::nullptr_t) {}
  template <class Operation>
  NodeHandler(Operation operation) requires(!std::same_as<std::remove_cvref_t<Operation>, NodeHandler>);

  explicit operator bool() const { return m_run != nullptr; }
  void operator()(const Node& sender) const {
    if (m_run) m_run(sender);
  }

 private:
  std::function<void(const Node&)> m_run;
};

// A pointer that counts the references to a widget. The last one deletes the widget.
class WidgetPointer {
 public:
  WidgetPointer() = default;
  explicit WidgetPointer(Widget* widget);
  WidgetPointer(const WidgetPointer& other) : WidgetPointer(other.m_widget) {}
  WidgetPointer(WidgetPointer&& other) noexcept : m_widget(other.m_widget) { other.m_widget = nullptr; }
  WidgetPointer& operator=(WidgetPointer other) noexcept {
    std::swap(m_widget, other.m_widget);
    return *this;
  }
  ~WidgetPointer() {
    if (m_widget) Release();
  }
  Widget* get() const;  // nullptr if the widget is closed
  Widget* raw() const { return m_widget; }

 private:
  void Release();
  Widget* m_widget = nullptr;
};

// Identifies a control of a page by its name in the layout, or by its tag where guides or the host use numbers.
struct Control {
  constexpr Control() = default;
  constexpr Control(int tag) : tag(tag) {}
  constexpr Control(const char* name) : name(name) {}
  constexpr Control(std::string_view name) : name(name) {}
  Control(const std::string& name) : name(name) {}
  explicit constexpr operator bool() const { return tag || !name.empty(); }
  bool operator==(const Control&) const = default;

  int tag = 0;
  std::string_view name{};
};

class Node {
 public:
  Node() = default;
  explicit Node(Widget* widget) : m_widget(widget) {}
  static Node create();

  explicit operator bool() const { return m_widget.get() != nullptr; }
  bool operator==(const Node& other) const { return m_widget.get() == other.m_widget.get(); }
  WidgetKind getKind() const;

  void setTag(int tag) const;
  int getTag() const;
  void setName(std::string_view name) const;
  const std::string& getName() const;

  // Values that a page stores on a widget for its handlers, such as an ID, an index or a name.
  void setIntUserData(int value) const;
  int getIntUserData() const;
  void setInt64UserData(int64_t value) const;
  int64_t getInt64UserData() const;
  void setStringUserData(std::string_view value) const;
  const std::string& getStringUserData() const;

  void setVisible(bool visible) const;
  bool isVisible() const;              // the widget's own setting
  bool isShown() const;                // on a visible page or map, and no parent is hidden
  void setOpacity(int opacity) const;  // 0 to 255
  int getOpacity() const;
  void setColor(Color color) const;
  Color getColor() const;
  void EnableGray() const;
  void DisableGray() const;
  bool IsGray() const;

  void setPosition(Point position) const;
  void setPosition(double x, double y) const { setPosition({x, y}); }
  void setPositionX(double x) const { setPosition({x, getPositionY()}); }
  void setPositionY(double y) const { setPosition({getPositionX(), y}); }
  Point getPosition() const;
  double getPositionX() const { return getPosition().x; }
  double getPositionY() const { return getPosition().y; }
  Point getLayoutPosition() const;
  Point getWorldPosition() const;  // the position of its anchor on the screen
  Point convertToWorldSpace(Point inside) const;
  Point convertToNodeSpace(Point onScreen) const;
  void setContentSize(Size size) const;
  void setContentSize(double width, double height) const { setContentSize(Size{width, height}); }
  Size getContentSize() const;
  Size GetOrigSize() const;  // the size in the layout
  void setAnchorPoint(Point anchor) const;
  void setAnchorPoint(double x, double y) const { setAnchorPoint({x, y}); }
  Point getAnchorPoint() const;
  void setScale(double scale) const { setScale(scale, scale); }
  void setScale(double x, double y) const;
  void setScaleX(double x) const { setScale(x, getScaleY()); }
  void setScaleY(double y) const { setScale(getScaleX(), y); }
  double getScale() const { return getScaleX(); }
  double getScaleX() const;
  double getScaleY() const;
  void setRotation(double degrees) const;
  double getRotation() const;
  void setLocalZOrder(int order) const;
  int getLocalZOrder() const;

  void addChild(const Node& child) const;  // removes the child from its old parent
  void addChild(const Node& child, int zOrder) const;
  void addChild(const Node& child, int zOrder, int tag) const;
  Node getParent() const;
  int getChildrenCount() const;
  std::vector<Node> getChildren() const;  // in drawing order
  Node getChildByTag(int tag) const;      // direct children only
  Node getChildByName(std::string_view name) const;
  Node find(Control control) const;  // anywhere below the node, direct children first
  Node findByTag(int tag) const;
  Node findByName(std::string_view name) const;
  // A removed widget stops its animations and countdowns. It closes, unless it was retained.
  void removeFromParent() const;
  void removeChild(const Node& child) const;
  void removeChildByTag(int tag) const;
  void removeAllChildren() const;
  Node clone() const;  // with its children, handlers and user data; without a parent
  // Keeps the widget when it is removed or its parent closes, as long as a handle refers to it. For reused rows and effects.
  void retain() const;

  void setTouchEnabled(bool enabled) const;
  bool isTouchEnabled() const;
  void setSwallowTouches(bool swallow) const;  // false: touches also reach the widgets below
  bool isSwallowTouches() const;
  void setEnabled(bool enabled) const;  // a disabled control ignores touches and looks disabled
  bool isEnabled() const;
  void setBright(bool bright) const;
  bool isBright() const;
  // A widget has one handler of each kind; a new one replaces the old one.
  void addTouchEventListener(NodeHandler ended) const;
  void addTouchBeganListener(NodeHandler began) const;
  // The positions on the screen where the last touch began and ended. After a swipe they differ.
  Point getTouchBeganPosition() const;
  Point getTouchEndPosition() const;

  void runAction(const NodeAction& action) const;
  void runAction(const ActionTimeline& timeline) const;
  void stopAllActions() const;
  void stopActionByTag(int tag) const;
  bool hasAction() const;
  bool hasAction(int tag) const;
  ActionTimeline getTimeline() const;  // the timeline that was started last, or an empty handle

  Widget* widget() const { return m_widget.get(); }  // for the host only

 private:
  WidgetPointer m_widget;
};

// The members that all subclasses of Node need. Any node can be converted to any subclass.
#define ZGAME_WIDGET(Kind, Base)                  \
  Kind() = default;                               \
  explicit Kind(const Node& node) : Base(node) {} \
  static Kind create();                           \
  Kind clone() const { return Kind(Node::clone()); }

class Layout : public Node {
 public:
  ZGAME_WIDGET(Layout, Node)
};

class Text : public Node {
 public:
  ZGAME_WIDGET(Text, Node)
  void setString(std::string_view text) const;
  const std::string& getString() const;
  void setTextColor(Color color) const { setColor(color); }
  Size GetTextRealSize() const;  // the size of the text, wrapped at the widget's width
};

// Digits drawn from an image.
class TextAtlas : public Text {
 public:
  ZGAME_WIDGET(TextAtlas, Text)
};

// A text that can also show a countdown.
class TextBMFont : public Text {
 public:
  ZGAME_WIDGET(TextBMFont, Text)
  void startTimer(double seconds, bool showHours = true, bool showDays = true) const;
  void stopTimer() const;
  void resumeTimer() const;      // from where it was stopped
  double getRemainTime() const;  // seconds; 0 while no countdown runs
  void addTimerEndEventListener(NodeHandler atZero) const;
  void addTimerMiddleCallEventListener(NodeHandler middle) const;
  void setMiddleCallRemainTime(double seconds) const;  // the remaining time at which the middle listener is called once
  void ClearCallBackFunction() const;
};

class ImageView : public Node {
 public:
  ZGAME_WIDGET(ImageView, Node)
  void loadTexture(std::string_view image) const;  // a sprite frame or a file
  const std::string& getTexture() const;
};

class Button : public Node {
 public:
  ZGAME_WIDGET(Button, Node)
  void loadTextureNormal(std::string_view image) const;
  const std::string& getTexture() const;
  void setTitleText(std::string_view text) const;
  const std::string& getTitleText() const;
};

class CheckBox : public Node {
 public:
  ZGAME_WIDGET(CheckBox, Node)
  void setSelected(bool selected) const;
  bool isSelected() const;
  void addEventListener(NodeHandler changed) const;  // called when the player changes the value
};

class Slider : public Node {
 public:
  ZGAME_WIDGET(Slider, Node)
  void setMaxPercent(int most) const;  // 100 unless set
  int getMaxPercent() const;
  void setPercent(int percent) const;
  int getPercent() const;
  void addEventListener(NodeHandler changed) const;  // called when the player changes the value
};

class LoadingBar : public Node {
 public:
  ZGAME_WIDGET(LoadingBar, Node)
  void setPercent(double percent) const;
  double getPercent() const;
  void startAutoTimePercent(int64_t start, int64_t end) const;  // fills the bar from `start` to `end` (server time in ms)
  void stopTimer() const;
  void loadTexture(std::string_view image) const;
  const std::string& getTexture() const;
};

class EditBox : public Node {
 public:
  ZGAME_WIDGET(EditBox, Node)
  void setString(std::string_view text) const;
  const std::string& getString() const;
  void setPlaceHolder(std::string_view text) const;
  const std::string& getPlaceHolder() const;
  void setMaxLength(int characters) const;  // 0: no limit
  void setNumeric(bool digitsOnly) const;
  void addReturnListener(NodeHandler finished) const;  // called when the player has finished typing
};
using TextField = EditBox;

enum class ScrollDirection { None, Vertical, Horizontal, Both };

class ScrollView : public Layout {
 public:
  ZGAME_WIDGET(ScrollView, Layout)
  void setInnerContainerSize(Size size) const;
  Size getInnerContainerSize() const;
  void setDirection(ScrollDirection direction) const;  // None: the player can't scroll it
  ScrollDirection getDirection() const;
  // 0 is the top or the left, 100 the bottom or the right.
  void jumpToPercentVertical(double percent) const;
  void jumpToPercentHorizontal(double percent) const;
  void jumpToTop() const { jumpToPercentVertical(0); }
  void jumpToBottom() const { jumpToPercentVertical(100); }
  double getPercentVertical() const;
  void scrollToShow(const Node& inside) const;                                 // scrolls until the widget is visible
  void addEventListener(std::function<void(ScrollView, int)> scrolled) const;  // the int: UISCROLLVIEW_...
};

class ListView : public ScrollView {
 public:
  ZGAME_WIDGET(ListView, ScrollView)
  void pushBackCustomItem(const Node& row) const;
  void insertCustomItem(const Node& row, int index) const;
  int getItemsCount() const { return getChildrenCount(); }
  Node getItem(int index) const;  // index starts at 0; empty if there is no such row
  std::vector<Node> getItems() const { return getChildren(); }
  int getIndex(const Node& row) const;  // -1 if it isn't a row of this list
  void removeItem(int index) const;
  void removeAllItems() const;
  void refreshView() const;  // places the rows now, not only when their positions are needed
};

class PageView : public Layout {
 public:
  ZGAME_WIDGET(PageView, Layout)
  void addPage(const Node& page) const;
  int getPagesCount() const { return getChildrenCount(); }
  void setCurPageIndex(int index) const;
  void scrollToPage(int index) const;
  int getCurPageIndex() const;
  void startAutoScroll(double seconds) const;  // shows the next page after each interval, and the first page after the last
  void addEventListener(NodeHandler turned) const;
};

// A part of a rich text. Its text can contain line breaks and markup tags such as "//[{255,0,0}]red/",
// "ICON{emoji_1.png#32#32}" and "HTML{link}its text".
struct RichTextElement {
  std::string text{};
  Color color{};
  int size = 22;
  int tag = 0;
  std::string font = "font/myfont_nocn.ttf";
  int opacity = 255;
  std::string image{};  // drawn instead of the text
  Size imageSize{};
  std::string link{};
};

class RichText : public Node {
 public:
  ZGAME_WIDGET(RichText, Node)
  void pushBackElement(const RichTextElement& element) const;
  const std::vector<RichTextElement>& getElements() const;  // split at the markup tags
  void removeAllElements() const;
  std::string getString() const;  // without markup tags
  void addLinkListener(std::function<void(const std::string& link)> touched) const;
  void ignoreContentAdaptWithSize(bool adapt) const;  // true: as wide as the text; false: wraps at the widget's width
  Size GetTextRealSize() const;                       // the size of the whole text
};

class Sprite : public Node {
 public:
  ZGAME_WIDGET(Sprite, Node)
  static Sprite create(std::string_view image);
  void setSpriteFrame(std::string_view image) const;
  const std::string& getTexture() const;
};

// An image that is uncovered around its middle as the percentage grows, for example for a cooldown.
class ProgressTimer : public Sprite {
 public:
  ZGAME_WIDGET(ProgressTimer, Sprite)
  static ProgressTimer create(std::string_view image);
  void setPercentage(double percent) const;
  double getPercentage() const;
};

class TMXTileMap : public Node {
 public:
  ZGAME_WIDGET(TMXTileMap, Node)
};

struct NodeHandler::Sender {
  const Node& m_node;
  template <std::derived_from<Node> Kind>
  operator Kind() const {
    return Kind(m_node);
  }
};

template <class Operation>
NodeHandler::NodeHandler(Operation operation) requires(!std::same_as<std::remove_cvref_t<Operation>, NodeHandler>) {
  if constexpr (requires { operation == nullptr; }) {
    if (operation == nullptr) return;
  }
  if constexpr (std::invocable<Operation&, const Node&>) {
    m_run = std::move(operation);
  } else if constexpr (std::invocable<Operation&>) {
    m_run = [operation = std::move(operation)](const Node&) mutable { std::invoke(operation); };
  } else {
    m_run = [operation = std::move(operation)](const Node& node) mutable { std::invoke(operation, Sender{node}); };
  }
}

}  // namespace zgame
