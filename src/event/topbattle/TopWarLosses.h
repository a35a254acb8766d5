#pragma once
#include "event/topbattle/TopWarRanks.h"
#include "host/UIManager.h"

// The page about the soldiers that were lost for the player's temple. It shows who has lost the most, and the player's own
// rewards.
void Event_TheTopWar_UserRankReq();  // the response opens the page
void Event_TheTopWar_UserRankOpen(const TopWarRanking& losses);
bool Event_TheTopWar_UserJoined();  // returns whether the player's city is now in a kingdom with a temple of the war

// The two tabs of the page: rewards, and the ranking.
void Event_TheTopWar_UserRankRefreshTab(const zgame::Page& page, int tab);
void Event_TheTopWar_UserRankRefreshTab1(const zgame::Page& page, const TopWarRanking& losses);
void Event_TheTopWar_UserRankRefreshTab2(const zgame::Page& page, const TopWarRanking& losses);
void Event_TheTopWar_UserRankTop(const zgame::Node& panel, const TopWarRanking& losses);
