#pragma once
#include "host/Held.h"
#include "protobuf/task3.pb.h"

// The sanctuary revives soldiers who were killed in battle.
namespace practice {

class Session;
struct Role;

Held<protocol::SuperHostpitalInfo>& FallenOf(Role& role);
// Adds killed soldiers. Those without room in the sanctuary are lost.
void LayToRest(Role& role, int type, int64_t soldiers);

enum DivinityTask { kGatherFood = 1, kFinishResearch, kVisitCity };
void CountForTask(Session& session, DivinityTask task, int64_t done);

}  // namespace practice
