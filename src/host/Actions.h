#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "host/Widget.h"

namespace zgame {

// Animations and timed steps of a widget. Start them with node.runAction(...). Several can run on a widget at the same time,
// and the same action can run on many widgets.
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
NodeAction Shake(double seconds, double x, double y);               // ends at the old position

NodeAction DelayTime(double seconds);
NodeAction CallFunc(NodeHandler operation);
NodeAction Place(Point position);
NodeAction Show();
NodeAction Hide();
NodeAction RemoveSelf();

NodeAction Sequence(std::vector<NodeAction> actions);
NodeAction Spawn(std::vector<NodeAction> actions);  // all at the same time; ends with the longest one
NodeAction Repeat(NodeAction action, int times);
NodeAction RepeatForever(NodeAction action);
NodeAction Every(double seconds, NodeHandler operation);  // until it is stopped or the widget is removed

// Easing curves. A sequence or repetition is eased as a whole.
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

// Counts the number in a text from one value to another.
struct CActionNumChange {
  static NodeAction create(double seconds, int64_t from, int64_t to, bool thousands = false);
};

// The animation of a layout file. Its state can still be read after the page has closed.
//   ActionTimeline timeline = ActionTimeline::create("UI/Beginmap_skip");
//   image.runAction(timeline);
//   timeline.gotoFrameAndPlay(0, true);
class ActionTimeline {
 public:
  struct State;
  ActionTimeline() = default;
  static ActionTimeline create(std::string_view layout);  // empty if there is no such layout

  explicit operator bool() const { return m_state != nullptr; }
  void gotoFrameAndPlay(int start, bool loop);
  void gotoFrameAndPlay(int start, int end, bool loop);
  void gotoFrameAndPause(int frame);
  void play(std::string_view animation, bool loop);  // a named part of the timeline; all of it if there is no such part
  void pause();
  void resume();
  void stop();
  bool isPlaying() const;
  int getCurrentFrame() const;
  int getEndFrame() const;
  void setLastFrameCallFunc(std::function<void()> atLastFrame);
  // Replaces an earlier callback with this frame and key.
  void addFrameEndCallFunc(int frame, std::string_view key, std::function<void()> atFrame);
  void setFrameEventCallFunc(std::function<void(const std::string& event)> atEvent);

  const std::shared_ptr<State>& state() const { return m_state; }  // for the host

 private:
  std::shared_ptr<State> m_state;
};

// Plays the timeline of the page's layout from the first frame.
ActionTimeline PlayTimeline(const Node& page, bool loop, std::function<void()> atLastFrame = {});

}  // namespace zgame
