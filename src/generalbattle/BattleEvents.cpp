// Events on the battlefield: orders during a lesson, drops, kills and new monsters.
#include "Cinematic/BattleGuide.h"
#include "Cinematic/Guide.h"
#include "Cinematic/TextBox.h"
#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/Guide.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/NodeActions.h"
#include "UISystem/Tips.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "generalbattle/Battle.h"
#include "generalbattle/BattleState.h"
#include "host/Actions.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/calls.h"

using zgame::CallFunc;
using zgame::CHeroBattle;
using zgame::CHeroTeam;
using zgame::DelayTime;
using zgame::FadeIn;
using zgame::FadeOut;
using zgame::ScaleTo;
using zgame::Sequence;
using zgame::Spawn;

namespace {
Page Bar() { return UI_GetPageLayerByName(BattleBar::kPage); }

// ---- Lessons

using Lesson = BattleLesson;

// Drag lessons start over with this fixed pair of heroes, whatever the player touched.
void ShowDragAgain() {
  GuideSpecialFunction_ResetGuideDragActionInBattle(FIRST_GENERAL_BATTLE_MY_ID, FIRST_GENERAL_BATTLE_ENEMY_ID);
}
void ShowConvergeTip() { Tip("LC_ALERT_Newguide_guidewarning_2"); }

// The player may follow the instructions before the guide has finished its text.
void FinishLesson(int event) {
  // The event ends first, then the guide is told to stop speaking, so that text still being shown
  // doesn't outlast a lesson that is already done.
  Cinematic_Guide_FinishWaitingEvent(event);
  Cinematic_Guide_NeedNotSpeak();
}
}  // namespace

// Handles an order that ends on a team. Outside a lesson it changes nothing. A converge lesson
// passes both heroes to the guide. In the other case, only the first own hero sent to the first
// enemy completes the lesson.
void gamestate_generalbattlestate_touchEndEvent(const CHeroTeam& target) {
  CHeroTeam sent = CHeroBattle::GetInstance().GetCurrentSelectedTeam();
  const Lesson lesson = BattleGuide_GetLesson();
  // Both teams are needed below for their hero IDs, so an empty handle ends the call before any ID
  // is read.
  if (!target || !sent || lesson == Lesson::None) return;
  if (lesson == Lesson::Converge)
    return GuideSpecialFunction_ResetGuideConvergeActionInBattle(sent.GetHeroResID(), target.GetHeroResID());
  // The sender is judged apart from the target, because the two mistakes have different results: a
  // wrong sender is also stopped below, while the right hero with a wrong target just sees the
  // instruction again.
  const bool right = sent.GetHeroResID() == FIRST_GENERAL_BATTLE_MY_ID;
  if (right && target.GetHeroResID() == FIRST_GENERAL_BATTLE_ENEMY_ID)
    return FinishLesson(Cinematic_WaitingEvent_GeneralFightingDragEnd);
  ShowDragAgain();
  // Without this, a hero that the lesson didn't ask for would keep the action it had when the
  // touch ended.
  if (!right) sent.SetCurrentAction(enActionState_Stand);
}

// Handles an order that ends on empty ground. It can never complete a lesson, so each path for a
// running lesson ends with a repeated instruction or a tip.
void gamestate_generalbattlestate_touchEndEventNoTarget() {
  CHeroTeam sent = CHeroBattle::GetInstance().GetCurrentSelectedTeam();
  const Lesson lesson = BattleGuide_GetLesson();
  if (!sent || lesson == Lesson::None) return;
  if (lesson == Lesson::Drag) return ShowDragAgain();
  // The drag lesson has returned above, so this stops the selected team in a converge lesson.
  sent.SetCurrentAction(enActionState_Stand);
  ShowConvergeTip();
}

// Handles a converge order on an enemy. The lesson asks for one certain enemy. For another one,
// all teams are set to stand, not just the selected one, because this order isn't tied to a single
// sender.
void gamestate_generalbattlestate_touchEndEventConverge(const CHeroTeam& enemy) {
  const Lesson lesson = BattleGuide_GetLesson();
  if (!enemy || lesson == Lesson::None) return;
  if (lesson == Lesson::Drag) return ShowDragAgain();
  if (enemy.GetHeroResID() == SECOND_GENERAL_BATTLE_ENEMY_ID) return FinishLesson(Cinematic_WaitingEvent_BattleConvergeEnd);
  ShowConvergeTip();
  CHeroBattle::GetInstance().SetAllTeamState(enActionState_Stand);
}

// The result tells the caller whether a lesson is running. The tips are a side effect, and a call
// without a lesson shows nothing and returns false.
bool gamestate_checkInCinematicPauseState() {
  const Lesson lesson = BattleGuide_GetLesson();
  if (lesson == Lesson::Drag) Tip("LC_ALERT_Newguide_guidewarning_1");
  if (lesson == Lesson::Converge) ShowConvergeTip();
  return lesson != Lesson::None;
}

// ---- Drops: they fall out of the killed enemy, then fly into the chest

