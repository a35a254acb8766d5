#pragma once

// The second wave of the login's messages has arrived whole: shows what has waited for it.
void gamestate_maincitystate_SecondWaveMsgEnd();
void SecondWave_Load();
