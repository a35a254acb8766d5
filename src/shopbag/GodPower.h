#pragma once

// Lets the player choose another god.
extern int g_FreeChangeGodDays;  // days until the next free change
void Shop_GodPowerReq();         // requests the state of all gods; the response opens the choice or shows the waiting time
