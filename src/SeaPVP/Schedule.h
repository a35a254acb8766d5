#pragma once

// The page of the season, "UI/Event_SeaPVP_Schedule": its rounds, and how the player stands.
void Event_SeaPVP_OpenSeaPVP();
void Event_SeaPVP_Refresh();
