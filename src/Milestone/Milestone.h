#pragma once

namespace protocol {
class HistoryRankAck;
}

// The milestones of the player's home kingdom. Each one has a task for the whole kingdom and one for the player.
enum : int { kNoMilestone = 0, kMilestoneFinished = 3, kMilestoneRunning = 4 };
int Milestone_GetFloatingBubbleStatus();  // kMilestoneFinished if a reward can be claimed

void Milestone_RequestInfo();  // the response opens the page
void Milestone_OpenMainPage();
void Milestone_RefreshPage();
void Milestone_OpenRankPage(const protocol::HistoryRankAck& ranking);
