#pragma once
#include "host/Held.h"

namespace protocol {
class ProExchangeStoreList;
class TurntableList;
}  // namespace protocol

// Thanksgiving: prayers draw from two wheels and earn points, an alliance earns awards together, and a store exchanges what
// the player has won.
void Event_ThanksGivenDay_OpenPageSure();  // once both wheels and the store are known
void Event_ThanksGivenDay_OpenPage();
void Event_ThanksGivenDay_Refresh();

// What the server has told. Empty before that.
Held<protocol::TurntableList> Event_ThanksGivenDay_GetMsg();  // the wheel that takes items, with the points and their chests
void Event_ThanksGivenDay_SetMsg(Held<protocol::TurntableList> wheel);
void Event_ThanksGivenDay_SetOtherMsg(Held<protocol::TurntableList> wheel);  // the one that takes diamonds
void Event_ThanksGivenDay_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);

constexpr int Event_ThanksGivenDay_GetPrayItemID() { return 6003; }
constexpr int Event_ThanksGivenDay_GetUniversalExchangeItemID() { return 6004; }
