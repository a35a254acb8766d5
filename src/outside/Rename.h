#pragma once

// The page where the player chooses a name.
void Rename_OpenPage(bool lord);
void Rename_Refresh_CostInfo();
