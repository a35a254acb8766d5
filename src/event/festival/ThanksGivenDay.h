#pragma once
#include "host/Held.h"

namespace protocol {
class ProExchangeStoreList;
class TurntableList;
}  // namespace protocol

// Thanksgiving: prayers draw prizes from two wheels. Those that cost items also earn points. The members of an alliance earn
// rewards together. A store exchanges the items that the player has won.
void Event_ThanksGivenDay_OpenPageSure();  // opens the page if both wheels and the store were received
void Event_ThanksGivenDay_OpenPage();
void Event_ThanksGivenDay_Refresh();

// Data from the server; empty until received.
Held<protocol::TurntableList> Event_ThanksGivenDay_GetMsg();  // the wheel whose draws cost items, and the chests for points
void Event_ThanksGivenDay_SetMsg(Held<protocol::TurntableList> wheel);
void Event_ThanksGivenDay_SetOtherMsg(Held<protocol::TurntableList> wheel);  // the wheel whose draws cost diamonds
void Event_ThanksGivenDay_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);

constexpr int Event_ThanksGivenDay_GetPrayItemID() { return 6003; }
constexpr int Event_ThanksGivenDay_GetUniversalExchangeItemID() { return 6004; }
