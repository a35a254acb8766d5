#include "Valhalla/Valhalla.h"

#include "Enum/Cmd.h"
#include "core/Packet.h"
#include "core/Waiting.h"

// Neither the hospital's troops nor its tasks are kept yet.
bool Valhalla_HasRespawnTroops() { return false; }
bool ValhallaMissionHasRedPoint() { return false; }

void Valhalla_RequestInfo() {
  WaitingConnnect_Start();
  Packet_Cmd(SUPER_HOSPITAL_INFO_REQ);
}
void ValhallaMissionOpenReq() {
  Packet_Cmd(SUPER_HOSPITAL_TASK_REQ);
  WaitingConnnect_Start();
}
