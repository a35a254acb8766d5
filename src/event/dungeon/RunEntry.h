#pragma once
#include <cstdint>

// The page of the event: how far the player has come, and the way into a run.
void Event_RoguelikeOpenReq();
void Event_RoguelikeOpen();
void Event_RoguelikeRefresh();
void Event_RoguelikeRefreshRound();  // asks how the run stands, for the open page
int64_t Event_RoguelikeItemNum();    // tickets that he has
