// The tower has a stronger enemy on each floor. No soldiers are lost there.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "practice/Fights.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "protobuf/arena3.pb.h"
#include "protobuf/common.pb.h"
#include "protobuf/march3.pb.h"

namespace practice {
namespace {
struct Climber {
  int towerFloor = 1, sharedFloor = 0;  // the next floor to climb, and the last floor whose report was shared
};
void Keep(Saved& saved, Climber& climber) { KEEP_ALL(saved, climber, towerFloor, sharedFloor); }
Climber& ClimberOf(Session& session) { return session.role->records.Of<Climber>("Tower"); }

constexpr int kForSharing = 10;  // diamonds

void SendTower(Session& session) {
  protocol::TowerInfo tower;
  tower.set_floor(ClimberOf(session).towerFloor);
  session.Send(TOWER_INFO_NTF, tower);
}

// Sends the result and, unless the player skips the replay, the report for it.
void Climb(Session& session, const protocol::TowerFightInfo& request) {
  Role& role = *session.role;
  const zgame::DataRow floor = GetGameData(DataFileTowerRace, ClimberOf(session).towerFloor);
  if (!floor || request.flightfloor() != ClimberOf(session).towerFloor)
    return session.Refuse(TOWER_FIGHT_REQ, "You can't fight there now.");
  const protocol::FightReport fight = FightWith(session.practice.world, role, floor.GetInt("Enemy"));
  if (!fight.attacker().troop_size())
    return session.Acknowledge(TOWER_FIGHT_REQ, ErrorCode::MARCH_ARMY_NOT_ENOUGH, "You have no soldiers in your city.");

  const bool won = fight.result() == ATK_WIN;
  const ItemList loot = won ? GetItemList(floor.GetChar("Award")) : ItemList();
  GiveItems(session, loot);
  if (won)
    KeepFight(role, {.mail = ++session.practice.world.lastMail, .floor = ClimberOf(session).towerFloor, .report = fight});
  protocol::TowerInfo tower;
  tower.set_fightstatus(fight.result());
  AddItems(*tower.mutable_rewards(), loot);
  tower.set_sharefloor(ClimberOf(session).towerFloor);
  tower.set_shareaward(kForSharing);
  tower.set_floor(ClimberOf(session).towerFloor += won);
  session.Send(TOWER_INFO_NTF, tower);
  if (request.isjump()) return;

  protocol::CommonFightReport report;
  report.set_atkuserid(role.user.id());
  report.set_atkname(role.user.name());
  report.set_atkicon(role.user.icon());
  report.set_defname(fight.defender().name());
  *report.mutable_reportinfo() = fight;
  AddItems(*report.mutable_lootitems(), loot);
  session.Send(TOWER_FAKE_FIGHT_REPORT_ACK, report);
}

// Rewards the player for sharing the report of a floor, if it is higher than all floors that were shared before.
void Share(Session& session, const protocol::SingleInt32& floor) {
  Role& role = *session.role;
  if (floor.id() <= ClimberOf(session).sharedFloor || floor.id() >= ClimberOf(session).towerFloor)
    return session.Refuse(TOWER_SHARE_AWARD_REQ, "You have shared this already.");
  ClimberOf(session).sharedFloor = floor.id();
  GiveResource(session, RES_DIAMOND, kForSharing);
  session.Send(TOWER_SHARE_AWARD_ACK);
}
}  // namespace

ANSWERS(Tower) {
  answers.Add(TOWER_INFO_REQ, &SendTower);
  answers.Add(TOWER_FIGHT_REQ, &Climb);
  answers.Add(TOWER_SHARE_AWARD_REQ, &Share);
}

}  // namespace practice
