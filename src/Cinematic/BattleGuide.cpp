/*
 * Teaches the player to give orders in two early battles. Each lesson is a script that stops the
 * heroes, marks them, shows the wanted order with a moving finger and then waits for an event. A
 * wrong order stops the heroes again and repeats the hint, until too many mistakes end the wait
 * and the battle goes on by itself. The steps share two counters of wrong orders and the nodes on
 * the battlefield, which are found again by their tags.
 */
#include "Cinematic/BattleGuide.h"

#include <cmath>
#include <numbers>

#include "Cinematic/Guide.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/GuideWriter.h"
#include "Cinematic/SpecialFunctions.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "UISystem/Tips.h"
#include "UISystem/Widgets.h"
#include "core/Host.h"
#include "core/Module.h"
#include "generalbattle/BattleState.h"
#include "host/Actions.h"
#include "host/GameLogic.h"
#include "host/HeroBattle.h"
#include "host/Particle.h"

using zgame::CHeroBattle;
using zgame::CHeroTeam;

namespace {
// Wrong orders 1 to 5 each bring a warning and a new hint. The sixth ends the waiting.
constexpr int kMaxWrongOrders = 5;
// Tags of the nodes on the battlefield; kLine is 234568. They must differ from each other, because
// PutOnField removes the node that already has the tag.
enum { kFinger = 234567, kLine, kOwnMark = 345678, kEnemyMark = 456789 };
constexpr Color kLineColor{255, 70, 63};

struct State {
  // Each lesson counts for itself. A counter returns to 0 when its hint is first shown and when
  // the limit is reached.
  int m_wrongDragOrders = 0, m_wrongConvergeOrders = 0;
} state;

CHeroTeam TeamOf(bool own, int hero) {
  // Goes from the hero ID to an object ID and from there to the team. Callers test the result,
  // because the hero may not be in this battle.
  return CHeroBattle::GetInstance().GetTeamByObjectID(gamestate_getFightActorObjectIdByHeroId(own, hero));
}
bool InBattle() { return GetGameLogicManager().GetCurrentStateType() == enGameState_GeneralBattle; }

// ---- The battlefield: marks below teams, a line between them, a finger

zgame::CGameMapLevel Battlefield() { return GetGameLogicManager().GetCurGameMapLevel(); }
Node OnField(int tag) { return Battlefield().GetNodeFromContainerByTag(enMapZorder_Land, tag); }
Node PutOnField(Node node, int tag, Point place) {
  // Replaces the earlier node with this tag, so repeated hints don't pile up fingers or lines.
  OnField(tag).removeFromParent();
  node.setTag(tag);
  Battlefield().AddNode(node, enMapZorder_Land);
  node.setPosition(place);
  return node;
}
Point PlaceOf(const CHeroTeam& team) { return team.GetNode().getPosition(); }

void Mark(const CHeroTeam& team, int tag) {
  const zgame::Particle mark = GetParticleManager().CreateParticleEffect("Battle_SelectedTarget.bin", true);
  // The mark is placed on the field and not attached to the team, so it doesn't follow a team that
  // walks away. The lessons stop the heroes before they mark them.
  PutOnField(mark, tag, PlaceOf(team));
  zgame::Particle(mark).Play();
}

void DrawLine(Point from, Point to) {
  const Point way = to - from;
  const Layout line = Layout::create();
  // The line is as long as the distance between the two points: a way of (30, 40) gives a length
  // of 50 and a rotation of about -53 degrees.
  line.setContentSize(std::hypot(way.x, way.y), 6);
  line.setColor(kLineColor);
  line.setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi);
  PutOnField(line, kLine, from);
}

void MoveFinger(Point from, const zgame::NodeAction& way) {
  // The movement has no end of its own. It lasts until the finger is replaced or removed.
  PutOnField(Sprite::create("ui_sign_hand.png"), kFinger, from).runAction(zgame::RepeatForever(way));
}

