#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "host/Geometry.h"

// The widgets of a page. Node and its kinds are small handles: copy them freely. An empty one answers 0, "" or false
// and ignores changes, and a handle into a page is empty from the moment the page has closed. A widget lives with its
// parent, or without one as long as somebody holds it.
namespace zgame {

class Node;
class NodeAction;      // host/Actions.h
class ActionTimeline;  // host/Actions.h
struct Widget;

enum class WidgetKind {
  Node, Layout, Button, Text, TextBMFont, TextAtlas, ImageView, CheckBox, Slider, LoadingBar, EditBox, ScrollView,
  ListView, PageView, RichText, Sprite, ProgressTimer, TMXTileMap, Particle, OldSprite, Armature, ActorTouch,
};

enum TouchEvent : int { TouchBegan, TouchEnded };

// What a widget calls: an operation that takes the widget, as any of its kinds, or nothing.
class NodeHandler {
  struct Sender;

 public:
  NodeHandler() = default;
  NodeHandler(std::nullptr_t) {}
  template <class Operation>
    requires(!std::same_as<std::remove_cvref_t<Operation>, NodeHandler>)
  NodeHandler(Operation operation);

  explicit operator bool() const { return m_run != nullptr; }
  void operator()(const Node& sender) const {
    if (m_run) m_run(sender);
  }

 private:
  std::function<void(const Node&)> m_run;
};

// Counts the handles of a widget, and knows whether its page has closed.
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
  Widget* get() const;  // none once the widget's page has closed
  Widget* raw() const { return m_widget; }

 private:
  void Release();
  Widget* m_widget = nullptr;
};

class Node {
 public:
  Node() = default;
  explicit Node(Widget* widget) : m_widget(widget) {}
  static Node create();

  explicit operator bool() const { return m_widget.get() != nullptr; }
  bool operator==(const Node& other) const { return m_widget.get() == other.m_widget.get(); }
  WidgetKind getKind() const;

  void setTag(int tag);
  int getTag() const;
  void setName(std::string_view name);
  const std::string& getName() const;

  // What a page keeps on a widget for its handlers: an ID, a place in a list, a name.
  void setIntUserData(int value);
  int getIntUserData() const;
  void setInt64UserData(int64_t value);
  int64_t getInt64UserData() const;
  void setStringUserData(std::string_view value);
  const std::string& getStringUserData() const;

  void setVisible(bool visible);
  bool isVisible() const;          // by its own switch
  bool isShown() const;            // on an open page, with nothing above it hidden
  void setOpacity(int opacity);    // 0 to 255
  int getOpacity() const;
  void setColor(Color color);
  Color getColor() const;
  void EnableGray();
  void DisableGray();
  bool IsGray() const;

  void setPosition(Point position);
  void setPosition(double x, double y) { setPosition({x, y}); }
  void setPositionX(double x) { setPosition({x, getPositionY()}); }
  void setPositionY(double y) { setPosition({getPositionX(), y}); }
  Point getPosition() const;
  double getPositionX() const { return getPosition().x; }
  double getPositionY() const { return getPosition().y; }
  Point getLayoutPosition() const;  // where the layout put it
  Point getWorldPosition() const;   // of its anchor, on the screen
  Point convertToWorldSpace(Point inside) const;
  Point convertToNodeSpace(Point onScreen) const;
  void setContentSize(Size size);
  void setContentSize(double width, double height) { setContentSize(Size{width, height}); }
  Size getContentSize() const;
  Size GetOrigSize() const;         // in the layout
  void setAnchorPoint(Point anchor);
  void setAnchorPoint(double x, double y) { setAnchorPoint({x, y}); }
  Point getAnchorPoint() const;
  void setScale(double scale) { setScale(scale, scale); }
  void setScale(double x, double y);
  void setScaleX(double x) { setScale(x, getScaleY()); }
  void setScaleY(double y) { setScale(getScaleX(), y); }
  double getScale() const { return getScaleX(); }
  double getScaleX() const;
  double getScaleY() const;
  void setRotation(double degrees);
  double getRotation() const;
  void setLocalZOrder(int order);
  int getLocalZOrder() const;

