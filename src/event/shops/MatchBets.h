#pragma once
#include <cstdint>
#include <string>

#include "UISystem/Widgets.h"

namespace protocol {
class GambleDailyInfoNtf;
class GambleInfo;
}  // namespace protocol

// An event in which players bet on the matches of a tournament, with special coins.
const protocol::GambleInfo* Event_GetWorldCupGambleInfoById(int match);  // returns null for an unknown match
void Event_WorldCupOpen();
// Returns whether match `b` comes before `a`: first the matches that the player can still bet on, then by time.
bool Event_WorldComps(const protocol::GambleInfo& b, const protocol::GambleInfo& a);

void Event_WorldCupBet(const protocol::GambleInfo* match, int outcome);  // opens the page for the stake (MatchBet.cpp)

// ---- The player's bets of a stage, and the coins that the player won in a day (MatchHistory.cpp)
void Event_WorldCupScheduleOpen();
void Event_WorldCupScheduleRefresh();
void Event_WorldCupLastBetOpen(const protocol::GambleDailyInfoNtf& day);
void MatchHistory_Ask(int stage = 0);  // requests the bets of a stage; 0: the current stage

// ---- Functions that the pages share
void MatchBets_ShowTitle(const Node& page);
int MatchBets_Coin();
std::string MatchBets_Team(int country);  // returns the short name of the team
void MatchBets_ShowTeams(const Node& row, int home, int away);
void MatchBets_ShowState(const Node& row, const protocol::GambleInfo& match, void (*atDeadline)(int64_t deadline) = nullptr);
std::string MatchBets_Odds(const protocol::GambleInfo& match, int outcome);  // returns the name of the outcome and its odds
bool MatchBets_IsOpen(const protocol::GambleInfo& match);  // returns whether the player can still bet on it
void MatchBets_Take(const protocol::GambleInfo& news);     // updates a match in the list
