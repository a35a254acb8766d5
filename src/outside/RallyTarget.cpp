#include "outside/RallyTarget.h"

#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/rally2.pb.h"

namespace {
struct State {
  Held<protocol::GetPreRallyInfoNtf> m_target;
  Action m_known;
  Wanted m_wanted;
} state;

void OnPreRallyInfo(Held<protocol::GetPreRallyInfoNtf> target) {
  if (!Answered(state.m_wanted)) return;
  state.m_target = target;
  state.m_known();
}
}  // namespace

void RallyTarget_Ask(int x, int y, Action known) {
  state = {.m_target = {}, .m_known = std::move(known), .m_wanted = {}};
  Await(GET_PRE_RALLY_INFO_REQ, state.m_wanted);
  Packet_Place(GET_PRE_RALLY_INFO_REQ, x, y);
}
Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo() { return state.m_target; }

MODULE(Pages, RallyTarget) {
  state = {};
  HANDLE(GET_PRE_RALLY_INFO_NTF, OnPreRallyInfo);
}
