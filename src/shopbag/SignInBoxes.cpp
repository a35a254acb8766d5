/*
 * Counts the sign-in boxes that wait to be opened and previews their rewards. A message sets the
 * count, an opened box lowers it by one, and both go through SetWaiting, which has the bag repaint
 * its tab and red dots.
 */
#include "shopbag/SignInBoxes.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/ItemInfo.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/calls.h"
#include "outside/SigninBox.h"
#include "protobuf/task3.pb.h"

namespace {
struct State {
  int m_unopenedBoxes = 0;
} state;

void SetWaiting(int boxes) {
  state.m_unopenedBoxes = boxes;
  ShopBag_RefreshFromC(kSignInBoxTab, 0);
}

void Preview(const TappedItem& tapped) {
  std::vector<SignBoxReward> rewards;
  // Numbers the rewards from 1 in the order of the table.
  for (const ItemCount& item : GetItemList(tapped.item.GetChar("SignReward")))
    rewards.push_back({.Id = static_cast<int>(rewards.size()) + 1, .ItemId = item.id, .ItemCnt = item.count});
  SigninBox_OpenPreviewPage(rewards, tapped.id);
}
}  // namespace

bool ShopBag_HasSignInBox() { return state.m_unopenedBoxes > 0; }
void ShopBag_SetSingBoxCount() {
  // Keeps the count from falling below zero.
  if (state.m_unopenedBoxes > 0) SetWaiting(state.m_unopenedBoxes - 1);
}
void ShopBag_SignInRedDotNtf(const protocol::SignBoxRedNtf& boxes) { SetWaiting(boxes.signboxlist_size()); }

MODULE(Features, SignInBoxes) {
  state = {};
  ItemInfo_On(ITEM_OP_SIGNIN_BOX, Preview);
  HANDLE(SIGN_IN_BOX_RED_DOT_NTF, ShopBag_SignInRedDotNtf);
}