namespace {
// Last step of a drop, called when its flight ends. The item leaves the screen even if the top bar
// is gone, but then it isn't counted.
void PutInChest(const Node& item) {
  const Node top = Bar().getChildByTag(BattleBar::kTop);
  item.removeFromParent();
  if (!top) return;
  // The count goes up before it is written, so the text includes this item: after 4 items the next
  // one shows 5.
  Write(top, BattleBar::kDropCount, std::to_string(++battle.m_currItemNum));
  CommonUIAction_BubbleCorrect(1.5, false, UI_GetNode(top, BattleBar::kChest));
}

// Second step of a drop: moves the item from the map to the bar, so that it can fly to a place on
// the bar.
void FlyToChest(const Node& item) {
  const Page bar = Bar();
  if (!bar) return;
  // The start must be worked out before the item joins the bar. Its own coordinates belong to the
  // old parent, so they go through world coordinates to keep the item at the same spot on the
  // screen.
  const Point from = bar.convertToNodeSpace(item.getWorldPosition()),
              to = UI_GetNode(bar, BattleBar::kChestPlace).getPosition();
  // The random part varies the curve sideways, so that several items don't follow one line. From
  // (100, 200) to (300, 600) with a random part of 0.5, the bend is at x = 100 + 200 * 0.5 = 200
  // and y = 400.
  const Point bend{from.x + (to.x - from.x) * (0.3 + 0.4 * zgame::RandomPart()), from.y + (to.y - from.y) / 2};
  bar.addChild(item);
  item.setPosition(from);
  item.runAction(Sequence({zgame::BezierTo(1, from, bend, to), CallFunc(PutInChest)}));
}
}  // namespace

void gamestate_generalbattlestate_DisplayDropItem(const std::vector<Node>& items, double mapX, double mapY) {
  const Point from{mapX, mapY};
  for (const Node& item : items) {
    // Drawn anew for each item, so that the drops of one enemy spread out. For a kill at (400,
    // 300) with across 60 and down -40, the curve bends at (430, 330) and ends at (460, 260),
    // where FlyToChest takes over.
    const double across = zgame::Random(-100, 100), down = zgame::Random(-50, -30);
    item.setPosition(from);
    item.setVisible(true);
    item.runAction(Sequence(
        {zgame::BezierTo(0.5, from, {mapX + across / 2, mapY + 30}, {mapX + across, mapY + down}), CallFunc(FlyToChest)}));
  }
}

// ---- Kills: up to three messages, the newest at the first position

void gamestate_generalbattlestate_KillConfirm(int ownHeroID, int enemyHeroID) {
  constexpr const char* kPlaces[] = {"Newest", "Second", "Oldest"};
  constexpr size_t kMost = std::size(kPlaces);
  const Page bar = Bar();
  // Both rows are looked up before anything changes. An unknown hero therefore leaves the messages
  // on the screen as they are.
  const zgame::DataRow own = GetGameData(DataFileHero, ownHeroID, 1), enemy = GetGameData(DataFileHero, enemyHeroID, 1);
  if (!bar || !own || !enemy) return;
  // Oldest message at the front, newest at the back. The steps below depend on this order.
  std::deque<Node>& shown = battle.m_killPanelList;
  // Makes room first: at most two messages stay, so the new one is at most the third and the index
  // into kPlaces below stays in range.
  if (shown.size() >= kMost) {
    shown.front().removeFromParent();
    shown.pop_front();
  }
  // Moves each message one place on. With two shown, i = 0 goes to kPlaces[2], the oldest place,
  // and i = 1 to kPlaces[1]. That frees kPlaces[0] for the new message.
  for (size_t i = 0; i < shown.size(); ++i)
    shown[i].runAction(zgame::MoveTo(0.3, UI_GetNode(bar, kPlaces[shown.size() - i]).getPosition()));

  const Layout notice = UI_GetCloneLayout(UI_GetNode(bar, BattleBar::kKill));
  UI_GetImageView(notice, "Own").loadTexture(own.GetChar("Head_Icon"));
  UI_GetImageView(notice, "Enemy").loadTexture(enemy.GetChar("Head_Icon"));
  // Starts invisible, because FadeIn brings it up while it grows and shrinks back.
  notice.setOpacity(0);
  notice.setPosition(UI_GetNode(bar, kPlaces[0]).getPosition());
  bar.addChild(notice);
  shown.push_back(notice);
  // The message lasts 0.3 + 1 + 0.5 = 1.8 seconds and then removes itself.
  notice.runAction(Sequence({Spawn({FadeIn(0.3), Sequence({ScaleTo(0.15, 1.2), ScaleTo(0.15, 1)})}), DelayTime(1),
                             FadeOut(0.5), CallFunc([](const Node& gone) {
                               // Erases by comparing nodes, so it hits this message wherever it
                               // stands in the list. If it stayed in the list, the next kill would
                               // count and move a node that is no longer shown.
                               std::erase(battle.m_killPanelList, gone);
                               gone.removeFromParent();
                             })}));
}

// ---- New monsters

