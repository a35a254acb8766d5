/*
 * Animates widgets over time. The functions at the end build definitions, which don't change
 * afterwards, and Node::runAction puts one on a widget together with its own progress. StepActions
 * passes the seconds of a frame to Step, which picks the function for the kind of action. Each of
 * these returns the seconds left after the action's end or kStillRuns, and sequences and
 * repetitions give what is left to their next part, so no time is lost between parts. Stopping an
 * action only marks it, since a callback may do so in the middle of a step. StepActions removes
 * marked actions at its end.
 */
#include "host/Actions.h"

#include <cmath>
#include <utility>

#include "host/WidgetData.h"

namespace zgame {
namespace {
// Ten frames of 0.1 add up to slightly less than 1 in floating point. Without this tolerance, an
// action of one second would need an eleventh frame.
constexpr double kRoundingError = 1e-9;  // seconds; the rounding error of added frame times is smaller than this

using Values = std::array<double, 3>;

// A property of a widget that actions can change, as up to three numbers.
struct Property {
  // Numbers that a property doesn't use are 0 in its values and in the targets, so the
  // calculations can run over all three.
  Values (*get)(Widget&);
  void (*set)(Widget&, const Values&);
};
const Property kPosition{[](Widget& widget) {
                           const Point at = Node(&widget).getPosition();
                           return Values{at.x, at.y};
                         },
                         [](Widget& widget, const Values& to) {
                           widget.m_position = {to[0], to[1]};
                         }};
const Property kScale{[](Widget& widget) {
                        return Values{widget.m_scaleX, widget.m_scaleY};
                      },
                      [](Widget& widget, const Values& to) { Node(&widget).setScale(to[0], to[1]); }};
const Property kRotation{[](Widget& widget) { return Values{widget.m_rotation}; },
                         [](Widget& widget, const Values& to) { widget.m_rotation = to[0]; }};
const Property kOpacity{
    [](Widget& widget) { return Values{double(widget.m_opacity)}; },
    [](Widget& widget, const Values& to) { Node(&widget).setOpacity(static_cast<int>(std::lround(to[0]))); }};
const Property kPercent{[](Widget& widget) { return Values{widget.m_percent}; },
                        [](Widget& widget, const Values& to) { widget.m_percent = to[0]; }};

const Property kScrolled{[](Widget& widget) {
                           const WidgetExtras& extras = widget.extras();
                           return Values{extras.m_percentX, extras.m_percentY};
                         },
                         [](Widget& widget, const Values& to) {
                           ScrollView(Node(&widget)).jumpToPercentHorizontal(to[0]);
                           ScrollView(Node(&widget)).jumpToPercentVertical(to[1]);
                         }};

// Inserts from the right, so the positions still to come stay valid. "-1234567" becomes
// "-1234,567" and then "-1,234,567". The limit `first` prevents a comma after the minus sign, as
// in "-123".
std::string Thousands(std::string digits) {
  const int first = digits.starts_with('-');
  for (int at = static_cast<int>(digits.size()) - 3; at > first; at -= 3) digits.insert(at, ",");
  return digits;
}
// The commas must go first, because strtod would stop at them and read "1,234" as 1. A text
// without a number gives 0.
Values NumberOf(Widget& widget) {
  std::string digits = widget.m_text;
  std::erase(digits, ',');
  return {std::strtod(digits.c_str(), nullptr)};
}
const Property kNumber{NumberOf,
                       [](Widget& widget, const Values& to) { widget.m_text = std::to_string(std::llround(to[0])); }};
const Property kNumberWithCommas{
    NumberOf, [](Widget& widget, const Values& to) { widget.m_text = Thousands(std::to_string(std::llround(to[0]))); }};
}  // namespace

// Says what an action does, but holds no progress. It is shared as const between copies of a
// NodeAction and between widgets, so functions that vary an action change a copy.
struct NodeAction::Definition {
  // InTurn runs its parts one after the other, Together runs them at the same time, Again repeats
  // its single part, and Warped runs its single part with an eased clock.
  enum Kind { Change, Wait, Call, InTurn, Together, Again, Warped } kind = Wait;
  double seconds = 0;
  int tag = 0;

