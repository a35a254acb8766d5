#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "host/Widget.h"

namespace zgame {

// What a widget does over time. Run with node.runAction(...), also several side by side. They are plain values: one may
// run on many widgets.
//   icon.runAction(Sequence({DelayTime(0.5), EaseSineIn(MoveTo(0.8, {x, 30})), CallFunc(DropRes_Landed)}));
class NodeAction {
 public:
  struct Definition;
  NodeAction() = default;
  explicit NodeAction(std::shared_ptr<const Definition> definition) : m_definition(std::move(definition)) {}
  NodeAction withTag(int tag) const;  // for stopActionByTag and hasAction
  const Definition* operator->() const { return m_definition.get(); }
  explicit operator bool() const { return m_definition != nullptr; }

 private:
  std::shared_ptr<const Definition> m_definition;
};

NodeAction MoveTo(double seconds, Point to);
NodeAction MoveBy(double seconds, Point by);
NodeAction BezierTo(double seconds, Point bend1, Point bend2, Point to);  // along a cubic curve
NodeAction ScaleTo(double seconds, double scale);
NodeAction ScaleTo(double seconds, double x, double y);
NodeAction RotateBy(double seconds, double degrees);
NodeAction FadeIn(double seconds);
NodeAction FadeOut(double seconds);
NodeAction FadeTo(double seconds, int opacity);
NodeAction ProgressFromTo(double seconds, double from, double to);  // percent of a progress timer or bar
NodeAction Shake(double seconds, double x, double y);               // returns to its place

NodeAction DelayTime(double seconds);
NodeAction CallFunc(NodeHandler operation);
NodeAction Place(Point position);
NodeAction Show();
NodeAction Hide();
NodeAction RemoveSelf();

NodeAction Sequence(std::vector<NodeAction> actions);
NodeAction Spawn(std::vector<NodeAction> actions);  // at the same time, ends with the longest
NodeAction Repeat(NodeAction action, int times);
NodeAction RepeatForever(NodeAction action);
NodeAction Every(double seconds, NodeHandler operation);  // for ever; ends with the widget

// The pace of an action. A sequence or a repetition is slowed down and hastened as a whole.
NodeAction EaseSineIn(NodeAction action);
NodeAction EaseSineOut(NodeAction action);
NodeAction EaseBackIn(NodeAction action);
NodeAction EaseBackOut(NodeAction action);
NodeAction EaseBounceOut(NodeAction action);
NodeAction EaseQuadraticOut(NodeAction action);
NodeAction EaseCubicOut(NodeAction action);
NodeAction EaseQuinticOut(NodeAction action);
NodeAction EaseExponentialIn(NodeAction action);
NodeAction EaseExponentialOut(NodeAction action);

// Counts a number text from one value to another.
struct CActionNumChange {
  static NodeAction create(double seconds, int64_t from, int64_t to, bool thousands = false);
};

// The animation that a layout file brings along. It goes on answering after its page has closed.
//   ActionTimeline timeline = ActionTimeline::create("UI/Beginmap_skip");
//   image.runAction(timeline);
//   timeline.gotoFrameAndPlay(0, true);
class ActionTimeline {
 public:
  struct State;
  ActionTimeline() = default;
  static ActionTimeline create(std::string_view layout);  // none when the layout has no timeline

  explicit operator bool() const { return m_state != nullptr; }
  void gotoFrameAndPlay(int start, bool loop);
  void gotoFrameAndPlay(int start, int end, bool loop);
  void gotoFrameAndPause(int frame);
  void play(std::string_view animation, bool loop);  // a named part
  void pause();
  void resume();
  void stop();
  bool isPlaying() const;
  int getCurrentFrame() const;
  int getEndFrame() const;
  void setLastFrameCallFunc(std::function<void()> atLastFrame);
  void addFrameEndCallFunc(int frame, std::string_view key, std::function<void()> atFrame);  // one a frame and key
  void setFrameEventCallFunc(std::function<void(const std::string& event)> atEvent);

  const std::shared_ptr<State>& state() const { return m_state; }  // for the host

 private:
  std::shared_ptr<State> m_state;
};

// Plays a page's own timeline on it from its first frame.
ActionTimeline PlayTimeline(const Node& page, bool loop, std::function<void()> atLastFrame = {});

}  // namespace zgame