void ClearField() {
  for (const int tag : {kOwnMark, kEnemyMark, kFinger, kLine}) OnField(tag).removeFromParent();
}
}  // namespace

void GuideSpecialFunction_ShowGuideLinePointAndFinger(const CHeroTeam& own, const CHeroTeam& enemy) {
  if (!own || !enemy) return;
  const Point from = PlaceOf(own), to = PlaceOf(enemy);
  DrawLine(from, to);
  // Place puts the finger back at the player's hero after each trip. Without it, the next round
  // would start at the enemy and have no way to go.
  MoveFinger(from, zgame::Sequence({zgame::MoveTo(0.8, to), zgame::Place(from)}));
}
void GuideSpecialFunction_ShowConvergeFingerToEnemey(const CHeroTeam& enemy) {
  if (!enemy) return;
  // Up 20 and down 20 add up to zero, so the finger doesn't drift however often this repeats.
  MoveFinger(PlaceOf(enemy), zgame::Sequence({zgame::MoveBy(0.3, {0, 20}), zgame::MoveBy(0.3, {0, -20})}));
}

// ---- The steps of a lesson. Each waits for the battle or the teams that it needs.

bool Guide_SpecailProcessFunc_SetAllPVEBattleActorStandBy(const GuideParameters&) {
  if (!InBattle()) return false;
  CHeroBattle::GetInstance().SetAllTeamState(enActionState_Stand);
  return true;
}

bool Guide_SpecialProcessFunc_FocusTwoActorInBattle(const GuideParameters& heroes) {
  // The first parameter is the player's hero and the second is the enemy. The size is checked
  // first, so that neither is read from a list that is too short.
  if (heroes.size() < 2) return false;
  const CHeroTeam own = TeamOf(true, heroes[0]), enemy = TeamOf(false, heroes[1]);
  // Both teams are needed before anything is marked, so a step that has to wait leaves no single
  // mark behind.
  if (!own || !enemy) return false;
  Mark(own, kOwnMark);
  Mark(enemy, kEnemyMark);
  return true;
}
bool Guide_SpecialProcessFunc_FocusOneActorInBattle(const GuideParameters& hero) {
  const CHeroTeam enemy = hero.empty() ? CHeroTeam() : TeamOf(false, hero[0]);
  if (enemy) Mark(enemy, kEnemyMark);
  return bool(enemy);
}

bool Guide_SpecialProcessFunc_DragCavaryAttackRemoteEnemay(const GuideParameters& heroes) {
  if (heroes.size() < 2) return false;
  const CHeroTeam own = TeamOf(true, heroes[0]), enemy = TeamOf(false, heroes[1]);
  if (!own || !enemy) return false;
  GuideSpecialFunction_ShowGuideLinePointAndFinger(own, enemy);
  // The lesson starts with a clean count once the hint is visible, whatever happened in an earlier
  // attempt.
  state.m_wrongDragOrders = 0;
  return true;
}
bool Guide_SpecialProcessFunc_ConvergeEnemy(const GuideParameters& hero) {
  const CHeroTeam enemy = hero.empty() ? CHeroTeam() : TeamOf(false, hero[0]);
  if (!enemy) return false;
  GuideSpecialFunction_ShowConvergeFingerToEnemey(enemy);
  state.m_wrongConvergeOrders = 0;
  return true;
}

// Resumes the battle. Without a parameter, this changes only the enemies, because the player's heroes already have their
// orders.
bool Guide_SpecialProcessFunc_ClearFocusResumeBattle(const GuideParameters& ordered) {
  if (!InBattle()) return false;
  // Only the presence of a parameter matters here, not its value. The first lesson passes a hero
  // and so starts both sides; the second passes nothing and starts only the enemies.
  if (ordered.empty()) gamestate_setActorOneSideStateAction(false, enActionState_Find);
  else CHeroBattle::GetInstance().SetAllTeamState(enActionState_Find);
  ClearField();
  return true;
}

