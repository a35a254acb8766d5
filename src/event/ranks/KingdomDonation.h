#pragma once
#include "host/Held.h"

namespace protocol {
class DonateAwardInfo;
class DonateItem;
class EventKVKDonateInfo;
}  // namespace protocol
namespace zgame {
class Page;
}

// An event of the kingdom war, in which players donate resources and items. They earn points for themselves and for their
// kingdom. They also receive builder's marks and founder's marks, which a store exchanges.
void Event_KVKDonateClearData();  // deletes the rewards, so that they are requested again
// Returns whether a reward can be claimed. Returns !known if the rewards weren't received yet.
bool Event_KVKDonateHasAward(bool known = false);
void Event_setKVKDonateMsg(const Held<protocol::EventKVKDonateInfo>& donations);
void Event_setKVKDonateAward(const Held<protocol::DonateAwardInfo>& awards);
void Event_KVKDonateDialogOpen(const protocol::DonateItem& entry);  // asks how often to donate

void Event_OpenKVKDonateSure();  // opens the page if all its data was received
void Event_KVKDonateOpen();
void Event_KVKDonateRefreshTab(const zgame::Page& page, int tab);  // `tab` starts at 1
void Event_KVKDonateRefreshRedPoint(const zgame::Page& page);
void Event_KVKDonateMissionRefresh(const zgame::Page& page);
void Event_KVKDonateRewardRefresh(const zgame::Page& page);
void Event_KVKDonateExchangeRefresh(const zgame::Page& page);
