#pragma once

// Tasks that a whole server works on.
enum : int { kNoMilestone = 0, kMilestoneFinished = 3, kMilestoneRunning = 4 };
int Milestone_GetFloatingBubbleStatus();