bool Guide_SpecailProcessFunc_FinishCurrentDungeon(const GuideParameters&) {
  if (InBattle()) gamestate_ForceCompleteClientBattle();
  return InBattle();
}

// ---- After a wrong order

void GuideSpecialFunction_ResetGuideDragActionInBattle(int ownHeroID, int enemyHeroID) {
  const CHeroTeam own = TeamOf(true, ownHeroID), enemy = TeamOf(false, enemyHeroID);
  if (!own || !enemy) return;
  // The counter is compared before it grows, so it is 0 at the first wrong order and 5 at the
  // sixth, which takes this branch.
  if (state.m_wrongDragOrders >= kMaxWrongOrders) {
    state.m_wrongDragOrders = 0;
    // Marks the awaited event as finished although the right order never came. Otherwise, the
    // script would wait on.
    Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_GeneralFightingDragEnd);
    OnField(kLine).removeFromParent();
    return CHeroBattle::GetInstance().SetAllTeamState(enActionState_Find);
  }
  ++state.m_wrongDragOrders;
  // Stops all teams again, since the wrong order may have set heroes in motion and the new line
  // starts at their current place.
  CHeroBattle::GetInstance().SetAllTeamState(enActionState_Stand);
  GuideSpecialFunction_ShowGuideLinePointAndFinger(own, enemy);
  Tip("LC_ALERT_Newguide_guidewarning_1");
}

void GuideSpecialFunction_ResetGuideConvergeActionInBattle(int ownHeroID, int enemyHeroID) {
  // The touched enemy only has to exist. The finger returns to the expected enemy, since that is
  // the one the lesson asks for.
  const CHeroTeam own = TeamOf(true, ownHeroID), touched = TeamOf(false, enemyHeroID),
                  expected = TeamOf(false, SECOND_GENERAL_BATTLE_ENEMY_ID);
  if (!own || !touched || !expected) return;
  if (state.m_wrongConvergeOrders >= kMaxWrongOrders) {
    state.m_wrongConvergeOrders = 0;
    Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_BattleConvergeEnd);
    // The player hasn't sent the heroes, so they must start by themselves.
    return CHeroBattle::GetInstance().SetAllTeamState(enActionState_Find);
  }
  ++state.m_wrongConvergeOrders;
  CHeroBattle::GetInstance().SetAllTeamState(enActionState_Stand);
  GuideSpecialFunction_ShowConvergeFingerToEnemey(expected);
  Tip("LC_ALERT_Newguide_guidewarning_2");
}

// ---- The lessons

namespace {
// These must equal the numbers in the GUIDE lines below, because BattleGuide_GetLesson compares
// them with the running script.
enum { kDragGuide = 3, kConvergeGuide = 14 };
constexpr char kResult[] = "UI/GeneralFight_Result", kNewHero[] = "UI/Hero_Employ_ShowHero";
}  // namespace

// Tells which order is still open. The result is None outside a battle, in other scripts, and once
// the lesson's event has finished, even if its script is still running.
BattleLesson BattleGuide_GetLesson() {
  const auto unlessDone = [](BattleLesson lesson, int done) {
    return Cinematic_Guide_CheckCinematicEventFinished(done) ? BattleLesson::None : lesson;
  };
  // Outside a battle, 0 stands for no script and leads to the default case.
  switch (InBattle() ? Cinematic_Guide_GetRunningScript() : 0) {
    case kDragGuide: return unlessDone(BattleLesson::Drag, Cinematic_WaitingEvent_GeneralFightingDragEnd);
    case kConvergeGuide: return unlessDone(BattleLesson::Converge, Cinematic_WaitingEvent_BattleConvergeEnd);
    default: return BattleLesson::None;
  }
}

// The finger itself serves as the flag: it is on the field from the hint until ClearField removes
// it.
bool BattleGuide_AsksForOrder() { return bool(OnField(kFinger)); }