  void addChild(const Node& child);  // takes it from its old parent
  void addChild(const Node& child, int zOrder);
  void addChild(const Node& child, int zOrder, int tag);
  Node getParent() const;
  int getChildrenCount() const;
  std::vector<Node> getChildren() const;      // in drawing order
  Node getChildByTag(int tag) const;          // among its own children
  Node getChildByName(std::string_view name) const;
  Node findByTag(int tag) const;              // anywhere below, the nearest first
  Node findByName(std::string_view name) const;
  // What leaves its parent stands still: its actions and count-downs end.
  void removeFromParent();
  void removeChild(const Node& child);
  void removeChildByTag(int tag);
  void removeAllChildren();
  Node clone() const;  // with its children, handlers and user data; without a parent
  // Outlives the page that shows it, as long as somebody holds it: pooled rows, effects that play again.
  void retain();

  void setTouchEnabled(bool enabled);
  bool isTouchEnabled() const;
  void setSwallowTouches(bool swallow);  // false: a touch also reaches what lies below
  bool isSwallowTouches() const;
  void setEnabled(bool enabled);         // a disabled control takes no touch and looks it
  bool isEnabled() const;
  void setBright(bool bright);
  bool isBright() const;
  // One handler each; a new one replaces the old one.
  void addTouchEventListener(NodeHandler ended);
  void addTouchBeganListener(NodeHandler began);
  // Where the last touch went down and up again on the screen: a swipe goes far.
  Point getTouchBeganPosition() const;
  Point getTouchEndPosition() const;

  void runAction(const NodeAction& action);
  void runAction(const ActionTimeline& timeline);
  void stopAllActions();
  void stopActionByTag(int tag);
  bool hasAction() const;
  bool hasAction(int tag) const;
  ActionTimeline getTimeline() const;  // that runs on it, or none

  Widget* widget() const { return m_widget.get(); }  // for the host

 private:
  WidgetPointer m_widget;
};

// What the kinds have in common: made from any node, and looked at as that kind.
#define ZGAME_WIDGET(Kind, Base)                      \
  Kind() = default;                                   \
  explicit Kind(const Node& node) : Base(node) {}     \
  static Kind create();                               \
  Kind clone() const { return Kind(Node::clone()); }

class Layout : public Node {
 public:
  ZGAME_WIDGET(Layout, Node)
};

class Text : public Node {
 public:
  ZGAME_WIDGET(Text, Node)
  void setString(std::string_view text);
  const std::string& getString() const;
  void setTextColor(Color color) { setColor(color); }
  void setFontSize(int size);
  int getFontSize() const;
  Size GetTextRealSize() const;  // of the laid-out text, wrapped at the widget's width
};

// Digits drawn from an image.
class TextAtlas : public Text {
 public:
  ZGAME_WIDGET(TextAtlas, Text)
};

// Also counts seconds down by itself.
class TextBMFont : public Text {
 public:
  ZGAME_WIDGET(TextBMFont, Text)
  void startTimer(double seconds, bool showHours = true, bool showDays = true);
  void stopTimer();
  double getRemainTime() const;  // seconds; 0 when none runs
  void addTimerEndEventListener(NodeHandler atZero);
  void addTimerMiddleCallEventListener(NodeHandler middle);
  void setMiddleCallRemainTime(double seconds);  // the middle listener runs once when so much is left
  void ClearCallBackFunction();
};

class ImageView : public Node {
 public:
  ZGAME_WIDGET(ImageView, Node)
  void loadTexture(std::string_view image);  // a sprite frame or a file
  const std::string& getTexture() const;
};

class Button : public Node {
 public:
  ZGAME_WIDGET(Button, Node)
  void loadTextureNormal(std::string_view image);
  const std::string& getTexture() const;
  void setTitleText(std::string_view text);
  const std::string& getTitleText() const;
};

class CheckBox : public Node {
 public:
  ZGAME_WIDGET(CheckBox, Node)
  void setSelected(bool selected);
  bool isSelected() const;
  void addEventListener(NodeHandler changed);  // by the player
};

class Slider : public Node {
 public:
  ZGAME_WIDGET(Slider, Node)
  void setMaxPercent(int most);  // 100 unless set
  int getMaxPercent() const;
  void setPercent(int percent);
  int getPercent() const;
  void addEventListener(NodeHandler changed);  // by the player
};

