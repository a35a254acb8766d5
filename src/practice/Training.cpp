/*
 * Runs the training of soldiers from the order to the moment they join the player's troops. Train
 * takes the costs and puts an entry into the saved map of camps. FinishTraining checks the entries
 * in every frame and marks those whose time is up as waiting. Collect then moves the soldiers to
 * the role and erases the entry, which frees the camp. ShortenTraining only brings the end forward
 * and leaves the finish to the next frame.
 */
#include "practice/Training.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/WorkTime.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"

// Each camp trains one kind of soldier at a time. Trained soldiers wait there until the player collects them.
namespace practice {

// An entry exists from the start of the training until the soldiers are collected, and its
// presence makes the camp busy. Look camps up with find, since the index operator would add an
// entry and block the camp.
std::map<int, protocol::TroopProgInfo>& CampsOf(Role& role) {
  return role.records.Of<std::map<int, protocol::TroopProgInfo>>("camps");
}

namespace {
constexpr int kTrained = 1;  // reason for the change of the troops

void Train(Session& session, const protocol::ProArmyInfo& request) {
  constexpr int64_t kMost = 500;
  const zgame::DataRow soldier = GetGameData(DataFileWarriorData, request.armytype());
  const int attackType = soldier.GetInt("INT_AtkType");
  if (!attackType || request.armycount() < 1 || request.armycount() > kMost || CampsOf(*session.role).contains(attackType))
    return session.Acknowledge(TROOP_TRAIN_REQ, ErrorCode::PROG_CAN_NOT_FIND, "This camp is busy.");
  // Comes after the other checks, so that a request they turn down costs nothing.
  if (!TakeCosts(session, TROOP_TRAIN_REQ, {{soldier, request.armycount()}})) return;
  protocol::TroopProgInfo& training = CampsOf(*session.role)[attackType];
  *training.add_troops() = request;
  training.set_progid(attackType);
  training.set_armytype(attackType);
  training.set_progstart(zgame::DeviceTime());
  const int64_t seconds = WorkTime(soldier, BonusesOf(session).traintimepercent(), request.armycount());
  // The work time is in seconds, the clock in milliseconds: 90 seconds add 90,000.
  training.set_progend(zgame::DeviceTime() + seconds * 1000);
  session.Send(TROOP_TRAIN_NTF, training);
}

void Collect(Session& session, const protocol::SingleInt32& request) {
  Role& role = *session.role;
  const auto camp = CampsOf(role).find(request.id());
  if (camp == CampsOf(role).end() || !camp->second.iswait()) return;  // a duplicate request: the soldiers were collected
  // A copy, because the message below still needs the data after the entry is erased.
  protocol::TroopProgInfo training = camp->second;
  CampsOf(role).erase(camp);
  for (const protocol::ProArmyInfo& troop : training.troops()) role.AddTroops(troop.armytype(), troop.armycount());
  // The camp is sent without troops, which tells the game that it is empty.
  training.clear_troops();
  session.Send(TROOP_TRAIN_NTF, training);
  // A copy too, so that the reason and the soldier type go into the message but not into the saved
  // troops.
  protocol::TroopInfo troops = role.troops;
  troops.set_type(kTrained);
  troops.set_armytype(training.armytype());
  session.Send(TROOP_NTF, troops);
}

// Includes empty camps: after a lost connection, the game may not know that their soldiers were collected.
void SendCamps(Session& session) {
  for (const int attackType : {TROOP_INFANTRY, TROOP_CAVALRY, TROOP_ARCHER, TROOP_CATAPULT}) {
    const auto camp = CampsOf(*session.role).find(attackType);
    protocol::TroopProgInfo training;
    if (camp != CampsOf(*session.role).end()) training = camp->second;
    training.set_progid(attackType);
    training.set_armytype(attackType);
    session.Send(TROOP_TRAIN_NTF, training);
  }
}

void FinishTraining(Session& session) {
  for (auto& [attackType, training] : CampsOf(*session.role)) {
    // Skipping camps that already wait makes the message and the deeds happen once for each
    // training.
    if (training.iswait() || training.progend() > zgame::DeviceTime()) continue;
    training.set_iswait(true);
    session.Send(TROOP_TRAIN_NTF, training);
    for (const protocol::ProArmyInfo& troop : training.troops()) session.Did({Deed::Train, troop.armycount()});
  }
}

// Returns false if nothing is being trained in the camp, or if its soldiers are already waiting.
// The new end may lie in the past: with 40 seconds left, a cut of 60 puts it 20 seconds back, and
// FinishTraining completes it.
bool ShortenTraining(Session& session, int camp, int64_t milliseconds) {
  const auto training = CampsOf(*session.role).find(camp);
  if (training == CampsOf(*session.role).end() || training->second.iswait()) return false;
  training->second.set_progend(training->second.progend() - milliseconds);
  session.Did({Deed::HurryTraining, milliseconds});
  session.Send(TROOP_TRAIN_NTF, training->second);
  return true;
}
}  // namespace

ANSWERS(Training) {
  Queue_On(enProgType_Troops, &ShortenTraining);
  answers.atLogin.push_back(&SendCamps);
  answers.everyFrame.push_back(&FinishTraining);
  answers.Add(TROOP_TRAIN_REQ, &Train);
  answers.Add(TROOP_COLLECT_REQ, &Collect);
}

}  // namespace practice
