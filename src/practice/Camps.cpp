/*
 * Runs the training of soldiers, with at most one entry per attack type in the role's list of
 * trainings. Train checks a request, takes the food and adds an entry with its end time. Step,
 * called every frame, marks an entry as waiting once that time has passed, and Camps_Shorten
 * brings the time closer. Gain then moves the soldiers into the role's troops and removes the
 * entry, which frees the attack type for the next request.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Session.h"

namespace practice {
namespace {
constexpr int kTrained = 1;  // why the troops are told

void SendTrainings(Session& session) { session.Send(TROOP_PROG_NTF, session.role->trainings); }

void SendTroops(Session& session, int attackType) {
  // A copy, so that the type and army type set for this message don't end up in the role's own
  // troops.
  protocol::TroopInfo troops = session.role->troops;
  troops.set_type(kTrained);
  troops.set_armytype(attackType);
  session.Send(TROOP_NTF, troops);
}

// The result points into the role's list, so callers change the entry itself. It is null if
// nothing of this attack type is in training.
protocol::TroopProgInfo* Training(Role& role, int attackType) {
  for (protocol::TroopProgInfo& training : *role.trainings.mutable_progs())
    if (training.armytype() == attackType) return &training;
  return nullptr;
}

// A camp trains one kind at a time.
void Train(Session& session, const protocol::TroopTrainInfo& request) {
  Role& role = *session.role;
  // Just the first kind in the request counts. An empty request yields a count of 0, which the
  // next check refuses.
  const protocol::ProArmyInfo soldiers = request.troops_size() ? request.troops(0) : protocol::ProArmyInfo();
  const auto kind = zgame::CDataManager::GetInstance().GetGameData(DataFileWarriorData, soldiers.armytype());
  const int attackType = kind.GetInt("INT_AtkType");
  if (soldiers.armycount() <= 0 || kind.GetInt("INT_PreBuildType") == 0)
    return session.Acknowledge(TROOP_TRAIN_REQ, ErrorCode::TROOP_TYPE_ERROR, "Nobody can train these.");
  // Finished soldiers that still wait for Gain also keep the camp busy.
  if (Training(role, attackType))
    return session.Acknowledge(TROOP_TRAIN_REQ, ErrorCode::TROOP_PROGRESS_DISABLE, "The camp is at work.");
  const int64_t food = kind.GetInt64("INT_FoodReq") * soldiers.armycount();
  if (role.Amount(RES_FOOD) < food)
    return session.Acknowledge(TROOP_TRAIN_REQ, ErrorCode::FOOD_LIMIT, "There is not enough food.");
  role.Add(RES_FOOD, -food);

  protocol::TroopProgInfo& training = *role.trainings.add_progs();
  training.set_progid(attackType);
  training.set_armytype(attackType);
  training.set_progstart(zgame::DeviceTime());
  // The end is in milliseconds: 20 soldiers at 3 seconds each are ready 60000 after the start.
  training.set_progend(zgame::DeviceTime() + kind.GetInt64("INT_TrainTime") * 1000 * soldiers.armycount());
  *training.add_troops() = soldiers;
  session.Send(SYNC_RES_NTF, role.resources);
  SendTrainings(session);
  SendTroops(session, attackType);
}

// The player calls the trained soldiers home.
void Gain(Session& session, const protocol::GainTroopInfo& request) {
  Role& role = *session.role;
  const protocol::TroopProgInfo* training = Training(role, request.atktype());
  if (!training || !training->iswait()) return;
  for (const protocol::ProArmyInfo& soldiers : training->troops()) role.AddTroops(soldiers.armytype(), soldiers.armycount());
  auto& trainings = *role.trainings.mutable_progs();
  trainings.erase(std::ranges::find_if(trainings, [&](const auto& entry) { return &entry == training; }));
  SendTrainings(session);
  SendTroops(session, request.atktype());
}

void Step(Session& session) {
  for (protocol::TroopProgInfo& training : *session.role->trainings.mutable_progs()) {
    // Skipping entries that already wait means that the player is told once per training, not in
    // every frame.
    if (training.iswait() || training.progend() > zgame::DeviceTime()) continue;
    training.set_iswait(true);
    SendTrainings(session);
  }
}
}  // namespace

void Camps_Shorten(Session& session, int attackType, int64_t milliseconds) {
  protocol::TroopProgInfo* training = Training(*session.role, attackType);
  if (!training) return;
  // The end may fall into the past. Step then completes the training when it next runs.
  training->set_progend(training->progend() - milliseconds);
  SendTrainings(session);
}

void Camps_Answers(Answers& answers) {
  answers.everyFrame.push_back(&Step);
  answers.Add(TROOP_TRAIN_REQ, &Train);
  answers.Add(TROOP_GAIN_REQ, &Gain);
}

}  // namespace practice
