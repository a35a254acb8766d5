#pragma once
#include <cstdint>

// The page of the dungeon event. It shows the player's progress, and starts or continues a run.
void Event_RoguelikeOpenReq();
void Event_RoguelikeOpen();
void Event_RoguelikeRefresh();
void Event_RoguelikeRefreshRound();  // requests the current state of the run, which refreshes the open page
int64_t Event_RoguelikeItemNum();    // the number of tickets that the player has
