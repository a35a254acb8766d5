/*
 * Defines the global pack list, which the module's registration code resets to empty, and the
 * refresh functions for pages that sell packages, each of which only writes its own name to the
 * log.
 */
#include "event/Packages.h"

#include "core/Module.h"
#include "host/Log.h"
#include "protobuf/shop2.pb.h"

using zgame::Note;

Held<protocol::IAPListInfo> g_EventIAPList;

void Event_PackageRefresh(int packageType) { Note(__func__); }
void Event_BuyOneGiveOneRefresh() { Note(__func__); }
void EventValueGiftRefresh() { Note(__func__); }
void Event_LordSkillShopRefresh(int tab) { Note(__func__); }

void Event_SuperHighMonumentCanyon_Refresh() { Note(__func__); }
void Event_ExchangeRefresh() { Note(__func__); }
void Event_TitanTurntableRefresh() { Note(__func__); }
void Event_CustomizeGiftRefresg() { Note(__func__); }

MODULE(Events, EventPackages) { g_EventIAPList = {}; }
