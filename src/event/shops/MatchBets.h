#pragma once
#include <cstdint>
#include <string>

#include "UISystem/Widgets.h"

namespace protocol {
class GambleDailyInfoNtf;
class GambleInfo;
}  // namespace protocol

// Bets on the matches of a tournament, in coins of their own.
const protocol::GambleInfo* Event_GetWorldCupGambleInfoById(int match);  // none when it isn't known
void Event_WorldCupOpen();
// The order of the matches: first those on which he can still bet, then by time. Whether b comes before a.
bool Event_WorldComps(const protocol::GambleInfo& b, const protocol::GambleInfo& a);

void Event_WorldCupBet(const protocol::GambleInfo* match, int outcome);  // asks for the stake (MatchBet.cpp)

// ---- The bets of each stage, and what those of a day brought (MatchHistory.cpp)
void Event_WorldCupScheduleOpen();
void Event_WorldCupScheduleRefresh();
void Event_WorldCupLastBetOpen(const protocol::GambleDailyInfoNtf& day);
void MatchHistory_Ask(int stage = 0);  // 0: the one that runs

// ---- What their pages share
void MatchBets_ShowTitle(const Node& page);
int MatchBets_Coin();
std::string MatchBets_Team(int country);  // its short name
void MatchBets_ShowTeams(const Node& row, int home, int away);
void MatchBets_ShowState(const Node& row, const protocol::GambleInfo& match, void (*atDeadline)(int64_t deadline) = nullptr);
std::string MatchBets_Odds(const protocol::GambleInfo& match, int outcome);  // with its name
bool MatchBets_IsOpen(const protocol::GambleInfo& match);                    // he can bet on it
void MatchBets_Take(const protocol::GambleInfo& news);                       // of one of them