class LoadingBar : public Node {
 public:
  ZGAME_WIDGET(LoadingBar, Node)
  void setPercent(double percent);
  double getPercent() const;
  void startAutoTimePercent(int64_t start, int64_t end);  // fills by itself between two server times
  void stopTimer();
  void loadTexture(std::string_view image);
  const std::string& getTexture() const;
};

class EditBox : public Node {
 public:
  ZGAME_WIDGET(EditBox, Node)
  void setString(std::string_view text);
  const std::string& getString() const;
  void setPlaceHolder(std::string_view text);
  const std::string& getPlaceHolder() const;
  void setMaxLength(int characters);  // 0: any
  void setNumeric(bool digitsOnly);
  void addReturnListener(NodeHandler finished);   // the player has finished his input
  void addChangedListener(NodeHandler changed);
};
using TextField = EditBox;

enum class ScrollDirection { None, Vertical, Horizontal, Both };

class ScrollView : public Layout {
 public:
  ZGAME_WIDGET(ScrollView, Layout)
  void setInnerContainerSize(Size size);
  Size getInnerContainerSize() const;
  void setDirection(ScrollDirection direction);  // None: the player can't scroll it
  ScrollDirection getDirection() const;
  // 0 is the top or the left, 100 the bottom or the right.
  void jumpToPercentVertical(double percent);
  void jumpToPercentHorizontal(double percent);
  void jumpToTop() { jumpToPercentVertical(0); }
  void jumpToBottom() { jumpToPercentVertical(100); }
  void jumpToLeft() { jumpToPercentHorizontal(0); }
  void jumpToRight() { jumpToPercentHorizontal(100); }
  double getPercentVertical() const;
  double getPercentHorizontal() const;
  void scrollToShow(const Node& inside);  // so far that it is in view
  void addEventListener(std::function<void(ScrollView, int)> scrolled);  // with a UISCROLLVIEW_ value
};

class ListView : public ScrollView {
 public:
  ZGAME_WIDGET(ListView, ScrollView)
  void pushBackCustomItem(const Node& row);
  void insertCustomItem(const Node& row, int index);
  int getItemsCount() const { return getChildrenCount(); }
  Node getItem(int index) const;  // counted from 0; none beyond the end
  std::vector<Node> getItems() const { return getChildren(); }
  int getIndex(const Node& row) const;  // -1 for a stranger
  void removeItem(int index);
  void removeAllItems();
  void refreshView();  // places the rows now; it happens by itself before anybody looks
};

class PageView : public Layout {
 public:
  ZGAME_WIDGET(PageView, Layout)
  void addPage(const Node& page);
  Node getPage(int index) const;
  int getPagesCount() const { return getChildrenCount(); }
  void setCurPageIndex(int index);
  void scrollToPage(int index);
  int getCurPageIndex() const;
  void startAutoScroll(double seconds);  // turns to the next page by itself, after the last to the first
  void stopAutoScroll();
  void addEventListener(NodeHandler turned);
};

// Its text may hold line breaks and marks: "//[{255,0,0}]red/", "ICON{emoji_1.png#32#32}", "HTML{link}its text".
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
  void pushBackElement(const RichTextElement& element);
  const std::vector<RichTextElement>& getElements() const;  // split at their marks
  void removeAllElements();
  std::string getString() const;  // as the player reads it
  void addLinkListener(std::function<void(const std::string& link)> touched);
  void ignoreContentAdaptWithSize(bool adapt);  // true: as wide as the text; false: wraps at the widget's width
  Size GetTextRealSize() const;                 // of the laid-out text
};

class Sprite : public Node {
 public:
  ZGAME_WIDGET(Sprite, Node)
  static Sprite create(std::string_view image);
  void setSpriteFrame(std::string_view image);
  const std::string& getTexture() const;
  void setFlippedX(bool flipped);
  bool isFlippedX() const;
};

// A picture uncovered by turning, such as a cooldown.
class ProgressTimer : public Sprite {
 public:
  ZGAME_WIDGET(ProgressTimer, Sprite)
  static ProgressTimer create(std::string_view image);
  void setPercentage(double percent);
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
  requires(!std::same_as<std::remove_cvref_t<Operation>, NodeHandler>)
NodeHandler::NodeHandler(Operation operation) {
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
