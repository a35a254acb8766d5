// The chapters of the player's story. Each has tasks and a boss. After a victory over the boss, the player claims the
// chapter's reward and chooses an additional reward for the next chapter.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Text.h"
#include "host/DataManager.h"
#include "practice/City.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/temple3.pb.h"

namespace practice {
namespace {
using protocol::FightUser;

constexpr int kEnemies[] = {201, 202, 203};  // the boss of each chapter
constexpr int kChapters = std::size(kEnemies);

// The directions that the player can choose for the next chapter. Each adds these items to that chapter's reward.
const ItemList kDirections[] = {{{201, 5}, {202, 5}}, {{301, 10}}, {{4002, 10}}};

struct Story {
  int chapter = 0;  // index of the current chapter
  int way = 0;      // the direction chosen for it, from 1; 0 in the first chapter
  bool rewarded = false;
};
// A field added to Story must be named here too, or KEEP_ALL doesn't see it.
void Keep(Saved& saved, Story& story) { KEEP_ALL(saved, story, chapter, way, rewarded); }
Story& StoryOf(Role& role) { return role.records.Of<Story>("Story"); }

int& BeatenEnemies(Role& role) { return role.records.Of<int>("bosses"); }
// Compares a count with an index. In the first chapter (index 0), the boss is beaten once the
// count is 1. Moving on to index 1 makes 1 > 1 false, so the next boss waits without any reset.
bool IsBeaten(Role& role) { return BeatenEnemies(role) > StoryOf(role).chapter; }
zgame::DataRow EnemyOf(Role& role) { return GetGameData(DataFileTypePVEEnemy, kEnemies[StoryOf(role).chapter]); }

ItemList RewardOf(Role& role) {
  ItemList reward = GetItemList(EnemyOf(role).GetChar("Award1"));
  // Ways count from 1, so way 2 adds kDirections[1], which is 10 of item 301. Way 0 adds nothing,
  // which leaves the first chapter with the boss's own award.
  if (const int way = StoryOf(role).way)
    reward.insert(reward.end(), kDirections[way - 1].begin(), kDirections[way - 1].end());
  return reward;
}

// Nothing about a task's progress is stored. Each call derives it from the current level: with a
// required value of 5, level 3 gives a running task and level 5 a finished one.
void AddTasks(Role& role, int chapter, protocol::ChapterMissionList& list) {
  const zgame::CDataManager& data = GetDataManager();
  for (int i = 0; i < data.GetDataSize(DataFileChapterMission); ++i) {
    const zgame::DataRow row = data.GetGameDataByIndex(DataFileChapterMission, i);
    if (row.GetInt("INT_Chapter") != chapter) continue;
    const int level = LevelOf(role, row.GetInt("INT_Param1"));
    protocol::ChapterMissionNode& task = *list.add_list();
    task.set_id(row.GetInt("ID"));
    task.set_curvalue(level);
    task.set_value(row.GetInt("INT_Param2"));
    task.set_status(level < task.value() ? TASK_STATUS_RUNNING : TASK_STATUS_FINISH);
  }
}

void SendChapter(Session& session) {
  Role& role = *session.role;
  const Story& story = StoryOf(role);
  protocol::ChapterMissionList list;
  // Story counts chapters from 0, the message and the rows of DataFileChapterMission from 1.
  list.set_chapter(story.chapter + 1);
  AddTasks(role, list.chapter(), list);
  list.mutable_info()->set_direction(story.way);
  list.mutable_info()->set_ischapterrewarded(story.rewarded);
  list.set_canchallengeboss(!IsBeaten(role));
  AddItems(*list.mutable_items(), RewardOf(role));
  // A next chapter is offered once the reward is claimed, except in the last one: with three
  // chapters, 3 < 3 is false. ChooseDirection applies the same limit, so the two must change
  // together.
  list.set_newchapter(story.rewarded && list.chapter() < kChapters);
  // The loop is skipped when no new chapter is offered. The number sent as the reward's chapter is
  // the way, which comes back as the ID in ChooseDirection.
  for (int way = 1; list.newchapter() && way <= std::ssize(kDirections); ++way) {
    protocol::ChapterReward& reward = *list.add_chapterreward();
    reward.set_chapter(way);
    AddItems(*reward.mutable_items(), kDirections[way - 1]);
  }
  session.Send(CHAPTER_MISSION_NTF, list);
}

FightUser ArmyOf(const zgame::DataRow& enemy) {
  FightUser army;
  AddEnemies(army, enemy.GetInt("WarriorList"), enemy.GetInt("Level"));
  army.set_name(GetGameTextChar(enemy.GetChar("Name")));
  army.set_maptroopid(2);
  return army;
}

void SendEnemy(Session& session) {
  protocol::ChapterMonsterInfo enemy;
  const zgame::DataRow row = EnemyOf(*session.role);
  enemy.set_enemyid(row.GetInt("ID"));
  // ArmyOf returns a temporary. Holding it in a variable keeps its troops alive while the loop
  // runs over them.
  const FightUser army = ArmyOf(row);
  for (const protocol::ProFightTroop& troop : army.troop()) {
    protocol::ProArmyInfo& entry = *enemy.add_armyinfo();
    entry.set_armytype(troop.warriorresid());
    entry.set_armycount(troop.totalcount());
  }
  session.Send(CHAPTER_BOSS_INFO_ACK, enemy);
}

// Returns an army of the chosen heroes and soldiers, limited to the soldiers in the city. None are lost in the fight.
FightUser ChosenArmy(Role& role, const protocol::FaithTitleChallenge& chosen) {
  FightUser army;
  SetUser(army, role.user);
  army.set_maptroopid(1);
  for (const protocol::ProArmyInfo& troop : role.troops.citytroops()) {
    const auto wanted = std::ranges::find(chosen.troops(), troop.armytype(), &protocol::ProArmyInfo::armytype);
    // Takes the smaller of both counts: with 500 in the city and 800 wanted, 500 fight. Kinds that
    // the city lacks never get here, because the loop runs over the city's troops.
    if (wanted != chosen.troops().end()) AddTroops(army, troop.armytype(), std::min(troop.armycount(), wanted->armycount()));
  }
  // The set drops duplicates, so a hero named both in the list and as the single hero joins the
  // army once.
  std::set<int> heroes(chosen.herolist().begin(), chosen.herolist().end());
  heroes.insert(chosen.heroid());
  for (const int hero : heroes) AddHero(*army.mutable_herolist(), role.Hero(hero));
  return army;
}

void Challenge(Session& session, const protocol::FaithTitleChallenge& chosen) {
  Role& role = *session.role;
  // A boss can be beaten once per chapter. This keeps the count of victories at most one ahead of
  // the chapter's index, which IsBeaten relies on.
  if (IsBeaten(role)) return session.Refuse(CHAPTER_BOSS_CHALLENGE_REQ, "Nobody waits for you.");
  const zgame::DataRow enemy = EnemyOf(role);
  protocol::ChapterMonsterChallengeAck answer;
  // A reference into the answer, so both branches below fill the report that is sent.
  protocol::FightReport& fight = *answer.mutable_report();
  if (!chosen.troops_size()) {  // the player chose only heroes, so all soldiers in the city fight
    fight = FightWith(session.practice.world, role, enemy.GetInt("ID"), HERO_PVWM_FORMATION);
  } else {
    *fight.mutable_attacker() = ChosenArmy(role, chosen);
    *fight.mutable_defender() = ArmyOf(enemy);
    Decide(session.practice.world, fight, Advantage(fight.attacker(), fight.defender()));
  }
  answer.set_result(fight.result() == ATK_WIN);
  // Must precede SendChapter, which reads the count to tell whether the boss can still be
  // challenged.
  if (answer.result()) ++BeatenEnemies(role);
  SendChapter(session);
  session.Send(CHAPTER_BOSS_CHALLENGE_NEW_ACK, answer);
}

void ClaimReward(Session& session) {
  Role& role = *session.role;
  if (!IsBeaten(role) || StoryOf(role).rewarded) return session.Refuse(CHAPTER_REWARD_REQ, "There is nothing to claim.");
  // Blocks a second claim. The flag also has to be set before SendChapter, which offers the
  // directions based on it.
  StoryOf(role).rewarded = true;
  GiveItems(session, RewardOf(role), REASON_CHAPTER_AWARD);
  SendChapter(session);
}

void ChooseDirection(Session& session, const protocol::SingleInt32& way) {
  Story& story = StoryOf(*session.role);
  const bool canChoose =
      story.rewarded && story.chapter + 1 < kChapters && way.id() >= 1 && way.id() <= std::ssize(kDirections);
  if (!canChoose) return session.Refuse(CHAPTER_DIRECTION_REQ, "There is no such way.");
  // Replaces the whole story, so rewarded falls back to false. Choosing way 2 in the first chapter
  // gives chapter 1, way 2, not rewarded. Both messages below need the new state, since they
  // describe the next boss and the next tasks.
  story = {.chapter = story.chapter + 1, .way = way.id()};
  SendEnemy(session);
  SendChapter(session);
}

void SendAfterBuild(Session& session, const Deed& deed) {
  // A building's completion can change the levels that the tasks are derived from, so the list is
  // sent again. Other deeds are ignored.
  if (deed.kind == Deed::Build) SendChapter(session);
}
}  // namespace

ANSWERS(Chapters) {
  answers.atLogin.push_back(&SendChapter);
  answers.atDeed.push_back(&SendAfterBuild);
  answers.Add(CHAPTER_BOSS_INFO_REQ, &SendEnemy);
  answers.Add(CHAPTER_BOSS_CHALLENGE_REQ, &Challenge);
  answers.Add(CHAPTER_REWARD_REQ, &ClaimReward);
  answers.Add(CHAPTER_DIRECTION_REQ, &ChooseDirection);
}

}  // namespace practice
