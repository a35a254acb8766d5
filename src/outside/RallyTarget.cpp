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
  WaitingConnnect_End();
  if (!state.m_wanted.Take()) return;
  state.m_target = target;
  state.m_known();
}
}  // namespace

void RallyTarget_Ask(int x, int y, Action known) {
  state = {.m_target = {}, .m_known = std::move(known), .m_wanted = {}};
  state.m_wanted.Ask();
  WaitingConnnect_Start();
  Packet_Place(GET_PRE_RALLY_INFO_REQ, x, y);
}
Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo() { return state.m_target; }

MODULE(Pages, RallyTarget) {
  state = {};
  HANDLE(GET_PRE_RALLY_INFO_NTF, OnPreRallyInfo);
}
