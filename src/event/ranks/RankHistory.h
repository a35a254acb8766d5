#pragma once

// The ranks of past events: 1 of players, 2 of alliances.
void Event_RankMoreGet(int kind);
void Event_RankMoreOpen();
void Event_RankMoreChangeIndex(int kind);
void Event_RankMoreRefresh(int kind);
void Event_RankMoreForget();  // what was fetched
