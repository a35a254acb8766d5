#include "Milestone/Milestone.h"

// No milestones are kept yet.
int Milestone_GetFloatingBubbleStatus() { return kNoMilestone; }
