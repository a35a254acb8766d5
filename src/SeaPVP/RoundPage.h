#pragma once

// The page on which the player signs up for a round of sea battles, queues for it or enters it.
void Event_SeaPVP_OpenEnterFightFieldPage(int roundID);
void Event_SeaPVP_EnterFightFieldRefresh();  // refreshes the open page
