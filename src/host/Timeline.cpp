/*
 * Plays the frame animation of a layout at 60 frames per second. ActionTimeline is a handle whose
 * copies share one State, so a caller can steer a timeline after handing it to a widget with
 * runAction. The goto and play methods only set the range and the flags. Frames are reached in
 * StepTimeline, which shows the widgets that enter at a frame and then lets Reach run the
 * callbacks. A handle without a State, as for an unknown layout, ignores every call.
 */
#include <cmath>

#include "host/LayoutFile.h"
#include "host/WidgetData.h"

namespace zgame {

struct ActionTimeline::State {
  std::shared_ptr<const LayoutFile> m_layout;
  int m_frame = 0, m_start = 0, m_end = 0;
  double m_elapsed = 0;  // seconds since the current frame began
  bool m_playing = false, m_loops = false;
  bool m_atStart = false;  // the next frame is the start frame
  std::function<void()> m_atLast;
  std::function<void(const std::string&)> m_atEvent;
  // By frame, then by key: the same key at the same frame replaces the earlier callback.
  std::map<int, std::map<std::string, std::function<void()>>> m_atFrames;

  void Reach(int frame);
};

namespace {
constexpr double kFrame = 1.0 / 60;

// The name of an animation file is that of its layout, with or without ".csb": "UI/Beginmap_skip.csb".
std::string_view LayoutOf(std::string_view file) { return file.ends_with(".csb") ? file.substr(0, file.size() - 4) : file; }
}  // namespace

// Runs the callbacks of one frame in a fixed order: events, callbacks added for this frame, then
// the end of the range.
void ActionTimeline::State::Reach(int frame) {
  m_frame = frame;
  for (const LayoutFile::Event& event : m_layout->events) {
    if (event.frame != frame || !m_atEvent) continue;
    const auto call = m_atEvent;  // a copy: the callback may set another one
    call(event.name);
  }
  if (const auto at = m_atFrames.find(frame); at != m_atFrames.end()) {
    for (const auto& [key, call] : std::map(at->second)) call();  // a copy: callbacks may add others
  }
  // Both values are read again here because a callback above may have paused the timeline or sent
  // it to another frame.
  if (!m_playing || m_frame < m_end) return;
  if (m_loops) {
    // m_frame stays at the end until the next step, so a loop from 0 to 10 lasts 11 frames.
    m_atStart = true;
  } else {
    m_playing = false;
  }
  // Comes last, so that a callback which starts the timeline again does not have its new flags
  // overwritten.
  if (const auto call = m_atLast) call();
}

void StepTimeline(Widget& widget, double seconds) {
  if (!widget.m_motion || !widget.m_motion->m_timeline) return;
  // This copy keeps the State alive if a callback gives the widget another timeline.
  const auto state = widget.m_motion->m_timeline.state();
  if (!state->m_playing) return;  // kept, because it may be resumed
  state->m_elapsed += seconds;
  // After a long sleep, only one whole loop and the rest of the last one are played.
  const double loop = (state->m_end - state->m_start + 1) * kFrame;
  // With frames 0 to 59 a loop lasts 1 s, so 10.25 s become 1.25 s: the position in the loop is
  // the same, and nine loops are skipped.
  if (state->m_loops && loop > 0 && state->m_elapsed > 2 * loop) state->m_elapsed = loop + std::fmod(state->m_elapsed, loop);
  // The tolerance lets a step of 1/60 s count as a whole frame despite rounding. m_playing is
  // tested each time because a callback may pause.
  while (state->m_playing && state->m_elapsed >= kFrame - 1e-9) {
    state->m_elapsed -= kFrame;
    const int frame = std::exchange(state->m_atStart, false) ? state->m_start : state->m_frame + 1;
    if (const auto now = state->m_layout->entrances.find(frame); now != state->m_layout->entrances.end())
      for (const std::string& name : now->second) Node(&widget).findByName(name).setVisible(true);
    state->Reach(frame);
  }
}

ActionTimeline ActionTimeline::create(std::string_view layout) {
  ActionTimeline timeline;
  const std::shared_ptr<const LayoutFile> file = FindLayout(LayoutOf(layout));
  if (!file) return timeline;
  timeline.m_state = std::make_shared<State>();
  timeline.m_state->m_layout = file;
  timeline.m_state->m_end = file->lastFrame;
  return timeline;
}

void ActionTimeline::gotoFrameAndPlay(int start, bool loop) {
  if (m_state) gotoFrameAndPlay(start, m_state->m_layout->lastFrame, loop);
}
void ActionTimeline::gotoFrameAndPlay(int start, int end, bool loop) {
  if (!m_state) return;
  // Nothing is called for the start frame yet; the next step reaches it through m_atStart.
  m_state->m_frame = m_state->m_start = start;
  m_state->m_end = end;
  m_state->m_loops = loop;
  m_state->m_playing = m_state->m_atStart = true;
  m_state->m_elapsed = 0;
}
void ActionTimeline::gotoFrameAndPause(int frame) {
  if (!m_state) return;
  m_state->m_frame = frame;
  // Without clearing m_atStart, a later resume would jump back to m_start instead of going on from
  // this frame.
  m_state->m_playing = m_state->m_atStart = false;
}
void ActionTimeline::play(std::string_view animation, bool loop) {
  if (!m_state) return;
  for (const LayoutFile::Animation& part : m_state->m_layout->animations) {
    if (part.name == animation) return gotoFrameAndPlay(part.start, part.end, loop);
  }
  gotoFrameAndPlay(0, loop);  // without an animation of this name, the whole timeline is played
}
void ActionTimeline::pause() {
  if (m_state) m_state->m_playing = false;
}
void ActionTimeline::resume() {
  // A timeline that has reached its end stays there; it needs gotoFrameAndPlay to run again.
  if (m_state && m_state->m_frame < m_state->m_end) m_state->m_playing = true;
}
void ActionTimeline::stop() { pause(); }
bool ActionTimeline::isPlaying() const { return m_state && m_state->m_playing; }
int ActionTimeline::getCurrentFrame() const { return m_state ? m_state->m_frame : 0; }
int ActionTimeline::getEndFrame() const { return m_state ? m_state->m_end : 0; }
void ActionTimeline::setLastFrameCallFunc(std::function<void()> atLastFrame) {
  if (m_state) m_state->m_atLast = std::move(atLastFrame);
}
void ActionTimeline::addFrameEndCallFunc(int frame, std::string_view key, std::function<void()> atFrame) {
  if (m_state && atFrame) m_state->m_atFrames[frame][std::string(key)] = std::move(atFrame);
}
void ActionTimeline::setFrameEventCallFunc(std::function<void(const std::string&)> atEvent) {
  if (m_state) m_state->m_atEvent = std::move(atEvent);
}

void Node::runAction(const ActionTimeline& timeline) const {
  if (!widget() || !timeline) return;
  // This does not start playback: a timeline that is not playing stays attached and unmoved.
  widget()->motion().m_timeline = timeline;
  StartMoving(*widget());
}
ActionTimeline Node::getTimeline() const {
  const Widget* at = widget();
  return at && at->m_motion ? at->m_motion->m_timeline : ActionTimeline();
}

// If the page names no layout, or an unknown one, the result is an empty timeline and atLastFrame
// is never called.
ActionTimeline PlayTimeline(const Node& page, bool loop, std::function<void()> atLastFrame) {
  ActionTimeline timeline;
  const std::string& layout = ReadExtras(page).m_layout;
  if (!layout.empty()) timeline = ActionTimeline::create(layout);
  timeline.setLastFrameCallFunc(std::move(atLastFrame));
  Node(page).runAction(timeline);
  timeline.gotoFrameAndPlay(0, loop);
  return timeline;
}

}  // namespace zgame
