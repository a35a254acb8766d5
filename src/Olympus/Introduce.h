#pragma once

// What the royal city and the temples are, and when the next war for it begins.
void Olympus_Introduce_OpenIntroducePage();                // before it opens for the first time
void Olympus_UI_OpenIntroducePage(int templeID = 0);       // 0: the royal city
void Olympus_UI_OpenTopBattleIntroducePage(int templeID);  // a temple of the peak battle
void Olympus_UI_OpenCountDownPage();
