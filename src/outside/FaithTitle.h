#pragma once
#include <cstdint>

#include "host/Widget.h"

// Titles of a faith, which its strongest players take from each other.
void FaithTitle_InitFaithTitleNumericData();
int FaithTitle_GetTitleRankFromTitleID(int titleID);  // 0 for none
void FaithTitle_SetFaithTitleFrameNode(const zgame::Node& frame, int rank, int godID, bool small = false);

// A challenge: the title is remembered, the ranks are asked for, and their answer goes on with it.
void FaithTitle_SetCurrentChallengeTitleID(int titleID);
void FaithTitle_RequestMyGodRankInfo(int titleID, int purpose);  // a REQUEST_RANK_FOR_FAITH_TITLE_
void FaithTitle_ReceiveRankData(int rank, int64_t score, int purpose);
