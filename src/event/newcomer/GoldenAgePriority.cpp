#include "event/newcomer/GoldenAgePriority.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/draw3.pb.h"

namespace {
Held<protocol::PandoraBox> priority;
}

Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg() { return priority; }

void Event_GoldenAge_OpenSpecialPriority() {
  WaitingConnnect_Start();
  Packet_Number(PANDORA_BOX_REQ, SOLO_GOLDEN_AGE);
}

void GoldenAge_PANDORA_BOX_NTF(Held<protocol::PandoraBox> box) {
  WaitingConnnect_End();
  priority = box;
}

MODULE(Events, GoldenAgePriority) {
  priority = {};
  HANDLE(PANDORA_BOX_NTF, GoldenAge_PANDORA_BOX_NTF);
}
