#pragma once

// Reminds the player of an event that ends within a day, if the player owns items that only this event accepts, or has
// reached chests to claim. Each event type reminds once until the game is closed.
void Event_ShowExchangeEventEndNotice();

bool Event_ShowExchangeNotice(int type);        // returns whether this type hasn't reminded the player yet
void Event_UpdateExchangeNoticeTime(int type);  // remembers that this type has reminded the player
