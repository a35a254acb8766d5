#pragma once
#include <cstdint>

#include "host/Widget.h"

// The titles of a faith. Its strongest players can win them from each other.
void FaithTitle_InitFaithTitleNumericData();
int FaithTitle_GetTitleRankFromTitleID(int titleID);  // 0 for an unknown title
void FaithTitle_SetFaithTitleFrameNode(const zgame::Node& frame, int rank, int godID, bool small = false);

// To challenge the holder of a title, the game sets the title and requests the player's rank. The response continues the
// challenge with FaithTitle_ReceiveRankData.
void FaithTitle_SetCurrentChallengeTitleID(int titleID);
void FaithTitle_RequestMyGodRankInfo(int titleID, int purpose);  // purpose: REQUEST_RANK_FOR_FAITH_TITLE_...
void FaithTitle_ReceiveRankData(int rank, int64_t score, int purpose);
