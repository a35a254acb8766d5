/*
 * Runs scale, fade and move animations on nodes and lets resource icons fall. Animations that run
 * once go through Run, which stops the node's other actions and puts the end handler behind the
 * movement. The repeated movements and the bubble at the node's own scale remember the original
 * position or scale per widget, so that a restart in the middle doesn't take a halfway value for
 * the original. Falling icons are borrowed from the drop pool, and the last step of each fall
 * gives the icon back.
 */
#include "UISystem/NodeActions.h"

#include <cmath>
#include <unordered_map>

#include "UISystem/ObjCache.h"
#include "UISystem/ResourceLooks.h"
#include "host/Actions.h"
#include "host/Clock.h"
#include "host/Kept.h"
#include "host/Screen.h"

using namespace zgame;

namespace {
// Tags of actions that return to the original scale or position, even if the page restarts them in the middle.
enum { kBubble = 1, kFloat };

// Stores data about the nodes that a movement moves. It is a hash map, because pages have hundreds of marks. When the number
// of entries has doubled, those without a running movement are removed.
template <class Data, int action>
class MovingNodes {
 public:
  // Returns null if the action has ended, even if an entry is left. The node's present value is
  // then the original one again.
  Data* FindRunning(const Node& node) {
    const auto found = m_nodes.find(node.widget());
    return found != m_nodes.end() && node.hasAction(action) ? &found->second.second : nullptr;
  }
  // Also finds the data of a movement that has ended, for example because its row left the list during a refresh.
  Data* FindLast(const Node& node) {
    const auto found = m_nodes.find(node.widget());
    return found != m_nodes.end() ? &found->second.second : nullptr;
  }
  Data& Add(const Node& node, Data data) {
    // Cleans up only when a new node would exceed the limit. With 16 entries, the 17th node
    // triggers it; if 12 are still moving, the next limit is 24. If 5 are, it stays at 16.
    if (m_nodes.size() >= m_most && !m_nodes.contains(node.widget())) {
      std::erase_if(m_nodes, [](const auto& entry) { return !entry.second.first.hasAction(action); });
      m_most = std::max<size_t>(16, 2 * m_nodes.size());
    }
    return m_nodes.insert_or_assign(node.widget(), std::pair(node, std::move(data))).first->second.second;
  }

 private:
  std::unordered_map<zgame::Widget*, std::pair<Node, Data>> m_nodes;
  size_t m_most = 16;
};

Kept<MovingNodes<double, kBubble>> bubbles;  // the original scales

// A node of scale 0.8 that is caught at 0.9 during its bubble still yields 0.8 from the table.
// Without a running bubble, the current scale is stored and returned.
double OriginalScale(const Node& node) {
  const double* const size = bubbles->FindRunning(node);
  return size ? *size : bubbles->Add(node, node.getScale());
}

struct FloatPath {
  Point place;  // where the movement starts and returns to
  // The position after the last frame. If the node is elsewhere now, a page has moved it, and the movement gets a new start.
  Point lastPosition;
};
Kept<MovingNodes<FloatPath, kFloat>> floating;

// If the last frame left the node at (100, 58) and it is still there, the offset is the movement's
// own. If it is at (200, 50) now, that becomes the new place.
void DetectNewPlace(const Node& node) {
  FloatPath* const path = floating->FindLast(node);
  if (path && node.getPosition() != path->lastPosition) path->place = node.getPosition();
}
void ReturnToPlace(const Node& node) {
  if (const FloatPath* const path = floating->FindLast(node)) node.setPosition(path->place);
}
void SaveLastPosition(const Node& node) {
  if (FloatPath* const path = floating->FindLast(node)) path->lastPosition = node.getPosition();
}

// The order matters: a position that a page has set must be adopted before the node goes back, or
// the old place would overwrite it.
void PrepareToFloat(const Node& node) {
  DetectNewPlace(node);
  ReturnToPlace(node);
  // Cuts off the fractions, so 10.7 becomes 10 and -10.7 becomes -10. The whole numbers then match
  // the user data exactly.
  const Point place{std::trunc(node.getPositionX()), std::trunc(node.getPositionY())};
  node.setPosition(place);
  node.setIntUserData(static_cast<int>(place.x));
  node.setInt64UserData(static_cast<int64_t>(place.y));
  // Both points are the position just set, so the first frame doesn't mistake it for a move by a
  // page.
  floating->Add(node, {place, place});
}

NodeAction Fade(bool in, double seconds) { return in ? FadeIn(seconds) : FadeOut(seconds); }

// `end` is the last step of the sequence. If another animation stops the node's actions earlier,
// it doesn't run.
void Run(Node node, const NodeAction& movement, NodeHandler end = {}) {
  node.stopAllActions();
  node.runAction(Sequence({movement, CallFunc(std::move(end))}));
}
// Movements by their parameters. All marks of a long list share one.
using Movements = std::map<std::array<double, 4>, NodeAction>;

// In each frame, the check for a new place belongs before the movement and the saving of the
// position after it. Otherwise the movement's own step would look like a move by a page. The step
// added to the cycle undoes any remaining offset. The callbacks receive their node as a parameter,
// which lets many nodes share one action.
NodeAction FloatForEver(std::vector<NodeAction> cycle) {
  cycle.push_back(CallFunc(ReturnToPlace));
  return Spawn({RepeatForever(CallFunc(DetectNewPlace)), RepeatForever(Sequence(std::move(cycle))),
                RepeatForever(CallFunc(SaveLastPosition))})
      .withTag(kFloat);
}
void Float(const Node& node, const NodeAction& movement) {
  PrepareToFloat(node);
  node.stopAllActions();
  node.runAction(movement);
}
}  // namespace

