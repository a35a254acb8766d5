#pragma once

namespace protocol {
class HistoryRankAck;
}

// The history of the player's home server, written one milestone after the other. Each has a task for the whole server and
// one for him.
enum : int { kNoMilestone = 0, kMilestoneFinished = 3, kMilestoneRunning = 4 };
int Milestone_GetFloatingBubbleStatus();  // a reward waits, or one runs

void Milestone_RequestInfo();  // the answer opens the page
void Milestone_OpenMainPage();
void Milestone_RefreshPage();
void Milestone_OpenRankPage(const protocol::HistoryRankAck& ranking);
