#pragma once

// The ranks of past events. `kind` is 1 for players and 2 for alliances.
void Event_RankMoreGet(int kind);
void Event_RankMoreOpen();
void Event_RankMoreChangeIndex(int kind);
void Event_RankMoreRefresh(int kind);
void Event_RankMoreForget();  // deletes the received ranks, also those of RankAll.h
