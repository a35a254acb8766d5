/*
 * Heals wounded soldiers, one batch at a time. A request moves troops from the pending list to the
 * repairing list, takes the costs and sets the end time; a check in every frame returns them to
 * the army once that time has passed. The steps share the record behind HospitalOf, where a
 * repairing list that isn't empty means that a treatment is under way.
 */
#include "practice/Hospital.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/WorkTime.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Help.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"

namespace practice {

protocol::RepairFactoryInfo& HospitalOf(Role& role) { return role.records.Of<protocol::RepairFactoryInfo>("hospital"); }

namespace {
constexpr int kQueue = 1, kCured = 2;  // kCured: the reason in TROOP_NTF

void SendHospital(Session& session) { session.Send(REPAIR_NTF, HospitalOf(*session.role)); }

// Sorts the troops into a new record, so that a refusal or an unpaid bill leaves the stored one as
// it was.
void Treat(Session& session, const protocol::RepairReqInfo& request) {
  protocol::RepairFactoryInfo& hospital = HospitalOf(*session.role);
  protocol::RepairFactoryInfo left;
  for (const protocol::ProArmyInfo& troop : hospital.pendinglist()) {
    // Only the type is compared: a chosen entry moves with its whole stored count.
    const bool chosen = std::ranges::count(request.repairlist(), troop.armytype(), &protocol::ProArmyInfo::armytype) > 0;
    if (chosen) *left.add_repairinglist() = troop;
    else *left.add_pendinglist() = troop;
  }
  if (hospital.repairinglist_size() || !left.repairinglist_size())
    return session.Acknowledge(REPAIR_REQ, ErrorCode::PROG_CAN_NOT_FIND, "There is nobody to treat now.");
  Bill bill;  // treating two soldiers costs as much as training one
  // Half the count, rounded up: 5 wounded cost as much as training 3.
  for (const protocol::ProArmyInfo& troop : left.repairinglist())
    bill.emplace_back(GetGameData(DataFileWarriorData, troop.armytype()), (troop.armycount() + 1) / 2);
  if (!TakeCosts(session, REPAIR_REQ, bill)) return;
  hospital = left;
  int64_t seconds = 0;  // treatment takes as long as training, but only the hospital's bonus shortens it
  for (const protocol::ProArmyInfo& troop : hospital.repairinglist())
    seconds += WorkTime(GetGameData(DataFileWarriorData, troop.armytype()), BonusesOf(session).hospitalcosttimepercent(),
                        troop.armycount());
  hospital.set_progid(kQueue);
  hospital.set_progstart(zgame::DeviceTime());
  // DeviceTime counts milliseconds: 90 seconds add 90,000.
  hospital.set_progend(zgame::DeviceTime() + seconds * 1000);
  SendHospital(session);
}

void FinishTreatment(Session& session) {
  Role& role = *session.role;
  if (!HospitalOf(role).repairinglist_size() || HospitalOf(role).progend() > zgame::DeviceTime()) return;
  for (const protocol::ProArmyInfo& troop : HospitalOf(role).repairinglist())
    role.AddTroops(troop.armytype(), troop.armycount());
  HospitalOf(role).clear_repairinglist();
  HospitalOf(role).clear_progstart();
  HospitalOf(role).clear_progend();
  CloseHelp(session, PROG_REPAIR, kQueue);
  SendHospital(session);
  // Changes a copy, so that the reason doesn't stay in the role's troops.
  protocol::TroopInfo troops = role.troops;
  troops.set_type(kCured);
  session.Send(TROOP_NTF, troops);
}

// May move the end into the past; FinishTreatment then completes the batch at its next check.
bool Hurry(Session& session, int id, int64_t milliseconds) {
  if (id != kQueue || !HospitalOf(*session.role).repairinglist_size()) return false;
  HospitalOf(*session.role).set_progend(HospitalOf(*session.role).progend() - milliseconds);
  SendHospital(session);
  return true;
}
}  // namespace

ANSWERS(Hospital) {
  Queue_On(PROG_REPAIR, &Hurry);
  answers.atLogin.push_back(&SendHospital);
  answers.everyFrame.push_back(&FinishTreatment);
  answers.Add(REPAIR_REQ, &Treat);
}

}  // namespace practice
