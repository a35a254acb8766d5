#pragma once
#include "host/Held.h"
#include "protobuf/task3.pb.h"

// The super hospital, for all who fall in battle.
namespace practice {

class Session;
struct Role;

Held<protocol::SuperHostpitalInfo>& FallenOf(Role& role);
void LayToRest(Role& role, int type, int64_t soldiers);  // until the gods bring them back; whom there is no room for is gone

enum DivinityTask { kGatherFood = 1, kFinishResearch, kVisitCity };
void CountForTask(Session& session, DivinityTask task, int64_t done);

}  // namespace practice
