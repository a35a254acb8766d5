#pragma once

// Pages that explain the royal city and the temples, and a countdown to the start or end of the war for the royal city.
void Olympus_Introduce_OpenIntroducePage();                // announces the royal city before its first war
void Olympus_UI_OpenIntroducePage(int templeID = 0);       // 0 for the royal city
void Olympus_UI_OpenTopBattleIntroducePage(int templeID);  // a temple of the top battle
void Olympus_UI_OpenCountDownPage();
