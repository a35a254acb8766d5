// The bosses of the campaign's chapters, who wait for the player one after another.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Fight.h"
#include "Enum/Hero.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "protobuf/chapter3.pb.h"

namespace practice {
namespace {
constexpr int kBosses[] = {107, 4001, 120};

// The number of beaten bosses, which is also the index of the next one in kBosses. The reference
// leads into the role's records, so increasing it changes the stored progress.
int& Beaten(Role& role) { return role.records.Of<int>("bosses"); }
// Returns 0 when nobody is left: 0 beaten gives 107, 2 beaten give 120, 3 beaten give 0.
int BossOf(Role& role) { return Beaten(role) < std::ssize(kBosses) ? kBosses[Beaten(role)] : 0; }

void SendBoss(Session& session) {
  protocol::ChapterMonsterInfo boss;
  boss.set_enemyid(BossOf(*session.role));
  protocol::ProArmyInfo& troop = *boss.add_armyinfo();
  troop.set_armytype(ToInt(GetGameData(DataFileTypePVEEnemy, boss.enemyid()).GetChar("WarriorList")));
  troop.set_armycount(100);
  session.Send(CHAPTER_BOSS_INFO_ACK, boss);
}

// The boss is read once at the start. Increasing Beaten moves BossOf on to the next one, but the
// award must belong to the boss who was just beaten.
void Challenge(Session& session) {
  Role& role = *session.role;
  const int boss = BossOf(role);
  if (!boss) return session.Acknowledge(CHAPTER_BOSS_CHALLENGE_REQ, ErrorCode::ERROR_UNKOWN_PARAM, "Nobody waits for you.");
  protocol::ChapterMonsterChallengeAck answer;
  *answer.mutable_report() = FightWith(role, boss, HERO_PVWM_FORMATION);
  const bool won = answer.report().result() == ATK_WIN;
  answer.set_result(won);
  // After a defeat, nothing changes and the same boss waits for another attempt. The answer with
  // the report is sent either way.
  if (won) {
    ++Beaten(role);
    GiveItems(session, GetItemList(GetGameData(DataFileTypePVEEnemy, boss).GetChar("Award1")));
  }
  session.Send(CHAPTER_BOSS_CHALLENGE_NEW_ACK, answer);
}
}  // namespace

ANSWERS(Bosses) {
  answers.Add(CHAPTER_BOSS_INFO_REQ, &SendBoss);
  answers.Add(CHAPTER_BOSS_CHALLENGE_REQ, &Challenge);
}

}  // namespace practice
