#include "shopbag/SignInBoxes.h"

#include "Enum/Cmd.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/calls.h"
#include "protobuf/task3.pb.h"

namespace {
struct State {
  int m_waiting = 0;
} state;

void SetWaiting(int boxes) {
  state.m_waiting = boxes;
  ShopBag_RefreshFromC(kSignInBoxTab, 0);
}
}  // namespace

bool ShopBag_HasSignInBox() { return state.m_waiting > 0; }
void ShopBag_SetSingBoxCount() {
  if (state.m_waiting > 0) SetWaiting(state.m_waiting - 1);
}
void ShopBag_SignInRedDotNtf(const protocol::SignBoxRedNtf& boxes) { SetWaiting(boxes.signboxlist_size()); }

MODULE(Features, SignInBoxes) {
  state = {};
  HANDLE(SIGN_IN_BOX_RED_DOT_NTF, ShopBag_SignInRedDotNtf);
}
