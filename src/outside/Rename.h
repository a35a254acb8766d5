#pragma once

// The page on which the player names his lord.
void Rename_OpenPage(bool lord);
void Rename_Refresh_CostInfo();
