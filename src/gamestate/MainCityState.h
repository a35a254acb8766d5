#pragma once
#include "host/Action.h"

// The player's city as a state of the game: what sounds and shows when he comes in, and the notices that wait for it.

void gamestate_maincitystate_ComeToLife();  // once the player sees it: people walk about, and the online chest waits

// What is to happen once the player has come to the city. One action waits: a later one takes its place.
void gamestate_maincitystate_SetEnterFunc(Action atEntry);
bool gamestate_maincitystate_MistOpenEndEnterFuncExecute();  // runs it, once; false when none waited

// The second wave of the login's messages has arrived whole: shows what has waited for it.
void gamestate_maincitystate_SecondWaveMsgEnd();

// Due at the next entry
void gamestate_maincitystate_SetNoticeBindMail(bool due);           // a mail address should be bound
void gamestate_maincitystate_SetNeedPopupEventEndNotice(bool due);  // an exchange ends soon
