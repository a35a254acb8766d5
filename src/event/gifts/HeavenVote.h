#pragma once

// The vote of a kingdom.
inline constexpr int g_EventHeavenVote_VoteItemID = 4185;  // a ballot
