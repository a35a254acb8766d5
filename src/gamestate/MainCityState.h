#pragma once

// The player's city as a state of the game: what sounds and shows when he comes in, and the notices that wait for it.
void MainCityState_Load();

void gamestate_maincitystate_ComeToLife();  // once the player sees it: people walk about, and the online chest waits

// The second wave of the login's messages has arrived whole: shows what has waited for it.
void gamestate_maincitystate_SecondWaveMsgEnd();

// Due at the next entry
void gamestate_maincitystate_SetNoticeBindMail(bool due);              // a mail address should be bound
void gamestate_maincitystate_SetNeedPopupEventEndNotice(bool due);  // an exchange ends soon
