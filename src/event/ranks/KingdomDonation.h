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

// After a war the lords of a kingdom donate resources and items. They earn points, each for himself and all for their
// kingdom, and for two items there is a store.
void Event_KVKDonateClearData();                   // the awards are asked for anew
bool Event_KVKDonateHasAward(bool known = false);  // true: only one that the server has told of
void Event_setKVKDonateMsg(const Held<protocol::EventKVKDonateInfo>& donations);
void Event_setKVKDonateAward(const Held<protocol::DonateAwardInfo>& awards);
void Event_KVKDonateDialogOpen(const protocol::DonateItem& entry);  // how often?

void Event_OpenKVKDonateSure();  // once all is there
void Event_KVKDonateOpen();
void Event_KVKDonateRefreshTab(const zgame::Page& page, int tab);  // from 1
void Event_KVKDonateRefreshRedPoint(const zgame::Page& page);
void Event_KVKDonateMissionRefresh(const zgame::Page& page);
void Event_KVKDonateRewardRefresh(const zgame::Page& page);
void Event_KVKDonateExchangeRefresh(const zgame::Page& page);
