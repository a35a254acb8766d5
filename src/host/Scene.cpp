/*
 * Updates the widgets that move, count down or turn pages. StartMoving puts a widget in a shared
 * list; Scene_Update runs the step functions on the listed widgets, then drops those that are
 * unused, closed or have nothing left to do. Code that gives a widget something to do must
 * therefore also call StartMoving, as startTimer does. The TextBMFont methods set the countdown
 * fields that StepCountDown works on.
 */
#include "host/Kept.h"
#include "host/Screen.h"
#include "host/WidgetData.h"

namespace zgame {
namespace {
std::vector<WidgetPointer>& Moving() {
  static Kept<std::vector<WidgetPointer>> moving;
  return *moving;
}
// The widget whose steps Scene_Update is running, or null between widgets. StopMoving reads it to
// avoid deleting a motion that is in use.
const Widget* stepping = nullptr;

// In seconds. The rounding error of added frame times is smaller than this.
constexpr double kRoundingError = 1e-6;

// 90061 seconds give "1d 01:01:01" with `days` and "25:01:01" without. From 3600 seconds on, hours
// appear even if `hours` is false; 125 seconds then give "02:05".
std::string TimeText(int seconds, bool hours, bool days) {
  char text[32];
  const int whole = days ? seconds / 86400 : 0;
  if (whole > 0) seconds -= whole * 86400;
  if (whole > 0) {
    std::snprintf(text, sizeof text, "%dd %02d:%02d:%02d", whole, seconds / 3600, seconds / 60 % 60, seconds % 60);
  } else if (hours || seconds >= 3600) {
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
  } else {
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
  }
  return text;
}

// Rounds up, so 0 is shown only when the time is over: 1.2 seconds left count as 2. Subtracting
// the rounding error keeps 2.0000001 from showing as 3.
int WholeSecondsLeft(const WidgetExtras& extras) {
  return static_cast<int>(std::clamp<double>(std::ceil(extras.m_secondsLeft - kRoundingError), 0, INT_MAX));
}
void ShowTimeLeft(Widget& widget) {
  const WidgetExtras& extras = *widget.m_extras;
  widget.m_text = TimeText(WholeSecondsLeft(extras), extras.m_showHours, extras.m_showDays);
}

void StepCountDown(Widget& widget, double seconds) {
  if (!widget.m_extras || !widget.m_extras->m_counting) return;
  WidgetExtras& extras = *widget.m_extras;
  const double before = extras.m_secondsLeft;
  const int shown = WholeSecondsLeft(extras);
  extras.m_secondsLeft = std::max(0.0, before - seconds);
  // Without this, a tiny remainder from adding frame times would delay the end by a frame.
  if (extras.m_secondsLeft < kRoundingError) extras.m_secondsLeft = 0;
  if (WholeSecondsLeft(extras) != shown) ShowTimeLeft(widget);
  const bool ends = extras.m_secondsLeft == 0;
  // True only in the update that crosses the middle time: with m_middleAt 10, going from 10.01 to
  // 9.99 calls the handler, and later updates don't.
  const bool middle =
      before > extras.m_middleAt + kRoundingError && extras.m_secondsLeft <= extras.m_middleAt + kRoundingError;
  // Cleared before the handlers run, so that an end handler can call startTimer and the new
  // countdown goes on.
  if (ends) extras.m_counting = false;
  // Copies, because a listener may close the page or set another listener.
  const NodeHandler atMiddle = middle ? extras.m_atMiddle : nullptr, atEnd = ends ? extras.m_atEnd : nullptr;
  const Node self(&widget);
  atMiddle(self);
  if (self) atEnd(self);
}

void StepPageTurning(Widget& widget, double seconds) {
  if (!widget.m_extras || widget.m_extras->m_turnEvery <= 0) return;
  WidgetExtras& extras = *widget.m_extras;
  extras.m_turnIn -= seconds;
  if (extras.m_turnIn > kRoundingError) return;
  // Adds the interval instead of setting it, so a late frame doesn't shift the rhythm: with an
  // interval of 5, -0.02 becomes 4.98.
  extras.m_turnIn += extras.m_turnEvery;
  const PageView view{Node(&widget)};
  // The remainder leads from the last page back to the first. Without pages it would divide by
  // zero.
  if (const int pages = view.getPagesCount()) PageView(view).scrollToPage((view.getCurPageIndex() + 1) % pages);
}

bool NeedsUpdate(const Widget& widget) {
  if (widget.m_closed) return false;
  if (widget.m_motion && (!widget.m_motion->m_actions.empty() || widget.m_motion->m_timeline)) return true;
  return widget.m_extras && (widget.m_extras->m_counting || widget.m_extras->m_playing || widget.m_extras->m_turnEvery > 0);
}
}  // namespace

void StartMoving(Widget& widget) {
  // m_moving is true while the widget is in the list, so a second call doesn't add it twice and
  // make it run at double speed.
  if (std::exchange(widget.m_moving, true)) return;
  Moving().emplace_back(&widget);
}

// Also stops all descendants. The widgets stay in the list until Scene_Update next clears it up.
void StopMoving(Widget& widget) {
  if (widget.m_extras) widget.m_extras->m_counting = widget.m_extras->m_playing = false;
  if (widget.m_motion) {
    StopActions(widget);
    // A widget that is being updated still needs its motion. Scene_Update deletes it afterwards.
    if (stepping != &widget) widget.m_motion = nullptr;
  }
  for (const WidgetPointer& child : widget.m_children) StopMoving(*child.raw());
}

void Scene_Update(double seconds) {
  // By index, because the list may grow. Widgets that start moving now are updated from the next frame on.
  for (size_t i = 0, count = Moving().size(); i < count; ++i) {
    // This copy keeps the widget alive if a handler closes its page, and stays valid if the list
    // grows and moves its elements.
    const WidgetPointer held = Moving()[i];
    Widget& widget = *held.raw();
    stepping = &widget;
    for (const auto step : {StepActions, StepTimeline, StepEffect, StepCountDown, StepPageTurning}) {
      // Checked before every step, because the previous one may have closed the widget.
      if (!widget.m_closed) step(widget, seconds);
    }
    stepping = nullptr;
  }
  std::erase_if(Moving(), [](const WidgetPointer& held) {
    Widget& widget = *held.raw();
    const bool isUnused = widget.m_handles == 1 && !widget.m_parent;  // only this list refers to it
    if (!isUnused && NeedsUpdate(widget)) return false;
    // Lets StartMoving add the widget again later.
    widget.m_moving = false;
    widget.m_motion = nullptr;
    return true;
  });
}

std::vector<Node> MovingNodes(WidgetKind kind) {
  std::vector<Node> nodes;
  for (const WidgetPointer& widget : Moving()) {
    if (widget.get() && widget.raw()->m_kind == kind) nodes.emplace_back(widget.raw());
  }
  return nodes;
}

// The text is set at once, since StepCountDown rewrites it only when the whole second changes.
// With 0 or less, the end handler runs in the widget's next update.
void TextBMFont::startTimer(double seconds, bool showHours, bool showDays) const {
  Widget* at = widget();
  if (!at) return;
  WidgetExtras& extras = at->extras();
  extras.m_secondsLeft = std::max(0.0, seconds);
  extras.m_showHours = showHours;
  extras.m_showDays = showDays;
  extras.m_counting = true;
  ShowTimeLeft(*at);
  StartMoving(*at);
}
// Keeps the remaining time for resumeTimer, although getRemainTime returns 0 while the timer is
// stopped.
void TextBMFont::stopTimer() const { Set(*this, &WidgetExtras::m_counting, false); }
void TextBMFont::resumeTimer() const {
  if (ReadExtras(*this).m_secondsLeft <= 0) return;
  Set(*this, &WidgetExtras::m_counting, true);
  StartMoving(*widget());
}
double TextBMFont::getRemainTime() const {
  const WidgetExtras& extras = ReadExtras(*this);
  return extras.m_counting ? extras.m_secondsLeft : 0;
}
void TextBMFont::addTimerEndEventListener(NodeHandler atZero) const {
  Set(*this, &WidgetExtras::m_atEnd, std::move(atZero));
}
void TextBMFont::addTimerMiddleCallEventListener(NodeHandler middle) const {
  Set(*this, &WidgetExtras::m_atMiddle, std::move(middle));
}
void TextBMFont::setMiddleCallRemainTime(double seconds) const { Set(*this, &WidgetExtras::m_middleAt, seconds); }
void TextBMFont::ClearCallBackFunction() const {
  addTimerEndEventListener(nullptr);
  addTimerMiddleCallEventListener(nullptr);
}

}  // namespace zgame
