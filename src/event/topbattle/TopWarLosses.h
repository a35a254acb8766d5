#pragma once
#include "event/topbattle/TopWarRanks.h"
#include "host/UIManager.h"

// Who has lost most troops for the temple that the player fights for, and what he himself gets for his losses.
void Event_TheTopWar_UserRankReq();  // its answer opens the page
void Event_TheTopWar_UserRankOpen(const TopWarRanking& losses);
bool Event_TheTopWar_UserJoined();  // the player takes part

// Its two tabs: rewards, and the ranking.
void Event_TheTopWar_UserRankRefreshTab(const zgame::Page& page, int tab);
void Event_TheTopWar_UserRankRefreshTab1(const zgame::Page& page, const TopWarRanking& losses);
void Event_TheTopWar_UserRankRefreshTab2(const zgame::Page& page, const TopWarRanking& losses);
void Event_TheTopWar_UserRankTop(const zgame::Node& panel, const TopWarRanking& losses);