void CommonUIAction_ScaleSimple(ScaleXY from, ScaleXY to, double seconds, Node node, NodeHandler end) {
  // ScaleTo starts from the current scale, so `from` must be set before the action runs.
  node.setScale(from.x, from.y);
  Run(node, ScaleTo(seconds, to.x, to.y), std::move(end));
}

void CommonUIAction_ScaleFadeSimple(ScaleXY from, ScaleXY to, double scaleSeconds, bool fadeIn, double fadeSeconds,
                                    Node node, NodeHandler end) {
  node.setScale(from.x, from.y);
  // Both parts start together, and `end` waits for the longer one: with 0.3 seconds of scaling and
  // 0.5 of fading, it runs after 0.5.
  Run(node, Spawn({ScaleTo(scaleSeconds, to.x, to.y), Fade(fadeIn, fadeSeconds)}), std::move(end));
}

void CommonUIAction_FadeSimple(bool fadeIn, double seconds, Node node, NodeHandler end) {
  Run(node, Fade(fadeIn, seconds), std::move(end));
}

void CommonUIAction_Move(bool moveTo, double seconds, double x, double y, Node node, NodeHandler end) {
  // For a node at (100, 50) and the values (20, 0), MoveTo ends at (20, 0) and MoveBy at (120,
  // 50).
  Run(node, moveTo ? MoveTo(seconds, {x, y}) : MoveBy(seconds, {x, y}), std::move(end));
}

void CommonUIAction_Bubble(double scale, Node node, NodeHandler end) {
  node.setScale(1);
  Run(node, Sequence({ScaleTo(0.2, scale), ScaleTo(0.2, 1)}), std::move(end));
}

void CommonUIAction_BubbleCorrect(double factor, bool repeat, Node node, double seconds) {
  if (!node) return;
  // Must come before stopAllActions: the lookup relies on the bubble still running, and would
  // otherwise store a halfway scale as the original.
  const double size = OriginalScale(node);
  const NodeAction bubble = Sequence({ScaleTo(seconds, factor * size), ScaleTo(seconds, size)});
  node.stopAllActions();
  // The tag belongs on the outermost action, because the table asks the node for it to tell
  // whether a bubble is running.
  node.runAction((repeat ? RepeatForever(bubble) : bubble).withTag(kBubble));
}

void CommonUIAction_FadeInOutRepeatSimple(double seconds, Node node) {
  node.setOpacity(255);
  node.stopAllActions();
  node.runAction(RepeatForever(Sequence({FadeOut(seconds), FadeIn(seconds)})));
}

void CommonUIAction_FadeInMoveRepeatSimple(double fadeSeconds, double moveSeconds, double x, double y, Node node) {
  if (!node) return;
  static Movements movements;
  // The first use of these parameters creates an empty entry, which the next line fills. Later
  // calls reuse the action.
  NodeAction& movement = movements[{fadeSeconds, moveSeconds, x, y}];
  // The node jumps back to its place only after the fade-out, when the jump can't be seen.
  if (!movement) movement = FloatForEver({Spawn({FadeIn(fadeSeconds), MoveBy(moveSeconds, {x, y})}), FadeOut(fadeSeconds)});
  node.setOpacity(0);
  Float(node, movement);
}

void CommonUIAction_MoveRepeatSimple(double seconds, double x, double y, Node node) {
  if (!node) return;
  static Movements movements;
  // The unused fourth number of the key is 0.
  NodeAction& movement = movements[{seconds, x, y}];
  if (!movement) movement = FloatForEver({MoveBy(seconds, {x, y}), MoveBy(seconds, {-x, -y})});
  Float(node, movement);
}

// ---- Falling resources

namespace {
// On a screen 720 high, the icon falls to 330 and bounces up to between 360 and 390. The release
// must be the last step, since it hides the icon and makes it available for the next fall.
NodeAction Fall(double x) {
  const double middle = Screen_GetVisibleSize().height / 2;
  return Sequence({DelayTime(RandomPart() * 0.7), EaseSineIn(MoveTo(0.8, {x, middle - 30})),
                   EaseBackOut(MoveBy(0.2, {0, double(Random(30, 60))})), FadeOut(0.5 + RandomPart()),
                   CallFunc([](Node icon) { DropObjCacheSystem_ReleaseCacheByIndex(icon.getTag()); })});
}
}  // namespace

void DropRes_DropRes(int resourceType, int count) {
  const Size screen = Screen_GetVisibleSize();
  for (int i = 0; i < count; ++i) {
    ImageView icon = DropObjCacheSystem_GetUnusedFromCache();
    // The pool is exhausted, so the remaining icons are left out.
    if (!icon) return;
    icon.loadTexture(CommUIFunc_GetSmallIconByResType(resourceType));
    const auto [width, height] = icon.getContentSize();
    // Keeps a distance from both edges: an icon 60 wide on a screen of 1280 gets an x between 110
    // and 1170.
    const double x = Random(static_cast<int>(width + 50), static_cast<int>(screen.width - width - 50));
    icon.setPosition(x, screen.height + height);
    // A reused icon comes back faded out by its last fall and hidden by its release, so both must
    // be undone.
    icon.setOpacity(255);
    icon.setVisible(true);
    icon.stopAllActions();
    icon.runAction(Fall(x));
  }
}
