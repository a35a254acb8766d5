#pragma once

// An event that ends within a day reminds the player of what he would lose: items that only it takes, and chests that he
// has reached. Each type does so once in a run of the game.
void Event_ShowExchangeEventEndNotice();

bool Event_ShowExchangeNotice(int type);        // it hasn't yet
void Event_UpdateExchangeNoticeTime(int type);  // it has
