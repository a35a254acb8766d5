// Special functions of guides for the page with the tasks of a chapter.
#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideFlow.h"
#include "Cinematic/SpecialFunctions.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/Actions.h"
#include "host/Particle.h"
#include "outside/Task.h"
#include "protobuf/chapter3.pb.h"

namespace {
constexpr char kPage[] = "UI/Task_NewDetail";
enum { kTasks = 1135, kTaskList, kGo = 707, kDirections = 342, kBackground = 1, kBack = 1000 };
enum { kHand = 1999, kTouchBlocker = 194251, kRing = 999 };
constexpr int kDirectionTags[] = {1, 2, 3};
constexpr int kChapterTaskGuide = 8;
constexpr double kMaxBlockSeconds = 10;  // after that time, the blocker disappears by itself

// Returns the visible "go" buttons of the tasks.
std::vector<Node> GoButtons() {
  std::vector<Node> buttons;
  const Node list = UI_Find(UI_Find(UI_GetPageLayerByName(kPage), kTasks), kTaskList);
  // The order of the rows is kept, so the first element belongs to the first row that shows its
  // button. Rows with a hidden button are left out, which makes an empty result mean that no task
  // offers one.
  for (const Node& row : ListView(list).getItems())
    if (const Node go = UI_Find(row, kGo); go.isVisible()) buttons.push_back(go);
  return buttons;
}

Node Directions() { return UI_Find(UI_GetPageLayerByName(kPage), kDirections); }
Node Picture(const Node& directions, int way) { return UI_Find(UI_Find(directions, way), kBackground); }

// The ring is a child of the hand, so removing the hand by kHand takes the ring away as well.
void AddHand(const Node& picture) {
  const Sprite hand = Sprite::create("ui_sign_hand.png");
  picture.addChild(hand, 10, kHand);
  hand.setPosition(500, 200);
  const zgame::Particle ring = GetParticleManager().CreateParticleEffect("UI_yindaoquan.bin", true);
  hand.addChild(ring, -1, kRing);
  zgame::Particle(ring).Play();
}
}  // namespace

bool Guide_SpecialProcessFunc_FocusNewTaskDetailPage(const GuideParameters&) {
  // Only the first visible button gets the finger and the ring. If there is none, guide 8 is
  // finished and the stop command runs at once, and its result is returned.
  const std::vector<Node> buttons = GoButtons();
  if (!buttons.empty()) return Cinematic_Guide_PointAt(buttons[0], kPointWithFingerAndRing);
  cinematic::FinishGuide{kChapterTaskGuide}.Run();
  return cinematic::StopGuide{}.Run();
}

// Cinematic_Guide_Start() calls this for each guide that it starts, so that no ring of an earlier
// guide stays on the page.
void Guide_SpecialProcessFunc_CloseNewTaskDetailPageFocusParticle() {
  for (const Node& go : GoButtons()) go.removeChildByTag(kFocusRing);
}

// Shows a hand on each direction that the player can choose for the next chapter. Meanwhile a blocker covers the top of the
// page.
bool Guide_SpecialProcessFunc_Focus3TaskDirection(const GuideParameters&) {
  const Node directions = Directions();
  // This check comes before anything is added, so a result of false leaves the page unchanged.
  if (!directions) return false;
  for (const int way : kDirectionTags)
    if (const Node picture = Picture(directions, way)) AddHand(picture);
  const Layout blocker = Layout::create();
  blocker.setContentSize(640, 256);
  blocker.setTouchEnabled(true);
  UI_GetNode(UI_GetPageLayerByName(kPage), kBack).addChild(blocker, 100, kTouchBlocker);
  blocker.setPosition(0, 880);
  // The touches come back after 10 seconds even if the script doesn't get as far as
  // Guide_SpecialProcessFunc_RemoveFocusTaskDirection().
  blocker.runAction(zgame::Sequence({zgame::DelayTime(kMaxBlockSeconds), zgame::RemoveSelf()}));
  return true;
}
// Finds the hands and the blocker by the tags under which
// Guide_SpecialProcessFunc_Focus3TaskDirection() added them.
bool Guide_SpecialProcessFunc_RemoveFocusTaskDirection(const GuideParameters&) {
  const Node directions = Directions();
  if (!directions) return false;
  for (const int way : kDirectionTags) Picture(directions, way).removeChildByTag(kHand);
  UI_GetNode(UI_GetPageLayerByName(kPage), kBack).removeChildByTag(kTouchBlocker);
  return true;
}
// The result is false both while there is no chapter data and while the chapter is still marked as
// new.
bool Guide_SpecialProcessFunc_WaitForNewChapterFinish(const GuideParameters&) {
  const Held<protocol::ChapterMissionList> chapter = Task_Detail_GetChapterDetail();
  return chapter && !chapter->newchapter();
}