  // Fields for the kind Change; Warped also uses `ease`
  const Property* property = nullptr;
  // For To, the target is the final value. For By, it is the distance: with the target 10, a
  // widget at 30 ends at 40.
  enum Goal { To, By } goal = To;
  Values target{};
  std::optional<Values> from;  // the first value; by default the widget's current one
  double (*ease)(double) = nullptr;
  double (*path)(double) = nullptr;  // for the goal By, instead of `ease`: the part of the distance after a part of the time
  std::vector<Values> bends;         // for the goal To: the two control points of a Bezier curve

  NodeHandler call;
  std::vector<NodeAction> parts;
  int times = 0;  // -1: forever
};

// The progress of one action on one widget. `m_parts` holds the parts that have been started: all
// of them for Together, at most the current one for the other kinds.
struct RunningAction {
  explicit RunningAction(NodeAction action) : m_action(std::move(action)) {}

  NodeAction m_action;
  bool m_stopped = false, m_started = false;
  double m_elapsed = 0;
  // Counted in the part inside a Warped action, not in the Warped action itself.
  double m_easedElapsed = 0;  // for an eased sequence or repetition: the seconds that it has run so far
  // `m_last` is the value that the previous step left in the widget. A relative change compares it
  // with the present value to notice what others have done.
  Values m_from{}, m_to{}, m_last{};
  size_t m_at = 0;
  int m_rounds = 0;
  std::vector<RunningAction> m_parts;
};

namespace {
using Definition = NodeAction::Definition;

NodeAction Make(Definition definition) { return NodeAction(std::make_shared<const Definition>(std::move(definition))); }

// Stores only a pointer to the property, so the property must outlive the action, as the constants
// above do.
NodeAction Change(double seconds, const Property& property, Definition::Goal goal, Values target) {
  Definition definition;
  definition.kind = Definition::Change;
  definition.seconds = seconds;
  definition.property = &property;
  definition.goal = goal;
  definition.target = target;
  return Make(std::move(definition));
}

// Runs at the first step, not when the action is built. The second move of a sequence therefore
// starts where the first one has ended.
void StartChange(Widget& widget, RunningAction& run) {
  const Definition& action = *run.m_action.operator->();
  run.m_started = true;
  run.m_from = run.m_last = action.from ? *action.from : action.property->get(widget);
  for (size_t i = 0; i < run.m_from.size(); ++i) {
    run.m_to[i] = action.target[i] + (action.goal == Definition::By ? run.m_from[i] : 0);
  }
}

// At `way` 0 the result is `from`, at 1 it is `to`. Halfway, the four values count 1/8, 3/8, 3/8
// and 1/8.
double CubicBezier(double from, double first, double second, double to, double way) {
  const double rest = 1 - way;
  return rest * rest * rest * from + 3 * rest * rest * way * first + 3 * rest * way * way * second + way * way * way * to;
}

// Sets the property to its value after the given part of the duration, from 0 to 1.
void Apply(Widget& widget, RunningAction& run, double part) {
  const Definition& action = *run.m_action.operator->();
  Values now;
  if (action.goal == Definition::By) {
    // Other actions may have changed the widget since the last step. A relative change is added to theirs.
    const Values found = action.property->get(widget);
    // For example, a move by 10 from 0 has reached 5 when something else shifts the widget to 8.
    // The start becomes 3, and the move ends at 13.
    for (size_t i = 0; i < now.size(); ++i) run.m_from[i] += found[i] - run.m_last[i];
  }
  // An easing curve is skipped at the end, because some don't reach 1 exactly: the exponential one
  // stops at about 0.999. A path is evaluated there too, because it may end elsewhere, as Shake
  // does at 0.
  const double way = action.path ? action.path(part) : action.ease && part < 1 ? action.ease(part) : part;
  for (size_t i = 0; i < now.size(); ++i) {
    const double distance = action.goal == Definition::By ? action.target[i] : run.m_to[i] - run.m_from[i];
    // Takes the target itself at the end, since adding the distance to the start could miss it by
    // a rounding error. A relative change can't do so, because `m_to` doesn't contain the shifts
    // made by others.
    now[i] = way == 1 && action.goal != Definition::By ? run.m_to[i] : run.m_from[i] + distance * way;
    if (!action.bends.empty()) now[i] = CubicBezier(run.m_from[i], action.bends[0][i], action.bends[1][i], run.m_to[i], way);
  }
  action.property->set(widget, now);
  // Reads the value back because a setter may round it, as the one for the opacity does. Otherwise
  // a relative change would mistake the rounding for a change by another action.
  run.m_last = action.property->get(widget);
}

// Negative, so it differs from any time left. A result of 0 means that the action ended exactly
// with the frame.
constexpr double kStillRuns = -1;

// Runs an action for the given seconds. Returns the seconds that are left after its end, or kStillRuns.
double Step(Widget& widget, RunningAction& run, double seconds, const RunningAction& whole);

// Handles waits and changes. With a duration of 0.5, 0.48 already elapsed and a frame of 0.05, the
// action ends and 0.03 seconds are left.
double PassTime(Widget& widget, RunningAction& run, double seconds) {
  const Definition& action = *run.m_action.operator->();
  const bool changes = action.kind == Definition::Change;
  if (changes && !run.m_started) StartChange(widget, run);
  run.m_elapsed += seconds;
  const bool runs = run.m_elapsed < action.seconds - kRoundingError;
  // An action without duration doesn't count as running, so it goes straight to its end and
  // nothing is divided by 0.
  if (changes) Apply(widget, run, runs ? run.m_elapsed / action.seconds : 1);
  // An action that ends within the tolerance can be slightly short of its duration. The lower
  // limit is needed because a negative rest would read as kStillRuns.
  return runs ? kStillRuns : std::clamp(run.m_elapsed - action.seconds, 0.0, seconds);
}

// With parts of 0.1 and 0.5 seconds and a frame of 0.25, the first part ends and the second one
// gets the remaining 0.15 in the same frame.
double StepInTurn(Widget& widget, RunningAction& run, double seconds, const RunningAction& whole) {
  const Definition& action = *run.m_action.operator->();
  for (; run.m_at < action.parts.size(); ++run.m_at, run.m_parts.clear()) {
    if (run.m_parts.empty()) run.m_parts.emplace_back(action.parts[run.m_at]);
    seconds = Step(widget, run.m_parts[0], seconds, whole);
    // A callback in the part may have stopped the whole action. The following parts must not start
    // then.
    if (seconds < 0 || whole.m_stopped) return kStillRuns;
  }
  return seconds;
}

double StepTogether(Widget& widget, RunningAction& run, double seconds, const RunningAction& whole) {
  // Creates the parts at the first step only. Later steps continue with them.
  if (!std::exchange(run.m_started, true))
    for (const NodeAction& part : run.m_action->parts) run.m_parts.emplace_back(part);
  // Every part gets the full time, and the part that ends last determines the rest. Parts of 0.1
  // and 0.2 seconds in a frame of 0.25 leave 0.15 and 0.05, so 0.05 is returned.
  double left = seconds;
  bool runs = false;
  for (RunningAction& part : run.m_parts) {
    if (part.m_stopped) continue;
    const double rest = Step(widget, part, seconds, whole);
    if (whole.m_stopped) return kStillRuns;
    // Marks a finished part so that later frames skip it while longer parts still run.
    part.m_stopped = rest >= 0;
    runs |= !part.m_stopped;
    left = std::min(left, std::max(rest, 0.0));
  }
  return runs ? kStillRuns : left;
}

// Converts the real time into eased time and lets the inner action run for the difference since
// the last step. With EaseQuadraticOut on a sequence of 2 seconds, the inner action has run for
// 1.5 seconds after 1 second.
double StepWarped(Widget& widget, RunningAction& run, double seconds, const RunningAction& whole) {
  const Definition& action = *run.m_action.operator->();
  if (run.m_parts.empty()) run.m_parts.emplace_back(action.parts[0]);
  run.m_elapsed += seconds;
  const double part = action.seconds > 0 ? std::min((run.m_elapsed + kRoundingError) / action.seconds, 1.0) : 1;
  // At the end, the curve is replaced by the full duration plus the tolerance, so the inner action
  // finishes even if the curve stays below 1 or the steps add up to slightly too little.
  const double now = part < 1 ? action.ease(part) * action.seconds : action.seconds + kRoundingError;
  RunningAction& inner = run.m_parts[0];
  // An action can't run backwards. Where a curve falls, the inner action waits until the eased
  // time passes its previous maximum.
  const double passed = std::max(0.0, now - inner.m_easedElapsed);
  inner.m_easedElapsed += passed;
  if (!inner.m_stopped) inner.m_stopped = Step(widget, inner, passed, whole) >= 0;
  // With a curve that overshoots, the inner action can finish early. The action as a whole still
  // lasts for its full duration.
  if (part < 1 || whole.m_stopped) return kStillRuns;
  return std::clamp(run.m_elapsed - action.seconds, 0.0, seconds);
}

// Repeats the part until all rounds are done or the time of the frame is used up. With 0 rounds it
// returns at once with all of the time.
double StepAgain(Widget& widget, RunningAction& run, double seconds, const RunningAction& whole) {
  const Definition& action = *run.m_action.operator->();
  for (; action.times < 0 || run.m_rounds < action.times; ++run.m_rounds, run.m_parts.clear()) {
    // Only a round that begins in this step shows how long a full round takes. One that was begun
    // in an earlier frame uses just its remainder here.
    const bool fromItsBeginning = run.m_parts.empty();
    if (fromItsBeginning) run.m_parts.emplace_back(action.parts[0]);
    const double left = Step(widget, run.m_parts[0], seconds, whole);
    if (left < 0 || whole.m_stopped) return kStillRuns;
    // For an endless action with rounds of 0.1 seconds and a frame of 0.35, the first round leaves
    // 0.25. The remainder of 0.25 by 0.1 is 0.05, and the next round starts with that. Otherwise a
    // pause of 60 seconds would trigger a callback about 600 times in one frame.
    const double round = seconds - left;
    const bool tookTime = round > 0;
    // If several complete rounds fit into a long frame, an endless action runs only the first of them.
    seconds = action.times < 0 && fromItsBeginning && tookTime ? std::fmod(left, round) : left;
    if (!tookTime && action.times < 0) {  // a round without duration runs once per frame, or this frame would never end
      run.m_parts.clear();
      return kStillRuns;
    }
  }
  return seconds;
}

double Step(Widget& widget, RunningAction& run, double seconds, const RunningAction& whole) {
  switch (run.m_action->kind) {
    case Definition::Wait:
    case Definition::Change: return PassTime(widget, run, seconds);
    // A call takes no time. It returns all the seconds, so the next part of a sequence runs in the
    // same frame.
    case Definition::Call: run.m_action->call(Node(&widget)); return seconds;
    case Definition::InTurn: return StepInTurn(widget, run, seconds, whole);
    case Definition::Together: return StepTogether(widget, run, seconds, whole);
    case Definition::Warped: return StepWarped(widget, run, seconds, whole);
    case Definition::Again: return StepAgain(widget, run, seconds, whole);
  }
  return seconds;
}

// Returns the duration in seconds, or nullopt if the action is endless.
std::optional<double> Duration(const Definition& action) {
  // Both values are collected for any kind, and the switch picks one. A sequence of 0.2 and 0.3
  // seconds that is repeated 4 times lasts 2 seconds.
  double sum = 0, longest = 0;
  for (const NodeAction& part : action.parts) {
    const std::optional<double> seconds = Duration(*part.operator->());
    // One endless part makes the whole action endless.
    if (!seconds) return {};
    sum += *seconds;
    longest = std::max(longest, *seconds);
  }
  switch (action.kind) {
    case Definition::InTurn: return sum;
    case Definition::Together: return longest;
    case Definition::Again: return action.times < 0 ? std::nullopt : std::optional(sum * action.times);
    default: return action.seconds;
  }
}

// Applies an easing curve. A single change may overshoot its target and return. A sequence or repetition as a whole runs
// faster or slower, in its normal order; an endless one stays as it is.
NodeAction Eased(const NodeAction& action, double (*ease)(double)) {
  if (!action) return {};
  // Works on a copy, because other actions may share the definition.
  Definition definition = *action.operator->();
  if (definition.kind == Definition::InTurn || definition.kind == Definition::Again) {
    const std::optional<double> seconds = Duration(definition);
    if (!seconds) return action;
    definition = {};
    definition.kind = Definition::Warped;
    definition.seconds = *seconds;
    definition.parts = {action};
  }
  // Replaces an earlier curve instead of combining the two. Waits and calls ignore it, and so does
  // a change with its own path.
  definition.ease = ease;
  // Each part is eased over its own duration, so a short part completes its curve before a long
  // one.
  if (definition.kind == Definition::Together)
    for (NodeAction& part : definition.parts) part = Eased(part, ease);
  return Make(std::move(definition));
}

// Runs from 0 to 1, but first dips below 0: at 0.4 the value is about -0.1, which pulls the widget
// back before it moves forward.
double BackIn(double part) { return part * part * (2.70158 * part - 1.70158); }
double BounceOut(double part) {
  // Four arcs, each smaller than the one before. At the time `middle` / kArcs, an arc turns round at the value `height`.
  constexpr double kSteep = 7.5625, kArcs = 2.75;
  // `kSteep` is the square of `kArcs`, which makes neighbouring arcs meet at exactly 1. The second
  // arc, for example, ends at 0.5 * 0.5 + 0.75 = 1.
  for (const auto& [end, middle, height] : {Values{1, 0, 0}, Values{2, 1.5, 0.75}, Values{2.5, 2.25, 0.9375}}) {
    if (part < end / kArcs) return kSteep * (part - middle / kArcs) * (part - middle / kArcs) + height;
  }
  return kSteep * (part - 2.625 / kArcs) * (part - 2.625 / kArcs) + 0.984375;
}
}  // namespace

void StepActions(Widget& widget, double seconds) {
  if (!widget.m_motion) return;
  auto& actions = widget.m_motion->m_actions;
  // The number of actions is fixed before the loop, so those that a callback adds get their first
  // step in the next call.
  for (size_t i = 0, count = actions.size(); i < count; ++i) {
    // A copy of the pointer, because a callback may add other actions to the list.
    const std::shared_ptr<RunningAction> run = actions[i];
    // The mark is checked just before the step, because an earlier action of the same frame may
    // have stopped this one.
    if (!run->m_stopped && Step(widget, *run, seconds, *run) >= 0) run->m_stopped = true;
  }
  // Removal has to wait until the loop is over, or the indexes would shift while callbacks run.
  std::erase_if(actions, [](const auto& run) { return run->m_stopped; });
}

// Each call creates separate progress, so the same action can run on several widgets, or several
// times on one. The starting value isn't read until the first step.
void Node::runAction(const NodeAction& action) const {
  Widget* at = widget();
  if (!at || !action) return;
  at->motion().m_actions.push_back(std::make_shared<RunningAction>(action));
  StartMoving(*at);
}
// Marks the actions instead of clearing the list, because this may be called from a callback while
// StepActions goes through that list. The widget's timeline is stopped and dropped too.
void StopActions(Widget& widget) {
  if (!widget.m_motion) return;
  for (const auto& run : widget.m_motion->m_actions) run->m_stopped = true;
  widget.m_motion->m_timeline.stop();
  widget.m_motion->m_timeline = {};
}
void Node::stopAllActions() const {
  if (widget()) StopActions(*widget());
}
// Stops all actions with this tag. The default tag is 0, so 0 stops all those without a tag of
// their own.
void Node::stopActionByTag(int tag) const {
  const Widget* at = widget();
  if (!at || !at->m_motion) return;
  for (const auto& run : at->m_motion->m_actions) {
    if (run->m_action->tag == tag) run->m_stopped = true;
  }
}
// Stopped actions can stay in the list until the next StepActions, so they must not count here.
bool Node::hasAction() const {
  const Widget* at = widget();
  return at && at->m_motion &&
         std::any_of(at->m_motion->m_actions.begin(), at->m_motion->m_actions.end(),
                     [](const auto& run) { return !run->m_stopped; });
}
bool Node::hasAction(int tag) const {
  const Widget* at = widget();
  return at && at->m_motion &&
         std::any_of(at->m_motion->m_actions.begin(), at->m_motion->m_actions.end(),
                     [&](const auto& run) { return !run->m_stopped && run->m_action->tag == tag; });
}

// Only the tag of the action given to runAction is compared, not those of its parts. Easing a
// sequence or repetition wraps it in a new action with the tag 0, so set the tag last.
NodeAction NodeAction::withTag(int tag) const {
  if (!m_definition) return {};
  Definition definition = *m_definition;
  definition.tag = tag;
  return Make(std::move(definition));
}

NodeAction MoveTo(double seconds, Point to) { return Change(seconds, kPosition, Definition::To, {to.x, to.y}); }
NodeAction MoveBy(double seconds, Point by) { return Change(seconds, kPosition, Definition::By, {by.x, by.y}); }
// The two bends are positions in the same coordinates as `to`, not distances from the start.
NodeAction BezierTo(double seconds, Point bend1, Point bend2, Point to) {
  Definition definition = *MoveTo(seconds, to).operator->();
  definition.bends = {{bend1.x, bend1.y}, {bend2.x, bend2.y}};
  return Make(std::move(definition));
}
NodeAction ScaleTo(double seconds, double scale) { return ScaleTo(seconds, scale, scale); }
NodeAction ScaleTo(double seconds, double x, double y) { return Change(seconds, kScale, Definition::To, {x, y}); }
// Adds to the current angle, so repeated turns continue from where the last one ended.
NodeAction RotateBy(double seconds, double degrees) { return Change(seconds, kRotation, Definition::By, {degrees}); }
NodeAction FadeIn(double seconds) { return FadeTo(seconds, 255); }
NodeAction FadeOut(double seconds) { return FadeTo(seconds, 0); }
// Starts from the present opacity, so fading in a widget that is already opaque shows no change.
NodeAction FadeTo(double seconds, int opacity) { return Change(seconds, kOpacity, Definition::To, {double(opacity)}); }
// Starts from the given percentage, whatever the widget shows at that time.
NodeAction ProgressFromTo(double seconds, double from, double to) {
  Definition definition = *Change(seconds, kPercent, Definition::To, {to}).operator->();
  definition.from = Values{from};
  return Make(std::move(definition));
}
// Swings along (x, y) with eight full oscillations that shrink evenly to 0. After 1/32 of the
// time, the offset is about 0.97 of (x, y). As the move is relative and ends at 0, the widget
// returns to its place, or to where other actions have moved it meanwhile.
NodeAction Shake(double seconds, double x, double y) {
  Definition definition = *MoveBy(seconds, {x, y}).operator->();
  definition.path = [](double part) { return part < 1 ? std::sin(part * 16 * M_PI) * (1 - part) : 0.0; };
  return Make(std::move(definition));
}
// Counts in the text of the widget and shows whole numbers on the way. The values pass through
// double, which is exact for integers up to 2^53.
NodeAction CActionNumChange::create(double seconds, int64_t from, int64_t to, bool thousands) {
  const Property& property = thousands ? kNumberWithCommas : kNumber;
  Definition definition = *Change(seconds, property, Definition::To, {double(to)}).operator->();
  definition.from = Values{double(from)};
  return Make(std::move(definition));
}

// Relies on Wait being the default kind.
NodeAction DelayTime(double seconds) {
  Definition definition;
  definition.seconds = seconds;
  return Make(std::move(definition));
}
NodeAction CallFunc(NodeHandler operation) {
  Definition definition;
  definition.kind = Definition::Call;
  definition.call = std::move(operation);
  return Make(std::move(definition));
}
// Being a call, it takes effect when its turn in a sequence comes, not when the action is built.
NodeAction Place(Point position) {
  return CallFunc([position](Node node) { node.setPosition(position); });
}
NodeAction Show() {
  return CallFunc([](Node node) { node.setVisible(true); });
}
NodeAction Hide() {
  return CallFunc([](Node node) { node.setVisible(false); });
}
NodeAction RemoveSelf() {
  return CallFunc([](Node node) { node.removeFromParent(); });
}

namespace {
NodeAction Compose(Definition::Kind kind, std::vector<NodeAction> parts, int times = 0) {
  // Drops empty actions, so callers can pass optional parts. If nothing remains, a wait of 0
  // seconds takes their place, because StepAgain and StepWarped need a first part.
  std::erase_if(parts, [](const NodeAction& part) { return !part; });
  if (parts.empty()) return DelayTime(0);
  Definition definition;
  definition.kind = kind;
  definition.parts = std::move(parts);
  definition.times = times;
  return Make(std::move(definition));
}
}  // namespace

NodeAction Sequence(std::vector<NodeAction> actions) { return Compose(Definition::InTurn, std::move(actions)); }
NodeAction Spawn(std::vector<NodeAction> actions) { return Compose(Definition::Together, std::move(actions)); }
// A negative number would mean an endless repetition, so it is raised to 0.
NodeAction Repeat(NodeAction action, int times) { return Compose(Definition::Again, {action}, std::max(0, times)); }
NodeAction RepeatForever(NodeAction action) { return Compose(Definition::Again, {action}, -1); }
// The delay comes first, so the operation runs for the first time after `seconds`, not
// immediately.
NodeAction Every(double seconds, NodeHandler operation) {
  return RepeatForever(Sequence({DelayTime(seconds), CallFunc(std::move(operation))}));
}

// The curves map the part of the time to the part of the distance. This one starts slowly and has
// covered about 0.29 at half the time, while EaseSineOut has covered about 0.71.
NodeAction EaseSineIn(NodeAction action) {
  return Eased(action, [](double part) { return 1 - std::cos(part * M_PI / 2); });
}
NodeAction EaseSineOut(NodeAction action) {
  return Eased(action, [](double part) { return std::sin(part * M_PI / 2); });
}
NodeAction EaseBackIn(NodeAction action) { return Eased(action, BackIn); }
// BackIn mirrored in time and value: the widget goes about 10% beyond its target, at 0.6 of the
// time, and then returns.
NodeAction EaseBackOut(NodeAction action) {
  return Eased(action, [](double part) { return 1 - BackIn(1 - part); });
}
// The higher the power, the faster the start: at half the time, the quadratic curve is at 0.75,
// the cubic one at 0.875 and the quintic one at about 0.97.
NodeAction EaseQuadraticOut(NodeAction action) {
  return Eased(action, [](double part) { return 1 - std::pow(1 - part, 2); });
}
NodeAction EaseCubicOut(NodeAction action) {
  return Eased(action, [](double part) { return 1 - std::pow(1 - part, 3); });
}
NodeAction EaseQuinticOut(NodeAction action) {
  return Eased(action, [](double part) { return 1 - std::pow(1 - part, 5); });
}
NodeAction EaseBounceOut(NodeAction action) { return Eased(action, BounceOut); }
NodeAction EaseExponentialIn(NodeAction action) {
  // The formula gives about 0.001 at the start, so 0 is returned there to begin exactly at the
  // starting value.
  return Eased(action, [](double part) { return part <= 0 ? 0 : std::pow(2, 10 * (part - 1)); });
}
NodeAction EaseExponentialOut(NodeAction action) {
  // Reaches only about 0.999 at 1. The target is still met, because Apply and StepWarped don't use
  // the curve at the end.
  return Eased(action, [](double part) { return 1 - std::pow(2, -10 * part); });
}

}  // namespace zgame
