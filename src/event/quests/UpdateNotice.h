#pragma once

// Asks players to install the latest client, and rewards those who have.
void Event_UpdateHint_OpenReq();
void Event_UpdateHint_Open();
void Event_UpdateHint_Refresh();
