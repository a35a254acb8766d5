#pragma once
#include "host/Action.h"

// The city as a game state: what happens when the player enters it, such as music, the menu bar and pending notices.

void gamestate_maincitystate_ComeToLife();  // starts the people in the streets and the countdown of the online chest

// Sets what happens when the player has entered the city. Only one action can wait: a later one replaces it.
void gamestate_maincitystate_SetEnterFunc(Action atEntry);
bool gamestate_maincitystate_MistOpenEndEnterFuncExecute();  // runs the stored action once; returns whether there was one

// Called when the second login batch is complete. Starts the guides and offers that need its data.
void gamestate_maincitystate_SecondWaveMsgEnd();

// Set whether a notice opens the next time that the player enters the city.
void gamestate_maincitystate_SetNoticeBindMail(bool due);           // asks the player to link an email address
void gamestate_maincitystate_SetNeedPopupEventEndNotice(bool due);  // reminds the player of an event that ends soon