void gamestate_generalbattlestate_SyncNewMonsterNTF(const protocol::ShowNewMonsterNtf& monsters) {
  // Replaces the whole list, so IDs left from an earlier message no longer get a button. The index
  // starts again too, which puts the next button at the first place.
  battle.m_NewMonsterIDList.assign(monsters.monsterids().begin(), monsters.monsterids().end());
  battle.m_showIndex = 0;
}

namespace {
constexpr char kMonsterPage[] = "UI/Dungeon_NewMonsters";

// Shows three ratings of up to five stars. Returns false if the text doesn't contain three.
bool ShowRatings(const Page& page, const std::string& attributes) {
  // Panels 4 to 6 hold the ratings, and stars 2 to 6 lie inside each. For "3#5#0" the first panel
  // keeps three stars and grays two, the second keeps all five and the third grays all five.
  constexpr int kFirstPanel = 4, kFirstStar = 2, kMost = 5;
  const std::vector<std::string> ratings = Split(attributes, '#');
  // Checked before any star changes. OpenMonsterPage also leaves out the skills when this fails.
  if (ratings.size() != 3) return false;
  for (int i = 0; i < 3; ++i)
    for (int star = 0; star < kMost; ++star)
      UI_SetGray(UI_GetNode(UI_GetNode(page, kFirstPanel + i), kFirstStar + star), star >= ToInt(ratings[i]));
  return true;
}

// Fills up to three skill panels and shortens the background to fit. With more entries than
// panels, the page stays as it was.
void ShowSkills(const Page& page, const std::string& skills) {
  enum { kBackground = 116, kIcon = 2, kText = 3 };
  constexpr int kMost = 3;
  const std::vector<std::vector<std::string>> entries = GetEntries(skills);
  const int count = static_cast<int>(entries.size());
  if (count > kMost) return;
  const Node background = UI_GetNode(page, kBackground);
  const Size size = background.getContentSize();
  // Takes off the height of one panel for each unused one. With a height of 400, panels of 90 and
  // two skills, 400 - 1 * 90 = 310 remains.
  background.setContentSize(size.width, size.height - (kMost - count) * UI_GetNode(page, 1).getContentSize().height);
  // Runs over all panels, not just the entries, so that the unused ones get hidden.
  for (int i = 0; i < kMost; ++i) {
    const Node panel = UI_GetNode(page, i + 1);
    panel.setVisible(i < count);
    // The test of i comes first, because entries[i] doesn't exist for an unused panel.
    if (i >= count || entries[i].size() != 2) continue;
    UI_GetImageView(panel, kIcon).loadTexture(entries[i][0]);
    Say(panel, kText, entries[i][1]);
  }
}

void OpenMonsterPage(const Node& button) {
  enum { kClose = 120, kIcon = 365, kName = 649 };
  // A second touch while the page is open must not open it again or pause the battle twice.
  if (UI_HasPageLayer(kMonsterPage)) return;
  const Page page = UI_CreatePageLayerByFileName(kMonsterPage);
  gamestate_generalbattlestate_pause();
  // The close button is set up before the hero is looked up, so the player can close the page and
  // resume the battle even if the hero has no data. The button is captured by value because the
  // action runs after this function has returned.
  UI_LeaveOnTouch(page, kClose, [button] {
    UI_ClosePageLayerByName(kMonsterPage);
    gamestate_generalbattleState_resume();
    button.setVisible(false);
  });
  // AppearNewMonster stored the hero ID in the button.
  const zgame::DataRow hero = GetGameData(DataFileHero, button.getIntUserData(), 0);
  if (!hero) return;
  UI_GetImageView(page, kIcon).loadTexture(hero.GetChar("Head_Icon"));
  Say(page, kName, hero.GetChar("Name"));
  if (ShowRatings(page, hero.GetChar("Attributes"))) ShowSkills(page, hero.GetChar("SkillPreview"));
}
}  // namespace

// Shows a button for a new monster when it appears for the first time. The button opens the page of the monster.
void gamestate_generalbattlestate_AppearNewMonster(int heroID, const CHeroTeam& team) {
  const Page bar = Bar();
  std::vector<int>& waiting = battle.m_NewMonsterIDList;
  const auto found = std::ranges::find(waiting, heroID);
  // Tested before the ID is erased: if the bar or the team isn't there yet, the monster keeps
  // waiting for its button.
  if (!bar || !team || found == waiting.end()) return;
  // Makes the button appear once per listed ID. Another team of the same hero no longer finds it
  // here.
  waiting.erase(found);
  const Button button = UI_GetCloneButton(UI_GetNode(bar, BattleBar::kMonster));
  const Point first = UI_GetNode(bar, BattleBar::kMonsterPlace).getPosition();
  button.setVisible(true);
  button.setIntUserData(heroID);
  // Each button goes one height below the one before. From y = 500 with a height of 80, the
  // buttons stand at 500, 420 and 340.
  button.setPosition(first.x, first.y - battle.m_showIndex++ * button.getContentSize().height);
  button.addTouchEventListener(OpenMonsterPage);
  bar.addChild(button);
  Util_EaseBounceOut(button);
}

MODULE(Features, BattleEvents) { HANDLE(SHOW_NEW_MONSTER_NTF, gamestate_generalbattlestate_SyncNewMonsterNTF); }