// If the heroes of the lesson aren't in this battle, the player can't give the order. The battle must go on then.
void BattleGuide_GoOn() {
  // Leaves ordinary battles and finished lessons alone, where nobody is waiting for an order.
  if (BattleGuide_GetLesson() == BattleLesson::None) return;
  CHeroBattle::GetInstance().SetAllTeamState(enActionState_Find);
  ClearField();
  Cinematic_Guide_End();
}

bool BattleGuide_HasLostItsBattle() {
  const int guide = Cinematic_Guide_GetRunningScript(), scene = GetGameLogicManager().GetCurrentStateType();
  // Only the city and the wild map count as a lost battle. In any other state, such as one before
  // the battle starts, the lesson is kept.
  return (guide == kDragGuide || guide == kConvergeGuide) && (scene == enGameState_MainCity || scene == enGameState_WildMap);
}

using namespace cinematic;

// The first lesson: drag a hero onto an enemy. After the battle, it also leads through the result
// page and the page of the new hero.
GUIDE(3, NewGame_InFirstBattle) {
  const std::vector<int> heroes{FIRST_GENERAL_BATTLE_MY_ID, FIRST_GENERAL_BATTLE_ENEMY_ID};
  // Clears the event before anything waits for it. If it were still finished from an earlier run,
  // BattleGuide_GetLesson would report no lesson.
  g.reset(Cinematic_WaitingEvent_GeneralFightingDragEnd);
  g.special(kStopHeroes);
  g.track("2_1_SetAllActorStand");
  g.tip({"LC_TUT_Newguide_guide_1_4_1"});
  g.special(kMarkBothHeroes, heroes);
  g.track("2_2_SetTwoActorPosition");
  g.tip({"LC_TUT_Newguide_guide_1_5_1"});
  g.track("2_3_SetTwoActorPosition");
  // Shows the finger and the line just before the wait, after the tips have been given.
  g.special(kShowDragOrder, heroes);
  g.await(Cinematic_WaitingEvent_GeneralFightingDragEnd);
  g.track("2_4_SetTwoActorPosition");
  // The parameter makes both sides start, not only the enemies.
  g.special(kResumeBattle, {FIRST_GENERAL_BATTLE_MY_ID});
  g.awaitPage(kResult);
  g.track("2_5_OpenFightResultPage");
  g.awaitPage(kNewHero);
  g.track("2_6_OpenHeroShowCard");
  g.tip({"LC_TUT_SLG_Cinematic_17"});
  g.tap({kNewHero, {1057}}, {.closes = kNewHero});
  g.track("2_7_CloseHeroShowCard");
  g.tap({kResult, {31, 1236}}, {.taps = 0});
}

// The second lesson: send the heroes against one enemy. Only that enemy is marked, and the script
// ends at the result page.
GUIDE(14, NewGame_InSecondBattle) {
  g.reset(Cinematic_WaitingEvent_BattleConvergeEnd);
  g.special(kStopHeroes);
  g.special(kMarkEnemyHero, {SECOND_GENERAL_BATTLE_ENEMY_ID});
  g.track("4_1_FocusEnemy");
  g.tip({"LC_TUT_Newguide_guide_1_8"});
  g.special(kShowConvergeOrder, {SECOND_GENERAL_BATTLE_ENEMY_ID});
  g.track("4_2_FocusConverge");
  g.await(Cinematic_WaitingEvent_BattleConvergeEnd);
  g.track("4_3_FinishConverge");
  // Without a parameter, the player's heroes keep the orders just given and only the enemies are
  // started.
  g.special(kResumeBattle);
  g.awaitPage(kResult);
  g.track("4_4_OpenFightResultPage");
}

// Sets both counters back to 0, so that wrong orders from an earlier game don't count.
MODULE(Features, BattleGuide) { state = {}; }
