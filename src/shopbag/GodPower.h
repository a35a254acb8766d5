#pragma once

// Another god for the city.
extern int g_FreeChangeGodDays;  // until the next change that costs nothing
void Shop_GodPowerReq();         // how the gods stand; the answer leads to the choice
