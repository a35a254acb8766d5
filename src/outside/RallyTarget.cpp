/*
 * Keeps the latest GetPreRallyInfoNtf and then opens the formation page. It is stored first, so
 * that the page can read it while opening.
 */
#include "outside/RallyTarget.h"

#include "core/Module.h"
#include "core/Packet.h"
#include "hero/Formation.h"
#include "protobuf/rally2.pb.h"

namespace {
Held<protocol::GetPreRallyInfoNtf> known;

void OnPreRallyInfo(Held<protocol::GetPreRallyInfoNtf> target) {
  known = target;
  Hero_Formation_OpenPageInner();
}
}  // namespace

Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo() { return known; }

MODULE(Pages, RallyTarget) {
  known = {};
  HANDLE(GET_PRE_RALLY_INFO_NTF, OnPreRallyInfo);
}
