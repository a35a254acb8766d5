#pragma once

// What the game asks the server about the royal city.
void Olympus_Msg_ReqForGOVERNMENTInfo(int purpose);  // g_Olympus_Job_...
void Olympus_Msg_SetOlympusOverallMap();             // shows its owner on the overall map
